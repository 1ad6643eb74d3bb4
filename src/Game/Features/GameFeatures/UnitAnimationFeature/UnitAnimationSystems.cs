using Game.Runtime.Core;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.UnitAnimationFeature;

/// <summary>
/// Turns movement, attacks and death into play requests. Views hear those of a frame in alphabetical order, and the last one plays.
/// </summary>
public sealed class UnitAnimationSystems : Feature
{
    public UnitAnimationSystems(Contexts contexts)
    {
        Add(new FlipXByMovementSystem(contexts));
        Add(new FlipXByActionTargetSystem(contexts));
        Add(new PlayerUnitsWatchHeroDirectionSystem(contexts));
        Add(new SkeletonFlipXSystem(contexts));
        Add(new AnimationUpdateSystem(contexts));
        Add(new PlayMoveAnimationSystem(contexts));
        Add(new PlayAttackReadyAnimationSystem(contexts));
        Add(new PlayAttackAnimationDurationSystem(contexts));
        Add(new PlayAttackAnimationSystem(contexts));
        Add(new PlayInfectingAnimationSystem(contexts));
        Add(new PlayDeathAnimationSystem(contexts));
        Add(new PlayIdleTauntAnimationSystem(contexts));
        Add(new MeleeFiguresSystem(contexts));
    }
}

public static class LocomotionExtensions
{
    /// <summary>Asks for running or standing, whichever the unit is doing.</summary>
    public static void PlayLocomotion(this GameEntity unit)
    {
        unit.isPlayMoveAnimation = unit.isUnitMoveState;
        unit.isPlayIdleAnimation = unit.isUnitStayState;
    }

    /// <summary>Takes back this frame's requests for running and standing, which would play in place of another animation.</summary>
    public static void CancelLocomotion(this GameEntity unit)
    {
        unit.isPlayMoveAnimation = false;
        unit.isPlayIdleAnimation = false;
    }
}

/// <summary>Figures follow Game time. A frozen one holds its pose.</summary>
public sealed class AnimationUpdateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> units = contexts.game.AllOf(Unit, SkeletonAnimation);
    readonly IGroup<MetaEntity> kinds = contexts.meta.AllOf(MetaMatcher.Unit, MetaMatcher.MetaId, MetaMatcher.FlatMovementSpeed);

    public void Execute()
    {
        var scale = Time.timeScaleGame;
        foreach (var unit in units) unit.skeletonAnimation.value.TimeScale = unit.isUnitFrozen ? 0 : scale * GetPace(unit);
    }

    /// <summary>An enemy that is slowed down lifts its feet as slowly, instead of running on the spot.</summary>
    float GetPace(GameEntity unit)
    {
        var isWalking = unit is { isUnitEnemy: true, isUnitMoveState: true, hasFlatMovementSpeed: true, hasMetaId: true };
        if (!isWalking || !unit.skeletonAnimation.value.Playing.Loops || kinds.Find(unit.metaId.value) is not { } kind) return 1;
        return MathF.Min(unit.flatMovementSpeed.value / kind.flatMovementSpeed.value, 1);
    }
}

public sealed class PlayMoveAnimationSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> units = contexts.game.GetGroup(AllOf(Unit, UnitAlive).AnyOf(UnitMoveStateEvent, UnitStayStateEvent)
        .NoneOf(PlayAttackAnimation, PlayAbilityAnimation, PlayInfectingAnimation, PlayDeathAnimation));

    public void Execute()
    {
        foreach (var unit in units) unit.PlayLocomotion();
    }
}

/// <summary>The ready stance: for a standing unit that finds a target, and for one with a target that comes to a stop.</summary>
public sealed class PlayAttackReadyAnimationSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> units = contexts.game.GetGroup(AllOf(Unit, UnitAlive).AnyOf(UnitStayStateEvent, UnitAttackReadyStateEvent)
        .NoneOf(PlayAttackAnimation, PlayAbilityAnimation, PlayInfectingAnimation, PlayDeathAnimation));

    public void Execute()
    {
        foreach (var unit in units)
        {
            var turnsReady = unit.isUnitAttackReadyStateEvent && unit.isUnitStayState;
            var stopsReady = unit.isUnitStayStateEvent && unit.isUnitAttackReadyState;
            unit.isPlayAttackReadyAnimation = turnsReady || stopsReady;
            if (unit.isPlayAttackReadyAnimation) unit.CancelLocomotion();
        }
    }
}

public sealed class PlayAttackAnimationDurationSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> attacking = contexts.game.GetGroup(AllOf(Unit, PlayAttackAnimation).NoneOf(UnitFrozen));

    public void Execute()
    {
        foreach (var unit in attacking)
        {
            if (!Countdown.RunsOut(ref unit.playAttackAnimation.duration)) continue;
            unit.RemovePlayAttackAnimation();
            if (unit.isUnitAlive) unit.PlayLocomotion();
        }
    }
}

public sealed class PlayAttackAnimationSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> starting = contexts.game.AllOf(Unit, UnitAlive, UnitAttackStartEvent);

    public void Execute()
    {
        foreach (var unit in starting)
        {
            unit.ReplacePlayAttackAnimation(unit.isUnitRange ? unit.unitRangeAttackDuration.value : unit.isUnitMelee ? unit.unitMeleeAttackDuration.value : 0);
            // A unit that stops and strikes in one frame must be seen to strike.
            unit.CancelLocomotion();
            unit.isPlayAttackReadyAnimation = false;
        }
    }
}

/// <summary>An enemy's attack on a building. A besieger that runs off in the middle of it is shown running; a slime's leap is the attack.</summary>
public sealed class PlayInfectingAnimationSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>The share of its speed from which a besieger is leaving, not just shuffling into its place.</summary>
    const float LeavingPace = 0.5f;

    readonly IGroup<GameEntity> besiegers = contexts.game.GetGroup(
        AllOf(Unit, UnitAlive, PlayInfectingAnimation, UnitMoveState, FlatMovementSpeed).NoneOf(SlimeJumpAttackBuildingState));
    readonly IGroup<GameEntity> enemies = contexts.game.GetGroup(AllOf(Unit, UnitEnemy, UnitAlive, UnitBuildingAttackDuration)
        .AnyOf(EnemyAttackBuildingStartEvent, EnemyAttackBuildingStopEvent));

    public void Execute()
    {
        foreach (var besieger in besiegers)
        {
            if (besieger.aiVelocity.value.Length() < besieger.flatMovementSpeed.value * LeavingPace) continue;
            besieger.RemovePlayInfectingAnimation();
            besieger.PlayLocomotion();
        }
        foreach (var enemy in enemies)
        {
            // A blow under way is seen to its end, and its swing serves for the throw too.
            if (enemy.isEnemyAttackBuildingStartEvent && !enemy.hasPlayAttackAnimation)
                enemy.ReplacePlayInfectingAnimation(enemy.unitBuildingAttackDuration.value);
            else if (enemy.hasPlayInfectingAnimation) enemy.RemovePlayInfectingAnimation();

            if (enemy.hasPlayInfectingAnimation || enemy.hasPlayAbilityAnimation || enemy.hasPlayAttackAnimation) enemy.CancelLocomotion();
            else enemy.PlayLocomotion();
        }
    }
}

public sealed class PlayDeathAnimationSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> dying = contexts.game.AllOf(Unit, UnitDeadEvent);

    public void Execute()
    {
        foreach (var unit in dying) unit.isPlayDeathAnimation = true;
    }
}

/// <summary>A taunt ends when its time is up or the unit starts or stops walking.</summary>
public sealed class PlayIdleTauntAnimationSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> taunting = contexts.game.AllOf(Unit, Id, PlayIdleTauntAnimation);

    public void Execute()
    {
        foreach (var unit in taunting)
        {
            var isBusy = unit.isPlayIdleAnimation || unit.isPlayMoveAnimation || unit.hasPlayAttackAnimation || unit.hasPlayAbilityAnimation;
            var isCancelled = isBusy || unit.isUnitDead;
            if (!isCancelled && !Countdown.RunsOut(ref unit.playIdleTauntAnimation.duration)) continue;
            unit.RemovePlayIdleTauntAnimation();
            if (!isCancelled) unit.PlayLocomotion();
        }
    }
}
