/*
 * Data of the speed control: lasting state, start and stop events, and requests. Requests with
 * "Self" in their name sit on the time entity; the others are passed on to it.
 */
namespace Game.Runtime.Features.GameFeatures.TimeControlFeature;

// One entity holds the speed of the battle; it outlives the single battle.

[Game] public sealed class TimeStateComponent : IComponent;
/// <summary>
/// At zero or below, a new speed is applied at once instead of only being stored.
/// </summary>
[Game] public sealed class SlowMotionHandlersCountComponent : IComponent { public int value; }
/// <summary>
/// Slow motion leaves this value alone, so the way back is known.
/// </summary>
[Game] public sealed class CurrentTimeScaleGameComponent : IComponent { public float value; }
[Game] public sealed class SlowMotionStateComponent : IComponent;
[Game, Event] public sealed class SlowMotionStartEventComponent : IComponent;
[Game, Event] public sealed class SlowMotionStopEventComponent : IComponent;
[Game] public sealed class RequestSelfSetSlowMotionStateComponent : IComponent { public bool value; }
[Game] public sealed class RequestSetTimeScaleGameComponent : IComponent { public float value; }
[Game] public sealed class RequestResetTimeScaleGameComponent : IComponent;
[Game] public sealed class RequestSelfSetTimeScaleGameComponent : IComponent { public float value; }
