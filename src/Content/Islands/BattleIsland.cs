/*
 * Turns the map data of a battle into a tree of scene objects with the views and colliders that
 * the game works with. The constructor makes the node map, and Build then creates one ChunkView
 * per chunk, whose BuildChunk calls the builders for tiles, ladders and buildings. All of them
 * read the same map, in which a node's index is its cell plus its level times the cells of a
 * level, with levels counted from the top down. Without a look the same objects and colliders
 * arise, but with no renderers or marks.
 */
using System.Numerics;
using Content.Islands.Meshes;
using Engine;
using Game.Runtime.Core;
using Game.Runtime.Features.GameFeatures.BuildingFeature;
using Game.Runtime.Features.GameFeatures.IslandFeature;
using Game.Runtime.Features.GameFeatures.NavigationFeature;
using Game.Runtime.IslandPackage;
using static Game.Runtime.Core.GlobalConstants;
using Layers = Game.Runtime.Core.GlobalConstants.Layers;

namespace Content.Islands;

/// <summary>Puts the island of a battle together from its map: ground and what stands on it, each chunk on its own object.</summary>
sealed class BattleIsland
{
    readonly IslandMapData data;
    readonly IslandBiomeConfig biome;
    readonly IslandMap map;
    readonly SceneObject root;
    readonly IslandLook? look;

    /// <param name="look">None for an island that nobody sees, as in tests.</param>
    public BattleIsland(IslandMapData data, IslandBiomeConfig biome, IslandLook? look)
    {
        (this.data, this.biome, this.look) = (data, biome, look);
        map = new(data, biome.MapHeight, WorldData.BlockScale);
        root = new(data.name);
    }

    /// <summary>
    /// Meant to be called once per instance, since it adds components and chunks to the one root
    /// made in the constructor.
    /// </summary>
    public SceneObject Build()
    {
        look?.Surround(root);
        root.AddComponent<NavigationGraph>();
        root.AddComponent<PathfinderView>();
        root.AddComponent(new IslandView { islandMap = map, _chunks = [.. Enumerable.Range(1, data.Chunks).Select(BuildChunk)] });
        return root;
    }

    ChunkView BuildChunk(int number)
    {
        var chunk = new SceneObject($"Chunk-{number}", root.Transform);
        // The nodes one can stand on in this chunk. A chunk needs at least one, because the bounds
        // below start from the first.
        var tiles = map.Nodes.Where(node => node.surface && node.phase == number).ToArray();
        // The land exists twice: "Land" under the chunk, which moves with it, and "Island" under
        // the root, which stays in place and carries the ground collider. The moving one starts
        // out inactive.
        SceneObject own = new("Land", chunk.Transform), island = new($"Island-{number}", root.Transform);
        own.SetActive(false);
        island.Layer = Layers.Command;
        var ground = island.AddComponent<GroundCollider>();
        // The flag is true where no building covers the tile.
        ground.Tiles = [.. tiles.Select(static tile => new GroundTile(tile.position, tile.buildingIndex < 0))];
        // Below the sea it would stand in the way of taps on the water before the island.
        ground.Bottom = IslandShape.HeightOf(map.Height - 1) - IslandShape.SeaDepth;
        var (drifting, joined) = look == null ? (null, null) : (look.ShowChunk(own, number), look.ShowIsland(island, number));
        // Node positions are tile centres, so the bounds are widened by half a tile sideways but
        // not in height.
        var halfTile = WorldData.BlockHalfScale with { Y = 0 };
        return chunk.AddComponent(new ChunkView
        {
            _chunk = number,
            _movableGeometry = own,
            _staticGeometry = island,
            _nodes = [.. tiles.Select(tile => BuildTile(tile, chunk))],
            _buildings = [.. map.Buildings.Where(building => building.phase == number).Select(building => BuildBuilding(building, chunk))],
            _ladders = [.. map.Ladders.Where(ladder => ladder.phase == number).Select(ladder => BuildLadder(ladder, chunk))],
            _direction = data.sides[number - 1].Direction,
            _sidePosition = biome.PhaseSidePosition,
            _sidePositionOffset = biome.PhaseSidePositionOffset,
            _moveDuration = biome.PhaseMoveDuration,
            _influenceDistance = biome.PhaseInfluenceDistance,
            _boundsMin = tiles.Aggregate(tiles[0].position, static (least, tile) => Vector3.Min(least, tile.position)) - halfTile,
            _boundsMax = tiles.Aggregate(tiles[0].position, static (most, tile) => Vector3.Max(most, tile.position)) + halfTile,
            _renderers = look == null ? [] : [drifting!, joined!],
            _staticCollider = ground,
            _staticRenderer = joined,
        });
    }

    NodeView BuildTile(IslandMap.Node node, SceneObject chunk)
    {
        var tile = Place($"Tile-{node.column}-{node.row}", chunk, node.position);
        var view = tile.AddComponent(new NodeView { node = node });
        // Tiles under a building get no touch zone or marks; the building has a touch collider of
        // its own.
        if (node.buildingIndex >= 0) return view;

        var touch = Place("Touch", tile, Vector3.Zero);
        touch.Layer = Layers.Command;
        touch.AddComponent(new BoxesCollider { IsTrigger = true, Boxes = [.. MeasureTouch(node)] });
        var marks = new SceneObject("Marks", touch.Transform);
        view.touchZoneView = touch.AddComponent(new TouchZoneView
        {
            _entityCollider = touch.AddComponent<TileEntityColliderView>(),
            _geometry = marks.Transform,
            _renderers = BuildMarks(node, marks),
        });
        return view;
    }

    /// <summary>
    /// A tap counts for a tile a little above its ground, and a little down its cliff. The rest of a cliff counts for the tile at its
    /// foot: whoever stands there hides it up to his head.
    /// </summary>
    IEnumerable<Bounds> MeasureTouch(IslandMap.Node node)
    {
        const float above = .3f, below = 1.6f, skin = .01f;
        var half = WorldData.BlockHalfScale with { Y = 0 };
        // The tile's own box, from 1.6 below its ground to .3 above. The skin lets neighbouring
        // boxes overlap slightly, so no gap is left between them.
        yield return Bounds.FromMinMax(new Vector3(-skin, -below, -skin) - half, new Vector3(skin, above, skin) + half);
        // Even sides are the neighbours across an edge: 0 far, 2 right, 4 near, 6 left. Odd ones
        // would be the corners.
        for (var side = 0; side < 8; side += 2)
        {
            // Where a cliff comes with later land, there is the sea until then.
            if (node.neighbors[side] is not (>= 0 and var next) || map.Nodes[next].surfaceIndex is not (>= 0 and var top)) continue;
            var cliff = map.Nodes[top];
            // A smaller height number means higher ground, so this keeps only neighbours that rise
            // above the tile.
            if (cliff.height >= node.height || cliff.phase > node.phase) continue;
            var toCliff = Vector3.Normalize(map.Nodes[next].position - node.position);
            // The wall reaches from this tile's ground to 1.6 below the top of the cliff, where
            // the upper tile's own box begins. For a cliff 4 higher that is (4 - 1.6) / 2 = 1.2,
            // used both as the centre's height and as half the extent, so the box spans 0 to 2.4.
            var halfHeight = new Vector3(0, (cliff.position.Y - below - node.position.Y) / 2, 0);
            // Blanks out the direction towards the cliff, which leaves a thin upright sheet as
            // wide as the tile. For a cliff to the right only the skin remains in x, and half a
            // tile plus skin in z.
            var halfWall = (Vector3.One - Vector3.Abs(toCliff)) * half + new Vector3(skin, 0, skin);
            yield return new(toCliff * half + halfHeight, halfWall + halfHeight);
        }
    }

    /// <summary>A mark for each number of joined chunks, or one for good where no land will come to the tile.</summary>
    Renderer[] BuildMarks(IslandMap.Node node, SceneObject parent)
    {
        if (look == null) return [];
        Rect[] places = [.. Enumerable.Range(1, data.Chunks).Select(joined => MeasureTurf(node, joined))];
        // Equal places for every number of joined chunks mean that the turf never changes, so a
        // single mark is enough.
        if (places.Distinct().Count() == 1) places = [places[0]];
        return [.. places.Select(place => IslandLook.ShowMark(parent, place))];
    }

    /// <summary>The part of a tile where marks lie flat, when so many chunks have joined: the edges of cliffs are round.</summary>
    Rect MeasureTurf(IslandMap.Node node, int joined)
    {
        const float edge = 2.4f, seam = 2.75f;
        float left = Reach(6), near = Reach(4), right = Reach(2), far = Reach(0);
        // A rectangle given by its low corner and its size. With open edges all round it is 4.8 by
        // 4.8 from (-2.4, -2.4); with land only to the right it grows to 5.15 wide from the same
        // corner.
        return new(-left, -near, left + right, near + far);

        float Reach(int side)
        {
            // No neighbour, or none to stand on at this level, means a cliff or water, and the
            // mark keeps clear of the rounded edge.
            if (node.neighbors[side] is not (>= 0 and var next) || map.Nodes[next] is not { surface: true } ground) return edge;
            // Tiles of the same chunk count as joined even before that chunk has arrived, because
            // they travel together.
            return ground.phase <= joined || ground.phase == node.phase ? seam : edge;
        }
    }

    LadderView BuildLadder(IslandMap.Ladder ladder, SceneObject chunk)
    {
        Vector3 lower = map.Nodes[ladder.lowerNodeIndex].position, upper = map.Nodes[ladder.upperNodeIndex].position;
        var placed = Place($"Ladder-{ladder.index}", chunk, lower);
        // Turns the ladder towards its upper tile: 0 degrees when that lies along +Z, 90 when it
        // lies along +X.
        placed.Transform.LocalEulerAngles = new(0, MathF.Atan2(upper.X - lower.X, upper.Z - lower.Z) * 180 / MathF.PI, 0);
        SceneObject model = new("Model", placed.Transform), way = new("Way", placed.Transform);
        // The link takes both ends as map positions, not relative to the ladder.
        var link = way.AddComponent<NavigationLink>();
        (link.Lower, link.Upper) = (lower, upper);
        return placed.AddComponent(new LadderView
        {
            ladder = ladder,
            _animator = model,
            _colliderObject = way,
            _renderers = look == null ? [] : [look.ShowLadder(model)],
        });
    }

    BuildingView BuildBuilding(IslandMap.Building building, SceneObject chunk)
    {
        var isMonastery = building.type == 0;
        var placed = Place(isMonastery ? "Monastery" : $"Shrine-{building.index}", chunk, building.position);
        // Two by two cells for the largest monastery.
        var size = MathF.Floor(MathF.Sqrt(building.nodeIndexes.Length));
        // A monastery grows in height with its side, 5 or 10, while a shrine stays at 4. The
        // colliders and the target point below are measured from this body.
        var body = new Vector3(4.6f * size, isMonastery ? 5 * size : 4, 4.6f * size);
        placed.AddComponent(new BoxCollider { Center = new(0, body.Y / 2, 0), Size = body });
        var touch = Place("Touch", placed, Vector3.Zero);
        touch.Layer = Layers.Command;
        touch.AddComponent(new BoxCollider { IsTrigger = true, Center = new(0, body.Y / 2, 0), Size = body + Vector3.One });
        var models = Place("Models", placed, Vector3.Zero);
        models.Transform.LocalScale = new(size * 1.2f);

        BuildingView view;
        if (isMonastery)
        {
            // Finds the top node of a cell: heights counts levels from one, so one is taken off
            // before the cells of the levels above are skipped. The building's position is
            // subtracted because the new object is its child.
            Transform PlaceOn(int cell, string name) =>
                Place(name, placed, map.Nodes[cell + (data.heights[cell] - 1) * map.Size].position - building.position).Transform;
            // In posts a zero means no post, and other numbers give the order: 0, 2, 0, 1 yields
            // cell 3 and then cell 1.
            view = new MonasteryView
            {
                _spawnPoint = PlaceOn(data.spawn, "Spawn"),
                _firstPosts =
                [
                    .. from cell in Enumerable.Range(0, data.posts.Length)
                       where data.posts[cell] > 0
                       orderby data.posts[cell]
                       select PlaceOn(cell, "Post"),
                ],
                _ruin = look?.ShowRuin(placed, models.Transform.LocalScale),
            };
            view._renderers = look?.ShowMonastery(models) ?? [];
        }
        else
        {
            SceneObject normal = new("Normal", models.Transform), infected = new("Infected", models.Transform);
            // The remainder brings a node index back to its cell, whatever the level. Both models
            // are built and the one that does not apply at the start is switched off.
            var isCursed = data.houses[building.nodeIndexes[0] % map.Size] == IslandMapData.CursedShrineHouse;
            (isCursed ? normal : infected).SetActive(false);
            view = new ShrineView
            {
                _desecrationAtStart = isCursed,
                _dummyNormalModel = normal,
                _dummyInfectedModel = infected,
            };
            view._renderers = look?.ShowShrine(normal, infected) ?? [];
        }
        view.building = building;
        view._modelRenderers = view._renderers;
        BuildingSigns.Add(view, placed, models.Transform.LocalScale.Y);
        view._modelParent = models.Transform;
        view._foliageParent = Place("Foliage", placed, Vector3.Zero).Transform;
        view._selectCollider = touch.AddComponent<BuildingEntityColliderView>();
        view._siegeProjectileTargetPoint = Place("Target", placed, new(0, body.Y * .6f, 0)).Transform;
        view._enterances = [.. BuildDoors(building, placed)];
        // Added last, when the view's fields have been filled in.
        return placed.AddComponent(view);
    }

    /// <summary>One entrance towards each free tile that shares an edge with the building.</summary>
    IEnumerable<Transform> BuildDoors(IslandMap.Building building, SceneObject placed)
    {
        foreach (var cell in building.nodeIndexes)
            for (var side = 0; side < 8; side += 2)
            {
                var near = map.Nodes[cell].neighbors[side];
                // Skips the map's edge, tiles that cannot be stood on at this level, and tiles
                // under any building, this one included. A building closed in on all sides gets no
                // entrance.
                if (near < 0 || !map.Nodes[near].surface || map.Nodes[near].buildingIndex >= 0) continue;
                // Deep inside the building: units go in at a distance of 4 from this point, which is just at the wall.
                var point = Vector3.Lerp(map.Nodes[cell].position, map.Nodes[near].position, .05f);
                yield return Place("Door", placed, point - building.position).Transform;
            }
    }

    /// <summary>
    /// The position is relative to the parent. Chunks stay at the root's origin here, so map
    /// positions can be passed for what stands directly on them.
    /// </summary>
    static SceneObject Place(string name, SceneObject parent, Vector3 position)
    {
        var placed = new SceneObject(name, parent.Transform);
        placed.Transform.LocalPosition = position;
        return placed;
    }
}
