/*
 * Runs purchases from the request to the completed payment. PurchaseSystem sends the player to the
 * platform's store; the answer comes back as a response entity, from its own Fail or from the
 * purchase callback. PurchaseResultSystem turns that into an event on the product, with the
 * payment beside it. In the next frame whoever hands over the goods sets the granted mark, and
 * PurchaseCompleteSystem then saves the payment as delivered and completes it. The other systems
 * create the product entities, copy their details from the store and handle restoring.
 */
using Engine;
using Game.Runtime.Data;
using GameMonetization.Runtime;
using static MonetizationMatcher;
using LocalDataBase = GameMonetization.Runtime.LocalDataBase;

namespace Game.Runtime.Features.MonetizationFeature.Store;

/// <summary>What real money buys.</summary>
public sealed class StoreSubSystem : Ecs.Systems
{
    public StoreSubSystem(Contexts contexts)
    {
        Add(new EventCleanupSystem(contexts));
        Add(new InitializeSystem(contexts));
        Add(new InitializeProductStateSystem(contexts));
        Add(new RestorePurchasesSystem(contexts));
        Add(new RestorePurchasesResultSystem(contexts));
        Add(new ProductRestoredSystem(contexts));
        Add(new PurchaseSystem(contexts));
        // This has to run before PurchaseResultSystem. The other way round it would take the
        // payment off the product in the very frame in which it was told, before anyone could
        // grant the goods.
        Add(new PurchaseCompleteSystem(contexts));
        Add(new PurchaseResultSystem(contexts));
    }
}

/// <summary>
/// The cancelled mark is no event by name, but it belongs to the failed event and goes with it.
/// </summary>
public sealed class EventCleanupSystem(Contexts contexts) : ClearComponentsSystem<MonetizationEntity>(contexts.monetization,
[
    MonetizationStoreProductAvailableStateEvent, MonetizationStoreProductUnavailableStateEvent,
    MonetizationStoreProductPurchasedStateEvent, MonetizationStoreProductPurchaseFailedEvent,
    MonetizationStoreProductRestoredEvent, MonetizationStorePurchaseCancelled,
], owner: MonetizationStoreProduct);

public sealed class InitializeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MonetizationEntity> starting = contexts.monetization.AllOf(Monetization, MonetizationInitializeStartEvent);

    public void Execute()
    {
        if (starting.IsEmpty) return;
        LocalDataBase.GetIdsByTable(GameMonetization.Runtime.Table.InAppPurchase, out var products);
        // The products have neither state nor price yet; InitializeProductStateSystem fills them
        // in once the store is ready.
        foreach (var id in products) contexts.monetization.CreateEntity().AddMonetizationStoreProduct(id);
    }
}

/// <summary>Copies availability, price and kind of the products from the platform's store.</summary>
public sealed class InitializeProductStateSystem(Contexts contexts)
    : SelfRequestSystem<MonetizationEntity>(contexts.monetization, RequestSelfMonetizationStoreInitializeProducts, Monetization)
{
    readonly IGroup<MonetizationEntity> products = contexts.monetization.AllOf(MonetizationStoreProduct);

    protected override void Serve(MonetizationEntity monetization)
    {
        monetization.isMonetizationStoreReadyStateEvent = monetization.isMonetizationStoreReadyState = true;
        foreach (var product in products) Describe(product, product.monetizationStoreProduct.value);
    }

    static void Describe(MonetizationEntity product, string id)
    {
        var isAvailable = MonetizationProvider.GetProductStatus(id);
        product.isMonetizationStoreProductUnavailableState = product.isMonetizationStoreProductUnavailableStateEvent = !isAvailable;
        product.isMonetizationStoreProductAvailableState = product.isMonetizationStoreProductAvailableStateEvent = isAvailable;
        // Price and kind are asked for only of products on offer; an unavailable one keeps
        // whatever it had before.
        if (!isAvailable) return;
        product.ReplaceMonetizationStoreProductPrice(MonetizationProvider.GetProductPrice(id));
        var type = (StoreProductType)MonetizationProvider.GetProductType(id);
        // A kind other than these three leaves all three marks off.
        product.isMonetizationStoreProductConsumable = type == StoreProductType.Consumable;
        product.isMonetizationStoreProductNonConsumable = type == StoreProductType.NonConsumable;
        product.isMonetizationStoreProductSubscription = type == StoreProductType.Subscription;
    }
}

public sealed class RestorePurchasesSystem(Contexts contexts)
    : RequestSystem<MonetizationEntity>(contexts.monetization, RequestMonetizationStoreRestorePurchases)
{
    readonly IGroup<MonetizationEntity> ready = contexts.monetization.AllOf(Monetization, MonetizationReadyState, MonetizationStoreReadyState);

    protected override void Serve(MonetizationEntity request)
    {
        // Needs both the services as a whole and the store, which become ready through separate
        // responses.
        if (ready.IsEmpty) return;
        // Success here tells only that the restore went through; the products themselves arrive
        // one by one through the onRestore callback.
        MonetizationProvider.RestoreTransactions(
            () => contexts.monetization.CreateEntity().isResponseMonetizationStoreRestorePurchasesResult = true,
            error => contexts.monetization.CreateEntity().AddResponseMonetizationLogMessage(error));
    }
}

public sealed class RestorePurchasesResultSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MonetizationEntity> told = contexts.monetization.AllOf(MonetizationStoreRestorePurchasesSuccessfulEvent);
    readonly IGroup<MonetizationEntity> responses = contexts.monetization.AllOf(ResponseMonetizationStoreRestorePurchasesResult);

    public void Execute()
    {
        // Last frame's events go before new ones are made, otherwise an event would vanish in the
        // frame of its making.
        foreach (var restored in told) restored.Destroy();
        foreach (var response in responses)
        {
            response.isResponseMonetizationStoreRestorePurchasesResult = false;
            response.isMonetizationStoreRestorePurchasesSuccessfulEvent = true;
        }
    }
}

/// <summary>A restored product is no new purchase: nothing was paid, and there is no payment to complete.</summary>
public sealed class ProductRestoredSystem(Contexts contexts)
    : RequestSystem<MonetizationEntity>(contexts.monetization, ResponseMonetizationStoreProductRestored)
{
    readonly IGroup<MonetizationEntity> products = contexts.monetization.AllOf(MonetizationStoreProduct);

    protected override void Serve(MonetizationEntity response)
    {
        // Only the restored event is set; the purchased state and its event stay untouched.
        foreach (var product in products)
            if (product.monetizationStoreProduct.value == response.responseMonetizationStoreProductRestored.productId)
                product.isMonetizationStoreProductRestoredEvent = true;
    }
}

/// <summary>Sends the player to the platform's store. What cannot be bought fails at once, so that no screen waits in vain.</summary>
public sealed class PurchaseSystem(Contexts contexts) : RequestSystem<MonetizationEntity>(contexts.monetization, RequestMonetizationStorePurchase)
{
    readonly MonetizationContext monetization = contexts.monetization;
    readonly IGroup<MonetizationEntity> products = contexts.monetization.AllOf(MonetizationStoreProduct);

    protected override void Serve(MonetizationEntity request)
    {
        var id = request.requestMonetizationStorePurchase.productId;
        if (Array.Find(products.GetEntities(), product => product.monetizationStoreProduct.value == id) is not { } wanted) return;
        // PurchaseResultSystem gives the purchased state to non-consumable products and
        // subscriptions only, so that state does not keep a consumable one from being bought
        // again.
        var isOwned = wanted.isMonetizationStoreProductPurchasedState || StorageData.SpecialProduct.IsPurchased(id);
        // A failure comes back through Fail, a payment through the onPurchase callback. A product
        // that the store has not yet described has no available state and so fails at once.
        if (wanted.isMonetizationStoreProductAvailableState && !isOwned) MonetizationProvider.Purchase(id, Fail);
        else Fail(id, nameof(PurchaseFailure.ProductUnavailable));
    }

    /// <summary>
    /// Makes the same kind of response as a payment, so PurchaseResultSystem tells of both. The
    /// reason is compared by its beginning: "Cancelled: closed" counts as cancelled,
    /// "ProductUnavailable" does not.
    /// </summary>
    void Fail(string productId, string reason)
    {
        var response = monetization.CreateEntity();
        response.AddResponseMonetizationStorePurchaseResult(productId, false);
        // Details may follow the reason.
        response.isMonetizationStorePurchaseCancelled = reason.StartsWith(nameof(PurchaseFailure.Cancelled), StringComparison.Ordinal);
        monetization.CreateEntity().AddResponseMonetizationLogMessage(reason);
    }
}

/// <summary>
/// Notes a payment as delivered, in the same save as its goods, and lets the platform's store forget it once that save is on the
/// disk. A payment that nobody granted, or whose save failed, is left with the platform, which brings it again at the next start.
/// </summary>
public sealed class PurchaseCompleteSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MonetizationEntity> told = contexts.monetization.AllOf(MonetizationStoreProduct, MonetizationStoreTransaction);
    readonly IGroup<MonetizationEntity> delivered = contexts.monetization.AllOf(MonetizationStoreDeliveredTransaction);

    public void Execute()
    {
        foreach (var product in told)
        {
            var transaction = product.monetizationStoreTransaction.id;
            // Taken off whether or not the goods were granted: the grant has to come in the frame
            // of the event, and a later one finds no payment here.
            product.RemoveMonetizationStoreTransaction();
            if (!product.isMonetizationStoreProductGranted) continue;
            // Cleared so that this grant cannot count for the next payment of the same product.
            product.isMonetizationStoreProductGranted = false;
            // The mark comes before Flush so that it is saved together with the goods;
            // PurchaseResultSystem looks it up when a payment comes again.
            StorageData.Payment.MarkDelivered(transaction);
            contexts.monetization.CreateEntity().AddMonetizationStoreDeliveredTransaction(transaction);
        }

        // While a transaction of the preferences is open, the payments stay as entities and are
        // tried again in the next frame.
        if (delivered.IsEmpty || StorageData.Preferences.IsInTransaction) return;
        var isSaved = StorageData.Preferences.Flush();
        foreach (var payment in delivered)
        {
            if (isSaved) MonetizationProvider.CompletePurchase(payment.monetizationStoreDeliveredTransaction.id);
            payment.Destroy();
        }
    }
}

/// <summary>
/// Tells of purchases that were paid or have failed. Payments of an earlier run are delivered while the program starts, and wait
/// here until there is somebody to hand the goods over.
/// </summary>
public sealed class PurchaseResultSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MonetizationEntity> responses = contexts.monetization.AllOf(ResponseMonetizationStorePurchaseResult);
    readonly IGroup<MonetizationEntity> products = contexts.monetization.AllOf(MonetizationStoreProduct);
    readonly IGroup<AppStateEntity> starting = contexts.appState.GetCurrent(AppStateMatcher.AppStateInitialize, AppStateMatcher.AppStateBootstrap);

    public void Execute()
    {
        if (responses.IsEmpty || !starting.IsEmpty) return;
        foreach (var response in responses)
        {
            var (id, success) = (response.responseMonetizationStorePurchaseResult.productId, response.responseMonetizationStorePurchaseResult.success);
            // Null when no product has this id; a payment already delivered is still completed in
            // that case.
            var product = Array.Find(products.GetEntities(), product => product.monetizationStoreProduct.value == id);

            // Two answers for one product are told in two frames.
            if (product is { isMonetizationStoreProductPurchasedStateEvent: true } or { isMonetizationStoreProductPurchaseFailedEvent: true }) continue;
            var transaction = response.hasMonetizationStoreTransaction ? response.monetizationStoreTransaction.id : null;
            product?.isMonetizationStorePurchaseCancelled = response.isMonetizationStorePurchaseCancelled;
            // Reached only by responses that are dealt with now. One that has to wait was skipped
            // above and is found again in the next frame, when EventCleanupSystem has cleared the
            // event.
            response.Destroy();

            // The program may have ended between saving the goods and completing the payment.
            if (transaction != null && StorageData.Payment.IsDelivered(transaction))
                contexts.monetization.CreateEntity().AddMonetizationStoreDeliveredTransaction(transaction);
            else if (product != null) Tell(product, success, transaction);
        }
    }

    static void Tell(MonetizationEntity product, bool success, string? transaction)
    {
        // PurchaseCompleteSystem looks for products that carry this component, so a failure
        // without a payment passes it by.
        if (transaction != null) product.ReplaceMonetizationStoreTransaction(transaction);
        product.isMonetizationStoreProductPurchasedStateEvent = success;
        product.isMonetizationStoreProductPurchaseFailedEvent = !success;
        // A failure leaves an earlier purchased state alone. A success sets it for non-consumable
        // products and subscriptions and clears it for consumable ones, which get just the event.
        if (success) product.isMonetizationStoreProductPurchasedState =
            product.isMonetizationStoreProductNonConsumable || product.isMonetizationStoreProductSubscription;
    }
}
