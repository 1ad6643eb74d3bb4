/*
 * Closes a swipe in the run in which its touch ends.
 */
namespace Game.Runtime.Features.InputFeature.Systems;

public sealed class InputSwipeEndSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<InputEntity> ending = contexts.input.GetGroup(InputMatcher.AllOf(
        InputMatcher.TouchData, InputMatcher.TouchEnabled, InputMatcher.TouchSwipe, InputMatcher.InputTouchEndedEvent));

    public void Execute()
    {
        foreach (var touch in ending.GetEntities())
        {
            // Makes the touch eligible again for InputSwipeBeganSystem, whose group leaves out
            // swiping touches.
            touch.isTouchSwipe = false;
            touch.isInputSwipeEndedEvent = true;
        }
    }
}
