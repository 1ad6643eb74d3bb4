/*
 * Sends the amount in each wallet's spend event to task counting, under the coin or the crystal
 * event.
 */
using Game.Runtime.Data;

namespace Game.Runtime.Features.MetaFeatures.TaskFeature.Systems;

public sealed class CompleteTaskSpendCurrencyGameSystem(Contexts contexts) : IExecuteSystem
{
    readonly TaskCounting counting = new(contexts);
    readonly IGroup<MetaEntity> spent = contexts.meta.GetGroup(
        MetaMatcher.AllOf(MetaMatcher.Wallet, MetaMatcher.MetaId, MetaMatcher.WalletAmountSpendEvent));

    public void Execute()
    {
        foreach (var wallet in spent.GetEntities())
        {
            // Only the soft currency is compared: a wallet with any other id counts as crystals.
            var isCoins = wallet.metaId.value == LocalDataBase.GetSoftCurrencyId();
            counting.Count(isCoins ? GameEvents.SpendCoins : GameEvents.SpendCrystals, wallet.walletAmountSpendEvent.value);
        }
    }
}
