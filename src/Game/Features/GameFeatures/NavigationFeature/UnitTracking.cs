/*
 * Compares the positions of living units with the tiles, with their own positions one pass
 * earlier, and with a lowest height. The tile search stores the current and the last visited tile
 * id and raises an event on a change, which the cleanup system clears. The fall check covers only
 * units with a navigator, since it moves them through it.
 */
using System.Numerics;
using Engine;
using Game.Runtime.Core;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.NavigationFeature;

// Where each unit is: its tile, its step of the frame, and whether it is still on the island.

public sealed class UnitNavigationEventCleanupSystem(Contexts contexts) : ClearComponentsSystem<GameEntity>(contexts.game, [CurrentTileIdChangedEvent]);

/// <summary>Searches all tiles for every unit, so it runs only five times a second.</summary>
public sealed class SetUnitCurrentTileIdSystem(Contexts contexts) : IExecuteSystem
{
    const float Interval = 0.2f;

    readonly IGroup<GameEntity> units = contexts.game.AllOf(Unit, ActiveState, UnitAlive, GameMatcher.Transform);
    readonly IGroup<GameEntity> tiles = contexts.game.AllOf(Tile, Id, TileEnabled, TileWalkable);
    float timer;

    public void Execute()
    {
        timer += Time.deltaTimeGame;
        if (timer < Interval) return;
        // Keeps the remainder, so the rhythm does not drift. A long frame still causes one search:
        // 0.45 leaves 0.05.
        timer %= Interval;
        foreach (var unit in units)
        {
            // With no nearest tile found, the unit keeps its former tile id and no event is
            // raised.
            if (!GameFeaturesTool.TryGetNearestTile(unit.Position, out var tile, tiles)) continue;
            if (unit.hasCurrentTileId)
            {
                if (unit.currentTileId.value == tile.id.value) continue;
                // Must come before the replacement below, which overwrites the old id. A unit's
                // first tile raises the event but sets no last visited tile.
                unit.ReplaceLastVisitedTileId(unit.currentTileId.value);
            }
            unit.ReplaceCurrentTileId(tile.id.value);
            unit.isCurrentTileIdChangedEvent = true;
        }
    }
}

public sealed class UnitMovementTrackSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> units = contexts.game.AllOf(Unit, UnitAlive, GameMatcher.Transform);

    public void Execute()
    {
        foreach (var unit in units)
        {
            var position = unit.Position;
            if (!unit.hasMove)
            {
                unit.AddMove(Vector3.Zero);
                // Starting from the present position makes the first step zero.
                unit.ReplacePreviousPosition(position);
            }
            // A displacement since the last pass, not a speed.
            unit.move.value = position - unit.previousPosition.value;
            unit.previousPosition.value = position;
        }
    }
}

/// <summary>A hero that has fallen off the island comes back beside a building, a regular at its hero; an enemy dies.</summary>
public sealed class CheckUnitFallOffMapSystem(Contexts contexts) : IExecuteSystem
{
    const float LowestHeight = -100;

    readonly IGroup<GameEntity> units = contexts.game.AllOf(Unit, UnitAlive, AiSimpleNavigator);
    readonly IGroup<GameEntity> heroes = contexts.game.LivingHeroes;
    readonly IGroup<GameEntity> tilesNearBuildings = contexts.game.AllOf(Tile, TileEnabled, TileNearBuilding);
    readonly IGroup<GameEntity> walkableTiles = contexts.game.AllOf(Tile, Id, TileEnabled, TileWalkable);

    public void Execute()
    {
        foreach (var unit in units)
        {
            if (unit.Position.Y >= LowestHeight) continue;
            // A regular whose hero is not among the living stays where it is and is tried again on
            // the next pass.
            if (unit.isUnitEnemy) unit.isRequestSelfUnitKill = true;
            else if (unit.isUnitHero) Rescue(unit);
            else if (heroes.Find(unit.unitHeroId.value) is { } hero) unit.aiSimpleNavigator.value.Teleport(hero.Position);
        }
    }

    void Rescue(GameEntity hero)
    {
        var tiles = (tilesNearBuildings.IsEmpty ? walkableTiles : tilesNearBuildings).GetEntities();
        if (tiles.Length == 0) return;
        var position = tiles[RandomSource.Shared.Range(0, tiles.Length)].Position;
        hero.aiSimpleNavigator.value.Teleport(position);
        // Replaces the destination too, so that the hero is not sent on to its former one.
        hero.ReplaceRequestAiSetDestination(position);
    }
}
