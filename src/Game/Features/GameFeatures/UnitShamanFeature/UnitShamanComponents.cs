/*
 * Keeps the data a shaman's heal runs on: settings, a counter for each timed setting, and flags
 * for the phase it is in. The ready flag gives way to the heal state, which the delay state joins
 * until the heal falls; the duration counter then times what is left of the heal state.
 */
using System.Numerics;

namespace Game.Runtime.Features.GameFeatures.UnitShamanFeature;

[Game] public sealed class UnitShamanComponent : IComponent;
[Game] public sealed class UnitShamanProjectileVelocityComponent : IComponent { public float value; }
[Game] public sealed class UnitShamanHealHealthComponent : IComponent { public int value; }
[Game] public sealed class UnitShamanHealRadiusComponent : IComponent { public float value; }
[Game] public sealed class UnitShamanHealCooldownComponent : IComponent { public float value; }
[Game] public sealed class UnitShamanHealDelayComponent : IComponent { public float value; }
[Game] public sealed class UnitShamanHealDurationComponent : IComponent { public float value; }
[Game] public sealed class UnitShamanHealCooldownCounterComponent : IComponent { public float value; }
[Game] public sealed class UnitShamanHealDelayCounterComponent : IComponent { public float value; }
[Game] public sealed class UnitShamanHealDurationCounterComponent : IComponent { public float value; }
[Game] public sealed class UnitShamanHealReadyStateComponent : IComponent;
[Game] public sealed class UnitShamanHealStateComponent : IComponent;
[Game] public sealed class UnitShamanHealDelayStateComponent : IComponent;
/// <summary>
/// Sits on the enemy that was healed, not on the shaman, and holds where that enemy stood at that
/// moment.
/// </summary>
[Game] public sealed class UnitShamanEnemyHealedEventComponent : IComponent { public Vector3 value; }
