namespace Game.Runtime.Features.MetaFeatures.IslandFeature.Systems;

/// <summary>The selected stage and difficulty become the current ones, and the battle begins to load.</summary>
public sealed class StartSelectedIslandStageSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> requests = contexts.meta.GetGroup(MetaMatcher.RequestStartSelectedIslandStage);
    readonly IGroup<MetaEntity> selectedStages = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.IslandStage, MetaMatcher.Selected));
    readonly IGroup<MetaEntity> selectedDifficulties = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.IslandStageDifficulty, MetaMatcher.Selected));

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            request.Destroy();
            foreach (var stage in selectedStages.GetEntities())
            {
                // It has no difficulty to be played at, and its battle could never end.
                if (stage.isIslandLockedState)
                {
                    stage.Deselect();
                    continue;
                }
                Begin(stage);
                foreach (var difficulty in selectedDifficulties.GetEntities()) Begin(difficulty);
                contexts.appState.CreateSetRequest().isAppStateGameLoading = true;
            }
        }
    }

    static void Begin(MetaEntity entity)
    {
        entity.isIslandCurrentState = true;
        entity.Deselect();
    }
}
