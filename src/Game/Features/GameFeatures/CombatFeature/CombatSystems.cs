using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.CombatFeature;

/// <summary>
/// Decides who fights whom. A combat pair links an enemy to a squad, a fight pair binds one unit to the one it strikes.
/// Linking comes last, so a link is acted on from the next frame on.
/// </summary>
public sealed class CombatSystems : Feature
{
    public CombatSystems(Contexts contexts)
    {
        Add(new CombatEventsCleanupSystem(contexts));
        Add(new AttackEventsCleanupSystem(contexts));
        Add(new FightPairEventsCleanupSystem(contexts));
        Add(new DetectionTargetsSystem(contexts));
        Add(new DetectAttackTargetsSystem(contexts));
        Add(new UnlinkCombatAfterDeathSystem(contexts));
        Add(new DetectDuelsTargetsSystem(contexts));
        Add(new DetectFightTargetForEnemyMeleeSystem(contexts));
        Add(new DetectPlayerRangeTargetSystem(contexts));
        Add(new DetectEnemyRangeTargetSystem(contexts));
        Add(new CombatUnlinkByHeroIdSystem(contexts));
        Add(new CombatUnlinkByEnemyIdSystem(contexts));
        Add(new StrikeInProgressSystem(contexts));
        Add(new StrikeReloadInProgressSystem(contexts));
        Add(new EnemyClearAttackOccupiedPositionsByDeathSystem(contexts));
        Add(new DestroyFightPairSystem(contexts));
        Add(new DestroyFightPairByPlayerDistanceSystem(contexts));
        Add(new DestroyFightPairByEnemyDistanceSystem(contexts));
        Add(new CombatLinkSystem(contexts));
    }
}

public sealed class CombatEventsCleanupSystem(Contexts contexts) : ClearComponentsSystem<GameEntity>(contexts.game,
    [UnitEnemyGolemStartAttackEvent, UnitPlayerSwordsmanEndAttackEvent, UnitPlayerPikemanEndAttackEvent, UnitEnemySwordsmanEndAttackEvent]);

public sealed class AttackEventsCleanupSystem(Contexts contexts) : ClearComponentsSystem<GameEntity>(contexts.game, [UnitAttackStartEvent]);

public sealed class FightPairEventsCleanupSystem(Contexts contexts)
    : ClearComponentsSystem<GameEntity>(contexts.game, [FightPairCreatedEvent, FightPairTargetCreatedEvent]);
