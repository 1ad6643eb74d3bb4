/*
 * Lists the short-lived booster components that TakeBackSystem is to clear: the stock and
 * selection events, and the target id.
 */
namespace Game.Runtime.Features.MetaFeatures.ConsumablesFeature.Systems;

public sealed class EventsCleanupSystem(Contexts contexts) : TakeBackSystem<MetaEntity>(contexts.meta,
[
    MetaMatcher.ConsumableQuantityChangedEvent, MetaMatcher.ConsumableBoosterTargetId, MetaMatcher.ConsumableQuantityLoadEvent,
    MetaMatcher.ConsumableBoosterActivatedEvent, MetaMatcher.ConsumableBoosterDeactivatedSelectEvent,
]);
