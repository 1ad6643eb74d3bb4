/*
 * Keeps the shield bearer's settings, counters and block flags, where a block is a melee block
 * unless the range flag stands beside the block state.
 */
namespace Game.Runtime.Features.GameFeatures.UnitShieldFeature;

[Game] public sealed class UnitShieldComponent : IComponent;
[Game] public sealed class UnitShieldBlockTimeComponent : IComponent { public float value; }
[Game] public sealed class UnitShieldBlockCooldownComponent : IComponent { public float value; }
/// <summary>
/// Not a distance but the spread of the cooldown: a cooldown of 5 with a spread of 1 is drawn
/// between 4 and 6.
/// </summary>
[Game] public sealed class UnitShieldBlockCooldownRadiusComponent : IComponent { public float value; }
[Game] public sealed class UnitShieldBlockProjectileDetectionRadiusComponent : IComponent { public float value; }
[Game] public sealed class UnitShieldBlockCooldownCounterComponent : IComponent { public float value; }
[Game] public sealed class UnitShieldBlockTimeCounterComponent : IComponent { public float value; }
/// <summary>
/// Time passed since an arrow was last near, not a moment on the clock.
/// </summary>
[Game] public sealed class ShieldLastBlockedRangeAttackTimeComponent : IComponent { public float value; }
[Game] public sealed class UnitShieldBlockReadyComponent : IComponent;
[Game] public sealed class UnitShieldBlockStateComponent : IComponent;
[Game] public sealed class UnitShieldBlockRangeComponent : IComponent;
