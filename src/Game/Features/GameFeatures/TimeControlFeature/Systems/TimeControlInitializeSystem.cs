/*
 * Creates the time entity when a game starts and none exists yet, with no holds and speed 1.
 */
namespace Game.Runtime.Features.GameFeatures.TimeControlFeature.Systems;

public sealed class TimeControlInitializeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> starting = contexts.appState.GetStarting(AppStateMatcher.AppStateGame);
    readonly IGroup<GameEntity> times = contexts.game.GetGroup(GameMatcher.TimeState);

    public void Execute()
    {
        // An entity from an earlier battle is kept, and its chosen speed with it.
        if (starting.count == 0 || times.count > 0) return;
        var time = contexts.game.CreateEntity();
        time.isTimeState = true;
        time.AddSlowMotionHandlersCount(0);
        time.AddCurrentTimeScaleGame(1);
    }
}
