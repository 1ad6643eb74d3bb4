/*
 * Removes the awaited stage id from advertisement entities as soon as a stage with the head state
 * event has the same or a higher id.
 */
namespace Game.Runtime.Features.UIFeatures.AdsFeature.Systems;

/// <summary>Spares beginners: there are no advertisements after battles before a certain stage is reached.</summary>
public sealed class OpenAdsSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> reached = contexts.meta.GetGroup(
        MetaMatcher.AllOf(MetaMatcher.IslandStage, MetaMatcher.IslandHeadStateEvent, MetaMatcher.IslandStageMetaId));
    readonly IGroup<UiEntity> waiting = contexts.ui.GetGroup(UiMatcher.AllOf(UiMatcher.Ads, UiMatcher.IslandStageMetaId));

    public void Execute()
    {
        // If 120 is awaited, 119 changes nothing, while 120 or 125 ends the waiting.
        foreach (var stage in reached.GetEntities())
            foreach (var ads in waiting.GetEntities())
                if (stage.islandStageMetaId.value >= ads.islandStageMetaId.value) ads.RemoveIslandStageMetaId();
    }
}
