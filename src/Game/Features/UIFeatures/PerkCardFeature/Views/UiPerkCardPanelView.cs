using System.Text.RegularExpressions;
using Engine;
using Game.Runtime.Core;
using Game.Runtime.Data;
using Game.Runtime.Features.UIFeatures.ButtonsFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures.PerkCardFeature;

public sealed class UiPerkCardPanelView : UiFadingCanvasView,
    IPerkCardRerollCostTypeAdsReadyListener, IPerkCardTakeAllCostTypeAdsReadyListener, IPerkCardRerollButtonUpdateListener
{
    /// <summary>The loading screen covers the first half second of a battle; the cards come in as it clears.</summary>
    const float FirstDealDelay = .55f;
    const float CardInterval = .08f;

    bool adsReady, rerollReady;

    public UiPerkCardView[] Cards { get; set; } = [];
    public UiActionButtonView RerollAdsButton { get; set; } = null!;
    public UiActionButtonView RerollPaidButton { get; set; } = null!;
    public UiActionButtonView TakeAllButton { get; set; } = null!;
    public Label RerollPaidPriceLabel { get; set; } = null!;

    /// <summary>Draws the paid button; it is told whether the wallet holds the price.</summary>
    public Action<bool> DrawRerollPaid { get; set; } = null!;
    public Label RerollCountLabel { get; set; } = null!;
    public Price RerollPrice { get; set; }
    public string RerollAdsPlacementId { get; set; } = "";
    public string TakeAllAdsPlacementId { get; set; } = "";

    bool IsDealing => Cards.Any(static card => card.IsSliding);

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isPerkCardPanel = true;
        // The second half of a double click must not pay for sending away cards that nobody has read.
        RerollAdsButton.onClick = () => entity.isRequestSelfPerkCardRerollByAds = !IsDealing;
        RerollPaidButton.onClick = () => entity.isRequestSelfPerkCardRerollByPaid = !IsDealing;
        TakeAllButton.onClick = () => entity.isRequestSelfPerkCardTakeAllByAds = true;
        RerollPaidPriceLabel.Text = $"<size=20><sprite=6></size> {RerollPrice.value}";
        entity.AddPerkCardRerollCostTypePaid(RerollPrice.walletId, RerollPrice.value);
        entity.AddPerkCardRerollCostTypeAds(RerollAdsPlacementId);
        entity.AddPerkCardTakeAllCostTypeAds(TakeAllAdsPlacementId);
        entity.AddPerkCardRerollCostTypeAdsReadyListener(this);
        entity.AddPerkCardTakeAllCostTypeAdsReadyListener(this);
        entity.AddPerkCardRerollButtonUpdateListener(this);
        entity.AddPerkCardRerollCostTypeAdsReady(false);
        entity.AddPerkCardTakeAllCostTypeAdsReady(false);
        for (var i = 0; i < Cards.Length; i++) Cards[i].Ctor(context).AddIndex(i);
        return entity;
    }

    public override void OnClosedStateEvent(UiEntity entity)
    {
        base.OnClosedStateEvent(entity);
        var takesAll = !Cards.Any(static card => card.IsChosen);
        foreach (var card in Cards) card.Leave(isTaken: card.IsChosen || takesAll);
    }

    public void OnPerkCardRerollCostTypeAdsReady(UiEntity entity, bool value)
    {
        adsReady = value;
        UpdateRerollButtonState();
    }

    public void OnPerkCardTakeAllCostTypeAdsReady(UiEntity entity, bool value) => TakeAllButton.SceneObject.SetActive(value);

    /// <summary>Comes with every deal: the first while the panel is still closed, then after each reroll.</summary>
    public void OnPerkCardRerollButtonUpdate(UiEntity entity, int rerollCount)
    {
        rerollReady = rerollCount > 0;
        RerollCountLabel.SetText($"RENEW ({rerollCount} LEFT)");
        UpdateRerollButtonState();
        DrawRerollPaid(Contexts.sharedInstance.meta.Wallets.Find(RerollPrice.walletId)?.walletAmount.value >= RerollPrice.value);
        var delay = entity.isOpenedState ? 0 : FirstDealDelay;
        for (var i = 0; i < Cards.Length; i++) Cards[i].SlideIn(delay + i * CardInterval);
    }

    void UpdateRerollButtonState()
    {
        RerollCountLabel.SceneObject.SetActive(rerollReady);
        RerollPaidButton.SceneObject.SetActive(rerollReady);
        RerollAdsButton.SceneObject.SetActive(rerollReady && adsReady);
    }
}

public sealed partial class UiPerkCardView : UiEntityLinker, IPointerClickHandler, IPerkCardInfoUpdateListener
{
    const float SlideTime = .32f;
    const float SwellScale = 1.12f, SwellTime = .25f, LeaveTime = .12f;

    Tween? slide;

    public Image Background { get; set; } = null!;
    public Image Icon { get; set; } = null!;
    public Label Title { get; set; } = null!;
    public Label Description { get; set; } = null!;
    public Label Rarity { get; set; } = null!;

    /// <summary>Shines behind the cards of one rarity.</summary>
    public SceneObject Halo { get; set; } = null!;
    public Sprite? BackgroundWithHalo { get; set; }

    /// <summary>The numbers of the description stand out in it, as "#RRGGBB".</summary>
    public string NumberColor { get; set; } = "#FFFFFF";

    /// <summary>The whole card, which fades when another one is taken.</summary>
    public CanvasGroup Look { get; set; } = null!;

    /// <summary>Tapped since it came in.</summary>
    public bool IsChosen { get; private set; }

    public bool IsSliding => slide is { IsRunning: true };

    [GeneratedRegex(@"[+-]?\d+%?")]
    private static partial Regex Numbers { get; }

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        entity.isPerkCard = true;
        entity.AddPerkCardInfoUpdateListener(this);
        return entity;
    }

    public void OnPointerClick(PointerEvent pointer)
    {
        // A card that is still on its way has not been read.
        if (linkedEntity is { hasPerkCardData: true } card && !IsSliding) card.isRequestSelfSelectedAction = IsChosen = true;
    }

    public void OnPerkCardInfoUpdate(UiEntity entity, Sprite background, Sprite icon, string title, string description, string rarity)
    {
        Background.Sprite = background;
        Halo.SetActive(background == BackgroundWithHalo);
        Icon.Sprite = icon;
        Title.Text = title;
        Description.Text = Numbers.Replace(description, $"<color={NumberColor}>$0</color>");
        Rarity.Text = rarity;
    }

    /// <summary>Comes in from the right. A card that got no perk stays away.</summary>
    public void SlideIn(float delay)
    {
        SceneObject.SetActive(linkedEntity is { hasPerkCardData: true });
        slide.Kill();
        IsChosen = false;
        Look.Alpha = 1;
        Transform.LocalScale = new(1);
        rectTransform.AnchoredPosition = rectTransform.AnchoredPosition with { X = Screen.Size.X };
        slide = rectTransform.MoveAnchoredX(0, SlideTime).Ease(Ease.CubicOut).Delay(delay);
    }

    /// <summary>While the screen fades, a taken card swells and the others are gone already.</summary>
    public void Leave(bool isTaken)
    {
        if (isTaken) Transform.Scale(SwellScale, SwellTime).Ease(Ease.BackOut);
        else Look.Fade(0, LeaveTime);
    }
}
