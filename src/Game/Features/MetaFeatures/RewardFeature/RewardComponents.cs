namespace Game.Runtime.Features.MetaFeatures.RewardFeature;

/// <summary>Pays the rewards of the difficulty that is being played, once for each request.</summary>
[Meta] public sealed class RequestRewardComponent : IComponent;
