/*
 * Sets up the canvas of the navigation menu. Init marks its entity, hands over the content and the
 * measures of the options, then links each option and gives it its role flags. The link comes
 * first in the loop, because the option's own Init supplies the index that the roles are read
 * from.
 */
using Engine;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures.NavigationMenuFeature;

public sealed class UiNavigationMenuView : UiCanvasView
{
    const int StoreIndex = 0, SquadUpgradeIndex = 1, MapIndex = 2;

    /// <summary>The parent of the options and of nothing else: an option's place in it gives its role.</summary>
    public RectTransform Content { get; set; } = null!;
    public UiNavigationMenuOptionView[] Options { get; set; } = [];

    /// <summary>Counted from 1.</summary>
    public int DefaultOption { get; set; } = 3;
    public float Padding { get; set; } = 4;
    public float Spacing { get; set; } = 2;
    public float SelectedWidth { get; set; } = 120;
    public float NormalWidth { get; set; } = 64;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isNavigationMenu = true;
        entity.AddContentRectTransform(Content);
        entity.AddNavigationMenuRectData(Options.Length, Padding, Spacing, SelectedWidth, NormalWidth);
        foreach (var view in Options)
        {
            var option = view.Ctor(context);
            var index = option.index.value;
            // The index counts from 0, hence the 1 added: with DefaultOption at 3, index 2 is the
            // default, which is also the map.
            option.isNavigationMenuOptionDefault = index + 1 == DefaultOption;
            option.isNavigationMenuOptionStore = index == StoreIndex;
            option.isNavigationMenuOptionSquadUpgradeMenu = index == SquadUpgradeIndex;
            option.isNavigationMenuOptionMap = index == MapIndex;
        }
        return entity;
    }
}
