/*
 * Puts the full cooldown on the advertisement entities when a placement has the closed event,
 * whichever placement it is.
 */
namespace Game.Runtime.Features.UIFeatures.AdsFeature.Systems;

/// <summary>Whoever has just watched any advertisement is left alone for a while.</summary>
public sealed class SetCooldownOnAdsShowedSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MonetizationEntity> closed = contexts.monetization.GetGroup(
        MonetizationMatcher.AllOf(MonetizationMatcher.MonetizationAdsPlacement, MonetizationMatcher.MonetizationAdsClosedStateEvent));
    readonly IGroup<UiEntity> all = contexts.ui.GetGroup(UiMatcher.AllOf(UiMatcher.Ads, UiMatcher.AdsCooldownTime));

    public void Execute()
    {
        if (closed.count == 0) return;
        // Replace also works where a cooldown is already running, and starts it afresh.
        foreach (var ads in all.GetEntities()) ads.ReplaceAdsCooldown(ads.adsCooldownTime.value);
    }
}
