/*
 * Passes a requested speed from its own entity on to the time entity, where SelfSetTimeScaleSystem
 * picks it up.
 */
namespace Game.Runtime.Features.GameFeatures.TimeControlFeature.Systems;

public sealed class SetTimeScaleGameSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> requests = contexts.game.GetGroup(GameMatcher.RequestSetTimeScaleGame);
    readonly IGroup<GameEntity> times = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.TimeState, GameMatcher.CurrentTimeScaleGame));

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            // Of several requests in one pass the last one served wins, as each replaces the value
            // before it.
            foreach (var time in times.GetEntities()) time.ReplaceRequestSelfSetTimeScaleGame(request.requestSetTimeScaleGame.value);
            request.Destroy();
        }
    }
}
