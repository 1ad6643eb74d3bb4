/*
 * Keeps the island strip and the lock panel in step with the map. Selecting a province sends the
 * strip its island count; the strip resets its items, which then ask for ids, and each new id
 * leads to a request for the item's state. Moves and unlocks on the map raise further state
 * requests. Selection runs both ways: a tap reaches SelectSystem, which turns the map, while a
 * move of the map makes ProvinceProgressSelectedStateSystem mark the item through that same
 * SelectSystem.
 */
using Game.Runtime.Features.MetaFeatures.IslandFeature;
using Game.Runtime.Features.MetaFeatures.IslandsGearFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.ProvinceProgressMenuFeature;

// The strip of a province's islands, and the panel over a locked one. IslandsMenuSystems runs these systems.

/// <summary>Every change of island by the player passes through here.</summary>
public sealed class SelectSystem(Contexts contexts) : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfSelect, ProvinceProgressMenuItem)
{
    readonly IGroup<UiEntity> selected = contexts.ui.AllOf(ProvinceProgressMenuItem, Selected);

    protected override void Serve(UiEntity item)
    {
        // Keeps a repeated request from turning the map again. Requests from
        // ProvinceProgressSelectedStateSystem also come here, so for an item not yet marked,
        // TurnMapTo gets the id of the island that is already selected.
        if (item.isSelected) return;
        item.SelectInsteadOf(selected);
        contexts.meta.TurnMapTo(item.id.value);
    }
}

public sealed class SetProvinceProgressLimitSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> provinces = contexts.meta.AllOf(MetaMatcher.IslandProvince, MetaMatcher.Id, MetaMatcher.SelectedEvent);
    readonly IGroup<MetaEntity> islands = contexts.meta.AllOf(MetaMatcher.Island, MetaMatcher.IslandProvinceId);
    readonly IGroup<UiEntity> strips = contexts.ui.AllOf(ProvinceProgressMenu);

    public void Execute()
    {
        // SelectedEvent is part of the group, so the islands are counted only when a province has
        // just been selected.
        if (provinces.First is not { } province) return;
        var count = 0;
        foreach (var island in islands)
            if (island.islandProvinceId.value == province.id.value) count++;
        foreach (var strip in strips) strip.ReplaceProvinceProgressMenuIslandLimit(count);
    }
}

/// <summary>Items ask in the order of the row, and each gets the next island's number.</summary>
public sealed class ProvinceProgressItemInitializeSystem(Contexts contexts)
    : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfProvinceProgressItemInitialize)
{
    readonly IGroup<UiEntity> items = contexts.ui.AllOf(ProvinceProgressMenuItem, Id);

    protected override void Serve(UiEntity asking)
    {
        // Items just reset carry -1 and do not raise the maximum, so three of them get 0, 1 and 2
        // in turn. Ids left from an earlier province would make the numbering go on from there.
        var last = -1;
        foreach (var item in items) last = Math.Max(last, item.id.value);
        asking.ReplaceId(last + 1);
        // Asked for only now, since the state is looked up by the new id.
        asking.isRequestSelfProvinceProgressItemUpdateInfo = true;
    }
}

/// <summary>The selector sets out early in a move; the items' states are renewed late in it, and when the map returns.</summary>
public sealed class OnIslandsGearMoveSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> frontLevels = contexts.meta.SelectedLevel;
    readonly IGroup<UiEntity> strips = contexts.ui.AllOf(ProvinceProgressMenu);
    readonly IGroup<UiEntity> items = contexts.ui.AllOf(ProvinceProgressMenuItem);

    public void Execute()
    {
        if (frontLevels.First is not { } level) return;
        if (level.isIslandsGearIslandLevelBeginMoveThresholdEvent)
            foreach (var strip in strips) strip.isRequestSelfProvinceProgressUpdateSelected = true;
        if (level.isIslandsGearIslandLevelEndMoveThresholdEvent || level.isIslandsGearEnableStateEvent)
            foreach (var item in items) item.isRequestSelfProvinceProgressItemUpdateInfo = true;
    }
}

public sealed class OnIslandsGearUnlockSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> ended = contexts.meta.AllOf(MetaMatcher.IslandsGearAnimationUnlockProcessStateEndedEvent);
    readonly IGroup<UiEntity> items = contexts.ui.AllOf(ProvinceProgressMenuItem);

    public void Execute()
    {
        if (ended.IsEmpty) return;
        foreach (var item in items) item.isRequestSelfProvinceProgressItemUpdateInfo = true;
    }
}

/// <summary>Brings the strip in line with the selected island, and locks it until the map's move has ended.</summary>
public sealed class ProvinceProgressSelectedStateSystem(Contexts contexts)
    : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfProvinceProgressUpdateSelected)
{
    readonly IGroup<MetaEntity> islands = contexts.meta.SelectedIsland;
    readonly IGroup<UiEntity> items = contexts.ui.AllOf(ProvinceProgressMenuItem, Id);

    protected override void Serve(UiEntity strip)
    {
        if (islands.First is not { } island) return;
        foreach (var item in items)
        {
            // Plain assignment also withdraws a select request pending on any other item: with
            // island 2 selected, items 0, 1 and 3 are set to false.
            item.isRequestSelfSelect = item.id.value == island.id.value;
            // Blocks taps only. SelectSystem does not look at the lock, so the request above is
            // still served.
            item.isProvinceProgressMenuItemLocked = true;
        }
        strip.ReplaceProvinceProgressMenuIslandSelect(island.id.value);
    }
}

/// <summary>An item follows its island as the map shows it: a newly opened one stays locked until its unlock has played.</summary>
public sealed class ProvinceProgressItemStateSystem(Contexts contexts)
    : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfProvinceProgressItemUpdateInfo, ProvinceProgressMenuItem)
{
    const int AllDifficultiesWon = 3;

    readonly IGroup<MetaEntity> heads = contexts.meta.HeadStage;
    readonly IGroup<MetaEntity> levels = contexts.meta.AllOf(MetaMatcher.IslandsGearIslandLevel, MetaMatcher.IslandId);
    readonly IGroup<MetaEntity> stages = contexts.meta.AllOf(MetaMatcher.IslandStage, MetaMatcher.IslandProvinceId, MetaMatcher.IslandId);

    protected override void Serve(UiEntity item)
    {
        foreach (var level in levels)
        {
            if (level.islandId.value != item.id.value) continue;
            // The order decides where states overlap. A locked island shows as locked whatever its
            // stages say, and a complete one as complete even if it holds the head stage. Without
            // a head stage the comparison with null is false, and an open, incomplete island gets
            // the plain unlocked state.
            if (!level.isIslandUnlockedState) item.isProvinceProgressMenuIslandLock = true;
            else if (IsComplete(level)) item.isProvinceProgressMenuIslandComplete = true;
            else if (level.islandId.value == heads.First?.islandId.value) item.isProvinceProgressMenuIslandHead = true;
            else item.isProvinceProgressMenuIslandUnlock = true;
        }
    }

    /// <summary>
    /// One stage below 3 is enough for false, so 3, 3, 2 is incomplete. An island with no stages
    /// counts as complete.
    /// </summary>
    bool IsComplete(MetaEntity level)
    {
        foreach (var stage in stages)
            if (stage.IsInIsland(level.islandProvinceId.value, level.islandId.value) && stage.ConvertIslandDifficultToInt() < AllDifficultiesWon)
                return false;
        return true;
    }
}

/// <summary>The panel goes early in a move to an open island and comes late in a move to a locked one.</summary>
public sealed class LockedPanelUpdateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> frontLevels = contexts.meta.SelectedLevel;
    readonly IGroup<UiEntity> panels = contexts.ui.AllOf(IslandsMenuLockPanel);

    public void Execute()
    {
        if (frontLevels.First is not { } level) return;
        var isUnlocked = level.isIslandUnlockedState;
        var isDue = isUnlocked ? level.isIslandsGearIslandLevelBeginMoveThresholdEvent : level.isIslandsGearIslandLevelEndMoveThresholdEvent;
        // The end of the move passes for locked and open islands alike, so the panel is set again
        // then even if a threshold event has already set it.
        if (!isDue && !level.isIslandsGearIslandLevelEndMoveEvent) return;
        // The opening plays only if the unlock event is present in the same pass and the skip
        // event is not; otherwise the panel takes its state with a short fade.
        var isOpening = level.isIslandUnlockedStateEvent && !level.isIslandsGearSkipUnlockIslandAnimationStateEvent;
        foreach (var panel in panels) panel.ReplaceIslandsMenuLockPanelUnlockedState(isUnlocked, isOpening);
    }
}
