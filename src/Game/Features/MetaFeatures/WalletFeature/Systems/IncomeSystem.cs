/*
 * Pays wallet incomes into the wallets they name and confirms them on both the wallet and the
 * operation.
 */
namespace Game.Runtime.Features.MetaFeatures.WalletFeature.Systems;

public sealed class IncomeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> incomes = contexts.meta.GetGroup(
        MetaMatcher.AllOf(MetaMatcher.RequestWalletIncome, MetaMatcher.WalletId, MetaMatcher.WalletAmount));
    readonly IGroup<MetaEntity> wallets = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.Wallet, MetaMatcher.MetaId));

    public void Execute()
    {
        foreach (var income in incomes.GetEntities())
        {
            // Without a wallet of that id the request stays as it is and is looked at again in the
            // next run.
            if (wallets.Find(income.walletId.value) is not { } wallet) continue;
            var amount = income.walletAmount.value;
            wallet.ReplaceWalletAmount(Sum(wallet.walletAmount.value, amount));
            // Incomes of the same frame add up in one event: 30 and then 20 report 50.
            wallet.ReplaceWalletAmountIncomeEvent(Sum(wallet.hasWalletAmountIncomeEvent ? wallet.walletAmountIncomeEvent.value : 0, amount));
            wallet.isWalletAmountChangedEvent = true;
            wallet.isWalletOperationConfirmedEvent = true;
            // Keeps the income from being paid twice; the entity itself lives on with its answer
            // until CleanupSystem destroys it.
            income.isRequestWalletIncome = false;
            income.isWalletOperationConfirmedEvent = true;
        }
    }

    /// <summary>Riches end at the largest number there is.</summary>
    static int Sum(int a, int b) => (int)Math.Min((long)a + b, int.MaxValue);
}
