namespace Game.Runtime.Features.MetaFeatures.WalletFeature;

// A wallet operation is an entity with its request, currency and amount. It is destroyed a frame after its answer.

[Meta] public sealed class WalletIdComponent : IComponent { public string value; }
[Meta] public sealed class RequestWalletIncomeComponent : IComponent;
[Meta] public sealed class RequestWalletSpendComponent : IComponent;

[Meta] public sealed class WalletOperationConfirmedEventComponent : IComponent;
[Meta] public sealed class WalletOperationRejectedEventComponent : IComponent;

[Meta] public sealed class WalletAmountChangedEventComponent : IComponent;
[Meta] public sealed class WalletAmountIncomeEventComponent : IComponent { public int value; }
[Meta] public sealed class WalletAmountSpendEventComponent : IComponent { public int value; }
[Meta] public sealed class WalletOnLoadedStateEventComponent : IComponent;
[Meta] public sealed class WalletEmptyStateComponent : IComponent;
[Meta] public sealed class WalletEmptyStateEventComponent : IComponent;
[Meta] public sealed class RequestWalletLoadDataComponent : IComponent;
