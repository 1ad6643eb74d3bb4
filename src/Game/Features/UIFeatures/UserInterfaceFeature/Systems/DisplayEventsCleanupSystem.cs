namespace Game.Runtime.Features.UIFeatures.UserInterfaceFeature.Systems;

/// <summary>
/// Takes back the last frame's display events of a feature's screens. Stands before the systems that open and close them: an
/// event that nobody takes back is never told again.
/// </summary>
/// <param name="screen">The flag by which the feature knows its screens.</param>
public sealed class DisplayEventsCleanupSystem(Contexts contexts, Matcher<UiEntity> screen) : TakeBackSystem<UiEntity>(contexts.ui,
    [UiMatcher.OpenedStateEvent, UiMatcher.ClosedStateEvent, UiMatcher.VisibleStateEvent, UiMatcher.HiddenStateEvent], owner: screen);
