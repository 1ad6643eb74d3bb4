using System.Numerics;
using Engine;
using GameUtilities.Runtime;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.CombatFeature;

/// <summary>A linked melee enemy picks a squad, in it the regular with the fewest attackers, and one of the four slots around that one.</summary>
public sealed class DetectFightTargetForEnemyMeleeSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>Heroes seen within this many degrees of each other lie in one direction.</summary>
    const float SameDirection = 45;

    /// <summary>A melee squad is preferred to a ranged one that is less than this much nearer.</summary>
    const float MeleePreference = 3;

    readonly IGroup<GameEntity> seekers = contexts.game.GetGroup(
        AllOf(UnitEnemy, ActiveState, UnitAlive, UnitMelee).NoneOf(UnitInMeleeFight, UnitFightIgnore));
    readonly IGroup<GameEntity> combatPairs = contexts.game.AllOf(CombatPair);
    readonly IGroup<GameEntity> heroes = contexts.game.AllOf(UnitPlayer, ActiveState, UnitHero, UnitAlive);
    readonly IGroup<GameEntity> regulars = contexts.game.GetGroup(AllOf(Unit, ActiveState, UnitAlive, UnitHeroId).NoneOf(UnitHero));
    readonly HashSet<int> linkedEnemies = [];
    readonly FightTally fights = new(contexts.game);

    public void Execute()
    {
        if (seekers.IsEmpty || combatPairs.IsEmpty) return;
        linkedEnemies.Clear();
        foreach (var pair in combatPairs) linkedEnemies.Add(pair.combatPair.enemyId);
        fights.Read();

        foreach (var enemy in seekers)
            if (linkedEnemies.Contains(enemy.id.value) && ChooseHero(enemy) is { } hero && ChooseTarget(enemy, hero) is { } target) Engage(enemy, target);
    }

    GameEntity? ChooseHero(GameEntity enemy)
    {
        GameEntity? chosen = null;
        foreach (var pair in combatPairs)
        {
            if (pair.combatPair.enemyId != enemy.id.value || heroes.Find(pair.combatPair.heroId) is not { } hero) continue;
            if (chosen == null || !StaysWith(chosen, hero, enemy.Position)) chosen = hero;
        }
        return chosen;
    }

    static bool StaysWith(GameEntity chosen, GameEntity other, Vector3 from)
    {
        Vector3 toChosen = chosen.Position - from, toOther = other.Position - from;
        var nearerBy = toOther.Length() - toChosen.Length();
        if (chosen.isUnitMelee == other.isUnitMelee && nearerBy > 0) return true;
        if (Maths.Angle(toOther, toChosen) <= SameDirection) return false;

        var prefersMelee = chosen.isUnitMelee && other.isUnitRange && -nearerBy < MeleePreference;
        var prefersNearRanged = chosen.isUnitRange && other.isUnitMelee && nearerBy >= MeleePreference;
        return prefersMelee || prefersNearRanged;
    }

    GameEntity? ChooseTarget(GameEntity enemy, GameEntity hero)
    {
        GameEntity? chosen = null;
        var best = (Attackers: int.MaxValue, Distance: float.MaxValue);
        foreach (var regular in regulars)
        {
            if (regular.unitHeroId.value != hero.id.value) continue;
            var rank = (fights.CountAttackers(regular), Vector3.DistanceSquared(regular.Position, enemy.Position));
            if (rank.CompareTo(best) < 0) (chosen, best) = (regular, rank);
        }
        // A hero without regulars around him may still be guarded: he leaves a building before they do.
        var isHeroOpen = !hero.IsGuardedHero && GameFeaturesTool.InRadius(enemy, hero, enemy.unitMeleeActionRadius.value);
        return chosen ?? (isHeroOpen ? hero : null);
    }

    void Engage(GameEntity enemy, GameEntity target)
    {
        fights.StartFight(enemy, target);
        target.isFightPairTargetCreatedEvent = true;
        enemy.ReplaceEnemyAttackPositionOffset(GameFeaturesTool.GetNextMeleeEnemyUnitAttackPosition(enemy, target, out var slot));
        if (slot >= 0)
        {
            enemy.ReplaceEnemyAttackOccupiedPositionIndex(slot);
            target.enemyAttackOccupiedPositions.value[slot] = true;
        }
        // A slot kept from an earlier fight would free that place around the new target when this enemy dies.
        else if (enemy.hasEnemyAttackOccupiedPositionIndex) enemy.RemoveEnemyAttackOccupiedPositionIndex();
    }
}

/// <summary>Frees the attack slot of a dying enemy.</summary>
public sealed class EnemyClearAttackOccupiedPositionsByDeathSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> dying = contexts.game.AllOf(Unit, UnitEnemy, EnemyAttackOccupiedPositionIndex, UnitDeadEvent);
    readonly IGroup<GameEntity> pairs = contexts.game.AllOf(FightPair);
    readonly IGroup<GameEntity> targets = contexts.game.AllOf(Unit, UnitAlive, UnitPlayer, EnemyAttackOccupiedPositions);

    public void Execute()
    {
        foreach (var enemy in dying)
        {
            if (FindTargetOf(enemy) is not { } target) continue;
            target.enemyAttackOccupiedPositions.value[enemy.enemyAttackOccupiedPositionIndex.value] = false;
            enemy.RemoveEnemyAttackOccupiedPositionIndex();
        }
    }

    GameEntity? FindTargetOf(GameEntity enemy)
    {
        foreach (var pair in pairs)
            if (pair.fightPair.sourceUnitId == enemy.id.value) return targets.Find(pair.fightPair.targetUnitId);
        return null;
    }
}

/// <summary>
/// Ends a fight pair when one of its units has died or left the field, or when its target is a hero whom regulars have joined:
/// nobody may strike him now, and his attacker would strike nobody else.
/// </summary>
public sealed class DestroyFightPairSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> pairs = contexts.game.AllOf(FightPair);
    readonly IGroup<GameEntity> units = contexts.game.AllOf(Unit, UnitAlive);
    // Whoever has gone into a building is free for a new fight when it comes out.
    readonly IGroup<GameEntity> sources = contexts.game.AllOf(UnitAlive);

    public void Execute()
    {
        foreach (var pair in pairs)
        {
            var source = sources.Find(pair.fightPair.sourceUnitId);
            var target = units.Find(pair.fightPair.targetUnitId);
            if (source is { isUnit: true } && target != null && !target.IsGuardedHero) continue;
            pair.Destroy();
            if (source == null) continue;
            source.LeaveFight();
            if (source.hasEnemyAttackPositionOffset) source.RemoveEnemyAttackPositionOffset();
            if (!source.hasEnemyAttackOccupiedPositionIndex) continue;
            if (target != null) target.enemyAttackOccupiedPositions.value[source.enemyAttackOccupiedPositionIndex.value] = false;
            source.RemoveEnemyAttackOccupiedPositionIndex();
        }
    }
}

/// <summary>A player unit gives up its fight when its squad is linked to nobody, or when it has strayed beyond its leash.</summary>
public sealed class DestroyFightPairByPlayerDistanceSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>From the middle of the squad's tile, so that a hero fights without leaving it.</summary>
    const float HeroLeash = 2.6999998f;

    readonly IGroup<GameEntity> pairs = contexts.game.AllOf(FightPair);
    readonly IGroup<GameEntity> fighters = contexts.game.AllOf(Unit, UnitAlive, UnitPlayer, UnitInMeleeFight);
    readonly IGroup<GameEntity> heroes = contexts.game.AllOf(Unit, UnitAlive, UnitPlayer, UnitHero);
    readonly IGroup<GameEntity> squadTiles = contexts.game.SquadTiles;

    public void Execute()
    {
        foreach (var unit in fighters)
        {
            if (MayFightOn(unit)) continue;
            unit.LeaveFight();
            foreach (var pair in pairs)
                if (pair.fightPair.sourceUnitId == unit.id.value) pair.Destroy();
        }
    }

    bool MayFightOn(GameEntity unit)
    {
        if (heroes.Find(unit.unitHeroId.value) is not { enemiesCountInCombat.value: > 0 } hero) return false;
        if (unit != hero) return GameFeaturesTool.InRadius(unit, hero, hero.unitMeleeActionRadius.value);
        if (hero.hasMoveToTileId) return false;
        return squadTiles.FindOfHero(hero) is not { } tile || Vector3.Distance(hero.Position, tile.Position) < HeroLeash;
    }
}

/// <summary>An enemy lets a withdrawing squad go when following it leads away from the building that the enemy has come for.</summary>
public sealed class DestroyFightPairByEnemyDistanceSystem(Contexts contexts) : IExecuteSystem
{
    const float Near = 3;

    readonly IGroup<GameEntity> pairs = contexts.game.AllOf(FightPair);
    readonly IGroup<GameEntity> pursuers = contexts.game.AllOf(
        Unit, UnitAlive, ActiveState, UnitEnemy, UnitMelee, UnitMoveState, UnitBuildingTargetId, Move, UnitInMeleeFight, TargetTileId);
    readonly IGroup<GameEntity> walkers = contexts.game.AllOf(Unit, UnitAlive, ActiveState, UnitPlayer, UnitMoveState, Move);
    readonly IGroup<GameEntity> marchingHeroes = contexts.game.AllOf(Unit, UnitAlive, ActiveState, UnitPlayer, UnitHero, UnitMoveState, MoveToTileId);
    readonly IGroup<GameEntity> buildingTiles = contexts.game.AllOf(Tile, TileEnabled, TileWalkable, TileNearBuilding);
    readonly IGroup<GameEntity> squadTiles = contexts.game.SquadTiles;

    public void Execute()
    {
        if (marchingHeroes.IsEmpty) return;
        foreach (var pair in pairs)
        {
            if (pursuers.Find(pair.fightPair.sourceUnitId) is not { } enemy || walkers.Find(pair.fightPair.targetUnitId) is not { } target) continue;
            if (!GivesUp(enemy, target)) continue;
            pair.Destroy();
            enemy.LeaveFight();
        }
    }

    bool GivesUp(GameEntity enemy, GameEntity target)
    {
        if (buildingTiles.Find(enemy.targetTileId.value) is not { } goal) return false;
        if (!goal.tileNearBuilding.buildingIds.AsSpan().Contains(enemy.unitBuildingTargetId.value)) return false;
        if (HeadsFor(enemy, goal) || HeadsFor(target, enemy) || IsNear(target, enemy)) return false;

        if (marchingHeroes.Find(target.unitHeroId.value) is not { } hero) return false;
        if (!hero.isUnitInMeleeFight && IsNear(hero, enemy)) return false;
        return squadTiles.FindOfHero(hero) is { } squadTile && !IsNear(squadTile, goal);
    }

    static bool HeadsFor(GameEntity walker, GameEntity goal) => Maths.Angle(walker.Position - goal.Position, walker.move.value) > 90;

    static bool IsNear(GameEntity one, GameEntity other) => GameTools.IsInRange(one.Position, other.Position, Near);
}
