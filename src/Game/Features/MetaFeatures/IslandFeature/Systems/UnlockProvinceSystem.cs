/*
 * Opens a flagged province that is still locked, moves the selection there and asks
 * UnlockIslandSystem for its first island, which in turn asks for the first stage.
 */
namespace Game.Runtime.Features.MetaFeatures.IslandFeature.Systems;

/// <summary>Opens a province and turns to it and to its first island, so that the island map always has an island to show.</summary>
public sealed class UnlockProvinceSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> asked = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.IslandProvince, MetaMatcher.Id, MetaMatcher.IslandLockedState, MetaMatcher.RequestSelfUnlock));
    /// <summary>
    /// Limited to provinces and islands, so a selected stage or difficulty is left alone.
    /// </summary>
    readonly IGroup<MetaEntity> selected = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.Selected)
        .AnyOf(MetaMatcher.IslandProvince, MetaMatcher.Island));
    readonly IGroup<MetaEntity> islands = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.Island, MetaMatcher.Id, MetaMatcher.IslandProvinceId));

    public void Execute()
    {
        foreach (var province in asked.GetEntities())
        {
            province.Unlock();
            // Clears the old selection in the whole campaign first; done after the selecting
            // below, it would undo that as well.
            foreach (var left in selected.GetEntities()) left.Deselect();
            province.Select();
            foreach (var island in islands.GetEntities())
            {
                if (island.islandProvinceId.value != province.id.value || island.id.value != 0) continue;
                // The island with id 0 is selected right away, even though its unlocking waits for
                // UnlockIslandSystem. If it is already open, it is just selected.
                if (island.isIslandLockedState) island.isRequestSelfUnlock = true;
                island.Select();
            }
        }
    }
}
