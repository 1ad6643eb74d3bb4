/*
 * Names the three event flags of user content that TakeBackSystem is to handle in the meta
 * context.
 */
namespace Game.Runtime.Features.MetaFeatures.UserContentFeature.Systems;

public sealed class UserContentCleanupSystem(Contexts contexts) : TakeBackSystem<MetaEntity>(contexts.meta,
    [MetaMatcher.UserContentUnlockedStateEvent, MetaMatcher.UserContentReceivedStateEvent, MetaMatcher.UserContentAvailableForReceivingStateEvent]);
