using System.Numerics;
using Content.Islands;
using Engine;
using Game.Runtime.Features.GameFeatures.IslandFeature.Views;
using Game.Runtime.IslandPackage;

namespace Content.Exhibits;

/// <summary>A battle's island with everything that its tiles can tell.</summary>
static class BattleExhibits
{
    static readonly Color Blue = Color.Parse("#2F6BD8"), Orange = Color.Parse("#F28A2E");

    [Exhibits]
    static void Add()
    {
        Gallery.Add("battle-marks", () => Show(95, new(0, -12, 0)), 1);
        Gallery.Add("battle-marks-near", () => Show(52, new(-4, -8, -4)), 1);
    }

    static void Show(float distance, Vector3 target)
    {
        var map = IslandMaps.Read(ContentFolder.Root, "proving");
        var biome = Assets.Current.Load<IslandBiomeConfig>("biomes/golden");
        var island = new BattleIsland(map, biome, IslandLook.Of(map, biome)).Build();
        Scene.Current.Place(island);
        foreach (var chunk in island.GetComponentsInChildren<ChunkView>()) chunk.ConnectChunk(map.Chunks);

        // The views draw from what they are told; here nobody else listens.
        var zones = island.GetComponentsInChildren<TouchZoneView>().ToDictionary(static zone => zone.SceneObject.Parent!.Name);
        foreach (var zone in zones.Values) zone.OnTileHighlightSelectable(null!, true);
        zones["Tile-1-3"].OnSetTileHighlightDestinationPoint(null!, Blue);
        zones["Tile-3-1"].OnSetTileHighlightDestinationPoint(null!, Orange);
        zones["Tile-4-3"].OnUnitCatapultProjectileTileShowTarget(null!);
        var held = zones["Tile-2-2"];
        held.OnSetTileHighlightDestinationPoint(null!, Blue);
        held.OnTileHighlightUnit(null!, true);
        held.OnResetTileHighlightDestinationPoint(null!);

        var camera = Scene.Current.Create("Camera").AddComponent<Camera>();
        (camera.FieldOfView, camera.Near, camera.Far) = (44, 2, 3000);
        camera.Transform.Rotation = Maths.Euler(40, 38, 0);
        camera.Transform.Position = target - camera.Transform.Forward * distance;
    }
}
