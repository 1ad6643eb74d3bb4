/*
 * Recomputes the stars of player units when an upgrade record carries the current-state event. The
 * count is built from the threshold records and not from the old value, so handling the same event
 * twice adds no star.
 */
namespace Game.Runtime.Features.MetaFeatures.UnitDataFeature.Systems;

/// <summary>Counts a kind's stars anew after a purchase.</summary>
public sealed class SetUnitStarsSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> units = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.Unit, MetaMatcher.UnitPlayer, MetaMatcher.MetaId));
    readonly IGroup<MetaEntity> starLevels = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.UnitMetaUpgrade, MetaMatcher.Id, MetaMatcher.UnitMetaId, MetaMatcher.UnitMetaUpgradeThresholdLevel));
    readonly IGroup<MetaEntity> bought = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.UnitMetaUpgrade, MetaMatcher.Id, MetaMatcher.UnitMetaId, MetaMatcher.UnitMetaUpgradeCurrentStateEvent));

    public void Execute()
    {
        foreach (var now in bought.GetEntities())
        {
            // A unit has one star before any threshold. With thresholds at ids 3, 6 and 9, a
            // purchase of id 6 gives 1 + 2 = 3.
            var stars = 1;
            foreach (var level in starLevels.GetEntities())
                if (level.unitMetaId.value == now.unitMetaId.value && level.id.value <= now.id.value) stars++;
            foreach (var unit in units.GetEntities())
                if (unit.metaId.value == now.unitMetaId.value) unit.ReplaceUnitStars(stars);
        }
    }
}
