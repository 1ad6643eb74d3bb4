namespace Game.Runtime.Features.UIFeatures.UserInterfaceFeature.Systems;

/// <summary>
/// Takes back the last frame's display events of a feature's screens. Stands before the systems that open and close them: an
/// event that nobody takes back is never told again.
/// </summary>
/// <param name="screen">The flag by which the feature knows its screens.</param>
public sealed class DisplayEventsCleanupSystem(Contexts contexts, IMatcher<UiEntity> screen) : IExecuteSystem
{
    readonly IGroup<UiEntity> displayed = contexts.ui.GetGroup(UiMatcher.AllOf(screen).AnyOf(
        UiMatcher.OpenedStateEvent, UiMatcher.ClosedStateEvent, UiMatcher.VisibleStateEvent, UiMatcher.HiddenStateEvent));

    public void Execute()
    {
        foreach (var shown in displayed.GetEntities())
        {
            shown.isOpenedStateEvent = shown.isClosedStateEvent = false;
            shown.isVisibleStateEvent = shown.isHiddenStateEvent = false;
        }
    }
}
