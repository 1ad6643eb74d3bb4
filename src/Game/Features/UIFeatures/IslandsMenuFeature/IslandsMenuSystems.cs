using Engine;
using Game.Runtime.Features.InputFeature;
using Game.Runtime.Features.UIFeatures.ProvinceProgressMenuFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.IslandsMenuFeature;

/// <summary>
/// What lies over the island map: the island's name, the arrows, the strip and the lock panel. An arrow or a swipe selects an item
/// of the strip, the strip asks the map to turn, and everything follows the events of the map's move.
/// </summary>
public sealed class IslandsMenuSystems : Feature
{
    public IslandsMenuSystems(Contexts contexts)
    {
        Add(new DisplayEventsCleanupSystem(contexts, IslandsMenu));
        Add(new DisplayEventsCleanupSystem(contexts, ProvinceProgressMenu));
        Add(new DisplaySystem(contexts));
        Add(new SwitchIslandWithSwipeReactiveSystem(contexts));

        Add(new SelectedEventCleanupSystem(contexts, ProvinceProgressMenuItem));
        Add(new SelectSystem(contexts));
        Add(new SetProvinceProgressLimitSystem(contexts));
        Add(new ProvinceProgressItemInitializeSystem(contexts));
        Add(new OnIslandsGearMoveSystem(contexts));
        Add(new OnIslandsGearUnlockSystem(contexts));
        Add(new ProvinceProgressSelectedStateSystem(contexts));
        Add(new ProvinceProgressItemStateSystem(contexts));

        Add(new MenuButtonsLockedOnIslandsGearAnimationUnlockStateSystem(contexts));
        Add(new SwitchIslandSystem(contexts));
        Add(new ButtonsUnlockedSystem(contexts));
        Add(new UpdateInfoSystem(contexts));
        Add(new LockedPanelUpdateSystem(contexts));
    }
}

/// <summary>The menu and its strip are open while the navigation bar is open and has the map selected.</summary>
public sealed class DisplaySystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> openBars = contexts.ui.AllOf(NavigationMenu, OpenedState);
    readonly IGroup<UiEntity> selectedMaps = contexts.ui.AllOf(NavigationMenuOptionMap, Selected);
    readonly IGroup<UiEntity> menus = contexts.ui.AnyOf(IslandsMenu, ProvinceProgressMenu);

    public void Execute()
    {
        var isOpen = !openBars.IsEmpty && !selectedMaps.IsEmpty;
        foreach (var menu in menus)
            if (menu.isOpenedState != isOpen) menu.SetOpened(isOpen);
    }
}

public sealed class SwitchIslandWithSwipeReactiveSystem(Contexts contexts) : ReactiveSystem<InputEntity>(contexts.input)
{
    readonly IGroup<UiEntity> openSettings = contexts.ui.AllOf(GameSettingsMenu, OpenedState);
    readonly IGroup<UiEntity> openMenus = contexts.ui.AllOf(IslandsMenu, OpenedState);

    protected override Collector<InputEntity> GetTrigger(Context<InputEntity> context) => context.CreateCollector(InputMatcher.TouchSwipeDirection.Added());

    protected override bool Filter(InputEntity touch) => touch.hasTouchSwipeDirection && touch.hasTouchPhase && touch.touchPhase.value == TouchPhase.Ended;

    protected override void Execute(List<InputEntity> touches)
    {
        if (!openSettings.IsEmpty || openMenus.First is not { } menu) return;
        foreach (var touch in touches)
        {
            menu.isRequestSetIslandMenuNextIsland |= touch.touchSwipeDirection.value == SwipeDirection.Right;
            menu.isRequestSetIslandMenuPreviousIsland |= touch.touchSwipeDirection.value == SwipeDirection.Left;
        }
    }
}

/// <summary>Refuses a switch that falls into the very frame in which an unlock starts.</summary>
public sealed class MenuButtonsLockedOnIslandsGearAnimationUnlockStateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> starting = contexts.meta.AllOf(MetaMatcher.IslandsGearAnimationUnlockStateAddedEvent);
    readonly IGroup<UiEntity> asking = contexts.ui.AnyOf(RequestSetIslandMenuNextIsland, RequestSetIslandMenuPreviousIsland);

    public void Execute()
    {
        if (starting.IsEmpty) return;
        foreach (var menu in asking) menu.isIslandMenuButtonsLocked = true;
    }
}

public sealed class SwitchIslandSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> asking = contexts.ui.AnyOf(RequestSetIslandMenuNextIsland, RequestSetIslandMenuPreviousIsland);
    readonly IGroup<UiEntity> items = contexts.ui.AllOf(ProvinceProgressMenuItem, Id);
    readonly IGroup<UiEntity> selectedItems = contexts.ui.AllOf(ProvinceProgressMenuItem, Id, Selected);

    public void Execute()
    {
        foreach (var menu in asking)
        {
            var isNext = menu.isRequestSetIslandMenuNextIsland;
            menu.isRequestSetIslandMenuNextIsland = menu.isRequestSetIslandMenuPreviousIsland = false;
            var isEnabled = isNext ? menu.islandMenuButtonNextEnabled.value : menu.islandMenuButtonPreviousEnabled.value;

            // Only the end of a move lifts the locks, so they are set only when a move is sure to follow.
            if (menu.isIslandMenuButtonsLocked || !isEnabled || FindNeighbor(isNext ? 1 : -1) is not { } neighbor)
            {
                menu.isSelectActionRejectedEvent = true;
                continue;
            }
            menu.isIslandMenuButtonsLocked = menu.isSelectActionConfirmedEvent = true;
            foreach (var item in items) item.isProvinceProgressMenuItemLocked = true;
            neighbor.isRequestSelfSelect = true;
        }
    }

    UiEntity? FindNeighbor(int step)
    {
        foreach (var item in items)
            if (item.id.value == selectedItems.First?.id.value + step) return item;
        return null;
    }
}

/// <summary>The name changes as the new island nears the front; arrows and strip take taps again once it has arrived.</summary>
public sealed class ButtonsUnlockedSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> frontLevels = contexts.meta.SelectedLevel;
    readonly IGroup<UiEntity> menus = contexts.ui.AllOf(IslandsMenu);
    readonly IGroup<UiEntity> items = contexts.ui.AllOf(ProvinceProgressMenuItem);

    public void Execute()
    {
        if (frontLevels.First is not { } level || menus.First is not { } menu) return;
        menu.isIslandMenuUpdateInfo |= level.isIslandsGearIslandLevelEndMoveThresholdEvent || level.isIslandsGearIslandLevelEndMoveEvent;
        if (!level.isIslandsGearIslandLevelEndMoveEvent) return;
        menu.isIslandMenuButtonsLocked = false;
        foreach (var item in items) item.isProvinceProgressMenuItemLocked = false;
    }
}

/// <summary>The arrows stop only at the ends of the province: a locked island can be looked at.</summary>
public sealed class UpdateInfoSystem(Contexts contexts) : SelfRequestSystem<UiEntity>(contexts.ui, IslandMenuUpdateInfo)
{
    readonly IGroup<MetaEntity> islands = contexts.meta.SelectedIsland;

    protected override void Serve(UiEntity menu)
    {
        if (islands.First is not { } island) return;
        menu.ReplaceIslandInfo(island.island.header, island.island.description);
        menu.ReplaceIslandMenuButtonPreviousEnabled(!island.isIslandIndexFirst);
        menu.ReplaceIslandMenuButtonNextEnabled(!island.isIslandIndexLast);
    }
}
