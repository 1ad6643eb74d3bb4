/*
 * Defines the data through which the navigation systems talk to each other: requests to be served,
 * events that are cleared again, and lasting states of units and of the navigation entity. Values
 * hold world positions, speeds and durations, while components without a value are flags.
 */
using System.Numerics;
using Engine;

namespace Game.Runtime.Features.GameFeatures.NavigationFeature;

[Game] public sealed class NavigationComponent : IComponent;
/// <summary>
/// Set while a full scan runs. It keeps ScanSystem from starting a second one and tells
/// ScanProcessSystem to watch for the end.
/// </summary>
[Game] public sealed class NavigationScanningProcessComponent : IComponent;
/// <summary>
/// Raised after a full scan and after an area scan alike.
/// </summary>
[Game] public sealed class NavigationEndScanEventComponent : IComponent;
[Game] public sealed class RequestScanNavigationComponent : IComponent;
[Game] public sealed class RequestScanNavigationAreaComponent : IComponent { public Bounds value; }

/// <summary>The agent that walks the unit.</summary>
[Game] public sealed class AiSimpleNavigatorComponent : IComponent { public PathAgent value; }
[Game] public sealed class AiDefaultStoppingDistanceComponent : IComponent { public float value; }
[Game, Event] public sealed class AiVelocityComponent : IComponent { public Vector3 value; }

/// <summary>The square of the measured speed.</summary>
[Game] public sealed class AiCurrentSpeedComponent : IComponent { public float value; }
[Game] public sealed class AiMaxSpeedComponent : IComponent { public float value; }
/// <summary>
/// Without it a destination request and a squad teleport wait, and the measured velocity is zero.
/// </summary>
[Game, Event] public sealed class AiAllowMovementComponent : IComponent;
[Game, Event, Event(EventKind.Removed)] public sealed class AiMovingComponent : IComponent;
/// <summary>
/// After a measurement a unit has either this state or UnitStayState, not both.
/// </summary>
[Game] public sealed class UnitMoveStateComponent : IComponent;
[Game] public sealed class UnitStayStateComponent : IComponent;
[Game] public sealed class UnitMoveStateEventComponent : IComponent;
[Game] public sealed class UnitStayStateEventComponent : IComponent;

[Game] public sealed class RequestAiSetDestinationComponent : IComponent { public Vector3 value; }
[Game] public sealed class RequestAiStopComponent : IComponent;
/// <summary>
/// Also ends the squad's fights if the unit is a hero.
/// </summary>
[Game] public sealed class RequestAiMoveToPositionComponent : IComponent { public Vector3 value; }
[Game] public sealed class RequestSelfTeleportToDestinationComponent : IComponent;
[Game] public sealed class RequestSendHeroProtectMonasteryComponent : IComponent { public int heroId; }

[Game] public sealed class ReachedTileEventComponent : IComponent;
[Game] public sealed class UnitPositionInCrowdComponent : IComponent { public Vector3 value; }
/// <summary>
/// Added to the position of an enemy's last tile; without it the offset is zero.
/// </summary>
[Game] public sealed class TilePositionOffsetComponent : IComponent { public Vector3 value; }
/// <summary>
/// Holds the unit's maximum speed at 0 as long as it is set, with or without a counter.
/// </summary>
[Game] public sealed class MovementStopComponent : IComponent;
/// <summary>
/// Below zero it has run out and no longer releases the unit.
/// </summary>
[Game] public sealed class MovementStopDurationCounterComponent : IComponent { public float value; }
/// <summary>
/// The duration replaces what is left of an earlier stop: with 2 left, a request for 1 leaves 1.
/// </summary>
[Game] public sealed class RequestSelfStopMovementTemporaryComponent : IComponent { public float value; }

/// <summary>Walking speed on level ground, before all factors.</summary>
[Game] public sealed class FlatMovementSpeedComponent : IComponent { public float value; }

/// <summary>The list behind the unit's TilesIdsPath. It stays when the path is removed, so that walking allocates nothing.</summary>
[Game] public sealed class TilesIdsPathStoreComponent : IComponent { public List<int> value; }
