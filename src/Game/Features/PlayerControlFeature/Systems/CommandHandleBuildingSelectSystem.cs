/*
 * Turns a tap on a building into a select request on a new game entity, provided the building is
 * in its active state.
 */
namespace Game.Runtime.Features.PlayerControlFeature.Systems;

public sealed class CommandHandleBuildingSelectSystem(Contexts contexts) : CommandHandlerSystem(contexts)
{
    readonly GameContext game = contexts.game;

    protected override bool Handle(GameEntity hit)
    {
        if (!hit.isBuildingActiveState) return false;
        game.CreateEntity().AddRequestBuildingSelect(hit.id.value);
        return true;
    }
}
