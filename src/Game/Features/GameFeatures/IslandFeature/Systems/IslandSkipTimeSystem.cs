/*
 * Asks for wave time to be skipped when an island has just loaded, with one request for each pair
 * of loaded entity and matching difficulty.
 */
namespace Game.Runtime.Features.GameFeatures.IslandFeature.Systems;

/// <summary>A battle may begin as if some of its time had passed.</summary>
public sealed class IslandSkipTimeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> loaded = contexts.game.GetGroup(GameMatcher.IslandLoadedEvent);
    /// <summary>
    /// A difficulty must carry all three components; if none does, no request is made.
    /// </summary>
    readonly IGroup<MetaEntity> difficulties = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.IslandStageDifficulty, MetaMatcher.IslandCurrentState, MetaMatcher.IslandStartSimulationTime));

    public void Execute()
    {
        foreach (var _ in loaded.GetEntities())
            foreach (var difficulty in difficulties.GetEntities())
                contexts.game.CreateEntity().AddRequestGameStateWaveSkipTime(difficulty.islandStartSimulationTime.value);
    }
}
