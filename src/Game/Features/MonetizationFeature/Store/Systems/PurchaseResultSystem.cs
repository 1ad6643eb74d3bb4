namespace Game.Runtime.Features.MonetizationFeature.Store.Systems;

/// <summary>
/// Tells of purchases that were paid or have failed. Payments of an earlier run are delivered while the program starts, and wait
/// here until there is somebody to hand the goods over.
/// </summary>
public sealed class PurchaseResultSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>The store's screen hears of it in the next frame, and the income it asks for is saved in the one after.</summary>
    const int FramesToSave = 3;

    readonly IGroup<MonetizationEntity> responses = contexts.monetization.GetGroup(MonetizationMatcher.ResponseMonetizationStorePurchaseResult);
    readonly IGroup<MonetizationEntity> products = contexts.monetization.GetGroup(MonetizationMatcher.MonetizationStoreProduct);
    readonly IGroup<AppStateEntity> starting = contexts.appState.GetCurrent(AppStateMatcher.AppStateInitialize, AppStateMatcher.AppStateBootstrap);

    public void Execute()
    {
        if (responses.count == 0 || starting.count > 0) return;
        foreach (var response in responses.GetEntities())
        {
            var (id, success) = (response.responseMonetizationStorePurchaseResult.productId, response.responseMonetizationStorePurchaseResult.success);
            var product = Array.Find(products.GetEntities(), product => product.monetizationStoreProduct.value == id);
            // Two answers for one product are told in two frames.
            if (product is { isMonetizationStoreProductPurchasedStateEvent: true } or { isMonetizationStoreProductPurchaseFailedEvent: true }) continue;
            if (product != null) Tell(product, success);
            if (response.hasMonetizationStoreTransaction && product != null)
            {
                response.RemoveResponseMonetizationStorePurchaseResult();
                response.monetizationStoreTransaction.frames = FramesToSave;
            }
            else response.Destroy();
        }
    }

    static void Tell(MonetizationEntity product, bool success)
    {
        product.isMonetizationStoreProductPurchasedStateEvent = success;
        product.isMonetizationStoreProductPurchaseFailedEvent = !success;
        if (success) product.isMonetizationStoreProductPurchasedState = !product.isMonetizationStoreProductConsumable;
    }
}
