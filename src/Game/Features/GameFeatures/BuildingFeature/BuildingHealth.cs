using Game.Runtime.Core;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.BuildingFeature;

public sealed class HealthEventsCleanupSystem(Contexts contexts) : ClearComponentsSystem<GameEntity>(contexts.game, [BuildingHealthChangedEvent]);

/// <summary>A hit lands whatever the building's state, and starts the wait for regeneration anew.</summary>
public sealed class BuildingHitSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestBuildingHit)
{
    readonly IGroup<GameEntity> buildings = contexts.game.AllOf(Building, Id, BuildingHealthCurrent, BuildingHealthMaximum);

    protected override void Serve(GameEntity request)
    {
        if (buildings.Find(request.requestBuildingHit.targetId) is not { } building) return;
        building.ChangeHealth(-request.requestBuildingHit.finalDamage);
        if (building.hasBuildingHealthRegenerationCooldown) building.ReplaceBuildingHealthRegenerationTimer(building.buildingHealthRegenerationCooldown.value);
    }
}

/// <summary>The timer stays from a hit until the health is full again. It stands still while the building is desecrated.</summary>
public sealed class BuildingHealthRegenerationSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> damaged = contexts.game.GetGroup(
        AllOf(Building, BuildingHealthCurrent, BuildingHealthMaximum, BuildingHealthRegenerationTimer).NoneOf(BuildingDesecratedState));

    public void Execute()
    {
        foreach (var building in damaged)
        {
            if (building.buildingHealthRegenerationTimer.value > 0) building.buildingHealthRegenerationTimer.value -= Time.deltaTimeGame;
            else if (building.buildingHealthCurrent.value >= building.buildingHealthMaximum.value) building.RemoveBuildingHealthRegenerationTimer();
            // A paused frame is no change: it would desecrate a shrine that has been cleansed and has no health yet.
            else if (Time.deltaTimeGame > 0) building.ChangeHealth(building.buildingHealthRegenerationSpeed.value * Time.deltaTimeGame);
        }
    }
}

/// <summary>Tells the health bar of a change, and desecrates a building without health.</summary>
public sealed class HealthSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> changed = contexts.game.AllOf(Building, BuildingHealthChangedEvent);

    public void Execute()
    {
        foreach (var building in changed)
        {
            var health = building.buildingHealthCurrent.value;
            building.ReplaceBuildingHealthPercent(health / building.buildingHealthMaximum.value);
            if (health > 0) continue;
            building.isBuildingHasFallen = true;
            building.ReplaceRequestSelfSetBuildingState(false);
        }
    }
}

file static class Health
{
    public static void ChangeHealth(this GameEntity building, float change)
    {
        building.buildingHealthCurrent.value = Math.Clamp(building.buildingHealthCurrent.value + change, 0, building.buildingHealthMaximum.value);
        building.isBuildingHealthChangedEvent = true;
    }
}
