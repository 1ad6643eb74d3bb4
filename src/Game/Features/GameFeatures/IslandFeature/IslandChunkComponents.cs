/*
 * Holds the data that takes a chunk from its place at sea to the island. States and measures sit
 * on the chunk; plain requests come on entities of their own, while the RequestSelf ones are flags
 * on the chunk. A state lasts, and its event marks the moment of change. A sailing chunk goes from
 * activated through moving and connecting to connected.
 */
using System.Numerics;
using Engine;

namespace Game.Runtime.Features.GameFeatures.IslandFeature;

// A chunk waits out at sea, drifts in when its wave begins and joins the island.
[Game] public sealed class IslandChunkComponent : IComponent;
/// <summary>
/// Requests name a chunk by this number; those above FirstChunk are sent off shore.
/// </summary>
[Game] public sealed class IslandChunkNumberComponent : IComponent { public int value; }
[Game] public sealed class IslandChunkBoundsComponent : IComponent { public Vector3 min; public Vector3 max; }
/// <summary>
/// Points away from the island, as the move system subtracts it.
/// </summary>
[Game] public sealed class IslandChunkMoveDirectionComponent : IComponent { public Vector3 value; }
/// <summary>
/// Divides the move time when time is skipped, so it must not be zero.
/// </summary>
[Game] public sealed class IslandChunkMoveDurationComponent : IComponent { public float value; }
[Game] public sealed class IslandChunkMoveSpeedComponent : IComponent { public float value; }
/// <summary>
/// Measured from the origin, where the island lies.
/// </summary>
[Game] public sealed class IslandChunkSidePositionComponent : IComponent { public Vector3 value; }
[Game] public sealed class IslandChunkSidePositionSqrDistanceRatioComponent : IComponent { public float value; }
[Game] public sealed class IslandChunkMoveSqrDistanceComponent : IComponent { public float value; }
/// <summary>
/// A fraction that is 1 on arrival, not a number up to 100.
/// </summary>
[Game] public sealed class IslandChunkMoveSqrDistancePercentComponent : IComponent { public float value; }
/// <summary>
/// PlaceAt moves this together with the chunk's own transform.
/// </summary>
[Game] public sealed class IslandChunkMovableGeometryComponent : IComponent { public Transform value; }
[Game] public sealed class IslandChunkCurrentMoveTimeComponent : IComponent { public float value; }
/// <summary>
/// Without it the chunk does not sail but appears after a scan.
/// </summary>
[Game] public sealed class IslandChunkMovableModeComponent : IComponent;
[Game] public sealed class IslandChunkMoveStateComponent : IComponent;
[Game, Event] public sealed class IslandChunkMoveStateEventComponent : IComponent;
[Game] public sealed class IslandChunkStopStateComponent : IComponent;
[Game, Event] public sealed class IslandChunkStopStateEventComponent : IComponent;
[Game] public sealed class IslandChunkConnectingStateComponent : IComponent;
[Game] public sealed class IslandChunkConnectingStateEventComponent : IComponent;
[Game] public sealed class IslandChunkConnectedStateComponent : IComponent;
[Game, Event] public sealed class IslandChunkConnectedStateEventComponent : IComponent;
[Game] public sealed class IslandChunkDisconnectedComponent : IComponent;
[Game, Event] public sealed class IslandChunkDisconnectedEventComponent : IComponent;
[Game] public sealed class IslandChunkInfluenceComponent : IComponent;
[Game, Event] public sealed class IslandChunkInfluenceEventComponent : IComponent;
/// <summary>
/// Already squared: a range of 20 is stored as 400.
/// </summary>
[Game] public sealed class IslandChunkInfluenceSqrDistanceComponent : IComponent { public float value; }
[Game] public sealed class IslandChunkInfluenceSqrDistanceRatioComponent : IComponent { public float value; }
[Game] public sealed class IslandChunkInfluenceProgressComponent : IComponent { public float value; }
[Game] public sealed class RequestSetIslandChunksDisassembleComponent : IComponent;
/// <summary>
/// The number of the chunk to activate.
/// </summary>
[Game] public sealed class RequestActivateIslandChunkComponent : IComponent { public int value; }
[Game] public sealed class RequestIslandChunkSkipTimeComponent : IComponent { public int chunkNumber; public float time; }
[Game] public sealed class RequestIslandChunksStopComponent : IComponent;
/// <summary>
/// Waits on the chunk until it is activated.
/// </summary>
[Game] public sealed class RequestSelfSetIslandChunkConnectedComponent : IComponent;
[Game] public sealed class RequestSelfSetIslandChunkDisconnectedComponent : IComponent;
[Game] public sealed class RequestSelfIslandChunkToConnectedPositionComponent : IComponent;
