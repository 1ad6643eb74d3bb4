/*
 * Follows heroes next to active buildings and turns their coming and going into protection and
 * cleansing of shrines. DetectPlayerSystem raises enter and exit events,
 * ShrineProtectedStateSystem derives the protected state from them, and for a desecrated shrine
 * they become a request that starts or stops a countdown. ShrineCleansingProcessSystem runs that
 * countdown and at its end requests the cleansed state. The events live for one pass, so detection
 * has to run before the systems that read them.
 */
using Game.Runtime.Core;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.BuildingFeature;

// A hero beside a shrine protects it, and cleanses it if it is desecrated.

public sealed class OnAnyDetectionEventCleanupSystem(Contexts contexts)
    : ClearComponentsSystem<GameEntity>(contexts.game, [BuildingOnPlayerEnterEvent, BuildingOnPlayerExitEvent]);

/// <summary>Only heroes count, on the tile where they are now: also one that is passing by.</summary>
public sealed class DetectPlayerSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> buildings = contexts.game.AllOf(Building, BuildingActiveState);
    /// <summary>
    /// A hero on a tile that is not enabled, or not near a building, counts for none.
    /// </summary>
    readonly IGroup<GameEntity> nearTiles = contexts.game.AllOf(Tile, Id, TileEnabled, TileNearBuilding);
    readonly IGroup<GameEntity> heroes = contexts.game.AllOf(Unit, UnitPlayer, UnitHero, UnitAlive, CurrentTileId, TargetTileId);

    public void Execute()
    {
        foreach (var building in buildings)
        {
            var isPresent = IsHeroBeside(building.id.value);
            // Events arise only from a change: a hero who stays raises nothing more, and a second
            // one who joins does not count as an arrival.
            if (isPresent == building.isBuildingOnPlayerStay) continue;
            building.isBuildingOnPlayerStay = isPresent;
            building.isBuildingOnPlayerEnterEvent = isPresent;
            building.isBuildingOnPlayerExitEvent = !isPresent;
        }
    }

    bool IsHeroBeside(int buildingId)
    {
        // One hero is enough, and a tile can list several buildings, so the same hero may count
        // for more than one.
        foreach (var hero in heroes)
            if (nearTiles.Find(hero.currentTileId.value) is { } tile && tile.tileNearBuilding.buildingIds.Contains(buildingId)) return true;
        return false;
    }
}

public sealed class ShrineProtectedStateEventCleanupSystem(Contexts contexts)
    : ClearComponentsSystem<GameEntity>(contexts.game, [BuildingShrineProtectedStateStartEvent, BuildingShrineProtectedStateEndEvent]);

/// <summary>A desecrated shrine is protected, too, but without the start event.</summary>
public sealed class ShrineProtectedStateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> shrines = contexts.game.GetGroup(
        AllOf(Building, BuildingShrine, BuildingActiveState).AnyOf(BuildingOnPlayerEnterEvent, BuildingOnPlayerExitEvent));

    public void Execute()
    {
        foreach (var shrine in shrines)
        {
            var wasProtected = shrine.isBuildingShrineProtectedState;
            // The group holds shrines with an enter or an exit event, so no enter event means that
            // the last hero has left.
            var isProtected = shrine.isBuildingOnPlayerEnterEvent;
            // Needs the old protected state, which is overwritten below. At a desecrated shrine an
            // arrival sets the state silently, yet the departure still raises the end event.
            shrine.isBuildingShrineProtectedStateStartEvent = isProtected && !wasProtected && shrine.isBuildingCleansedState;
            shrine.isBuildingShrineProtectedStateEndEvent = wasProtected && !isProtected;
            shrine.isBuildingShrineProtectedState = isProtected;
        }
    }
}

public sealed class ShrineCleansingStartStateEventCleanupSystem(Contexts contexts)
    : ClearComponentsSystem<GameEntity>(contexts.game, [BuildingShrineCleansingStateStartEvent, BuildingShrineCleansingStateEndEvent]);

public sealed class ShrineCleansingProcessSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> shrines = contexts.game.AllOf(Building, BuildingShrine, BuildingShrineCleansingTimeCounter);

    public void Execute()
    {
        foreach (var shrine in shrines)
        {
            var left = shrine.buildingShrineCleansingTimeCounter.value -= Time.deltaTimeGame;
            // With 4 seconds in all and 1 left, the percentage is 0.75. A cleansing time of 0 ends
            // on the first pass here, so the division is never reached with a zero.
            if (left > 0)
            {
                shrine.ReplaceBuildingShrineCleansingPercent(1 - left / shrine.buildingShrineCleansingTime.value);
                continue;
            }
            shrine.ReplaceBuildingShrineCleansingPercent(1);
            shrine.RemoveBuildingShrineCleansingTimeCounter();
            shrine.isBuildingShrineCleansingStateEndEvent = true;
            // The shrine stays desecrated until SelfSetBuildingStateSystem serves this on the next
            // pass.
            shrine.ReplaceRequestSelfSetBuildingState(true);
        }
    }
}

/// <summary>It takes an arrival: a shrine that falls while a hero stands beside it stays desecrated until a hero comes anew.</summary>
public sealed class RequestSelfSetBuildingShrineCleansingSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// Only a shrine that is desecrated at the moment of the event is taken; a visit to a cleansed
    /// one starts nothing.
    /// </summary>
    readonly IGroup<GameEntity> shrines = contexts.game.GetGroup(
        AllOf(Building, BuildingShrine, BuildingActiveState, BuildingDesecratedState).AnyOf(BuildingOnPlayerEnterEvent, BuildingOnPlayerExitEvent));

    public void Execute()
    {
        foreach (var shrine in shrines) shrine.ReplaceRequestSelfSetBuildingShrineCleansingState(shrine.isBuildingOnPlayerEnterEvent);
    }
}

/// <summary>Starts or stops a cleansing. Either way the progress so far is lost.</summary>
public sealed class ShrineCleansingSystem(Contexts contexts)
    : SelfRequestSystem<GameEntity>(contexts.game, RequestSelfSetBuildingShrineCleansingState, Building, BuildingShrine)
{
    protected override void Serve(GameEntity shrine)
    {
        // BuildingInfectedHUD checks for the counter when the percentage is set, so this write
        // also makes the dial appear or vanish.
        shrine.ReplaceBuildingShrineCleansingPercent(0);
        if (shrine.requestSelfSetBuildingShrineCleansingState.value)
        {
            // A counter that is already there starts again from the full time.
            shrine.ReplaceBuildingShrineCleansingTimeCounter(shrine.buildingShrineCleansingTime.value);
            shrine.isBuildingShrineCleansingStateStartEvent = true;
            return;
        }
        // There may be no counter: if the shrine fell while a hero stood beside it, no cleansing
        // began, but the hero's departure still leads here. The end event is raised in that case,
        // too.
        if (shrine.hasBuildingShrineCleansingTimeCounter) shrine.RemoveBuildingShrineCleansingTimeCounter();
        shrine.isBuildingShrineCleansingStateEndEvent = true;
    }
}
