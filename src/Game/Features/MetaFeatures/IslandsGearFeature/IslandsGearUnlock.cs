using Game.Runtime.Core;
using static MetaMatcher;

namespace Game.Runtime.Features.MetaFeatures.IslandsGearFeature;

// An unlock goes from idle to animating, after a delay to processing, and back to idle when the selected level ends its move.

/// <summary>Starts the unlock at once where the configuration skips the battle button's unlock mode.</summary>
public sealed class OnIslandUnlockedStateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> opened = contexts.meta.IslandsOpenedByPlay;
    readonly IGroup<MetaEntity> skippingGears = contexts.meta.AllOf(IslandsGear, IslandsGearSkipUnlockIslandAnimationState);

    public void Execute()
    {
        // A province's first island is shown open from the start.
        if (!skippingGears.IsEmpty && opened.First is { isIslandIndexFirst: false } island) contexts.meta.UnlockOnMap(island.id.value);
    }
}

public sealed class AnimationUnlockEventsCleanupSystem(Contexts contexts) : ClearComponentsSystem<MetaEntity>(contexts.meta,
    [IslandsGearAnimationUnlockStateAddedEvent, IslandsGearAnimationUnlockStateRemovedEvent, IslandsGearAnimationUnlockProcessStateEndedEvent]);

public sealed class AnimationUnlockStateSystem(Contexts contexts) : RequestSystem<MetaEntity>(contexts.meta, RequestIslandsGearStartAnimationUnlock)
{
    readonly IGroup<MetaEntity> gears = contexts.meta.AllOf(IslandsGear);

    protected override void Serve(MetaEntity request)
    {
        foreach (var gear in gears) gear.isIslandsGearAnimationUnlockState = gear.isIslandsGearAnimationUnlockStateAddedEvent = true;
    }
}

public sealed class AnimationUnlockProcessDelaySystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> started = contexts.meta.AllOf(IslandsGearData, IslandsGearAnimationUnlockStateAddedEvent);

    public void Execute()
    {
        foreach (var gear in started) gear.ReplaceIslandsGearAnimationUnlockProcessDelay(gear.islandsGearData.config.animationUnlockDelay);
    }
}

public sealed class AnimationUnlockProcessStateBegunSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> waiting = contexts.meta.AllOf(IslandsGearAnimationUnlockState, IslandsGearAnimationUnlockProcessDelay);

    public void Execute()
    {
        foreach (var gear in waiting)
        {
            // The move's counter skips its first frame, too. Equal times must run out in the same frame, to the last bit.
            if (!gear.isIslandsGearAnimationUnlockStateAddedEvent) gear.islandsGearAnimationUnlockProcessDelay.value -= Time.deltaTimeUI;
            if (gear.islandsGearAnimationUnlockProcessDelay.value > 0) continue;
            gear.RemoveIslandsGearAnimationUnlockProcessDelay();
            gear.isIslandsGearAnimationUnlockProcessState = true;
        }
    }
}
