/*
 * Chooses where swordsmen in melee stand. Spread gives a squad's fighting regulars a wider
 * formation and stores each place as PositionInCombat. The footwork systems then go through the
 * fight pairs and set a destination by the state of the strike: one requires AttackReady and the
 * other forbids it, so they do not compete for the same swordsman. Both look at PositionInCombat,
 * the first as leave to go straight at a melee target, the second as the place to return to. All
 * of them write the same destination request, so the system that runs later has the last word.
 */
using System.Numerics;
using Engine;
using GameUtilities.Runtime;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.UnitSwordsmanFeature;

/// <summary>When a regular is attacked or falls and the enemies outnumber half of those who fight, these spread into a wider formation.</summary>
public sealed class PlayerSwordsmanInMeleeFightDistributionSystem(Contexts contexts) : IExecuteSystem
{
    const float _squadPositionSizeModifier = 1.2f;

    /// <summary>The stretch along the axis of the fight.</summary>
    const float _squadPositionExpandModifier = 1.5f;
    const float AxisAngle = 45;

    /// <summary>The share of the way to the neighbouring tile on that axis by which the formation moves.</summary>
    const float CenterShift = 0.4f;

    readonly IGroup<GameEntity> attacked = contexts.game.AllOf(
        Unit, UnitAlive, ActiveState, UnitRegular, UnitSwordsman, CurrentTileId, PositionInSquad, FightPairTargetCreatedEvent);
    /// <summary>
    /// Asks for neither UnitAlive nor ActiveState, unlike the group above, since these units have
    /// just died.
    /// </summary>
    readonly IGroup<GameEntity> dying = contexts.game.AllOf(Unit, UnitRegular, UnitSwordsman, CurrentTileId, PositionInSquad, UnitDeadEvent);
    readonly IGroup<GameEntity> fighters = contexts.game.AllOf(Unit, UnitAlive, ActiveState, UnitRegular, UnitSwordsman, UnitInMeleeFight, PositionInSquad);
    readonly IGroup<GameEntity> fightingEnemies = contexts.game.AllOf(Unit, UnitAlive, ActiveState, UnitEnemy, UnitInMeleeFight);
    readonly IGroup<GameEntity> heroes = contexts.game.AllOf(Unit, UnitAlive, ActiveState, UnitHero, UnitSwordsman, CurrentTileId);
    readonly IGroup<GameEntity> combatPairs = contexts.game.AllOf(CombatPair);
    readonly IGroup<GameEntity> tiles = contexts.game.AllOf(Tile, TileEnabled, TileWalkable, TileWalkableZone);

    public void Execute()
    {
        foreach (var regular in attacked) Spread(regular);
        foreach (var regular in dying) Spread(regular);
    }

    /// <summary>
    /// Does nothing without a living swordsman hero or when too few enemies fight. The half is
    /// rounded down: a count of 5 gives 2, so 3 enemies are needed. As the squad count is at least
    /// 2 here, the enemy count is at least 2 as well, and neither division below can be by zero.
    /// </summary>
    void Spread(GameEntity trigger)
    {
        var heroId = trigger.unitHeroId.value;
        var (enemySum, enemyCount) = SumEnemies(heroId);
        var (squadSum, squadCount) = SumFighters(trigger);
        if (squadCount <= 1 || enemyCount <= squadCount / 2 || heroes.Find(heroId) is not { } hero) return;

        var center = squadSum / squadCount;
        // Zero for Y drops the height of the squad offsets, so places start at the height of the
        // centre.
        var scale = new Vector3(_squadPositionSizeModifier, 0, _squadPositionSizeModifier);
        // The axis runs from the enemies' mean position to the squad's. If no tile or neighbour
        // fits, the squad's mean stays the centre and both directions keep the factor 1.2.
        if (tiles.Find(hero.currentTileId.value) is { } tile && FindNeighborOnAxis(tile, center - enemySum / enemyCount) is { } neighbor)
        {
            // With tiles at x = 10 and x = 20 the centre is x = 14 and X is stretched by 1.5. A
            // squad offset of (1, 0, 1) then gives x = 15.5 and 1.2 along z from the centre,
            // before the clamp.
            center = Vector3.Lerp(tile.Position, neighbor.Position, CenterShift);
            if (!Maths.Approximately(tile.Position.X, neighbor.Position.X)) scale.X = _squadPositionExpandModifier;
            else if (!Maths.Approximately(tile.Position.Z, neighbor.Position.Z)) scale.Z = _squadPositionExpandModifier;
        }

        foreach (var fighter in fighters)
        {
            if (fighter.unitHeroId.value != heroId) continue;
            var place = GameFeaturesTool.ClampInWalkableZone(center + scale * fighter.positionInSquad.value);
            fighter.ReplacePositionInCombat(place);
            fighter.ReplaceRequestAiSetDestination(place);
        }
    }

    (Vector3 Sum, int Count) SumEnemies(int heroId)
    {
        // Linked enemies that are not in melee add nothing, so the count can be 0; Spread returns
        // before it divides by it.
        var (sum, count) = (Vector3.Zero, 0);
        foreach (var pair in combatPairs)
            if (pair.combatPair.heroId == heroId && fightingEnemies.Find(pair.combatPair.enemyId) is { } enemy)
                (sum, count) = (sum + enemy.Position, count + 1);
        return (sum, count);
    }

    /// <summary>The trigger counts in any case, and twice when it fights.</summary>
    (Vector3 Sum, int Count) SumFighters(GameEntity trigger)
    {
        // Starting with the trigger keeps a dying one in the sum, as it is no longer among the
        // fighters. A living trigger at x = 0 with one mate at x = 3 gives a sum of 3 and a count
        // of 3, so the mean is 1 and leans towards the trigger.
        var (sum, count) = (trigger.Position, 1);
        foreach (var fighter in fighters)
            if (fighter.unitHeroId.value == trigger.unitHeroId.value) (sum, count) = (sum + fighter.Position, count + 1);
        return (sum, count);
    }

    /// <summary>
    /// Takes the first direct neighbour that lies within 45 degrees of the line, on the enemies'
    /// side or the squad's, and null if there is none.
    /// </summary>
    static GameEntity? FindNeighborOnAxis(GameEntity tile, Vector3 axis)
    {
        foreach (var neighbor in GameFeaturesTool.GetTileAllWalkableDirectNeighbors(tile))
        {
            var direction = neighbor.Position - tile.Position;
            if (Maths.Angle(axis, direction) <= AxisAngle || Maths.Angle(-axis, direction) < AxisAngle) return neighbor;
        }
        return null;
    }
}

/// <summary>Sends the swordsmen of a group, of either side, to where they should stand towards their partners.</summary>
public abstract class SwordsmanFootworkSystem(GameContext game, Matcher<GameEntity> phase) : IExecuteSystem
{
    readonly IGroup<GameEntity> pairs = game.AllOf(FightPair);
    readonly IGroup<GameEntity> units = game.LivingUnits;

    public void Execute()
    {
        foreach (var pair in pairs)
        {
            // Only the source of a pair is moved. The target has to have a pair of its own, with
            // itself as the source, to be moved in turn.
            if (units.Find(pair.fightPair.sourceUnitId) is not { isUnitSwordsman: true, isUnitInMeleeFight: true } swordsman) continue;
            if (phase.Matches(swordsman) && units.Find(pair.fightPair.targetUnitId) is { } target)
                swordsman.ReplaceRequestAiSetDestination(GetDestination(swordsman, target));
        }
    }

    /// <summary>
    /// Called only for a living swordsman in melee that matches the phase, with a living target.
    /// Returning the swordsman's own position means that it stays put.
    /// </summary>
    protected abstract Vector3 GetDestination(GameEntity swordsman, GameEntity target);
}

/// <summary>A swordsman whose strike is ready steps in.</summary>
public sealed class SwordsmanInMeleeFightFollowTargetSystem(Contexts contexts)
    : SwordsmanFootworkSystem(contexts.game, AllOf(AttackReady).NoneOf(StrikeReloadInProgressTime))
{
    /// <summary>How far from the middle of its squad's tile a hero follows, along x and z.</summary>
    const float HeroChase = 2.4f;
    const float ArrivalRange = 0.2f;

    readonly IGroup<GameEntity> squadTiles = contexts.game.SquadTiles;

    protected override Vector3 GetDestination(GameEntity swordsman, GameEntity target)
    {
        // The order of the cases matters: the limit for heroes comes before all else, then the
        // spread formation, and the attack slot around the target is used last.
        if (swordsman.isUnitHero && !IsOnSameTile(swordsman, target)) return KeepOnSquadTile(swordsman, target.Position);
        if (swordsman.hasPositionInCombat && target.isUnitMelee) return target.Position;
        if (!swordsman.hasEnemyAttackPositionOffset) return GameFeaturesTool.IsInMeleeAttackRange(swordsman, target, 1) ? swordsman.Position : target.Position;

        var slot = target.Position + swordsman.enemyAttackPositionOffset.value;
        // A target at x = 5 with an offset of -1 gives a slot at x = 4; a swordsman at x = 4.1 is
        // near enough and stays.
        return GameTools.IsInRange(swordsman.Position, slot, ArrivalRange) ? swordsman.Position : slot;
    }

    /// <summary>
    /// False when either unit has no tile, so such a hero is held to its squad's tile too.
    /// </summary>
    static bool IsOnSameTile(GameEntity one, GameEntity other) =>
        one.hasCurrentTileId && other.hasCurrentTileId && one.currentTileId.value == other.currentTileId.value;

    Vector3 KeepOnSquadTile(GameEntity hero, Vector3 point)
    {
        if (squadTiles.FindOfHero(hero) is not { } tile) return point;
        var chase = new Vector3(HeroChase);
        // For a tile at x = 10 the hero may go from 7.6 to 12.4, so a target at 15 draws it to
        // 12.4. Height is clamped with the rest and then taken back from the target.
        return Vector3.Clamp(point, tile.Position - chase, tile.Position + chase) with { Y = point.Y };
    }
}

/// <summary>A swordsman that reloads steps back, or to its place in the spread formation.</summary>
public sealed class SwordsmanInMeleeFightMoveAwayFromTargetSystem(Contexts contexts)
    : SwordsmanFootworkSystem(contexts.game, AllOf(Unit).NoneOf(AttackReady, StrikeInProgress))
{
    /// <summary>In melee ranges; from a slime half as far.</summary>
    const float _stopDistanceMovingAway = 1.5f;

    protected override Vector3 GetDestination(GameEntity swordsman, GameEntity target)
    {
        if (swordsman.hasPositionInCombat) return swordsman.positionInCombat.value;
        if (!GameFeaturesTool.IsInMeleeAttackRange(swordsman, target, 1)) return swordsman.Position;

        var ranges = target.isUnitSlime ? _stopDistanceMovingAway / 2 : _stopDistanceMovingAway;
        // With a melee range of 2, a target at x = 0 and the swordsman at x = 1, the step back
        // leads to x = 3, or to x = 1.5 from a slime.
        return target.Position + Maths.Normalise(swordsman.Position - target.Position) * (GameFeaturesTool.GetMeleeAttackRange(swordsman, target) * ranges);
    }
}
