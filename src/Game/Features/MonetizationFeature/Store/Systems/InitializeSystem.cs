/*
 * Creates a product entity for each id in LocalDataBase.Products when the monetization start event
 * is up; the other store systems find products by these ids, and a second start event would double
 * them.
 */
using GameMonetization.Runtime;

namespace Game.Runtime.Features.MonetizationFeature.Store.Systems;

public sealed class InitializeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MonetizationEntity> starting = contexts.monetization.GetGroup(
        MonetizationMatcher.AllOf(MonetizationMatcher.Monetization, MonetizationMatcher.MonetizationInitializeStartEvent));

    public void Execute()
    {
        foreach (var _ in starting.GetEntities())
            foreach (var id in LocalDataBase.Products)
                contexts.monetization.CreateEntity().AddMonetizationStoreProduct(id);
    }
}
