/*
 * Keeps the empty state of a wallet in step with its amount after each change.
 */
namespace Game.Runtime.Features.MetaFeatures.WalletFeature.Systems;

public sealed class AmountChangedSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> changed = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.Wallet, MetaMatcher.WalletAmountChangedEvent));

    public void Execute()
    {
        foreach (var wallet in changed.GetEntities())
        {
            var isEmpty = wallet.walletAmount.value == 0;
            // Compares with the old state, so it must precede the next assignment. Going from 5 to
            // 0 raises the event; staying at 0 does not.
            if (isEmpty && !wallet.isWalletEmptyState) wallet.isWalletEmptyStateEvent = true;
            wallet.isWalletEmptyState = isEmpty;
        }
    }
}
