namespace Game.Runtime.Features.MetaFeatures.WalletFeature;

/// <summary>Gives the player so much of a currency or a booster. Whoever keeps that id serves it.</summary>
[Meta] public sealed class RequestIncomeComponent : IComponent { public string id; public int amount; }

/// <summary>Takes it away.</summary>
[Meta] public sealed class RequestSpendComponent : IComponent { public string id; public int amount; }

/// <summary>A currency that the player owns; its MetaId says which.</summary>
[Meta] public sealed class WalletComponent : IComponent;
[Meta] public sealed class WalletAmountComponent : IComponent { public int value; }
