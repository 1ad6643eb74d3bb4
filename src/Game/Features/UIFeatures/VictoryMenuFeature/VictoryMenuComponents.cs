/*
 * Flags that mark the victory screen, ask to leave it and signal its continue button, the button
 * signals being removed by cleanup.
 */
namespace Game.Runtime.Features.UIFeatures.VictoryMenuFeature;

[Ui] public sealed class VictoryMenuComponent : IComponent;
[Ui] public sealed class RequestHideVictoryMenuComponent : IComponent;
[Ui, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class ShowContinueButtonComponent : IComponent;
[Ui, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class HideContinueButtonComponent : IComponent;
