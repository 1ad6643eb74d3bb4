/*
 * Declares the flags and requests through which the settings menu, its toggles and their systems
 * talk to each other.
 */
namespace Game.Runtime.Features.UIFeatures.GameSettingsMenuFeature;

[Ui] public sealed class GameSettingsMenuComponent : IComponent;
[Ui] public sealed class RequestGameSettingsMenuShowComponent : IComponent;
[Ui] public sealed class RequestGameSettingsMenuHideComponent : IComponent;
[Ui] public sealed class RequestGameSettingsMenuSaveSettingsComponent : IComponent;
/// <summary>
/// Marks every kind of toggle. One of the next three flags beside it tells which setting it shows;
/// without one, InitializeSystem sends it no state.
/// </summary>
[Ui] public sealed class GameSettingsMenuToggleButtonComponent : IComponent;
[Ui] public sealed class GameSettingsMenuMusicButtonComponent : IComponent;
[Ui] public sealed class GameSettingsMenuSoundButtonComponent : IComponent;
[Ui] public sealed class GameSettingsMenuVibrationButtonComponent : IComponent;
// Reserved for the message after purchases have been restored. The settings hide that button.
[Ui, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class GameSettingsMenuPurchasesRestoredMessageShowComponent : IComponent;
/// <summary>
/// This and the next two sit on the toggle that was tapped, and each has its own system that flips
/// the setting.
/// </summary>
[Ui] public sealed class RequestSelfMusicToggleComponent : IComponent;
[Ui] public sealed class RequestSelfSoundToggleComponent : IComponent;
[Ui] public sealed class RequestSelfVibrationToggleComponent : IComponent;

/// <summary>Sets a toggle as the stored setting has it.</summary>
[Ui] public sealed class RequestSelfSetActiveStateComponent : IComponent { public bool value; }
