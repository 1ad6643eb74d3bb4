/*
 * Keeps the stage banners in step with the game: whether they show, which value they carry and
 * what a tap does. BannerDisplaySystem turns the move and enable events of the island levels into
 * show and hide events, and grants the animation event with them.
 * BunnerUpdateOnIslandStageStateSystem marks banners whose stage has changed, and
 * BannerUpdateSystem writes the new value once mark and animation event meet on a banner. The
 * cleanup comes first and takes the animation event away, so whatever grants or withdraws it must
 * run between the cleanup and BannerUpdateSystem.
 */
using Engine;
using Game.Runtime.Core;
using Game.Runtime.Features.MetaFeatures.IslandFeature;
using static MetaMatcher;

namespace Game.Runtime.Features.MetaFeatures.IslandsGearFeature;

// A banner's change waits as a request until the player can watch it: its animation event says when that is.

/// <summary>What a stage's banner shows: -1 for locked, 0 for next to play, else the best stars won at Normal.</summary>
sealed class BannerValues(MetaContext meta)
{
    const int MostStars = 3;

    readonly IGroup<MetaEntity> difficulties = meta.AllOf(IslandStageDifficulty, Id, IslandStageMetaId, IslandStageCompleteStars);

    public int Of(MetaEntity stage)
    {
        var stars = 0;
        foreach (var difficulty in difficulties)
        {
            var isNormal = difficulty.id.value == (int)GlobalConstants.IslandStageDifficulty.Normal;
            if (isNormal && difficulty.islandStageMetaId.value == stage.islandStageMetaId.value) stars = difficulty.islandStageCompleteStars.value;
        }
        // Only the upper end is capped, so a locked stage's -1 passes through. Two Normal stars
        // give 2, five would give 3, and with none the stage's own state decides.
        return Math.Min(stars > 0 ? stars : stage.ConvertIslandDifficultToInt(), MostStars);
    }
}

public sealed class BannerDisplayCleanupSystem(Contexts contexts) : ClearComponentsSystem<MetaEntity>(contexts.meta,
    [
        IslandsGearBannerShowEvent, IslandsGearBannerHideEvent, SelectActionConfirmedEvent, SelectActionRejectedEvent,
        IslandsGearBannerAnimationStateEvent, IslandsGearBannerStarAddedEvent,
    ],
    owner: IslandsGearBanner);

/// <summary>Only the selected island shows its banners, and only if it is unlocked.</summary>
public sealed class BannerDisplaySystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> changed = contexts.meta.GetGroup(AllOf(IslandsGearIslandLevel, IslandId).AnyOf(
        IslandsGearIslandLevelBeginMoveEvent, IslandsGearIslandLevelEndMoveThresholdEvent, IslandsGearIslandLevelEndMoveEvent,
        IslandsGearEnableStateEvent, IslandsGearDisableStateEvent));
    readonly IGroup<MetaEntity> banners = contexts.meta.AllOf(IslandsGearBanner, IslandId);

    public void Execute()
    {
        foreach (var level in changed)
        {
            // LevelUpdateSystem has run earlier in the pass, so a level whose unlock has just
            // ended already counts as unlocked here.
            var isShown = level.isSelected && level.isIslandUnlockedState && level.isIslandsGearEnableState;
            foreach (var banner in banners)
            {
                // The island id is enough without the province, because CreateIslandsSystem keeps
                // the levels and banners of one province at a time.
                if (banner.islandId.value != level.islandId.value) continue;
                // Compares with the display state left by the last change, so it must come before
                // that state is overwritten below. Banners already on display get no second show
                // event.
                banner.isIslandsGearBannerShowEvent = isShown && !banner.isIslandsGearBannerDisplayState;
                // Follows deselection alone: disabling the map drops the display state without a
                // hide event, and enabling it again brings a new show event.
                banner.isIslandsGearBannerHideEvent = level.isDeselectedEvent;
                banner.isIslandsGearBannerAnimationStateEvent = true;
                banner.isIslandsGearBannerDisplayState = isShown;
            }
        }
    }
}

/// <summary>Holds the banners' changes back while popups of unlocked content are about to cover the map.</summary>
public sealed class BannerDeactivationAnimationSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> mainStarts = contexts.appState.GetStarting(AppStateMatcher.AppStateMain);
    readonly IGroup<MetaEntity> pending = contexts.meta.ContentToReceive;
    readonly IGroup<MetaEntity> banners = contexts.meta.AllOf(IslandsGearBanner);

    public void Execute()
    {
        if (mainStarts.IsEmpty || pending.IsEmpty) return;
        // Takes back what BannerDisplaySystem granted earlier in this pass; update requests
        // already on the banners stay there.
        foreach (var banner in banners) banner.isIslandsGearBannerAnimationStateEvent = false;
    }
}

/// <summary>Lets the changes play once the last of those popups is gone.</summary>
public sealed class BannerActivateAnimationSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> received = contexts.meta.AllOf(UserContentItem, UserContentUnlockedState, UserContentReceivedStateEvent);
    readonly IGroup<MetaEntity> pending = contexts.meta.ContentToReceive;
    readonly IGroup<MetaEntity> banners = contexts.meta.AllOf(IslandsGearBanner);

    public void Execute()
    {
        if (received.IsEmpty || !pending.IsEmpty) return;
        foreach (var banner in banners) banner.isIslandsGearBannerAnimationStateEvent = true;
    }
}

/// <summary>A tap on a banner starts its stage.</summary>
public sealed class BannerSelectSystem(Contexts contexts) : SelfRequestSystem<MetaEntity>(contexts.meta, RequestSelfIslandsGearIslandLevelStageSelect)
{
    /// <summary>The real time from which any banner takes taps again.</summary>
    double blockedUntil;

    protected override void Serve(MetaEntity banner)
    {
        if (!banner.isIslandsGearBannerDisplayState || !banner.isSelectable || Clock.UnscaledNow < blockedUntil) return;
        blockedUntil = Clock.UnscaledNow + GlobalConstants.ButtonActionBlockedTime;
        // Judged by the value on show, not by the stage itself: a stage unlocked behind a waiting
        // update still counts as locked.
        var isLocked = banner.islandsGearBannerState.value < 0;
        banner.isSelectActionRejectedEvent = isLocked;
        banner.isSelectActionConfirmedEvent = !isLocked;
        if (isLocked) return;
        contexts.meta.CreateEntity().AddRequestSelectIslandStageByMetaId(banner.islandStageMetaId.value);
        contexts.meta.CreateEntity().isRequestStartSelectedIslandStage = true;
    }
}

public sealed class BunnerUpdateOnIslandStageStateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> changedStages = contexts.meta.GetGroup(AllOf(IslandStage, IslandStageMetaId).AnyOf(
        IslandLockedStateEvent, IslandHeadStateEvent, IslandNormalStateEvent, IslandHardStateEvent, IslandInsaneStateEvent));
    readonly IGroup<MetaEntity> starsRisen = contexts.meta.AllOf(IslandStageDifficulty, IslandStageMetaId, IslandStageCompleteStarsEvent);
    readonly IGroup<MetaEntity> banners = contexts.meta.AllOf(IslandsGearBanner, IslandStageMetaId, IslandsGearBannerState);
    readonly BannerValues values = new(contexts.meta);

    public void Execute()
    {
        // Assigning the comparison also withdraws a waiting request when the banner matches its
        // stage again.
        foreach (var stage in changedStages)
            if (banners.FindByStage(stage) is { } banner)
                banner.isRequestSelfIslandsGearBannerUpdate = banner.islandsGearBannerState.value != values.Of(stage);
        // Comes second so that the comparison above cannot undo it. A rise at another difficulty
        // than Normal may ask in vain; BannerUpdateSystem then finds the same value and stops.
        foreach (var difficulty in starsRisen)
            if (banners.FindByStage(difficulty) is { } banner) banner.isRequestSelfIslandsGearBannerUpdate = true;
    }
}

public sealed class BannerUpdateSystem(Contexts contexts) : SelfRequestSystem<MetaEntity>(contexts.meta,
    RequestSelfIslandsGearBannerUpdate, IslandStageMetaId, IslandsGearBannerState, IslandsGearBannerAnimationStateEvent)
{
    readonly IGroup<MetaEntity> stages = contexts.meta.AllOf(IslandStage, IslandStageMetaId);
    readonly BannerValues values = new(contexts.meta);

    protected override void Serve(MetaEntity banner)
    {
        if (stages.FindByStage(banner) is not { } stage) return;
        // Worked out now rather than carried in the request, so a long wait ends with the latest
        // value.
        var value = values.Of(stage);
        if (value == banner.islandsGearBannerState.value) return;
        banner.ReplaceIslandsGearBannerState(value);
        // Going from -1 to 0 opens the stage without a star event; going from 0 to 2 raises one
        // event, not two.
        banner.isIslandsGearBannerStarAddedEvent = value > 0;
    }
}
