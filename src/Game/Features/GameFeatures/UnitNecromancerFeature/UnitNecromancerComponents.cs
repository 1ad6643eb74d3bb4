/*
 * Holds the necromancer's settings, the counters that run them down and the flags that say which
 * phase it is in. A summoning goes from cooldown to ready, then through a delay into the spawning,
 * and back to cooldown.
 */
using System.Numerics;

namespace Game.Runtime.Features.GameFeatures.UnitNecromancerFeature;

[Game] public sealed class UnitNecromancerComponent : IComponent;
[Game] public sealed class UnitNecromancerEnemySpawnMetaIdComponent : IComponent { public string value; }
[Game] public sealed class UnitNecromancerEnemySpawnCountComponent : IComponent { public int value; }
[Game] public sealed class UnitNecromancerSpawnRadiusComponent : IComponent { public float value; }
[Game] public sealed class UnitNecromancerSpawnCooldownComponent : IComponent { public float value; }
[Game] public sealed class UnitNecromancerSummonAbilityDelayComponent : IComponent { public float value; }
[Game] public sealed class UnitNecromancerSummonAbilityDurationComponent : IComponent { public float value; }
[Game] public sealed class UnitNecromancerProjectileVelocityComponent : IComponent { public float value; }
[Game] public sealed class UnitNecromancerSpawnCooldownCounterComponent : IComponent { public float value; }
[Game] public sealed class UnitNecromancerSummonAbilityDelayCounterComponent : IComponent { public float value; }
[Game] public sealed class UnitNecromancerSummonAbilityDurationCounterComponent : IComponent { public float value; }
/// <summary>
/// Falls from the spawn count to 0. Both the moment and the angle of the next summon are worked out
/// from it.
/// </summary>
[Game] public sealed class UnitNecromancerSpawnCountRemainingComponent : IComponent { public int value; }
[Game] public sealed class UnitNecromancerSummonAbilityReadyStateComponent : IComponent;
[Game] public sealed class UnitNecromancerSummoningStateComponent : IComponent;
/// <summary>
/// Marks the first part of the summoning state, so both flags are set together and this one goes
/// first.
/// </summary>
[Game] public sealed class UnitNecromancerSummonAbilityDelayStateComponent : IComponent;
[Game] public sealed class UnitNecromancerEnemySpawnedEventComponent : IComponent { public Vector3 value; }
/// <summary>
/// Set from taking a target until the projectile leaves; it holds back a summoning.
/// </summary>
[Game] public sealed class EnemyNecromancerRangeAttackStateComponent : IComponent;
