/*
 * Stores a requested speed as the chosen one and, if nobody holds slow motion, has
 * SetSlowMotionSystem lead the time scales to it.
 */
namespace Game.Runtime.Features.GameFeatures.TimeControlFeature.Systems;

/// <summary>A new speed waits until slow motion has ended.</summary>
public sealed class SelfSetTimeScaleSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> times = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.TimeState, GameMatcher.CurrentTimeScaleGame, GameMatcher.SlowMotionHandlersCount, GameMatcher.RequestSelfSetTimeScaleGame));

    public void Execute()
    {
        foreach (var time in times.GetEntities())
        {
            time.currentTimeScaleGame.value = time.requestSelfSetTimeScaleGame.value;
            time.RemoveRequestSelfSetTimeScaleGame();
            // With one hold left, a new speed of 2 is only stored; the next request for false
            // reads it.
            if (time.slowMotionHandlersCount.value <= 0) time.ReplaceRequestSelfSetSlowMotionState(false);
        }
    }
}
