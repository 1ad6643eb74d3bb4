/*
 * Takes the events for a touch's beginning and end off the input entities.
 */
namespace Game.Runtime.Features.InputFeature.Systems;

public sealed class CleanupEventsSystem(Contexts contexts) : TakeBackSystem<InputEntity>(contexts.input,
    [InputMatcher.InputTouchBeganEvent, InputMatcher.InputTouchEndedEvent]);
