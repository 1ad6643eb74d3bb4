using Engine;

namespace Game.Runtime.Components;

// Times count down or up in seconds of Game time, in place: starting one again is a replace.

[Game] public sealed class JustSpawnedEventComponent : IComponent;

/// <summary>A hero that stands: only then does its squad begin duels and shots.</summary>
[Game] public sealed class IdleComponent : IComponent;
[Game] public sealed class RequestToIdleComponent : IComponent;

/// <summary>The enemies of this group, or this enemy, leave mana orbs behind.</summary>
[Game] public sealed class UnitManaDropEnabledStateComponent : IComponent;

/// <summary>How far the unit notices opponents, and the square of it.</summary>
[Game, Event] public sealed class DetectionRangeComponent : IComponent { public float value; public float sqr; }
[Game] public sealed class DetectionTargetIdComponent : IComponent { public int value; }

/// <summary>Asks the view to build itself anew from the entity.</summary>
[Game, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class RequestSelfUpdateViewComponent : IComponent;
[Game, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class UnitSelectedEventComponent : IComponent { public bool value; }

[Game, Event, Cleanup(CleanupMode.RemoveComponent)]
public sealed class UnitUpdateShaderDataComponent : IComponent
{
    public bool isFlag;
    public Color flagColor;
    public Texture? flagTexture;
    public Texture? flagIconTexture;
}

[Game] public sealed class RequestHeroUnitSetShaderDataComponent : IComponent { public int heroId; public Color color; public Texture flagTexture; }

/// <summary>What projectiles hit; of units a capsule, whose radius also sets the reach of melee.</summary>
[Game] public sealed class HitBoxColliderComponent : IComponent { public Collider value; }

/// <summary>Where projectiles leave the model. The first point is used.</summary>
[Game] public sealed class ShotPointsComponent : IComponent { public Transform[] values; }
