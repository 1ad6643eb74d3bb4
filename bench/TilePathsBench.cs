/*
 * Builds the island as entities and times GameFeaturesTool finding ways between tiles and to a
 * building. The tool is given the game context before any entity exists. One counter picks the
 * tiles for all measurements, so the start changes from call to call.
 */
using System.Numerics;
using Engine;
using Game.Runtime.Features.GameFeatures;
using Game.Runtime.IslandPackage;

namespace Bench;

/// <summary>Ways over the largest island: 81 tiles on three levels, joined by four ladders.</summary>
public static class TilePathsBench
{
    const int Side = 9;

    public static void Run()
    {
        Scene.Current = new();
        var game = new Contexts().game;
        GameFeaturesTool.Ctor(game);
        var tiles = new GameEntity[Side * Side];
        for (var id = 0; id < tiles.Length; id++)
        {
            var tile = tiles[id] = game.CreateEntity();
            var placed = Scene.Current.Create("tile").Transform;
            placed.Position = new Vector3(id % Side * 6, id % Side / 3 * -9, id / Side * 6);
            tile.AddTransform(placed);
            tile.AddId(id);
            tile.isTile = tile.isTileEnabled = tile.isTileWalkable = true;
        }
        // Each upper tile is in the last column of its level, so the next index lies one level
        // down: 11 is in column 2, 12 in column 3.
        foreach (var upper in new[] { 11, 65, 32, 77 })
        {
            var ladder = game.CreateEntity();
            ladder.AddLadder(new IslandMap.Ladder { upperNodeIndex = upper, lowerNodeIndex = upper + 1 });
            ladder.isActiveState = true;
        }
        var building = game.CreateEntity();
        building.AddId(1);
        building.AddTransform(tiles[40].transform.value);
        building.isBuilding = building.isBuildingActiveState = true;

        var next = 0;
        // The second index sees the counter already raised: at 0 the way goes from tile 0 to tile
        // 17.
        var costs = Measure.Compare(100,
            () => GameFeaturesTool.GetPath(tiles[next++ * 31 % tiles.Length], tiles[next * 17 % tiles.Length]),
            () => GameFeaturesTool.GetPathToBuilding(tiles[next++ * 31 % tiles.Length], building));
        Measure.Report("tiles: a way between two of them", costs[0] / 1000, 20, "us");
        Measure.Report("tiles: the way to a building", costs[1] / 1000, 20, "us");

        // A round makes 100 calls, enough to start from each of the 81 tiles.
        var garbage = Measure.Garbage(() => GameFeaturesTool.GetPathToBuilding(tiles[next++ % tiles.Length], building));
        Measure.Report("tiles: garbage of a way", garbage, 0, "bytes");
    }
}
