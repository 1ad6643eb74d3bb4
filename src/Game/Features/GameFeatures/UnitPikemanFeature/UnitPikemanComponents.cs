/*
 * Holds the pikeman's reach and push settings, the state of a push under way, and the marks and
 * counters of the passive abilities.
 */
using System.Numerics;

namespace Game.Runtime.Features.GameFeatures.UnitPikemanFeature;

[Game] public sealed class UnitPikemanPushDistanceComponent : IComponent { public float value; }
[Game] public sealed class UnitPikemanPushSpeedComponent : IComponent { public float value; }
[Game] public sealed class UnitPikemanInnerAttackRadiusComponent : IComponent { public float value; }

[Game]
public sealed class UnitPushInProgressComponent : IComponent
{
    public Vector3 targetPosition;
    public float speed;
    /// <summary>
    /// Seconds left, starting at distance divided by speed: 3 units at 6 per second take 0.5. The
    /// push ends by this counter and not by arrival.
    /// </summary>
    public float durationCounter;
}

[Game] public sealed class UnitPikemanPushPassiveAbilityComponent : IComponent;
[Game] public sealed class UnitPlayerPikemanEndAttackEventComponent : IComponent;
[Game] public sealed class UnitPlayerPikemanGetDamageEventComponent : IComponent;
[Game] public sealed class UnitPlayerPikemanDeathEventComponent : IComponent;

/// <summary>
/// Sits on the melee hit, not on the pikeman, and shows that its damage has been reduced.
/// </summary>
[Game] public sealed class DamageResistPassiveAbilityComponent : IComponent;
[Game] public sealed class RegenerationCooldownCounterComponent : IComponent { public float value; }
[Game] public sealed class RegenerationPassiveAbilityActiveComponent : IComponent;
[Game] public sealed class RegenerationPassiveAbilityStartEventComponent : IComponent;
[Game] public sealed class RegenerationPassiveAbilityStopEventComponent : IComponent;
