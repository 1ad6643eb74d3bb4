using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Core;
using GameUtilities.Runtime;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.NavigationFeature;

public sealed class SetMovementStopTemporarySystem(Contexts contexts)
    : SelfRequestSystem<GameEntity>(contexts.game, RequestSelfStopMovementTemporary, Unit, UnitAlive)
{
    protected override void Serve(GameEntity unit)
    {
        unit.ReplaceMovementStopDurationCounter(unit.requestSelfStopMovementTemporary.value);
        unit.isMovementStop = true;
    }
}

/// <summary>Releases a unit once, when its counter runs out: a later stop that another feature sets must hold.</summary>
public sealed class MovementStopDurationCounterSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> units = contexts.game.AllOf(Unit, UnitAlive, MovementStopDurationCounter);

    public void Execute()
    {
        foreach (var unit in units)
        {
            var counter = unit.movementStopDurationCounter;
            if (counter.value >= 0 && Countdown.RunsOut(ref counter.value)) unit.isMovementStop = false;
        }
    }
}

public sealed class MovementSpeedControlSystems : Feature
{
    public MovementSpeedControlSystems(Contexts contexts) => Add(new CalculateMovementSpeedSystem(contexts));
}

/// <summary>Works out in every frame how fast each unit may go.</summary>
public sealed class CalculateMovementSpeedSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>Height gained or lost in a frame of this length, or a longer one, from which a unit counts as climbing.</summary>
    const float SlopeThreshold = 0.01f, SlopeFrameTime = 1 / 60f;
    const float SiegeApproachDistance = 1;

    // Shares of the flat speed: nobody in a crowd goes slower than the first, and its last one no faster than the second.
    const float CrowdFloor = 0.2f, CrowdRearCeiling = 0.7f;

    readonly IGroup<GameEntity> units =
        contexts.game.AllOf(Unit, UnitAlive, Move, FlatMovementSpeed, UnitUpMovementSpeedModifier, UnitDownMovementSpeedModifier);

    public void Execute()
    {
        foreach (var unit in units) unit.ReplaceUnitMaxSpeed(IsHeld(unit) ? 0 : GetSpeed(unit));
    }

    static float GetSpeed(GameEntity unit)
    {
        var flat = unit.flatMovementSpeed.value;
        var speed = flat;
        // In slow motion on a fast screen a climber's step is shorter than the whole threshold.
        var threshold = SlopeThreshold * MathF.Min(1, Time.deltaTimeGame / SlopeFrameTime);
        if (unit.move.value.Y > threshold) speed *= unit.unitUpMovementSpeedModifier.value;
        else if (unit.move.value.Y < -threshold) speed *= unit.unitDownMovementSpeedModifier.value;
        if (unit.isCatchUpWithHero && unit.hasCatchUpWithHeroSpeedModifier) speed *= unit.catchUpWithHeroSpeedModifier.value;

        var isAtSiegePosition = unit.isEnemySiegeState && unit.hasEnemySiegePosition
            && GameTools.IsInRange(unit.Position, unit.enemySiegePosition.value, SiegeApproachDistance);
        if (isAtSiegePosition) speed = MathF.Min(speed, flat * RootConfig.Instance.unitsBundleConfig.EnemySiegeMoveSpeedModificator);

        if (!unit.hasCrowdMovementPriority) return speed;
        var ceiling = Maths.Lerp(CrowdRearCeiling * flat, flat, unit.crowdMovementPriority.value);
        return MathF.Max(CrowdFloor * flat, MathF.Min(speed, ceiling));
    }

    static bool IsHeld(GameEntity unit) =>
        unit.isMovementStop
        || unit.isUnitUnderStun
        || unit.isEnemySiegeState && unit.isEnemyReadyToAttackBuilding
        || unit.hasPlayAttackAnimation && !unit.hasCrowdMovementPriority
        || unit.hasStrikeInProgress && (unit.isUnitPikeman || unit.isUnitGolem)
        || unit.isUnitMageChargeState
        || unit.isSlimeJumpAttackBuildingState
        || unit.isUnitNecromancerSummoningState
        || unit.isUnitShieldBlockState
        || unit.isUnitShamanHealState;
}
