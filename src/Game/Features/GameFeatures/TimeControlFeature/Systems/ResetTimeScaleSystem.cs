/*
 * Consumes reset requests and passes each on to the time entity as a wish for speed 1, which
 * SelfSetTimeScaleSystem stores.
 */
namespace Game.Runtime.Features.GameFeatures.TimeControlFeature.Systems;

public sealed class ResetTimeScaleSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> requests = contexts.game.GetGroup(GameMatcher.RequestResetTimeScaleGame);
    readonly IGroup<GameEntity> times = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.TimeState, GameMatcher.CurrentTimeScaleGame));

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            // The loop walks the array from GetEntities, so destroying the request does not
            // disturb it.
            request.Destroy();
            foreach (var time in times.GetEntities()) time.ReplaceRequestSelfSetTimeScaleGame(1);
        }
    }
}
