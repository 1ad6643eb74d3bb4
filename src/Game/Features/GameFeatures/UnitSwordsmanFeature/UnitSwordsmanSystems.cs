/*
 * Runs the swordsmen's part of a battle and pairs them with enemies. Squads and enemies are first
 * linked by combat pairs, from hero to enemy; within such a link, fight pairs join single units.
 * Two systems start fight pairs for the player's swordsmen: one gives those without a duel an
 * enemy in reach, the other sends one more member whenever the squad's timer runs out. Both finish
 * with BeginDuel, which restarts that timer, so a partner found by the first also puts off the
 * second.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Game.Runtime.Core;
using Game.Runtime.Features.GameFeatures.CombatFeature;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.UnitSwordsmanFeature;

/// <summary>Swordsmen of both sides fight duels. Combat times their strikes and ends their pairs; here they choose partners and move.</summary>
public sealed class UnitSwordsmanSystems : Feature
{
    /// <summary>
    /// The order counts. Detection runs before the timer system, so a duel begun in this pass
    /// resets the timer before it is counted down. The formation is spread before the footwork
    /// systems, which read the stored places and may replace the destinations.
    /// </summary>
    public UnitSwordsmanSystems(Contexts contexts)
    {
        Add(new EnemySwordsmanMoveToPairTargetSystem(contexts));
        Add(new DetectFightTargetForPlayerSwordsmanSystem(contexts));
        Add(new SendPlayerSwordsmanInFightByTimer(contexts));
        Add(new PlayerSwordsmanInMeleeFightDistributionSystem(contexts));
        Add(new SwordsmanInMeleeFightFollowTargetSystem(contexts));
        Add(new SwordsmanInMeleeFightMoveAwayFromTargetSystem(contexts));
        Add(new SwordsPassiveAbilityHealSpeedSystem(contexts));
        Add(new SwordsPassiveAbilityMoveSpeedSystem(contexts));
        Add(new SwordsPassiveAbilityCriticalHitSystem(contexts));
    }
}

/// <summary>A linked enemy walks to the hero until it has a fight of its own.</summary>
public sealed class EnemySwordsmanMoveToPairTargetSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> pairs = contexts.game.AllOf(CombatPair);
    readonly IGroup<GameEntity> enemies = contexts.game.LivingEnemies;
    readonly IGroup<GameEntity> heroes = contexts.game.LivingHeroes;

    public void Execute()
    {
        foreach (var pair in pairs)
        {
            if (enemies.Find(pair.combatPair.enemyId) is not { isUnitSwordsman: true, isUnitInMeleeFight: false } enemy) continue;
            if (heroes.Find(pair.combatPair.heroId) is { } hero) enemy.ReplaceRequestAiSetDestination(hero.Position);
        }
    }
}

/// <summary>
/// A free swordsman takes on a linked enemy within its action radius: one that is attacking it, else the one with the fewest
/// opponents. Among those a ranged enemy comes first, then the nearest.
/// </summary>
public sealed class DetectFightTargetForPlayerSwordsmanSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> swordsmen = contexts.game.AllOf(Unit, UnitPlayer, UnitAlive, UnitSwordsman, UnitHeroId);
    readonly IGroup<GameEntity> combatPairs = contexts.game.AllOf(CombatPair);
    readonly IGroup<GameEntity> enemies = contexts.game.TangibleEnemies;
    readonly IGroup<GameEntity> heroes = contexts.game.LivingHeroes;
    readonly FightTally fights = new(contexts.game);

    public void Execute()
    {
        if (combatPairs.IsEmpty) return;
        fights.Read();
        foreach (var swordsman in swordsmen)
        {
            // A swordsman in melee is passed over unless it is marked as searching for a duel.
            if (swordsman.isUnitInMeleeFight && !swordsman.isUnitSearchForDuel) continue;
            if (heroes.Find(swordsman.unitHeroId.value) is not { enemiesCountInCombat.value: > 0 } hero) continue;
            if (ChoosePartner(swordsman) is not { } enemy) continue;

            fights.StartFight(swordsman, enemy);
            swordsman.BeginDuel(hero);
            enemy.isFightPairTargetCreatedEvent = true;
        }
    }

    /// <summary>
    /// Looks only at enemies linked to the swordsman's own hero, and returns null when none is
    /// within the radius.
    /// </summary>
    GameEntity? ChoosePartner(GameEntity swordsman)
    {
        var radius = swordsman.unitMeleeActionRadius.value;
        GameEntity? attacker = null, best = null;
        var fewest = int.MaxValue;
        var least = float.MaxValue;
        foreach (var pair in combatPairs)
        {
            if (pair.combatPair.heroId != swordsman.unitHeroId.value || enemies.Find(pair.combatPair.enemyId) is not { } enemy) continue;
            var distance = Vector3.DistanceSquared(enemy.Position, swordsman.Position);
            // Both sides are squares, which saves a root. With a radius of 3 the limit is 9, and
            // an enemy exactly 3 away is out of reach.
            if (distance >= radius * radius) continue;
            // Noted apart from the ranking, so an attacker is chosen however many opponents it
            // has. If several attack, the last one found stands.
            if (fights.Fights(enemy, swordsman)) attacker = enemy;

            var count = fights.CountAttackers(enemy);
            // Fewer opponents outweigh distance: an enemy with one opponent at a squared distance
            // of 16 beats one with two at 4. Only equal counts bring distance and the ranged kind
            // into play.
            var isBetter = count < fewest || count == fewest && (distance < least || enemy.isUnitRange);
            if (!isBetter) continue;
            (best, least) = (enemy, distance);
            fewest = count;
        }
        return attacker ?? best;
    }
}

/// <summary>Whenever a squad's duel timer runs out, its nearest free member joins the fight in which the squad has the fewest.</summary>
public sealed class SendPlayerSwordsmanInFightByTimer(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> heroes = contexts.game.AllOf(Unit, UnitAlive, UnitHero, TimeToNextDuelCounter);
    readonly IGroup<GameEntity> swordsmen = contexts.game.AllOf(Unit, UnitPlayer, UnitAlive, UnitSwordsman, UnitHeroId);
    readonly IGroup<GameEntity> fightPairs = contexts.game.AllOf(FightPair);
    readonly IGroup<GameEntity> units = contexts.game.LivingUnits;
    readonly List<int> targetIds = [];

    public void Execute()
    {
        foreach (var hero in heroes)
        {
            // RunsOut has to stand first, so that the timer advances even while the squad has no
            // enemies in combat.
            if (!Countdown.RunsOut(ref hero.timeToNextDuelCounter.value) || hero.enemiesCountInCombat.value == 0) continue;
            // If no enemy or no free member is found, BeginDuel is not reached and the timer does
            // not get its full time again.
            if (FindLeastFought(hero) is not { } enemy || FindNearestFree(hero, enemy) is not { } swordsman) continue;
            contexts.game.StartFight(swordsman, enemy);
            swordsman.BeginDuel(hero);
        }
    }

    /// <summary>
    /// Returns null when the squad has no fight yet, so this system only reinforces fights that
    /// others have begun.
    /// </summary>
    GameEntity? FindLeastFought(GameEntity hero)
    {
        // The list is kept between calls to avoid new allocations, so the last hero's targets must
        // go first.
        targetIds.Clear();
        foreach (var pair in fightPairs)
        {
            var isOfSquad = units.Find(pair.fightPair.sourceUnitId) is { isUnitPlayer: true } source && source.unitHeroId.value == hero.id.value;
            if (isOfSquad) targetIds.Add(pair.fightPair.targetUnitId);
        }

        GameEntity? chosen = null;
        var fewest = int.MaxValue;
        foreach (var id in targetIds)
        {
            // The list has one entry for each pair, so repeats give the number of fighters. For
            // ids 7, 7 and 9 the counts are 2, 2 and 1, and 9 is chosen. On a tie the first stays,
            // and targets no longer alive are skipped.
            var count = CollectionsMarshal.AsSpan(targetIds).Count(id);
            if (count < fewest && units.Find(id) is { } enemy) (chosen, fewest) = (enemy, count);
        }
        return chosen;
    }

    /// <summary>
    /// Sets no limit on distance, unlike ChoosePartner, so a member far from the enemy can be sent.
    /// Returns null when all are fighting or guarded.
    /// </summary>
    GameEntity? FindNearestFree(GameEntity hero, GameEntity enemy)
    {
        GameEntity? nearest = null;
        var least = float.MaxValue;
        foreach (var swordsman in swordsmen)
        {
            if (swordsman.unitHeroId.value != hero.id.value || swordsman.isUnitInMeleeFight || swordsman.IsGuardedHero) continue;
            var distance = Vector3.DistanceSquared(swordsman.Position, enemy.Position);
            if (distance < least) (nearest, least) = (swordsman, distance);
        }
        return nearest;
    }
}

/// <summary>
/// Only marks the units and the timer; the caller has to create the pair itself with StartFight.
/// The hero passed in must be that of the swordsman's own squad, as its timer is the one restarted.
/// </summary>
static class Duels
{
    /// <summary>The swordsman has a partner now and looks for no second one; its squad's duel timer starts anew.</summary>
    public static void BeginDuel(this GameEntity swordsman, GameEntity hero)
    {
        swordsman.isUnitSearchForDuel = false;
        swordsman.isFightPairCreatedEvent = true;
        hero.ReplaceTimeToNextDuelCounter(hero.timeToNextDuel.value);
    }
}
