/*
 * Sets the running order of the advertisement systems and creates the entities they work on. At
 * start-up InitializeSystem makes a unit for each of the two types and a placement for each id
 * listed under that type. The other systems find these by type and change their state components,
 * while EventCleanupSystem removes the matching events at the start of each run.
 */
using GameMonetization.Runtime;
using static MonetizationMatcher;

namespace Game.Runtime.Features.MonetizationFeature.Advertisement;

/// <summary>Keeps one advertisement of each type at hand and shows it where a screen asks.</summary>
public sealed class AdvertisementSubSystem : Ecs.Systems
{
    public AdvertisementSubSystem(Contexts contexts)
    {
        Add(new EventCleanupSystem(contexts));
        // Stands before the systems that raise its flags, which puts the service call in the next
        // frame.
        Add(new TryLoadAndShowSystem(contexts));
        // Units must exist before InitializeLoadAdsSystem asks them to load.
        Add(new InitializeSystem(contexts));
        Add(new InitializeLoadAdsSystem(contexts));
        // Clearing the rewarded state first lets the closing wait start in the same frame.
        Add(new RewardClaimedSystem(contexts));
        Add(new RewardWaitingTimeSystem(contexts));
        Add(new AdLoadSystem(contexts));
        Add(new AdShowSystem(contexts));
        Add(new ResponseAdLoadedSystem(contexts));
        Add(new ResponseAdLoadedFailedSystem(contexts));
        Add(new ResponseAdDisplayFailedSystem(contexts));
        // Must precede the close: if both responses arrive in one frame, the close would otherwise
        // miss the reward.
        Add(new ResponseAdRewardedSystem(contexts));
        Add(new ResponseAdClosedSystem(contexts));
        Add(new AdsDisabledSystem(contexts));
    }
}

public sealed class EventCleanupSystem(Contexts contexts) : ClearComponentsSystem<MonetizationEntity>(contexts.monetization,
[
    MonetizationAdsLoadingStateEvent, MonetizationAdsReadyStateEvent,
    MonetizationAdsShowStateEvent, MonetizationAdsRewardedStateEvent,
    MonetizationAdsClosedStateEvent, MonetizationAdsDisabledStateEvent,
]);

public sealed class InitializeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MonetizationEntity> starting = contexts.monetization.AllOf(Monetization, MonetizationInitializeStartEvent);

    public void Execute()
    {
        foreach (var _ in starting)
        {
            Create(AdsUnitType.Rewarded);
            Create(AdsUnitType.Interstitial);
        }
    }

    void Create(AdsUnitType type)
    {
        var unit = contexts.monetization.CreateEntity().SetAdsType(type);
        unit.isMonetizationAdsUnit = true;
        // AdLoadSystem and RetryLater read this count without checking that it exists.
        unit.AddMonetizationAdsLoadingAttempt(0);
        // The enum's number is the key under which the table lists placements of this type.
        LocalDataBase.TryGetIds(Table.Placement, (int)type, out var placements);
        foreach (var id in placements) contexts.monetization.CreateEntity().SetAdsType(type).AddMonetizationAdsPlacement(id);
    }
}

public sealed class AdsDisabledSystem(Contexts contexts) : RequestSystem<MonetizationEntity>(contexts.monetization, RequestMonetizationDisable)
{
    /// <summary>
    /// Leaves out what is disabled already, so a repeated request raises no second event.
    /// </summary>
    readonly IGroup<MonetizationEntity> enabled = contexts.monetization.GetGroup(
        AnyOf(MonetizationAdsUnit, MonetizationAdsPlacement)
            .NoneOf(MonetizationAdsDisabledState));

    protected override void Serve(MonetizationEntity request)
    {
        foreach (var advertisement in enabled)
            advertisement.isMonetizationAdsDisabledStateEvent = advertisement.isMonetizationAdsDisabledState = true;
    }
}
