/*
 * After each frame, Check first notes whether there is a reason for income, then compares each
 * wallet with the balances seen before. The balances are kept by wallet id and not by entity, so
 * they outlast a restart.
 */
namespace Game.Tests.Endurance;

/// <summary>Watches every frame that no balance falls below zero, and that none grows without a reason, also over a restart.</summary>
sealed class Ledger
{
    /// <summary>Frames between a reason and its income, and for which a kill may undo a purchase.</summary>
    const int Memory = 40;

    readonly HeadlessGame game;
    readonly Dictionary<string, Queue<int>> recent = [];
    /// <summary>
    /// Starts at the limit, so that income in the first frames needs a reason too.
    /// </summary>
    int framesSinceReason = Memory;

    public Ledger(HeadlessGame game)
    {
        this.game = game;
        game.FrameEnded += Check;
    }

    void Check()
    {
        // Set before the wallets are checked, so a reason covers income in its own frame and the
        // 39 after it; the 40th fails.
        framesSinceReason = HasReasonForIncome() ? 0 : framesSinceReason + 1;
        foreach (var booster in game.Contexts.meta.GetGroup(MetaMatcher.ConsumableQuantity)) Assert.True(booster.consumableQuantity.value >= 0);
        foreach (var wallet in game.Contexts.meta.GetGroup(MetaMatcher.Wallet)) Check(wallet);
    }

    void Check(MetaEntity wallet)
    {
        var id = wallet.metaId.value;
        var balance = wallet.walletAmount.value;
        var income = wallet.hasWalletAmountIncomeEvent ? wallet.walletAmountIncomeEvent.value : 0;
        var spent = wallet.hasWalletAmountSpendEvent ? wallet.walletAmountSpendEvent.value : 0;
        if (balance < 0) Assert.Fail($"{id} is at {balance}");
        if (income > 0 && framesSinceReason >= Memory) Assert.Fail($"{income} of {id} came out of nothing");

        if (!recent.TryGetValue(id, out var balances)) balances = recent[id] = [];
        // A balance of 150 with an income of 50 and a spend of 20 must come from 120. That has to
        // be the last balance seen; just after loading, any remembered one will do, since the save
        // may be older.
        var before = balance - income + spent;
        var isExplained = balances.Count == 0 || (wallet.isWalletOnLoadedStateEvent ? balances.Contains(before) : balances.Last() == before);
        if (!isExplained) Assert.Fail($"{id} went from {balances.Last()} to {balance} with an income of {income} and a spend of {spent}");
        // One entry is added each frame even without a change, so the queue spans frames and not
        // changes.
        balances.Enqueue(balance);
        if (balances.Count > Memory) balances.Dequeue();
    }

    bool HasReasonForIncome()
    {
        var contexts = game.Contexts;
        // Being in the victory state is not enough: a state must be starting or a rewarded
        // advertisement be under way.
        var isVictoryPaid = game.IsIn(AppStateMatcher.AppStateVictory)
            && (!contexts.appState.GetGroup(AppStateMatcher.AppStateStartEvent).IsEmpty
                || !contexts.monetization.GetGroup(MonetizationMatcher.MonetizationAdsRewardedState).IsEmpty);
        return isVictoryPaid
            || !contexts.meta.GetGroup(MetaMatcher.TaskCompletedStateEvent).IsEmpty
            || !contexts.ui.GetGroup(UiMatcher.StoreMenuPurchaseSuccessEvent).IsEmpty;
    }
}
