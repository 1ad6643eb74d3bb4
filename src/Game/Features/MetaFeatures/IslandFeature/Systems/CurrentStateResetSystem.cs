/*
 * Drops the current flag from stages and difficulties when the main state starts, so that the next
 * battle begins without a leftover.
 */
namespace Game.Runtime.Features.MetaFeatures.IslandFeature.Systems;

/// <summary>On the main screen nothing is being played.</summary>
public sealed class CurrentStateResetSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> opened = contexts.appState.GetStarting(AppStateMatcher.AppStateMain);
    readonly IGroup<MetaEntity> current = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.IslandCurrentState)
        .AnyOf(MetaMatcher.IslandStage, MetaMatcher.IslandStageDifficulty));

    public void Execute()
    {
        if (opened.count == 0) return;
        // GetEntities gives an array, so entities can leave the group while the loop clears their
        // flag.
        foreach (var entity in current.GetEntities()) entity.isIslandCurrentState = false;
    }
}
