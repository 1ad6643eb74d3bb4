namespace Game.Runtime.Features.GameFeatures.ManaFeature;

/// <summary>Marks the one pool of a battle.</summary>
[Game] public sealed class ManaComponent : IComponent;
[Game] public sealed class ManaCurrentComponent : IComponent { public int value; }
[Game] public sealed class ManaLimitComponent : IComponent { public int value; }
[Game] public sealed class RequestManaGainComponent : IComponent { public int value; }
[Game] public sealed class RequestManaSpendComponent : IComponent { public int value; }
[Game] public sealed class ManaChangedEventComponent : IComponent;
[Game] public sealed class ManaGainEventComponent : IComponent { public float value; }
[Game] public sealed class ManaWorldComponent : IComponent;

/// <summary>On an enemy, how many orbs it drops; on an orb, what it is worth.</summary>
[Game] public sealed class ManaWorldCountComponent : IComponent { public int value; }
