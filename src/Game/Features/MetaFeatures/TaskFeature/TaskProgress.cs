/*
 * Turns events of the game into progress of the tasks. The CompleteTask systems each watch a group
 * of entities that carry an event and call TaskCounting, which makes a counter request for each
 * active task that fits. TaskCounterSystem then serves these requests: it raises the counter,
 * saves it and, at the full count, asks for the completed state. The watchers must therefore run
 * before it for an event to count in the same pass, and while the event component is still there.
 */
using Game.Runtime.Data;
using static GameMatcher;

namespace Game.Runtime.Features.MetaFeatures.TaskFeature;

public sealed class CompleteTaskOpenGameSystem(Contexts contexts) : IExecuteSystem
{
    readonly TaskCounting counting = new(contexts);
    /// <summary>
    /// GetEnding picks the moment the bootstrap state is left, so a launch counts once and not in
    /// every frame.
    /// </summary>
    readonly IGroup<AppStateEntity> started = contexts.appState.GetEnding(AppStateMatcher.AppStateBootstrap);

    public void Execute()
    {
        foreach (var _ in started) counting.Count(GameEvents.GameOpen);
    }
}

public sealed class CompleteTaskKillEnemySystem(Contexts contexts) : IExecuteSystem
{
    readonly TaskCounting counting = new(contexts);
    readonly IGroup<GameEntity> dead = contexts.game.AllOf(Unit, UnitEnemy, UnitDeadEvent);

    public void Execute()
    {
        // The subject must not be null for an enemy without a MetaId: Count skips its check of the
        // kinds on null, and the kill would then count for tasks that want certain kinds only.
        foreach (var enemy in dead) counting.Count(GameEvents.KillEnemy, subject: enemy.hasMetaId ? enemy.metaId.value : "");
    }
}

public sealed class CompleteTaskSpendCurrencyGameSystem(Contexts contexts) : IExecuteSystem
{
    readonly TaskCounting counting = new(contexts);
    readonly IGroup<MetaEntity> spent = contexts.meta.AllOf(MetaMatcher.Wallet, MetaMatcher.MetaId, MetaMatcher.WalletAmountSpendEvent);

    public void Execute()
    {
        foreach (var wallet in spent)
        {
            // Whatever is not the soft currency counts as crystals, so a third currency would need
            // a case of its own here. The amount is the sum spent: 250 coins add 250, not 1.
            var isCoins = wallet.metaId.value == LocalDataBase.GetSoftCurrencyId();
            counting.Count(isCoins ? GameEvents.SpendCoins : GameEvents.SpendCrystals, wallet.walletAmountSpendEvent.value);
        }
    }
}

public sealed class CompleteTaskSquadAbilitySystem(Contexts contexts) : IExecuteSystem
{
    readonly TaskCounting counting = new(contexts);
    readonly IGroup<GameEntity> activated = contexts.game.AllOf(UnitHeroAbility, HeroAbilityActivatedEvent);

    public void Execute()
    {
        foreach (var _ in activated) counting.Count(GameEvents.SquadAbility);
    }
}

public sealed class CompleteTaskSquadHealSystem(Contexts contexts) : IExecuteSystem
{
    readonly TaskCounting counting = new(contexts);
    // The hero is still inside the building, where it is no Unit.
    readonly IGroup<GameEntity> healed = contexts.game.AllOf(UnitPlayer, UnitHero, SquadHealEvent);

    public void Execute()
    {
        foreach (var _ in healed) counting.Count(GameEvents.SquadHeal);
    }
}

public sealed class CompleteTaskSquadHireSystem(Contexts contexts) : IExecuteSystem
{
    readonly TaskCounting counting = new(contexts);
    readonly IGroup<UiEntity> summoned = contexts.ui.AllOf(UiMatcher.SquadsMenuItemSummonEvent, UiMatcher.UnitMetaId);

    public void Execute()
    {
        // The unit's id goes along as the subject, so a task may ask for the hire of certain units
        // only.
        foreach (var item in summoned) counting.Count(GameEvents.SquadHire, subject: item.unitMetaId.value);
    }
}

public sealed class CompleteTaskWinBattleGameSystem(Contexts contexts) : IExecuteSystem
{
    readonly TaskCounting counting = new(contexts);
    /// <summary>
    /// Only the start of the victory state counts; the state itself may last for many frames.
    /// </summary>
    readonly IGroup<AppStateEntity> won = contexts.appState.GetStarting(AppStateMatcher.AppStateVictory);

    public void Execute()
    {
        foreach (var _ in won) counting.Count(GameEvents.BattleVictory);
    }
}

public sealed class CompleteTaskGainManaSystem(Contexts contexts) : IExecuteSystem
{
    readonly TaskCounting counting = new(contexts);
    readonly IGroup<GameEntity> gaining = contexts.game.AllOf(Mana, ManaGainEvent);

    public void Execute()
    {
        // The cast drops any fraction of each gain by itself: 2.9 adds 2.
        foreach (var mana in gaining) counting.Count(GameEvents.ManaGain, (int)mana.manaGainEvent.value);
    }
}

public sealed class CompleteTaskSquadBattleUpgradeSystem(Contexts contexts) : IExecuteSystem
{
    readonly TaskCounting counting = new(contexts);
    readonly IGroup<GameEntity> upgraded = contexts.game.AllOf(UnitHero, UnitWasUpgradedEvent);

    public void Execute()
    {
        foreach (var _ in upgraded) counting.Count(GameEvents.SquadUpgradeBattle);
    }
}

public sealed class CompleteTaskSquadMetaUpgradeSystem(Contexts contexts) : IExecuteSystem
{
    readonly TaskCounting counting = new(contexts);
    readonly IGroup<MetaEntity> bought = contexts.meta.AllOf(MetaMatcher.UnitMetaUpgrade, MetaMatcher.UnitMetaUpgradeCurrentStateEvent);

    public void Execute()
    {
        foreach (var _ in bought) counting.Count(GameEvents.SquadUpgradeMeta);
    }
}

public sealed class TaskCounterSystem(Contexts contexts) : RequestSystem<MetaEntity>(contexts.meta, MetaMatcher.RequestTaskCounterAdd)
{
    readonly IGroup<MetaEntity> active = contexts.meta.AllOf(MetaMatcher.Task, MetaMatcher.TaskActiveState);

    protected override void Serve(MetaEntity request)
    {
        // The counter is checked again for each request, because a full task stays in the active
        // group until its state changes. Two kills in one frame on a task at 9 of 10 complete it
        // once; the second is ignored.
        foreach (var task in active)
            if (task.taskId.value == request.requestTaskCounterAdd.taskId && task.taskCounter.value < task.taskCount.value)
                Add(task, request.requestTaskCounterAdd.value);
    }

    static void Add(MetaEntity task, int amount)
    {
        // The sum is made in long and capped, since an int would wrap to a negative number:
        // 2,000,000,000 twice gives 2,147,483,647.
        var counter = (int)Math.Min((long)task.taskCounter.value + amount, int.MaxValue);
        task.taskCounter.value = counter;
        task.isTaskCounterChangedEvent = true;
        // Opened before the final count is written, so that this write falls inside the
        // transaction. Ordinary steps are saved without one.
        if (counter >= task.taskCount.value) StorageData.BeginTransaction();
        StorageData.TaskData.SaveCompletedCount(task.taskId.value, counter);
        if (counter < task.taskCount.value) return;
        // A large amount may overshoot: 8 of 10 plus 5 makes 13, and the entity is set back to 10.
        task.ReplaceTaskCounter(task.taskCount.value);
        task.isRequestSelfSetCompletedState = true;
    }
}
