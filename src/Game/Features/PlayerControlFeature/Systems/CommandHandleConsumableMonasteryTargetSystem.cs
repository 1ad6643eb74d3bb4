/*
 * Turns a tap on an active monastery building into a request to use a waiting booster, with the
 * monastery's id as the target.
 */
namespace Game.Runtime.Features.PlayerControlFeature.Systems;

/// <summary>Uses a booster that waits for the monastery.</summary>
public sealed class CommandHandleConsumableMonasteryTargetSystem(Contexts contexts) : CommandHandlerSystem(contexts)
{
    readonly MetaContext meta = contexts.meta;
    readonly IGroup<MetaEntity> boosters = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.Consumable, MetaMatcher.ConsumableBooster, MetaMatcher.ConsumableBoosterActiveState,
        MetaMatcher.ConsumableBoosterTargetMonastery, MetaMatcher.MetaId));

    protected override bool Handle(GameEntity hit)
    {
        if (boosters.count == 0 || !hit.isBuildingActiveState || !hit.isBuildingMonastery) return false;
        // One booster is used per tap, even if several wait; the count check above keeps the index
        // valid.
        meta.CreateEntity().AddRequestConsumableBoosterUse(boosters.GetEntities()[0].metaId.value, hit.id.value);
        return true;
    }
}
