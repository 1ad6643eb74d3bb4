using Game.Runtime.Features.MetaFeatures.WalletFeature.Systems;

namespace Game.Runtime.Features.MetaFeatures.WalletFeature;

/// <summary>Coins and pearls: incomes at once, one spend a frame, saved with every change.</summary>
public sealed class WalletSystems : Feature
{
    public WalletSystems(Contexts contexts)
    {
        Add(new CleanupSystem(contexts));
        Add(new InitializeSystem(contexts));
        Add(new LoadDataSystem(contexts));
        Add(new RequestHandlerSystem(contexts));
        Add(new RequestAmountCorrectorSystem(contexts));
        Add(new IncomeSystem(contexts));
        Add(new SpendSystem(contexts));
        Add(new AmountChangedSystem(contexts));
        Add(new SaveDataSystem(contexts));
    }
}
