using System.Numerics;
using System.Runtime.InteropServices;
using Engine;
using Game.Runtime.Core;
using Game.Runtime.Features.GameFeatures.UnitAnimationFeature;
using GameUtilities.Runtime;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.EnemyBehaviorFeature;

/// <summary>
/// Enemies that wait on a drifting chunk taunt now and then. Meanwhile they make way for nobody, so that others step aside with their hit
/// boxes. That decides which arrows hit, so the pauses are drawn from the random numbers of the rules.
/// </summary>
public sealed class EnemyTauntActivationSystem(Contexts contexts) : IExecuteSystem
{
    const int Variants = 2;

    readonly IGroup<GameEntity> waiting = contexts.game.GetGroup(
        AllOf(Unit, Id, UnitEnemy, UnitAlive, EnemyTauntCooldown, EnemyTauntCooldownRadius, TauntDurations).NoneOf(ActiveState, AiMoving));

    public void Execute()
    {
        foreach (var enemy in waiting)
        {
            if (!enemy.hasEnemyTauntCooldownCounter) enemy.AddEnemyTauntCooldownCounter(DrawCooldown(enemy));
            if (!Countdown.RunsOut(ref enemy.enemyTauntCooldownCounter.value)) continue;

            var variant = RandomSource.Shared.Range(0, Variants);
            if (variant >= enemy.tauntDurations.value.Length) continue;
            var duration = enemy.tauntDurations.value[variant];
            enemy.ReplaceEnemyTauntCooldownCounter(DrawCooldown(enemy) + duration);
            enemy.ReplacePlayIdleTauntAnimation(duration, variant);
            enemy.CancelLocomotion();
        }
    }

    static float DrawCooldown(GameEntity enemy) =>
        enemy.enemyTauntCooldown.value + RandomSource.Shared.Range(-enemy.enemyTauntCooldownRadius.value, enemy.enemyTauntCooldownRadius.value);
}

/// <summary>
/// Stretches a walking crowd into a column: an enemy on the heels of another one gets a priority, which lowers its top speed,
/// the more so the further back in its wave it is.
/// </summary>
public sealed class EnemyDistributionSystem(Contexts contexts) : IExecuteSystem
{
    const float FollowingDistance = .8f;
    const float SameHeadingAngle = 60;

    readonly record struct Walker(GameEntity Enemy, Vector3 Position, Vector3 Velocity, bool HasPath, float Remaining);

    /// <summary>The shortest and the longest remaining distance in a wave.</summary>
    readonly record struct Extent(float Least, float Most)
    {
        /// <summary>0 at the head of the wave, 1 at its tail.</summary>
        public float LagOf(float remaining) => Maths.Clamp01(GameTools.RemapTo01(remaining, Least, Most));
    }

    readonly IGroup<GameEntity> walking = contexts.game.GetGroup(
        AllOf(Unit, UnitEnemy, CurrentTileId, UnitAlive, AiVelocity, UnitMoveState, UnitWaveNumber).AnyOf(TilesIdsPath, Move).NoneOf(EnemySiegeState));
    readonly IGroup<GameEntity> tiles = contexts.game.AllOf(Tile, Id, TileEnabled);
    readonly List<Walker> walkers = [];
    readonly Dictionary<int, Extent> extentByWave = [];
    readonly Dictionary<int, Vector3> tilePositions = [];

    public void Execute()
    {
        if (walking.IsEmpty) return;
        tilePositions.Clear();
        foreach (var tile in tiles) tilePositions[tile.id.value] = tile.Position;

        foreach (var enemy in walking) Measure(enemy);
        foreach (ref readonly var walker in CollectionsMarshal.AsSpan(walkers)) Rank(walker);
        walkers.Clear();
        extentByWave.Clear();
    }

    void Measure(GameEntity enemy)
    {
        var hasPath = enemy.hasTilesIdsPath && enemy.tilesIdsPath.value.Count > 0;
        var remaining = hasPath ? MeasurePath(enemy) : enemy.aiSimpleNavigator.value.RemainingDistance;
        enemy.ReplacePathRemainingDistance(remaining);
        walkers.Add(new(enemy, enemy.Position, enemy.aiVelocity.value, hasPath, remaining));

        var wave = enemy.unitWaveNumber.value;
        var extent = extentByWave.GetValueOrDefault(wave, new(remaining, remaining));
        extentByWave[wave] = new(MathF.Min(extent.Least, remaining), MathF.Max(extent.Most, remaining));
    }

    float MeasurePath(GameEntity enemy)
    {
        var from = enemy.Position;
        float length = 0;
        foreach (var id in enemy.tilesIdsPath.value)
        {
            if (id == enemy.currentTileId.value || !tilePositions.TryGetValue(id, out var to)) continue;
            length += Vector3.Distance(from, to);
            from = to;
        }
        return length;
    }

    void Rank(in Walker walker)
    {
        var enemy = walker.Enemy;
        var wave = extentByWave[enemy.unitWaveNumber.value];
        var lag = wave.LagOf(walker.Remaining);
        foreach (ref readonly var other in CollectionsMarshal.AsSpan(walkers))
        {
            if (!GameTools.IsInRange(walker.Position, other.Position, FollowingDistance)) continue;
            if (other.HasPath != walker.HasPath || wave.LagOf(other.Remaining) >= lag) continue;
            if (Maths.Angle(walker.Velocity, other.Velocity) > SameHeadingAngle) continue;
            enemy.ReplaceCrowdMovementPriority(1 - lag);
            return;
        }
        if (enemy.hasCrowdMovementPriority) enemy.RemoveCrowdMovementPriority();
    }
}
