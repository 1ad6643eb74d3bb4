/*
 * Passes a show request on to monetization with the entity's placement id, unless a cooldown runs
 * or a stage is still awaited.
 */
namespace Game.Runtime.Features.UIFeatures.AdsFeature.Systems;

public sealed class SelfShowAdsSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> asked = contexts.ui.GetGroup(
        UiMatcher.AllOf(UiMatcher.Ads, UiMatcher.AdsCooldownTime, UiMatcher.AdsPlacementId, UiMatcher.RequestSelfAdsShow)
            .NoneOf(UiMatcher.AdsCooldown, UiMatcher.IslandStageMetaId));

    public void Execute()
    {
        foreach (var ads in asked.GetEntities())
        {
            // Started at once, so further requests are blocked while the advertisement is still
            // open.
            ads.AddAdsCooldown(ads.adsCooldownTime.value);
            contexts.monetization.CreateEntity().AddRequestMonetizationAdsShow(ads.adsPlacementId.value);
        }
    }
}
