using Game.Runtime.Core;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.UnitHealInBuildingFeature;

/// <summary>
/// A wounded squad walks to a building and goes in, the hero last (EnteringBuildings.cs). It heals there, and comes out one by one
/// with the regulars that it had lost (LeavingBuildings.cs). A unit inside has neither Unit nor ActiveState.
/// </summary>
public sealed class UnitHealInBuildingSystems : Feature
{
    public UnitHealInBuildingSystems(Contexts contexts)
    {
        Add(new CleanupHealingEventsSystem(contexts));
        Add(new ReleaseBuildingOnHeroDeathSystem(contexts));
        Add(new ExitBuildingOnDesecrationSystem(contexts));
        Add(new ExitBuildingOnHeroDeselectSelectSystem(contexts));
        Add(new SetUnitHeroExitBuildingStateSystem(contexts));
        Add(new BuildingExitSystem(contexts));
        Add(new SendUnitHeroToBuildingSystem(contexts));
        Add(new SendUnitsInsideBuildingSystem(contexts));
        Add(new HealingSquadSystem(contexts));
    }
}

public sealed class CleanupHealingEventsSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> buildings = contexts.game.GetGroup(AllOf(Building).AnyOf(SquadRegenStartEvent, SquadRegenEndEvent));
    readonly UnitEvents unitEvents = new(contexts);

    public void Execute()
    {
        unitEvents.Execute();
        foreach (var building in buildings) building.isSquadRegenStartEvent = building.isSquadRegenEndEvent = false;
    }

    sealed class UnitEvents(Contexts contexts) : ClearComponentsSystem<GameEntity>(contexts.game,
    [
        UnitHeroEnterBuildingEvent, UnitHeroExitBuildingEvent, UnitHeroStartHealingEvent, UnitHeroStopHealingEvent, UnitHeroLeavingBuildingEvent,
        UnitRegularRecoveredEvent, UnitEnterBuildingEvent, UnitExitBuildingEvent,
    ]);
}

/// <summary>Refills the squad's health, counts the regulars that it is worth, and sends the squad out when it is whole.</summary>
public sealed class HealingSquadSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> heroes = contexts.game.GetGroup(
        AllOf(UnitHero, UnitAlive, UnitInBuilding, UnitHealth, UnitHealthMaximum, UnitSquadSize, UnitSquadAliveUnitsCount).NoneOf(UnitHeroExitBuildingTimer));
    readonly IGroup<GameEntity> buildings = contexts.game.HealingBuildings;

    public void Execute()
    {
        foreach (var hero in heroes)
        {
            if (buildings.Find(hero.unitInBuilding.buildingId) is not { hasBuildingOccupied: true } building) continue;
            var maximum = hero.unitHealthMaximum.value;
            var health = hero.unitHealth.value = Math.Clamp(hero.unitHealth.value + hero.GetHealRate(building) * Time.deltaTimeGame, 0, maximum);
            CountRecovered(hero, health / maximum);
            if (health < maximum) continue;
            contexts.game.CreateEntity().AddRequestUnitHeroExitBuilding(hero.id.value);
            hero.isSquadHealEvent = hero.isUnitHeroStopHealingEvent = true;
        }
    }

    static void CountRecovered(GameEntity hero, float healthShare)
    {
        var recovered = (int)MathF.Ceiling(healthShare * hero.unitSquadSize.value - hero.unitSquadAliveUnitsCount.value);
        if (recovered <= 0) return;
        hero.ReplaceUnitHeroRecoverRegularCount(recovered);
        hero.isUnitRegularRecoveredEvent = true;
    }
}

public static class SquadHealing
{
    /// <summary>Health a second that the hero's squad gains in this building.</summary>
    public static float GetHealRate(this GameEntity hero, GameEntity building) =>
        hero.unitHealthMaximum.value * building.buildingSquadHealSpeed.value * (hero.hasSquadHealSpeedFactor ? hero.squadHealSpeedFactor.value : 1);

    /// <summary>Seconds until the hero's squad is whole in this building.</summary>
    public static float GetHealTime(this GameEntity hero, GameEntity building) =>
        (hero.unitHealthMaximum.value - hero.unitHealth.value) / hero.GetHealRate(building);
}
