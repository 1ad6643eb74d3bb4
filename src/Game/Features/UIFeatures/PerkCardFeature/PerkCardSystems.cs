/*
 * Runs the perk card offer from the start of a battle to the pick. GeneratePerksSystem begins the
 * offer, the reroll, take-all and pick systems change or end it, and they share the one PerkOffer
 * made here. Buttons that cost something take a longer way: a StartPaymentSystem blocks the panel
 * and starts the payment, then a response system reads the answer, lifts the block and, if paid,
 * creates the request that the reroll or take-all system serves on the next run.
 */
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
    /// <summary>
    /// The order matters. Rerolls come before picks, so that dealing new cards clears a tap meant
    /// for the old ones. Picks and the end of the battle come before the payments, so that an offer
    /// which has just ended is no longer paid for. The cleanup follows the three payment systems,
    /// which need the requests that it removes.
    /// </summary>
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
        Add(new RerollCostTypeAdsSystem(contexts, offer));
        Add(new TakeAllCostTypeAdsSystem(contexts, offer));
        Add(new RerollCostTypePaidSystem(contexts, offer));
        Add(new RequestCleanupSystem(contexts));
        Add(new AdsResponseSystem(contexts));
        Add(new PaidResponseSystem(contexts));
    }
}

public sealed class DisplaySystem(Contexts contexts) : DisplayOnRequestSystem(contexts, PerkCardPanel, RequestPerkCardPanelShow, RequestPerkCardPanelHide)
{
    /// <summary>
    /// Works beside the time scale of 0 that PerkOffer.Begin asks for; PerkOffer.End asks for its
    /// reset and for the panel to hide, and the battle needs both to move again.
    /// </summary>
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
        // Ids are compared by value, so later stages must have higher ones. The configured stage
        // itself is included: an id equal to firstStage gets the offer, the next lower one does
        // not.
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
    /// <summary>
    /// Counts only payments from the wallet; a panel that awaits just an advertisement is not in
    /// here, and cards can still be picked then.
    /// </summary>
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
            // Replaced on a change only, since a replacement of this event component calls the
            // panel's listener, which would then happen on every run.
            if (canReroll != panel.perkCardRerollCostTypeAdsReady.value) panel.ReplacePerkCardRerollCostTypeAdsReady(canReroll);
            var canTakeAll = IsReady(panel.perkCardTakeAllCostTypeAds.placementId);
            if (canTakeAll != panel.perkCardTakeAllCostTypeAdsReady.value) panel.ReplacePerkCardTakeAllCostTypeAdsReady(canTakeAll);
        }
    }

    /// <summary>
    /// A placement that is not found counts as not ready.
    /// </summary>
    bool IsReady(string placementId) => contexts.monetization.FindPlacement(placementId) is { isMonetizationAdsReadyState: true };
}

/// <summary>Starts the payment that one of the three buttons asks for. The panel pays for one thing at a time.</summary>
public abstract class StartPaymentSystem(Contexts contexts, Matcher<UiEntity> button, Func<bool> isOffered) : IExecuteSystem
{
    /// <summary>
    /// A blocked panel drops out of the group, so of two buttons tapped in one frame only the
    /// system that runs first starts its payment.
    /// </summary>
    readonly IGroup<UiEntity> asking = contexts.ui.GetGroup(AllOf(PerkCardPanel, button).NoneOf(PerkCardBlockedActions));

    public void Execute()
    {
        // The offer is checked now, before anything is blocked or paid: a reroll with 0 left ends
        // here.
        if (asking.First is not { } panel || !isOffered()) return;
        panel.isPerkCardBlockedActions = true;
        Pay(panel, contexts);
    }

    /// <summary>
    /// Must start something that AdsResponseSystem or PaidResponseSystem gets an answer to, because
    /// they lift the block.
    /// </summary>
    protected abstract void Pay(UiEntity panel, Contexts contexts);
}

public sealed class RerollCostTypeAdsSystem(Contexts contexts, PerkOffer offer)
    : StartPaymentSystem(contexts, RequestSelfPerkCardRerollByAds, () => offer.CanReroll)
{
    protected override void Pay(UiEntity panel, Contexts contexts) => panel.WatchAdvertisement(contexts, panel.perkCardRerollCostTypeAds.placementId);
}

/// <summary>
/// Asks for IsStanding alone: taking everything stays possible when 0 rerolls are left.
/// </summary>
public sealed class TakeAllCostTypeAdsSystem(Contexts contexts, PerkOffer offer)
    : StartPaymentSystem(contexts, RequestSelfPerkCardTakeAllByAds, () => offer.IsStanding)
{
    protected override void Pay(UiEntity panel, Contexts contexts) => panel.WatchAdvertisement(contexts, panel.perkCardTakeAllCostTypeAds.placementId);
}

public sealed class RerollCostTypePaidSystem(Contexts contexts, PerkOffer offer)
    : StartPaymentSystem(contexts, RequestSelfPerkCardRerollByPaid, () => offer.CanReroll)
{
    protected override void Pay(UiEntity panel, Contexts contexts) =>
        panel.Spend(contexts, panel.perkCardRerollCostTypePaid.currencyId, panel.perkCardRerollCostTypePaid.price);
}

/// <summary>
/// Drops button requests that were not served, such as those on a blocked panel, so that they do
/// not start a payment later.
/// </summary>
public sealed class RequestCleanupSystem(Contexts contexts) : ClearComponentsSystem<UiEntity>(contexts.ui,
    [RequestSelfPerkCardRerollByAds, RequestSelfPerkCardTakeAllByAds, RequestSelfPerkCardRerollByPaid]);

/// <summary>Every end of the advertisement frees the buttons again; a watched one also brings what it was for.</summary>
public sealed class AdsResponseSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> waiting = contexts.ui.AllOf(PerkCardPanel, AwaitedAdvertisement);

    public void Execute()
    {
        if (waiting.First is not { } panel) return;
        // Read before the answer is taken, which may end the wait and its data. The two placements
        // need different ids: with the same one, every watched advertisement would count as a
        // reroll.
        var isReroll = panel.awaitedAdvertisement.placement?.monetizationAdsPlacement.value == panel.perkCardRerollCostTypeAds.placementId;
        var answer = panel.TakeAdvertisementAnswer();
        // With None the block stays and the next run asks again. Any other answer lifts it, and
        // one that is not Paid ends at the next line.
        panel.isPerkCardBlockedActions = answer == PaymentAnswer.None;
        if (answer != PaymentAnswer.Paid) return;
        if (isReroll) contexts.ui.CreateEntity().isRequestPerkCardReroll = true;
        else contexts.ui.CreateEntity().isRequestPerkCardTakeAll = true;
    }
}

/// <summary>The wallet's answer frees the buttons again; a confirmation also brings the reroll.</summary>
public sealed class PaidResponseSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> waiting = contexts.ui.AllOf(PerkCardPanel, AwaitedSpend);

    public void Execute()
    {
        if (waiting.First is not { } panel) return;
        var answer = panel.TakeSpendAnswer();
        panel.isPerkCardBlockedActions = answer == PaymentAnswer.None;
        // Only asks for the reroll; RerollPerksSystem runs earlier in the order and so deals the
        // new cards on the next run.
        if (answer == PaymentAnswer.Paid) contexts.ui.CreateEntity().isRequestPerkCardReroll = true;
    }
}
