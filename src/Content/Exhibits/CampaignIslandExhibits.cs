/*
 * Draws each island map twice from generated land meshes, once joined and once with its pieces 9
 * units out. Show turns the map into a shape, places land, ladders and buildings, and leaves the
 * camera to Frame. The distance "apart" runs through all of it: it picks joined or separate
 * meshes, shifts whatever stands on a piece, and moves the camera back.
 */
using System.Numerics;
using Content.Islands.Meshes;
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Core;
using Game.Runtime.Features.CameraFeature;
using Game.Runtime.IslandPackage;

namespace Content.Exhibits;

/// <summary>Every drawn island as a battle sees it: with all its land, and with the pieces just before they join.</summary>
static class CampaignIslandExhibits
{
    static readonly Material Land = LandMaterial.Create("campaign islands");

    [Exhibits]
    static void Add()
    {
        foreach (var name in IslandMaps.Names(ContentFolder.Root))
        {
            // A slash in a map name becomes a dash, so "a/b" is shown as "map-a-b".
            Gallery.Add($"map-{name.Replace('/', '-')}", () => Show(name, 0));
            Gallery.Add($"map-{name.Replace('/', '-')}-pieces", () => Show(name, 9));
        }
    }

    static void Show(string name, float apart)
    {
        AuthoredTemplates.Install();
        var map = IslandMaps.Read(ContentFolder.Root, name);
        var island = new IslandMap(map, 1, GlobalConstants.WorldData.BlockScale);
        var shape = IslandShapes.From(island, LandLook.Get(LookOf(name)));
        var around = Scene.Current.Create("Surroundings").AddComponent<Surroundings>();
        (around.Light, around.SeaLevel) = (shape.Look.Light, shape.SeaLevel);
        around.Focus = new(new(0, shape.BaseHeight + 13, 0), new(shape.Width * 3 + 2 + apart, 18, shape.Length * 3 + 2 + apart));

        var land = new IslandLand(shape);
        // Phases number the pieces from 1. Piece 1 stays in place and piece 2 moves along
        // sides[0], so the cell asked for must belong to a piece: a phase of 0 would index sides
        // at -1.
        Vector3 AwayOf(int cell) => map.phases[cell] == 1 ? Vector3.Zero : map.sides[map.phases[cell] - 1].Direction * apart;
        // The first cell found stands for its whole piece, as the offset depends only on the
        // phase. Each number up to Chunks must therefore occur in phases.
        if (apart == 0) Place(land.Joined(map.Chunks), Vector3.Zero);
        else for (var chunk = 1; chunk <= map.Chunks; chunk++) Place(land.Drifting(chunk), AwayOf(Array.IndexOf(map.phases, chunk)));
        // A ladder travels with the piece that holds its lower end.
        foreach (var ladder in shape.Ladders) Place(BuildingModel.LadderUp(), shape.PlaceOf(ladder).Position + AwayOf(ladder.LowerCell), shape.PlaceOf(ladder).Yaw);
        foreach (var building in shape.Buildings)
            Place(building.Kind == BuildingKind.Monastery ? BuildingModel.Monastery(1) : BuildingModel.Shrine(map.houses[building.Cells[0]] == IslandMapData.CursedShrineHouse),
                shape.CentreOf(building) + AwayOf(building.Cells[0]));

        Frame(island, apart);
    }

    static void Frame(IslandMap island, float apart)
    {
        var view = Assets.Current.Load<CameraRigConfig>("camera/battle");
        // This entity only carries the rig's settings to GetDistance; no system runs on it.
        var rig = new Contexts().camera.CreateEntity();
        view.ApplyEntity(rig);
        // The map needs at least one surface node, because Aggregate without a seed throws on an
        // empty array.
        var tiles = island.Nodes.Where(static node => node.surface).Select(static node => node.position).ToArray();
        // Node positions are widened by half a block sideways to take in the outer tiles; with Y
        // at 0 the height gets no margin.
        var half = GlobalConstants.WorldData.BlockHalfScale with { Y = 0 };
        var ground = Bounds.FromMinMax(tiles.Aggregate(Vector3.Min) - half, tiles.Aggregate(Vector3.Max) + half);

        var camera = Scene.Current.Create("Camera").AddComponent<Camera>();
        (camera.FieldOfView, camera.Near, camera.Far) = (view.FieldOfView, 2, 3000);
        // Rotation comes before position, which is reckoned backwards along the camera's Forward.
        camera.Transform.Rotation = Maths.Euler(view.Angle, view.Delta, 0);
        camera.Transform.Position = CameraTools.GetFramingPoint(ground, view.HeightOffset) - camera.Transform.Forward * (CameraTools.GetDistance(ground, rig) + apart);
    }

    /// <summary>As the campaign has it; an island that no stage uses yet looks like the first ones.</summary>
    static string LookOf(string map) => RootConfig.Instance.islandsBundleConfig.provinces.SelectMany(province => province.islandData)
        .FirstOrDefault(island => island.islandStages.Any(stage => stage.islandMapData.name == map))?.biome.look ?? LandLook.Golden.Name;

    static void Place(LitMesh model, Vector3 at, float yaw = 0)
    {
        // Blocks until the mesh is finished, so the picture can't be taken with land missing.
        model.Finished.Wait();
        var placed = Scene.Current.Create("Land");
        placed.Transform.LocalPosition = at;
        placed.Transform.LocalEulerAngles = new(0, yaw, 0);
        placed.AddComponent<MeshRenderer>().Material = Land;
        if (model is LandModel) placed.AddComponent<Shore>();
        placed.AddComponent<LandView>().Model = model;
    }
}
