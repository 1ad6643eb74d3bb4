/*
 * Sets a booster's quantity to the one a load request carries and raises the load event on it; the
 * request is destroyed even when no booster has its id.
 */
namespace Game.Runtime.Features.MetaFeatures.ConsumablesFeature.Systems;

public sealed class QuantityIncreaseLoadSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> requests = contexts.meta.GetGroup(MetaMatcher.RequestConsumableQuantityIncreaseLoad);
    readonly IGroup<MetaEntity> boosters = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.ConsumableQuantity, MetaMatcher.MetaId));

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            var load = request.requestConsumableQuantityIncreaseLoad;
            if (boosters.Find(load.id) is { } booster)
            {
                // The loaded quantity replaces the old one instead of being added to it.
                booster.SetQuantity(load.quantity, +1);
                booster.isConsumableQuantityLoadEvent = true;
            }
            request.Destroy();
        }
    }
}
