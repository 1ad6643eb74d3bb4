/*
 * Carries user content from locked to received through flags on meta entities. At start-up
 * InitializeSystem creates the items and restores their states from the campaign's head and the
 * ids kept in StorageData.News. In play UnlockOnIslandLevelSystem flags the items that a victory
 * opens, UnlockSystem opens them and adds their ids to News, and ReceiveSystem takes an id out
 * again once its item is received. The order in which UserContentSystems adds them matters, as
 * each works on what the earlier ones left.
 */
using Game.Runtime.Configs;
using Game.Runtime.Core;
using Game.Runtime.Data;
using static MetaMatcher;

namespace Game.Runtime.Features.MetaFeatures.UserContentFeature;

/// <summary>What opens as the campaign goes on. Every start follows from the stages won; only what is still to be told is saved.</summary>
public sealed class UserContentSystems : Feature
{
    public UserContentSystems(Contexts contexts)
    {
        // Cleanup stands ahead of the systems that raise the events, so that a new event is not
        // cleared in the pass that raised it.
        Add(new UserContentCleanupSystem(contexts));
        Add(new InitializeSystem(contexts));
        // Has to stand before UnlockSystem, which serves the flags set here.
        Add(new UnlockOnIslandLevelSystem(contexts));
        Add(new UnlockSystem(contexts));
        Add(new ReceiveSystem(contexts));
    }
}

public sealed class UserContentCleanupSystem(Contexts contexts) : ClearComponentsSystem<MetaEntity>(contexts.meta,
    [UserContentUnlockedStateEvent, UserContentReceivedStateEvent, UserContentAvailableForReceivingStateEvent]);

public sealed class InitializeSystem(Contexts contexts) : SelfRequestSystem<MetaEntity>(contexts.meta, RequestMetaDataUserContentInitialize)
{
    readonly IGroup<MetaEntity> heads = contexts.meta.AllOf(IslandStage, IslandStageMetaId, IslandHeadState);
    readonly IGroup<MetaEntity> locked = contexts.meta.AllOf(UserContentItem, UserContentLockedState);

    protected override void Serve(MetaEntity startUp)
    {
        // The items must exist before the loops below, which look for them among the locked ones.
        UserContentItems.Create(contexts.meta, RootConfig.Instance.userContentConfig, RootConfig.Instance.islandsBundleConfig.News);
        foreach (var head in heads)
            foreach (var item in locked)
            {
                // An id is in News from the moment its item opens in play until the player
                // receives it.
                var isNews = StorageData.News.Has(item.metaId.value);
                // With a head at stage 12, an item tied to 11 opens in any case, while one tied to
                // 12 opens only if its id is in News.
                if (item.islandStageMetaId.value >= head.islandStageMetaId.value && !isNews) continue;
                item.isUserContentLockedState = false;
                item.isUserContentUnlockedState = true;
                // Exactly one of these two flags is set: an item still in News waits to be shown,
                // any other counts as received.
                item.isUserContentReceivedState = !isNews;
                item.isUserContentAvailableForReceivingState = isNews;
            }
        // Set last, so that whoever waits for it finds the items in their restored states.
        startUp.isMetaDataUserContentInitializeCompleted = true;
    }
}

/// <summary>
/// A stage won for the first time moves the head on, and opens what was tied to it. Behind the campaign's last stage no head
/// follows, so there the victory itself counts.
/// </summary>
public sealed class UnlockOnIslandLevelSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// The event limits the check to a head that has just been unlocked. One that was merely loaded
    /// is left out, as InitializeSystem has already dealt with earlier progress.
    /// </summary>
    readonly IGroup<MetaEntity> heads = contexts.meta.GetGroup(
        AllOf(IslandStage, IslandStageMetaId, IslandHeadState, IslandUnlockedStateEvent)
            .NoneOf(IslandOnLoadedStateEvent));
    readonly IGroup<MetaEntity> victories = contexts.meta.GetGroup(
        AllOf(IslandStageDifficulty, Id, IslandStageMetaId, IslandStageDifficultyCompletedEvent)
            .NoneOf(IslandOnLoadedStateEvent));
    readonly IGroup<MetaEntity> locked = contexts.meta.AllOf(UserContentItem, IslandStageMetaId, UserContentLockedState);

    public void Execute()
    {
        // The flag is assigned both ways: with a head at 12, an item tied to 11 is flagged, and
        // one tied to 12 has its flag cleared.
        foreach (var head in heads)
            foreach (var item in locked)
                item.isRequestSelfUnlockUserContentItem = item.islandStageMetaId.value < head.islandStageMetaId.value;

        // Runs after the loop over heads, which could otherwise clear a flag set here. Only a
        // victory on normal difficulty counts, and only for items tied to that very stage.
        foreach (var victory in victories)
            foreach (var item in locked)
                if (victory.id.value == (int)GlobalConstants.IslandStageDifficulty.Normal && item.islandStageMetaId.value == victory.islandStageMetaId.value)
                    item.isRequestSelfUnlockUserContentItem = true;
    }
}

public sealed class UnlockSystem(Contexts contexts)
    : SelfRequestSystem<MetaEntity>(contexts.meta, RequestSelfUnlockUserContentItem, UserContentItem, UserContentLockedState)
{
    protected override void Serve(MetaEntity item)
    {
        item.isUserContentLockedState = false;
        item.isUserContentUnlockedState = true;
        item.isUserContentUnlockedStateEvent = true;
        item.isUserContentAvailableForReceivingState = true;
        item.isUserContentAvailableForReceivingStateEvent = true;
        // Kept so that a restart before the item is received restores it as available for
        // receiving.
        StorageData.News.Add(item.metaId.value);
    }
}

/// <summary>Notes that the player has been shown what opened.</summary>
public sealed class ReceiveSystem(Contexts contexts) : RequestSystem<MetaEntity>(contexts.meta, RequestReceiveUserContentItemByMetaId)
{
    readonly IGroup<MetaEntity> unlocked = contexts.meta.AllOf(UserContentItem, MetaId, UserContentUnlockedState);

    protected override void Serve(MetaEntity request)
    {
        // Only unlocked items are searched, so a request for a locked or unknown id changes
        // nothing.
        if (unlocked.Find(request.requestReceiveUserContentItemByMetaId.value) is { } item)
        {
            item.isUserContentReceivedState = true;
            item.isUserContentReceivedStateEvent = true;
            item.isUserContentAvailableForReceivingState = false;
            // From the next start on, the item is restored as received.
            StorageData.News.Remove(item.metaId.value);
        }
    }
}
