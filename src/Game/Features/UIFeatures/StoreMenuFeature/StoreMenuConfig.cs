using System.Numerics;
using Engine;
using Game.Runtime.Data;
using GameMonetization.Runtime;
using Ids = Game.Runtime.Data.LocalDataBase;

namespace Game.Runtime.Features.UIFeatures.StoreMenuFeature;

public enum Orientation { Landscape, Portrait }

/// <summary>The store's catalogue, and the templates that its screen is built from.</summary>
public sealed class StoreMenuConfig : ConfigurationAsset, IValidated
{
    public StoreMenuCategoryConfig[] categories = [];
    [Required] public StarterPackData starterPack = new();

    [Required] public Template<UiStoreMenuTabsItemView> tabsItemTemplate = null!;
    [Required] public Template<UiStoreMenuCategoryView> categoryTemplate = null!;
    [Required] public Template<UiStoreMenuGroupView> groupTemplate = null!;
    public Template<UiStoreMenuItemView>[] itemTemplates = [];
    public Template<UiStoreMenuGridLayoutGroupTemplateView>[] gridLayoutTemplates = [];

    // Only y is read of these three.
    public Vector2 categoryYOffset = new(0, 8);
    public Vector2 groupYOffset = new(0, 8);

    /// <summary>A category's tab is marked once the category begins less than this far below the top of the list.</summary>
    public Vector2 scrollYOffset = new(0, 128);

    [Required] public Sprite btnFreeImage = null!;
    [Required] public Sprite btnAdsImage = null!;
    [Required] public Sprite btnPaidImage = null!;

    public Template<UiStoreMenuItemView>? GetItemTemplate(Orientation orientation) =>
        Array.Find(itemTemplates, template => template.Prototype.Orientation == orientation);

    public GridLayoutGroup? GetGridLayout(Orientation orientation) =>
        Array.Find(gridLayoutTemplates, template => template.Prototype.orientation == orientation)?.Prototype.gridLayoutGroup;

    /// <summary>The real-money products on sale.</summary>
    public IEnumerable<string> ProductIds =>
        from category in categories
        where category.enabled
        from shelf in category.groups
        where shelf.enabled
        from item in shelf.items
        where item.enabled && item.costData.type == StoreMenuCostData.Type.Paid
        select item.costData.productId;

    // A payment names only its product, so the product has to say what was bought.
    public void Validate(AssetReport report)
    {
        foreach (var (id, sellers) in ProductIds.CountBy(static id => id))
            report.Expect(sellers == 1, $"only one item may sell \"{id}\"", nameof(categories));
    }
}

/// <summary>What the starter pack brings, once for each profile.</summary>
public sealed class StarterPackData
{
    [Range(0)] public int pearls = 3000;
    [Range(0)] public int coins = 1000;
    [Count(3, 3)] public StoreMenuProductData[] gifts = [];
}

public sealed class StoreMenuCategoryConfig : ConfigurationAsset
{
    public bool enabled = true;
    [Required] public string title = "";
    public string description = "";
    [Count(0, StoreMenuFeatureExtensions.MostSiblings)] public StoreMenuGroupConfig[] groups = [];
}

public sealed class StoreMenuGroupConfig : ConfigurationAsset
{
    public bool enabled = true;
    public string title = "";
    public string description = "";
    public StoreMenuOfferData offerData = new();
    [Count(0, StoreMenuFeatureExtensions.MostSiblings)] public StoreMenuItemConfig[] items = [];
}

public sealed class StoreMenuItemConfig : ConfigurationAsset, IValidated
{
    public bool enabled = true;

    // Left empty, these two are the game item's own.
    public string title = "";
    public string description = "";

    /// <summary>The heap, sack or chest behind a currency's icon.</summary>
    public Sprite? pack;
    public StoreMenuCostData costData = new();
    public StoreMenuProductData productData = new();

    public void Validate(AssetReport report)
    {
        var (costId, item) = (costData.GetMetaId(), productData.gameItem);
        report.Expect(costId.Length > 0, "expected a price, a product or a placement, as its type says", nameof(costData));
        report.Expect(costId != item.MetaId, "an item may not give the currency that it costs", nameof(productData));

        var isStarterPack = item.MetaId == Ids.GetSpecial1Id();
        var isGranted = isStarterPack || item.type is GameItemData.Type.Currency or GameItemData.Type.Item;
        report.Expect(isGranted, "only currencies, boosters and the starter pack can be handed over", nameof(productData));
        report.Expect(isStarterPack == (costId == StoreMenuFeatureExtensions.StarterPackProductId),
            "the starter pack and its product belong together", nameof(costData));
    }
}

public sealed class StoreMenuOfferData
{
    public enum Type { Permanent, Limited, Refreshable }

    public Type type;

    /// <summary>Not read: a limited offer always runs for a week.</summary>
    public TimeData time;
    public Orientation orientation;

    /// <summary>The text of the info popup.</summary>
    public string info = "";

    public void TypeToComponent(UiEntity entity)
    {
        entity.isStoreMenuOfferPermanent = type == Type.Permanent;
        entity.isStoreMenuOfferLimited = type == Type.Limited;
        entity.isStoreMenuOfferRefreshable = type == Type.Refreshable;
    }

    public void OrientationToComponent(UiEntity entity)
    {
        entity.isStoreMenuOrientationLandscape = orientation == Orientation.Landscape;
        entity.isStoreMenuOrientationPortrait = orientation == Orientation.Portrait;
    }
}

public sealed class StoreMenuCostData
{
    public enum Type { Undefined, Currency, Paid, Ads }

    public Type type;
    [ProductId] public string productId = "";
    [PlacementId] public string placementId = "";
    public Price price;

    /// <summary>In a refreshable group the item can be taken once for nothing after each refresh.</summary>
    public bool firstIsFree;

    public void TypeToComponent(UiEntity entity)
    {
        entity.isStoreMenuCostTypeCurrency = type == Type.Currency;
        entity.isStoreMenuCostTypePaid = type == Type.Paid;
        entity.isStoreMenuCostTypeAds = type == Type.Ads;
    }

    /// <summary>The id of the wallet, product or placement that pays.</summary>
    public string GetMetaId() => type switch
    {
        Type.Currency => price.walletId ?? "",
        Type.Paid => productId,
        Type.Ads => placementId,
        _ => "",
    };
}

public sealed class StoreMenuProductData
{
    public GameItemData gameItem = new();
    [Range(1)] public int quantity = 1;
}
