/*
 * Passes the mana gained by each marked entity to task counting; the cast drops any fraction, so
 * 2.9 counts as 2.
 */
namespace Game.Runtime.Features.MetaFeatures.TaskFeature.Systems;

public sealed class CompleteTaskGainManaSystem(Contexts contexts) : IExecuteSystem
{
    readonly TaskCounting counting = new(contexts);
    readonly IGroup<GameEntity> gaining = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Mana, GameMatcher.ManaGainEvent));

    public void Execute()
    {
        foreach (var mana in gaining.GetEntities()) counting.Count(GameEvents.ManaGain, (int)mana.manaGainEvent.value);
    }
}
