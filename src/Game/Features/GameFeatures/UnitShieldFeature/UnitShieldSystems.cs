using Engine;
using Game.Runtime.Core;
using Game.Runtime.Data;
using Game.Runtime.Features.GameFeatures.EnemyBehaviorFeature;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.UnitShieldFeature;

/// <summary>
/// Behind its raised shield the shield bearer stands still, deals no blow and takes no physical damage from the squads.
/// It blocks between two strikes of a melee, and outside a melee whenever an arrow comes for it.
/// </summary>
public sealed class UnitShieldSystems : Feature
{
    public UnitShieldSystems(Contexts contexts)
    {
        Add(new EnemyShieldMoveToPairTargetSystem(contexts));
        Add(new ShieldsInMeleeStaySystem(contexts));
        Add(new ShieldProtectionSystem(contexts));
        Add(new ShieldBlockActivationSystem(contexts));
        Add(new ShieldBlockRangeActivationSystem(contexts));
        Add(new ShieldBlockResetSystem(contexts));
        Add(new ShieldBlockCooldownSystem(contexts));
        Add(new ShieldBlockDurationSystem(contexts));
    }
}

static class ShieldBearers
{
    public static IGroup<GameEntity> Group(Contexts contexts, Matcher<GameEntity>[] with, Matcher<GameEntity>[] without) =>
        contexts.game.GetGroup(AllOf([Unit, UnitEnemy, ActiveState, UnitAlive, UnitShield, .. with]).NoneOf(without));

    public static void LowerShield(this GameEntity bearer)
    {
        bearer.isUnitShieldBlockState = false;
        bearer.isUnitShieldBlockRange = false;
        bearer.EndAbilityAnimation();
    }
}

public sealed class EnemyShieldMoveToPairTargetSystem(Contexts contexts) : MoveToPairTargetSystem(contexts, UnitShield);

public sealed class ShieldsInMeleeStaySystem(Contexts contexts) : MeleeFollowTargetSystem(contexts, [UnitShield]);

/// <summary>Takes the damage out of blocked hits before the health feature serves them. Magic and boosters get through.</summary>
public sealed class ShieldProtectionSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> hits = contexts.game.AllOf(RequestHit);
    readonly IGroup<GameEntity> blocking = contexts.game.AllOf(Unit, UnitEnemy, ActiveState, UnitAlive, UnitShield, UnitShieldBlockState);
    readonly IGroup<GameEntity> playerUnits = contexts.game.AllOf(Unit, UnitPlayer);

    public void Execute()
    {
        foreach (var request in hits)
        {
            var hit = request.requestHit;
            if (hit.damageType == DamageType.Physical && blocking.Find(hit.targetId) != null && playerUnits.Find(hit.sourceId) != null) hit.finalDamage = 0;
        }
    }
}

/// <summary>The melee block: it goes up while the bearer's own strike reloads.</summary>
public sealed class ShieldBlockActivationSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> ready = ShieldBearers.Group(contexts,
        with: [UnitShieldBlockReady, UnitInMeleeFight],
        without: [EnemyAttackBuildingState, UnitShieldBlockState, AttackReady, StrikeInProgress, StunTimerCounter]);
    readonly IGroup<GameEntity> caughtBlockingArrows = contexts.game.AllOf(UnitShield, UnitInMeleeFight, UnitShieldBlockRange);

    public void Execute()
    {
        // A range block becomes a melee block, which its time ends. Else neither side could hurt the other for the whole fight.
        foreach (var bearer in caughtBlockingArrows) bearer.isUnitShieldBlockRange = false;

        foreach (var bearer in ready)
        {
            bearer.isUnitShieldBlockReady = false;
            bearer.isUnitShieldBlockState = true;
            bearer.ReplacePlayAbilityAnimation(bearer.unitShieldBlockTime.value);
        }
    }
}

/// <summary>The range block: up while an arrow aimed at the bearer is near, and a moment longer.</summary>
public sealed class ShieldBlockRangeActivationSystem(Contexts contexts) : IExecuteSystem
{
    const float HoldAfterLastArrow = .2f;

    readonly IGroup<GameEntity> bearers = ShieldBearers.Group(contexts,
        with: [UnitShieldBlockProjectileDetectionRadius], without: [UnitInMeleeFight, EnemyAttackBuildingState]);
    readonly IGroup<GameEntity> arrows = contexts.game.GetGroup(AllOf(Projectile, ProjectileData, UnitPlayer).NoneOf(Pooled));

    public void Execute()
    {
        foreach (var bearer in bearers)
        {
            if (!bearer.hasStunTimerCounter && IsArrowNear(bearer)) Block(bearer);
            else if (bearer.isUnitShieldBlockRange && (bearer.shieldLastBlockedRangeAttackTime.value += Time.deltaTimeGame) >= HoldAfterLastArrow)
                bearer.LowerShield();
        }
    }

    bool IsArrowNear(GameEntity bearer)
    {
        foreach (var arrow in arrows)
        {
            var shot = arrow.projectileData;
            if (shot.targetId != bearer.id.value || shot.damageType != DamageType.Physical) continue;
            if (GameFeaturesTool.InRadius(arrow, bearer, bearer.unitShieldBlockProjectileDetectionRadius.value)) return true;
        }
        return false;
    }

    static void Block(GameEntity bearer)
    {
        bearer.ReplaceShieldLastBlockedRangeAttackTime(0);
        if (bearer.isUnitShieldBlockRange) return;
        bearer.isUnitShieldBlockRange = true;
        bearer.isUnitShieldBlockState = true;
        if (!bearer.hasPlayAbilityAnimation) bearer.AddPlayAbilityAnimation(bearer.unitShieldBlockTime.value);
    }
}

/// <summary>A melee block ends with its fight.</summary>
public sealed class ShieldBlockResetSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> unopposed = ShieldBearers.Group(contexts, with: [UnitShieldBlockState], without: [UnitInMeleeFight, UnitShieldBlockRange]);

    public void Execute()
    {
        foreach (var bearer in unopposed) bearer.LowerShield();
    }
}

public sealed class ShieldBlockCooldownSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> cooling = ShieldBearers.Group(contexts,
        with: [UnitShieldBlockCooldown, UnitShieldBlockCooldownRadius], without: [UnitShieldBlockState, UnitShieldBlockReady]);

    public void Execute()
    {
        foreach (var bearer in cooling)
        {
            if (!bearer.hasUnitShieldBlockCooldownCounter) bearer.AddUnitShieldBlockCooldownCounter(DrawCooldown(bearer));
            if (!Countdown.RunsOut(ref bearer.unitShieldBlockCooldownCounter.value)) continue;
            bearer.isUnitShieldBlockReady = true;
            bearer.ReplaceUnitShieldBlockCooldownCounter(DrawCooldown(bearer));
        }
    }

    static float DrawCooldown(GameEntity bearer)
    {
        var spread = bearer.unitShieldBlockCooldownRadius.value;
        return bearer.unitShieldBlockCooldown.value + RandomSource.Shared.Range(-spread, spread);
    }
}

/// <summary>The counter starts anew only when it has run out: a block cut short leaves the next one the time that was left.</summary>
public sealed class ShieldBlockDurationSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> blocking = ShieldBearers.Group(contexts, with: [UnitShieldBlockTime, UnitShieldBlockState], without: [UnitShieldBlockRange]);

    public void Execute()
    {
        foreach (var bearer in blocking)
        {
            var blockTime = bearer.unitShieldBlockTime.value;
            if (!bearer.hasUnitShieldBlockTimeCounter) bearer.AddUnitShieldBlockTimeCounter(blockTime);
            if (Countdown.RunsOutAndRestarts(ref bearer.unitShieldBlockTimeCounter.value, blockTime)) bearer.LowerShield();
        }
    }
}
