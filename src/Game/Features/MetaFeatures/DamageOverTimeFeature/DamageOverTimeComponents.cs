using Engine;

namespace Game.Runtime.Features.MetaFeatures.DamageOverTimeFeature;

[Game, Meta] public sealed class DamageOverTimeComponent : IComponent;
[Game, Meta] public sealed class DamageOverTimeFireTypeComponent : IComponent;
[Game, Meta] public sealed class DamageOverTimeTickDamageComponent : IComponent { public float value; }
[Game, Meta] public sealed class DamageOverTimeTickIntervalComponent : IComponent { public float value; }
[Game, Meta] public sealed class DamageOverTimeDurationComponent : IComponent { public float value; }

/// <summary>What burning looks like; in battle the burning unit's entity holds the effect itself.</summary>
[Meta] public sealed class DamageOverTimeVisualEffectComponent : IComponent { public Template value; }
