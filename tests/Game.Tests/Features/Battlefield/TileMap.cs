/*
 * Builds a small battlefield without a game around it: tiles from drawn rows, then ladders,
 * buildings and units placed on them by tile id. The constructor resets the static state and hands
 * the context to GameFeaturesTool before it adds the first tile. Place gives tiles, buildings and
 * units a scene object and a transform.
 */
using System.Numerics;
using Engine;
using Game.Runtime.Data;
using Game.Runtime.Features.GameFeatures;
using Game.Runtime.IslandPackage;

namespace Game.Tests.Features.Battlefield;

/// <summary>
/// Bare tiles as a drawing shows them: a digit for the level (0 is the highest), "." for none. The row nearest to the player
/// comes last; tiles are numbered row by row from the first one written, which is also their order.
/// </summary>
sealed class TileMap
{
    readonly int width;

    public TileMap(params string[] rows)
    {
        StaticState.Reset();
        // The first row sets the width for all: a shorter row throws, and what a longer one has
        // beyond it is ignored.
        width = rows[0].Length;
        GameFeaturesTool.Ctor(Game);
        for (var id = 0; id < rows.Length * width; id++)
            if (rows[id / width][id % width] is not '.' and var level) Add(id, level - '0');
    }

    public GameContext Game { get; } = new Contexts().game;

    /// <summary>
    /// Throws for an id drawn as ".", as Single finds no tile. Buildings and units have ids too,
    /// hence the filter on Tile.
    /// </summary>
    public GameEntity this[int id] => Game.GetGroup(GameMatcher.AllOf(GameMatcher.Tile, GameMatcher.Id)).GetEntities().Single(tile => tile.id.value == id);

    /// <summary>
    /// With a width of 5, tile 7 at level 1 is in column 2 of row 1 and lies at (12, -9, -6).
    /// </summary>
    public Vector3 PlaceOf(int id, int level) => new(id % width * 6, level * -9, id / width * -6);

    public GameEntity Add(int id, int level)
    {
        var tile = Place(PlaceOf(id, level));
        tile.AddId(id);
        tile.isTile = tile.isTileEnabled = tile.isTileWalkable = true;
        tile.AddNode(new IslandMap.Node { index = id, height = level });
        // Reaches 3 to each side, so the zones of neighbours, 6 apart, meet without a gap.
        tile.AddTileWalkableZone(new(-3, 0, -3), new(3, 0, 3));
        return tile;
    }

    /// <summary>
    /// Takes tile ids, since Add gives a node the id of its tile as index.
    /// </summary>
    public GameEntity AddLadder(int upper, int lower)
    {
        var ladder = Game.CreateEntity();
        ladder.AddLadder(new IslandMap.Ladder { upperNodeIndex = upper, lowerNodeIndex = lower });
        ladder.isActiveState = true;
        return ladder;
    }

    /// <summary>
    /// The tile must exist already. It stops being walkable and remembers the building's id, which
    /// is separate from its own.
    /// </summary>
    public GameEntity AddBuilding(int id, int tile, bool isMonastery = false)
    {
        var building = Place(this[tile].transform.value.Position);
        building.AddId(id);
        building.isBuilding = building.isBuildingActiveState = true;
        building.isBuildingMonastery = isMonastery;
        this[tile].isTileWalkable = false;
        this[tile].AddTileUnderBuilding(id);
        return building;
    }

    /// <summary>
    /// The offset shifts the body alone: the unit still counts as standing on the given tile,
    /// however far it is moved.
    /// </summary>
    public GameEntity AddUnit(int tile, UnitTypes type, Vector3 offset = default, bool isPlayer = true)
    {
        var unit = Place(this[tile].transform.value.Position + offset);
        var body = unit.sceneObject.value.AddComponent<CapsuleCollider>();
        body.Radius = 0.5f;
        unit.AddHitBoxCollider(body);
        unit.AddId(unit.sceneObject.value.InstanceId);
        unit.isUnit = unit.isUnitAlive = true;
        unit.isUnitPlayer = isPlayer;
        unit.AddCurrentTileId(tile);
        unit.AddUnitType(type);
        unit.AddAiDefaultStoppingDistance(0.1f);
        return unit;
    }

    GameEntity Place(Vector3 position)
    {
        var entity = Game.CreateEntity();
        var placed = Scene.Current.Create("entity");
        placed.Transform.Position = position;
        entity.AddSceneObject(placed);
        entity.AddTransform(placed.Transform);
        return entity;
    }
}
