/*
 * Reads or first stores the stock of each booster and passes it on as a load request, then marks
 * start-up as complete. The stock on the booster itself is not changed here.
 */
using Game.Runtime.Data;

namespace Game.Runtime.Features.MetaFeatures.ConsumablesFeature.Systems;

/// <summary>Brings back the saved stock; a new player begins with what the catalogue grants.</summary>
public sealed class LoadDataSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> requests = contexts.meta.GetGroup(MetaMatcher.RequestConsumablesLoadData);
    readonly IGroup<MetaEntity> boosters = contexts.meta.GetGroup(
        MetaMatcher.AllOf(MetaMatcher.Consumable, MetaMatcher.MetaId, MetaMatcher.ConsumableQuantity));

    public void Execute()
    {
        foreach (var startUp in requests.GetEntities())
        {
            startUp.isRequestConsumablesLoadData = false;
            foreach (var booster in boosters.GetEntities())
            {
                var (id, quantity) = (booster.metaId.value, booster.consumableQuantity.value);
                // A grant of 3 is saved and requested on the first launch; later the entity starts
                // at 0 and the stored number is used.
                if (StorageData.FirstLaunch && quantity > 0) StorageData.ConsumablesData.SaveStoreItemQuantity(id, quantity);
                else quantity = StorageData.ConsumablesData.LoadStoreItemQuantity(id);
                contexts.meta.CreateEntity().AddRequestConsumableQuantityIncreaseLoad(id, quantity);
            }
            startUp.isMetaDataConsumablesInitializeCompleted = true;
        }
    }
}
