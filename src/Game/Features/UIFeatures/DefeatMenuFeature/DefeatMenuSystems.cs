using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.DefeatMenuFeature;

public sealed class DefeatMenuSystems : Feature
{
    public DefeatMenuSystems(Contexts contexts)
    {
        Add(new DisplayEventsCleanupSystem(contexts, DefeatMenu));
        Add(new DisplaySystem(contexts));
    }
}

/// <summary>
/// Closes the screen only when another state starts. A new battle's starts once the loading screen has faded in; without the
/// screen's gloom, the lost island would flash up bright below it.
/// </summary>
public sealed class DisplaySystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> starting = contexts.appState.AllOf(AppStateMatcher.AppState, AppStateMatcher.AppStateStartEvent);
    readonly IGroup<UiEntity> screens = contexts.ui.AllOf(DefeatMenu);

    public void Execute()
    {
        foreach (var state in starting)
            foreach (var screen in screens)
                if (screen.isOpenedState != state.isAppStateDefeat) screen.SetOpened(state.isAppStateDefeat);
    }
}
