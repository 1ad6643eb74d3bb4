/*
 * Targets and marks kept on archers: the shot systems set the three attack events, which
 * ArcherEventsCleanupSystem clears first in the next pass.
 */
namespace Game.Runtime.Features.GameFeatures.UnitArcherFeature;

/// <summary>
/// Copied from TargetId just before EndShot removes it, so for a player's archer it is the volley's
/// target, even if the arrow flew at another enemy.
/// </summary>
[Game] public sealed class LastTargetIdComponent : IComponent { public int value; }

/// <summary>The enemy at whom a player's archer has drawn last. The squad's volley has a target of its own.</summary>
[Game] public sealed class ArrowTargetIdComponent : IComponent { public int value; }
/// <summary>
/// Set when the volley begins, before the member's random delay is counted down and he draws.
/// </summary>
[Game] public sealed class UnitPlayerArcherAttackStartEventComponent : IComponent;
[Game] public sealed class UnitPlayerArcherAttackEndEventComponent : IComponent;
[Game] public sealed class UnitEnemyArcherAttackEndEventComponent : IComponent;
[Game] public sealed class UnitPlayerArcherGetDamageEventComponent : IComponent;
[Game] public sealed class UnitPlayerArcherDeathEventComponent : IComponent;
[Game] public sealed class UnitEnemyArcherGetDamageEventComponent : IComponent;

[Game] public sealed class PassiveAbilityAttackSpeedActiveStateComponent : IComponent;
[Game] public sealed class PassiveAbilityAttackSpeedLastGetDamageTimeComponent : IComponent { public float value; }
[Game] public sealed class AttackDamagePassiveAbilityActiveStateComponent : IComponent;
[Game] public sealed class PassiveAbilityAccuracyModifierComponent : IComponent { public float value; }
