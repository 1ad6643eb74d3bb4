/*
 * Serves deselect requests by looking up the hero by id and flagging it for
 * SelfDeselectHeroSystem.
 */
namespace Game.Runtime.Features.GameFeatures.HeroSelectFeature.Systems;

public sealed class DeselectHeroSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> requests = contexts.game.GetGroup(GameMatcher.RequestDeselectHero);
    readonly IGroup<GameEntity> heroes = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.UnitPlayer, GameMatcher.UnitHero, GameMatcher.Selectable));

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            if (heroes.Find(request.requestDeselectHero.id) is { } hero) hero.isRequestSelfDeselect = true;
            // The request goes even when no hero was found, so it is not tried again.
            request.Destroy();
        }
    }
}
