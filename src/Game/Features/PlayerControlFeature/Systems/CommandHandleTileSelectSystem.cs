/*
 * Turns a tap on a tile into a select request on a new game entity; the tile must be both
 * selectable and enabled.
 */
namespace Game.Runtime.Features.PlayerControlFeature.Systems;

public sealed class CommandHandleTileSelectSystem(Contexts contexts) : CommandHandlerSystem(contexts)
{
    readonly GameContext game = contexts.game;

    protected override bool Handle(GameEntity hit)
    {
        if (!hit.isTile || !hit.isSelectable || !hit.isTileEnabled) return false;
        game.CreateEntity().AddRequestSelectTile(hit.id.value);
        return true;
    }
}
