using Engine;

namespace Game.Runtime.Features.GameFeatures.DamageOverTimeFeature;

// A fire that burns one unit is an entity of its own. Times are seconds of Game time.
[Game] public sealed class DamageOverTimeTargetIdComponent : IComponent { public int value; }
[Game] public sealed class DamageOverTimeSourceIdComponent : IComponent { public int value; }
[Game] public sealed class DamageOverTimeTickIntervalCounterComponent : IComponent { public float value; }
[Game] public sealed class DamageOverTimeDurationCounterComponent : IComponent { public float value; }
[Game] public sealed class DamageOverTimeVisualEffectComponent : IComponent { public SceneObject value; }

[Game] public sealed class RequestApplyFireDamageOverTimeComponent : IComponent { public int sourceId; public int targetId; }

/// <summary>On a hit request: the hit also sets its target on fire.</summary>
[Game] public sealed class DamageOverTimeFireApplierComponent : IComponent;

/// <summary>On a hit request: the hit is a fire's own, and lights no further one.</summary>
[Game] public sealed class DamageOverTimeTickComponent : IComponent;
