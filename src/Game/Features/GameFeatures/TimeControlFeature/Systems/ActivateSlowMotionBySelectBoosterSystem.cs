/*
 * Releases slow motion when a booster is used or deselected and holds it when one is picked, once
 * per pass however many boosters match.
 */
namespace Game.Runtime.Features.GameFeatures.TimeControlFeature.Systems;

public sealed class ActivateSlowMotionBySelectBoosterSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> times = contexts.game.GetTimeStates();
    readonly IGroup<MetaEntity> released = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.Consumable, MetaMatcher.ConsumableBooster)
        .AnyOf(MetaMatcher.ConsumableBoosterUseEvent, MetaMatcher.ConsumableBoosterDeactivatedSelectEvent));
    readonly IGroup<MetaEntity> picked = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.Consumable, MetaMatcher.ConsumableBooster, MetaMatcher.ConsumableBoosterActivatedEvent));

    public void Execute()
    {
        if (released.count > 0)
        {
            times.ReleaseSlowMotion();
            // A booster can be used without having been picked.
            foreach (var time in times.GetEntities()) time.slowMotionHandlersCount.value = Math.Max(time.slowMotionHandlersCount.value, 0);
        }
        // Holding comes after releasing, so an unpicked use cannot swallow a new pick: the count
        // goes 0, 0, 1, where the reverse order would give 0, 1, 0.
        if (picked.count > 0) times.HoldSlowMotion();
    }
}
