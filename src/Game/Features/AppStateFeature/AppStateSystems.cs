using Game.Runtime.Features.AppStateFeature.Systems;

namespace Game.Runtime.Features.AppStateFeature;

/// <summary>Which phase the program is in. First in every frame, so all other systems see a change in the same frame.</summary>
public sealed class AppStateSystems : Feature
{
    public AppStateSystems(Contexts contexts)
    {
        Add(new InitializeSystem(contexts));
        Add(new AppStateEventCleanupSystem(contexts));
        Add(new AppStateDelaySystem(contexts));
        Add(new SetAppStateSystem(contexts));
        Add(new BootstrapStartSystem(contexts));
        Add(new BootstrapCompleteSystem(contexts));
    }
}
