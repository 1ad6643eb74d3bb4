/*
 * Passes the game's purchases to the platform's store and takes the store's answers back through
 * the listener methods. InitializeStore comes first, since it hands over the products and
 * registers this object as the listener. A paid product then runs through ProcessPurchase, which
 * reports the revenue and calls onPurchase; the transaction stays pending until the receiver calls
 * Complete with its id.
 */
using Engine;
using Game.Runtime.Data;

namespace GameMonetization.Runtime;

/// <summary>Sells the catalogue through the platform's store.</summary>
/// <param name="onPurchase">
/// Told of every paid product with its transaction, whether or not it was asked for in this run. Answer with <see cref="Complete"/>.
/// </param>
public sealed class PlatformStoreService(IPlatformStore store, Action<string, string> onPurchase) : IPlatformStoreListener
{
    Action? _onSuccess;
    Action<string>? _onError;
    /// <summary>
    /// Handler of the latest purchase that was passed to the store. It is null until then, so a
    /// failure that arrives earlier is only logged.
    /// </summary>
    Action<string, string>? _onPurchaseError;

    public void InitializeStore(IEnumerable<StoreProduct> products, Action onSuccess, Action<string> onError)
    {
        // Both handlers are kept before the store is called, so that an answer given during the
        // call already finds them.
        _onSuccess = onSuccess;
        _onError = onError;
        store.Initialize([.. products.Select(static product => new ProductDefinition(product.id, product.type))], this);
    }

    public bool GetProductStatus(string productId) => Find(productId)?.IsAvailable ?? false;

    /// <summary>
    /// The number behind the product's kind, or -1 if the store lists no product of this id.
    /// </summary>
    public int GetProductType(string productId) => (int?)Find(productId)?.Kind ?? -1;

    public string GetProductPrice(string productId) => Find(productId)?.PriceText ?? "";

    /// <param name="onError">Told the product's id and the reason.</param>
    public void Purchase(string productId, Action<string, string> onError)
    {
        if (!GetProductStatus(productId))
        {
            // Answers the caller directly and leaves _onPurchaseError alone, so a purchase already
            // under way keeps its handler.
            Fail(onError, productId, PurchaseFailure.ProductUnavailable, null);
            return;
        }
        _onPurchaseError = onError;
        store.Purchase(productId);
    }

    public void Complete(string transactionId)
    {
        store.Complete(transactionId);
        // The mark goes only after the store is told. Deleted earlier, it would be missing if the
        // payment were delivered again, and the revenue would be reported twice.
        StorageData.Preferences.Delete(ReportedKey(transactionId));
    }

    public void RestoreTransactions(Action onSuccess, Action<string> onError) => store.Restore((isRestored, error) =>
    {
        if (isRestored) onSuccess();
        else onError(error);
    });

    void IPlatformStoreListener.OnInitialized() => _onSuccess?.Invoke();

    void IPlatformStoreListener.OnInitializeFailed(StoreFailure reason, string? message) =>
        _onError?.Invoke($"{nameof(PlatformStoreService)}.OnInitializeFailed() Error: {reason}{(message == null ? "" : $", message: {message}")}");

    bool IPlatformStoreListener.ProcessPurchase(Product product)
    {
        var transaction = product.TransactionId ?? "";
        // A pending payment can be delivered repeatedly. The report is held to once by its mark,
        // while onPurchase runs at each delivery, so its receiver must cope with a transaction it
        // has seen.
        ReportOnce(product, transaction);
        onPurchase(product.Id, transaction);
        // Pending until the goods are saved: should the program end before, the store delivers the payment again.
        return false;
    }

    void IPlatformStoreListener.OnPurchaseFailed(Product product, PurchaseFailure reason, string? message) =>
        Fail(_onPurchaseError, product.Id, reason, message);

    void IPlatformStoreListener.OnRestored(Product product) => MonetizationProvider.onRestore?.Invoke(product.Id);

    void IPlatformStoreListener.OnDeferred(Product product) => MonetizationProvider.Log($"Purchase deferred: {product.Id}");

    Product? Find(string productId) => store.Products.FirstOrDefault(product => product.Id == productId);

    static string ReportedKey(string transaction) => $"Store.Reported.{transaction}";

    static void ReportOnce(Product product, string transaction)
    {
        if (StorageData.Preferences.Has(ReportedKey(transaction))) return;
        // Marked before reporting: an interruption between the two steps loses a report instead of
        // doubling it.
        StorageData.Preferences.SetInt(ReportedKey(transaction), 1);
        MonetizationProvider.ReportRevenue("af_purchase", new()
        {
            ["af_revenue"] = AnalyticsValues.Revenue(product.Price),
            ["af_currency"] = product.Currency,
            ["af_content_id"] = product.Id,
            ["af_content_type"] = product.Kind.ToString(),
            ["af_transaction_id"] = transaction,
        });
    }

    static void Fail(Action<string, string>? onError, string productId, PurchaseFailure reason, string? message)
    {
        // The handler gets this text, such as "ProductUnavailable" without a message, or the
        // reason, a comma and the message. The log names the first form "reason" and the second
        // "description".
        var text = message == null ? $"{reason}" : $"{reason}, {message}";
        onError?.Invoke(productId, text);
        MonetizationProvider.Log($"Purchase failed. Product: {productId}, {(message == null ? "reason" : "description")}: {text}");
    }
}
