using Engine;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

/// <summary>Links every screen to its entity and tells the application that the interface is ready.</summary>
public sealed class InitializeUiStaticSystem(Contexts contexts) : RequestSystem<UiEntity>(contexts.ui, RequestUserInterfaceInitialize)
{
    readonly IGroup<AppStateEntity> bootstraps = contexts.appState.AllOf(AppStateMatcher.Bootstrap);

    protected override void Serve(UiEntity request)
    {
        var root = Scene.Current.Find<UiCanvasRoot>() ?? throw new InvalidOperationException("uiCanvasRoot was not found!");
        root.Ctor(contexts.ui);
        foreach (var bootstrap in bootstraps)
            bootstrap.isBootstrapUiComplete = true;
    }
}

/// <summary>
/// Takes back the last frame's display events of a feature's screens. Stands before the systems that open and close them: an
/// event that nobody takes back is never told again.
/// </summary>
/// <param name="screen">The flag by which the feature knows its screens.</param>
public sealed class DisplayEventsCleanupSystem(Contexts contexts, Matcher<UiEntity> screen) : ClearComponentsSystem<UiEntity>(contexts.ui,
    [OpenedStateEvent, ClosedStateEvent, VisibleStateEvent, HiddenStateEvent], owner: screen);

/// <summary>Opens a feature's screens when a state of the application starts and closes them when it ends.</summary>
/// <param name="screen">The flag by which the feature knows its screens.</param>
/// <param name="state">The flag of the state.</param>
/// <param name="start">The event that opens; the state's own start when it is left out.</param>
public sealed class DisplayInStateSystem(
    Contexts contexts, Matcher<UiEntity> screen, Matcher<AppStateEntity> state, Matcher<AppStateEntity>? start = null) : IExecuteSystem
{
    readonly IGroup<UiEntity> screens = contexts.ui.GetGroup(screen);
    readonly IGroup<AppStateEntity> started = contexts.appState.AllOf(AppStateMatcher.AppState, state, start ?? AppStateMatcher.AppStateStartEvent);
    readonly IGroup<AppStateEntity> ended = contexts.appState.GetEnding(state);
    readonly IGroup<AppStateEntity> standing = contexts.appState.GetGroup(
        AppStateMatcher.AllOf(AppStateMatcher.AppState, state).NoneOf(AppStateMatcher.AppStateEndEvent));

    public void Execute()
    {
        // A loading state may end late, when the next one has long begun.
        if (!ended.IsEmpty && standing.IsEmpty)
            foreach (var shown in screens)
                if (shown.isOpenedState) shown.Close();
        if (!started.IsEmpty)
            foreach (var shown in screens)
                if (!shown.isOpenedState) shown.Open();
    }
}

/// <summary>Clears last frame's confirmed and rejected events before any menu judges new presses.</summary>
public sealed class SelectActionCleanupSystem(Contexts contexts) : ClearComponentsSystem<UiEntity>(contexts.ui,
    [SelectActionConfirmedEvent, SelectActionRejectedEvent]);

/// <summary>Opens and closes a feature's screens on its two requests. Of several requests in one frame the last counts.</summary>
/// <param name="screen">The flag by which the feature knows its screens.</param>
public class DisplayOnRequestSystem(Contexts contexts, Matcher<UiEntity> screen, Matcher<UiEntity> show, Matcher<UiEntity> hide) : IExecuteSystem
{
    readonly IGroup<UiEntity> requests = contexts.ui.AnyOf(show, hide);
    readonly IGroup<UiEntity> screens = contexts.ui.AllOf(screen);

    public void Execute()
    {
        foreach (var request in requests)
        {
            var opens = show.Matches(request);
            request.Destroy();
            foreach (var entity in screens)
            {
                entity.SetOpened(opens);
                OnSwitched(entity);
            }
        }
    }

    protected virtual void OnSwitched(UiEntity entity) { }
}

/// <summary>Clears last frame's selected and deselected events of a list's elements.</summary>
public sealed class SelectedEventCleanupSystem(Contexts contexts, Matcher<UiEntity> element)
    : ClearComponentsSystem<UiEntity>(contexts.ui, [SelectedEvent, DeselectedEvent], owner: element);
