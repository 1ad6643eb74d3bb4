/*
 * Seeds the program's start with two entities: a request for the initialize state, carrying the
 * stored first-launch flag, and the bootstrap marker.
 */
using Game.Runtime.Data;

namespace Game.Runtime.Features.AppStateFeature.Systems;

public sealed class InitializeSystem(Contexts contexts) : IInitializeSystem
{
    public void Initialize()
    {
        var request = contexts.appState.CreateSetRequest();
        request.isAppStateInitialize = true;
        request.isAppStateFirstLaunch = StorageData.FirstLaunch;

        contexts.appState.CreateEntity().isBootstrap = true;
    }
}
