/*
 * Raises a move event for a swiping touch whose delta is not zero, so a finger held still raises
 * none although its swipe goes on.
 */
namespace Game.Runtime.Features.InputFeature.Systems;

public sealed class InputSwipeProcessSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<InputEntity> swiping = contexts.input.GetGroup(InputMatcher.AllOf(
        InputMatcher.TouchData, InputMatcher.TouchEnabled, InputMatcher.TouchSwipe, InputMatcher.TouchDeltaPosition));

    public void Execute()
    {
        foreach (var touch in swiping.GetEntities())
            if (touch.touchDeltaPosition.value.LengthSquared() > 0) touch.isInputSwipeMovedEvent = true;
    }
}
