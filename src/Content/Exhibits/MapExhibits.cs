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
        var materials = BiomeMaterials.Of(look);
        var shape = IslandExhibits.Small().Settled() with { Look = look };
        var around = shape.Surround(Scene.Current.Create("Surroundings"));
        around.Sky = Scene.Current.Create("Sky").AddComponent(new MeshRenderer { Material = materials.Sky });
        around.Clouds = Scene.Current.Create("Clouds").AddComponent(new MeshRenderer { Material = materials.Cloud });

        var land = new IslandLand(shape).Joined(1);
        foreach (var (at, yaw, locked) in ((Vector3, float, bool)[])[(Vector3.Zero, 0, false), (new(-60, 0, 75), 40, true), (new(70, 0, 60), -60, true), (new(10, 0, 150), 100, true)])
        {
            var island = Scene.Current.Create("Island");
            island.Transform.LocalPosition = at;
            island.Transform.LocalEulerAngles = new(0, yaw, 0);
            Place(island, land, materials.Island, Vector3.Zero, 0, locked);
            foreach (var ladder in shape.Ladders) Place(island, BuildingModel.LadderUp(), materials.Building, shape.PlaceOf(ladder).Position, shape.PlaceOf(ladder).Yaw, locked);
            foreach (var building in shape.Buildings)
                Place(island, building.Kind == BuildingKind.Monastery ? BuildingModel.Monastery(3) : BuildingModel.Shrine(false), materials.Building, shape.CentreOf(building), 0, locked);
        }
        Viewpoint.Look(new(0, -12, 0), 24, 30, 125, 40);
    }

    static void Place(SceneObject island, LitMesh model, Material material, Vector3 at, float yaw, bool locked)
    {
        var placed = Scene.Current.Create("Part", island.Transform);
        placed.Transform.LocalPosition = at;
        placed.Transform.LocalEulerAngles = new(0, yaw, 0);
        var block = new PropertyBlock();
        block.SetFloat("_Disabled_In_Map", locked ? 1 : 0);
        LandView.Show(placed, model, material).SetPropertyBlock(block);
    }
}
