/*
 * Names the two upgrade event flags that the base system handles for the meta context.
 */
namespace Game.Runtime.Features.MetaFeatures.UnitDataFeature.Systems;

public sealed class UnitMetaUpgradeCleanupEventsSystem(Contexts contexts) : TakeBackSystem<MetaEntity>(contexts.meta,
    [MetaMatcher.UnitMetaUpgradeCurrentStateEvent, MetaMatcher.UnitMetaUpgradeFollowingStateEvent]);
