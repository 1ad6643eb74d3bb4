using System.Numerics;
using Content.Islands.Meshes;
using Engine;

namespace Content.Exhibits;

/// <summary>Islands as they stand on the map between battles: one chosen, its neighbours still locked.</summary>
static class MapExhibits
{
    [Exhibits]
    static void Add()
    {
        foreach (var name in LandLook.Names) Gallery.Add($"map-{name}", () => Show(LandLook.Get(name)), .3f);
    }

    public static void Show(LandLook look)
    {
        var scene = Scene.Current;
        var materials = BiomeMaterials.Of(look);
        var shape = IslandExhibits.Small().Settled() with { Look = look };
        var around = scene.Create("Surroundings").AddComponent<Surroundings>();
        (around.Light, around.SeaLevel, around.Focus) = (look.Light, shape.SeaLevel, new(new(0, -14, 0), new(22, 18, 22)));
        around.Sky = scene.Create("Sky").AddComponent<MeshRenderer>();
        around.Sky.Material = materials.Sky;
        around.Clouds = scene.Create("Clouds").AddComponent<MeshRenderer>();
        around.Clouds.Material = materials.Cloud;

        var land = new IslandLand(shape).Joined(1);
        foreach (var (at, yaw, locked) in ((Vector3, float, bool)[])[(Vector3.Zero, 0, false), (new(-60, 0, 75), 40, true), (new(70, 0, 60), -60, true), (new(10, 0, 150), 100, true)])
        {
            var island = scene.Create("Island");
            island.Transform.LocalPosition = at;
            island.Transform.LocalEulerAngles = new(0, yaw, 0);
            Place(island, land, materials.Island, Vector3.Zero, 0, locked).AddComponent<Shore>();
            foreach (var ladder in shape.Ladders) Place(island, BuildingModel.LadderUp(), materials.Building, shape.PlaceOf(ladder).Position, shape.PlaceOf(ladder).Yaw, locked);
            foreach (var building in shape.Buildings)
                Place(island, building.Kind == BuildingKind.Monastery ? BuildingModel.Monastery(3) : BuildingModel.Shrine(false), materials.Building, shape.CentreOf(building), 0, locked);
        }

        var camera = scene.Create("Camera").AddComponent<Camera>();
        (camera.FieldOfView, camera.Near, camera.Far) = (40, 2, 3000);
        camera.Transform.Rotation = Maths.Euler(24, 30, 0);
        camera.Transform.Position = new Vector3(0, -12, 0) - camera.Transform.Forward * 125;
    }

    static SceneObject Place(SceneObject island, LitMesh model, Material material, Vector3 at, float yaw, bool locked)
    {
        var placed = Scene.Current.Create("Part", island.Transform);
        placed.Transform.LocalPosition = at;
        placed.Transform.LocalEulerAngles = new(0, yaw, 0);
        var renderer = placed.AddComponent<MeshRenderer>();
        renderer.Material = material;
        var block = new PropertyBlock();
        block.SetFloat("_Disabled_In_Map", locked ? 1 : 0);
        renderer.SetPropertyBlock(block);
        placed.AddComponent<LandView>().Model = model;
        return placed;
    }
}
