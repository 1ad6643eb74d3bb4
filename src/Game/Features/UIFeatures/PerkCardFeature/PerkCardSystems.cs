using Game.Runtime.Configs;
using Game.Runtime.Core;
using Game.Runtime.Features.MetaFeatures.IslandFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.PerkCardFeature;

/// <summary>
/// Some battles begin with an offer of perk cards, and stand still until one is taken. The offer can be renewed for a price or for
/// an advertisement, or taken whole for an advertisement.
/// </summary>
public sealed class PerkCardSystems : Feature
{
    public PerkCardSystems(Contexts contexts)
    {
        var offer = new PerkOffer(contexts);
        Add(new DisplayEventsCleanupSystem(contexts, PerkCardPanel));
        Add(new DisplaySystem(contexts));
        Add(new GeneratePerksSystem(contexts, offer));
        Add(new RerollPerksSystem(contexts, offer));
        Add(new TakeAllPerksSystem(contexts, offer));
        Add(new ApplySelectedPerkSystem(contexts, offer));
        Add(new WithdrawOfferSystem(contexts, offer));
        Add(new OnAdsUpdateStateSystem(contexts));
        Add(new StartPaymentSystem(contexts, offer));
        Add(new RequestCleanupSystem(contexts));
        Add(new PaymentResponseSystem(contexts));
    }
}

public sealed class DisplaySystem(Contexts contexts) : DisplayOnRequestSystem(contexts, PerkCardPanel, RequestPerkCardPanelShow, RequestPerkCardPanelHide)
{
    protected override void OnSwitched(UiEntity panel) => Time.SetPause(panel.isOpenedState, TimeType.Game);
}

/// <summary>Makes the offer: on Legacy always, on Normal from the configured stage on.</summary>
public sealed class GeneratePerksSystem(Contexts contexts, PerkOffer offer) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> starting = contexts.appState.GetStarting(AppStateMatcher.AppStateGame);
    readonly IGroup<MetaEntity> played = contexts.meta.AllOf(
        MetaMatcher.IslandCurrentState, MetaMatcher.IslandStageMetaId, MetaMatcher.IslandStageDifficulty, MetaMatcher.IslandStageCompleteStars);

    public void Execute()
    {
        if (!starting.IsEmpty && played.First is { } difficulty && OffersPerks(difficulty)) offer.Begin();
    }

    static bool OffersPerks(MetaEntity difficulty)
    {
        var config = RootConfig.Instance.perkConfig;
        var firstStage = MetaIslandFeatureExtensions.GetIslandStageMetaId(config.ProvinceId, config.IslandId, config.IslandStageId);
        return (GlobalConstants.IslandStageDifficulty)difficulty.id.value switch
        {
            GlobalConstants.IslandStageDifficulty.Legacy => true,
            GlobalConstants.IslandStageDifficulty.Normal => difficulty.islandStageMetaId.value >= firstStage,
            _ => false,
        };
    }
}

public sealed class RerollPerksSystem(Contexts contexts, PerkOffer offer) : RequestSystem<UiEntity>(contexts.ui, RequestPerkCardReroll)
{
    protected override void Serve(UiEntity request) => offer.Reroll();
}

public sealed class TakeAllPerksSystem(Contexts contexts, PerkOffer offer) : RequestSystem<UiEntity>(contexts.ui, RequestPerkCardTakeAll)
{
    protected override void Serve(UiEntity request) => offer.TakeAll();
}

public sealed class ApplySelectedPerkSystem(Contexts contexts, PerkOffer offer)
    : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfSelectedAction, PerkCard)
{
    readonly IGroup<UiEntity> paying = contexts.ui.AllOf(PerkCardPanel, AwaitedSpend);

    protected override void Serve(UiEntity card)
    {
        // A pick now would close the panel on a reroll that is being paid for.
        if (paying.IsEmpty) offer.Take(card);
    }
}

/// <summary>An offer does not outlive its battle.</summary>
public sealed class WithdrawOfferSystem(Contexts contexts, PerkOffer offer) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> ending = contexts.appState.GetEnding(AppStateMatcher.AppStateGame);

    public void Execute()
    {
        if (!ending.IsEmpty) offer.End();
    }
}

/// <summary>Tells the panel whether its two advertisements can be shown.</summary>
public sealed class OnAdsUpdateStateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> panels = contexts.ui.AllOf(PerkCardPanel, PerkCardRerollCostTypeAdsReady, PerkCardTakeAllCostTypeAdsReady);

    public void Execute()
    {
        foreach (var panel in panels)
        {
            var canReroll = IsReady(panel.perkCardRerollCostTypeAds.placementId);
            if (canReroll != panel.perkCardRerollCostTypeAdsReady.value) panel.ReplacePerkCardRerollCostTypeAdsReady(canReroll);
            var canTakeAll = IsReady(panel.perkCardTakeAllCostTypeAds.placementId);
            if (canTakeAll != panel.perkCardTakeAllCostTypeAdsReady.value) panel.ReplacePerkCardTakeAllCostTypeAdsReady(canTakeAll);
        }
    }

    bool IsReady(string placementId) => contexts.monetization.FindPlacement(placementId) is { isMonetizationAdsReadyState: true };
}

/// <summary>Starts what one of the three buttons asks for. The panel pays for one thing at a time.</summary>
public sealed class StartPaymentSystem(Contexts contexts, PerkOffer offer) : IExecuteSystem
{
    readonly IGroup<UiEntity> asking = contexts.ui.GetGroup(AllOf(PerkCardPanel)
        .AnyOf(RequestSelfPerkCardRerollByAds, RequestSelfPerkCardTakeAllByAds, RequestSelfPerkCardRerollByPaid)
        .NoneOf(PerkCardBlockedActions));

    public void Execute()
    {
        if (asking.First is not { } panel || !offer.IsStanding) return;
        if (panel.isRequestSelfPerkCardRerollByAds && offer.CanReroll)
            panel.WatchAdvertisement(contexts, panel.perkCardRerollCostTypeAds.placementId);
        else if (panel.isRequestSelfPerkCardTakeAllByAds)
            panel.WatchAdvertisement(contexts, panel.perkCardTakeAllCostTypeAds.placementId);
        else if (panel.isRequestSelfPerkCardRerollByPaid && offer.CanReroll)
            panel.Spend(contexts, panel.perkCardRerollCostTypePaid.currencyId, panel.perkCardRerollCostTypePaid.price);
        else
            return;
        panel.isPerkCardBlockedActions = true;
    }
}

public sealed class RequestCleanupSystem(Contexts contexts) : ClearComponentsSystem<UiEntity>(contexts.ui,
    [RequestSelfPerkCardRerollByAds, RequestSelfPerkCardTakeAllByAds, RequestSelfPerkCardRerollByPaid]);

/// <summary>Every answer frees the buttons again; a payment also brings what it was for.</summary>
public sealed class PaymentResponseSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> waiting = contexts.ui.AllOf(PerkCardPanel, PerkCardBlockedActions);

    public void Execute()
    {
        if (waiting.First is not { } panel) return;
        var placement = panel.hasAwaitedAdvertisement ? panel.awaitedAdvertisement.placement : null;
        var answer = panel.hasAwaitedSpend ? panel.TakeSpendAnswer() : panel.TakeAdvertisementAnswer();
        if (answer == PaymentAnswer.None) return;
        panel.isPerkCardBlockedActions = false;
        if (answer != PaymentAnswer.Paid) return;

        var isReroll = placement == null || placement.monetizationAdsPlacement.value == panel.perkCardRerollCostTypeAds.placementId;
        if (isReroll) contexts.ui.CreateEntity().isRequestPerkCardReroll = true;
        else contexts.ui.CreateEntity().isRequestPerkCardTakeAll = true;
    }
}
