using System.Numerics;
using Game.Runtime.Data;

namespace Game.Runtime.Components;

// Units are named by their Id. Times are seconds of Game time.

/// <summary>The one way to do damage. Source 0 is a booster; the final damage starts as the base damage and modifiers change it.</summary>
[Game]
public sealed class RequestHitComponent : IComponent
{
    public int sourceId;
    public int targetId;
    public float baseDamage;
    public float finalDamage;
    public DamageType damageType;
}

[Game] public sealed class HitCriticalComponent : IComponent;
[Game] public sealed class HitDeadlyCriticalComponent : IComponent;

// The hit point is in the local space of the unit struck.
[Game] public sealed class UnitGetHitEventComponent : IComponent { public Vector3 hitPoint; }
[Game] public sealed class UnitGetCriticalHitEventComponent : IComponent { public Vector3 hitPoint; }
[Game] public sealed class UnitGetDeadlyCriticalHitEventComponent : IComponent { public Vector3 hitPoint; }

[Game]
public sealed class RequestCreateMeleeHitComponent : IComponent
{
    public int sourceId;
    public int targetId;
    public float damage;
    public DamageType damageType;
    public float miss;
    public float animationDelay;
    public HitType hitType;
}

/// <summary>A melee hit on its way; it lands when the UnitMeleeAttackDuration beside it has run out.</summary>
[Game]
public sealed class MeleeHitComponent : IComponent
{
    public int sourceId;
    public int targetId;
    public float damage;
    public DamageType damageType;
    public HitType hitType;
}

[Game] public sealed class MeleeHitExecuteComponent : IComponent;
[Game] public sealed class AreaMeleeHitExecuteComponent : IComponent;

/// <summary>The unit may begin a melee strike.</summary>
[Game] public sealed class AttackReadyComponent : IComponent;
[Game] public sealed class AttackTargetIdComponent : IComponent { public int value; }
[Game] public sealed class UnitAttackStartEventComponent : IComponent;
[Game] public sealed class UnitAttackEndEventComponent : IComponent; // Reserved for the end of any unit's strike. Each kind has its own.
[Game] public sealed class UnitAttackReadyStateComponent : IComponent;
[Game] public sealed class UnitAttackReadyStateEventComponent : IComponent;
[Game] public sealed class StrikeInProgressComponent : IComponent { public int targetId; public float timeLeft; }
[Game] public sealed class StrikeReloadInProgressTimeComponent : IComponent { public float value; }

/// <summary>Factor on the damage of the hero's strikes and shots; without it, 1.</summary>
[Game] public sealed class DamageModifierComponent : IComponent { public float value; } // Reserved for a hero's ability; nothing sets it.

[Game] public sealed class RequestRangeAttackComponent : IComponent { public int targetId; }
[Game] public sealed class TargetIdComponent : IComponent { public int value; }

/// <summary>A random wait before the shot begins; it stays until the projectile is out.</summary>
[Game] public sealed class DelayBeforeShot : IComponent { public float value; }
[Game] public sealed class AnimationDelayDurationComponent : IComponent { public float value; }

/// <summary>Time since the latest shot began, negative while its delay still runs.</summary>
[Game] public sealed class LastShotTimeComponent : IComponent { public float value; }

/// <summary>A player squad linked to an enemy that it fights, on an entity of its own.</summary>
[Game] public sealed class CombatPairComponent : IComponent { public int heroId; public int enemyId; }
[Game] public sealed class RequestCreateCombatPairComponent : IComponent { public int heroId; public int enemyId; }
[Game] public sealed class RequestDestroyCombatPairsByHeroIdComponent : IComponent { public int value; }
[Game] public sealed class RequestDestroyCombatPairsByEnemyIdComponent : IComponent { public int value; }
[Game] public sealed class RequestPrepareToCombatWithHeroIdComponent : IComponent { public int value; }
[Game] public sealed class EnemiesCountInCombatComponent : IComponent { public int value; }

[Game] public sealed class UnitCurrentDuelsCountComponent : IComponent { public int value; }
[Game] public sealed class TimeToNextDuelComponent : IComponent { public float value; }
[Game] public sealed class TimeToNextDuelCounterComponent : IComponent { public float value; }

/// <summary>One unit fighting another, on an entity of its own.</summary>
[Game] public sealed class FightPair : IComponent { public int sourceUnitId; public int targetUnitId; }
[Game] public sealed class UnitInMeleeFightComponent : IComponent;
