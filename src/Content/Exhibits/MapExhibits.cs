/*
 * Shows the map's gear with an island at each of its points, once for each land look. Show creates
 * the gear's entity in the shared meta context, colours its surroundings, and has Place build an
 * island from a configured drawing and enter it in the same context. The event systems are made
 * before these changes and executed after them, so that the views hear of the changes before the
 * picture is taken.
 */
using Content.Islands.Meshes;
using Content.Map;
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Features.MetaFeatures.IslandsGearFeature;
using Game.Runtime.IslandPackage;

namespace Content.Exhibits;

/// <summary>The map between battles in each biome, with all five slots taken and the islands to the right still locked.</summary>
public static class MapExhibits
{
    [Exhibits]
    static void Add()
    {
        foreach (var name in LandLook.Names) Gallery.Add($"map-{name}", () => Show(LandLook.Get(name)), 1.2f);
    }

    public static void Show(LandLook look)
    {
        var contexts = Contexts.sharedInstance;
        var events = new MetaEventSystems(contexts);
        var gear = MapScene.Template.Instantiate();
        var entity = gear.Ctor(contexts.meta);
        gear.OnIslandsGearEnableStateEvent(entity);
        var materials = BiomeMaterials.Of(look);
        foreach (var environment in contexts.meta.AllOf(MetaMatcher.IslandsGearIslandBiomeLight))
            environment.TakeHeavenColors(materials.SkyMaterial, materials.CloudMaterial, materials.Light);

        // Stages of all provinces in the order of the configuration. At least one is needed, for
        // the slots and for the camera.
        var drawings = RootConfig.Instance.islandsBundleConfig.provinces
            .SelectMany(static province => province.islandData).SelectMany(static island => island.islandStages)
            .Select(static stage => stage.islandMapData).ToArray();
        var front = gear.Points.Length / 2;
        foreach (var (slot, point) in gear.Points.Index())
        {
            // Gives the first drawing to the middle slot and counts on to the right, then round
            // from the left: of five slots, 2 takes drawing 0, 3 takes 1, 4 takes 2, 0 takes 3 and
            // 1 takes 4. The second remainder repeats drawings when there are fewer than slots.
            var drawing = drawings[(slot + gear.Points.Length - front) % gear.Points.Length % drawings.Length];
            Place(gear, drawing, look, point.Transform).ReplaceIslandsGearIslandLevelUpdateRenderer(slot <= front);
        }

        var camera = gear.CameraRig.OwnCamera;
        camera.Enabled = true;
        // Backs off far enough for the width of the first drawing, which is the one in the middle
        // slot.
        camera.Transform.LocalPosition = new(0, 0, -gear.CameraRig.Config.DistanceFor((drawings[0].width - 1) * IslandShape.CellSize));
        events.Execute();
    }

    static MetaEntity Place(IslandsGearView gear, IslandMapData drawing, LandLook look, Transform point)
    {
        var island = MapIsland.Build(drawing, look);
        island.Transform.LocalPosition = point.Position;
        island.Transform.LocalRotation = point.Rotation;
        Scene.Current.Place(island.SceneObject, gear.IslandsContent);
        // The configuration goes in before the entity is made; the caller needs the entity to set
        // its state.
        return island.Inject(gear.Config).Ctor(Contexts.sharedInstance.meta);
    }
}
