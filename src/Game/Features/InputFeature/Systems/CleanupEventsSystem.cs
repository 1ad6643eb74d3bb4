namespace Game.Runtime.Features.InputFeature.Systems;

public sealed class CleanupEventsSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<InputEntity> touched = contexts.input.GetGroup(
        InputMatcher.AllOf(InputMatcher.TouchData).AnyOf(InputMatcher.InputTouchBeganEvent, InputMatcher.InputTouchEndedEvent));

    public void Execute()
    {
        foreach (var touch in touched.GetEntities())
        {
            touch.isInputTouchBeganEvent = false;
            touch.isInputTouchEndedEvent = false;
        }
    }
}
