using Engine;
using Game.Runtime.Features.GameFeatures.CombatFeature;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.UnitAnimationFeature;

/// <summary>
/// Arranges the figures of a melee; the units stay where the rules put them. Fighters spread out, so that each can be seen, and
/// keep near their targets until the weapon has landed, so that no blow falls on air.
/// </summary>
public sealed class MeleeFiguresSystem(Contexts contexts) : IExecuteSystem
{
    const float ElbowRoom = .75f;

    /// <summary>In melee ranges: from so near on, a fighter that steps in is about to strike.</summary>
    const float ClosingRange = 2;

    /// <summary>What a drawn weapon in full swing reaches beyond the melee range.</summary>
    const float Swing = 1.7f;

    /// <summary>Seconds before the blow in which a striker may lunge. Following its target through the whole swing, it would slide.</summary>
    const float LungeTime = .25f;

    readonly IGroup<GameEntity> units = contexts.game.AllOf(Unit, UnitAlive, AiSimpleNavigator);
    readonly IGroup<GameEntity> striking = contexts.game.GetGroup(
        AllOf(Unit, UnitAlive, AiSimpleNavigator, StrikeInProgress, UnitMeleeAttackDuration).NoneOf(UnitShieldBlockState, StunTimerCounter));
    readonly IGroup<GameEntity> pairs = contexts.game.AllOf(FightPair);

    public void Execute()
    {
        if (units.IsEmpty) return;
        var view = Maths.Normalise(Facing.View with { Y = 0 });
        foreach (var unit in units)
        {
            if (unit.aiSimpleNavigator.value.Body is not { } body) continue;
            body.Partner = null;
            body.View = view;
            body.ElbowRoom = unit.isUnitInMeleeFight ? ElbowRoom : 0;
        }
        foreach (var pair in pairs)
        {
            if (units.Find(pair.fightPair.sourceUnitId) is not { isAttackReady: true } fighter) continue;
            if (units.Find(pair.fightPair.targetUnitId) is not { } target) continue;
            if (IsFree(fighter) && GameFeaturesTool.IsInMeleeAttackRange(fighter, target, ClosingRange)) KeepNear(fighter, target);
        }
        foreach (var striker in striking)
        {
            var untilBlow = striker.strikeInProgress.timeLeft - striker.unitMeleeAttackDuration.value * (1 - DetectAttackTargetsSystem.BlowMoment);
            if (untilBlow < 0 || units.Find(striker.strikeInProgress.targetId) is not { } target) continue;
            if (untilBlow < LungeTime) KeepNear(striker, target);
            // A swordsman that steps back waits for the blow, unless its whole squad is leaving.
            if (target.isUnitInMeleeFight && IsFree(target)) KeepNear(target, striker);
        }
    }

    static bool IsFree(GameEntity unit) => unit.aiSimpleNavigator.value.Body is { IsPlanted: false, Partner: null };

    static void KeepNear(GameEntity unit, GameEntity other)
    {
        if (unit.aiSimpleNavigator.value.Body is not { } body) return;
        body.Partner = other.aiSimpleNavigator.value.Body;
        body.Reach = GameFeaturesTool.GetMeleeAttackRange(unit, other) + Swing;
    }
}
