/*
 * Fills the wallets with their stored amounts at start-up and then reports the wallets as
 * initialized.
 */
using Game.Runtime.Data;

namespace Game.Runtime.Features.MetaFeatures.WalletFeature.Systems;

public sealed class LoadDataSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> requests = contexts.meta.GetGroup(MetaMatcher.RequestWalletLoadData);
    readonly IGroup<MetaEntity> wallets = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.Wallet, MetaMatcher.MetaId));

    public void Execute()
    {
        foreach (var startUp in requests.GetEntities())
        {
            startUp.isRequestWalletLoadData = false;
            foreach (var wallet in wallets.GetEntities())
            {
                wallet.ReplaceWalletAmount(StorageData.Wallet.Load(wallet.metaId.value));
                // Loading counts as a change, so that AmountChangedSystem also sets the empty
                // state of a wallet loaded with 0.
                wallet.isWalletAmountChangedEvent = true;
                // Tells this change from one made in play; SaveDataSystem skips wallets that carry
                // it.
                wallet.isWalletOnLoadedStateEvent = true;
            }
            startUp.isWalletInitializeCompleted = true;
        }
    }
}
