/*
 * Holds the data for drawing hero paths: short-lived requests, the state of the reused path and
 * dot entities, and events that their views listen to. Requests name the hero by id, and the
 * systems match that id against UnitHeroId.
 */
using System.Numerics;
using Engine;

namespace Game.Runtime.Features.GameFeatures.HeroPathDrawFeature;

// Path and dot entities are kept for reuse; one in use carries UnitHeroId.
[Game] public sealed class UnitSquadColorComponent : IComponent { public Color value; }

[Game]
public sealed class RequestStartDrawHeroPathComponent : IComponent
{
    public int heroId;
    public bool highlightTile;
    public Vector3 targetPosition;
}

[Game] public sealed class RequestStopDrawHeroPathComponent : IComponent { public int heroId; }
[Game] public sealed class HeroPathDrawComponent : IComponent;
[Game, Event] public sealed class StartDrawHeroPathComponent : IComponent { public Vector3[] positions; public Color color; }
/// <summary>
/// The trail ends once the hero's squared distance to target, divided by sqrDistance, is small
/// enough.
/// </summary>
[Game] public sealed class HeroPathDrawPositionsComponent : IComponent { public Vector3 target; public float sqrDistance; }

[Game]
public sealed class RequestCreateHeroPathPointDrawComponent : IComponent
{
    public int herodId;
    public Vector3 position;
    public Color color;
    public bool isSlopePoint;
}

[Game] public sealed class HeroPathPointDrawComponent : IComponent;

[Game]
public sealed class HeroPathPointDrawPositionsComponent : IComponent
{
    /// <summary>
    /// The raised place where the dot appears; it sinks from here to target as the share of
    /// sqrDistance falls.
    /// </summary>
    public Vector3 initial;
    public Vector3 target;
    public float sqrDistance;
}

[Game, Event] public sealed class HeroPathDrawColorComponent : IComponent { public Color value; }
/// <summary>
/// Removed again by cleanup, so it acts as a signal and not as lasting state.
/// </summary>
[Game, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class HeroPathDrawShiftSlopePointComponent : IComponent { public bool value; }
[Game, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class HeroPathPointPulseWhenAppearComponent : IComponent;
