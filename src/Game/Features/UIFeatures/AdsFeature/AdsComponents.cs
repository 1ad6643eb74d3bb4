namespace Game.Runtime.Features.UIFeatures.AdsFeature;

// One entity decides about the advertisement after a battle. With an IslandStageMetaId it waits until the player has come that far.

[Ui] public sealed class AdsComponent : IComponent;
[Ui] public sealed class AdsPlacementIdComponent : IComponent { public string value; }

/// <summary>Seconds of real time for which no further advertisement is shown after one.</summary>
[Ui] public sealed class AdsCooldownTimeComponent : IComponent { public float value; }
[Ui] public sealed class AdsCooldownComponent : IComponent { public float value; }
[Ui] public sealed class RequestSelfAdsShowComponent : IComponent;
[Ui] public sealed class RequestSelfAdsResetCooldownComponent : IComponent;
