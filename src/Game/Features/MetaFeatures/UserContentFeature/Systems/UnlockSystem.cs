/*
 * Opens locked items that carry a self-unlock request, raises the matching events and leaves the
 * items waiting to be received.
 */
namespace Game.Runtime.Features.MetaFeatures.UserContentFeature.Systems;

public sealed class UnlockSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> opening = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.UserContentItem, MetaMatcher.UserContentLockedState, MetaMatcher.RequestSelfUnlockUserContentItem));

    public void Execute()
    {
        foreach (var item in opening.GetEntities())
        {
            // Losing the request and the locked flag takes the item out of the group, so one
            // request opens it once.
            item.isRequestSelfUnlockUserContentItem = false;
            item.isUserContentLockedState = false;
            item.isUserContentUnlockedState = true;
            item.isUserContentUnlockedStateEvent = true;
            item.isUserContentAvailableForReceivingState = true;
            item.isUserContentAvailableForReceivingStateEvent = true;
        }
    }
}
