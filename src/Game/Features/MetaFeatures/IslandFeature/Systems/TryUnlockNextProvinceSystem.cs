/*
 * Last finder of the chain: it flags the following province, and UnlockProvinceSystem then opens
 * it if it is still locked.
 */
namespace Game.Runtime.Features.MetaFeatures.IslandFeature.Systems;

/// <summary>Finds the province after a finished one; behind the last there is none.</summary>
public sealed class TryUnlockNextProvinceSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> finished = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.IslandProvince, MetaMatcher.Id, MetaMatcher.RequestSelfUnlockNext));
    readonly IGroup<MetaEntity> provinces = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.IslandProvince, MetaMatcher.Id));

    public void Execute()
    {
        // Province ids are expected to be consecutive. After province 0 the search is for 1;
        // without a match no request is made.
        foreach (var province in finished.GetEntities())
            foreach (var next in provinces.GetEntities())
                if (next.id.value == province.id.value + 1) next.isRequestSelfUnlock = true;
    }
}
