using Game.Runtime.Features.GameFeatures.NavigationFeature.Systems;

namespace Game.Runtime.Features.GameFeatures.NavigationFeature;

/// <summary>How units find their ways. What an earlier feature asks for in a frame is scanned in the same frame.</summary>
public sealed class NavigationSystems : Feature
{
    public NavigationSystems(Contexts contexts)
    {
        Add(new CleanupNavigationEventsSystem(contexts));
        Add(new InitializeSystem(contexts));
        Add(new ScanSystem(contexts));
        Add(new ScanAreaSystem(contexts));
        Add(new ScanProcessSystem(contexts));
    }
}
