using Engine;

namespace Game.Runtime.Features.GameFeatures.HeroAbilityFeature;

// Every ability of a squad's hero is an entity of its own.
[Game] public sealed class UnitHeroAbilityComponent : IComponent;
[Game] public sealed class HeroAbilityActivatedEventComponent : IComponent; // Reserved for the frame in which a hero uses it; none does.

// Copied from the catalogue when the hero spawns.
[Game] public sealed class HeroAbilityDurationComponent : IComponent { public float value; }
[Game] public sealed class HeroAbilityRechargeComponent : IComponent { public float value; }
[Game] public sealed class HeroAbilityIconComponent : IComponent { public Sprite value; }
[Game] public sealed class HeroAbilityRechargeTimeReduceAfterAttackComponent : IComponent { public float value; }
[Game] public sealed class HeroAbilityIncreaseDamageComponent : IComponent { public float value; }
[Game] public sealed class HeroAbilityTeleportToDestinationComponent : IComponent;
[Game] public sealed class StunBuffAbilityComponent : IComponent;
[Game] public sealed class StunDurationComponent : IComponent { public float value; }
[Game] public sealed class DamageResistAbilityComponent : IComponent;
[Game] public sealed class DamageResistAbilityModifierComponent : IComponent { public float value; }
[Game] public sealed class AttackSpeedAbilityComponent : IComponent;

/// <summary>Factor on the duration of attacks.</summary>
[Game] public sealed class AttackSpeedAbilityModifierComponent : IComponent { public float value; }
