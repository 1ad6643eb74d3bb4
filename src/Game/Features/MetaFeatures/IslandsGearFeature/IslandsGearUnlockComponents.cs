/*
 * Flags, and one countdown, that the unlock systems put on the gear to take its animation from
 * start through a delay to processing.
 */
namespace Game.Runtime.Features.MetaFeatures.IslandsGearFeature;

// The animation that plays when an island unlocks.
[Meta] public sealed class RequestIslandsGearStartAnimationUnlockComponent : IComponent;
[Meta] public sealed class IslandsGearAnimationUnlockStateComponent : IComponent;
/// <summary>
/// Set together with the state. It makes the delay start, and while it is present the countdown is
/// not reduced, so the first frame is free.
/// </summary>
[Meta] public sealed class IslandsGearAnimationUnlockStateAddedEventComponent : IComponent;
[Meta] public sealed class IslandsGearAnimationUnlockStateRemovedEventComponent : IComponent;

/// <summary>Seconds left, counted down in place.</summary>
[Meta] public sealed class IslandsGearAnimationUnlockProcessDelayComponent : IComponent { public float value; }
[Meta] public sealed class IslandsGearAnimationUnlockProcessStateComponent : IComponent;
[Meta] public sealed class IslandsGearAnimationUnlockProcessStateEndedEventComponent : IComponent;
[Meta] public sealed class IslandsGearSkipUnlockIslandAnimationStateComponent : IComponent;
[Meta] public sealed class IslandsGearSkipUnlockIslandAnimationStateEventComponent : IComponent;
