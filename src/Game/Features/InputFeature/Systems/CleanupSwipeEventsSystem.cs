namespace Game.Runtime.Features.InputFeature.Systems;

public sealed class CleanupSwipeEventsSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<InputEntity> swiped = contexts.input.GetGroup(InputMatcher.AllOf(InputMatcher.TouchData).AnyOf(
        InputMatcher.InputSwipeBeganEvent, InputMatcher.InputSwipeMovedEvent, InputMatcher.InputSwipeEndedEvent));

    public void Execute()
    {
        foreach (var touch in swiped.GetEntities())
        {
            touch.isInputSwipeBeganEvent = false;
            touch.isInputSwipeMovedEvent = false;
            touch.isInputSwipeEndedEvent = false;
        }
    }
}
