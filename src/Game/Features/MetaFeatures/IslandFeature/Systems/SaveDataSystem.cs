/*
 * Collects a stage's state and the waves and stars of its difficulties into one record and stores
 * it. Stages are flagged by EndVictorySystem and UnlockIslandStageSystem, and because the request
 * is a flag, several in one frame lead to a single write with the values found here.
 */
using Game.Runtime.Data;

namespace Game.Runtime.Features.MetaFeatures.IslandFeature.Systems;

/// <summary>Writes the records of all stages that have asked for it in this frame.</summary>
public sealed class SaveDataSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> asked = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.IslandStage, MetaMatcher.Id, MetaMatcher.IslandProvinceId, MetaMatcher.IslandId, MetaMatcher.IslandStageMetaId,
        MetaMatcher.RequestSelfIslandSaveData));
    readonly IGroup<MetaEntity> difficulties = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.IslandStageDifficulty, MetaMatcher.Id, MetaMatcher.IslandStageMetaId));

    public void Execute()
    {
        foreach (var stage in asked.GetEntities())
        {
            stage.isRequestSelfIslandSaveData = false;
            // No waves or stars are passed in; the loop below fills them in, so both collections
            // have to exist once the record is constructed.
            var record = new StorageData.IslandStageData.SaveData(
                stage.islandProvinceId.value, stage.islandId.value, stage.id.value, stage.ConvertIslandDifficultToInt(), null, null);
            foreach (var difficulty in difficulties.GetEntities())
            {
                if (difficulty.islandStageMetaId.value != stage.islandStageMetaId.value) continue;
                // The difficulty id is the index, matching the GetWave and GetStars lookups in
                // LoadDataSystem. Both components must be present by now; Restore sets them at
                // loading.
                record.wave[difficulty.id.value] = difficulty.islandStageMaxReachedWave.value;
                record.stars[difficulty.id.value] = difficulty.islandStageCompleteStars.value;
            }
            StorageData.IslandStageData.Save(record);
        }
    }
}
