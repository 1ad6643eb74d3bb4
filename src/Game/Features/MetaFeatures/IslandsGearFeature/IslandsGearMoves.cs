/*
 * Moves the island levels between the gear's points and keeps their selection and lock flags. A
 * request naming an island gives each level a slot by its distance in ids from that island; Send
 * then starts a timed move or, for a newly built level, places it at once.
 * IslandLevelEndMoveSystem counts the time, ahead of the system that starts moves, so a fresh
 * counter keeps its full time in its first pass. LevelUpdateSystem comes last and can act in the
 * pass in which an unlock's move ends.
 */
using System.Numerics;
using Engine;
using Game.Runtime.Core;
using static MetaMatcher;

namespace Game.Runtime.Features.MetaFeatures.IslandsGearFeature;

public sealed class IslandsGearIslandLevelMoveEventCleanupSystem(Contexts contexts) : ClearComponentsSystem<MetaEntity>(contexts.meta,
    [
        IslandsGearIslandLevelBeginMoveEvent, IslandsGearIslandLevelBeginMoveThresholdEvent, IslandsGearIslandLevelEndMoveThresholdEvent,
        IslandsGearIslandLevelEndMoveEvent, SelectedEvent, DeselectedEvent,
    ],
    owner: IslandsGearIslandLevel);

/// <summary>Counts a move down and raises the events by which banners and menus time their own changes.</summary>
public sealed class IslandLevelEndMoveSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> moving = contexts.meta.AllOf(IslandsGearIslandLevelMoveTime, IslandsGearIslandLevelMoveTimeCounter);
    readonly IGroup<MetaEntity> unlockingGears = contexts.meta.AllOf(IslandsGear, IslandsGearAnimationUnlockProcessState);

    public void Execute()
    {
        foreach (var level in moving)
        {
            var time = level.islandsGearIslandLevelMoveTime;
            var secondsLeft = level.islandsGearIslandLevelMoveTimeCounter.value -= Time.deltaTimeMain;
            var shareLeft = secondsLeft * time.ratio;
            // Thresholds are shares still to go, so the default config raises these events at 0.75
            // and 0.25 left. A long frame can pass both, and the end as well, in one pass.
            if (!level.isIslandsGearIslandLevelBeginMoveThresholdReached && shareLeft <= time.beginMoveThreshold)
                level.isIslandsGearIslandLevelBeginMoveThresholdReached = level.isIslandsGearIslandLevelBeginMoveThresholdEvent = true;
            if (!level.isIslandsGearIslandLevelEndMoveThresholdReached && shareLeft <= time.endMoveThreshold)
                level.isIslandsGearIslandLevelEndMoveThresholdReached = level.isIslandsGearIslandLevelEndMoveThresholdEvent = true;
            if (secondsLeft <= 0) EndMove(level);
        }
    }

    void EndMove(MetaEntity level)
    {
        // Taking the counter off drops the level from the moving group, so the end is raised once
        // per move.
        level.RemoveIslandsGearIslandLevelMoveTimeCounter();
        level.RemoveIslandsGearIslandLevelTargetPathPosition();
        level.isIslandsGearIslandLevelBeginMoveThresholdReached = level.isIslandsGearIslandLevelEndMoveThresholdReached = false;
        level.isIslandsGearIslandLevelEndMoveEvent = true;
        // An unlock belongs to the selected island; the other levels' moves end without touching
        // the gear.
        if (!level.isSelected) return;
        foreach (var gear in unlockingGears)
        {
            gear.isIslandsGearAnimationUnlockState = gear.isIslandsGearAnimationUnlockProcessState = false;
            gear.isIslandsGearAnimationUnlockStateRemovedEvent = gear.isIslandsGearAnimationUnlockProcessStateEndedEvent = true;
            // LevelUpdateSystem serves this later in the same pass, so the level is unlocked by
            // the time the banners see its end event.
            gear.isRequestSelfIslandsGearLevelUpdate = true;
        }
    }
}

/// <summary>
/// Sends every level to its new slot, through all slots between. A level that stays makes a full move without motion,
/// so the menus can always wait for the end of one.
/// </summary>
public sealed class MoveNavigationBetweenIslandSystem(Contexts contexts)
    : RequestSystem<MetaEntity>(contexts.meta, RequestSelectIslandsGearIslandPointTargetId)
{
    readonly IGroup<MetaEntity> points = contexts.meta.AllOf(IslandsGearPoint, MetaMatcher.Index, MetaMatcher.Transform);
    readonly IGroup<MetaEntity> islands = contexts.meta.AllOf(Island, Id, IslandProvinceId, IslandMapBoundsData);
    readonly IGroup<MetaEntity> selected = contexts.meta.AllOf(Island, Selected);
    readonly IGroup<MetaEntity> levels = contexts.meta.AllOf(IslandsGearIslandLevel, IslandId, IslandProvinceId);
    readonly List<MetaEntity> slots = [];
    readonly List<Vector3> path = new(16);

    protected override void Serve(MetaEntity request)
    {
        if (selected.IsEmpty) return;
        // The points must come out in ascending index without gaps, since Send turns a slot into a
        // list position by subtraction.
        points.GetEntities(slots);
        foreach (var level in levels)
        {
            if (islands.FindIslandOf(level) is not { } island) continue;
            // With island 5 requested, island 3 gets -2, and island 9 gets 4, which is clamped to
            // the last point's 2.
            var slot = island.id.value - request.requestSelectIslandsGearIslandPointTargetId.value;
            Send(level, Math.Clamp(slot, slots[0].index.value, slots[^1].index.value), island.islandMapBoundsData.offset);
            // Or-ed so that a second request in the same pass, which finds the level already
            // selected, does not wipe the event. The old flag has to be read before it is
            // overwritten below.
            level.isSelectedEvent |= island.isSelected && !level.isSelected;
            level.isDeselectedEvent = !island.isSelected;
            level.isSelected = island.isSelected;
        }
    }

    void Send(MetaEntity level, int slot, Vector3 offset)
    {
        var body = level.transform.value;
        var goal = slot - slots[0].index.value;
        var rotation = slots[goal].transform.value.LocalEulerAngles;

        // A move to another slot passes the thresholds anew; else the menus would go on showing the island picked before.
        if (slot != level.islandsGearIslandPointCurrentId.value)
            level.isIslandsGearIslandLevelBeginMoveThresholdReached = level.isIslandsGearIslandLevelEndMoveThresholdReached = false;
        level.ReplaceIslandsGearIslandPointCurrentId(slot);

        // CreateIslandsSystem sets this on levels it has just built: they jump to their place,
        // with an end event but no path or counter.
        if (level.isIslandsGearSkipUnlockIslandAnimationStateEvent)
        {
            body.Position = PlaceOf(goal) + offset;
            body.LocalEulerAngles = rotation;
            level.isIslandsGearIslandLevelEndMoveEvent = true;
            return;
        }

        var from = Locate(body.Position - offset);
        var step = goal > from ? 1 : -1;
        path.Clear();
        // Starts at the next point in the direction of travel: from 1.5 to 4 gives 2, 3, 4, and
        // from 1.5 to 0 gives 1, 0. A level already at 2 gets 2 alone, since step is then -1 and
        // the floor of 2 is 2.
        for (var at = (int)(step > 0 ? MathF.Ceiling(from) : MathF.Floor(from)); at != goal + step; at += step) path.Add(PlaceOf(at) + offset);
        level.isIslandsGearIslandLevelBeginMoveEvent = true;
        level.ReplaceIslandsGearIslandLevelTargetPathPosition([.. path], rotation, true);
        // A move begun during another starts over with the full time.
        level.ReplaceIslandsGearIslandLevelMoveTimeCounter(level.islandsGearIslandLevelMoveTime.value);
    }

    /// <summary>Where a position lies along the row of points: 1.5 is half way from the second to the third.</summary>
    float Locate(Vector3 position)
    {
        float best = 0, bestDistance = float.MaxValue;
        for (var i = 0; i + 1 < slots.Count; i++)
        {
            Vector3 start = PlaceOf(i), leg = PlaceOf(i + 1) - start;
            // Projects the position on the leg and keeps it between the ends. Neighbouring points
            // must lie apart, as the leg's squared length is the divisor.
            var share = Maths.Clamp01(Vector3.Dot(position - start, leg) / leg.LengthSquared());
            var distance = Vector3.DistanceSquared(position, start + leg * share);
            if (distance >= bestDistance) continue;
            bestDistance = distance;
            best = i + share;
        }
        return best;
    }

    Vector3 PlaceOf(int point) => slots[point].transform.value.Position;
}

/// <summary>Levels take over their islands' lock states only here: after a rebuild, and at the end of an unlock.</summary>
public sealed class LevelUpdateSystem(Contexts contexts) : SelfRequestSystem<MetaEntity>(contexts.meta, RequestSelfIslandsGearLevelUpdate)
{
    readonly IGroup<MetaEntity> islands = contexts.meta.AllOf(Island, Id, IslandProvinceId);
    readonly IGroup<MetaEntity> levels = contexts.meta.AllOf(IslandsGearIslandLevel, IslandId, IslandProvinceId);

    public override void Execute()
    {
        // Clears in every pass, with or without a request, so that lock events last one pass;
        // clearing them in Serve would leave them standing until the next request.
        foreach (var level in levels) level.isIslandLockedStateEvent = level.isIslandUnlockedStateEvent = false;
        base.Execute();
    }

    protected override void Serve(MetaEntity gear)
    {
        foreach (var level in levels)
        {
            var isUnlocked = islands.FindIslandOf(level) is { isIslandUnlockedState: true };
            level.isIslandUnlockedStateEvent = isUnlocked && !level.isIslandUnlockedState;
            level.isIslandLockedStateEvent = !isUnlocked && !level.isIslandLockedState;
            level.isIslandUnlockedState = isUnlocked;
            level.isIslandLockedState = !isUnlocked;
            level.ReplaceIslandsGearIslandLevelUpdateRenderer(isUnlocked);
        }
    }
}
