/*
 * Clears the wallets' events through TakeBackSystem, then destroys the operations that have been
 * answered.
 */
namespace Game.Runtime.Features.MetaFeatures.WalletFeature.Systems;

/// <summary>With the events of the last frame the operations go that were answered in it.</summary>
public sealed class CleanupSystem(Contexts contexts) : TakeBackSystem<MetaEntity>(contexts.meta,
[
    MetaMatcher.WalletAmountChangedEvent, MetaMatcher.WalletOperationConfirmedEvent, MetaMatcher.WalletOperationRejectedEvent,
    MetaMatcher.WalletEmptyStateEvent, MetaMatcher.WalletOnLoadedStateEvent, MetaMatcher.WalletAmountIncomeEvent, MetaMatcher.WalletAmountSpendEvent,
], owner: MetaMatcher.Wallet)
{
    readonly IGroup<MetaEntity> answered = contexts.meta.GetGroup(
        MetaMatcher.AnyOf(MetaMatcher.WalletOperationConfirmedEvent, MetaMatcher.WalletOperationRejectedEvent));

    public override void Execute()
    {
        // Has to come first: wallets carry the same confirmed and rejected flags as operations,
        // and a wallet that still had one would be destroyed by the loop below.
        base.Execute();
        foreach (var operation in answered.GetEntities()) operation.Destroy();
    }
}
