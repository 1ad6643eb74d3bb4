/*
 * Consumes the request on the time entity and smoothly changes the Game and VFX time scales, to
 * the configured slow scale or back to the chosen speed. It also keeps the slow motion state and
 * marks its start and stop with events.
 */
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Core;

namespace Game.Runtime.Features.GameFeatures.TimeControlFeature.Systems;

/// <summary>Leads battle and effects to the speed that holds now.</summary>
public sealed class SetSlowMotionSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> times = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.TimeState, GameMatcher.RequestSelfSetSlowMotionState, GameMatcher.CurrentTimeScaleGame));

    public void Execute()
    {
        foreach (var time in times.GetEntities())
        {
            // Read before the removal, since the component holding the value is gone afterwards.
            var isSlow = time.requestSelfSetSlowMotionState.value;
            time.RemoveRequestSelfSetSlowMotionState();
            var config = RootConfig.Instance.timeControlConfig;
            if (isSlow) SetSpeed(config.timeScaleOnSelectedSquad, config.timeScaleOnSelectedSquadTransitionDuration, config.timeScaleOnSelectedSquadEase);
            else SetSpeed(time.currentTimeScaleGame.value, config.timeScaleOnDeselectedSquadTransitionDuration, config.timeScaleOnDeselectedSquadEase);

            // Only a change raises an event: a request for true while already slow raises neither,
            // and an event already set stays set.
            time.isSlowMotionStartEvent |= isSlow && !time.isSlowMotionState;
            time.isSlowMotionStopEvent |= !isSlow && time.isSlowMotionState;
            time.isSlowMotionState = isSlow;
        }
    }

    static void SetSpeed(float scale, float seconds, Ease ease)
    {
        Time.SetTimeSmooth(scale, seconds, TimeType.Game, ease);
        Time.SetTimeSmooth(scale, seconds, TimeType.VFX, ease);
    }
}
