using Engine;

namespace GameMonetization.Runtime;

/// <summary>Sells the catalogue through the platform's store.</summary>
/// <param name="onPurchase">
/// Told of every paid product with its transaction, whether or not it was asked for in this run. <see cref="Complete"/> ends the matter.
/// </param>
public sealed class PlatformStoreService(IPlatformStore store, Action onSuccess, Action<string> onError, Action<string, string> onPurchase) : IPlatformStoreListener
{
    Action<string>? onPurchaseError;

    public void Initialize(IAppServices app, string environment, IEnumerable<StoreProduct> products) => app.Initialize(environment,
        () => store.Initialize([.. products.Select(product => new ProductDefinition(product.id, product.type))], this), onError);

    /// <summary>None if the store does not know the id.</summary>
    public Product? GetProduct(string productId) => store.Products.FirstOrDefault(product => product.Id == productId);

    /// <param name="failed">Told the product's id.</param>
    public void Purchase(string productId, Action<string> failed)
    {
        if (GetProduct(productId) is not { IsAvailable: true })
        {
            failed(productId);
            LogFailure(productId, PurchaseFailure.ProductUnavailable, null);
            return;
        }
        onPurchaseError = failed;
        store.Purchase(productId);
    }

    public void Complete(string transactionId) => store.Complete(transactionId);

    public void RestoreTransactions(Action restored) => store.Restore((good, error) =>
    {
        if (good) restored();
        else MonetizationProvider.Log($"Restore failed: {error}");
    });

    void IPlatformStoreListener.OnInitialized() => onSuccess();

    void IPlatformStoreListener.OnInitializeFailed(StoreFailure reason, string? message) =>
        onError($"{nameof(PlatformStoreService)}.OnInitializeFailed() Error: {reason}{(message == null ? "" : $", message: {message}")}");

    bool IPlatformStoreListener.ProcessPurchase(Product product)
    {
        var purchase = AnalyticsEvent.Purchase(product);
        MonetizationProvider.ReportToAttribution(purchase);
        MonetizationProvider.ReportToProduct(purchase);
        onPurchase(product.Id, product.TransactionId ?? "");
        // Paid is not yet handed over: should the program end in between, the store has to deliver again.
        return false;
    }

    void IPlatformStoreListener.OnPurchaseFailed(Product product, PurchaseFailure reason, string? message)
    {
        onPurchaseError?.Invoke(product.Id);
        LogFailure(product.Id, reason, message);
    }

    void IPlatformStoreListener.OnRestored(Product product) => MonetizationProvider.onRestore?.Invoke(product.Id);

    void IPlatformStoreListener.OnDeferred(Product product) => MonetizationProvider.Log($"Purchase deferred: {product.Id}");

    static void LogFailure(string productId, PurchaseFailure reason, string? message) => MonetizationProvider.Log(
        message == null ? $"Purchase failed. Product: {productId}, reason: {reason}" : $"Purchase failed. Product: {productId}, description: {reason}, {message}");
}
