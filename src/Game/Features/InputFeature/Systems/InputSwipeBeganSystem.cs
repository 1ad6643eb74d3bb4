/*
 * Begins a swipe when a touch's delta is longer than one unit.
 */
namespace Game.Runtime.Features.InputFeature.Systems;

public sealed class InputSwipeBeganSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<InputEntity> resting = contexts.input.GetGroup(
        InputMatcher.AllOf(InputMatcher.TouchData, InputMatcher.TouchEnabled, InputMatcher.TouchDeltaPosition)
            .NoneOf(InputMatcher.TouchSwipe, InputMatcher.InputTouchBeganEvent, InputMatcher.InputTouchEndedEvent));

    public void Execute()
    {
        foreach (var touch in resting.GetEntities())
        {
            if (touch.touchDeltaPosition.value.LengthSquared() <= 1) continue;
            // Takes the touch out of the resting group, so a swipe begins once;
            // InputSwipeEndSystem clears the flag and lets the next one begin.
            touch.isTouchSwipe = true;
            touch.isInputSwipeBeganEvent = true;
        }
    }
}
