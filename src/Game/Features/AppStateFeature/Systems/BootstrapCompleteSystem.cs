/*
 * Waits for the entity that holds the three completion flags, then opens the game after a short
 * delay by filing requests for other systems to serve.
 */
using Engine;
using Game.Runtime.Data;
using Game.Runtime.Features.MetaFeatures.IslandFeature;

namespace Game.Runtime.Features.AppStateFeature.Systems;

/// <summary>Opens the main screen when everything is ready, or the very first battle for whoever has never ended one.</summary>
public sealed class BootstrapCompleteSystem(Contexts contexts) : IExecuteSystem
{
    const float Delay = 1;

    readonly IGroup<AppStateEntity> completed = contexts.appState.GetGroup(AppStateMatcher.AllOf(
        AppStateMatcher.BootstrapCameraComplete, AppStateMatcher.BootstrapMetaComplete, AppStateMatcher.BootstrapUiComplete));

    public void Execute()
    {
        foreach (var bootstrap in completed.GetEntities())
        {
            // Without this the entity would stay in the group and schedule another opening in the
            // next frame.
            bootstrap.Destroy();
            Tweens.DelayedCall(Delay, Open).Unscaled();
        }
    }

    void Open()
    {
        if (StorageData.IslandStageData.IsFirstIslandComplete())
        {
            contexts.appState.CreateSetRequest().isAppStateMain = true;
            return;
        }
        // Stage and difficulty are requested ahead of the start, which acts on whatever is
        // selected by then.
        contexts.meta.CreateEntity().AddRequestSelectIslandStageByMetaId(MetaIslandFeatureExtensions.MinIslandStageMetaId);
        contexts.meta.CreateEntity().AddRequestSelectIslandStageDifficulty(0);
        contexts.meta.CreateEntity().isRequestStartSelectedIslandStage = true;
    }
}
