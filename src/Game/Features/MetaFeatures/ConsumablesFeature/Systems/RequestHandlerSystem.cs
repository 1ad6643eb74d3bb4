/*
 * Splits each income or spend request for a booster into requests for single units, so that
 * spending 3 creates three decrease requests.
 */
namespace Game.Runtime.Features.MetaFeatures.ConsumablesFeature.Systems;

/// <summary>Takes apart what is given and taken into single boosters.</summary>
public sealed class RequestHandlerSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> requests = contexts.meta.GetGroup(MetaMatcher.AnyOf(MetaMatcher.RequestIncome, MetaMatcher.RequestSpend));
    readonly IGroup<MetaEntity> boosters = contexts.meta.GetGroup(
        MetaMatcher.AllOf(MetaMatcher.Consumable, MetaMatcher.MetaId, MetaMatcher.ConsumableBooster));

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            var isIncome = request.hasRequestIncome;
            var (id, amount) = isIncome
                ? (request.requestIncome.id, request.requestIncome.amount)
                : (request.requestSpend.id, request.requestSpend.amount);
            // The request stays alive here, because its id may belong to another kind of account,
            // such as a wallet.
            if (boosters.Find(id) == null) continue;
            // An amount of 0 creates no single requests, but the request is still used up.
            for (var i = 0; i < amount; i++)
                if (isIncome) contexts.meta.CreateEntity().AddRequestConsumableQuantityIncrease(id);
                else contexts.meta.CreateEntity().AddRequestConsumableQuantityDecrease(id);
            request.Destroy();
        }
    }
}
