/*
 * Sets the order in which the campaign's systems run, and holds those that clear events, build the
 * campaign, restore it and save it. InitializeSystem creates the entities and then marks the
 * start-up entity for LoadDataSystem. That one looks for the head, the farthest open stage, opens
 * islands and provinces up to it and reports completion. During play, a stage marked for saving is
 * written out by SaveDataSystem at the end of the list.
 */
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Data;
using Game.Runtime.Features.MetaFeatures.IslandsGearFeature;
using static MetaMatcher;

namespace Game.Runtime.Features.MetaFeatures.IslandFeature;

/// <summary>
/// The campaign: what is open, what is chosen, what is being played. A victory is recorded, opens what follows and is saved
/// within one pass of this list.
/// </summary>
public sealed class IslandSystems : Feature
{
    public IslandSystems(Contexts contexts)
    {
        // Must stay ahead of the systems that raise events; further down it would wipe events
        // raised in the same pass before later readers saw them.
        Add(new EventsCleanupSystem(contexts));
        Add(new InitializeSystem(contexts));
        Add(new LoadDataSystem(contexts));

        Add(new EndGameSystemSystem(contexts));
        Add(new EndVictorySystem(contexts));
        Add(new CurrentStateResetSystem(contexts));

        // The steps that look for what comes next stand before those that unlock, so that a new
        // unlock need not wait for another pass.
        Add(new TryUnlockNextIslandStageSystem(contexts));
        Add(new TryUnlockNextIslandSystem(contexts));
        Add(new TryUnlockNextProvinceSystem(contexts));
        Add(new UnlockProvinceSystem(contexts));
        Add(new UnlockIslandSystem(contexts));
        Add(new UnlockIslandStageSystem(contexts));
        Add(new UnlockIslandStageDifficultySystem(contexts));
        Add(new RequestUnlockCleanupSystem(contexts));

        Add(new SelectHeadIslandStageSystem(contexts));
        Add(new SelectIslandSystem(contexts));
        Add(new SelectIslandStageSystem(contexts));
        Add(new SelectIslandStageDifficultySystem(contexts));
        Add(new SelfSelectIslandStageDifficultySystem(contexts));
        Add(new SelfDeselectIslandStageDifficultySystem(contexts));

        Add(new StartSelectedIslandStageSystem(contexts));
        Add(new RestartSystem(contexts));
        Add(new UnloadSystem(contexts));
        Add(new SendRequestsCreateModifiersSystem(contexts));
        Add(new LoadIslandSystem(contexts));
        // Last, so that the record holds what victories and unlocks have changed earlier in the
        // pass.
        Add(new SaveDataSystem(contexts));
    }
}

/// <summary>Clears last frame's campaign events.</summary>
public sealed class EventsCleanupSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> marked = contexts.meta.AnyOf(
        IslandOnLoadedStateEvent, IslandLockedStateEvent, IslandUnlockedStateEvent,
        IslandHeadStateEvent, SelectedEvent, DeselectedEvent, IslandNormalStateEvent,
        IslandHardStateEvent, IslandInsaneStateEvent, IslandStageDifficultyCompletedEvent,
        IslandStageCompleteStarsEvent);

    public void Execute()
    {
        foreach (var entity in marked)
        {
            // Selection events are not peculiar to the campaign, so the group can hold other
            // entities, whose events are left alone.
            if (!entity.hasIslandProvince && !entity.hasIsland && !entity.hasIslandStage && !entity.isIslandStageDifficulty) continue;
            entity.isIslandOnLoadedStateEvent = false;
            entity.isIslandLockedStateEvent = false;
            entity.isIslandUnlockedStateEvent = false;
            entity.isIslandHeadStateEvent = false;
            entity.isSelectedEvent = false;
            entity.isDeselectedEvent = false;
            entity.isIslandNormalStateEvent = false;
            entity.isIslandHardStateEvent = false;
            entity.isIslandInsaneStateEvent = false;
            entity.isIslandStageDifficultyCompletedEvent = false;
            entity.isIslandStageCompleteStarsEvent = false;
        }
    }
}

/// <summary>Builds the campaign's entities when the data of all features is asked for.</summary>
public sealed class InitializeSystem(Contexts contexts) : SelfRequestSystem<MetaEntity>(contexts.meta, RequestIslandsInitialize)
{
    protected override void Serve(MetaEntity startUp)
    {
        var gear = Scene.Current.Find<IslandsGearView>() ?? throw new InvalidOperationException("islandsShowcaseView was not found!");
        // Has to precede the build, during which the builder asks the gear for island templates
        // and biome materials.
        gear.Ctor(contexts.meta);
        new CampaignBuilder(contexts.meta, gear).Build(RootConfig.Instance.islandsBundleConfig);
        // Asked for only now, because loading works on the entities just built.
        startUp.isRequestIslandsLoadData = true;
    }
}

/// <summary>Restores what the player has won so far, and opens the campaign up to the farthest stage.</summary>
public sealed class LoadDataSystem(Contexts contexts) : SelfRequestSystem<MetaEntity>(contexts.meta, RequestIslandsLoadData)
{
    readonly IGroup<MetaEntity> provinces = contexts.meta.AllOf(IslandProvince, Id);
    readonly IGroup<MetaEntity> islands = contexts.meta.AllOf(Island, Id, IslandProvinceId);
    readonly IGroup<MetaEntity> stages = contexts.meta.AllOf(IslandStage, Id, IslandProvinceId, IslandId, IslandStageMetaId);
    readonly IGroup<MetaEntity> difficulties = contexts.meta.AllOf(MetaMatcher.IslandStageDifficulty, Id, IslandStageMetaId);

    protected override void Serve(MetaEntity startUp)
    {
        // A campaign without stages never reports ready.
        if (LoadStages() is not { } head) return;
        head.isIslandHeadState = head.isIslandHeadStateEvent = true;
        OpenIslands(head.islandProvinceId.value, head.islandId.value);
        OpenProvinces(head.islandProvinceId.value);
        startUp.isIslandsInitializeCompleted = true;
    }

    /// <summary>Returns the farthest open stage. Earlier stages are unlocked too: they may be new, or their records lost.</summary>
    MetaEntity? LoadStages()
    {
        // Groups the difficulties by stage once, so that Restore need not search them all for each
        // stage.
        var byStage = difficulties.GetEntities().ToLookup(static difficulty => difficulty.islandStageMetaId.value);
        var all = stages.GetEntities();
        // Keeps the order of the stages: records[i] belongs to all[i].
        var records = Array.ConvertAll(all, static stage =>
            StorageData.IslandStageData.Load(stage.islandProvinceId.value, stage.islandId.value, stage.id.value));
        // Farthest means last in the array, so the stages have to come in campaign order. A
        // negative state marks a stage that is not open; if all are negative the result is -1 and
        // no head is returned.
        var head = Array.FindLastIndex(records, static record => record.state >= 0);
        // The campaign has grown since the player won its last stage.
        if (head >= 0 && head < all.Length - 1 && records[head].state > 0) head++;
        // Up to the head a negative state is raised to 0, which opens the stage; beyond it the
        // state is kept. States 2, -1, 1, -1 put the head at index 2, which moves on to 3 because
        // that stage has been won, and the result is 2, 0, 1, 0.
        for (var i = 0; i < all.Length; i++) Restore(all[i], records[i], i <= head ? Math.Max(records[i].state, 0) : records[i].state, byStage);
        return head < 0 ? null : all[head];
    }

    /// <summary>
    /// The state is the id of the hardest open difficulty. With state 1, difficulty 0 is completed
    /// and open, 1 is open but not completed, and those above are locked; -1 locks them all.
    /// </summary>
    static void Restore(MetaEntity stage, StorageData.IslandStageData.SaveData record, int state, ILookup<int, MetaEntity> byStage)
    {
        stage.isIslandOnLoadedStateEvent = true;
        stage.ConvertIslandDifficultToComponent(state);
        foreach (var difficulty in byStage[stage.islandStageMetaId.value])
        {
            var id = difficulty.id.value;
            difficulty.isIslandOnLoadedStateEvent = true;
            difficulty.isIslandUnlockedState = difficulty.isIslandUnlockedStateEvent = id <= state;
            difficulty.isIslandLockedState = difficulty.isIslandLockedStateEvent = id > state;
            difficulty.isIslandStageDifficultyCompleted = difficulty.isIslandStageDifficultyCompletedEvent = id < state;
            // Replaced, not added, because the builder has already given both components a value
            // of 0.
            difficulty.ReplaceIslandStageMaxReachedWave(record.GetWave(id));
            difficulty.ReplaceIslandStageCompleteStars(record.GetStars(id));
        }
    }

    void OpenIslands(int headProvince, int headIsland)
    {
        foreach (var island in islands)
        {
            var province = island.islandProvinceId.value;
            // Skips what lies beyond the head. With the head on island 2 of province 1, island 5
            // of province 0 is opened, but island 3 of province 1 is not.
            if (province > headProvince || province == headProvince && island.id.value > headIsland) continue;
            Open(island, province == headProvince && island.id.value == headIsland);
        }
    }

    void OpenProvinces(int headProvince)
    {
        foreach (var province in provinces)
        {
            if (province.id.value > headProvince) continue;
            Open(province, province.id.value == headProvince);
            // Relies on LoadStages having run, so that the stages already carry their restored
            // states. Provinces beyond the head are not counted here.
            stages.CountProgress(province);
        }
    }

    static void Open(MetaEntity entity, bool isHead)
    {
        entity.isIslandOnLoadedStateEvent = true;
        // The builder raised this event along with the locked state; it is withdrawn so that an
        // opened entity does not announce both.
        entity.isIslandLockedStateEvent = false;
        entity.Unlock();
        // Leaves the head's island and province selected and clears the selection of the others
        // opened here.
        entity.isSelected = entity.isSelectedEvent = isHead;
    }
}

/// <summary>Writes the records of all stages that have asked for it in this frame.</summary>
public sealed class SaveDataSystem(Contexts contexts)
    : SelfRequestSystem<MetaEntity>(contexts.meta, RequestSelfIslandSaveData, IslandStage, Id, IslandProvinceId, IslandId, IslandStageMetaId)
{
    readonly IGroup<MetaEntity> difficulties = contexts.meta.AllOf(MetaMatcher.IslandStageDifficulty, Id, IslandStageMetaId);

    protected override void Serve(MetaEntity stage)
    {
        // No waves or stars are passed in, so SaveData itself has to provide the two arrays that
        // the loop fills by difficulty id.
        var record = new StorageData.IslandStageData.SaveData(
            stage.islandProvinceId.value, stage.islandId.value, stage.id.value, stage.ConvertIslandDifficultToInt(), null, null);
        foreach (var difficulty in difficulties)
        {
            // The group holds the difficulties of the whole campaign; only those of this stage
            // belong in its record.
            if (difficulty.islandStageMetaId.value != stage.islandStageMetaId.value) continue;
            record.wave[difficulty.id.value] = difficulty.islandStageMaxReachedWave.value;
            record.stars[difficulty.id.value] = difficulty.islandStageCompleteStars.value;
        }
        // Saved after the loop, when the waves and stars have been filled in.
        StorageData.IslandStageData.Save(record);
    }
}
