namespace Game.Runtime.Features.MetaFeatures.WalletFeature;

// An operation is an entity of its own: what is to be done, the currency, and the amount. A frame after its answer it goes.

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
