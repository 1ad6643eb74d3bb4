/*
 * Second link of the chain, fed by TryUnlockNextIslandStageSystem when an island's last stage was
 * won. It flags the next island for UnlockIslandSystem, or the province for
 * TryUnlockNextProvinceSystem, and so has to run between those two finders for a victory to get
 * through in one pass.
 */
namespace Game.Runtime.Features.MetaFeatures.IslandFeature.Systems;

/// <summary>Finds the island after a finished one. Behind a province's last island the province passes the request on.</summary>
public sealed class TryUnlockNextIslandSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> finished = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.Island, MetaMatcher.Id, MetaMatcher.IslandProvinceId, MetaMatcher.RequestSelfUnlockNext));
    readonly IGroup<MetaEntity> islands = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.Island, MetaMatcher.Id, MetaMatcher.IslandProvinceId));
    readonly IGroup<MetaEntity> provinces = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.IslandProvince, MetaMatcher.Id));

    public void Execute()
    {
        foreach (var island in finished.GetEntities())
        {
            var province = island.islandProvinceId.value;
            // If island 3 is the last of province 0, province 0 gets the request, and the search
            // goes on from there.
            if (island.isIslandIndexLast)
            {
                foreach (var parent in provinces.GetEntities())
                    if (parent.id.value == province) parent.isRequestSelfUnlockNext = true;
                continue;
            }
            // Island ids must be consecutive within their province; an id without a successor
            // opens nothing.
            foreach (var next in islands.GetEntities())
                if (next.islandProvinceId.value == province && next.id.value == island.id.value + 1) next.isRequestSelfUnlock = true;
        }
    }
}
