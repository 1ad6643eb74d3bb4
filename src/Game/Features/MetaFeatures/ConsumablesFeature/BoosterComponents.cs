namespace Game.Runtime.Features.MetaFeatures.ConsumablesFeature;

[Meta] public sealed class ConsumableComponent : IComponent;
[Meta] public sealed class ConsumableBoosterComponent : IComponent;
[Meta] public sealed class ConsumableBoosterTargetTileComponent : IComponent;
[Meta] public sealed class ConsumableBoosterTargetMonasteryComponent : IComponent;

/// <summary>The booster is picked and waits for its target.</summary>
[Meta] public sealed class ConsumableBoosterActiveStateComponent : IComponent;
[Meta] public sealed class RequestConsumableBoosterDeactivateSelectComponent : IComponent { public string id; }
[Meta] public sealed class RequestConsumableBoosterUseComponent : IComponent { public string boosterId; public int targetId; }

[Meta] public sealed class ConsumableBoosterActivatedEventComponent : IComponent;
[Meta] public sealed class ConsumableBoosterUseEventComponent : IComponent;
[Meta] public sealed class ConsumableBoosterDeactivatedSelectEventComponent : IComponent;
