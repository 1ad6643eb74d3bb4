/*
 * Shows healing in buildings on the badges over them and on the squads' slots. A highlight request
 * switches the hearts, and a hero's entry writes hero id, building id and health at entry to the
 * badge and the slot, which starts their timers. From these, UpdateTimerSystem works out the time
 * and share in each frame. The hero id marks a running timer: StopTimer removes it when the hero
 * leaves or the battle ends, and the entity then drops out of the groups that update it.
 */
using Engine;
using Game.Runtime.Features.GameFeatures.UnitHealInBuildingFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.SquadHealingMenuFeature;

/// <summary>
/// Healing as the player sees it: hearts on the badges over buildings, and a timer on both the badge and the squad's slot.
/// A slot takes part by listening to the timer's components.
/// </summary>
public sealed class UnitHealInBuildingSystems : Feature
{
    public UnitHealInBuildingSystems(Contexts contexts)
    {
        Add(new DisplayEventsCleanupSystem(contexts, SquadHealingMenu));
        Add(new CleanupEventsSystem(contexts));
        Add(new DisplaySystem(contexts));
        // Runs before the two systems that hide single hearts, so a building that is entered or
        // lost in the frame of a highlight request ends with its heart hidden.
        Add(new HealingButtonDisplaySystem(contexts));
        // Runs before the systems that look heroes up by the id on a timer, so a new timer has its
        // icon and time in the frame in which it starts.
        Add(new HealingTimerDisplaySystem(contexts));
        Add(new UnitRegularRecoveredSystem(contexts));
        Add(new HealingButtonDisplayOnBuildingStateChangedSystem(contexts));
        Add(new SetItemInfoSystem(contexts));
        Add(new UpdateTimerSystem(contexts));
    }
}

public sealed class CleanupEventsSystem(Contexts contexts) : StateEventsCleanupSystem(contexts, SquadHealingMenuItem);

/// <summary>The end of the battle hides every timer and heart.</summary>
public sealed class DisplaySystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> ending = contexts.appState.GetEnding(AppStateMatcher.AppStateGame);
    /// <summary>
    /// Chosen by what listens to the timer, which takes in badges and slots alike.
    /// </summary>
    readonly IGroup<UiEntity> timers = contexts.ui.AllOf(SquadHealingMenuItemTimerActiveListener, SquadHealingMenuItemTimeListener);

    public void Execute()
    {
        if (ending.IsEmpty) return;
        foreach (var timer in timers)
        {
            timer.StopTimer();
            timer.ReplaceSquadHealingMenuItemHealingButtonActive(false);
            // StopTimer has already removed the id from a slot whose timer ran, hence the test.
            // Here a badge loses its id as well, and with it its place in the groups that look for
            // badges by building.
            if (timer.hasSquadHealingMenuItemBuildingId) timer.RemoveSquadHealingMenuItemBuildingId();
        }
    }
}

/// <summary>Shows the hearts of the highlighted buildings that can take a squad, or hides them all.</summary>
public sealed class HealingButtonDisplaySystem(Contexts contexts) : RequestSystem<UiEntity>(contexts.ui, RequestBuildingHeartHighlight)
{
    readonly IGroup<UiEntity> badges = contexts.ui.AllOf(SquadHealingMenuItem, SquadHealingMenuItemBuildingId);
    /// <summary>
    /// An occupied building stays out even while it is highlighted, since it cannot take another
    /// squad.
    /// </summary>
    readonly IGroup<GameEntity> highlighted = contexts.game.GetGroup(
        GameMatcher.AllOf(GameMatcher.Building, GameMatcher.Id, GameMatcher.BuildingHighlightState).NoneOf(GameMatcher.BuildingOccupied));

    protected override void Serve(UiEntity request)
    {
        var isShown = request.requestBuildingHeartHighlight.value;
        // Showing asks for a match: a badge with building id 7 gets its heart only if building 7
        // is in the group. Hiding skips that test, because a building may have been occupied or
        // lost its highlight since its heart came up.
        foreach (var badge in badges)
            if (!isShown || highlighted.Find(badge.squadHealingMenuItemBuildingId.value) != null) badge.ReplaceSquadHealingMenuItemHealingButtonActive(isShown);
    }
}

/// <summary>Timers run from the frame in which the hero goes in to the one in which it begins to leave.</summary>
public sealed class HealingTimerDisplaySystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>Seconds that a timer has to show. That of a squad that has become almost whole on its way would only flash up.</summary>
    const float ShortestTime = .5f;

    readonly IGroup<GameEntity> leaving = contexts.game.AllOf(GameMatcher.UnitHero, GameMatcher.UnitHeroLeavingBuildingEvent);
    readonly IGroup<GameEntity> entered = contexts.game.AllOf(GameMatcher.UnitHero, GameMatcher.UnitHeroEnterBuildingEvent, GameMatcher.UnitInBuilding);
    readonly IGroup<GameEntity> buildings = contexts.game.HealingBuildings;
    readonly IGroup<UiEntity> running = contexts.ui.AllOf(SquadHealingMenuItemHeroId);
    readonly IGroup<UiEntity> badges = contexts.ui.AllOf(SquadHealingMenuItem, SquadHealingMenuItemBuildingId);
    /// <summary>
    /// UnitHeroId is what sets a slot apart from a badge here; it names the slot's squad whether or
    /// not that is healing.
    /// </summary>
    readonly IGroup<UiEntity> slotTimers = contexts.ui.AllOf(SquadHealingMenuItemTimerActiveListener, UnitHeroId);
    readonly IGroup<UiEntity> slotLooks = contexts.ui.AllOf(SquadsMenuItem, SquadsMenuSprite, SquadsMenuFrameSprite, UnitHeroId);

    public void Execute()
    {
        // Departures are handled before entries. The other way round, a hero with both events in
        // one frame would have its new timer stopped at once.
        foreach (var hero in leaving)
            foreach (var timer in running)
                if (timer.squadHealingMenuItemHeroId.value == hero.id.value) timer.StopTimer();

        foreach (var hero in entered)
        {
            var badge = badges.FindBadge(hero.unitInBuilding.buildingId);
            // Else it would show again while the squad is still leaving.
            badge?.ReplaceSquadHealingMenuItemHealingButtonActive(false);
            // The heart is hidden before this test, so it goes even when no timer follows. A heal
            // time of 0.4 seconds starts none, 0.5 does.
            if (buildings.Find(hero.unitInBuilding.buildingId) is not { } building || hero.GetHealTime(building) < ShortestTime) continue;

            foreach (var slot in slotTimers)
                if (slot.unitHeroId.value == hero.id.value) StartTimer(slot, hero);
            if (badge == null) continue;
            StartTimer(badge, hero);
            CopySlotLook(badge, hero);
        }
    }

    /// <summary>
    /// The hero must be in a building. The ids and the health together bring the entity into
    /// UpdateTimerSystem's group, so they have to be written as a set. The health is recorded once,
    /// at entry, and replaces that of any earlier squad.
    /// </summary>
    static void StartTimer(UiEntity timer, GameEntity hero)
    {
        timer.ReplaceSquadHealingMenuItemTimerActive(true);
        timer.ReplaceSquadHealingMenuItemBuildingId(hero.unitInBuilding.buildingId);
        timer.ReplaceSquadHealingMenuItemHeroId(hero.id.value);
        timer.ReplaceUnitHeroEnterBuildingHealth(hero.unitHealth.value);
    }

    /// <summary>
    /// Makes the badge look like the slot of the same hero. Without such a slot the badge keeps the
    /// pictures it had.
    /// </summary>
    void CopySlotLook(UiEntity badge, GameEntity hero)
    {
        foreach (var slot in slotLooks)
        {
            if (slot.unitHeroId.value != hero.id.value) continue;
            badge.ReplaceSquadsMenuSprite(slot.squadsMenuSprite.value);
            badge.ReplaceSquadsMenuFrameSprite(slot.squadsMenuFrameSprite.value);
            return;
        }
    }
}

public sealed class UnitRegularRecoveredSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> listening = contexts.ui.AllOf(SquadHealingMenuItemUnitRegularRecoveredListener, SquadHealingMenuItemHeroId);
    readonly IGroup<GameEntity> heroes = contexts.game.AllOf(GameMatcher.Id, GameMatcher.UnitHeroRecoverRegularCount, GameMatcher.UnitRegularRecoveredEvent);

    public void Execute()
    {
        foreach (var timer in listening)
        {
            // The group holds heroes with a recovery event, so the count is sent when a unit
            // recovers and not in every frame.
            if (heroes.Find(timer.squadHealingMenuItemHeroId.value) is not { } hero) continue;
            // With 12 units alive, 3 regulars recovered and a squad size of 20, listeners get 15
            // of 20.
            var regulars = hero.unitSquadAliveUnitsCount.value + hero.unitHeroRecoverRegularCount.value;
            timer.ReplaceSquadHealingMenuItemUnitRegularRecovered(regulars, hero.unitSquadSize.value);
        }
    }
}

public sealed class HealingButtonDisplayOnBuildingStateChangedSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> lost = contexts.game.GetGroup(
        GameMatcher.AllOf(GameMatcher.Building).AnyOf(GameMatcher.BuildingDesecratedStateEvent, GameMatcher.BuildingInactiveStateEvent));
    readonly IGroup<UiEntity> badges = contexts.ui.AllOf(SquadHealingMenuItem, SquadHealingMenuItemBuildingId);

    public void Execute()
    {
        // Only the heart is hidden; a running timer is left as it is. A building without a badge
        // is passed over.
        foreach (var building in lost) badges.FindBadge(building.id.value)?.ReplaceSquadHealingMenuItemHealingButtonActive(false);
    }
}

/// <summary>Puts the portrait of the squad's kind on the badge, in the squad's colour.</summary>
public sealed class SetItemInfoSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> badges = contexts.ui.AllOf(SquadHealingMenuItem, SquadHealingMenuItemHeroId);
    readonly IGroup<GameEntity> entered = contexts.game.AllOf(GameMatcher.Id, GameMatcher.MetaId, GameMatcher.UnitHeroEnterBuildingEvent);
    readonly IGroup<MetaEntity> kinds = contexts.meta.AllOf(MetaMatcher.Unit, MetaMatcher.MetaId, MetaMatcher.UnitSquadIcon);

    public void Execute()
    {
        foreach (var badge in badges)
        {
            // The hero must have its entry event, so the icon is set, and where needed painted, in
            // the frame of the entry and not again while the timer runs.
            if (entered.Find(badge.squadHealingMenuItemHeroId.value) is not { } hero || kinds.Find(hero.metaId.value) is not { } kind) continue;
            // A squad for which there was no slot has no colour.
            var icon = kind.unitSquadIcon.value;
            badge.ReplaceSquadHealingMenuItemIcon(hero.hasUnitSquadColor ? Pictures.Painted(icon, hero.unitSquadColor.value) : icon);
        }
    }
}

/// <summary>The seconds left, and a share that falls from 1 at the entry to 0 at full health.</summary>
public sealed class UpdateTimerSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> timers = contexts.ui.AllOf(UnitHeroEnterBuildingHealth, SquadHealingMenuItemHeroId, SquadHealingMenuItemBuildingId);
    readonly IGroup<GameEntity> heroes = contexts.game.AllOf(GameMatcher.UnitHero, GameMatcher.UnitAlive, GameMatcher.Id, GameMatcher.UnitInBuilding);
    readonly IGroup<GameEntity> buildings = contexts.game.HealingBuildings;

    public void Execute()
    {
        foreach (var timer in timers)
        {
            // Without a living hero inside, or a building that heals, the timer gets no new values
            // and its listeners keep the last ones.
            if (heroes.Find(timer.squadHealingMenuItemHeroId.value) is not { } hero) continue;
            if (buildings.Find(timer.squadHealingMenuItemBuildingId.value) is not { } building) continue;
            var missing = hero.unitHealthMaximum.value - hero.unitHealth.value;
            // With a maximum of 100, 40 at entry and 70 now, 30 of 60 are missing and the share is
            // 0.5; at entry it is 60 of 60, or 1. The health at entry must be below the maximum
            // for the division to work, and the test against ShortestTime turns away squads that
            // are almost whole.
            var missingAtEntry = hero.unitHealthMaximum.value - timer.unitHeroEnterBuildingHealth.value;
            timer.ReplaceSquadHealingMenuItemTime(hero.GetHealTime(building));
            timer.ReplaceSquadHealingMenuItemTimePercent(missing / missingAtEntry);
        }
    }
}

file static class Timers
{
    /// <summary>
    /// Returns the first badge with that building id, or null, which callers have to expect: a
    /// building need not have a badge.
    /// </summary>
    public static UiEntity? FindBadge(this IGroup<UiEntity> badges, int buildingId)
    {
        foreach (var badge in badges)
            if (badge.squadHealingMenuItemBuildingId.value == buildingId) return badge;
        return null;
    }

    /// <summary>A badge stays with its building; a slot has one only while its squad heals.</summary>
    public static void StopTimer(this UiEntity timer)
    {
        // Sent before the test below, so listeners hear of the stop even if no timer was running.
        timer.ReplaceSquadHealingMenuItemTimerActive(false);
        // StartTimer writes hero id, health and building id together, so finding the first is
        // enough to remove the others without further tests.
        if (!timer.hasSquadHealingMenuItemHeroId) return;
        timer.RemoveSquadHealingMenuItemHeroId();
        timer.RemoveUnitHeroEnterBuildingHealth();
        if (!timer.isSquadHealingMenuItem) timer.RemoveSquadHealingMenuItemBuildingId();
    }
}
