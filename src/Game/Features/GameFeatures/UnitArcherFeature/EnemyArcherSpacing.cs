using System.Numerics;
using Engine;
using Game.Runtime.Features.GameFeatures.CombatFeature;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.UnitArcherFeature;

/// <summary>Enemy archers that are shooting step apart, without leaving their tiles.</summary>
public sealed class EnemyUnitsMoveForSpreadSystem(Contexts contexts) : IExecuteSystem
{
    const float Spacing = 2;

    /// <summary>How far from the middle of its tile an archer goes, along x and z.</summary>
    const float Room = 2.2f;

    readonly UnitPositions archers = new(contexts.game.AllOf(Unit, UnitEnemy, UnitAlive, UnitArcher, EnemyArcherRangeAttackState));

    public void Execute()
    {
        archers.Read();
        foreach (var (archer, position) in archers.All)
            if (archer.hasCurrentTileId && GameFeaturesTool.TryGetTileById(archer.currentTileId.value, out var tile))
                archer.ReplaceRequestAiSetDestination(FindRoom(position, tile.Position));
    }

    /// <summary>The mean of the archer's own place and the places at which each near neighbour would be far enough.</summary>
    Vector3 FindRoom(Vector3 position, Vector3 tileCenter)
    {
        Vector3 min = tileCenter - new Vector3(Room), max = tileCenter + new Vector3(Room);
        var (sum, count) = (Vector3.Zero, 0);
        foreach (var (_, neighbor) in archers.All)
        {
            if (Vector3.DistanceSquared(position, neighbor) >= Spacing * Spacing) continue;
            sum += Vector3.Clamp(neighbor + Maths.Normalise(position - neighbor) * Spacing, min, max);
            count++;
        }
        return (sum / count) with { Y = position.Y };
    }
}

/// <summary>An enemy archer in combat backs away from the nearest swordsman, as long as there is land behind it.</summary>
public sealed class EnemyUnitsRunAwayFromSwordsmanSystem(Contexts contexts) : IExecuteSystem
{
    const float Threat = 4;
    const float Step = 0.55f;
    const float HeightTolerance = 0.5f;

    readonly IGroup<GameEntity> archers = contexts.game.AllOf(Unit, UnitEnemy, UnitAlive, UnitArcher, EnemyCombatState);
    readonly UnitPositions swordsmen = new(contexts.game.AllOf(Unit, UnitPlayer, UnitSwordsman, UnitAlive));

    public void Execute()
    {
        if (archers.IsEmpty) return;
        swordsmen.Read();
        foreach (var archer in archers)
        {
            if (swordsmen.FindNearest(archer.Position, MathF.BitDecrement(Threat * Threat)) is not { } swordsman) continue;
            var refuge = archer.Position + Maths.Normalise(archer.Position - swordsman.Position) * Step;
            if (GameFeaturesTool.IsOnAnyTile(refuge, HeightTolerance)) archer.ReplaceRequestAiSetDestination(refuge);
        }
    }
}
