/*
 * Counts cooldowns down in unscaled time, which runs on when the game's time scale is 0. At 0 or
 * below it requests a reset instead of removing the cooldown itself.
 */
using Game.Runtime.Core;

namespace Game.Runtime.Features.UIFeatures.AdsFeature.Systems;

public sealed class CooldownSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> cooling = contexts.ui.GetGroup(UiMatcher.AllOf(UiMatcher.Ads, UiMatcher.AdsCooldown));

    public void Execute()
    {
        foreach (var ads in cooling.GetEntities())
        {
            ads.adsCooldown.value -= Time.unscaledDeltaTime;
            if (ads.adsCooldown.value <= 0) ads.isRequestSelfAdsResetCooldown = true;
        }
    }
}
