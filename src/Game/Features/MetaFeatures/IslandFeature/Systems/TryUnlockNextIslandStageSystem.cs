/*
 * First link in the chain that opens what follows a victory. EndVictorySystem flags the won stage;
 * this system flags either the next stage for UnlockIslandStageSystem or the parent island for
 * TryUnlockNextIslandSystem. The requests are not cleared here, so RequestUnlockCleanupSystem has
 * to run after the whole chain.
 */
namespace Game.Runtime.Features.MetaFeatures.IslandFeature.Systems;

/// <summary>Finds the stage after a won one. Behind an island's last stage the island passes the request on.</summary>
public sealed class TryUnlockNextIslandStageSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> won = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.IslandStage, MetaMatcher.Id, MetaMatcher.IslandProvinceId, MetaMatcher.IslandId, MetaMatcher.RequestSelfUnlockNext));
    readonly IGroup<MetaEntity> stages = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.IslandStage, MetaMatcher.Id, MetaMatcher.IslandProvinceId, MetaMatcher.IslandId));
    readonly IGroup<MetaEntity> islands = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.Island, MetaMatcher.Id, MetaMatcher.IslandProvinceId));

    public void Execute()
    {
        foreach (var stage in won.GetEntities())
        {
            int province = stage.islandProvinceId.value, island = stage.islandId.value;
            // The island needs both ids to be found, as an island id is compared within its
            // province.
            if (stage.isIslandIndexLast)
            {
                foreach (var parent in islands.GetEntities())
                    if (parent.islandProvinceId.value == province && parent.id.value == island) parent.isRequestSelfUnlockNext = true;
                continue;
            }
            // Stage ids have to be consecutive within an island: after stage 2 comes 3, and a gap
            // would end the search without a result. A next stage that is already open gets the
            // flag too, but UnlockIslandStageSystem takes locked ones only.
            foreach (var next in stages.GetEntities())
                if (next.IsInIsland(province, island) && next.id.value == stage.id.value + 1) next.isRequestSelfUnlock = true;
        }
    }
}
