using Engine;

namespace Game.Runtime.Features.UIFeatures.UnlockContentMenuFeature;

[Ui] public sealed class UnlockContentMenuComponent : IComponent;
[Ui, Event] public sealed class UnlockContentMenuInfoComponent : IComponent { public Sprite? icon; public string header; public string description; }

/// <summary>What was unlocked and still has to be shown, and how far the showing has come.</summary>
[Ui] public sealed class UnlockQueueComponent : IComponent { public List<MetaEntity> value; }
[Ui] public sealed class UnlockQueueIndexComponent : IComponent { public int value; }
[Ui] public sealed class RequestSelfUnlockQueueNextComponent : IComponent;
[Ui] public sealed class RequestUnlockContentMenuShowComponent : IComponent;
[Ui] public sealed class RequestUnlockContentMenuHideComponent : IComponent;
