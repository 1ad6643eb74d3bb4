/*
 * Answers the store initialization request on the monetization entity by marking the store ready
 * and asking MonetizationProvider about each product entity. Describe then writes availability,
 * price and kind onto the product, where PurchaseSystem and PurchaseResultSystem read them.
 */
using Engine;
using GameMonetization.Runtime;

namespace Game.Runtime.Features.MonetizationFeature.Store.Systems;

/// <summary>Takes over from the platform's store what it offers, and for how much.</summary>
public sealed class InitializeProductStateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MonetizationEntity> requests = contexts.monetization.GetGroup(
        MonetizationMatcher.AllOf(MonetizationMatcher.Monetization, MonetizationMatcher.RequestSelfMonetizationStoreInitializeProducts));
    readonly IGroup<MonetizationEntity> products = contexts.monetization.GetGroup(MonetizationMatcher.MonetizationStoreProduct);

    public void Execute()
    {
        foreach (var monetization in requests.GetEntities())
        {
            // Takes the entity out of the requests group, so one request is answered once.
            monetization.isRequestSelfMonetizationStoreInitializeProducts = false;
            monetization.isMonetizationStoreReadyStateEvent = monetization.isMonetizationStoreReadyState = true;
            foreach (var product in products.GetEntities())
                Describe(product, MonetizationProvider.GetProduct(product.monetizationStoreProduct.value));
        }
    }

    static void Describe(MonetizationEntity product, Product? offer)
    {
        // A null offer fails the pattern too, so a product the store does not know counts as
        // unavailable.
        var isAvailable = offer is { IsAvailable: true };
        product.isMonetizationStoreProductUnavailableState = product.isMonetizationStoreProductUnavailableStateEvent = !isAvailable;
        product.isMonetizationStoreProductAvailableState = product.isMonetizationStoreProductAvailableStateEvent = isAvailable;
        if (offer == null) return;
        // An unavailable product keeps whatever price it had.
        if (isAvailable) product.ReplaceMonetizationStoreProductPrice(offer.PriceText);
        // PurchaseResultSystem reads this flag: a paid consumable is not marked as purchased and
        // can be bought again.
        product.isMonetizationStoreProductConsumable = offer.Kind == ProductKind.Consumable;
        product.isMonetizationStoreProductNonConsumable = offer.Kind == ProductKind.NonConsumable;
        product.isMonetizationStoreProductSubscription = offer.Kind == ProductKind.Subscription;
    }
}
