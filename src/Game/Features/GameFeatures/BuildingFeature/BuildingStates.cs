/*
 * Moves buildings between active and inactive, and between cleansed and desecrated. Chunk events
 * and the end of the battle set the activity through SetBuildingActive, whose events later systems
 * answer: a newly active building gets health, speeds and a request for its first state, while an
 * inactive one loses its states. The result of the battle requests a state as well, and
 * SelfSetBuildingStateSystem turns such requests into states and events. The systems meet through
 * components on the building entities, so they depend on the order in which BuildingSystems adds
 * them.
 */
using Game.Runtime.Configs;
using static AppStateMatcher;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.BuildingFeature;

// A building takes part in the battle while it is active, and is then either cleansed or desecrated.

/// <summary>Clears the event of monastery levels, too.</summary>
public sealed class ActivatedEventCleanupSystem(Contexts contexts)
    : ClearComponentsSystem<GameEntity>(contexts.game, [BuildingActiveStateEvent, BuildingInactiveStateEvent]);

/// <summary>A chunk that joins activates every building up to its own phase. Of several chunk events in a frame the last decides.</summary>
public sealed class ActiveStateSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// Loading counts as well as the battle itself; in other app states a chunk event changes no
    /// building.
    /// </summary>
    readonly IGroup<AppStateEntity> battle = contexts.appState.GetCurrent(AppStateGameLoading, AppStateGame);
    readonly IGroup<GameEntity> changedChunks = contexts.game.GetGroup(
        GameMatcher.AllOf(IslandChunk).AnyOf(IslandChunkConnectedStateEvent, IslandChunkDisconnectedEvent));
    readonly IGroup<GameEntity> buildings = contexts.game.AllOf(Building, BuildingData);

    public void Execute()
    {
        if (battle.IsEmpty || changedChunks.IsEmpty) return;
        // If this last event is a disconnection, every building is turned off, whatever its phase.
        var chunk = changedChunks.GetEntities()[^1];
        // When chunk 2 connects, buildings of phases up to 2 are turned on and those of phase 3
        // off. One that already is as it should be raises no event.
        foreach (var building in buildings)
            building.SetBuildingActive(chunk.isIslandChunkConnectedStateEvent && chunk.islandChunkNumber.value >= building.buildingData.value.phase);
    }
}

/// <summary>
/// Turns off what is still active as the battle ends. It has to follow ActiveStateSystem, or a
/// chunk event in the same frame could leave buildings on.
/// </summary>
public sealed class InactiveStateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> ending = contexts.appState.GetEnding(AppStateGame);
    readonly IGroup<GameEntity> buildings = contexts.game.AllOf(Building, BuildingActiveState);

    public void Execute()
    {
        if (ending.IsEmpty) return;
        foreach (var building in buildings) building.SetBuildingActive(false);
    }
}

public sealed class BuildingDesecratedStateAtStartCleanupSystem(Contexts contexts)
    : ClearComponentsSystem<GameEntity>(contexts.game, [BuildingDesecratedStateAtStartEvent]);

/// <summary>
/// Raises the event as the battle starts, and the cleanup above takes it away on the next pass. The
/// desecrated state itself comes from OnActiveStateEventSystem, which reads the same mark.
/// </summary>
public sealed class BuildingDesecratedStateAtStartSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> starting = contexts.appState.GetStarting(AppStateGame);
    readonly IGroup<GameEntity> shrines = contexts.game.AllOf(Building, BuildingShrineDesecrationAtStart);

    public void Execute()
    {
        if (starting.IsEmpty) return;
        foreach (var shrine in shrines) shrine.isBuildingDesecratedStateAtStartEvent = true;
    }
}

/// <summary>Gives a building that has just become active its first state, its health and its speeds.</summary>
public sealed class OnActiveStateEventSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> activated = contexts.game.AllOf(Building, BuildingActiveStateEvent);

    public void Execute()
    {
        foreach (var building in activated)
        {
            var config = RootConfig.Instance.buildingsConfig;
            // Without the mark a building starts out cleansed. SelfSetBuildingStateSystem, further
            // down the list, writes the state and raises its event.
            building.ReplaceRequestSelfSetBuildingState(!building.isBuildingShrineDesecrationAtStart);
            if (building.isBuildingShrine)
            {
                building.ReplaceBuildingShrineCleansingTime(config.shrineCleansingTime);
                SetHealth(building, config.shrineHealth, config.shrineHealthRegenerationSpeed, config.shrineHealthRegenerationCooldown);
            }
            else SetHealth(building, config.monasteryHealth, config.monasteryHealthRegenerationSpeed, config.monasteryHealthRegenerationCooldown);

            var healSpeed = building.isBuildingShrine ? config.shrineSquadHealSpeed : config.monasterySquadHealSpeed;
            // At 0 the component is not added at all, rather than added with a zero.
            if (healSpeed > 0) building.ReplaceBuildingSquadHealSpeed(healSpeed);
        }
    }

    /// <summary>
    /// The building starts at full health. With a speed of 0 neither regeneration component is
    /// added, even if a cooldown is configured.
    /// </summary>
    static void SetHealth(GameEntity building, float health, float regenerationSpeed, float regenerationCooldown)
    {
        building.ReplaceBuildingHealthMaximum(health);
        building.ReplaceBuildingHealthCurrent(health);
        if (regenerationSpeed <= 0) return;
        building.ReplaceBuildingHealthRegenerationSpeed(regenerationSpeed);
        building.ReplaceBuildingHealthRegenerationCooldown(regenerationCooldown);
    }
}

/// <summary>An inactive building loses its states without any event. At a defeat the fallen stay so, or all would see them fall again.</summary>
public sealed class OnInactiveStateEventSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> defeat = contexts.appState.GetStarting(AppStateDefeat);
    readonly IGroup<GameEntity> deactivated = contexts.game.AllOf(Building, BuildingInactiveStateEvent);

    public void Execute()
    {
        foreach (var building in deactivated)
        {
            // DetectPlayerSystem looks at active buildings only and compares with this flag. Left
            // set, it would hide the arrival of a hero who is there when the building becomes
            // active again.
            building.isBuildingOnPlayerStay = false;
            building.isBuildingCleansedState = false;
            // Keeps the state only if the defeat starts in this frame. The request to desecrate
            // then finds it already set and raises no event, while a building that was cleansed
            // until now still falls with one.
            building.isBuildingDesecratedState &= !defeat.IsEmpty;
            building.isBuildingShrineProtectedState = false;
        }
    }
}

/// <summary>Victory cleanses every building, defeat desecrates them all. Their signs go, and so do the bars over units.</summary>
public sealed class BuildingStateOnGameEndSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> results = contexts.appState.GetStarting(AppStateVictory, AppStateDefeat);
    /// <summary>
    /// Takes in inactive buildings, so those whose phase never came get the state of the result,
    /// too.
    /// </summary>
    readonly IGroup<GameEntity> buildings = contexts.game.AllOf(Building);
    readonly IGroup<GameEntity> units = contexts.game.AllOf(Unit);

    public void Execute()
    {
        if (results.First is not { } result) return;
        foreach (var unit in units) unit.ReplaceDisplayHud(false);
        foreach (var building in buildings)
        {
            building.ReplaceDisplayHud(false);
            // Replaces a request that is still waiting, such as the first state after an
            // activation in the same frame, so the result wins.
            building.ReplaceRequestSelfSetBuildingState(result.isAppStateVictory);
        }
    }
}

/// <summary>
/// Stands right before the system that raises these events, so they last until the same point of
/// the next pass.
/// </summary>
public sealed class CleansedDesecratedStateEventsCleanupSystem(Contexts contexts)
    : ClearComponentsSystem<GameEntity>(contexts.game, [BuildingCleansedStateEvent, BuildingDesecratedStateEvent]);

public sealed class SelfSetBuildingStateSystem(Contexts contexts) : SelfRequestSystem<GameEntity>(contexts.game, RequestSelfSetBuildingState, Building)
{
    protected override void Serve(GameEntity building)
    {
        var isCleansed = building.requestSelfSetBuildingState.isCleansed;
        // Each event compares with the old state and must be worked out before that state is
        // overwritten. A cleansed building asked to be cleansed raises nothing; asked to be
        // desecrated, it raises the desecrated event alone. One that has neither state raises an
        // event either way.
        building.isBuildingCleansedStateEvent = isCleansed && !building.isBuildingCleansedState;
        building.isBuildingCleansedState = isCleansed;
        building.isBuildingDesecratedStateEvent = !isCleansed && !building.isBuildingDesecratedState;
        building.isBuildingDesecratedState = !isCleansed;
    }
}

file static class Activity
{
    /// <summary>Writes both states, and raises the event of the one that is new.</summary>
    public static void SetBuildingActive(this GameEntity building, bool isActive)
    {
        // The old states are read before they are written. A new building has neither, so even a
        // first call with false raises the inactive event. The |= keeps an event from an earlier
        // call in the same pass, which a plain assignment would wipe out.
        building.isBuildingActiveStateEvent |= isActive && !building.isBuildingActiveState;
        building.isBuildingInactiveStateEvent |= !isActive && !building.isBuildingInactiveState;
        building.isBuildingActiveState = isActive;
        building.isBuildingInactiveState = !isActive;
    }
}
