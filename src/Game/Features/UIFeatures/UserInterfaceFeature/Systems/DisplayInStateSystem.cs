namespace Game.Runtime.Features.UIFeatures.UserInterfaceFeature.Systems;

/// <summary>Opens a feature's screens when a state of the application starts and closes them when it ends.</summary>
/// <param name="screen">The flag by which the feature knows its screens.</param>
/// <param name="state">The flag of the state.</param>
/// <param name="start">The event that opens; the state's own start when it is left out.</param>
public sealed class DisplayInStateSystem(
    Contexts contexts, Matcher<UiEntity> screen, Matcher<AppStateEntity> state, Matcher<AppStateEntity>? start = null) : IExecuteSystem
{
    readonly IGroup<UiEntity> screens = contexts.ui.GetGroup(screen);
    readonly IGroup<AppStateEntity> started = contexts.appState.GetGroup(
        AppStateMatcher.AllOf(AppStateMatcher.AppState, state, start ?? AppStateMatcher.AppStateStartEvent));
    readonly IGroup<AppStateEntity> ended = contexts.appState.GetEnding(state);
    readonly IGroup<AppStateEntity> standing = contexts.appState.GetGroup(
        AppStateMatcher.AllOf(AppStateMatcher.AppState, state).NoneOf(AppStateMatcher.AppStateEndEvent));

    public void Execute()
    {
        // A loading state may end late, when the next one has long begun.
        if (ended.count > 0 && standing.count == 0)
            foreach (var shown in screens.GetEntities())
                if (shown.isOpenedState) shown.Close();
        if (started.count > 0)
            foreach (var shown in screens.GetEntities())
                if (!shown.isOpenedState) shown.Open();
    }
}
