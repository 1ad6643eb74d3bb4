using Game.Runtime.Core;
using Game.Runtime.Features.GameFeatures;
using Game.Runtime.Features.GameFeatures.CombatFeature;
using Game.Runtime.Features.GameFeatures.UnitAntiInfantryCatapultFeature;
using Game.Runtime.Features.GameFeatures.UnitArcherFeature;
using static GameMatcher;

namespace Simulator;

/// <summary>
/// Finds units of both sides that do nothing: for some seconds they have somebody to strike, or a path to somebody, and neither strike nor
/// walk, nor wait for a reason that the rules give.
/// </summary>
public sealed class IdleWatch(GameContext game)
{
    const float Patience = 4;
    const float Interval = .25f;

    /// <summary>Whoever goes no farther in the meantime stands.</summary>
    const float Step = .5f;

    record struct Wait(Vector3 Place, float Since, float SeenAt);

    // Whoever strikes, reloads, casts, blocks, besieges, goes into a building or is stunned is busy. Ghosts strike nobody.
    readonly IGroup<GameEntity> free = game.GetGroup(AllOf(Unit, ActiveState, UnitAlive, CurrentTileId).NoneOf(
        StrikeInProgress, StrikeReloadInProgressTime, DelayBeforeShot, UnitMageChargeState, UnitMageChargeProjectileReloadCounter,
        UnitCatapultChargeState, UnitCatapultChargeProjectileReloadCounter, UnitNecromancerSummoningState, UnitShamanHealState,
        UnitShieldBlockState, EnemySiegeState, UnitEntersBuilding, UnitUnderStun, UnitIncorporeal));
    readonly IGroup<GameEntity> players = game.AllOf(Unit, ActiveState, UnitPlayer, UnitAlive, CurrentTileId);
    readonly IGroup<GameEntity> enemies = game.GetGroup(AllOf(Unit, ActiveState, UnitEnemy, UnitAlive, CurrentTileId).NoneOf(UnitIncorporeal));
    readonly IGroup<GameEntity> tiles = game.AllOf(Tile, Id, TileEnabled);
    readonly IGroup<GameEntity> combatPairs = game.AllOf(CombatPair);
    readonly HashSet<(int HeroId, int EnemyId)> links = [];
    readonly FightTally fights = new(game);
    readonly Dictionary<int, Wait> waits = [];
    readonly Dictionary<string, string> findings = [];
    float now, lookedAt;

    /// <summary>Tells of the first idle unit of each kind, in a line each; null if there was none.</summary>
    public string? Findings => findings.Count > 0 ? string.Join('\n', findings.Values) : null;

    /// <summary>To be called after every frame.</summary>
    public void Look()
    {
        now += Time.deltaTimeGame;
        if (now - lookedAt < Interval) return;
        var before = lookedAt;
        lookedAt = now;
        fights.Read();
        links.Clear();
        foreach (var pair in combatPairs) links.Add((pair.combatPair.heroId, pair.combatPair.enemyId));
        foreach (var unit in free)
        {
            if (FindOpponent(unit) is not { } opponent) continue;
            var wait = waits.GetValueOrDefault(unit.id.value);
            var goesOn = wait.SeenAt == before && Vector3.Distance(wait.Place, unit.Position) <= Step;
            wait = goesOn ? wait with { SeenAt = now } : new(unit.Position, now, now);
            waits[unit.id.value] = wait;
            var kind = unit.metaId.value;
            if (now - wait.Since >= PatienceWith(unit) && !findings.ContainsKey(kind)) findings.Add(kind, Describe(unit, opponent, wait.Since));
        }
    }

    /// <summary>Whoever turns round gets away within four steps, for which a slowed golem takes longer.</summary>
    static float PatienceWith(GameEntity unit) =>
        unit.aiSimpleNavigator.value.MaxSpeed is > 0 and var speed ? MathF.Max(Patience, 4 * Step / speed) : Patience;

    static string Describe(GameEntity unit, GameEntity opponent, float since) =>
        $"{unit.metaId.value} at {unit.Position} is idle from {since:0} s on, although it could get at {opponent.metaId.value} at {opponent.Position}: "
        + EntityPrinter.Describe(unit);

    /// <summary>Somebody whom the unit could strike, or walk to.</summary>
    GameEntity? FindOpponent(GameEntity unit)
    {
        if (unit.isUnitRange && !ShootingRange.IsReloaded(unit)) return null;
        var opponents = unit.isUnitPlayer ? enemies : players;
        if (fights.HasTarget(unit))
        {
            // It strikes nobody else, even if that one is on a ladder or too far from a hero's tile.
            foreach (var opponent in opponents)
                if (fights.Fights(unit, opponent) && IsInReach(unit, opponent)) return opponent;
            return null;
        }
        foreach (var opponent in opponents)
            if (!opponent.IsGuardedHero && (IsInReach(unit, opponent) || IsDuelDue(unit, opponent))) return opponent;
        return unit.isUnitEnemy && !IsBound(unit) ? FindPrey(unit) : null;
    }

    static bool IsInReach(GameEntity unit, GameEntity opponent)
    {
        if (unit.isUnitMelee && GameFeaturesTool.IsInMeleeAttackRange(unit, opponent, 1))
            return !unit.isUnitPikeman || !GameFeaturesTool.InRadius(unit, opponent, unit.unitPikemanInnerAttackRadius.value);
        // A squad shoots when its hero tells it to.
        return unit.isUnitRange && unit.hasUnitRangeMaxHeightAttack && (unit.isUnitEnemy || unit.isUnitHero)
            && new ShootingRange(unit).SqrDistanceTo(opponent.Position) < float.PositiveInfinity && unit.CanSee(opponent);
    }

    /// <summary>Swordsmen step up to the enemies to whom their squad is linked; else squads stay where they have been sent.</summary>
    bool IsDuelDue(GameEntity unit, GameEntity opponent) => unit.isUnitPlayer && unit.isUnitSwordsman
        && links.Contains((unit.unitHeroId.value, opponent.id.value)) && GameFeaturesTool.InRadius(unit, opponent, unit.unitMeleeActionRadius.value);

    /// <summary>It is on its way, or waits for its turn at a ladder, or is a catapult that a squad silences.</summary>
    static bool IsBound(GameEntity enemy) =>
        enemy.aiSimpleNavigator.value is { Destination: not null, MaxSpeed: > 0, IsAtEndOfPath: false }
        || enemy.isUnitAntiInfantryCatapult && UnitCatapultDetectEnemySystem.IsSilenced(enemy);

    /// <summary>Somebody to whom a path leads, unless the enemy has come to somebody already.</summary>
    GameEntity? FindPrey(GameEntity enemy)
    {
        if (tiles.Find(enemy.currentTileId.value) is not { } start) return null;
        GameEntity? prey = null;
        foreach (var unit in players)
        {
            // He may be on a ladder, or his squad have no links left to draw the enemy into a fight.
            if (unit.currentTileId.value == start.id.value) return null;
            if (prey == null && tiles.Find(unit.currentTileId.value) is { } end && GameFeaturesTool.GetPath(start, end) != null) prey = unit;
        }
        return prey;
    }
}
