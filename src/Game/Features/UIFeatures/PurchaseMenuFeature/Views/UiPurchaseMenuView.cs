/*
 * Draws the purchase popup and turns its clicks into request flags. The popup view constructs two
 * contents and a gift panel, each marked with a component by which the systems find it. A content
 * listens to its own entity, so what OpenOnStoreItemSystem copies there arrives as calls that fill
 * the labels and pictures, and the events of the purchase states all end in DrawState. The gift
 * panel takes its products from the configuration at the start and its icons and texts after the
 * purchase.
 */
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Core;
using Game.Runtime.Features.UIFeatures.StoreMenuFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures.PurchaseMenuFeature;

public sealed class UiPurchaseMenuView : UiCanvasView
{
    public PurchaseMenuContentPortraitView ContentPortrait { get; set; } = null!;
    public PurchaseMenuContentLandscapeView ContentLandscape { get; set; } = null!;
    public PurchaseMenuSpecialPurchaseView SpecialPurchase { get; set; } = null!;
    public Button BtnClose { get; set; } = null!;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isPurchaseMenu = true;
        // Asks to cancel rather than to hide, which leaves it to CancelSystem to ignore a click
        // while the popup is not up.
        BtnClose.Clicked += () => entity.isRequestSelfPurchaseMenuCancel = true;
        ContentPortrait.Ctor(context);
        ContentLandscape.Ctor(context);
        SpecialPurchase.Ctor(context);
        return entity;
    }
}

/// <summary>Shows a copy of a store item with the button that buys it.</summary>
public abstract class PurchaseMenuContentView : UiSwitchedElementView, IStoreMenuItemPurchaseButtonSpriteListener, IStoreMenuPriceLabelListener,
    IPurchaseMenuPurchaseReadyStateEventListener, IPurchaseMenuNotEnoughFundsStateEventListener, IPurchaseMenuClaimStateEventListener
{
    /// <summary>The second click of a double click on a card can land on the button, and is no consent.</summary>
    const float DeafSeconds = .3f;

    /// <summary>
    /// Unscaled time of the last opening. Game time could run slowed and would stretch the deaf
    /// period.
    /// </summary>
    double openedAt;

    public Button PurchaseButton { get; set; } = null!;
    public Image PurchaseImage { get; set; } = null!;
    public Label PurchasePrice { get; set; } = null!;
    public RectTransform Claimed { get; set; } = null!;
    public Color PriceNormalColor { get; set; } = Color.White;
    public Color PriceNotEnoughFundsColor { get; set; } = Color.Red;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isPurchaseMenuMode = true;
        entity.AddUiElementShape(PurchaseImage.RectTransform);
        entity.AddStoreMenuItemPurchaseButtonSpriteListener(this);
        entity.AddStoreMenuPriceLabelListener(this);
        entity.AddPurchaseMenuPurchaseReadyStateEventListener(this);
        entity.AddPurchaseMenuNotEnoughFundsStateEventListener(this);
        entity.AddPurchaseMenuClaimStateEventListener(this);
        // A click 0.2 seconds after opening is dropped, one after 0.4 seconds counts. The flag is
        // or-ed in, so a dropped click cannot take back a request that is already waiting.
        PurchaseButton.Clicked += () => entity.isRequestSelfPurchaseMenuConfirm |= Clock.UnscaledNow - openedAt >= DeafSeconds;
        return entity;
    }

    public override void OnOpenedStateEvent(UiEntity entity)
    {
        base.OnOpenedStateEvent(entity);
        // Set on each opening, not once in Init, because the same content is opened again for one
        // item after another.
        openedAt = Clock.UnscaledNow;
    }

    /// <summary>A picture with a larger partner, named "…-large", gives way to that.</summary>
    public void OnStoreMenuItemPurchaseButtonSprite(UiEntity entity, Sprite value) => PurchaseImage.Sprite = Pictures.Find(value.Name + "-large") ?? value;

    /// <summary>
    /// A gift shows a word in place of its price. The free flag is read from the content's entity,
    /// which is why it is copied along with the label.
    /// </summary>
    public void OnStoreMenuPriceLabel(UiEntity entity, string value) => PurchasePrice.ShowPrice(entity.isStoreMenuFreeState ? "CLAIM" : value);

    /// <summary>
    /// The event only says that something changed; DrawState reads the states themselves, so the
    /// three handlers can share it.
    /// </summary>
    public void OnPurchaseMenuPurchaseReadyStateEvent(UiEntity entity) => DrawState(entity);

    public void OnPurchaseMenuNotEnoughFundsStateEvent(UiEntity entity) => DrawState(entity);

    public void OnPurchaseMenuClaimStateEvent(UiEntity entity) => DrawState(entity);

    /// <summary>
    /// Draws from the lasting states and sets each element both ways, so nothing is left over from
    /// the previous item. Claimed hides the button's picture and shows the mark. The price takes
    /// the warning colour only while funds are short.
    /// </summary>
    protected virtual void DrawState(UiEntity entity)
    {
        PurchaseImage.SceneObject.SetActive(!entity.isPurchaseMenuClaimState);
        Claimed.SceneObject.SetActive(entity.isPurchaseMenuClaimState);
        PurchasePrice.Color = entity.isPurchaseMenuNotEnoughFundsState ? PriceNotEnoughFundsColor : PriceNormalColor;
    }
}

public sealed class PurchaseMenuContentPortraitView : PurchaseMenuContentView,
    IPurchaseMenuTitleListener, IStoreMenuTitleListener, IStoreMenuDescriptionListener
{
    public Label Title { get; set; } = null!;
    public Label ItemTitle { get; set; } = null!;
    public Label ItemDescription { get; set; } = null!;
    public UiStoreMenuItemIconView ItemIcon { get; set; } = null!;

    /// <summary>Switched on with the claimed mark.</summary>
    public Component Celebration { get; set; } = null!;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        // The orientation's own flag and listeners are added here; the base Init then adds what
        // both contents have in common.
        entity.isPurchaseMenuModePortrait = true;
        entity.AddPurchaseMenuTitleListener(this);
        entity.AddStoreMenuTitleListener(this);
        entity.AddStoreMenuDescriptionListener(this);
        // Bound to this content's entity instead of one of its own, so the icon follows the values
        // copied there.
        ItemIcon.Ctor(entity);
        return base.Init(context, entity);
    }

    public void OnPurchaseMenuTitle(UiEntity entity, string value) => Title.Text = value;

    public void OnStoreMenuTitle(UiEntity entity, string value) => ItemTitle.Text = value;

    public void OnStoreMenuDescription(UiEntity entity, string value) => ItemDescription.Text = value;

    protected override void DrawState(UiEntity entity)
    {
        // The base draws the button, the mark and the price; without this call the portrait
        // content would show nothing but the celebration change.
        base.DrawState(entity);
        Celebration.Enabled = entity.isPurchaseMenuClaimState;
    }
}

public sealed class PurchaseMenuContentLandscapeView : PurchaseMenuContentView
{
    public UiStoreMenuItemBannerView BannerView { get; set; } = null!;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        // OpenOnStoreItemSystem tells the contents apart by the portrait flag alone, which stays
        // unset here.
        entity.isPurchaseMenuModeLandscape = true;
        // The banner view reads the same entity as the content, and this content registers no
        // title or description listeners of its own.
        BannerView.Ctor(entity);
        return base.Init(context, entity);
    }
}

/// <summary>Shows the starter pack's gifts once it has been bought.</summary>
public sealed class PurchaseMenuSpecialPurchaseView : UiSwitchedElementView
{
    public PurchaseMenuSpecialItemView[] Items { get; set; } = [];

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isPurchaseMenuSpecialPurchase = true;
        // Items and gifts are paired by position: the first view shows the first gift. The
        // configuration must list at least as many gifts as there are views, or the loop runs past
        // its end; further gifts would have no view.
        var gifts = RootConfig.Instance.storeMenuConfig.starterPack.gifts;
        for (var i = 0; i < Items.Length; i++)
        {
            var item = Items[i].Ctor(context);
            item.AddIndex(i);
            // Having this component makes the entity one of the gifts that
            // OnStoreMenuPurchaseResultSystem fills after the purchase.
            item.AddStoreMenuProduct(gifts[i].gameItem.MetaId, gifts[i].quantity);
        }
        return entity;
    }
}

public sealed class PurchaseMenuSpecialItemView : UiEntityLinker,
    IStoreMenuIconListener, IStoreMenuTitleListener, IStoreMenuQuantityLabelListener, IStoreMenuStoredQuantityLabelListener
{
    public Image Icon { get; set; } = null!;
    public Label Title { get; set; } = null!;
    public Label StoredQuantity { get; set; } = null!;
    public Label IncomeQuantity { get; set; } = null!;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        entity.isPurchaseMenuSpecialItem = true;
        entity.AddStoreMenuIconListener(this);
        entity.AddStoreMenuTitleListener(this);
        entity.AddStoreMenuQuantityLabelListener(this);
        entity.AddStoreMenuStoredQuantityLabelListener(this);
        return entity;
    }

    /// <summary>
    /// The pack picture that comes with the component is not used for a gift.
    /// </summary>
    public void OnStoreMenuIcon(UiEntity entity, Sprite? value, Sprite? pack) => Icon.Sprite = value;

    public void OnStoreMenuTitle(UiEntity entity, string value) => Title.Text = value.FirstWordAbove();

    /// <summary>
    /// A value of "5" reads "+5". It stands beside the stock from before the grant, so the two
    /// together tell the player the new amount.
    /// </summary>
    public void OnStoreMenuQuantityLabel(UiEntity entity, string value) => IncomeQuantity.Text = "+" + value;

    public void OnStoreMenuStoredQuantityLabel(UiEntity entity, string value) => StoredQuantity.Text = value;
}
