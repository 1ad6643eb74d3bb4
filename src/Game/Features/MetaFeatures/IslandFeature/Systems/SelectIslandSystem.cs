/*
 * Moves the selection among the islands of the selected province. An unknown island, one of
 * another province or one already selected changes nothing, so a request cannot leave the province
 * without its selected island.
 */
namespace Game.Runtime.Features.MetaFeatures.IslandFeature.Systems;

/// <summary>Turns to another island of the selected province.</summary>
public sealed class SelectIslandSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> requests = contexts.meta.GetGroup(MetaMatcher.RequestSelectIslandById);
    readonly IGroup<MetaEntity> provinces = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.IslandProvince, MetaMatcher.Id, MetaMatcher.Selected));
    readonly IGroup<MetaEntity> islands = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.Island, MetaMatcher.Id, MetaMatcher.IslandProvinceId));

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            // Read before Destroy, because the value belongs to the request entity.
            var chosen = request.requestSelectIslandById.value;
            request.Destroy();
            foreach (var province in provinces.GetEntities()) Select(province.id.value, chosen);
        }
    }

    void Select(int province, int chosen)
    {
        foreach (var island in islands.GetEntities())
        {
            if (island.islandProvinceId.value != province || island.id.value != chosen || island.isSelected) continue;
            island.Select();
            // The new island is selected by now and has to be excluded here. Islands of other
            // provinces keep their selection.
            foreach (var other in islands.GetEntities())
                if (other != island && other.islandProvinceId.value == province && other.isSelected) other.Deselect();
            return;
        }
    }
}
