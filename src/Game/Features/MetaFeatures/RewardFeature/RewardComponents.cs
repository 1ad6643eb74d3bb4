namespace Game.Runtime.Features.MetaFeatures.RewardFeature;

/// <summary>Pays the rewards of the difficulty that is being played, once for each request.</summary>
[Meta] public sealed class RequestRewardComponent : IComponent;

/// <summary>Marks a request for rewards that an advertisement has earned. It pays the same as any other.</summary>
[Meta] public sealed class RewardMultiplyByAdsComponent : IComponent;
