using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Core;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.TimeControlFeature;

/// <summary>
/// The battle's speed. Slow motion holds while the player chooses: each choice counts for itself, and the chosen speed comes
/// back when the last one has ended.
/// </summary>
public sealed class TimeControlSystems : Feature
{
    public TimeControlSystems(Contexts contexts)
    {
        Add(new TimeControlInitializeSystem(contexts));
        Add(new SlowMotionEventCleanupSystem(contexts));
        Add(new ActivateSlowMotionBySquadSelectionSystem(contexts));
        Add(new ActivateSlowMotionBySummonSelectionSystem(contexts));
        Add(new ActivateSlowMotionBySelectBoosterSystem(contexts));
        Add(new ResetSlowMotionSystem(contexts));
        Add(new SetTimeScaleGameSystem(contexts));
        Add(new ResetTimeScaleSystem(contexts));
        Add(new SelfSetTimeScaleSystem(contexts));
        Add(new SetSlowMotionSystem(contexts));
    }
}

public sealed class TimeControlInitializeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> starting = contexts.appState.GetStarting(AppStateMatcher.AppStateGame);
    readonly IGroup<GameEntity> times = contexts.game.AllOf(TimeState);

    public void Execute()
    {
        if (starting.IsEmpty || !times.IsEmpty) return;
        var time = contexts.game.CreateEntity();
        time.isTimeState = true;
        time.AddSlowMotionHandlersCount(0);
        time.AddCurrentTimeScaleGame(1);
    }
}

public sealed class SlowMotionEventCleanupSystem(Contexts contexts) : ClearComponentsSystem<GameEntity>(contexts.game,
    [SlowMotionStartEvent, SlowMotionStopEvent]);

public sealed class ActivateSlowMotionBySquadSelectionSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> times = contexts.game.GetTimeStates();
    readonly IGroup<GameEntity> deselected = contexts.game.AllOf(UnitPlayer, UnitHero, DeselectedEvent);
    readonly IGroup<GameEntity> selected = contexts.game.AllOf(Unit, UnitPlayer, UnitHero, SelectedEvent);

    public void Execute()
    {
        if (!deselected.IsEmpty) times.ReleaseSlowMotion();
        if (!selected.IsEmpty) times.HoldSlowMotion();
    }
}

public sealed class ActivateSlowMotionBySummonSelectionSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> times = contexts.game.GetTimeStates();
    readonly IGroup<UiEntity> deselected = contexts.ui.AllOf(UiMatcher.SquadsMenuItemControl, UiMatcher.AvailableState, UiMatcher.DeselectedEvent);
    readonly IGroup<UiEntity> selected = contexts.ui.AllOf(UiMatcher.SquadsMenuItemControl, UiMatcher.AvailableState, UiMatcher.SelectedEvent);

    public void Execute()
    {
        if (!deselected.IsEmpty) times.ReleaseSlowMotion();
        if (!selected.IsEmpty) times.HoldSlowMotion();
    }
}

public sealed class ActivateSlowMotionBySelectBoosterSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> times = contexts.game.GetTimeStates();
    readonly IGroup<MetaEntity> released = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.Consumable, MetaMatcher.ConsumableBooster)
        .AnyOf(MetaMatcher.ConsumableBoosterUseEvent, MetaMatcher.ConsumableBoosterDeactivatedSelectEvent));
    readonly IGroup<MetaEntity> picked = contexts.meta.AllOf(
        MetaMatcher.Consumable, MetaMatcher.ConsumableBooster, MetaMatcher.ConsumableBoosterActivatedEvent);

    public void Execute()
    {
        if (!released.IsEmpty)
        {
            times.ReleaseSlowMotion();
            // A booster can be used without having been picked.
            foreach (var time in times) time.slowMotionHandlersCount.value = Math.Max(time.slowMotionHandlersCount.value, 0);
        }
        if (!picked.IsEmpty) times.HoldSlowMotion();
    }
}

/// <summary>
/// Whoever held slow motion is gone with the battle and will never release it; and what is given up between two battles was not
/// chosen in the next one.
/// </summary>
public sealed class ResetSlowMotionSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> changing = contexts.appState.GetGroup(AppStateMatcher.AllOf(AppStateMatcher.AppState, AppStateMatcher.AppStateGame)
        .AnyOf(AppStateMatcher.AppStateStartEvent, AppStateMatcher.AppStateEndEvent));
    readonly IGroup<GameEntity> times = contexts.game.GetTimeStates();

    public void Execute()
    {
        if (changing.IsEmpty) return;
        foreach (var time in times)
        {
            time.slowMotionHandlersCount.value = 0;
            time.ReplaceRequestSelfSetSlowMotionState(false);
        }
    }
}

public sealed class SetTimeScaleGameSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestSetTimeScaleGame)
{
    readonly IGroup<GameEntity> times = contexts.game.AllOf(TimeState, CurrentTimeScaleGame);

    protected override void Serve(GameEntity request)
    {
        foreach (var time in times) time.ReplaceRequestSelfSetTimeScaleGame(request.requestSetTimeScaleGame.value);
    }
}

public sealed class ResetTimeScaleSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestResetTimeScaleGame)
{
    readonly IGroup<GameEntity> times = contexts.game.AllOf(TimeState, CurrentTimeScaleGame);

    protected override void Serve(GameEntity request)
    {
        foreach (var time in times) time.ReplaceRequestSelfSetTimeScaleGame(1);
    }
}

/// <summary>A new speed waits until slow motion has ended.</summary>
public sealed class SelfSetTimeScaleSystem(Contexts contexts)
    : SelfRequestSystem<GameEntity>(contexts.game, RequestSelfSetTimeScaleGame, TimeState, CurrentTimeScaleGame, SlowMotionHandlersCount)
{
    protected override void Serve(GameEntity time)
    {
        time.currentTimeScaleGame.value = time.requestSelfSetTimeScaleGame.value;
        if (time.slowMotionHandlersCount.value <= 0) time.ReplaceRequestSelfSetSlowMotionState(false);
    }
}

/// <summary>Leads battle and effects to the speed that holds now.</summary>
public sealed class SetSlowMotionSystem(Contexts contexts)
    : SelfRequestSystem<GameEntity>(contexts.game, RequestSelfSetSlowMotionState, TimeState, CurrentTimeScaleGame)
{
    protected override void Serve(GameEntity time)
    {
        var isSlow = time.requestSelfSetSlowMotionState.value;
        var config = RootConfig.Instance.timeControlConfig;
        if (isSlow) SetSpeed(config.timeScaleOnSelectedSquad, config.timeScaleOnSelectedSquadTransitionDuration, config.timeScaleOnSelectedSquadEase);
        else SetSpeed(time.currentTimeScaleGame.value, config.timeScaleOnDeselectedSquadTransitionDuration, config.timeScaleOnDeselectedSquadEase);

        time.isSlowMotionStartEvent |= isSlow && !time.isSlowMotionState;
        time.isSlowMotionStopEvent |= !isSlow && time.isSlowMotionState;
        time.isSlowMotionState = isSlow;
    }

    static void SetSpeed(float scale, float seconds, Ease ease)
    {
        Time.SetTimeSmooth(scale, seconds, TimeType.Game, ease);
        Time.SetTimeSmooth(scale, seconds, TimeType.VFX, ease);
    }
}
