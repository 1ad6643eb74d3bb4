/*
 * Data through which the island strip and the lock panel talk to their systems. The systems set
 * values and one-shot states that the views hear as events, and the strip's views answer with
 * requests on their own entities.
 */
namespace Game.Runtime.Features.UIFeatures.ProvinceProgressMenuFeature;

[Ui] public sealed class ProvinceProgressMenuComponent : IComponent;
[Ui, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class ProvinceProgressMenuIslandLimitComponent : IComponent { public int value; }
[Ui, Event] public sealed class ProvinceProgressMenuIslandSelectComponent : IComponent { public int value; }
[Ui] public sealed class RequestSelfProvinceProgressUpdateSelectedComponent : IComponent;
[Ui] public sealed class ProvinceProgressMenuItemComponent : IComponent;
/// <summary>
/// While this is set, a tap on the item raises no select request.
/// </summary>
[Ui] public sealed class ProvinceProgressMenuItemLockedComponent : IComponent;
[Ui] public sealed class RequestSelfProvinceProgressItemInitializeComponent : IComponent;
[Ui] public sealed class RequestSelfProvinceProgressItemUpdateInfoComponent : IComponent;
/// <summary>
/// ProvinceProgressItemStateSystem picks one of these four for a level. Cleanup removes it, so the
/// same state can be announced again at the next refresh.
/// </summary>
[Ui, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class ProvinceProgressMenuIslandLockComponent : IComponent;
[Ui, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class ProvinceProgressMenuIslandUnlockComponent : IComponent;
[Ui, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class ProvinceProgressMenuIslandHeadComponent : IComponent;
[Ui, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class ProvinceProgressMenuIslandCompleteComponent : IComponent;
[Ui] public sealed class IslandsMenuLockPanelComponent : IComponent;

/// <summary>
/// The animation flag counts only together with unlocked; a locked panel just fades in.
/// </summary>
[Ui, Event, Cleanup(CleanupMode.RemoveComponent)]
public sealed class IslandsMenuLockPanelUnlockedStateComponent : IComponent
{
    public bool unlocked;
    public bool animation;
}
