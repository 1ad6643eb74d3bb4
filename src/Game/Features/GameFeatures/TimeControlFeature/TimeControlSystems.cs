/*
 * Runs the battle's speed as a chain of requests on one time entity. Selection systems hold or
 * release slow motion, and speed requests are first stored as the chosen speed. All of it ends in
 * SetSlowMotionSystem, which alone starts the tweens of the Game and VFX channels. The systems
 * share the hold count, the chosen speed and the slow motion state, and they depend on the order
 * in which the constructor adds them.
 */
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Core;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.TimeControlFeature;

/// <summary>
/// The battle's speed. Slow motion holds while the player chooses: each choice counts for itself, and the chosen speed comes
/// back when the last one has ended. While a screen pauses the battle, both are only noted; they hold again when it resumes.
/// </summary>
public sealed class TimeControlSystems : Feature
{
    public TimeControlSystems(Contexts contexts)
    {
        Add(new TimeControlInitializeSystem(contexts));
        // Runs ahead of SetSlowMotionSystem, so events raised at the end of one pass last until
        // the next and other features can see them.
        Add(new SlowMotionEventCleanupSystem(contexts));
        Add(new ActivateSlowMotionBySquadSelectionSystem(contexts));
        Add(new ActivateSlowMotionBySummonSelectionSystem(contexts));
        Add(new ActivateSlowMotionBySelectBoosterSystem(contexts));
        Add(new LiftPausesSystem(contexts));
        Add(new ResumeSystem(contexts));
        // Comes after the selection systems and ResumeSystem, so that its request for normal speed
        // replaces theirs when a battle starts or ends.
        Add(new ResetSlowMotionSystem(contexts));
        Add(new SetTimeScaleGameSystem(contexts));
        // After SetTimeScaleGameSystem, so a reset wins over a speed asked for in the same pass.
        Add(new ResetTimeScaleSystem(contexts));
        Add(new SelfSetTimeScaleSystem(contexts));
        // Last, so that a request filed by any system above takes effect in the same pass.
        Add(new SetSlowMotionSystem(contexts));
    }
}

public sealed class TimeControlInitializeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> starting = contexts.appState.GetStarting(AppStateMatcher.AppStateGame);
    readonly IGroup<GameEntity> times = contexts.game.AllOf(TimeState);

    public void Execute()
    {
        // The entity is made at the first battle only; later ones find it and go on with the speed
        // chosen before.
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
        // Release before hold: when one hero is deselected and another selected in the same pass,
        // slow motion goes on.
        if (!deselected.IsEmpty) times.ReleaseSlowMotion();
        if (!selected.IsEmpty) times.HoldSlowMotion();
    }
}

public sealed class ActivateSlowMotionBySummonSelectionSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> times = contexts.game.GetTimeStates();
    readonly IGroup<UiEntity> deselected = HireSlotsWith(contexts, UiMatcher.DeselectedEvent);
    readonly IGroup<UiEntity> selected = HireSlotsWith(contexts, UiMatcher.SelectedEvent);

    public void Execute()
    {
        // One release and one hold at most per pass, however many slots carry the event; the hold
        // comes last for a change of slot.
        if (!deselected.IsEmpty) times.ReleaseSlowMotion();
        if (!selected.IsEmpty) times.HoldSlowMotion();
    }

    // The mana can fall below a slot's price while it is selected.
    static IGroup<UiEntity> HireSlotsWith(Contexts contexts, Matcher<UiEntity> change) =>
        contexts.ui.GetGroup(UiMatcher.AllOf(UiMatcher.SquadsMenuItemControl, change).AnyOf(UiMatcher.AvailableState, UiMatcher.UnavailableState));
}

public sealed class ActivateSlowMotionBySelectBoosterSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> times = contexts.game.GetTimeStates();
    /// <summary>
    /// A choice of booster ends by its use or by being given up. An entity with both events is
    /// still one match and leads to one release.
    /// </summary>
    readonly IGroup<MetaEntity> released = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.Consumable, MetaMatcher.ConsumableBooster)
        .AnyOf(MetaMatcher.ConsumableBoosterUseEvent, MetaMatcher.ConsumableBoosterDeactivatedSelectEvent));
    readonly IGroup<MetaEntity> picked = contexts.meta.AllOf(
        MetaMatcher.Consumable, MetaMatcher.ConsumableBooster, MetaMatcher.ConsumableBoosterActivatedEvent);

    public void Execute()
    {
        // Swapping one booster for another fills both groups at once, so the hold has to follow
        // the release.
        if (!released.IsEmpty) times.ReleaseSlowMotion();
        if (!picked.IsEmpty) times.HoldSlowMotion();
    }
}

/// <summary>No pause outlives its battle, whichever screen has set it.</summary>
public sealed class LiftPausesSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> ending = contexts.appState.GetEnding(AppStateMatcher.AppStateGame);

    public void Execute()
    {
        if (ending.IsEmpty) return;
        // Walks the battle channels one by one and leaves those that are running untouched.
        foreach (var channel in Time.BattleChannels)
            if (Time.IsPaused(channel)) Time.SetPause(false, channel);
    }
}

/// <summary>The end of a pause leaves a channel at full speed; this leads it back to slow motion or the chosen speed.</summary>
public sealed class ResumeSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// An entity that already carries a request is left out, or the old state would overwrite what
    /// was asked for earlier in this pass.
    /// </summary>
    readonly IGroup<GameEntity> times = contexts.game.GetGroup(AllOf(TimeState).NoneOf(RequestSelfSetSlowMotionState));

    public void Execute()
    {
        // One resumed channel is enough. The request serves both, and SetSpeed skips the one that
        // is still paused.
        if (!Time.IsResumed(TimeType.Game) && !Time.IsResumed(TimeType.VFX)) return;
        // Asks for the state that already holds, so the tween starts anew but no start or stop
        // event is raised.
        foreach (var time in times) time.ReplaceRequestSelfSetSlowMotionState(time.isSlowMotionState);
    }
}

/// <summary>Resets slow motion between battles: its holders are destroyed with the battle and would never release it.</summary>
public sealed class ResetSlowMotionSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// Both ends of a battle count: the end drops its holds, and the start drops whatever was
    /// changed in between.
    /// </summary>
    readonly IGroup<AppStateEntity> changing = contexts.appState.GetGroup(AppStateMatcher.AllOf(AppStateMatcher.AppState, AppStateMatcher.AppStateGame)
        .AnyOf(AppStateMatcher.AppStateStartEvent, AppStateMatcher.AppStateEndEvent));
    readonly IGroup<GameEntity> times = contexts.game.GetTimeStates();

    public void Execute()
    {
        if (changing.IsEmpty) return;
        foreach (var time in times)
        {
            // Cleared before SelfSetTimeScaleSystem reads it, so a speed requested in this pass is
            // not held back by a hold from the old battle.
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
        // Only files the wish. With requests for 2 and then 3 in one pass, 3 replaces 2 before
        // anything is stored.
        foreach (var time in times) time.ReplaceRequestSelfSetTimeScaleGame(request.requestSetTimeScaleGame.value);
    }
}

public sealed class ResetTimeScaleSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestResetTimeScaleGame)
{
    readonly IGroup<GameEntity> times = contexts.game.AllOf(TimeState, CurrentTimeScaleGame);

    protected override void Serve(GameEntity request)
    {
        // A reset takes the same way as a chosen speed of 1, so it too waits for slow motion to
        // end.
        foreach (var time in times) time.ReplaceRequestSelfSetTimeScaleGame(1);
    }
}

/// <summary>A new speed waits until slow motion has ended.</summary>
public sealed class SelfSetTimeScaleSystem(Contexts contexts)
    : SelfRequestSystem<GameEntity>(contexts.game, RequestSelfSetTimeScaleGame, TimeState, CurrentTimeScaleGame, SlowMotionHandlersCount)
{
    protected override void Serve(GameEntity time)
    {
        // Stored even during slow motion, since SetSlowMotionSystem reads this value when it leads
        // the battle back.
        time.currentTimeScaleGame.value = time.requestSelfSetTimeScaleGame.value;
        // With a count of 1 and a new speed of 2, the battle stays slow and goes to 2 on the later
        // request for false. With a count of 0 the request is filed here and served next.
        if (time.slowMotionHandlersCount.value <= 0) time.ReplaceRequestSelfSetSlowMotionState(false);
    }
}

/// <summary>Tweens the Game and VFX time scales to the current speed.</summary>
public sealed class SetSlowMotionSystem(Contexts contexts)
    : SelfRequestSystem<GameEntity>(contexts.game, RequestSelfSetSlowMotionState, TimeState, CurrentTimeScaleGame)
{
    protected override void Serve(GameEntity time)
    {
        var isSlow = time.requestSelfSetSlowMotionState.value;
        var config = RootConfig.Instance.timeControlConfig;
        // Slow motion uses a fixed scale from the config, whatever speed is chosen; each direction
        // has its own duration and ease.
        if (isSlow) SetSpeed(config.timeScaleOnSelectedSquad, config.timeScaleOnSelectedSquadTransitionDuration, config.timeScaleOnSelectedSquadEase);
        else SetSpeed(time.currentTimeScaleGame.value, config.timeScaleOnDeselectedSquadTransitionDuration, config.timeScaleOnDeselectedSquadEase);

        // Both events compare with the state from before this request, so the state must be
        // written after them. From false to true gives a start, from true to false a stop, and a
        // repeated value gives neither.
        time.isSlowMotionStartEvent |= isSlow && !time.isSlowMotionState;
        time.isSlowMotionStopEvent |= !isSlow && time.isSlowMotionState;
        time.isSlowMotionState = isSlow;
    }

    static void SetSpeed(float scale, float seconds, Ease ease)
    {
        // A paused channel gets no tween, which would set it moving behind the pause. State and
        // events are still updated, and ResumeSystem asks again once the channel runs.
        if (!Time.IsPaused(TimeType.Game)) Time.SetTimeSmooth(scale, seconds, TimeType.Game, ease);
        if (!Time.IsPaused(TimeType.VFX)) Time.SetTimeSmooth(scale, seconds, TimeType.VFX, ease);
    }
}
