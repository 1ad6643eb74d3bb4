/*
 * Serves select requests by looking up the hero by id and flagging it for SelfSelectHeroSystem.
 */
namespace Game.Runtime.Features.GameFeatures.HeroSelectFeature.Systems;

/// <summary>A hero that is dead or inside a building cannot be selected.</summary>
public sealed class SelectHeroSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> requests = contexts.game.GetGroup(GameMatcher.RequestSelectHero);
    readonly IGroup<GameEntity> heroes = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.Unit, GameMatcher.UnitPlayer, GameMatcher.UnitHero, GameMatcher.UnitAlive, GameMatcher.Selectable));

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            if (heroes.Find(request.requestSelectHero.id) is { } hero) hero.isRequestSelfSelect = true;
            // A request whose hero is not in the group is dropped, not kept until the hero can be
            // selected.
            request.Destroy();
        }
    }
}
