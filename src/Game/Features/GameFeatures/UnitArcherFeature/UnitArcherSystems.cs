using Engine;
using Game.Runtime.Core;
using GameUtilities.Runtime;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.UnitArcherFeature;

/// <summary>Archers of both sides: combat offers a target, each archer waits a random moment, draws, and asks for one arrow.</summary>
public sealed class UnitArcherSystems : Feature
{
    public UnitArcherSystems(Contexts contexts)
    {
        Add(new ArcherEventsCleanupSystem(contexts));
        Add(new LastShotTimeCounterSystem(contexts));
        Add(new PlayerUnitsRangeAttackSystem(contexts));
        Add(new EnemyUnitsRangeAttackSystem(contexts));
        Add(new PlayerUnitsMakeShotSystem(contexts));
        Add(new EnemyUnitsMakeShotSystem(contexts));
        Add(new EnemyUnitsMoveForSpreadSystem(contexts));
        Add(new EnemyUnitsRunAwayFromSwordsmanSystem(contexts));
        Add(new ArcherPassiveAbilityAttackRangeSystem(contexts));
        Add(new ArcherPassiveAbilityAttackSpeedSystem(contexts));
        Add(new ArcherPassiveAbilityAttackDamageSpeedSystem(contexts));
        Add(new ArcherPassiveAbilityAccuracySystem(contexts));
    }
}

public sealed class ArcherEventsCleanupSystem(Contexts contexts) : ClearComponentsSystem<GameEntity>(contexts.game,
    [UnitPlayerArcherAttackStartEvent, UnitPlayerArcherAttackEndEvent, UnitEnemyArcherAttackEndEvent]);

/// <summary>For every kind that shoots, not archers alone.</summary>
public sealed class LastShotTimeCounterSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> shooters = contexts.game.AllOf(Unit, UnitAlive, LastShotTime);

    public void Execute()
    {
        foreach (var shooter in shooters) shooter.lastShotTime.value += Time.deltaTimeGame;
    }
}

/// <summary>Starts a squad's volley. Its reload runs from the moment at which the last member draws.</summary>
public sealed class PlayerUnitsRangeAttackSystem(Contexts contexts)
    : SelfRequestSystem<GameEntity>(contexts.game, RequestRangeAttack, Unit, UnitPlayer, UnitHero, UnitAlive, Idle, UnitRangeShootingDelay)
{
    readonly IGroup<GameEntity> units = contexts.game.LivingPlayerUnits;

    protected override void Serve(GameEntity hero)
    {
        var headStart = hero.GetShotHeadStart();
        var longestDelay = -headStart;
        foreach (var member in units)
        {
            if (member.unitHeroId.value != hero.id.value) continue;
            member.BeginShot(hero.requestRangeAttack.targetId, headStart);
            member.isUnitPlayerArcherAttackStartEvent = true;
            longestDelay = MathF.Max(longestDelay, member.delayBeforeShot.value);
        }
        hero.ReplaceLastShotTime(-longestDelay);
    }
}

public sealed class EnemyUnitsRangeAttackSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> archers = contexts.game.GetGroup(
        AllOf(Unit, UnitEnemy, UnitRange, UnitRangeShootingDelay, UnitAlive, RequestRangeAttack).NoneOf(UnitNecromancer));

    public void Execute()
    {
        foreach (var archer in archers)
        {
            var targetId = archer.requestRangeAttack.targetId;
            archer.RemoveRequestRangeAttack();
            archer.BeginShot(targetId);
            archer.isEnemyArcherRangeAttackState = true;
            archer.ReplaceRequestAiSetDestination(archer.Position);
        }
    }
}

/// <summary>
/// An arrow flies at any enemy in the hero's radius that the archer can see; the volley's target has no preference. It is chosen as the
/// archer draws, so that he faces it from then on, and again at the release if it is out of reach by then.
/// </summary>
public sealed class PlayerUnitsMakeShotSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>The share of the attack animation at which the figure lets go of the string.</summary>
    const float ReleaseMoment = 0.35f;

    readonly IGroup<GameEntity> archers = contexts.game.AllOf(Unit, UnitPlayer, UnitAlive, UnitRangeDamage, DelayBeforeShot, TargetId);
    readonly IGroup<GameEntity> heroes = contexts.game.LivingHeroes;
    readonly IGroup<GameEntity> enemies = contexts.game.LivingEnemies;
    readonly List<GameEntity> candidates = [];

    public void Execute()
    {
        foreach (var archer in archers)
        {
            var phase = archer.AdvanceShot(ReleaseMoment);
            if (phase is not (ShotPhase.Draws or ShotPhase.Releases) || heroes.Find(archer.unitHeroId.value) is not { } hero) continue;

            if (phase == ShotPhase.Draws) archer.ReplaceArrowTargetId(DrawTarget(archer, hero)?.id.value ?? archer.targetId.value);
            else if ((FindAim(archer, hero) ?? DrawTarget(archer, hero)) is { } enemy)
            {
                archer.ReplaceArrowTargetId(enemy.id.value);
                contexts.game.Shoot(archer, enemy.id.value);
                archer.isUnitPlayerArcherAttackEndEvent = true;
            }
            else archer.CancelShot();
        }
    }

    GameEntity? FindAim(GameEntity archer, GameEntity hero) =>
        archer.hasArrowTargetId && enemies.Find(archer.arrowTargetId.value) is { } enemy && IsInReach(hero, enemy) && archer.CanSee(enemy) ? enemy : null;

    GameEntity? DrawTarget(GameEntity archer, GameEntity hero)
    {
        candidates.Clear();
        foreach (var enemy in enemies)
            if (IsInReach(hero, enemy)) candidates.Add(enemy);

        // The line of fire is expensive to test, so only the enemy drawn by lot is tested, and dropped if it is shielded.
        while (candidates.Count > 0)
        {
            var index = RandomSource.Shared.Range(0, candidates.Count);
            if (archer.CanSee(candidates[index])) return candidates[index];
            candidates.RemoveAt(index);
        }
        return null;
    }

    static bool IsInReach(GameEntity hero, GameEntity enemy)
    {
        var radius = hero.unitRangeAttackRadius.value;
        return GameTools.GetSqrDistanceXZ(hero.Position, enemy.Position) <= radius * radius;
    }
}

/// <summary>An enemy archer shoots at the target that it was offered, unless higher ground has come between them.</summary>
public sealed class EnemyUnitsMakeShotSystem(Contexts contexts) : IExecuteSystem
{
    const float ReleaseMoment = 0.7f;

    readonly IGroup<GameEntity> archers = contexts.game.GetGroup(
        AllOf(Unit, UnitEnemy, UnitAlive, UnitRangeDamage, UnitRangeAccuracy, UnitRangeAccuracyRadius, DelayBeforeShot, TargetId)
        .NoneOf(UnitNecromancer, StunTimerCounter));
    readonly IGroup<GameEntity> targets = contexts.game.LivingPlayerUnits;

    public void Execute()
    {
        foreach (var archer in archers)
        {
            if (archer.AdvanceShot(ReleaseMoment) != ShotPhase.Releases) continue;
            if (targets.Find(archer.targetId.value) is { } target && !archer.CanSee(target))
            {
                archer.CancelShot();
                continue;
            }
            contexts.game.Shoot(archer, archer.targetId.value);
            archer.isUnitEnemyArcherAttackEndEvent = true;
        }
    }
}
