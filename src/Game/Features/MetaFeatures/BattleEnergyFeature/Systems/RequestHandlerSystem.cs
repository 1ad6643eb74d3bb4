/*
 * Turns income and spend requests that name a battle-energy account into the energy feature's own
 * requests. Income goes on as one request with its whole amount; a spend of 3 becomes three
 * requests, because SpendSystem takes one energy for each.
 */
namespace Game.Runtime.Features.MetaFeatures.BattleEnergyFeature.Systems;

public sealed class RequestHandlerSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> requests = contexts.meta.GetGroup(MetaMatcher.AnyOf(MetaMatcher.RequestIncome, MetaMatcher.RequestSpend));
    readonly IGroup<MetaEntity> energies = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.BattleEnergy, MetaMatcher.MetaId));

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            var id = request.hasRequestIncome ? request.requestIncome.id : request.requestSpend.id;
            // The request stays alive, so that the handler of another kind of account can still
            // take it.
            if (energies.Find(id) == null) continue;
            if (request.hasRequestIncome) contexts.meta.CreateEntity().AddRequestAddBattleEnergy(request.requestIncome.amount);
            else
                for (var i = 0; i < request.requestSpend.amount; i++)
                    contexts.meta.CreateEntity().isRequestBattleEnergySpend = true;
            request.Destroy();
        }
    }
}
