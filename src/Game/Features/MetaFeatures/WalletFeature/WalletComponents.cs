namespace Game.Runtime.Features.MetaFeatures.WalletFeature;

/// <summary>Adds an amount of a currency, energy or a booster. The feature that owns the id serves it.</summary>
[Meta] public sealed class RequestIncomeComponent : IComponent { public string id; public int amount; }

/// <summary>Spends an amount, likewise.</summary>
[Meta] public sealed class RequestSpendComponent : IComponent { public string id; public int amount; }

/// <summary>A currency that the player owns; its MetaId says which.</summary>
[Meta] public sealed class WalletComponent : IComponent;
[Meta] public sealed class WalletAmountComponent : IComponent { public int value; }
