/*
 * Turns the stored stage records into the state of the campaign's entities, once InitializeSystem
 * has built them and raised the request. LoadStages restores stages with their difficulties and
 * returns the head, the farthest open stage. From its province and island, OpenIslands and
 * OpenProvinces work out what else is open and what is selected. Completion is flagged last, when
 * the entities are in their restored state.
 */
using Game.Runtime.Data;

namespace Game.Runtime.Features.MetaFeatures.IslandFeature.Systems;

/// <summary>Restores what the player has won so far, and opens the campaign up to the farthest stage.</summary>
public sealed class LoadDataSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> requests = contexts.meta.GetGroup(MetaMatcher.RequestIslandsLoadData);
    readonly IGroup<MetaEntity> provinces = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.IslandProvince, MetaMatcher.Id));
    readonly IGroup<MetaEntity> islands = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.Island, MetaMatcher.Id, MetaMatcher.IslandProvinceId));
    readonly IGroup<MetaEntity> stages = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.IslandStage, MetaMatcher.Id, MetaMatcher.IslandProvinceId, MetaMatcher.IslandId, MetaMatcher.IslandStageMetaId));
    readonly IGroup<MetaEntity> difficulties = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.IslandStageDifficulty, MetaMatcher.Id, MetaMatcher.IslandStageMetaId));

    public void Execute()
    {
        foreach (var startUp in requests.GetEntities())
        {
            // Cleared before loading, so a campaign without a head is not tried again in the next
            // frame.
            startUp.isRequestIslandsLoadData = false;
            // Without a single stage the game has nothing to start with, and says so by never getting ready.
            if (LoadStages() is not { } head) continue;
            head.isIslandHeadState = head.isIslandHeadStateEvent = true;
            OpenIslands(head.islandProvinceId.value, head.islandId.value);
            OpenProvinces(head.islandProvinceId.value);
            startUp.isIslandsInitializeCompleted = true;
        }
    }

    /// <summary>Returns the farthest stage that is open. None before it stays locked: it may be new there, or its record lost.</summary>
    MetaEntity? LoadStages()
    {
        var byStage = difficulties.GetEntities().ToLookup(static difficulty => difficulty.islandStageMetaId.value);
        // The order of this array is taken as the order of the campaign: the head is found by
        // index, and whatever stands before it is opened.
        var all = stages.GetEntities();
        var records = Array.ConvertAll(all, static stage => StorageData.IslandStageData.Load(stage.islandProvinceId.value, stage.islandId.value, stage.id.value));
        // A negative state means locked, 0 means open but not won. If no record is open the index
        // is -1 and the method returns null.
        var head = Array.FindLastIndex(records, static record => record.state >= 0);
        // The campaign has grown since the player won its last stage.
        if (head >= 0 && head < all.Length - 1 && records[head].state > 0) head++;
        // With states 2, -1, 1, -1 the head is index 2; it has been won, so the head moves to
        // index 3. Index 1 and index 3 are then raised from -1 to 0, while the others keep their
        // state. Stages behind the head stay locked.
        for (var i = 0; i < all.Length; i++) Restore(all[i], records[i], i <= head ? Math.Max(records[i].state, 0) : records[i].state, byStage);
        return head < 0 ? null : all[head];
    }

    /// <summary>
    /// `state` may be higher than the one in `record`, as LoadStages raises it for stages up to the
    /// head; waves and stars still come from the record.
    /// </summary>
    static void Restore(MetaEntity stage, StorageData.IslandStageData.SaveData record, int state, ILookup<int, MetaEntity> byStage)
    {
        stage.isIslandOnLoadedStateEvent = true;
        stage.ConvertIslandDifficultToComponent(state);
        foreach (var difficulty in byStage[stage.islandStageMetaId.value])
        {
            var id = difficulty.id.value;
            difficulty.isIslandOnLoadedStateEvent = true;
            // At state 1, difficulty 0 is unlocked and completed, 1 is unlocked, and 2 is locked.
            // At state -1 none with an id from 0 up is open.
            difficulty.isIslandUnlockedState = difficulty.isIslandUnlockedStateEvent = id <= state;
            difficulty.isIslandLockedState = difficulty.isIslandLockedStateEvent = id > state;
            difficulty.isIslandStageDifficultyCompleted = difficulty.isIslandStageDifficultyCompletedEvent = id < state;
            difficulty.ReplaceIslandStageMaxReachedWave(record.GetWave(id));
            difficulty.ReplaceIslandStageCompleteStars(record.GetStars(id));
        }
    }

    void OpenIslands(int headProvince, int headIsland)
    {
        foreach (var island in islands.GetEntities())
        {
            var province = island.islandProvinceId.value;
            // Compares province first, then island. With the head in province 1, island 2, island
            // 5 of province 0 opens, and island 3 of province 1 is left as it is.
            if (province > headProvince || province == headProvince && island.id.value > headIsland) continue;
            Open(island, province == headProvince && island.id.value == headIsland);
        }
    }

    void OpenProvinces(int headProvince)
    {
        foreach (var province in provinces.GetEntities())
        {
            if (province.id.value > headProvince) continue;
            Open(province, province.id.value == headProvince);
            // Progress is counted after LoadStages has restored the stages, since it is taken from
            // them.
            stages.CountProgress(province);
        }
    }

    static void Open(MetaEntity entity, bool isHead)
    {
        entity.isIslandOnLoadedStateEvent = true;
        // Withdraws a locked event raised earlier, which would contradict the unlocking that
        // follows.
        entity.isIslandLockedStateEvent = false;
        entity.Unlock();
        // Assigned both ways, so an opened entity off the head's path also loses a selection it
        // may have had.
        entity.isSelected = entity.isSelectedEvent = isHead;
    }
}
