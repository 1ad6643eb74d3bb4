namespace Game.Runtime.Features.GameFeatures.IslandFeature.Systems;

public sealed class IslandLoadedEventCleanupSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> loaded = contexts.game.GetGroup(GameMatcher.IslandLoadedEvent);

    public void Execute()
    {
        foreach (var island in loaded.GetEntities()) island.isIslandLoadedEvent = false;
    }
}
