namespace Engine;

/// <summary>The platform store's question before it takes money.</summary>
public sealed class PurchasePanelModel
{
    readonly Action<bool> answered;
    bool isAnswered;

    internal PurchasePanelModel(Product product, Sprite? icon, Action<bool> answered) => (Product, Icon, this.answered) = (product, icon, answered);

    public Product Product { get; }

    public Sprite? Icon { get; }

    public string Price => Product.PriceText;

    /// <summary>Confirmed, and the payment is under way: nothing can be pressed any more.</summary>
    public bool IsPaying { get; private set; }

    public void Confirm() => Answer(true);

    public void Cancel() => Answer(false);

    void Answer(bool confirmed)
    {
        if (isAnswered) return;
        isAnswered = true;
        IsPaying = confirmed;
        answered(confirmed);
    }
}
