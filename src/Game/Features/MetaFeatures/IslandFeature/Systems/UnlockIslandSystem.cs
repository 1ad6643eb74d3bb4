/*
 * Opens flagged islands that are still locked and passes the request on to their first stage. The
 * flag comes from TryUnlockNextIslandSystem or UnlockProvinceSystem, and UnlockIslandStageSystem
 * has to follow to open the stage.
 */
namespace Game.Runtime.Features.MetaFeatures.IslandFeature.Systems;

/// <summary>Opens an island and asks for its first stage.</summary>
public sealed class UnlockIslandSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> asked = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.Island, MetaMatcher.Id, MetaMatcher.IslandProvinceId, MetaMatcher.IslandLockedState, MetaMatcher.RequestSelfUnlock));
    readonly IGroup<MetaEntity> lockedStages = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.IslandStage, MetaMatcher.Id, MetaMatcher.IslandProvinceId, MetaMatcher.IslandId, MetaMatcher.IslandLockedState));

    public void Execute()
    {
        foreach (var island in asked.GetEntities())
        {
            island.Unlock();
            // Stage ids start at 0 in each island, so the island check is needed to pick the right
            // one.
            foreach (var stage in lockedStages.GetEntities())
                if (stage.IsInIsland(island.islandProvinceId.value, island.id.value) && stage.id.value == 0) stage.isRequestSelfUnlock = true;
        }
    }
}
