/*
 * Draws the battle energy purchase menu and passes its clicks on as requests. Init marks the
 * entity as the menu, which lets the systems find it, and registers the view for the labels,
 * states and energy values they write. Each ads, currency and claim event leads to the same
 * DrawButtons, which reads the lasting flags from the entity. The view decides nothing about
 * payment; it sets request flags, and the purchase and cancel systems check them.
 */
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using GameUtilities.Runtime;

namespace Game.Runtime.Features.UIFeatures.BattleEnergyPurchaseMenuFeature;

public sealed class UiStartGameEnergyPurchaseMenuView : UiCanvasView, IBattleEnergyPurchaseMenuPriceLabelListener, IStoreMenuQuantityLabelListener,
    IBattleEnergyPurchaseMenuAdsReadyStateEventListener, IBattleEnergyPurchaseMenuAdsNotReadyStateEventListener,
    IBattleEnergyPurchaseMenuCurrencyReadyStateEventListener, IBattleEnergyPurchaseMenuNotEnoughFundsStateEventListener,
    IBattleEnergyPurchaseMenuClaimStateEventListener, IBattleEnergyPurchaseMenuClaimResetEventListener,
    IBattleEnergyMenuCountListener, IBattleEnergyMenuRechargeRemainingTimeListener
{
    /// <summary>
    /// Starts at -1, which stands for no time shown yet, so a first value of 0 still differs and
    /// writes "Full".
    /// </summary>
    int shownSeconds = -1;

    public Button AdsButton { get; set; } = null!;
    public Button CurrencyButton { get; set; } = null!;
    public Button CloseButton { get; set; } = null!;
    public RectTransform Claimed { get; set; } = null!;
    public Label Price { get; set; } = null!;
    public Label Quantity { get; set; } = null!;
    public Label Count { get; set; } = null!;
    public Label RechargeTime { get; set; } = null!;
    public Color PriceNormalColor { get; set; } = Color.White;
    public Color PriceNotEnoughFundsColor { get; set; } = Color.Red;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isBattleEnergyPurchaseMenu = true;
        entity.AddBattleEnergyPurchaseMenuPriceLabelListener(this);
        entity.AddStoreMenuQuantityLabelListener(this);
        entity.AddBattleEnergyPurchaseMenuAdsReadyStateEventListener(this);
        entity.AddBattleEnergyPurchaseMenuAdsNotReadyStateEventListener(this);
        entity.AddBattleEnergyPurchaseMenuCurrencyReadyStateEventListener(this);
        entity.AddBattleEnergyPurchaseMenuNotEnoughFundsStateEventListener(this);
        entity.AddBattleEnergyPurchaseMenuClaimStateEventListener(this);
        entity.AddBattleEnergyPurchaseMenuClaimResetEventListener(this);
        entity.AddBattleEnergyMenuCountListener(this);
        entity.AddBattleEnergyMenuRechargeRemainingTimeListener(this);
        // These handlers do not look at the menu's state: a click while the menu is locked still
        // sets its flag, and the system that serves it drops it.
        AdsButton.Clicked += () => entity.isRequestSelfBattleEnergyPurchaseMenuConfirmForAds = true;
        CurrencyButton.Clicked += () => entity.isRequestSelfBattleEnergyPurchaseMenuConfirmForCurrency = true;
        CloseButton.Clicked += () => entity.isRequestSelfBattleEnergyPurchaseMenuCancel = true;
        return entity;
    }

    public void OnBattleEnergyPurchaseMenuPriceLabel(UiEntity entity, string value) => Price.Text = value;

    public void OnStoreMenuQuantityLabel(UiEntity entity, string value) => Quantity.Text = "+" + value;

    public void OnBattleEnergyPurchaseMenuAdsReadyStateEvent(UiEntity entity) => DrawButtons(entity);

    public void OnBattleEnergyPurchaseMenuAdsNotReadyStateEvent(UiEntity entity) => DrawButtons(entity);

    public void OnBattleEnergyPurchaseMenuCurrencyReadyStateEvent(UiEntity entity) => DrawButtons(entity);

    public void OnBattleEnergyPurchaseMenuNotEnoughFundsStateEvent(UiEntity entity) => DrawButtons(entity);

    public void OnBattleEnergyPurchaseMenuClaimStateEvent(UiEntity entity) => DrawButtons(entity);

    public void OnBattleEnergyPurchaseMenuClaimResetEvent(UiEntity entity) => DrawButtons(entity);

    /// <summary>
    /// Three points with a limit of 5 show as "3 / 5". The limit is read from the config at each
    /// draw, not from the entity.
    /// </summary>
    public void OnBattleEnergyMenuCount(UiEntity entity, int value) => Count.SetText($"{value} / {RootConfig.Instance.battleEnergyConfig.limit}");

    public void OnBattleEnergyMenuRechargeRemainingTime(UiEntity entity, float value)
    {
        // Rounding up keeps "Full" for values of 0 or less: 0.2 still shows one second. Both 12.9
        // and 12.1 give 13, so the text is rewritten only when the whole second changes.
        var seconds = (int)MathF.Ceiling(value);
        if (seconds == shownSeconds) return;
        shownSeconds = seconds;
        RechargeTime.Text = seconds > 0 ? $"Next in: {GameTools.TimeFormat(seconds)}" : "Full";
    }

    /// <summary>
    /// Redraws everything from the flags and not from the event that called it, so several events
    /// in one pass may come in any order.
    /// </summary>
    void DrawButtons(UiEntity entity)
    {
        var isClaimed = entity.isBattleEnergyPurchaseMenuClaimState;
        Claimed.SceneObject.SetActive(isClaimed);
        CurrencyButton.SceneObject.SetActive(!isClaimed);
        // An advertisement that is not ready hides its button, while a lack of funds leaves the
        // currency button in place and only recolours the price; PurchaseForCurrencySystem drops
        // the click then.
        AdsButton.SceneObject.SetActive(!isClaimed && entity.isBattleEnergyPurchaseMenuAdsReadyState);
        Price.Color = entity.isBattleEnergyPurchaseMenuNotEnoughFundsState ? PriceNotEnoughFundsColor : PriceNormalColor;
    }
}
