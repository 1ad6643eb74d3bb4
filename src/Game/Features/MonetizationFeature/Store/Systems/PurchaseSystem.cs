/*
 * Takes each purchase request, looks up its product entity and either calls the provider or
 * answers with a failure through Fail. The answer is a response entity, which PurchaseResultSystem
 * turns into an event on the product.
 */
using GameMonetization.Runtime;

namespace Game.Runtime.Features.MonetizationFeature.Store.Systems;

/// <summary>Sends the player to the platform's store. What cannot be bought fails at once, so that no screen waits in vain.</summary>
public sealed class PurchaseSystem(Contexts contexts) : IExecuteSystem
{
    readonly MonetizationContext monetization = contexts.monetization;
    readonly IGroup<MonetizationEntity> requests = contexts.monetization.GetGroup(MonetizationMatcher.RequestMonetizationStorePurchase);
    readonly IGroup<MonetizationEntity> products = contexts.monetization.GetGroup(MonetizationMatcher.MonetizationStoreProduct);

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            // Read before Destroy, which takes the component away with the entity.
            var id = request.requestMonetizationStorePurchase.productId;
            request.Destroy();
            // An id without a product entity is dropped with no response, as there is no product
            // to carry the event.
            if (Array.Find(products.GetEntities(), product => product.monetizationStoreProduct.value == id) is not { } wanted) continue;
            if (wanted.isMonetizationStoreProductAvailableState && !wanted.isMonetizationStoreProductPurchasedState)
                MonetizationProvider.Purchase(id, Fail);
            else Fail(id);
        }
    }

    /// <summary>
    /// Carries no transaction, so PurchaseResultSystem destroys it after telling.
    /// </summary>
    void Fail(string productId) => monetization.CreateEntity().AddResponseMonetizationStorePurchaseResult(productId, false);
}
