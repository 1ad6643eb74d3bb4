/*
 * Takes both requests off the advertisement entities, whether they were served or not.
 */
namespace Game.Runtime.Features.UIFeatures.AdsFeature.Systems;

public sealed class CleanupRequestsSystem(Contexts contexts) : TakeBackSystem<UiEntity>(contexts.ui,
    [UiMatcher.RequestSelfAdsShow, UiMatcher.RequestSelfAdsResetCooldown]);
