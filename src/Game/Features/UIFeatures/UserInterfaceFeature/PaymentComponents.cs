namespace Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

// Both are set and removed by Payments.

/// <summary>The element has asked for this wallet operation and has not had its answer.</summary>
[Ui] public sealed class AwaitedSpendComponent : IComponent { public MetaEntity operation; }

/// <summary>The element has asked for an advertisement. The request is null once it has been served.</summary>
[Ui] public sealed class AwaitedAdvertisementComponent : IComponent { public MonetizationEntity? placement; public MonetizationEntity? request; }
