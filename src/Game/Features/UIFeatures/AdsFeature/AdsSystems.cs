/*
 * Decides whether an advertisement follows a battle, by means of a UI entity that is created at
 * initialization if the config allows it. Leaving a victory or defeat marks it with a show
 * request, which is passed on to monetization only if no cooldown runs and the entity no longer
 * waits for a stage. A cooldown starts with that request and again when an advertisement closes;
 * it counts down and ends through a reset request.
 */
using Game.Runtime.Configs;
using Game.Runtime.Core;
using Game.Runtime.Features.MetaFeatures.IslandFeature;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.AdsFeature;

/// <summary>Now and then an advertisement when the player leaves the result of a battle.</summary>
public sealed class AdsSystems : Feature
{
    /// <summary>
    /// Whoever sets a request stands before whoever serves it, and the cleanup comes last. The
    /// cooldown is removed only after both show systems have run, so in the frame in which it runs
    /// out no advertisement is asked for.
    /// </summary>
    public AdsSystems(Contexts contexts)
    {
        Add(new InitializeSystem(contexts));
        Add(new OpenAdsSystem(contexts));
        Add(new SetCooldownOnAdsShowedSystem(contexts));
        Add(new CooldownSystem(contexts));
        Add(new ShowAdsOnGameEndSystem(contexts));
        Add(new SelfShowAdsSystem(contexts));
        Add(new SelfResetCooldownSystem(contexts));
        Add(new CleanupRequestsSystem(contexts));
    }
}

/// <summary>
/// With a null config or disabled advertisements no entity is made, and the other systems find
/// nothing to work on.
/// </summary>
public sealed class InitializeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> starting = contexts.appState.GetStarting(AppStateMatcher.AppStateInitialize);

    public void Execute()
    {
        if (starting.IsEmpty || RootConfig.Instance.adsConfig is not { AdsEnabled: true } config) return;
        var ads = contexts.ui.CreateEntity();
        ads.isAds = true;
        ads.AddAdsPlacementId(config.GameEndAdsType);
        ads.AddAdsCooldownTime(config.AdsTimer);
        // The stage id is a lock: as long as the entity has it, SelfShowAdsSystem passes it over.
        ads.AddIslandStageMetaId(MetaIslandFeatureExtensions.GetIslandStageMetaId(config.ProvinceId, config.IslandId, config.IslandStageId));
    }
}

/// <summary>Spares beginners: there are no advertisements after battles before a certain stage is reached.</summary>
public sealed class OpenAdsSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> reached = contexts.meta.AllOf(
        MetaMatcher.IslandStage, MetaMatcher.IslandHeadStateEvent, MetaMatcher.IslandStageMetaId);
    readonly IGroup<UiEntity> waiting = contexts.ui.AllOf(Ads, IslandStageMetaId);

    public void Execute()
    {
        // Stage ids are compared as numbers: if 120 is awaited, 119 changes nothing, while 120 or
        // 125 removes the lock.
        foreach (var stage in reached)
            foreach (var ads in waiting)
                if (stage.islandStageMetaId.value >= ads.islandStageMetaId.value) ads.RemoveIslandStageMetaId();
    }
}

/// <summary>Starts the cooldown after any advertisement.</summary>
public sealed class SetCooldownOnAdsShowedSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MonetizationEntity> closed = contexts.monetization.AllOf(
        MonetizationMatcher.MonetizationAdsPlacement, MonetizationMatcher.MonetizationAdsClosedStateEvent);
    readonly IGroup<UiEntity> all = contexts.ui.AllOf(Ads, AdsCooldownTime);

    public void Execute()
    {
        if (closed.IsEmpty) return;
        // Replace also works on a cooldown that is already running and sets it back to its full
        // length.
        foreach (var ads in all) ads.ReplaceAdsCooldown(ads.adsCooldownTime.value);
    }
}

public sealed class CooldownSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> cooling = contexts.ui.AllOf(Ads, AdsCooldown);

    public void Execute()
    {
        foreach (var ads in cooling)
        {
            // Unscaled time runs on when the game's time scale is 0. The value is changed in
            // place, so the group reports no change each frame.
            ads.adsCooldown.value -= Time.unscaledDeltaTime;
            // With 0.01 left, a frame of 0.016 gives -0.006 and sets the request; exactly 0 is
            // enough, too.
            if (ads.adsCooldown.value <= 0) ads.isRequestSelfAdsResetCooldown = true;
        }
    }
}

/// <summary>Asks for an advertisement after each battle, but never between a victory and the news that it brings.</summary>
public sealed class ShowAdsOnGameEndSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> left = contexts.appState.GetEnding(AppStateMatcher.AppStateVictory, AppStateMatcher.AppStateDefeat);
    /// <summary>
    /// During a cooldown no request is set at all, so a battle that ends then is not made up for
    /// later.
    /// </summary>
    readonly IGroup<UiEntity> idle = contexts.ui.GetGroup(AllOf(Ads).NoneOf(AdsCooldown));
    readonly IGroup<MetaEntity> news = contexts.meta.ContentToReceive;

    public void Execute()
    {
        // With content to receive, the chance is dropped, not postponed.
        if (left.IsEmpty || !news.IsEmpty) return;
        foreach (var ads in idle) ads.isRequestSelfAdsShow = true;
    }
}

public sealed class SelfShowAdsSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// The request alone is not enough: a running cooldown or a stage not yet reached blocks it.
    /// </summary>
    readonly IGroup<UiEntity> asked = contexts.ui.GetGroup(
        AllOf(Ads, AdsCooldownTime, AdsPlacementId, RequestSelfAdsShow)
            .NoneOf(AdsCooldown, IslandStageMetaId));

    public void Execute()
    {
        foreach (var ads in asked)
        {
            // The cooldown starts with the request, so a second one is blocked even before this
            // advertisement has closed. The closing then starts it afresh.
            ads.AddAdsCooldown(ads.adsCooldownTime.value);
            contexts.monetization.CreateEntity().AddRequestMonetizationAdsShow(ads.adsPlacementId.value);
        }
    }
}

public sealed class SelfResetCooldownSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// The cooldown's value is not looked at here; the request from CooldownSystem decides.
    /// </summary>
    readonly IGroup<UiEntity> cooled = contexts.ui.AllOf(Ads, AdsCooldown, RequestSelfAdsResetCooldown);

    public void Execute()
    {
        foreach (var ads in cooled) ads.RemoveAdsCooldown();
    }
}

/// <summary>
/// A show request that was blocked goes as well, so it can't take effect once the cooldown is over.
/// </summary>
public sealed class CleanupRequestsSystem(Contexts contexts) : ClearComponentsSystem<UiEntity>(contexts.ui,
    [RequestSelfAdsShow, RequestSelfAdsResetCooldown]);
