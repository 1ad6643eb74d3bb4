namespace Game.Runtime.Features.MonetizationFeature.Store.Systems;

public sealed class EventCleanupSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MonetizationEntity> changed = contexts.monetization.GetGroup(MonetizationMatcher.AllOf(MonetizationMatcher.MonetizationStoreProduct).AnyOf(
        MonetizationMatcher.MonetizationStoreProductAvailableStateEvent, MonetizationMatcher.MonetizationStoreProductUnavailableStateEvent,
        MonetizationMatcher.MonetizationStoreProductPurchasedStateEvent, MonetizationMatcher.MonetizationStoreProductPurchaseFailedEvent,
        MonetizationMatcher.MonetizationStoreProductRestoredEvent));

    public void Execute()
    {
        foreach (var product in changed.GetEntities())
        {
            product.isMonetizationStoreProductAvailableStateEvent = false;
            product.isMonetizationStoreProductUnavailableStateEvent = false;
            product.isMonetizationStoreProductPurchasedStateEvent = false;
            product.isMonetizationStoreProductPurchaseFailedEvent = false;
            product.isMonetizationStoreProductRestoredEvent = false;
        }
    }
}
