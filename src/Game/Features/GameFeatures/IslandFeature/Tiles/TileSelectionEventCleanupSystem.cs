/*
 * Names the tiles' SelectedEvent for TakeBackSystem to handle.
 */
namespace Game.Runtime.Features.GameFeatures.IslandFeature.Tiles;

public sealed class TileSelectionEventCleanupSystem(Contexts contexts) : TakeBackSystem<GameEntity>(contexts.game,
    [GameMatcher.SelectedEvent], owner: GameMatcher.Tile);
