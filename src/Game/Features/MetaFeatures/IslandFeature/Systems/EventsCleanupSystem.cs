/*
 * Clears the one-frame event flags on provinces, islands, stages and difficulties. It has to run
 * after the systems that react to them: UnlockIslandStageDifficultySystem, for one, finds its work
 * through IslandStageDifficultyCompletedEvent and would miss a victory cleared too early.
 */
namespace Game.Runtime.Features.MetaFeatures.IslandFeature.Systems;

/// <summary>Takes back the events that the campaign raised in the last frame.</summary>
public sealed class EventsCleanupSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// Keep this list in step with the flags cleared in Execute. An event missing here would be
    /// cleared only when its entity happens to carry another one from the list.
    /// </summary>
    readonly IGroup<MetaEntity> marked = contexts.meta.GetGroup(MetaMatcher.AnyOf(
        MetaMatcher.IslandOnLoadedStateEvent, MetaMatcher.IslandLockedStateEvent, MetaMatcher.IslandUnlockedStateEvent,
        MetaMatcher.IslandHeadStateEvent, MetaMatcher.SelectedEvent, MetaMatcher.DeselectedEvent, MetaMatcher.IslandNormalStateEvent,
        MetaMatcher.IslandHardStateEvent, MetaMatcher.IslandInsaneStateEvent, MetaMatcher.IslandStageDifficultyCompletedEvent,
        MetaMatcher.IslandStageCompleteStarsEvent));

    public void Execute()
    {
        foreach (var entity in marked.GetEntities())
        {
            // The group matches by event alone, so an entity that is none of the four campaign
            // kinds is skipped and keeps its events.
            if (!entity.hasIslandProvince && !entity.hasIsland && !entity.hasIslandStage && !entity.isIslandStageDifficulty) continue;
            entity.isIslandOnLoadedStateEvent = false;
            entity.isIslandLockedStateEvent = false;
            entity.isIslandUnlockedStateEvent = false;
            entity.isIslandHeadStateEvent = false;
            entity.isSelectedEvent = false;
            entity.isDeselectedEvent = false;
            entity.isIslandNormalStateEvent = false;
            entity.isIslandHardStateEvent = false;
            entity.isIslandInsaneStateEvent = false;
            entity.isIslandStageDifficultyCompletedEvent = false;
            entity.isIslandStageCompleteStarsEvent = false;
        }
    }
}
