/*
 * Handles picking tiles and the marks shown on them. A select request either goes to the squad
 * menu, if a hero holds the tile, or puts SelectedEvent on it, which TileSelectedEventSystem turns
 * into move requests for the selected heroes. Destination marks are set and reset by separate
 * requests, with TileDestinationPoint as the state they share. Two further systems switch the
 * highlight of selectable tiles through one common extension method.
 */
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.IslandFeature;

/// <summary>
/// Without this, a tile once picked would keep its event and send the selected hero there again on
/// each pass.
/// </summary>
public sealed class TileSelectionEventCleanupSystem(Contexts contexts) : ClearComponentsSystem<GameEntity>(contexts.game,
    [SelectedEvent], owner: Tile);

/// <summary>A tap on a tile that a hero holds is meant for the hero.</summary>
public sealed class SelectTilesSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestSelectTile)
{
    /// <summary>
    /// A tile whose chunk has not joined lacks TileEnabled and is not found, so a request for it
    /// has no effect.
    /// </summary>
    readonly IGroup<GameEntity> tiles = contexts.game.AllOf(Tile, Id, Selectable, TileEnabled);

    protected override void Serve(GameEntity request)
    {
        if (GameFeaturesTool.TryGetTileById(request.requestSelectTile.tileId, out var tile, tiles))
        {
            // A held tile gets no SelectedEvent, so no hero is sent to it.
            if (tile.hasUnitHeroId) contexts.ui.CreateEntity().AddRequestSelectSquadsMenuItemControl(tile.unitHeroId.value);
            else tile.isSelectedEvent = true;
        }
    }
}

/// <summary>Sends the selected hero to the tile that was picked.</summary>
public sealed class TileSelectedEventSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> picked = contexts.game.AllOf(Tile, Id, SelectedEvent);
    readonly IGroup<GameEntity> heroes = contexts.game.SelectedHeroes;

    public void Execute()
    {
        // With no hero selected the inner loop is empty and the pick has no result.
        foreach (var tile in picked)
            foreach (var hero in heroes)
            {
                contexts.game.CreateEntity().AddRequestSetHeroIdToTile(hero.id.value, tile.id.value);
                // Hero and tile each get a request for their side of the link, with the arguments
                // swapped: hero 7 and tile 12 give (7, 12) and then (12, 7).
                contexts.game.CreateEntity().AddRequestSetTileIdToHero(tile.id.value, hero.id.value);
                contexts.ui.CreateEntity().isRequestDeselectAllSquadsMenuOptions = true;
            }
    }
}

public sealed class SetTileHighlightDestinationPointSystem(Contexts contexts)
    : RequestSystem<GameEntity>(contexts.game, RequestSetTileHighlightDestinationPoint)
{
    /// <summary>
    /// Tiles already marked are left out, so a second request does not change the colour until the
    /// mark has been reset.
    /// </summary>
    readonly IGroup<GameEntity> unmarked = contexts.game.GetGroup(AllOf(Tile, Id, Selectable, TileEnabled).NoneOf(TileDestinationPoint));

    protected override void Serve(GameEntity request)
    {
        if (GameFeaturesTool.TryGetTileById(request.requestSetTileHighlightDestinationPoint.tileId, out var tile, unmarked))
        {
            tile.isTileDestinationPoint = true;
            // Withdraws a reset still pending from the same frame, so listeners are told only of
            // the new mark.
            tile.isResetTileHighlightDestinationPoint = false;
            tile.ReplaceSetTileHighlightDestinationPoint(request.requestSetTileHighlightDestinationPoint.color);
        }
    }
}

public sealed class ResetTileHighlightDestinationPointSystem(Contexts contexts)
    : RequestSystem<GameEntity>(contexts.game, RequestResetTileHighlightDestinationPoint)
{
    /// <summary>
    /// Only marked tiles are found, so a reset for an unmarked tile raises no event.
    /// </summary>
    readonly IGroup<GameEntity> marked = contexts.game.AllOf(Tile, Id, Selectable, TileEnabled, TileDestinationPoint);

    protected override void Serve(GameEntity request)
    {
        if (GameFeaturesTool.TryGetTileById(request.requestResetTileHighlightDestinationPoint.tileId, out var tile, marked))
        {
            tile.isTileDestinationPoint = false;
            tile.isResetTileHighlightDestinationPoint = true;
            // Listeners hear of this event last and would show a marker that has been removed.
            if (tile.hasSetTileHighlightDestinationPoint) tile.RemoveSetTileHighlightDestinationPoint();
        }
    }
}

/// <summary>Tiles that have just joined can be chosen too, if a hero waits for its goal or a booster for its target.</summary>
public sealed class UpdateTilesHighlightSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestUpdateTileHighlightSelectable)
{
    readonly IGroup<GameEntity> selected = contexts.game.AllOf(UnitHero, UnitAlive, Selected);
    readonly IGroup<MetaEntity> armed = contexts.meta.AllOf(MetaMatcher.ConsumableBoosterActiveState, MetaMatcher.ConsumableBoosterTargetTile);
    readonly IGroup<GameEntity> tiles = contexts.game.GetHighlightableTiles();

    /// <summary>
    /// Works the value out anew: the highlight goes on if either group has an entity, and off if
    /// both are empty.
    /// </summary>
    protected override void Serve(GameEntity request) => tiles.Highlight(!selected.IsEmpty || !armed.IsEmpty);
}

/// <summary>Of several requests in a frame the first counts.</summary>
public sealed class TileHighlightSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> requests = contexts.game.AllOf(RequestTilesHighlight);
    readonly IGroup<GameEntity> tiles = contexts.game.GetHighlightableTiles();

    public void Execute()
    {
        if (requests.IsEmpty) return;
        // The group is known not to be empty here. The requests that were not read are destroyed
        // below as well, or they would take effect on a later pass.
        tiles.Highlight(requests.First!.requestTilesHighlight.value);
        foreach (var request in requests) request.Destroy();
    }
}

static class TileHighlightExtensions
{
    /// <summary>
    /// TileHighlightSelectable is part of the match because Highlight reads its old value from each
    /// tile.
    /// </summary>
    public static IGroup<GameEntity> GetHighlightableTiles(this GameContext context) => context.AllOf(
        Tile, Selectable, TileEnabled, TileHighlightSelectable);

    public static void Highlight(this IGroup<GameEntity> tiles, bool value)
    {
        foreach (var tile in tiles)
        {
            // Tiles that already have the value are skipped, so their listeners are not called
            // again for nothing.
            if (tile.tileHighlightSelectable.value == value) continue;
            // Records whether a hero holds the tile at this moment, when switching off as well as
            // on.
            tile.ReplaceTileHighlightUnit(tile.hasUnitHeroId);
            tile.ReplaceTileHighlightSelectable(value);
        }
    }
}
