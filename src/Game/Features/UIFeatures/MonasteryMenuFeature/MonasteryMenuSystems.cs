/*
 * Drives the monastery button through a battle by setting states on its UI entity.
 * InitializeSystem enables or disables it when loading starts, AvailableSystem writes the next
 * level and its price when a building level becomes active, and ActiveSystem compares that price
 * with the mana. ActionSystem turns a tap into a level-up request, and ResetSystem clears
 * everything when the game state ends. AvailableSystem is added ahead of ActiveSystem so that a
 * new price is judged at once, and ActionSystem comes last so that it reads the newest active
 * state.
 */
using Game.Runtime.Features.UIFeatures.ManaMenuFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.MonasteryMenuFeature;

/// <summary>
/// The button that raises the monastery. It is enabled once a level beyond the first is unlocked, available while the next level can
/// be bought at all, and active while the mana covers it.
/// </summary>
public sealed class MonasteryMenuSystems : Feature
{
    public MonasteryMenuSystems(Contexts contexts)
    {
        Add(new DisplayEventsCleanupSystem(contexts, MonasteryMenu));
        Add(new DisplayInStateSystem(contexts, MonasteryMenu, AppStateMatcher.AppStateGame));
        Add(new StateEventsCleanupSystem(contexts, MonasteryMenu));
        Add(new ResetSystem(contexts));
        Add(new InitializeSystem(contexts));
        Add(new AvailableSystem(contexts));
        Add(new ActiveSystem(contexts));
        Add(new ActionSystem(contexts));
    }
}

public sealed class ResetSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> ending = contexts.appState.GetEnding(AppStateMatcher.AppStateGame);
    readonly IGroup<UiEntity> menus = contexts.ui.AllOf(MonasteryMenu);

    public void Execute()
    {
        if (ending.IsEmpty) return;
        foreach (var menu in menus)
        {
            menu.ResetStates();
            menu.isMonasteryMenuLevelLast = false;
            // Removing a component that an entity lacks is an error, and a menu that was never
            // offered a level has neither price nor level.
            if (menu.hasMonasteryMenuPrice) menu.RemoveMonasteryMenuPrice();
            if (menu.hasMonasteryMenuLevel) menu.RemoveMonasteryMenuLevel();
        }
    }
}

public sealed class InitializeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> loading = contexts.appState.GetStarting(AppStateMatcher.AppStateGameLoading);
    readonly IGroup<MetaEntity> unlocks = contexts.meta.AllOf(MetaMatcher.UserContentItemMonastery, MetaMatcher.UserContentUnlockedState);
    readonly IGroup<UiEntity> menus = contexts.ui.AllOf(MonasteryMenu);

    public void Execute()
    {
        if (loading.IsEmpty) return;
        var canRise = false;
        // Indices start at 0 for the first level, so an unlock at index 0 alone leaves the button
        // disabled, while one at index 1 enables it. Without unlocks it is disabled too.
        foreach (var unlock in unlocks) canRise |= unlock.index.value > 0;
        foreach (var menu in menus)
        {
            menu.ResetStates();
            menu.SetEnabled(canRise);
        }
    }
}

/// <summary>Offers the level after the one that has just become current, if it is unlocked.</summary>
public sealed class AvailableSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> reached = contexts.game.AllOf(GameMatcher.BuildingLevelData, GameMatcher.BuildingLevel, GameMatcher.BuildingActiveStateEvent);
    readonly IGroup<GameEntity> unlocked = contexts.game.AllOf(
        GameMatcher.BuildingLevelData, GameMatcher.BuildingLevel, GameMatcher.BuildingLevelUnlockedState);
    /// <summary>
    /// Requiring the enabled state keeps a disabled button from ever receiving a price here.
    /// </summary>
    readonly IGroup<UiEntity> menus = contexts.ui.AllOf(MonasteryMenu, EnabledState);

    public void Execute()
    {
        foreach (var level in reached)
            foreach (var menu in menus)
            {
                // When level 2 becomes active, level 3 is looked up among the unlocked ones. If it
                // is locked or does not exist, the result is null and the menu becomes unavailable
                // with price 0 and level 0.
                var next = FindUnlocked(level.buildingLevel.value + 1);
                menu.SetAvailable(next != null);
                // ActiveSystem visits available menus only and would leave the old flags standing;
                // ActionSystem would then still send a request for a level that is not on offer.
                if (next == null) menu.isActiveState = menu.isInactiveState = false;
                menu.ReplaceMonasteryMenuPrice(next?.buildingLevelData.cost ?? 0);
                menu.ReplaceMonasteryMenuLevel(next?.buildingLevel.value ?? 0);
                // Read from the level just reached, not from the next one, because a missing next
                // level alone does not tell a locked level from the end of the list.
                menu.isMonasteryMenuLevelLast = level.isBuildingLevelLast;
            }
    }

    GameEntity? FindUnlocked(int number)
    {
        foreach (var level in unlocked)
            if (level.buildingLevel.value == number) return level;
        return null;
    }
}

public sealed class ActiveSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> menus = contexts.ui.AllOf(MonasteryMenu, MonasteryMenuPrice, AvailableState);
    readonly IGroup<GameEntity> pools = contexts.game.AllOf(GameMatcher.Mana, GameMatcher.ManaCurrent);
    readonly SpendableMana mana = new(contexts);

    public void Execute()
    {
        // A battle without mana shows no price.
        if (pools.IsEmpty) return;
        // Compared again on each run, since mana changes without any event on the menu.
        foreach (var menu in menus) menu.SetActive(mana.Covers(menu.monasteryMenuPrice.value));
    }
}

/// <summary>The buildings check the mana again and spend it.</summary>
public sealed class ActionSystem(Contexts contexts) : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfSelect, MonasteryMenu)
{
    protected override void Serve(UiEntity menu)
    {
        // A tap counts only in the active state; an unaffordable or unavailable level gets the
        // rejected event and no request reaches the game context.
        if (menu.isActiveState) contexts.game.CreateEntity().isRequestBuildingLevelUp = true;
        else menu.isSelectActionRejectedEvent = true;
    }
}
