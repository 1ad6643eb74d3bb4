using System.Numerics;
using Engine;
using Game.Runtime.Data;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.HealthFeature;

/// <summary>A step that every hit request passes with its target. Requests whose target is not among the units are passed over.</summary>
public abstract class HitSystem(IGroup<GameEntity> requests, IGroup<GameEntity> targets) : IExecuteSystem
{
    public void Execute()
    {
        foreach (var request in requests)
        {
            try
            {
                if (targets.Find(request.requestHit.targetId) is { } target) Apply(request, target);
            }
            catch
            {
                // Hits are destroyed after the last step. One that stayed would fail in every frame and stop the battle.
                request.Destroy();
                throw;
            }
        }
    }

    protected abstract void Apply(GameEntity request, GameEntity target);

    /// <summary>The top of the hit box, in the unit's own space.</summary>
    protected static Vector3 GetHitPoint(GameEntity unit) => new(0, ((CapsuleCollider)unit.hitBoxCollider.value).Height, 0);

    /// <summary>A ranged unit hops when it is hit; its agent brings it down again.</summary>
    protected static void Flinch(GameEntity unit, float height)
    {
        if (unit.isUnitRange) unit.transform.value.Position += new Vector3(0, height, 0);
    }
}

public sealed class CalculateDamageAfterResistSystem(Contexts contexts) : HitSystem(contexts.game.AllOf(RequestHit), contexts.game.AllOf(Unit, UnitAlive))
{
    protected override void Apply(GameEntity request, GameEntity target)
    {
        var resistance = request.requestHit.damageType switch
        {
            DamageType.Physical when target.hasUnitDamageResistPhysical => target.unitDamageResistPhysical.value,
            DamageType.Magical when target.hasUnitDamageResistMagical => target.unitDamageResistMagical.value,
            _ => 0,
        };
        request.requestHit.finalDamage *= Maths.Clamp01(1 - resistance);
    }
}

/// <summary>
/// A squad shares one pool of health, read as bands of one regular's health. A hit takes at most the rest of the current band,
/// and a regular that is hit dies once the pool has fallen to as many bands as regulars live.
/// </summary>
public sealed class PlayerUnitHitSystem(Contexts contexts)
    : HitSystem(contexts.game.AllOf(RequestHit), contexts.game.AllOf(Unit, UnitPlayer, UnitHeroId, UnitAlive))
{
    const float FlinchHeight = 0.1f;

    /// <summary>Less health than this is rounding, not the rest of a band.</summary>
    const float BandTolerance = 0.001f;
    const int FreeSlot = -1;

    readonly IGroup<GameEntity> heroes = contexts.game.AllOf(Unit, UnitPlayer, UnitHero, UnitHealth, UnitSquadAliveUnitsCount);

    protected override void Apply(GameEntity request, GameEntity target)
    {
        var damage = request.requestHit.finalDamage;
        target.ReplaceLastGetDamageTime(0);
        if (damage > 0) RaiseDamageEvents(target);

        if (heroes.Find(target.unitHeroId.value) is not { } hero) return;
        hero.ReplaceLastGetDamageTime(0);

        var band = hero.unitRegularHealth.value;
        var rest = hero.unitHealth.value % band;
        if (rest <= BandTolerance) rest = band;
        var pool = MathF.Max(hero.unitHealth.value - Math.Clamp(damage, 0, rest), 0);
        hero.ReplaceUnitHealth(pool);

        var isBandLost = pool <= hero.unitSquadAliveUnitsCount.value * band + BandTolerance;
        if (isBandLost && !target.isUnitHero) KillRegular(target, hero);
        Flinch(target, FlinchHeight);
    }

    static void RaiseDamageEvents(GameEntity unit)
    {
        unit.isRequestSelfUnitHighlightGetDamage = true;
        unit.isUnitPlayerSwordsmanGetDamageEvent = unit.isUnitSwordsman;
        unit.isUnitPlayerPikemanGetDamageEvent = unit.isUnitPikeman;
        unit.isUnitPlayerArcherGetDamageEvent = unit.isUnitArcher;
        unit.isUnitPlayerMageGetDamageEvent = unit.isUnitMage;
    }

    static void KillRegular(GameEntity regular, GameEntity hero)
    {
        hero.unitSquadIds.value.AsSpan().Replace(regular.id.value, FreeSlot);
        hero.unitSquadAliveUnitsCount.value--;
        regular.Die();
        regular.isUnitPlayerSwordsmanDeathEvent = regular.isUnitSwordsman;
        regular.isUnitPlayerPikemanDeathEvent = regular.isUnitPikeman;
        regular.isUnitPlayerArcherDeathEvent = regular.isUnitArcher;
        regular.isUnitPlayerMageDeathEvent = regular.isUnitMage;
    }
}

public sealed class EnemyUnitHitSystem(Contexts contexts)
    : HitSystem(contexts.game.AllOf(RequestHit), contexts.game.AllOf(Unit, UnitEnemy, UnitHealth, UnitAlive))
{
    const float FlinchHeight = 0.2f;

    protected override void Apply(GameEntity request, GameEntity target)
    {
        var damage = request.requestHit.finalDamage;
        target.ReplaceUnitHealth(MathF.Max(target.unitHealth.value - damage, 0));
        target.ReplaceLastGetDamageTime(0);
        Flinch(target, FlinchHeight);
        if (damage <= 0) return;

        target.isRequestSelfUnitHighlightGetDamage = true;
        target.isUnitEnemySwordsmanGetDamageEvent = target.isUnitSwordsman;
        target.isUnitEnemyArcherGetDamageEvent = target.isUnitArcher;
        target.isUnitEnemyGolemGetDamageEvent = target.isUnitGolem;
    }
}

/// <summary>Hit events also reach the dead, so that the killing blow is seen and heard.</summary>
public sealed class SendHitEvent(Contexts contexts) : HitSystem(contexts.game.GetGroup(AllOf(RequestHit).NoneOf(HitCritical)), contexts.game.AllOf(Unit))
{
    protected override void Apply(GameEntity request, GameEntity target) => target.ReplaceUnitGetHitEvent(GetHitPoint(target));
}

public sealed class SendCriticalHitEvent(Contexts contexts)
    : HitSystem(contexts.game.GetGroup(AllOf(RequestHit).AnyOf(HitCritical, HitDeadlyCritical)), contexts.game.AllOf(Unit))
{
    protected override void Apply(GameEntity request, GameEntity target)
    {
        if (request.isHitDeadlyCritical) target.ReplaceUnitGetDeadlyCriticalHitEvent(GetHitPoint(target));
        else target.ReplaceUnitGetCriticalHitEvent(GetHitPoint(target));
        target.isUnitGetCriticalDamageEvent = true;
        target.isRequestSelfUnitHighlightGetCriticalDamage = true;
    }
}

/// <summary>A hit that is marked as burning sets its target on fire without a roll.</summary>
public sealed class HitIgnitionSystem(Contexts contexts) : HitSystem(contexts.game.AllOf(RequestHit, DamageOverTimeFireApplier), contexts.game.LivingUnits)
{
    readonly GameContext game = contexts.game;

    protected override void Apply(GameEntity request, GameEntity target) =>
        game.CreateEntity().AddRequestApplyFireDamageOverTime(request.requestHit.sourceId, target.id.value);
}

public sealed class RequestHitCleanupSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> requests = contexts.game.AllOf(RequestHit);

    public void Execute()
    {
        foreach (var request in requests) request.Destroy();
    }
}
