using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures.LoadingAppMenuFeature;

/// <summary>Covers the start of the program until there is something to play with.</summary>
public sealed class LoadingAppMenuSystems : Feature
{
    public LoadingAppMenuSystems(Contexts contexts)
    {
        Add(new DisplayEventsCleanupSystem(contexts, UiMatcher.LoadingAppMenu));
        Add(new DisplayInStateSystem(contexts, UiMatcher.LoadingAppMenu, AppStateMatcher.AppStateBootstrap));
    }
}
