using Game.Runtime.Features.MonetizationFeature.Advertisement.Systems;

namespace Game.Runtime.Features.MonetizationFeature.Advertisement;

/// <summary>Keeps one advertisement of each type at hand and shows it where a screen asks.</summary>
public sealed class AdvertisementSubSystem : Ecs.Systems
{
    public AdvertisementSubSystem(Contexts contexts)
    {
        Add(new EventCleanupSystem(contexts));
        Add(new TryLoadAndShowSystem(contexts));
        Add(new InitializeSystem(contexts));
        Add(new InitializeLoadAdsSystem(contexts));
        Add(new RewardClaimedSystem(contexts));
        Add(new RewardWaitingTimeSystem(contexts));
        Add(new AdLoadSystem(contexts));
        Add(new AdShowSystem(contexts));
        Add(new ResponseAdLoadedSystem(contexts));
        Add(new ResponseAdFailedSystem(contexts));
        Add(new ResponseAdRewardedSystem(contexts));
        Add(new ResponseAdClosedSystem(contexts));
        Add(new AdsDisabledSystem(contexts));
    }
}
