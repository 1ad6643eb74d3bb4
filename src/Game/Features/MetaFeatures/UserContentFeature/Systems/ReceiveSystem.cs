/*
 * Answers requests that name an item by its meta id: an unlocked item found under that id becomes
 * received and stops being available for receiving.
 */
namespace Game.Runtime.Features.MetaFeatures.UserContentFeature.Systems;

/// <summary>Notes that the player has been shown what opened.</summary>
public sealed class ReceiveSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> requests = contexts.meta.GetGroup(MetaMatcher.RequestReceiveUserContentItemByMetaId);
    readonly IGroup<MetaEntity> unlocked = contexts.meta.GetGroup(
        MetaMatcher.AllOf(MetaMatcher.UserContentItem, MetaMatcher.MetaId, MetaMatcher.UserContentUnlockedState));

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            if (unlocked.Find(request.requestReceiveUserContentItemByMetaId.value) is { } item)
            {
                item.isUserContentReceivedState = true;
                item.isUserContentReceivedStateEvent = true;
                item.isUserContentAvailableForReceivingState = false;
            }
            // The request goes whether or not an item was found, so one for a locked or unknown id
            // is dropped and not tried again.
            request.Destroy();
        }
    }
}
