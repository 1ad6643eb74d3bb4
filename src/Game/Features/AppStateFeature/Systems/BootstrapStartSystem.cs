namespace Game.Runtime.Features.AppStateFeature.Systems;

/// <summary>Starts camera, campaign data and interface side by side once the outside services have reported.</summary>
public sealed class BootstrapStartSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> starting = contexts.appState.GetStarting(AppStateMatcher.AppStateBootstrap);

    public void Execute()
    {
        foreach (var _ in starting.GetEntities())
        {
            contexts.camera.CreateEntity().isRequestInitializeCameraRig = true;
            contexts.meta.CreateEntity().isRequestMetaDataInitialize = true;
            contexts.ui.CreateEntity().isRequestUserInterfaceInitialize = true;
        }
    }
}
