/*
 * Sets the order in which spawning and upgrading run within a pass. Events are cleared ahead of
 * the systems that raise them, so an event stays visible to later systems until the next pass.
 * Streams advance before new heroes are made, so a fresh stream begins its countdown one pass
 * later. Activation and the search for attack points follow the creation of units, because they
 * recognise newcomers by their events.
 */
using Game.Runtime.Features.GameFeatures.ArcherProjectileFeature;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.UnitSpawnFeature;

/// <summary>Turns spawn and upgrade requests into units with their views.</summary>
public sealed class UnitSpawnSystems : Feature
{
    public UnitSpawnSystems(Contexts contexts)
    {
        Add(new CleanupActivateEventsSystem(contexts));
        Add(new SpawnEventsCleanupSystem(contexts));
        // Stands before the streams advance, so that none of them yields another regular in the
        // pass that ends the game.
        Add(new SpawnResetOnExitSystem(contexts));
        Add(new SpawnUnitPlayerSystem(contexts));
        Add(new CleanupSpawnPlayerSquadEventSystem(contexts));
        Add(new SpawnUnitPlayerHeroSystem(contexts));
        Add(new SpawnInitialSquadsSystem(contexts));
        Add(new HeroUnitSetShaderDataSystem(contexts));
        Add(new ActivateUnitPlayerSystem(contexts));
        Add(new UnitHeroCreateSquadPositionsSystem(contexts));
        Add(new UnitPlayerReleaseSquadPositionSystem(contexts));
        Add(new UnitPlayerTakeSquadPositionSystem(contexts));
        Add(new CleanupUpgradeUnitPlayerSquadEventSystem(contexts));
        Add(new UpgradeUnitPlayerSquadSystem(contexts));
        Add(new SpawnUnitEnemySystem(contexts));
        Add(new SpawnUnitEnemyOneSystem(contexts));
        Add(new EnemySpawnFromUnderGroundMoveSystem(contexts));
        Add(new ActivateUnitEnemySystem(contexts));
        Add(new SetEnemyParentSystem(contexts));
        Add(new SetAttackPointSystem(contexts));
        Add(new UnitsReturnToPoolHandlerSystem(contexts));
    }
}

/// <summary>Also on a unit that has gone into a building meanwhile, and is no <c>Unit</c> there.</summary>
public sealed class CleanupActivateEventsSystem(Contexts contexts)
    : ClearComponentsSystem<GameEntity>(contexts.game, [ActiveStateEvent, InactiveStateEvent], owner: UnitType);

public sealed class SpawnEventsCleanupSystem(Contexts contexts) : ClearComponentsSystem<GameEntity>(contexts.game, [JustSpawnedEvent, UnitRespawnedEvent]);

public sealed class SetAttackPointSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> newFigures = contexts.game.GetGroup(AllOf(GameMatcher.SkeletonAnimation).AnyOf(JustSpawnedEvent, UnitWasUpgradedEvent));

    public void Execute()
    {
        // An upgrade swaps the view, and the bone stored before belongs to the old figure, so it
        // is looked up again. Units without a skeleton animation are passed over.
        foreach (var unit in newFigures) unit.ReplaceUnitAttackPointBone(unit.skeletonAnimation.value.Data.FindBone("attack_point"));
    }
}
