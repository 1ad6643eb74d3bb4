/*
 * Requests the modifiers of the current difficulty when the loading state starts.
 * StartSelectedIslandStageSystem marks the difficulty as current before it asks for loading, and a
 * restart comes through the same state, so both ways lead here.
 */
namespace Game.Runtime.Features.MetaFeatures.IslandFeature.Systems;

/// <summary>Whenever a battle loads, its difficulty's modifiers are made anew.</summary>
public sealed class SendRequestsCreateModifiersSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> loading = contexts.appState.GetStarting(AppStateMatcher.AppStateGameLoading);
    readonly IGroup<MetaEntity> current = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.IslandStageDifficulty, MetaMatcher.IslandCurrentState, MetaMatcher.IslandStageMetaId, MetaMatcher.Id));
    readonly IGroup<MetaEntity> modifiers = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.IslandStageDifficultyModifier, MetaMatcher.IslandStageMetaId, MetaMatcher.IslandStageDifficultyId));

    public void Execute()
    {
        if (loading.count == 0) return;
        // Each modifier that BelongsTo accepts becomes a request of its own in the game context,
        // carrying its id and parameters. A difficulty without modifiers yields none.
        foreach (var difficulty in current.GetEntities())
            foreach (var modifier in modifiers.GetEntities())
                if (modifier.BelongsTo(difficulty))
                    contexts.game.CreateEntity().AddRequestCreateModifier(
                        modifier.islandStageDifficultyModifierId.value, modifier.islandStageDifficultyModifierParameters.values);
    }
}
