/*
 * Reports one ability use for each hero ability entity with the activated event; no subject is
 * passed, so the kind of hero is not told.
 */
namespace Game.Runtime.Features.MetaFeatures.TaskFeature.Systems;

public sealed class CompleteTaskSquadAbilitySystem(Contexts contexts) : IExecuteSystem
{
    readonly TaskCounting counting = new(contexts);
    readonly IGroup<GameEntity> activated = contexts.game.GetGroup(
        GameMatcher.AllOf(GameMatcher.UnitHeroAbility, GameMatcher.HeroAbilityActivatedEvent));

    public void Execute()
    {
        foreach (var _ in activated.GetEntities()) counting.Count(GameEvents.SquadAbility);
    }
}
