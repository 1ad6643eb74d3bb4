using Engine;
using Game.Runtime.Data;
using BadgeView = Game.Runtime.Features.UIFeatures.MiscFeatures.UiNavigationMenuOptionView;

namespace Game.Runtime.Features.UIFeatures.StoreMenuFeature;

/// <summary>An item with its price, or with the claimed mark in the price's place.</summary>
public abstract class UiStoreMenuItemView : UiStoreMenuElementView,
    IStoreMenuItemPurchaseButtonSpriteListener, IStoreMenuPriceLabelListener, IStoreMenuButtonStateEventListener
{
    public Button PurchaseButton { get; set; } = null!;
    public Image PurchaseImage { get; set; } = null!;
    public Label PurchasePrice { get; set; } = null!;
    public RectTransform Claimed { get; set; } = null!;
    public BadgeView Notification { get; set; } = null!;

    /// <summary>Shown on the button while the item is free.</summary>
    public RectTransform? FreeLook { get; set; }

    public abstract Orientation Orientation { get; }

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isStoreMenuItem = true;
        entity.AddUiElementShape(PurchaseImage.RectTransform);
        entity.AddStoreMenuItemPurchaseButtonSpriteListener(this);
        entity.AddStoreMenuPriceLabelListener(this);
        entity.AddStoreMenuButtonStateEventListener(this);
        Notification.Ctor(entity);
        PurchaseButton.Clicked += () => entity.isRequestSelfSelect = true;
        Claimed.SceneObject.SetActive(false);
        return entity;
    }

    public void OnStoreMenuItemPurchaseButtonSprite(UiEntity entity, Sprite value) => PurchaseImage.Sprite = value;

    public void OnStoreMenuPriceLabel(UiEntity entity, string value)
    {
        PurchasePrice.ShowPrice(value);
        FreeLook?.SceneObject.SetActive(entity.isStoreMenuFreeState);
    }

    public void OnStoreMenuButtonStateEvent(UiEntity entity, bool value)
    {
        var isClaimed = entity.isStoreMenuPurchasedState;
        Claimed.SceneObject.SetActive(isClaimed);
        PurchaseImage.SceneObject.SetActive(!isClaimed);
        PurchaseButton.Interactable = !isClaimed;
    }
}

public sealed class UiStoreMenuItemLandscapeView : UiStoreMenuItemView
{
    public UiStoreMenuItemBannerView BannerView { get; set; } = null!;

    /// <summary>Stays empty: a wide item tells its amounts in its banner and description.</summary>
    public Label Quantity { get; set; } = null!;

    public override Orientation Orientation => Orientation.Landscape;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        Quantity.Text = "";
        BannerView.Ctor(entity);
        return base.Init(context, entity);
    }
}

public sealed class UiStoreMenuItemPortraitView : UiStoreMenuItemView, IStoreMenuProductTypeListener
{
    public UiStoreMenuItemIconView IconView { get; set; } = null!;
    public Image Card { get; set; } = null!;

    /// <summary>Takes the place of the card's own picture when the item is a booster.</summary>
    public Sprite BoosterCard { get; set; } = null!;

    public override Orientation Orientation => Orientation.Portrait;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        IconView.Ctor(entity);
        entity.AddStoreMenuProductTypeListener(this);
        return base.Init(context, entity);
    }

    public override void OnStoreMenuTitle(UiEntity entity, string value) => base.OnStoreMenuTitle(entity, value.FirstWordAbove());

    public void OnStoreMenuProductType(UiEntity entity, GameItemData.Type value)
    {
        if (value == GameItemData.Type.Item) Card.Sprite = BoosterCard;
    }
}

/// <summary>The goods of a portrait item: a currency is its pack with the icon on the front and the amount below, all else its icon alone.</summary>
public sealed class UiStoreMenuItemIconView : Component, IStoreMenuIconListener, IStoreMenuQuantityLabelListener, IStoreMenuProductTypeListener
{
    public Image BgImage { get; set; } = null!;
    public Image IconImage { get; set; } = null!;

    /// <summary>Its parent is the plate that it stands on.</summary>
    public Label QuantityLabel { get; set; } = null!;

    /// <summary>An icon alone is enlarged and lifted by these, to fill the room of a pack.</summary>
    public float LoneIconScale { get; set; } = 1;
    public float LoneIconLift { get; set; }

    public void Ctor(UiEntity entity)
    {
        entity.AddStoreMenuIconListener(this);
        entity.AddStoreMenuQuantityLabelListener(this);
        entity.AddStoreMenuProductTypeListener(this);
    }

    public void OnStoreMenuIcon(UiEntity entity, Sprite? value, Sprite? pack)
    {
        IconImage.Sprite = value;
        BgImage.Sprite = pack;
        BgImage.Enabled = pack != null;
    }

    public void OnStoreMenuQuantityLabel(UiEntity entity, string value) => QuantityLabel.Text = value;

    public void OnStoreMenuProductType(UiEntity entity, GameItemData.Type value) => Setup(value == GameItemData.Type.Currency);

    public void Setup(bool isCurrency)
    {
        BgImage.SceneObject.SetActive(isCurrency);
        QuantityLabel.SceneObject.Parent!.SetActive(isCurrency);

        var icon = IconImage.RectTransform;
        icon.SizeDelta = isCurrency ? new(32, 32) : new(60, 70);
        icon.AnchoredPosition = new(0, isCurrency ? -10 : LoneIconLift);
        icon.LocalScale = new(isCurrency ? 1 : LoneIconScale);
    }
}

/// <summary>The goods of a landscape item: the starter pack with its decoration, or any other item's icon.</summary>
public sealed class UiStoreMenuItemBannerView : Component, IStoreMenuIconListener, IStoreMenuDescriptionListener
{
    public Image Banner { get; set; } = null!;
    public Image Icon { get; set; } = null!;
    public Label Description { get; set; } = null!;

    /// <summary>What only the starter pack shows: its ribbons and what it holds.</summary>
    public RectTransform[] OfferParts { get; set; } = [];

    public void Ctor(UiEntity entity)
    {
        entity.AddStoreMenuIconListener(this);
        entity.AddStoreMenuDescriptionListener(this);
    }

    public void OnStoreMenuDescription(UiEntity entity, string value) => Description.Text = value;

    // Every item has an icon, but not every one a banner.
    public void OnStoreMenuIcon(UiEntity entity, Sprite? value, Sprite? pack)
    {
        var isStarterPack = entity.SellsStarterPack();
        Banner.Sprite = entity.hasStoreMenuBanner ? entity.storeMenuBanner.value : null;
        Banner.Enabled = entity.hasStoreMenuBanner;
        Icon.Sprite = pack ?? value;
        Icon.SceneObject.SetActive(!isStarterPack);
        foreach (var part in OfferParts) part.SceneObject.SetActive(isStarterPack);
    }
}

static class CardTexts
{
    /// <summary>On a card the first word of a title stands on a line of its own.</summary>
    public static string FirstWordAbove(this string title) => string.Join('\n', title.Split(' ', 2));

    /// <summary>A price in a currency begins with blanks and a tall icon, which would push it off the button's middle.</summary>
    public static void ShowPrice(this Label label, string price)
    {
        label.Text = price.Trim();
        label.RectTransform.Pivot = new(.5f, price.Contains("<sprite", StringComparison.Ordinal) ? .44f : .5f);
    }
}
