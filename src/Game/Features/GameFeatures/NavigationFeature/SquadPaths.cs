/*
 * Keeps a squad together on its way by comparing tile lists. The CatchUpWithHero flag decides who
 * steers a regular: without it UnitsNavigationPathSystem does, with it CatchUpWithHeroSystem.
 * Leaving formation drops the path and sets the flag; the straggler then asks for paths, which
 * SetTilesPathToUnitSystem plans in the next frame, until it stands on the hero's tile and takes
 * over the hero's path.
 */
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.NavigationFeature;

// A hero steps along its path. Its regulars follow their own copies while they keep level with it; one that falls behind catches up,
// planning anew at every tile, until it shares the hero's tile again.

public sealed class UnitsNavigationPathSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> inFormation = contexts.game.GetGroup(
        AllOf(Unit, UnitPlayer, UnitRegular, UnitAlive, TilesIdsPath, CurrentTileId, PositionInSquad).NoneOf(CatchUpWithHero));
    readonly IGroup<GameEntity> heroes = contexts.game.AllOf(Unit, UnitPlayer, UnitAlive, UnitHero, CurrentTileId, PositionInSquad);
    readonly IGroup<GameEntity> tiles = contexts.game.AllOf(Tile, Id);

    public void Execute()
    {
        // Regulars go first, so they are compared with the hero's path before Lead shortens it. A
        // tile that the hero reaches now counts against them only in the next frame.
        foreach (var regular in inFormation) Follow(regular);
        foreach (var hero in heroes)
            if (hero.hasTilesIdsPath) Lead(hero);
    }

    void Follow(GameEntity regular)
    {
        var path = regular.tilesIdsPath.value;
        // Without a living hero on a tile the regular gets no new steps, and only a used-up path
        // is dropped.
        if (heroes.Find(regular.unitHeroId.value) is not { } hero)
        {
            if (path.Count == 0) regular.DropPath();
            return;
        }
        var heroPath = hero.hasTilesIdsPath ? hero.tilesIdsPath.value : null;
        // If the hero has 3 tiles left, a regular with 2 or 3 keeps level and one with 4 has
        // fallen behind. If the hero has no path, the comparison with null is false, and the
        // regular leaves the formation.
        var keepsLevel = path.Count > 0 && path.Count <= heroPath?.Count;
        if (keepsLevel) regular.GoTo(tiles.Find(path[0]));
        else LeaveFormation(regular, heroPath is [var next, ..] ? next : hero.currentTileId.value);
    }

    void Lead(GameEntity hero)
    {
        var path = hero.tilesIdsPath.value;
        if (path.Count > 0)
        {
            hero.GoTo(tiles.Find(path[0]));
            // Removed only after the step was ordered: on tile 4 with path 4, 7 the hero is sent
            // to 4 once more, and to 7 in the next frame.
            if (hero.currentTileId.value == path[0]) path.RemoveAt(0);
            return;
        }
        // The hero has used up its path, so regulars that are still walking theirs are called to
        // its tile.
        hero.DropPath();
        foreach (var regular in inFormation)
            if (regular.unitHeroId.value == hero.id.value) LeaveFormation(regular, hero.currentTileId.value);
    }

    void LeaveFormation(GameEntity regular, int tileId)
    {
        // With no path left, CatchUpWithHeroSystem has to ask for a new one instead of following
        // the old steps.
        regular.DropPath();
        regular.GoTo(tiles.Find(tileId));
        regular.isCatchUpWithHero = true;
    }
}

/// <summary>Plans a player unit's path, without the tile that it stands on.</summary>
public sealed class SetTilesPathToUnitSystem(Contexts contexts)
    : SelfRequestSystem<GameEntity>(contexts.game, RequestSetPathToTileId, Unit, UnitPlayer, UnitAlive, CurrentTileId)
{
    readonly IGroup<GameEntity> tiles = contexts.game.AllOf(Tile, Id, TileEnabled, TileWalkable);

    protected override void Serve(GameEntity unit)
    {
        // If no way is found, the unit keeps the path it had. The first step is ordered by the
        // systems that read the path, not here.
        if (tiles.FindPath(unit, unit.requestSetPathToTileId.value) is { } path) unit.SetPath(path, skipped: 1);
    }
}

public sealed class CatchUpWithHeroSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> stragglers = contexts.game.AllOf(Unit, UnitPlayer, UnitHeroId, UnitAlive, CatchUpWithHero, CurrentTileId, PositionInSquad);
    readonly IGroup<GameEntity> heroes = contexts.game.AllOf(Unit, UnitPlayer, UnitHero, UnitAlive, CurrentTileId);
    readonly IGroup<GameEntity> tiles = contexts.game.AllOf(Tile, Id, TileEnabled, TileWalkable);
    readonly IGroup<GameEntity> heldTiles = contexts.game.SquadTiles;

    public void Execute()
    {
        foreach (var unit in stragglers)
        {
            if (heroes.Find(unit.unitHeroId.value) is not { } hero) continue;
            var tileId = unit.currentTileId.value;
            // A straggler on tile 4 with path 5, 6 walks to 5. Once it stands there, the first id
            // equals its own tile, and a new path to the squad's goal is requested.
            if (tileId == hero.currentTileId.value) Rejoin(unit, hero);
            else if (unit.hasTilesIdsPath && unit.tilesIdsPath.value is [var next, ..] && next != tileId) unit.GoTo(tiles.Find(next));
            else unit.ReplaceRequestSetPathToTileId(GetGoal(hero));
        }
    }

    void Rejoin(GameEntity unit, GameEntity hero)
    {
        unit.isCatchUpWithHero = false;
        // A hero can be its own straggler, as SyncUnitWithHeroSystem accepts any player unit. It
        // must not copy its path, because source and target would be the same list.
        if (!hero.hasTilesIdsPath) unit.DropPath();
        else if (unit != hero) unit.BeginPath().AddRange(hero.tilesIdsPath.value);
        unit.GoTo(tiles.Find(GetGoal(hero)));
    }

    /// <summary>The tile where the squad is going to stand.</summary>
    int GetGoal(GameEntity hero) => hero.hasMoveToTileId ? hero.moveToTileId.value : heldTiles.FindOfHero(hero)?.id.value ?? hero.currentTileId.value;
}

public sealed class SyncUnitWithHeroSystem(Contexts contexts)
    : SelfRequestSystem<GameEntity>(contexts.game, RequestSyncUnitWithHero, Unit, UnitPlayer, UnitAlive, CurrentTileId)
{
    /// <summary>
    /// Runs after CatchUpWithHeroSystem, so the unit starts to catch up in the next frame.
    /// </summary>
    protected override void Serve(GameEntity unit) => unit.isCatchUpWithHero = true;
}
