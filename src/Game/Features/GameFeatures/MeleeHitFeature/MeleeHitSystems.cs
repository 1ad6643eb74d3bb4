/*
 * Carries a melee strike from request to damage. CreateMeleeHitSystem turns the request into a
 * pending hit entity with a countdown, MeleeHitAnimationDelaySystem runs that countdown down and
 * flags the hit as single or area, and the matching execute system then creates the real hits.
 * Units are kept as ids and looked up again at each stage, because they may die in between.
 */
using Game.Runtime.Core;
using Game.Runtime.Data;
using Game.Runtime.Features.GameFeatures.HealthFeature;
using GameUtilities.Runtime;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.MeleeHitFeature;

/// <summary>Holds a strike's damage back until the weapon lands. Meanwhile passive abilities may change the pending hit.</summary>
public sealed class MeleeHitSystems : Feature
{
    /// <summary>
    /// The order matters: a hit whose countdown ends is executed in the same pass, while one
    /// created at the end of the pass starts counting in the next.
    /// </summary>
    public MeleeHitSystems(Contexts contexts)
    {
        Add(new MeleeHitAnimationDelaySystem(contexts));
        Add(new MeleeHitExecuteSystem(contexts));
        Add(new AreaMeleeHitExecuteSystem(contexts));
        Add(new CreateMeleeHitSystem(contexts));
    }
}

/// <summary>The swing of a stunned unit goes on afterwards, unless its target has got away meanwhile.</summary>
public sealed class MeleeHitAnimationDelaySystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>In melee ranges.</summary>
    const float EscapeRange = 2;

    readonly IGroup<GameEntity> pending = contexts.game.AllOf(MeleeHit, UnitMeleeAttackDuration);
    readonly IGroup<GameEntity> stunned = contexts.game.AllOf(Unit, UnitAlive, StunTimerCounter);
    readonly IGroup<GameEntity> units = contexts.game.LivingUnits;

    public void Execute()
    {
        foreach (var hit in pending)
        {
            // The countdown is skipped, not reset, so a swing with 0.2 left when the stun begins
            // still has 0.2 left when it ends.
            if (stunned.Find(hit.meleeHit.sourceId) is { } striker)
            {
                if (HasGotAway(striker, hit.meleeHit.targetId)) hit.Destroy();
                continue;
            }
            if (!Countdown.RunsOut(ref hit.unitMeleeAttackDuration.value)) continue;
            // Takes the hit out of the pending group, so it is released only once.
            hit.RemoveUnitMeleeAttackDuration();
            if (hit.meleeHit.hitType == HitType.Area) hit.isAreaMeleeHitExecute = true;
            else hit.isMeleeHitExecute = true;
        }
    }

    /// <summary>
    /// A target that is no longer found does not count as escaped; the hit then stays pending and
    /// the execute system drops it.
    /// </summary>
    bool HasGotAway(GameEntity striker, int targetId) =>
        units.Find(targetId) is { } target && !GameFeaturesTool.IsInMeleeAttackRange(striker, target, EscapeRange);
}

/// <summary>A hit does nothing when its source or its target has died during the swing.</summary>
public sealed class MeleeHitExecuteSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, MeleeHitExecute)
{
    readonly GameContext game = contexts.game;
    readonly IGroup<GameEntity> units = contexts.game.AllOf(Unit, UnitAlive);

    protected override void Serve(GameEntity due)
    {
        var hit = due.meleeHit;
        if (units.Find(hit.sourceId) is not { } source || units.Find(hit.targetId) == null) return;
        // The critical mark is read from the pending hit only now, so a change made during the
        // swing still counts.
        game.CreateHit(hit.sourceId, hit.targetId, hit.damage, hit.damageType).isHitCritical = due.isHitCritical;
        source.ReplaceLastTargetId(hit.targetId);
    }
}

/// <summary>Hits the target and, nearest first, all opponents around it but heroes, each with the full damage.</summary>
public sealed class AreaMeleeHitExecuteSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, AreaMeleeHitExecute)
{
    readonly GameContext game = contexts.game;
    readonly IGroup<GameEntity> units = contexts.game.AllOf(Unit, UnitAlive);
    readonly NearestFirst<GameEntity> bystanders = new();

    protected override void Serve(GameEntity due)
    {
        var hit = due.meleeHit;
        if (units.Find(hit.sourceId) is not { } source) return;
        // Set before the target is looked up, so the source remembers it even if it has died;
        // without a target there is no centre and nobody is hit.
        source.ReplaceLastTargetId(hit.targetId);
        if (units.Find(hit.targetId) is not { } target) return;

        game.CreateHit(hit.sourceId, hit.targetId, hit.damage, hit.damageType);
        FindBystanders(source, target);
        for (var i = 0; i < bystanders.Count; i++) game.CreateHit(hit.sourceId, bystanders[i].id.value, hit.damage, hit.damageType);
    }

    void FindBystanders(GameEntity source, GameEntity target)
    {
        bystanders.Restart(target.Position);
        foreach (var unit in units)
        {
            // Comparing sides also leaves out the source itself. The main target is skipped
            // because it has already had its hit.
            if (unit == target || unit.isUnitHero || unit.isUnitPlayer == source.isUnitPlayer) continue;
            // The radius belongs to the source, but it is measured from the target.
            if (GameTools.IsInRange(unit.Position, target.Position, source.unitMeleeAreaAttackRadius.value)) bystanders.Add(unit, unit.Position);
        }
    }
}

/// <summary>
/// Copies the strike into an entity of its own, with the animation delay as its countdown, so that
/// it can wait independently of the request.
/// </summary>
public sealed class CreateMeleeHitSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestCreateMeleeHit)
{
    readonly GameContext game = contexts.game;

    protected override void Serve(GameEntity request)
    {
        var strike = request.requestCreateMeleeHit;
        var hit = game.CreateEntity();
        hit.AddMeleeHit(strike.sourceId, strike.targetId, strike.damage, strike.damageType, strike.hitType);
        hit.AddUnitMeleeAttackDuration(strike.animationDelay);
        hit.isGameCleanup = true;
    }
}
