using System.Globalization;
using Engine;
using Game.Runtime.Data;

namespace Game.Runtime.Features.UIFeatures.StoreMenuFeature;

public static class StoreMenuFeatureExtensions
{
    public const int MinStoreMenuGroupMetaId = 1000;
    public const int MinStoreMenuItemMetaId = 100000;

    /// <summary>Ids stay unique up to this many groups in a category, and items in a group.</summary>
    public const int MostSiblings = 100;

    public static string StarterPackProductId => GameMonetization.Runtime.LocalDataBase.GetStarterPack();

    // Ids are positions among the entries that were built. They key the saved state of offers.
    public static int GetStoreMenuGroupMetaId(int category, int group) => MinStoreMenuGroupMetaId + category * MostSiblings + group;

    public static int GetStoreMenuItemMetaId(int category, int group, int item) =>
        MinStoreMenuItemMetaId + (category * MostSiblings + group) * MostSiblings + item;

    public static void CopyGridLayoutGroupValues(GridLayoutGroup target, GridLayoutGroup template)
    {
        target.Padding = template.Padding;
        target.CellSize = template.CellSize;
        target.Spacing = template.Spacing;
        target.StartCorner = template.StartCorner;
        target.StartAxis = template.StartAxis;
        target.Alignment = template.Alignment;
        target.Constraint = template.Constraint;
        target.ConstraintCount = template.ConstraintCount;
    }

    /// <summary>An amount with its thousands grouped.</summary>
    public static string FormatAmount(int amount) => amount.ToString("N0", CultureInfo.InvariantCulture);

    /// <summary>For a store item, or the purchase popup's copy of one.</summary>
    public static bool SellsStarterPack(this UiEntity item) =>
        item.storeMenuProductType.value == GameItemData.Type.Special && item.storeMenuCost.id == StarterPackProductId;

    public static bool IsInGroup(this UiEntity item, UiEntity group) =>
        item.storeMenuCategoryIndex.value == group.storeMenuCategoryIndex.value && item.storeMenuGroupIndex.value == group.index.value;

    /// <summary>For a group or an item; a tab stands for its category.</summary>
    public static bool IsInCategory(this UiEntity element, UiEntity category) => element.storeMenuCategoryIndex.value == category.index.value;

    /// <summary>The first item that is paid for with this wallet, product or placement.</summary>
    public static UiEntity? FindByCost(this IGroup<UiEntity> items, string costId)
    {
        foreach (var item in items)
            if (item.storeMenuCost.id == costId) return item;
        return null;
    }

    public static UiEntity? FindByStoreId(this IGroup<UiEntity> elements, int id)
    {
        foreach (var element in elements)
            if (element.storeMenuMetaId.value == id) return element;
        return null;
    }
}
