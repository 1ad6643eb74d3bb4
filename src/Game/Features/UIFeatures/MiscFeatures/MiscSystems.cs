/*
 * Copies wallet amounts and a stage's stars from the meta context into components on the UI
 * entities that registered a listener for them. The systems poll on each run and return early
 * unless their trigger is present: a victory or defeat that is starting, or a wallet that carries
 * its changed event. The two currency systems supply only a wallet id, a listener matcher and the
 * component to replace, while CurrencyUpdateSystem does the search and the loop.
 */
using Game.Runtime.Core;
using Game.Runtime.Data;
using static MetaMatcher;

namespace Game.Runtime.Features.UIFeatures.MiscFeatures;

/// <summary>Passes wallet amounts and a battle's result on to every screen that listens for them.</summary>
public sealed class MiscSystems : Feature
{
    public MiscSystems(Contexts contexts)
    {
        Add(new IslandLevelInfoUpdateSystem(contexts));
        Add(new CurrencyCoinsUpdateSystem(contexts));
        Add(new CurrencyCrystalsUpdateSystem(contexts));
    }
}

/// <summary>The stars are the best ever won there; only Normal counts more than one.</summary>
public sealed class IslandLevelInfoUpdateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> results = contexts.appState.GetStarting(AppStateMatcher.AppStateVictory, AppStateMatcher.AppStateDefeat);
    readonly IGroup<MetaEntity> played = contexts.meta.AllOf(IslandStageDifficulty, Id, IslandId, IslandCurrentState);
    readonly IGroup<UiEntity> listeners = contexts.ui.AllOf(UiMatcher.IslandLevelInfoListener);

    public void Execute()
    {
        if (results.IsEmpty || played.First is not { } difficulty) return;
        var best = difficulty.islandStageCompleteStars.value;
        var countsAllStars = difficulty.id.value == (int)GlobalConstants.IslandStageDifficulty.Normal;
        // With a best of 3, Normal reports 3 and any other difficulty reports 1; a best of 0 stays
        // 0 on both.
        var stars = countsAllStars ? best : Math.Min(best, 1);
        foreach (var listener in listeners)
            listener.ReplaceIslandLevelInfo(difficulty.islandId.value, difficulty.islandStageId.value, stars, countsAllStars);
    }
}

public abstract class CurrencyUpdateSystem(Contexts contexts, string walletId, Matcher<UiEntity> listener) : IExecuteSystem
{
    readonly IGroup<MetaEntity> changed = contexts.meta.AllOf(Wallet, MetaId, WalletAmount, WalletAmountChangedEvent);
    readonly IGroup<UiEntity> listeners = contexts.ui.AllOf(listener);

    public void Execute()
    {
        // The group holds wallets only while they carry the change event, so a listener added
        // after a change gets nothing from here until the wallet changes again.
        if (changed.Find(walletId) is not { } wallet) return;
        foreach (var entity in listeners) Tell(entity, wallet.walletAmount.value);
    }

    protected abstract void Tell(UiEntity entity, int amount);
}

public sealed class CurrencyCoinsUpdateSystem(Contexts contexts)
    : CurrencyUpdateSystem(contexts, LocalDataBase.GetSoftCurrencyId(), UiMatcher.CurrencyCoinsListener)
{
    protected override void Tell(UiEntity entity, int amount) => entity.ReplaceCurrencyCoins(amount);
}

public sealed class CurrencyCrystalsUpdateSystem(Contexts contexts)
    : CurrencyUpdateSystem(contexts, LocalDataBase.GetHardCurrencyId(), UiMatcher.CurrencyCrystalsListener)
{
    protected override void Tell(UiEntity entity, int amount) => entity.ReplaceCurrencyCrystals(amount);
}
