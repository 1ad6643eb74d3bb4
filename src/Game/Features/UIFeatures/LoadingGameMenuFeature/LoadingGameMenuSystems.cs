using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures.LoadingGameMenuFeature;

/// <summary>Covers the making of a battle. It is there before the work begins, which waits for the screen to have come.</summary>
public sealed class LoadingGameMenuSystems : Feature
{
    public LoadingGameMenuSystems(Contexts contexts)
    {
        Add(new DisplayEventsCleanupSystem(contexts, UiMatcher.LoadingGameMenu));
        Add(new DisplayInStateSystem(contexts, UiMatcher.LoadingGameMenu, AppStateMatcher.AppStateGameLoading, AppStateMatcher.AppStatePreStartEvent));
    }
}
