/*
 * Opens the remaining locked difficulties of a stage when one of them raises its completed event.
 * Besides EndVictorySystem, LoadDataSystem raises that event for difficulties won earlier, so the
 * rule applies after loading too. It has to run before EventsCleanupSystem takes the event back.
 */
namespace Game.Runtime.Features.MetaFeatures.IslandFeature.Systems;

/// <summary>The first difficulty won on a stage opens all others.</summary>
public sealed class UnlockIslandStageDifficultySystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> completed = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.IslandStageDifficulty, MetaMatcher.Id, MetaMatcher.IslandStageMetaId, MetaMatcher.IslandStageDifficultyCompletedEvent));
    readonly IGroup<MetaEntity> locked = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.IslandStageDifficulty, MetaMatcher.Id, MetaMatcher.IslandStageMetaId, MetaMatcher.IslandLockedState));

    public void Execute()
    {
        foreach (var difficulty in completed.GetEntities())
            foreach (var other in locked.GetEntities())
                if (other.islandStageMetaId.value == difficulty.islandStageMetaId.value && other != difficulty) other.Unlock();
    }
}
