/*
 * Carries out the deselection that SelfSelectIslandStageDifficultySystem asks of the previous
 * difficulty; one that is no longer selected just loses its request.
 */
namespace Game.Runtime.Features.MetaFeatures.IslandFeature.Systems;

public sealed class SelfDeselectIslandStageDifficultySystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> asked = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.IslandStageDifficulty, MetaMatcher.RequestSelfDeselect));

    public void Execute()
    {
        foreach (var difficulty in asked.GetEntities())
        {
            if (difficulty.isSelected) difficulty.Deselect();
            difficulty.isRequestSelfDeselect = false;
        }
    }
}
