namespace Engine;

public enum ProductKind { Consumable, NonConsumable, Subscription }

public sealed record ProductDefinition(string Id, ProductKind Kind);

/// <summary>A product as the store offers it.</summary>
/// <param name="TransactionId">Of the latest payment; none before.</param>
public sealed record Product(
    string Id, ProductKind Kind, string Title, string PriceText, decimal Price, string Currency, bool IsAvailable, string? TransactionId = null);

public enum StoreFailure { Unreachable, NoProducts }

public enum PurchaseFailure { ProductUnavailable, AlreadyOwned, Cancelled, Declined }

/// <summary>Sells for real money.</summary>
public interface IPlatformStore
{
    /// <summary>The catalogue in the order in which it was registered; empty until the store is ready.</summary>
    IReadOnlyList<Product> Products { get; }

    void Initialize(IReadOnlyList<ProductDefinition> catalogue, IPlatformStoreListener listener);

    /// <summary>Answered by <see cref="IPlatformStoreListener.ProcessPurchase"/> or <see cref="IPlatformStoreListener.OnPurchaseFailed"/>.</summary>
    void Purchase(string productId);

    /// <summary>The product has been handed over, so this payment is delivered no more.</summary>
    void Complete(string transactionId);

    /// <summary>Reports the permanent purchases again, then whether that succeeded and why not.</summary>
    void Restore(Action<bool, string> answered);
}

public interface IPlatformStoreListener
{
    void OnInitialized();

    void OnInitializeFailed(StoreFailure reason, string? message);

    /// <summary>
    /// Takes a paid product. Until this answers true, or the payment is completed, the store delivers it again at every start; so
    /// it also comes without a request in this run.
    /// </summary>
    bool ProcessPurchase(Product product);

    void OnPurchaseFailed(Product product, PurchaseFailure reason, string? message);

    /// <summary>The product is owned for good; nothing was paid now.</summary>
    void OnRestored(Product product);

    /// <summary>The payment waits for somebody's consent and may still be delivered.</summary>
    void OnDeferred(Product product);
}
