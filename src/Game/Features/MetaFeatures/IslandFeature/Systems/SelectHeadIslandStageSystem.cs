/*
 * Translates a request for the head into two ordinary selection requests, one for the island and
 * one for the stage, which SelectIslandSystem and SelectIslandStageSystem carry out. If the head
 * lies in a province that is not selected, the request ends without effect.
 */
namespace Game.Runtime.Features.MetaFeatures.IslandFeature.Systems;

/// <summary>Asks for the farthest stage and its island, if the player looks at their province.</summary>
public sealed class SelectHeadIslandStageSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> requests = contexts.meta.GetGroup(MetaMatcher.RequestSelectIslandStageHead);
    readonly IGroup<MetaEntity> provinces = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.IslandProvince, MetaMatcher.Id, MetaMatcher.Selected));
    readonly IGroup<MetaEntity> heads = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.IslandHeadState, MetaMatcher.IslandStageMetaId, MetaMatcher.IslandProvinceId, MetaMatcher.IslandId));

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            foreach (var province in provinces.GetEntities())
                foreach (var head in heads.GetEntities())
                {
                    if (head.islandProvinceId.value != province.id.value) continue;
                    contexts.meta.CreateEntity().AddRequestSelectIslandById(head.islandId.value);
                    // SelectIslandStageSystem treats a request for a selected stage as a
                    // deselection, so asking for the head twice turns it off again. The island
                    // request has no such effect.
                    contexts.meta.CreateEntity().AddRequestSelectIslandStageByMetaId(head.islandStageMetaId.value);
                    // One head is enough for a province; a second would add competing requests.
                    break;
                }
            request.Destroy();
        }
    }
}
