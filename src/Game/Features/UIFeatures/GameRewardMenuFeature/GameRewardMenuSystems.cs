/*
 * Decides what the panel shows after a victory and carries out its advertisement offer. The
 * systems work together through components on the panel entity: its opening requests a redraw of
 * the rows and a check of the button, and systems further down the list serve both. A tap starts
 * the advertisement, AdsProductResponseSystem waits for the answer, and a paid answer requests the
 * reward and a redraw with a higher count. The disabled flag is shared: it is set afresh when a
 * battle starts, raised once an advertisement shows, and read by the tap and by the button check.
 */
using Game.Runtime.Features.MetaFeatures.IslandFeature;
using Game.Runtime.Features.MonetizationFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static Game.Runtime.Core.GlobalConstants;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.GameRewardMenuFeature;

/// <summary>The panel beside the victory screen: what the victory has paid, and an advertisement that pays the rewards once more.</summary>
public sealed class GameRewardMenuSystems : Feature
{
    public GameRewardMenuSystems(Contexts contexts)
    {
        Add(new DisplayEventsCleanupSystem(contexts, GameRewardMenu));
        Add(new DisplayEventsCleanupSystem(contexts, GameRewardMenuItem));
        Add(new DisplayInStateSystem(contexts, GameRewardMenu, AppStateMatcher.AppStateVictory));
        // Reacts to the opened event of the panel, so it stands after the system that displays the
        // panel.
        Add(new ShowPaidRewardsSystem(contexts));
        Add(new BlockAdsButtonSystem(contexts));
        Add(new MultiplyIslandRewardSystem(contexts));
        Add(new AdsProductResponseSystem(contexts));
        // Stands after both systems that request a redraw, so that the rows can follow in the same
        // pass.
        Add(new UpdateInfoSystem(contexts));
        Add(new OnAdsUpdateStateSystem(contexts));
        Add(new UpdateAdStatusSystem(contexts));
    }
}

/// <summary>The first victory at a difficulty pays, and so does every one at Legacy.</summary>
public sealed class ShowPaidRewardsSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> opened = contexts.ui.AllOf(GameRewardMenu, OpenedStateEvent);
    readonly IGroup<MetaEntity> difficulties = contexts.meta.CurrentDifficulty;

    public void Execute()
    {
        foreach (var panel in opened)
        {
            // A repeated victory at Legacy gives true, one at another difficulty without the
            // completed event gives false. If there is no current difficulty, neither pattern
            // matches and nothing counts as paid.
            var isPaid = difficulties.First is { isIslandStageDifficultyCompletedEvent: true } or { id.value: (int)IslandStageDifficulty.Legacy };
            // Starts the count anew at each opening, so a 2 left from the last victory does not
            // carry over.
            panel.ReplaceRequestSelfGameRewardUpdateInfo(isPaid ? 1 : 0);
            // Needed although placements report their own changes: the disabled flag may have
            // changed at the start of the battle, and that alone requests no check.
            panel.isRequestSelfGameRewardPanelUpdateAdStatus = true;
        }
    }
}

/// <summary>Every battle but the very first may end with one advertisement.</summary>
public sealed class BlockAdsButtonSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> starting = contexts.appState.GetStarting(AppStateMatcher.AppStateGame);
    readonly IGroup<UiEntity> panels = contexts.ui.AllOf(GameRewardMenu);
    readonly FirstBattle firstBattle = new(contexts);

    public void Execute()
    {
        if (starting.IsEmpty) return;
        // The assignment works both ways: it blocks the offer for the first battle and otherwise
        // lifts the block that an advertisement after the last victory has left.
        foreach (var panel in panels) panel.isGameRewardMenuAdsButtonDisabled = firstBattle.IsPlayed;
    }
}

/// <summary>A tap starts the advertisement, unless the player is already leaving.</summary>
public sealed class MultiplyIslandRewardSystem(Contexts contexts) : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfSelect, GameRewardMenu)
{
    readonly IGroup<UiEntity> victoryScreens = contexts.ui.AllOf(VictoryMenu, OpenedState);

    protected override void Serve(UiEntity panel)
    {
        // An advertisement that is already awaited also stops the tap, so quick double taps start
        // only one.
        if (victoryScreens.IsEmpty || panel.isGameRewardMenuAdsButtonDisabled || panel.hasAwaitedAdvertisement) return;
        panel.WatchAdvertisement(contexts, panel.gameRewardMenuAdsButtonPlacementId.value);
    }
}

/// <summary>An advertisement that was shown uses up the offer, also if it was closed early. One that never opened does not.</summary>
public sealed class AdsProductResponseSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> watching = contexts.ui.AllOf(GameRewardMenu, AwaitedAdvertisement);

    public void Execute()
    {
        foreach (var panel in watching)
        {
            // The |= keeps the flag once it is set, even when the placement has left its show
            // state in a later frame. It stands before the check of the answer, so that an
            // advertisement without payment uses up the offer too.
            panel.isGameRewardMenuAdsButtonDisabled |= panel.awaitedAdvertisement.placement is { isMonetizationAdsShowState: true };
            // Any other answer pays nothing and leaves the rows as they are.
            if (panel.TakeAdvertisementAnswer() != PaymentAnswer.Paid) continue;
            var request = contexts.meta.CreateEntity();
            request.isRequestReward = request.isRewardMultiplyByAds = true;
            // Counts on from what UpdateInfoSystem stored: 1 becomes 2 after a paying victory, 0
            // becomes 1 after one that paid nothing.
            panel.ReplaceRequestSelfGameRewardUpdateInfo(panel.gameRewardMenuTimesPaid.value + 1);
        }
    }
}

/// <summary>Fills the rows with the rewards of the difficulty, times how often they were paid. Rewards beyond the last row are not shown.</summary>
public sealed class UpdateInfoSystem(Contexts contexts) : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfGameRewardUpdateInfo, GameRewardMenu)
{
    readonly IGroup<UiEntity> rows = contexts.ui.AllOf(GameRewardMenuItem);
    readonly IGroup<MetaEntity> difficulties = contexts.meta.CurrentDifficulty;
    readonly IGroup<MetaEntity> rewards = contexts.meta.AllOf(MetaMatcher.IslandStageDifficultyReward, MetaMatcher.Index);

    protected override void Serve(UiEntity panel)
    {
        var timesPaid = panel.requestSelfGameRewardUpdateInfo.value;
        // Stored even when it is 0: AdsProductResponseSystem adds to this value, and the panel
        // view listens to it for its label and its empty notice.
        panel.ReplaceGameRewardMenuTimesPaid(timesPaid);
        foreach (var row in rows)
        {
            // With rewards at index 0 and 1, a row with index 2 finds none and closes. A count of
            // 0 closes every row without a search.
            if (timesPaid == 0 || FindReward(row.index.value) is not { } reward)
            {
                row.Close();
                continue;
            }

            row.Open();
            // The total is sent, not the single amount: 50 paid twice arrives as "100". The row
            // view parses this text as a whole number, so it must hold nothing but digits.
            row.ReplaceGameRewardMenuItemInfo(reward.islandStageDifficultyRewardIcon.value!, $"{reward.islandStageDifficultyRewardCount.value * timesPaid}");
        }
    }

    /// <summary>
    /// Index and owner must both match, as the group is not limited to one difficulty. Without a
    /// current difficulty the result is null, which closes the row.
    /// </summary>
    MetaEntity? FindReward(int index)
    {
        if (difficulties.First is not { } difficulty) return null;
        foreach (var reward in rewards)
            if (reward.index.value == index && reward.BelongsTo(difficulty)) return reward;
        return null;
    }
}

/// <summary>
/// Passes a change of a placement on to the panels that use it. It only sets the request;
/// UpdateAdStatusSystem, which comes next, works out the new state.
/// </summary>
public sealed class OnAdsUpdateStateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MonetizationEntity> changed = contexts.monetization.ChangedPlacements;
    readonly IGroup<UiEntity> panels = contexts.ui.AllOf(GameRewardMenu, GameRewardMenuAdsButtonPlacementId);

    public void Execute()
    {
        foreach (var placement in changed)
            foreach (var panel in panels)
                if (panel.gameRewardMenuAdsButtonPlacementId.value == placement.monetizationAdsPlacement.value)
                    panel.isRequestSelfGameRewardPanelUpdateAdStatus = true;
    }
}

/// <summary>The button is shown while the offer stands and its placement is ready.</summary>
public sealed class UpdateAdStatusSystem(Contexts contexts)
    : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfGameRewardPanelUpdateAdStatus, GameRewardMenuAdsButtonPlacementId)
{
    protected override void Serve(UiEntity panel)
    {
        // An unknown placement gives null, which fails the pattern below and hides the button just
        // as one that is not ready does.
        var placement = contexts.monetization.FindPlacement(panel.gameRewardMenuAdsButtonPlacementId.value);
        panel.ReplaceGameRewardMenuAdsButtonAvailable(!panel.isGameRewardMenuAdsButtonDisabled && placement is { isMonetizationAdsReadyState: true });
    }
}
