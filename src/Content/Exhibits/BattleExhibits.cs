using System.Numerics;
using Content.Islands;
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Features.CameraFeature;
using Game.Runtime.Features.GameFeatures.IslandFeature;
using Game.Runtime.IslandPackage;

namespace Content.Exhibits;

/// <summary>
/// Every drawn island as a battle sees it, with all its land and with the pieces just before they join; and one with everything
/// that its tiles can tell.
/// </summary>
static class BattleExhibits
{
    static readonly Color Blue = Color.Parse("#2F6BD8"), Orange = Color.Parse("#F28A2E");

    [Exhibits]
    static void Add()
    {
        foreach (var name in IslandMaps.Names(ContentFolder.Root))
        {
            Gallery.Add($"map-{name.Replace('/', '-')}", () => ShowIsland(name, 0), .6f);
            Gallery.Add($"map-{name.Replace('/', '-')}-chunks", () => ShowIsland(name, 9), .6f);
        }
        Gallery.Add("battle-marks", () => ShowMarks(95, new(0, -12, 0)), 1);
        Gallery.Add("battle-marks-near", () => ShowMarks(52, new(-4, -8, -4)), 1);
    }

    /// <param name="apart">How far off the pieces are that come over the sea.</param>
    static void ShowIsland(string name, float apart)
    {
        var island = Build(name);
        foreach (var zone in island.SceneObject.GetComponentsInChildren<TouchZoneView>()) zone.SceneObject.SetActive(false);
        var land = new Bounds();
        foreach (var chunk in island._chunks)
        {
            chunk!.ConnectChunk(apart > 0 ? 1 : island._chunks.Length);
            if (chunk._chunk > 1) chunk.Transform.LocalPosition = chunk._direction * apart;
            land = land.Join(Bounds.FromMinMax(chunk._boundsMin, chunk._boundsMax));
        }

        var view = Assets.Current.Load<CameraRigConfig>("camera/battle");
        var rig = new Contexts().camera.CreateEntity();
        view.ApplyEntity(rig);
        var distance = CameraTools.GetDistance(land, rig) + apart;
        Viewpoint.Look(CameraTools.GetFramingPoint(land, view.HeightOffset), view.Angle, view.Delta, distance, view.FieldOfView);
    }

    static void ShowMarks(float distance, Vector3 target)
    {
        var island = Build("proving");
        foreach (var chunk in island._chunks) chunk!.ConnectChunk(island._chunks.Length);

        // The views draw from what they are told; here nobody else listens.
        var zones = island.SceneObject.GetComponentsInChildren<TouchZoneView>().ToDictionary(static zone => zone.SceneObject.Parent!.Name);
        foreach (var zone in zones.Values) zone.OnTileHighlightSelectable(null!, true);
        zones["Tile-1-3"].OnSetTileHighlightDestinationPoint(null!, Blue);
        zones["Tile-3-1"].OnSetTileHighlightDestinationPoint(null!, Orange);
        zones["Tile-4-3"].OnUnitCatapultProjectileTileShowTarget(null!);
        var held = zones["Tile-2-2"];
        held.OnSetTileHighlightDestinationPoint(null!, Blue);
        held.OnTileHighlightUnit(null!, true);
        held.OnResetTileHighlightDestinationPoint(null!);
        Viewpoint.Look(target, 40, 38, distance);
    }

    static IslandView Build(string name)
    {
        var map = IslandMaps.Read(ContentFolder.Root, name);
        var biome = BiomeOf(name);
        var island = new BattleIsland(map, biome, IslandLook.Of(map, biome)).Build();
        Scene.Current.Place(island);
        return island.GetComponent<IslandView>()!;
    }

    /// <summary>As the campaign has it; an island that no stage uses yet looks like the first ones.</summary>
    static IslandBiomeConfig BiomeOf(string map)
    {
        var islands = RootConfig.Instance.islandsBundleConfig.provinces.SelectMany(static province => province.islandData);
        var shown = islands.FirstOrDefault(island => island.islandStages.Any(stage => stage.islandMapData.name == map));
        return shown?.biome ?? Assets.Current.Load<IslandBiomeConfig>("biomes/golden");
    }
}
