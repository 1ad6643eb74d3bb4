namespace Game.Runtime.Features.MetaFeatures.WalletFeature.Systems;

public sealed class CleanupSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> wallets = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.Wallet, MetaMatcher.WalletAmount));
    readonly IGroup<MetaEntity> answered = contexts.meta.GetGroup(
        MetaMatcher.AnyOf(MetaMatcher.WalletOperationConfirmedEvent, MetaMatcher.WalletOperationRejectedEvent));

    public void Execute()
    {
        foreach (var wallet in wallets.GetEntities())
        {
            wallet.isWalletAmountChangedEvent = false;
            wallet.isWalletOperationConfirmedEvent = false;
            wallet.isWalletOperationRejectedEvent = false;
            wallet.isWalletEmptyStateEvent = false;
            wallet.isWalletOnLoadedStateEvent = false;
            if (wallet.hasWalletAmountIncomeEvent) wallet.RemoveWalletAmountIncomeEvent();
            if (wallet.hasWalletAmountSpendEvent) wallet.RemoveWalletAmountSpendEvent();
        }
        foreach (var operation in answered.GetEntities()) operation.Destroy();
    }
}
