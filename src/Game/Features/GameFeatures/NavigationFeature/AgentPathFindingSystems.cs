/*
 * Carries orders from components to each unit's movement agent and turns the agent's velocity back
 * into components. Destination and stop requests are written to the agent first, then its motion
 * is measured and compared with the last frame's state to raise the move and stay events. Speed
 * and acceleration limits are passed on reactively, when their components are set. The squared
 * speed that the measuring system stores is what IsFasterThan later reads, so a unit must be
 * measured before it is asked.
 */
using System.Numerics;
using Game.Runtime.Configs;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.NavigationFeature;

/// <summary>The bridge to the movement agents: components become their settings, and their motion is measured back into components.</summary>
public sealed class AgentPathFindingSystems : Feature
{
    /// <summary>
    /// Stop comes after the destination, so a unit that gets both requests in one frame ends up
    /// standing, with the new destination kept in its agent.
    /// </summary>
    public AgentPathFindingSystems(Contexts contexts)
    {
        Add(new MovementStateEventsCleanupSystem(contexts));
        Add(new SetDestinationSystem(contexts));
        Add(new StopSystem(contexts));
        Add(new VelocityMeasureSystem(contexts));
        Add(new MaxSpeedSystem(contexts));
        Add(new AccelerationSystem(contexts));
    }
}

public sealed class MovementStateEventsCleanupSystem(Contexts contexts)
    : ClearComponentsSystem<GameEntity>(contexts.game, [UnitMoveStateEvent, UnitStayStateEvent]);

/// <summary>The request waits on a unit that may not move yet.</summary>
public sealed class SetDestinationSystem(Contexts contexts)
    : SelfRequestSystem<GameEntity>(contexts.game, RequestAiSetDestination, AiSimpleNavigator, UnitAlive, AiAllowMovement)
{
    protected override void Serve(GameEntity unit)
    {
        var agent = unit.aiSimpleNavigator.value;
        // Undoes an earlier stop: StopSystem switches CanMove off, and a new destination alone
        // would leave the unit standing.
        agent.CanMove = true;
        agent.Destination = unit.requestAiSetDestination.value;
    }
}

public sealed class StopSystem(Contexts contexts) : SelfRequestSystem<GameEntity>(contexts.game, RequestAiStop, AiSimpleNavigator)
{
    protected override void Serve(GameEntity unit) => unit.aiSimpleNavigator.value.CanMove = false;
}

public sealed class VelocityMeasureSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> units = contexts.game.AllOf(AiSimpleNavigator, AiVelocity, AiCurrentSpeed, UnitAlive);

    public void Execute()
    {
        foreach (var unit in units)
        {
            // A unit that may not move counts as standing, whatever velocity its agent reports.
            var velocity = unit.isAiAllowMovement ? unit.aiSimpleNavigator.value.Velocity : Vector3.Zero;
            unit.aiVelocity.value = velocity;
            unit.aiCurrentSpeed.value = velocity.LengthSquared();

            // Reads the aiCurrentSpeed that was just written, so it must come after that
            // assignment.
            var isMoving = unit.IsFasterThan(RootConfig.Instance.unitsBundleConfig.SkeletonMoveAnimationThreshold);
            unit.isAiMoving = isMoving;
            // Both events compare with the states of the last measurement, so they must be set
            // before the states are overwritten below. A unit that starts walking gets the move
            // event once: in the next frame isUnitMoveState is already true. On a first
            // measurement neither state is set, and one of the events fires.
            unit.isUnitMoveStateEvent = isMoving && !unit.isUnitMoveState;
            unit.isUnitStayStateEvent = !isMoving && !unit.isUnitStayState;
            unit.isUnitMoveState = isMoving;
            unit.isUnitStayState = !isMoving;
        }
    }
}

static class MeasuredSpeed
{
    /// <summary>Above the share at which a besieger shuffles into its place, and below that at which anybody climbs.</summary>
    const float OwnSpeedShare = .4f;

    /// <summary>Compares with a squared speed. For a unit that has been slowed down far enough, a share of its own speed will do.</summary>
    public static bool IsFasterThan(this GameEntity unit, float sqrSpeed)
    {
        // Without a flat speed the infinite value leaves sqrSpeed as the only bound. With a flat
        // speed of 1 the own bound is 1 * 1 * 0.4 * 0.4 = 0.16, which replaces a sqrSpeed of 0.25
        // but not one of 0.1.
        var ownSpeed = unit.hasFlatMovementSpeed ? unit.flatMovementSpeed.value : float.PositiveInfinity;
        return unit.aiCurrentSpeed.value > MathF.Min(sqrSpeed, ownSpeed * ownSpeed * OwnSpeedShare * OwnSpeedShare);
    }
}

public sealed class MaxSpeedSystem(Contexts contexts) : ReactiveSystem<GameEntity>(contexts.game)
{
    protected override Collector<GameEntity> GetTrigger(Context<GameEntity> context) => context.CreateCollector(UnitMaxSpeed.Added());

    /// <summary>
    /// The trigger watches only UnitMaxSpeed, so the agent that Execute writes to has to be checked
    /// here.
    /// </summary>
    protected override bool Filter(GameEntity unit) => unit.hasAiSimpleNavigator && unit.hasUnitMaxSpeed;

    protected override void Execute(List<GameEntity> units)
    {
        foreach (var unit in units) unit.aiSimpleNavigator.value.MaxSpeed = unit.unitMaxSpeed.value;
    }
}

public sealed class AccelerationSystem(Contexts contexts) : ReactiveSystem<GameEntity>(contexts.game)
{
    protected override Collector<GameEntity> GetTrigger(Context<GameEntity> context) => context.CreateCollector(UnitAcceleration.Added());

    protected override bool Filter(GameEntity unit) => unit.hasAiSimpleNavigator && unit.hasUnitAcceleration;

    protected override void Execute(List<GameEntity> units)
    {
        foreach (var unit in units) unit.aiSimpleNavigator.value.MaxAcceleration = unit.unitAcceleration.value;
    }
}
