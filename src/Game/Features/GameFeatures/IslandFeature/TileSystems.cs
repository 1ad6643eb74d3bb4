/*
 * Keeps tile and ladder state in step with the island's chunks and with the heroes that hold
 * tiles, by systems that pass work on through events and request entities. A chunk event first
 * updates the tiles' enabled and connected flags; the walkable zones, the highlight refresh and
 * the ladder states then follow from those flags. A picked tile leads to a request that puts a
 * hero's id on it, and the hero's death takes the id off and asks for the marker to go. The order
 * in TileSystems matters, because later systems read what earlier ones have just written.
 */
using System.Numerics;
using Engine;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.IslandFeature;

/// <summary>Tiles and ladders join with their chunks; a tap on a free tile sends the selected squad there; marks show what is possible.</summary>
public sealed class TileSystems : Feature
{
    /// <summary>
    /// Systems run in the order they are added. The tile flags come before the zones and ladders
    /// that read them, and a cleanup comes before the system that raises its event, so that
    /// whatever runs afterwards can still see the event.
    /// </summary>
    public TileSystems(Contexts contexts)
    {
        GameFeaturesTool.Ctor(contexts.game);
        Add(new SetTileEnabledSystem(contexts));
        Add(new SetTileConnectedSystem(contexts));
        Add(new SetTilePropertiesSystem(contexts));
        Add(new UpdateTileWalkableZoneSystem(contexts));

        Add(new TileSelectionEventCleanupSystem(contexts));
        Add(new SelectTilesSystem(contexts));
        Add(new ClearTileSystem(contexts));
        Add(new TileSelectedEventSystem(contexts));
        Add(new CleanupSquadMoveToTileEventSystem(contexts));
        Add(new SetHeroIdToTileSystem(contexts));
        Add(new ResetHeroIdOnHeroDeadEventSystem(contexts));

        // Setting comes before resetting, so when one tile gets both requests in a pass, the reset
        // has the last word.
        Add(new SetTileHighlightDestinationPointSystem(contexts));
        Add(new ResetTileHighlightDestinationPointSystem(contexts));
        Add(new UpdateTilesHighlightSystem(contexts));
        Add(new TileHighlightSystem(contexts));

        Add(new CleanupIslandLadderEventsSystem(contexts));
        Add(new IslandLaddersActivateSystem(contexts));
    }
}

/// <summary>Tiles can be walked on and tapped from the moment their chunk joins.</summary>
public sealed class SetTileEnabledSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> changed = contexts.game.GetGroup(AllOf(IslandChunk, IslandChunkNumber)
        .AnyOf(IslandChunkConnectedStateEvent, IslandChunkDisconnectedEvent));
    readonly IGroup<GameEntity> tiles = contexts.game.AllOf(Tile, IslandChunkNumber);

    public void Execute()
    {
        foreach (var chunk in changed)
        {
            foreach (var tile in tiles)
                if (tile.islandChunkNumber.value == chunk.islandChunkNumber.value) tile.isTileEnabled = chunk.isIslandChunkConnectedStateEvent;
            // UpdateTilesHighlightSystem is added later and serves this in the same pass, so the
            // tiles just enabled are lit if a hero is selected.
            contexts.game.CreateEntity().isRequestUpdateTileHighlightSelectable = true;
        }
    }
}

/// <summary>
/// Marks a chunk's tiles from the moment it starts to connect, earlier than TileEnabled. The
/// connected event is not watched, so the flag stays up through the joining and falls on a
/// disconnect.
/// </summary>
public sealed class SetTileConnectedSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> changed = contexts.game.GetGroup(AllOf(IslandChunk, IslandChunkNumber)
        .AnyOf(IslandChunkConnectingStateEvent, IslandChunkDisconnectedEvent));
    readonly IGroup<GameEntity> tiles = contexts.game.AllOf(Tile, IslandChunkNumber);

    public void Execute()
    {
        foreach (var chunk in changed)
            foreach (var tile in tiles)
                if (tile.islandChunkNumber.value == chunk.islandChunkNumber.value) tile.isTileConnected = chunk.isIslandChunkConnectingStateEvent;
    }
}

/// <summary>Tells each tile which building stands on it or beside it, corners included.</summary>
public sealed class SetTilePropertiesSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> loaded = contexts.game.AllOf(IslandLoadedEvent);
    readonly IGroup<GameEntity> tiles = contexts.game.AllOf(GameMatcher.Node, Tile, Id);
    readonly IGroup<GameEntity> buildings = contexts.game.AllOf(Building, BuildingData, Id);

    public void Execute()
    {
        if (loaded.IsEmpty) return;
        foreach (var tile in tiles)
            foreach (var building in buildings)
            {
                if (tile.node.value.buildingIndex < 0 || !building.buildingData.value.nodeIndexes.Contains(tile.node.value.index)) continue;
                // Add throws if the component is already there, so a tile may be listed by one
                // building only.
                tile.AddTileUnderBuilding(building.id.value);
                foreach (var neighbor in tile.node.value.neighbors)
                    if (GameFeaturesTool.TryGetTileById(neighbor, out var near, tiles) && near.node.value.buildingIndex < 0) Pair(near, building.id.value);
            }
    }

    void Pair(GameEntity tile, int building)
    {
        var known = tile.hasTileNearBuilding ? tile.tileNearBuilding.buildingIds : [];
        // A tile that touches two tiles of one building is reached twice; the second visit stops
        // here, so the pair entity is made once.
        if (known.Contains(building)) return;
        tile.ReplaceTileNearBuilding([.. known, building]);
        var pair = contexts.game.CreateEntity();
        pair.AddBuildingTilePair(building, tile.id.value);
        pair.isGameCleanup = true;
    }
}

/// <summary>Units keep off the edges of a tile, except where the ground goes on.</summary>
public sealed class UpdateTileWalkableZoneSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// A side of the zone lies 2 from the tile's origin, or 3 where the ground goes on. Tolerance
    /// is how far the way to a neighbour may turn from an axis and still count as that side.
    /// </summary>
    const float Inner = 2, ToTheEdge = 1, Tolerance = 15;

    readonly IGroup<GameEntity> changed = contexts.game.AnyOf(IslandChunkConnectedStateEvent, IslandChunkDisconnectedEvent);
    readonly IGroup<GameEntity> tiles = contexts.game.AllOf(Tile, Id, TileWalkable, IslandChunkNumber);

    public void Execute()
    {
        if (changed.IsEmpty) return;
        foreach (var tile in tiles)
        {
            Vector3 min = new(-Inner, 0, -Inner), max = new(Inner, 0, Inner);
            foreach (var neighbor in GameFeaturesTool.GetTileAllWalkableDirectNeighbors(tile))
            {
                // Ground of the same chunk counts even before it is enabled, because it moves
                // together with the tile.
                if (!neighbor.isTileEnabled && neighbor.islandChunkNumber.value != tile.islandChunkNumber.value) continue;
                var way = (neighbor.transform.value.Position - tile.transform.value.Position) with { Y = 0 };
                if (Maths.Angle(way, Vector3.UnitZ) < Tolerance) max.Z = Inner + ToTheEdge;
                else if (Maths.Angle(way, -Vector3.UnitZ) < Tolerance) min.Z = -Inner - ToTheEdge;
                else if (Maths.Angle(way, Vector3.UnitX) < Tolerance) max.X = Inner + ToTheEdge;
                else if (Maths.Angle(way, -Vector3.UnitX) < Tolerance) min.X = -Inner - ToTheEdge;
            }
            tile.ReplaceTileWalkableZone(min, max);
        }
    }
}

public sealed class ClearTileSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestClearTileByHero)
{
    readonly IGroup<GameEntity> held = contexts.game.AllOf(Tile, Id, TileEnabled, UnitHeroId);

    protected override void Serve(GameEntity request)
    {
        foreach (var tile in held)
        {
            if (tile.unitHeroId.value != request.requestClearTileByHero.heroId) continue;
            tile.RemoveUnitHeroId();
            // The removal takes the tile out of the group being walked, so the walk ends here. One
            // tile is enough, since SetHeroIdToTileSystem leaves a hero no second one.
            break;
        }
    }
}

public sealed class CleanupSquadMoveToTileEventSystem(Contexts contexts) : ClearComponentsSystem<GameEntity>(contexts.game,
    [SquadMoveToTileEvent]);

/// <summary>A hero holds one tile at most, and the last one to ask for a tile holds it.</summary>
public sealed class SetHeroIdToTileSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestSetHeroIdToTile)
{
    readonly IGroup<GameEntity> tiles = contexts.game.AllOf(Tile, Id);

    protected override void Serve(GameEntity request)
    {
        Serve(request.requestSetHeroIdToTile.heroId, request.requestSetHeroIdToTile.tileId);
    }

    /// <summary>
    /// One walk gives the wanted tile to the hero and takes the hero's id off others. If hero 7
    /// holds tile 3 and asks for tile 5, tile 5 gets the id, tile 3 loses it, and tile 5 gets
    /// SquadMoveToTileEvent. If the hero held nothing before, no event comes.
    /// </summary>
    void Serve(int heroId, int tileId)
    {
        GameEntity? taken = null;
        var hasLeftAnother = false;
        foreach (var tile in tiles)
        {
            if (tile.id.value == tileId)
            {
                tile.ReplaceUnitHeroId(heroId);
                taken = tile;
            }
            else if (tile.hasUnitHeroId && tile.unitHeroId.value == heroId)
            {
                tile.RemoveUnitHeroId();
                hasLeftAnother = true;
            }
        }
        if (taken != null && hasLeftAnother) taken.isSquadMoveToTileEvent = true;
    }
}

/// <summary>Frees the tile that a dying hero holds. That need not be its target: on its way into a building it holds none.</summary>
public sealed class ResetHeroIdOnHeroDeadEventSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> dead = contexts.game.AllOf(Unit, UnitPlayer, UnitHero, UnitDeadEvent);
    readonly IGroup<GameEntity> held = contexts.game.AllOf(Tile, Id, UnitHeroId);

    public void Execute()
    {
        foreach (var hero in dead)
        {
            if (held.FindOfHero(hero) is not { } tile) continue;
            tile.RemoveUnitHeroId();
            contexts.game.CreateEntity().AddRequestResetTileHighlightDestinationPoint(tile.id.value);
        }
    }
}

public sealed class CleanupIslandLadderEventsSystem(Contexts contexts) : ClearComponentsSystem<GameEntity>(contexts.game,
    [ActivateEvent, InactiveStateEvent], owner: GameMatcher.Ladder);

/// <summary>
/// A ladder counts for agents as soon as the ground at both its ends begins to join, and for squads when it has joined.
/// </summary>
public sealed class IslandLaddersActivateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> changed = contexts.game.GetGroup(AllOf(IslandChunk).AnyOf(
        IslandChunkConnectingStateEvent, IslandChunkConnectedStateEvent, IslandChunkDisconnectedEvent));
    readonly IGroup<GameEntity> ladders = contexts.game.AllOf(GameMatcher.Ladder);
    /// <summary>
    /// Connected tiles are included, so an end counts while its chunk is still on the way.
    /// </summary>
    readonly IGroup<GameEntity> joined = contexts.game.GetGroup(AllOf(Tile, Id).AnyOf(TileEnabled, TileConnected));

    public void Execute()
    {
        foreach (var chunk in changed)
            foreach (var ladder in ladders)
            {
                var hasBothEnds = GameFeaturesTool.TryGetTileById(ladder.ladder.value.upperNodeIndex, out _, joined)
                    && GameFeaturesTool.TryGetTileById(ladder.ladder.value.lowerNodeIndex, out _, joined);
                // The collider changes when the joining starts and the state when it ends; a
                // disconnect changes both at once.
                if (chunk.isIslandChunkConnectingStateEvent || chunk.isIslandChunkDisconnectedEvent) ladder.ladderColliderObject.value.SetActive(hasBothEnds);
                if (chunk.isIslandChunkConnectedStateEvent || chunk.isIslandChunkDisconnectedEvent) SetState(ladder, hasBothEnds);
            }
    }

    /// <summary>
    /// The old flags are read before they are overwritten, so an event is raised on a change alone.
    /// A ladder with neither flag gets InactiveStateEvent on its first false, and a second false
    /// raises nothing new.
    /// </summary>
    static void SetState(GameEntity ladder, bool isActive)
    {
        ladder.isActivateEvent |= isActive && !ladder.isActiveState;
        ladder.isInactiveStateEvent |= !isActive && !ladder.isInactiveState;
        ladder.isActiveState = isActive;
        ladder.isInactiveState = !isActive;
        ladder.ReplaceLadderEnabled(isActive);
    }
}
