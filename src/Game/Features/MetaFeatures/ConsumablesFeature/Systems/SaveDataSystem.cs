/*
 * Writes the quantity of each consumable marked for saving to storage and clears the mark, so
 * several changes before one run end in a single write.
 */
using Game.Runtime.Data;

namespace Game.Runtime.Features.MetaFeatures.ConsumablesFeature.Systems;

public sealed class SaveDataSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> changed = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.Consumable, MetaMatcher.RequestSelfConsumableQuantitySave));

    public void Execute()
    {
        foreach (var booster in changed.GetEntities())
        {
            booster.isRequestSelfConsumableQuantitySave = false;
            StorageData.ConsumablesData.SaveStoreItemQuantity(booster.metaId.value, booster.consumableQuantity.value);
        }
    }
}
