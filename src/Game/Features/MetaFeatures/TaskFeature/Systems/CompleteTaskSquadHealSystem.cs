/*
 * Reports one heal for each player hero unit with the heal event; the number of units matters
 * here, not the health restored.
 */
namespace Game.Runtime.Features.MetaFeatures.TaskFeature.Systems;

public sealed class CompleteTaskSquadHealSystem(Contexts contexts) : IExecuteSystem
{
    readonly TaskCounting counting = new(contexts);
    readonly IGroup<GameEntity> healed = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.Unit, GameMatcher.UnitPlayer, GameMatcher.UnitHero, GameMatcher.SquadHealEvent));

    public void Execute()
    {
        foreach (var _ in healed.GetEntities()) counting.Count(GameEvents.SquadHeal);
    }
}
