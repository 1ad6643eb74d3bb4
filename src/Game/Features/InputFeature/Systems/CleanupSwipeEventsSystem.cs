/*
 * Takes the begin, move and end events of a swipe off the input entities.
 */
namespace Game.Runtime.Features.InputFeature.Systems;

public sealed class CleanupSwipeEventsSystem(Contexts contexts) : TakeBackSystem<InputEntity>(contexts.input,
    [InputMatcher.InputSwipeBeganEvent, InputMatcher.InputSwipeMovedEvent, InputMatcher.InputSwipeEndedEvent]);
