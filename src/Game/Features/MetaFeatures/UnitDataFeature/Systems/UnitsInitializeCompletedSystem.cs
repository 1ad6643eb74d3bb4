/*
 * Waits until all fifteen unit kinds have reported, four of the player's and eleven enemies, and
 * then marks the start-up entity as done.
 */
namespace Game.Runtime.Features.MetaFeatures.UnitDataFeature.Systems;

/// <summary>Tells the start-up when the last kind is in the catalogue.</summary>
public sealed class UnitsInitializeCompletedSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// AllOf needs every flag on the same entity, so the parsers must all report on one start-up
    /// entity. A new kind has to be added here to be waited for, and a listed kind that never
    /// reports holds the start-up back.
    /// </summary>
    readonly IGroup<MetaEntity> completed = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.UnitPlayerSwordsmanDataInitializeCompleted,
        MetaMatcher.UnitPlayerArcherDataInitializeCompleted,
        MetaMatcher.UnitPlayerMageDataInitializeCompleted,
        MetaMatcher.UnitPlayerPikemanDataInitializeCompleted,
        MetaMatcher.UnitEnemySwordsmanDataInitializeCompleted,
        MetaMatcher.UnitEnemyArcherDataInitializeCompleted,
        MetaMatcher.UnitEnemyGolemDataInitializeCompleted,
        MetaMatcher.UnitEnemyIncorporealDataInitializeCompleted,
        MetaMatcher.UnitEnemyCatapultDataInitializeCompleted,
        MetaMatcher.UnitEnemySlimeDataInitializeCompleted,
        MetaMatcher.UnitEnemyWolfDataInitializeCompleted,
        MetaMatcher.UnitEnemyAntiInfantryCatapultDataInitializeCompleted,
        MetaMatcher.UnitEnemyNecromancerDataInitializeCompleted,
        MetaMatcher.UnitEnemyShieldDataInitializeCompleted,
        MetaMatcher.UnitEnemyShamanDataInitializeCompleted));

    public void Execute()
    {
        // The done flag does not take the entity out of the group, so this runs again while the
        // flags remain; setting a flag that is already set changes nothing.
        foreach (var startUp in completed.GetEntities()) startUp.isMetaDataUnitsInitializeCompleted = true;
    }
}
