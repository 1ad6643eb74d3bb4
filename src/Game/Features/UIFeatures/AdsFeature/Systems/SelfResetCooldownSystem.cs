/*
 * Ends a cooldown by removing its component, but only where a reset is requested; the remaining
 * time is not looked at.
 */
namespace Game.Runtime.Features.UIFeatures.AdsFeature.Systems;

public sealed class SelfResetCooldownSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> cooled = contexts.ui.GetGroup(UiMatcher.AllOf(UiMatcher.Ads, UiMatcher.AdsCooldown, UiMatcher.RequestSelfAdsResetCooldown));

    public void Execute()
    {
        foreach (var ads in cooled.GetEntities()) ads.RemoveAdsCooldown();
    }
}
