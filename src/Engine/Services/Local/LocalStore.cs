/*
 * Sells the configured offers without taking money. Purchase puts a product id in a queue; AskNext
 * opens a panel for the id at its head, and Answer turns the player's choice into a payment or a
 * refusal. A payment is saved first and then delivered to the listener, and it stays in the saved
 * list until Complete takes it out. Initialize has to succeed before anything can be bought, since
 * it fills the product list and sets the listener.
 */
namespace Engine;

/// <summary>What the local store sells, and for how much.</summary>
public sealed class LocalStoreOffers : ConfigurationAsset
{
    public string currency = "USD";

    /// <summary>How a price is written, with {0} for the amount.</summary>
    [Required] public string priceFormat = "${0}";

    /// <summary>
    /// Keyed by product id. An id of the catalogue that is missing here is listed as unavailable.
    /// </summary>
    [Required] public Dictionary<string, LocalStoreOffer> products = [];
}

public sealed class LocalStoreOffer
{
    [Required] public string title = "";
    [Positive] public decimal price;
    public bool available = true;
    public Sprite? icon;
}

/// <summary>
/// A store that takes no money. It remembers what was paid and not yet taken over, and delivers that at the next start, so a
/// program that ends during a purchase loses nothing.
/// </summary>
sealed class LocalStore(LocalServiceSettings settings, DelayedCalls delayed, PreferenceStore memory, LocalStoreOffers offers) : IPlatformStore
{
    const string PaidKey = "platform-store.paid";
    const string OwnedKey = "platform-store.owned";

    readonly List<Product> products = [];
    /// <summary>
    /// The head is the request being handled. It stays in the queue until EndRequest, so a count
    /// above 1 in Purchase means that another one is under way.
    /// </summary>
    readonly Queue<string> asked = [];
    readonly List<Payment> paid = Recall<Payment>(memory, PaidKey);
    readonly List<string> owned = Recall<string>(memory, OwnedKey);
    IPlatformStoreListener? listener;

    record struct Payment(string Transaction, string Product);

    public IReadOnlyList<Product> Products => products;

    public PurchasePanelModel? Panel { get; private set; }

    public void Initialize(IReadOnlyList<ProductDefinition> catalogue, IPlatformStoreListener told) => delayed.After(settings.StartSeconds, () =>
    {
        if (settings.Fails(ServiceFaults.StoreStart))
        {
            told.OnInitializeFailed(StoreFailure.Unreachable, "The store does not answer");
            return;
        }
        listener = told;
        foreach (var (id, kind) in catalogue) products.Add(Offer(id, kind));
        told.OnInitialized();
        // Not delivered inside the loop: Deliver can reach Complete, which removes from the very
        // list that is being walked.
        foreach (var payment in paid) delayed.Soon(() => Deliver(payment));
    });

    public void Purchase(string productId)
    {
        asked.Enqueue(productId);
        // A later request waits, and EndRequest starts it once the one before it is settled.
        if (asked.Count == 1) delayed.Soon(AskNext);
    }

    public void Complete(string transactionId)
    {
        var at = paid.FindIndex(payment => payment.Transaction == transactionId);
        // An unknown transaction is ignored, so completing one twice changes nothing.
        if (at < 0) return;
        var id = paid[at].Product;
        paid.RemoveAt(at);
        memory.SetString(PaidKey, Json.Write(paid));
        // Consumables stop here and can be bought again; other kinds become owned, which AskNext
        // refuses to sell twice.
        if (Find(id) is not { Kind: not ProductKind.Consumable }) return;
        owned.Add(id);
        memory.SetString(OwnedKey, Json.Write(owned));
    }

    public void Restore(Action<bool, string> answered) => delayed.After(settings.PaymentSeconds, () =>
    {
        if (settings.Fails(ServiceFaults.Restore))
        {
            answered(false, "The store does not answer");
            return;
        }
        // Walks a copy, because a listener that completes a purchase from its callback adds to the
        // owned list.
        foreach (var id in owned.ToArray())
            if (Find(id) is { } product) listener?.OnRestored(product);
        answered(true, "");
    });

    void AskNext()
    {
        if (!asked.TryPeek(out var id)) return;
        // A made-up product gives the refusal something to name when the id is not in the list.
        var product = Find(id) ?? new Product(id, ProductKind.Consumable, id, "", 0, offers.currency, IsAvailable: false);
        if (!product.IsAvailable) Refuse(product, PurchaseFailure.ProductUnavailable, null);
        else if (owned.Contains(id)) Refuse(product, PurchaseFailure.AlreadyOwned, null);
        else
        {
            // The icon's lookup finds its offer, because Offer makes no product available without
            // one. The panel stays open while the payment runs; a cancelled one is answered with a
            // delay of 0.
            Panel = new(product, offers.products[id].icon, confirmed =>
                delayed.After(confirmed ? settings.PaymentSeconds : 0, () => Answer(product, confirmed)));
        }
    }

    void Answer(Product product, bool confirmed)
    {
        if (!confirmed) Refuse(product, PurchaseFailure.Cancelled, null);
        else if (settings.Fails(ServiceFaults.Purchase)) Refuse(product, PurchaseFailure.Declined, "The payment was declined");
        else
        {
            var payment = new Payment(Guid.NewGuid().ToString("N"), product.Id);
            paid.Add(payment);
            // Saved before the listener hears of it: if the program ends in between, the next
            // successful Initialize delivers the payment again.
            memory.SetString(PaidKey, Json.Write(paid));
            EndRequest();
            Deliver(payment);
        }
    }

    void Refuse(Product product, PurchaseFailure reason, string? message)
    {
        EndRequest();
        listener?.OnPurchaseFailed(product, reason, message);
    }

    void EndRequest()
    {
        Panel = null;
        asked.Dequeue();
        if (asked.Count > 0) delayed.Soon(AskNext);
    }

    void Deliver(Payment payment)
    {
        var at = products.FindIndex(product => product.Id == payment.Product);
        if (at < 0 || listener == null) return;
        products[at] = products[at] with { TransactionId = payment.Transaction };
        // A listener that returns false keeps the payment open and calls Complete later, with the
        // TransactionId set above.
        if (listener.ProcessPurchase(products[at])) Complete(payment.Transaction);
    }

    Product? Find(string id) => products.Find(product => product.Id == id);

    Product Offer(string id, ProductKind kind)
    {
        if (!offers.products.TryGetValue(id, out var offer)) return new(id, kind, id, "", 0, offers.currency, IsAvailable: false);
        // The invariant culture keeps the decimal point on any machine: 4.99 in "${0}" gives
        // "$4.99".
        var price = string.Format(System.Globalization.CultureInfo.InvariantCulture, offers.priceFormat, offer.price);
        return new(id, kind, offer.title, price, offer.price, offers.currency, offer.available);
    }

    static List<T> Recall<T>(PreferenceStore memory, string key)
    {
        var text = memory.GetString(key, "[]");
        if (Json.TryRead<List<T>>(text, out var kept, out var problem)) return kept;
        Log.Error($"{key}: {problem}");
        return [];
    }
}
