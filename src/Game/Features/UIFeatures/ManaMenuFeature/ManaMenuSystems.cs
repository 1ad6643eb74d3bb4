/*
 * Feeds the mana bar from the battle. DisplaySystem opens and closes it with the game state, and
 * the two progress systems copy values to the bars whether they are open or not: the pool and its
 * limit when the mana has changed, and the monastery's charge while it is charging.
 */
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static Game.Runtime.Core.GlobalConstants;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.ManaMenuFeature;

/// <summary>The mana bar: the pool, and the monastery's progress towards the next point.</summary>
public sealed class ManaMenuSystems : Feature
{
    public ManaMenuSystems(Contexts contexts)
    {
        Add(new DisplayEventsCleanupSystem(contexts, ManaMenu));
        Add(new DisplaySystem(contexts));
        Add(new ImmediateProgressSystem(contexts));
        Add(new SmoothProgressSystem(contexts));
    }
}

/// <summary>The bar is open during a battle once mana is unlocked, except at Hard, which is played without.</summary>
public sealed class DisplaySystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> starting = contexts.appState.GetStarting(AppStateMatcher.AppStateGame);
    readonly IGroup<AppStateEntity> ending = contexts.appState.GetEnding(AppStateMatcher.AppStateGame);
    readonly IGroup<MetaEntity> unlocked = contexts.meta.AllOf(MetaMatcher.UserContentItemMana, MetaMatcher.UserContentUnlockedState);
    readonly IGroup<MetaEntity> difficulties = contexts.meta.CurrentDifficulty;
    readonly IGroup<UiEntity> bars = contexts.ui.AllOf(ManaMenu);

    public void Execute()
    {
        foreach (var bar in bars)
        {
            if (!ending.IsEmpty && bar.isOpenedState) bar.Close();
            // The unlock is looked at only while the state is starting, so mana unlocked in the
            // middle of a battle does not open the bar until the next start. With no current
            // difficulty the comparison is false and the bar may open.
            if (starting.IsEmpty || unlocked.IsEmpty || difficulties.First?.id.value == (int)IslandStageDifficulty.Hard) continue;
            bar.Open();
            // Drops the fill left from an earlier battle. The pool's figures are not touched here;
            // they wait for the next ManaChangedEvent.
            bar.ReplaceManaMenuSmoothProgress(0);
        }
    }
}

public sealed class ImmediateProgressSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// The event in the matcher limits the work to pools whose mana has just changed; otherwise the
    /// bar keeps its last numbers.
    /// </summary>
    readonly IGroup<GameEntity> changed = contexts.game.AllOf(GameMatcher.ManaCurrent, GameMatcher.ManaLimit, GameMatcher.ManaChangedEvent);
    readonly IGroup<UiEntity> bars = contexts.ui.AllOf(ManaMenu);

    public void Execute()
    {
        foreach (var pool in changed)
            foreach (var bar in bars) bar.ReplaceManaMenuImmediateProgress(pool.manaCurrent.value, pool.manaLimit.value);
    }
}

/// <summary>Shrines do not feed the smooth fill.</summary>
public sealed class SmoothProgressSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> charging = contexts.game.AllOf(
        GameMatcher.BuildingMonastery, GameMatcher.BuildingManaChargedPercent, GameMatcher.BuildingManaChargingState);
    readonly IGroup<UiEntity> bars = contexts.ui.AllOf(ManaMenu);

    public void Execute()
    {
        // Each charging monastery overwrites the one before, so with several the bar shows the
        // last one visited. When none is charging, the fill stays where it was.
        foreach (var monastery in charging)
            foreach (var bar in bars) bar.ReplaceManaMenuSmoothProgress(monastery.buildingManaChargedPercent.value);
    }
}
