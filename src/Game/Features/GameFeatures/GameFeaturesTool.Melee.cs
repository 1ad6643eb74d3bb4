/*
 * Decides how near a melee fighter must be to strike and where beside a player unit an enemy
 * should stand. GetNextMeleeEnemyUnitAttackPosition counts the attackers, picks a direction, and
 * turns it into an offset that is clamped to walkable ground. Range and offset both rest on the
 * hit box radii, so a change to one must suit the other. Slots are only read here: the caller has
 * to mark the one it takes.
 */
using System.Numerics;
using Engine;

namespace Game.Runtime.Features.GameFeatures;

// Melee positions: a player unit has four attack slots, in quarter turns from +x.
public static partial class GameFeaturesTool
{
    /// <summary>The gap between two hit boxes that a melee strike bridges.</summary>
    public const float MeleeGap = 0.2f;

    const float DefaultStopDistance = 0.3f;
    const int NoPlace = -1;

    static readonly int _maxUnitsInCombat = 4;

    /// <summary>
    /// Radii of 0.4 and 0.3 give a range of 0.9 between the two centres.
    /// </summary>
    public static float GetMeleeAttackRange(GameEntity source, GameEntity target) => GetHitBoxRadius(source) + GetHitBoxRadius(target) + MeleeGap;

    public static bool IsInMeleeAttackRange(GameEntity source, GameEntity target, float rangeMultiplier)
    {
        var range = GetMeleeAttackRange(source, target) * rangeMultiplier;
        return Vector3.DistanceSquared(PositionOf(source), PositionOf(target)) <= range * range;
    }

    public static float GetUnitStopDistance(GameEntity unit) =>
        unit.hasAiSimpleNavigator ? unit.aiSimpleNavigator.value.EndReachedDistance : DefaultStopDistance;

    /// <summary>The enemy's offset from its target, and the attack slot that it takes, or -1.</summary>
    public static Vector3 GetNextMeleeEnemyUnitAttackPosition(GameEntity enemy, GameEntity targetPlayer, out int positionIndex)
    {
        positionIndex = 0;
        if (!targetPlayer.hasCurrentTileId || !TryGetTileById(targetPlayer.currentTileId.value, out var tile)) return Vector3.Zero;

        var target = PositionOf(targetPlayer);
        var approach = Maths.Normalise(PositionOf(enemy) - target) with { Y = 0 };
        var places = targetPlayer.hasEnemyAttackOccupiedPositions ? targetPlayer.enemyAttackOccupiedPositions.value : null;
        // Without a slot array the fight pairs are counted. The enemy itself is left out, or its
        // own pair would use up a place.
        var taken = places == null ? CountAttackers(targetPlayer, enemy) : places.AsSpan().Count(true);

        var direction = approach;
        // With all four slots taken the enemy gets no slot and a random side. This test also
        // guarantees ChoosePlace a free slot.
        if (taken >= _maxUnitsInCombat)
        {
            positionIndex = NoPlace;
            direction = GetRandomDirection();
        }
        else if (places != null)
        {
            positionIndex = ChoosePlace(places, approach);
            // The first one comes straight on.
            if (taken > 0) direction = GetDirection(positionIndex);
        }

        // MeleeGap cancels out, which leaves the two radii less the stopping distance. With 0.4,
        // 0.3 and 0.2 the place is 0.5 away; an enemy that halts 0.2 short stands at 0.7, still
        // within the range of 0.9.
        var distance = GetMeleeAttackRange(enemy, targetPlayer) - enemy.aiDefaultStoppingDistance.value - MeleeGap;
        return ClampInWalkableZoneNearTile(target + direction * distance, tile) - target;
    }

    static int CountAttackers(GameEntity target, GameEntity except)
    {
        var count = 0;
        foreach (var pair in _fightPair)
            if (pair.fightPair.targetUnitId == target.id.value && pair.fightPair.sourceUnitId != except.id.value) count++;
        return count;
    }

    /// <summary>The free attack slot nearest to the side from which the enemy comes. At least one must be free.</summary>
    static int ChoosePlace(bool[] places, Vector3 approach)
    {
        // Starting from negative infinity lets even a slot on the far side win when it is the only
        // free one. Coming from (0.6, 0, 0.8), slot 1 scores 0.8 and slot 0 scores 0.6, so 0 is
        // chosen only if 1 is taken. On a tie the lower index stays.
        var (chosen, nearest) = (NoPlace, float.NegativeInfinity);
        for (var place = 0; place < _maxUnitsInCombat; place++)
        {
            var nearness = Vector3.Dot(GetDirection(place), approach);
            if (!places[place] && nearness > nearest) (chosen, nearest) = (place, nearness);
        }
        return chosen;
    }

    static Vector3 GetDirection(int place)
    {
        // Slots 0 to 3 point to +x, +z, -x and -z.
        var (sin, cos) = MathF.SinCos(place * MathF.PI / 2);
        return new(cos, 0, sin);
    }

    static Vector3 GetRandomDirection()
    {
        // Normalising moves the point from inside the circle to its rim, so that only the
        // direction is random.
        var point = Maths.Normalise(RandomSource.Shared.InsideUnitCircle());
        return new(point.X, 0, point.Y);
    }

    /// <summary>
    /// The unit must have a capsule as its hit box; any other collider makes the cast throw.
    /// </summary>
    public static float GetHitBoxRadius(GameEntity unit) => ((CapsuleCollider)unit.hitBoxCollider.value).Radius;
}
