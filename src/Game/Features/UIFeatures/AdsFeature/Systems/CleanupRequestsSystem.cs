namespace Game.Runtime.Features.UIFeatures.AdsFeature.Systems;

public sealed class CleanupRequestsSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> asked = contexts.ui.GetGroup(
        UiMatcher.AllOf(UiMatcher.Ads).AnyOf(UiMatcher.RequestSelfAdsShow, UiMatcher.RequestSelfAdsResetCooldown));

    public void Execute()
    {
        foreach (var ads in asked.GetEntities())
            ads.isRequestSelfAdsShow = ads.isRequestSelfAdsResetCooldown = false;
    }
}
