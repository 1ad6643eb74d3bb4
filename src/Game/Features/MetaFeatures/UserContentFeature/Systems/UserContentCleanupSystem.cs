namespace Game.Runtime.Features.MetaFeatures.UserContentFeature.Systems;

public sealed class UserContentCleanupSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> changed = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.UserContentItem).AnyOf(
        MetaMatcher.UserContentUnlockedStateEvent, MetaMatcher.UserContentReceivedStateEvent, MetaMatcher.UserContentAvailableForReceivingStateEvent));

    public void Execute()
    {
        foreach (var item in changed.GetEntities())
        {
            item.isUserContentUnlockedStateEvent = false;
            item.isUserContentReceivedStateEvent = false;
            item.isUserContentAvailableForReceivingStateEvent = false;
        }
    }
}
