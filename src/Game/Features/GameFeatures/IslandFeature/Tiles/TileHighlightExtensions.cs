/*
 * Shared by the two highlight systems, so that both pick the same tiles and switch them in the
 * same way.
 */
namespace Game.Runtime.Features.GameFeatures.IslandFeature.Tiles;

static class TileHighlightExtensions
{
    public static IGroup<GameEntity> GetHighlightableTiles(this GameContext context) => context.GetGroup(GameMatcher.AllOf(
        GameMatcher.Tile, GameMatcher.Selectable, GameMatcher.TileEnabled, GameMatcher.TileHighlightSelectable));

    public static void Highlight(this IGroup<GameEntity> tiles, bool value)
    {
        foreach (var tile in tiles.GetEntities())
        {
            // Tiles that already have the value are left alone, which avoids needless component
            // updates.
            if (tile.tileHighlightSelectable.value == value) continue;
            tile.ReplaceTileHighlightUnit(tile.hasUnitHeroId);
            tile.ReplaceTileHighlightSelectable(value);
        }
    }
}
