/*
 * Runs island chunks through one-shot requests, state flags and events on their entities. A
 * disassemble request makes the first chunk ask to be connected and the others to be disconnected;
 * the two systems for those requests then do the work. A disconnected chunk is parked at its side
 * position with its collider off, while a connected one tells the island the highest chunk number
 * joined so far. The order of the systems matters, because events raised in one pass are read at
 * the start of the next and only then cleared.
 */
using System.Numerics;
using Engine;
using static Game.Runtime.Core.GlobalConstants;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.IslandFeature;

/// <summary>Chunks wait off shore, come in with their wave and join the island. A chunk that has arrived joins one frame later.</summary>
public sealed class IslandChunkSystems : Feature
{
    public IslandChunkSystems(Contexts contexts)
    {
        // The order decides how long an event lives. The navigation scan comes before the cleanup
        // and so sees the connecting events of the previous pass; systems after the cleanup raise
        // new ones, which last until the cleanup runs again.
        Add(new IslandChunkInitializeSystem(contexts));
        Add(new RequestScanNavigationSystem(contexts));
        Add(new IslandChunkEventCleanupSystem(contexts));
        Add(new IslandChunksStopWhenGameEndSystem(contexts));
        // Goes before the two systems that set chunks connected or disconnected, so that the
        // requests it puts on chunks are there when they run.
        Add(new IslandChunksDisassembleSystem(contexts));
        Add(new IslandChunkActivateSystem(contexts));
        Add(new SetIslandChunkDisconnectedSystem(contexts));
        Add(new SetIslandChunkConnectedSystem(contexts));
        Add(new IslandChunkSkipTimeSystem(contexts));
        Add(new IslandChunkStartMoveSystem(contexts));
        Add(new IslandChunkStopSystem(contexts));
        Add(new IslandChunkTeleportModeAwaitScanSystem(contexts));
        Add(new IslandChunkMoveSystem(contexts));
        Add(new SetIslandChunkToConnectedPositionSystem(contexts));
        Add(new IslandChunkInfluenceSystem(contexts));
        Add(new IslandChunkInfluenceMeasureSystem(contexts));
    }
}

public sealed class IslandChunkInitializeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> loaded = contexts.game.AllOf(Island, IslandLoadedEvent);
    readonly IGroup<GameEntity> chunks = contexts.game.AllOf(IslandChunk);

    public void Execute()
    {
        // Acts only while an entity carries the loaded event, so move times start from zero for a
        // new island and are left alone during the battle.
        if (loaded.IsEmpty) return;
        foreach (var chunk in chunks) chunk.ReplaceIslandChunkCurrentMoveTime(0);
    }
}

/// <summary>Scans the ground of a chunk that is about to join, with the edges to the land around it.</summary>
public sealed class RequestScanNavigationSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> connecting = contexts.game.AllOf(IslandChunk, IslandChunkNumber, IslandChunkBounds, IslandChunkConnectingStateEvent);

    public void Execute()
    {
        foreach (var chunk in connecting)
        {
            var request = contexts.game.CreateEntity();
            if (chunk.islandChunkNumber.value <= IslandChunkExtensions.FirstChunk)
            {
                // The first chunk asks for a scan without an area and ends the loop, so chunks
                // after it in the group add no request of their own in this pass.
                request.isRequestScanNavigation = true;
                return;
            }
            Vector3 min = chunk.islandChunkBounds.min, max = chunk.islandChunkBounds.max;
            // Widened by one block scale on both sides, so the scan takes in the neighbouring
            // edges. With a scale of 1 per axis, a chunk from 4 to 8 is scanned from 3 to 9.
            request.AddRequestScanNavigationArea(Bounds.FromMinMax(min - WorldData.BlockScale, max + WorldData.BlockScale));
        }
    }
}

public sealed class IslandChunkEventCleanupSystem(Contexts contexts) : ClearComponentsSystem<GameEntity>(contexts.game,
[
    ActivateEvent, DeactivateEvent, IslandChunkConnectedStateEvent, IslandChunkDisconnectedEvent,
    IslandChunkMoveStateEvent, IslandChunkStopStateEvent, IslandChunkInfluenceEvent,
    IslandChunkConnectingStateEvent,
], owner: IslandChunk);

/// <summary>Joins the first chunk and sends all others off shore. On Insane they do not sail in but appear.</summary>
public sealed class IslandChunksDisassembleSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestSetIslandChunksDisassemble)
{
    readonly IGroup<GameEntity> chunks = contexts.game.AllOf(IslandChunk, IslandChunkNumber);
    readonly IGroup<MetaEntity> difficulties = contexts.meta.CurrentDifficulty;

    protected override void Serve(GameEntity request)
    {
        var isMovable = true;
        // Without a current difficulty the chunks stay movable; if there were several, the last
        // one would decide.
        foreach (var difficulty in difficulties) isMovable = difficulty.id.value != (int)IslandStageDifficulty.Insane;
        foreach (var chunk in chunks)
        {
            // Number 1 and below join at once; 2 and up are sent away.
            if (chunk.islandChunkNumber.value <= IslandChunkExtensions.FirstChunk) Join(chunk);
            else SendAway(chunk, isMovable);
        }
    }

    static void Join(GameEntity chunk)
    {
        chunk.isIslandChunkConnectingStateEvent = true;
        // Must come before the flag is set: the event is raised only if the chunk was not active
        // yet, and an event already pending is kept.
        chunk.isActivateEvent |= !chunk.isActivated;
        chunk.isActivated = true;
        chunk.isDeactivated = false;
        chunk.isRequestSelfSetIslandChunkConnected = true;
        // The opposite request is withdrawn, so a chunk is not connected and disconnected in the
        // same pass.
        chunk.isRequestSelfSetIslandChunkDisconnected = false;
    }

    static void SendAway(GameEntity chunk, bool isMovable)
    {
        // Mirrors Join: the event has to be worked out from the old flag, before that flag is
        // overwritten.
        chunk.isDeactivateEvent |= !chunk.isDeactivated;
        chunk.isActivated = false;
        chunk.isDeactivated = true;
        chunk.isRequestSelfSetIslandChunkConnected = false;
        chunk.isRequestSelfSetIslandChunkDisconnected = true;
        chunk.isIslandChunkMovableMode = isMovable;
    }
}

public sealed class IslandChunkActivateSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestActivateIslandChunk)
{
    readonly IGroup<GameEntity> chunks = contexts.game.AllOf(IslandChunk, IslandChunkNumber);

    protected override void Serve(GameEntity request)
    {
        foreach (var chunk in chunks)
        {
            // The search goes on after a match, so chunks that share the number are activated
            // together. An unknown number changes nothing.
            if (chunk.islandChunkNumber.value != request.requestActivateIslandChunk.value) continue;
            chunk.isActivateEvent |= !chunk.isActivated;
            chunk.isActivated = true;
        }
    }
}

public sealed class SetIslandChunkDisconnectedSystem(Contexts contexts)
    : SelfRequestSystem<GameEntity>(contexts.game, RequestSelfSetIslandChunkDisconnected,
        IslandChunk, IslandChunkNumber, IslandChunkMovableGeometry, IslandChunkSidePosition)
{
    protected override void Serve(GameEntity chunk)
    {
        chunk.isIslandChunkDisconnected = true;
        chunk.isIslandChunkDisconnectedEvent = true;
        // The first chunk gets the state and the event but keeps its collider and its place.
        if (chunk.islandChunkNumber.value == IslandChunkExtensions.FirstChunk) return;
        chunk.SetSolid(false);
        // Also marks the chunk's ground as awaited, unless the side position is the origin.
        chunk.PlaceAt(chunk.islandChunkSidePosition.value);
    }
}

/// <summary>
/// Serves only chunks that are Activated, which is why Join sets that flag along with the request.
/// </summary>
public sealed class SetIslandChunkConnectedSystem(Contexts contexts)
    : SelfRequestSystem<GameEntity>(contexts.game, RequestSelfSetIslandChunkConnected, IslandChunk, IslandChunkNumber, Activated)
{
    readonly IGroup<GameEntity> islands = contexts.game.AllOf(Island);
    readonly IGroup<GameEntity> joined = contexts.game.AllOf(IslandChunk, IslandChunkNumber, IslandChunkConnectedState);

    protected override void Serve(GameEntity chunk)
    {
        // Set before the joined chunks are searched, so that this chunk counts too.
        chunk.isIslandChunkConnectedState = true;
        chunk.isIslandChunkConnectedStateEvent = true;
        // Two chunks of one wave can join in reverse order; the island is shown up to the highest.
        var highest = 0;
        // If chunk 3 joins before chunk 2, both passes give 3, and the island does not fall back
        // to 2.
        foreach (var other in joined) highest = Math.Max(highest, other.islandChunkNumber.value);
        foreach (var island in islands) island.ReplaceIslandUpdateGeometry(highest);
    }
}

static class IslandChunkExtensions
{
    /// <summary>The island as it is from the start; all further chunks come over the sea.</summary>
    public const int FirstChunk = 1;

    /// <summary>Moves the chunk with everything on it. The island lies at the origin, where the chunk's ground waits for it.</summary>
    public static void PlaceAt(this GameEntity chunk, Vector3 position)
    {
        // Transform and movable geometry are set to the same point, or the chunk and what is shown
        // of it would drift apart.
        chunk.transform.value.Position = position;
        chunk.islandChunkMovableGeometry.value.Position = position;
        // The comparison is exact: a chunk must be put at zero itself, not just near it, for its
        // ground to stop being awaited. Other kinds of collider are left as they are.
        if (chunk.collider.value is GroundCollider ground) ground.IsAwaited = position != Vector3.Zero;
    }

    /// <summary>
    /// Switches the chunk's collider on or off, and does nothing if the collider object does not
    /// exist.
    /// </summary>
    public static void SetSolid(this GameEntity chunk, bool value)
    {
        if (chunk.collider.value.Exists()) chunk.collider.value.Enabled = value;
    }

    /// <summary>Makes the chunk's ground walkable, wherever the chunk still is.</summary>
    public static void BeginConnecting(this GameEntity chunk)
    {
        chunk.isIslandChunkConnectingState = true;
        // This event is what RequestScanNavigationSystem looks for, so the flag alone would not
        // bring about a scan.
        chunk.isIslandChunkConnectingStateEvent = true;
        chunk.SetSolid(true);
    }
}
