using Game.Runtime.Features.GameFeatures.NavigationFeature;
using GameUtilities.Runtime;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.EnemyBehaviorFeature;

// The footwork that wolves, slimes, shield bearers and golems share. Combat decides whom they fight; each kind lists its own copy.

/// <summary>Until its melee begins, an enemy of the kind walks to the hero with whom it was linked last.</summary>
public abstract class MoveToPairTargetSystem(Contexts contexts, Matcher<GameEntity> kind) : IExecuteSystem
{
    readonly IGroup<GameEntity> enemies = contexts.game.GetGroup(AllOf(Unit, UnitEnemy, UnitAlive, kind).NoneOf(UnitInMeleeFight));
    readonly IGroup<GameEntity> pairs = contexts.game.AllOf(CombatPair);
    readonly IGroup<GameEntity> heroes = contexts.game.AllOf(UnitHero, UnitAlive);

    public void Execute()
    {
        foreach (var enemy in enemies) Steer(enemy, FindLinkedHero(enemy.id.value));
    }

    protected virtual void Steer(GameEntity enemy, GameEntity? hero)
    {
        if (hero != null) enemy.ReplaceRequestAiSetDestination(hero.Position);
    }

    GameEntity? FindLinkedHero(int enemyId)
    {
        GameEntity? hero = null;
        foreach (var pair in pairs)
            if (pair.combatPair.enemyId == enemyId) hero = heroes.Find(pair.combatPair.heroId) ?? hero;
        return hero;
    }
}

/// <summary>Keeps a fighter at its place beside its target, or within reach of it when it has no place.</summary>
/// <param name="holdRadius">So near to its place it stands still.</param>
public abstract class MeleeFollowTargetSystem(Contexts contexts, Matcher<GameEntity>[] kind, float holdRadius = .2f) : IExecuteSystem
{
    readonly IGroup<GameEntity> fighters = contexts.game.AllOf([Unit, UnitAlive, UnitInMeleeFight, .. kind]);
    readonly IGroup<GameEntity> pairs = contexts.game.AllOf(FightPair);
    readonly IGroup<GameEntity> targets = contexts.game.AllOf(Unit, UnitPlayer, UnitAlive);

    public void Execute()
    {
        if (fighters.IsEmpty) return;
        foreach (var pair in pairs)
            if (fighters.Find(pair.fightPair.sourceUnitId) is { } fighter && targets.Find(pair.fightPair.targetUnitId) is { } target)
                Follow(fighter, target);
    }

    void Follow(GameEntity fighter, GameEntity target)
    {
        var hasPlace = fighter.hasEnemyAttackPositionOffset;
        var aim = hasPlace ? target.Position + fighter.enemyAttackPositionOffset.value : target.Position;
        var isInPlace = hasPlace ? GameTools.IsInRange(fighter.Position, aim, holdRadius) : GameFeaturesTool.IsInMeleeAttackRange(fighter, target, 1);
        fighter.ReplaceRequestAiSetDestination(isInPlace ? fighter.Position : aim);
    }
}

/// <summary>Notes where on its tile a new enemy stands. It aims at that spot on every tile, so a pack stays spread as it walks.</summary>
public abstract class CrowdPositionSystem(Contexts contexts, Matcher<GameEntity> kind) : IExecuteSystem
{
    readonly IGroup<GameEntity> spawned = contexts.game.AllOf(Unit, UnitAlive, CurrentTileId, JustSpawnedEvent, kind);
    readonly IGroup<GameEntity> tiles = contexts.game.AllOf(Tile, Id, TileWalkable);

    public void Execute()
    {
        foreach (var enemy in spawned)
            if (tiles.Find(enemy.currentTileId.value) is { } tile) enemy.ReplaceUnitPositionInCrowd(enemy.Position - tile.Position);
    }
}

/// <summary>
/// An enemy strikes only from its place beside its target. If that place lies in a wall, over a cliff or out of reach, the enemy
/// gives it up and goes straight for the target.
/// </summary>
public sealed class EnemyGiveUpAttackPositionSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> waiting = contexts.game.GetGroup(
        AllOf(Unit, UnitEnemy, UnitAlive, UnitInMeleeFight, EnemyAttackPositionOffset, AttackReady, RequestAiSetDestination).NoneOf(AiMoving));
    readonly IGroup<GameEntity> pairs = contexts.game.AllOf(GameMatcher.FightPair);
    readonly IGroup<GameEntity> standing = contexts.game.GetGroup(AllOf(Unit, UnitPlayer, UnitAlive).NoneOf(AiMoving));

    public void Execute()
    {
        foreach (var enemy in waiting)
        {
            if (!enemy.HasComeAsNearAsItCan(enemy.requestAiSetDestination.value) || FindStandingTarget(enemy) is not { } target) continue;
            var place = target.Position + enemy.enemyAttackPositionOffset.value;
            var isAtPlace = GameTools.IsInRange(enemy.Position, place, GameFeaturesTool.GetUnitStopDistance(enemy));
            if (!isAtPlace || !GameFeaturesTool.IsInMeleeAttackRange(enemy, target, 1)) enemy.RemoveEnemyAttackPositionOffset();
        }
    }

    GameEntity? FindStandingTarget(GameEntity enemy)
    {
        foreach (var pair in pairs)
            if (pair.fightPair.sourceUnitId == enemy.id.value) return standing.Find(pair.fightPair.targetUnitId);
        return null;
    }
}
