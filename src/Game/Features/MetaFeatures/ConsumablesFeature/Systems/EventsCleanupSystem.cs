namespace Game.Runtime.Features.MetaFeatures.ConsumablesFeature.Systems;

public sealed class EventsCleanupSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> changed = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.Consumable).AnyOf(
        MetaMatcher.ConsumableQuantityChangedEvent, MetaMatcher.ConsumableQuantityLoadEvent, MetaMatcher.ConsumableBoosterActivatedEvent,
        MetaMatcher.ConsumableBoosterDeactivatedSelectEvent, MetaMatcher.ConsumableBoosterTargetId));

    public void Execute()
    {
        foreach (var booster in changed.GetEntities())
        {
            if (booster.hasConsumableQuantityChangedEvent) booster.RemoveConsumableQuantityChangedEvent();
            if (booster.hasConsumableBoosterTargetId) booster.RemoveConsumableBoosterTargetId();
            booster.isConsumableQuantityLoadEvent = false;
            booster.isConsumableBoosterActivatedEvent = false;
            booster.isConsumableBoosterDeactivatedSelectEvent = false;
        }
    }
}
