/*
 * Opens what follows a victory by passing request flags along the campaign. RequestSelfUnlockNext
 * climbs from the won stage to its island and province as long as each is the last of its kind;
 * RequestSelfUnlock then goes to the successor and descends from province to first island to first
 * stage. Each system reads flags that an earlier one has set, and RequestUnlockCleanupSystem
 * clears both, so it has to come after all of them. The unlocking systems match locked entities
 * only, which makes repeated requests harmless to what is open.
 */
using Game.Runtime.Core;
using static MetaMatcher;

namespace Game.Runtime.Features.MetaFeatures.IslandFeature;

/// <summary>Finds the stage after a won one. Behind an island's last stage the island passes the request on.</summary>
public sealed class TryUnlockNextIslandStageSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> won = contexts.meta.AllOf(IslandStage, Id, IslandProvinceId, IslandId, RequestSelfUnlockNext);
    readonly IGroup<MetaEntity> stages = contexts.meta.AllOf(IslandStage, Id, IslandProvinceId, IslandId);
    readonly IGroup<MetaEntity> islands = contexts.meta.AllOf(Island, Id, IslandProvinceId);

    public void Execute()
    {
        foreach (var stage in won)
        {
            int province = stage.islandProvinceId.value, island = stage.islandId.value;
            if (stage.isIslandIndexLast)
            {
                // Winning the last stage of island 2 marks island 2. If that is not the last
                // island, TryUnlockNextIslandSystem asks island 3, and UnlockIslandSystem asks its
                // stage 0.
                foreach (var parent in islands)
                    if (parent.islandProvinceId.value == province && parent.id.value == island) parent.isRequestSelfUnlockNext = true;
                continue;
            }
            // Stage numbers have to run without gaps: after stage 4 only number 5 of the same
            // island is asked. Whether it is still locked is left to UnlockIslandStageSystem.
            foreach (var next in stages)
                if (next.IsInIsland(province, island) && next.id.value == stage.id.value + 1) next.isRequestSelfUnlock = true;
        }
    }
}

/// <summary>Finds the island after a finished one. Behind a province's last island the province passes the request on.</summary>
public sealed class TryUnlockNextIslandSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> finished = contexts.meta.AllOf(Island, Id, IslandProvinceId, RequestSelfUnlockNext);
    readonly IGroup<MetaEntity> islands = contexts.meta.AllOf(Island, Id, IslandProvinceId);
    readonly IGroup<MetaEntity> provinces = contexts.meta.AllOf(IslandProvince, Id);

    public void Execute()
    {
        foreach (var island in finished)
        {
            var province = island.islandProvinceId.value;
            if (island.isIslandIndexLast)
            {
                foreach (var parent in provinces)
                    if (parent.id.value == province) parent.isRequestSelfUnlockNext = true;
                continue;
            }
            // Island numbers start from 0 in each province, so the number alone would also match
            // islands elsewhere.
            foreach (var next in islands)
                if (next.islandProvinceId.value == province && next.id.value == island.id.value + 1) next.isRequestSelfUnlock = true;
        }
    }
}

/// <summary>Finds the province after a finished one; behind the last there is none.</summary>
public sealed class TryUnlockNextProvinceSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> finished = contexts.meta.AllOf(IslandProvince, Id, RequestSelfUnlockNext);
    readonly IGroup<MetaEntity> provinces = contexts.meta.AllOf(IslandProvince, Id);

    public void Execute()
    {
        foreach (var province in finished)
            foreach (var next in provinces)
                if (next.id.value == province.id.value + 1) next.isRequestSelfUnlock = true;
    }
}

/// <summary>Opens a province and turns to it and to its first island, so that the island map always has an island to show.</summary>
public sealed class UnlockProvinceSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// Only a locked province matches, so a request for an open one changes neither the locks nor
    /// the selection.
    /// </summary>
    readonly IGroup<MetaEntity> asked = contexts.meta.AllOf(IslandProvince, Id, IslandLockedState, RequestSelfUnlock);
    readonly IGroup<MetaEntity> selected = contexts.meta.GetGroup(AllOf(Selected).AnyOf(IslandProvince, Island));
    readonly IGroup<MetaEntity> islands = contexts.meta.AllOf(Island, Id, IslandProvinceId);

    public void Execute()
    {
        foreach (var province in asked)
        {
            province.Unlock();
            // The former province and island are deselected before the new ones are selected; run
            // later, this loop would undo the new selection too.
            foreach (var left in selected) left.Deselect();
            province.Select();
            foreach (var island in islands)
            {
                if (island.islandProvinceId.value != province.id.value || island.id.value != 0) continue;
                // Opening the island is left to UnlockIslandSystem, which also asks for its first
                // stage; an island that is open already is only selected.
                if (island.isIslandLockedState) island.isRequestSelfUnlock = true;
                island.Select();
            }
        }
    }
}

/// <summary>Opens an island and asks for its first stage.</summary>
public sealed class UnlockIslandSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> asked = contexts.meta.AllOf(Island, Id, IslandProvinceId, IslandLockedState, RequestSelfUnlock);
    readonly IGroup<MetaEntity> lockedStages = contexts.meta.AllOf(IslandStage, Id, IslandProvinceId, IslandId, IslandLockedState);

    public void Execute()
    {
        foreach (var island in asked)
        {
            island.Unlock();
            // An open island with all its stages locked would offer nothing to play, so its stage
            // 0 is asked as well.
            foreach (var stage in lockedStages)
                if (stage.IsInIsland(island.islandProvinceId.value, island.id.value) && stage.id.value == 0) stage.isRequestSelfUnlock = true;
        }
    }
}

/// <summary>Opens a stage at Normal; it becomes the head of the campaign.</summary>
public sealed class UnlockIslandStageSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> asked = contexts.meta.AllOf(IslandStage, IslandStageMetaId, IslandLockedState, RequestSelfUnlock);
    readonly IGroup<MetaEntity> heads = contexts.meta.AllOf(IslandStage, IslandHeadState);
    readonly IGroup<MetaEntity> lockedDifficulties = contexts.meta.AllOf(MetaMatcher.IslandStageDifficulty, Id, IslandStageMetaId, IslandLockedState);

    public void Execute()
    {
        foreach (var stage in asked)
        {
            stage.Unlock();
            // The old head is cleared first; done after the next line, this would take the flag
            // from the new head too. SelectHeadIslandStageSystem relies on the flag to find the
            // farthest stage.
            foreach (var head in heads) head.isIslandHeadState = false;
            stage.isIslandHeadState = stage.isIslandHeadStateEvent = true;
            stage.isRequestSelfIslandSaveData = true;
            const int Normal = (int)GlobalConstants.IslandStageDifficulty.Normal;
            // The other difficulties stay locked until UnlockIslandStageDifficultySystem sees a
            // first victory on this stage.
            foreach (var difficulty in lockedDifficulties)
                if (difficulty.islandStageMetaId.value == stage.islandStageMetaId.value && difficulty.id.value == Normal) difficulty.Unlock();
        }
    }
}

/// <summary>The first difficulty won on a stage opens all others.</summary>
public sealed class UnlockIslandStageDifficultySystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// Matches the event flag, not the completed flag itself. Legacy raises no such event, as
    /// EndVictorySystem returns before setting it.
    /// </summary>
    readonly IGroup<MetaEntity> completed = contexts.meta.AllOf(
        MetaMatcher.IslandStageDifficulty, Id, IslandStageMetaId, IslandStageDifficultyCompletedEvent);
    readonly IGroup<MetaEntity> locked = contexts.meta.AllOf(MetaMatcher.IslandStageDifficulty, Id, IslandStageMetaId, IslandLockedState);

    public void Execute()
    {
        // A later victory on the same stage finds nothing locked and changes nothing.
        foreach (var difficulty in completed)
            foreach (var other in locked)
                if (other.islandStageMetaId.value == difficulty.islandStageMetaId.value && other != difficulty) other.Unlock();
    }
}

/// <summary>Removes unlock requests for what is open already.</summary>
public sealed class RequestUnlockCleanupSystem(Contexts contexts) : ClearComponentsSystem<MetaEntity>(contexts.meta,
    [RequestSelfUnlockNext, RequestSelfUnlock]);
