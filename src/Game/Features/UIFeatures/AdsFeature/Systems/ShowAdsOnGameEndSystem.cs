/*
 * Sets a show request when a victory or defeat state ends. Entities with a cooldown are left out,
 * so that battle is not made up for later.
 */
namespace Game.Runtime.Features.UIFeatures.AdsFeature.Systems;

public sealed class ShowAdsOnGameEndSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> left = contexts.appState.GetEnding(AppStateMatcher.AppStateVictory, AppStateMatcher.AppStateDefeat);
    readonly IGroup<UiEntity> idle = contexts.ui.GetGroup(UiMatcher.AllOf(UiMatcher.Ads).NoneOf(UiMatcher.AdsCooldown));

    public void Execute()
    {
        if (left.count == 0) return;
        foreach (var ads in idle.GetEntities()) ads.isRequestSelfAdsShow = true;
    }
}
