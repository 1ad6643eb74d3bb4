using Game.Runtime.Core;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.BuildingFeature;

// A cleansed building gathers one mana in each charge time.

/// <summary>Pays for the charges that were completed in the last frame.</summary>
public sealed class BuildingManaChargedSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> charged = contexts.game.AllOf(Building, BuildingActiveState, BuildingManaChargedEvent);

    public void Execute()
    {
        foreach (var _ in charged) contexts.game.CreateEntity().AddRequestManaGain(1);
    }
}

public sealed class BuildingManaChargedEventsCleanupSystem(Contexts contexts) : ClearComponentsSystem<GameEntity>(
    contexts.game, [BuildingManaChargingStateStartEvent, BuildingManaChargingStateStopEvent, BuildingManaChargedEvent]);

public sealed class BuildingChargeStartSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> cleansed = contexts.game.AllOf(Building, BuildingActiveState, BuildingManaChargeTime, BuildingCleansedStateEvent);

    public void Execute()
    {
        foreach (var building in cleansed)
        {
            // The countdown still runs in this frame and takes the frame's time off again.
            building.ReplaceBuildingManaChargeTimeCounter(building.buildingManaChargeTime.value + Time.deltaTimeGame);
            building.isBuildingManaChargingState = building.isBuildingManaChargingStateStartEvent = true;
        }
    }
}

public sealed class BuildingChargeStopSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> desecrated = contexts.game.AllOf(Building, BuildingActiveState, BuildingManaChargeTime, BuildingDesecratedStateEvent);

    public void Execute()
    {
        foreach (var building in desecrated)
        {
            if (building.hasBuildingManaChargeTimeCounter) building.RemoveBuildingManaChargeTimeCounter();
            building.isBuildingManaChargingState = false;
            building.isBuildingManaChargingStateStopEvent = true;
        }
    }
}

/// <summary>Completes one charge a frame at most; what the frame overshoots is dropped.</summary>
public sealed class BuildingManaChargingSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> charging = contexts.game.AllOf(Building, BuildingActiveState, BuildingManaChargeTime, BuildingManaChargeTimeCounter);

    public void Execute()
    {
        foreach (var building in charging)
        {
            var time = building.buildingManaChargeTime.value;
            var left = building.buildingManaChargeTimeCounter.value -= Time.deltaTimeGame;
            if (left > 0)
            {
                building.ReplaceBuildingManaChargedPercent(1 - left / time);
                continue;
            }
            building.ReplaceBuildingManaChargeTimeCounter(time);
            building.isBuildingManaChargedEvent = true;
        }
    }
}

/// <summary>
/// The request carries the total factor, so it replaces the one before. The factor is kept for the whole battle:
/// it also holds for later levels, and for an island that is still loading.
/// </summary>
public sealed class ApplyManaGenerationSpeedToBuildingsSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestApplyManaGenerationSpeed)
{
    readonly IGroup<GameEntity> speeds = contexts.game.AllOf(ManaGenerationSpeed);
    readonly IGroup<GameEntity> buildings = contexts.game.AllOf(Building, BuildingManaChargeTime, BuildingManaChargeTimeBase);

    protected override void Serve(GameEntity request)
    {
        var factor = request.requestApplyManaGenerationSpeed.multiplier;
        var speed = speeds.First ?? contexts.game.CreateEntity();
        speed.ReplaceManaGenerationSpeed(factor);
        speed.isGameCleanup = true;
        foreach (var building in buildings)
        {
            var time = building.buildingManaChargeTimeBase.value / factor;
            // A charge under way keeps the share that is done.
            if (building.hasBuildingManaChargeTimeCounter) building.buildingManaChargeTimeCounter.value *= time / building.buildingManaChargeTime.value;
            building.ReplaceBuildingManaChargeTime(time);
        }
    }
}
