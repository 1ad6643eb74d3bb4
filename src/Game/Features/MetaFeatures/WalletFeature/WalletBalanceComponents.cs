namespace Game.Runtime.Features.MetaFeatures.WalletFeature;

/// <summary>A currency that the player owns; its MetaId says which.</summary>
[Meta] public sealed class WalletComponent : IComponent;
[Meta] public sealed class WalletAmountComponent : IComponent { public int value; }

/// <summary>Takes so much of a currency or a booster from the player. Whoever keeps that id serves it.</summary>
[Meta] public sealed class RequestSpendComponent : IComponent { public string id; public int amount; }
