/*
 * Gives the game one shared entry to its configuration. The first read of Instance runs Load with
 * the current assets and keeps the result, so later reads get the same object until another is
 * assigned. Load registers the island maps and then loads the root asset, whose fields lead on to
 * the configs of the features. Validate adds the checks that need more than one of those configs
 * at once.
 */
using Engine;
using Game.Runtime.Configs.Units;
using Game.Runtime.Core;
using Game.Runtime.Data;
using Game.Runtime.Features.GameFeatures.BuildingFeature;
using Game.Runtime.Features.GameFeatures.PerkFeature;
using Game.Runtime.Features.MetaFeatures.BattleEnergyFeature;
using Game.Runtime.Features.MetaFeatures.ConsumablesFeature;
using Game.Runtime.Features.UIFeatures.NotificationWidgetFeature;
using Game.Runtime.Features.UIFeatures.PromotionMenuFeature;
using Game.Runtime.Features.UIFeatures.SquadsMenuFeature;
using Game.Runtime.Features.UIFeatures.StoreMenuFeature;
using Game.Runtime.Features.UIFeatures.TutorialFeature;
using Game.Runtime.IslandPackage;

namespace Game.Runtime.Configs;

/// <summary>The root of all tuning: every feature reaches its configuration through one of these fields.</summary>
public sealed class RootConfig : ConfigurationAsset, IValidated
{
    static RootConfig? instance;

    /// <summary>Loaded on first use. Tests may put their own in its place.</summary>
    public static RootConfig Instance
    {
        // Assets.Current is read only when no instance is held, so it has to be in place before
        // the first read.
        get => instance ??= Load(Assets.Current, ContentFolder.Root);
        set => instance = value;
    }

    /// <param name="content">The folder in which the assets lie beside the islands.</param>
    public static RootConfig Load(Assets assets, string content)
    {
        // The maps go in before the root is loaded, so that they are already among the assets
        // while its references are resolved.
        IslandMaps.AddTo(assets, content);
        return assets.Load<RootConfig>("RootConfig");
    }

    /// <summary>
    /// Here and below, null! only quiets the compiler: a root made by hand has null in these fields
    /// until they are set.
    /// </summary>
    [Required] public GameSettings gameSettings = null!;
    [Required] public TimeControlConfig timeControlConfig = null!;
    [Required] public GameItemDataBaseConfig gameItemDataBaseConfig = null!;
    [Required] public IslandsBundleConfig islandsBundleConfig = null!;
    [Required] public UserContentConfig userContentConfig = null!;
    [Required] public UnitsBundleConfig unitsBundleConfig = null!;
    [Required] public BuildingsConfig buildingsConfig = null!;
    [Required] public NotificationConfig notificationConfig = null!;
    [Required] public SquadsMenuConfig squadsMenuConfig = null!;
    [Required] public PerkConfig perkConfig = null!;
    [Required] public AdsConfig adsConfig = null!;
    [Required] public UIConfig uiConfig = null!;
    [Required] public ConsumablesBundleConfig consumablesBundleConfig = null!;
    [Required] public StoreMenuConfig storeMenuConfig = null!;
    [Required] public PromotionMenuConfig promotionConfig = null!;
    [Required] public BattleEnergyConfig battleEnergyConfig = null!;
    [Required] public MetaConfig metaConfig = null!;
    [Required] public GlobalTutorialConfig globalTutorialConfig = null!;

    public void Validate(AssetReport report)
    {
        CampaignRules.Check(this);
        // The prices are checked from here because the menu's config needs the units' config for
        // it.
        squadsMenuConfig.CheckPrices(unitsBundleConfig);
    }
}
