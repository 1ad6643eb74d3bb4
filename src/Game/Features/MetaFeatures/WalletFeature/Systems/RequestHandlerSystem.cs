/*
 * Turns general income and spend requests into wallet operations on the same entity, which
 * IncomeSystem and SpendSystem then settle.
 */
namespace Game.Runtime.Features.MetaFeatures.WalletFeature.Systems;

/// <summary>Takes up what is to be given and taken, if there is a wallet for it; the rest belongs to others.</summary>
public sealed class RequestHandlerSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> requests = contexts.meta.GetGroup(MetaMatcher.AnyOf(MetaMatcher.RequestIncome, MetaMatcher.RequestSpend));
    readonly IGroup<MetaEntity> wallets = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.Wallet, MetaMatcher.MetaId));

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            // A request whose id has no wallet is left untouched, so that another feature can
            // still serve it.
            if (request.hasRequestIncome && wallets.Find(request.requestIncome.id) != null)
            {
                request.RequestWalletIncome(request.requestIncome.id, request.requestIncome.amount);
                // The general request goes once the wallet request is in place; left there, it
                // would be converted again in the next run.
                request.RemoveRequestIncome();
            }
            else if (request.hasRequestSpend && wallets.Find(request.requestSpend.id) != null)
            {
                request.RequestWalletSpend(request.requestSpend.id, request.requestSpend.amount);
                request.RemoveRequestSpend();
            }
        }
    }
}
