/*
 * Creates the entity with the settings for advertisements after battles when the initialize state
 * starts, unless the config is null or has them disabled.
 */
using Game.Runtime.Configs;
using Game.Runtime.Features.MetaFeatures.IslandFeature;

namespace Game.Runtime.Features.UIFeatures.AdsFeature.Systems;

public sealed class InitializeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> starting = contexts.appState.GetStarting(AppStateMatcher.AppStateInitialize);

    public void Execute()
    {
        if (starting.count == 0 || RootConfig.Instance.adsConfig is not { AdsEnabled: true } config) return;
        var ads = contexts.ui.CreateEntity();
        ads.isAds = true;
        ads.AddAdsPlacementId(config.GameEndAdsType);
        ads.AddAdsCooldownTime(config.AdsTimer);
        // Holds advertisements back until a stage with at least this id is reached.
        ads.AddIslandStageMetaId(MetaIslandFeatureExtensions.GetIslandStageMetaId(config.ProvinceId, config.IslandId, config.IslandStageId));
    }
}
