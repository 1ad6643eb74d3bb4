/*
 * When the game app state ends, creates a stop request, which IslandChunkStopSystem serves for the
 * moving chunks.
 */
namespace Game.Runtime.Features.GameFeatures.IslandFeature.Chunks;

public sealed class IslandChunksStopWhenGameEndSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> ending = contexts.appState.GetEnding(AppStateMatcher.AppStateGame);

    public void Execute()
    {
        foreach (var _ in ending.GetEntities()) contexts.game.CreateEntity().isRequestIslandChunksStop = true;
    }
}
