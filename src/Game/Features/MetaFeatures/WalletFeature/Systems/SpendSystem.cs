/*
 * Settles wallet spends: a covered one lowers the amount, any other is rejected, and both the
 * wallet and the operation carry the answer.
 */
namespace Game.Runtime.Features.MetaFeatures.WalletFeature.Systems;

/// <summary>Takes what is there, once a frame from each wallet; what is not there is refused.</summary>
public sealed class SpendSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> spends = contexts.meta.GetGroup(
        MetaMatcher.AllOf(MetaMatcher.RequestWalletSpend, MetaMatcher.WalletId, MetaMatcher.WalletAmount));
    /// <summary>
    /// A wallet drops out as soon as its amount changes, be it by an income or a spend. Further
    /// spends then wait until CleanupSystem has cleared the event.
    /// </summary>
    readonly IGroup<MetaEntity> settled = contexts.meta.GetGroup(
        MetaMatcher.AllOf(MetaMatcher.Wallet, MetaMatcher.MetaId).NoneOf(MetaMatcher.WalletAmountChangedEvent));

    public void Execute()
    {
        foreach (var spend in spends.GetEntities())
        {
            if (settled.Find(spend.walletId.value) is not { } wallet) continue;
            var amount = spend.walletAmount.value;
            // With 100 in the wallet, a spend of 100 is covered and leaves 0; one of 101 is
            // rejected and takes nothing.
            var isCovered = wallet.walletAmount.value >= amount;
            if (isCovered)
            {
                wallet.ReplaceWalletAmount(wallet.walletAmount.value - amount);
                wallet.ReplaceWalletAmountSpendEvent(amount);
                wallet.isWalletAmountChangedEvent = true;
            }
            // Both answers are written each time, so a wallet never shows confirmed and rejected
            // together after a spend.
            wallet.isWalletOperationConfirmedEvent = spend.isWalletOperationConfirmedEvent = isCovered;
            wallet.isWalletOperationRejectedEvent = spend.isWalletOperationRejectedEvent = !isCovered;
            spend.isRequestWalletSpend = false;
        }
    }
}
