using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures.LoadingGameMenuFeature;

/// <summary>Covers the loading of a battle, which starts only after this screen has faded in.</summary>
public sealed class LoadingGameMenuSystems : Feature
{
    public LoadingGameMenuSystems(Contexts contexts)
    {
        Add(new DisplayEventsCleanupSystem(contexts, UiMatcher.LoadingGameMenu));
        Add(new DisplayInStateSystem(contexts, UiMatcher.LoadingGameMenu, AppStateMatcher.AppStateGameLoading, AppStateMatcher.AppStatePreStartEvent));
    }
}
