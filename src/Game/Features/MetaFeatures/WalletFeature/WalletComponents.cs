namespace Game.Runtime.Features.MetaFeatures.WalletFeature;

/// <summary>Gives the player so much of a currency or a booster. Whoever keeps that id serves it.</summary>
[Meta] public sealed class RequestIncomeComponent : IComponent { public string id; public int amount; }
