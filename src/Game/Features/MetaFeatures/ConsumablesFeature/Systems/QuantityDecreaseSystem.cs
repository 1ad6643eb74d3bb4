/*
 * Takes one off a booster's quantity for each decrease request and marks the booster for saving;
 * the request is destroyed whether or not it could be met.
 */
namespace Game.Runtime.Features.MetaFeatures.ConsumablesFeature.Systems;

public sealed class QuantityDecreaseSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> requests = contexts.meta.GetGroup(MetaMatcher.RequestConsumableQuantityDecrease);
    readonly IGroup<MetaEntity> boosters = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.ConsumableQuantity, MetaMatcher.MetaId));

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            // A quantity of 0 stays 0 and asks for no save, while 3 becomes 2.
            if (boosters.Find(request.requestConsumableQuantityDecrease.id) is { } booster && booster.consumableQuantity.value != 0)
            {
                booster.SetQuantity(booster.consumableQuantity.value - 1, -1);
                booster.isRequestSelfConsumableQuantitySave = true;
            }
            request.Destroy();
        }
    }
}
