/*
 * Names the move event from SetHeroIdToTileSystem for TakeBackSystem to handle.
 */
namespace Game.Runtime.Features.GameFeatures.IslandFeature.Tiles;

public sealed class CleanupSquadMoveToTileEventSystem(Contexts contexts) : TakeBackSystem<GameEntity>(contexts.game,
    [GameMatcher.SquadMoveToTileEvent]);
