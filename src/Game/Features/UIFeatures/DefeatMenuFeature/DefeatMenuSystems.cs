using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.DefeatMenuFeature;

public sealed class DefeatMenuSystems : Feature
{
    public DefeatMenuSystems(Contexts contexts)
    {
        Add(new DisplayEventsCleanupSystem(contexts, DefeatMenu));
        Add(new DisplayInStateSystem(contexts, DefeatMenu, AppStateMatcher.AppStateDefeat));
    }
}
