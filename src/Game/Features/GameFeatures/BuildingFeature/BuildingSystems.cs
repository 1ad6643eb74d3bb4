/*
 * Puts the building systems in the order in which they run. They hand work to each other through
 * events and requests on entities, so a system that answers an event must stand between the one
 * that raises it and the one that clears it. Moving a line can delay a reaction by a pass or lose
 * it.
 */
namespace Game.Runtime.Features.GameFeatures.BuildingFeature;

/// <summary>The monastery and the shrines. Each paragraph of the list has a file of its own.</summary>
public sealed class BuildingSystems : Feature
{
    public BuildingSystems(Contexts contexts)
    {
        Add(new ActivatedEventCleanupSystem(contexts));
        Add(new ActiveStateSystem(contexts));
        Add(new InactiveStateSystem(contexts));
        Add(new BuildingDesecratedStateAtStartCleanupSystem(contexts));
        Add(new BuildingDesecratedStateAtStartSystem(contexts));
        Add(new OnActiveStateEventSystem(contexts));
        Add(new OnInactiveStateEventSystem(contexts));
        Add(new BuildingStateOnGameEndSystem(contexts));
        Add(new CleansedDesecratedStateEventsCleanupSystem(contexts));
        // Serves the requests made by the systems above within the same pass. A cleansing that
        // ends in ShrineCleansingProcessSystem comes too late for that and is served on the next
        // pass.
        Add(new SelfSetBuildingStateSystem(contexts));

        Add(new OnAnyDetectionEventCleanupSystem(contexts));
        Add(new DetectPlayerSystem(contexts));
        Add(new ShrineProtectedStateEventCleanupSystem(contexts));
        Add(new ShrineProtectedStateSystem(contexts));
        Add(new ShrineCleansingStartStateEventCleanupSystem(contexts));
        Add(new ShrineCleansingProcessSystem(contexts));
        Add(new RequestSelfSetBuildingShrineCleansingSystem(contexts));
        // Comes after ShrineCleansingProcessSystem, so a new countdown first loses time on the
        // next pass.
        Add(new ShrineCleansingSystem(contexts));

        Add(new MonasteryLevelsSystem(contexts));
        Add(new MonasteryLevelUpSystem(contexts));
        // Follows both systems that activate a level, so the buildings get its data before
        // ActivatedEventCleanupSystem clears the event.
        Add(new BuildingUpdateDataSystem(contexts));

        Add(new BuildingManaChargedSystem(contexts));
        Add(new BuildingManaChargedEventsCleanupSystem(contexts));
        Add(new BuildingChargeStartSystem(contexts));
        Add(new BuildingChargeStopSystem(contexts));
        Add(new BuildingManaChargingSystem(contexts));
        Add(new ApplyManaGenerationSpeedToBuildingsSystem(contexts));

        Add(new HealthEventsCleanupSystem(contexts));
        Add(new BuildingHitSystem(contexts));
        Add(new BuildingHealthRegenerationSystem(contexts));
        Add(new HealthSystem(contexts));

        Add(new BuildingReleaseSystem(contexts));
        // Comes after the release, so a squad can claim a building that another leaves in the same
        // pass.
        Add(new BuildingOccupancySystem(contexts));
        Add(new CleanupSelectBuildingEventSystem(contexts));
        Add(new SelectBuildingSystem(contexts));
        Add(new HighlightHealingBuildingSystem(contexts));
        Add(new HighlightBuildingOnStateChangedSystem(contexts));
        Add(new HighlightMonasteryBuildingSystem(contexts));
    }
}
