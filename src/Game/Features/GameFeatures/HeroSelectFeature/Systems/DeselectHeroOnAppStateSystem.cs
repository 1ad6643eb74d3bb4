/*
 * When the game app state ends, turns the selected player heroes into deselect requests, one
 * entity per hero, which DeselectHeroSystem resolves by id; no selection flag is changed here.
 */
namespace Game.Runtime.Features.GameFeatures.HeroSelectFeature.Systems;

public sealed class DeselectHeroOnAppStateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> ending = contexts.appState.GetEnding(AppStateMatcher.AppStateGame);
    readonly IGroup<GameEntity> selected = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.Unit, GameMatcher.UnitPlayer, GameMatcher.UnitHero, GameMatcher.Selected));

    public void Execute()
    {
        if (ending.count == 0) return;
        foreach (var hero in selected.GetEntities()) contexts.game.CreateEntity().AddRequestDeselectHero(hero.id.value);
    }
}
