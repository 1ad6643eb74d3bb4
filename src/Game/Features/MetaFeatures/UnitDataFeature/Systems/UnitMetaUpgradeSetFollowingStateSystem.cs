/*
 * Moves the upgrade states on after a sale, driven by the current-state event that
 * UnitMetaUpgradeSetCurrentStateSystem raises, so it has to run after that system and before the
 * event is cleared.
 */
namespace Game.Runtime.Features.MetaFeatures.UnitDataFeature.Systems;

/// <summary>After a purchase the new level takes the place of the old one, and the next is on offer.</summary>
public sealed class UnitMetaUpgradeSetFollowingStateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> levels = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.UnitMetaUpgrade, MetaMatcher.Id, MetaMatcher.UnitMetaId));
    readonly IGroup<MetaEntity> bought = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.UnitMetaUpgrade, MetaMatcher.Id, MetaMatcher.UnitMetaId, MetaMatcher.UnitMetaUpgradeCurrentStateEvent));

    public void Execute()
    {
        foreach (var now in bought.GetEntities())
            foreach (var level in levels.GetEntities())
            {
                if (level == now || level.unitMetaId.value != now.unitMetaId.value) continue;
                level.isUnitMetaUpgradeCurrentState = false;
                // Ids of one kind must run without gaps: after level 3 is bought, only level 4 is
                // offered. After the last level nothing matches and nothing is on offer.
                if (level.id.value != now.id.value + 1) continue;
                level.isUnitMetaUpgradeFollowingState = true;
                level.isUnitMetaUpgradeFollowingStateEvent = true;
            }
    }
}
