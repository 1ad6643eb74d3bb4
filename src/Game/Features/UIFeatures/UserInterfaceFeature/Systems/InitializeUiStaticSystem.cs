/*
 * Serves each initialization request by finding the scene's canvas root and linking its active
 * screens, then marks the bootstrap entities complete, only after Ctor has returned.
 */
using Engine;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature.Views;

namespace Game.Runtime.Features.UIFeatures.UserInterfaceFeature.Systems;

/// <summary>Links every screen to its entity and tells the application that the interface is ready.</summary>
public sealed class InitializeUiStaticSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> requests = contexts.ui.GetGroup(UiMatcher.RequestUserInterfaceInitialize);
    readonly IGroup<AppStateEntity> bootstraps = contexts.appState.GetGroup(AppStateMatcher.Bootstrap);

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            // GetEntities returned an array, so destroying the request cannot disturb the loop;
            // going first, it also keeps a missing root from throwing again for this request.
            request.Destroy();
            var root = Scene.Current.Find<UiCanvasRoot>() ?? throw new InvalidOperationException("uiCanvasRoot was not found!");
            root.Ctor(contexts.ui);
            foreach (var bootstrap in bootstraps.GetEntities())
                bootstrap.isBootstrapUiComplete = true;
        }
    }
}
