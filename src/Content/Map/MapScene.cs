using System.Numerics;
using Content.Islands.Meshes;
using Engine;
using Engine.Sound;
using Game.Runtime.Features.MetaFeatures.IslandsGearFeature;

namespace Content.Map;

/// <summary>The island map without its islands: the five points, the camera, the sea and the sky.</summary>
public static class MapScene
{
    /// <summary>Every island is lifted or lowered to stand in this sea.</summary>
    internal const float SeaLevel = -13;

    const float Pitch = 18, Yaw = 24, FieldOfView = 66, WideLens = 1.2f, LookHeight = -.5f;

    /// <summary>
    /// How much lower the camera looks in a wide window, so that the island, which is larger there, stands clear of the controls at
    /// its foot.
    /// </summary>
    const float WideLift = 6;

    /// <summary>As the camera sees the map.</summary>
    internal static readonly Vector3 Right = Vector3.Transform(Vector3.UnitX, Maths.Euler(0, Yaw, 0));
    internal static readonly Vector3 Beyond = Vector3.Transform(Vector3.UnitZ, Maths.Euler(0, Yaw, 0));

    public static readonly Template<IslandsGearView> Template = new("IslandMap", Build);

    /// <summary>To the right of the front slot and beyond it, as the camera sees it, and how an island is turned there.</summary>
    static readonly (float Right, float Beyond, float Yaw)[] Slots = [(-50, 420, 20), (-56, 130, 30), (0, 0, 0), (56, 130, -10), (40, 420, 10)];

    static IslandsGearView Build()
    {
        var root = new SceneObject("IslandMap");
        var points = new SceneObject("Points", root.Transform);
        var content = new SceneObject("Islands", root.Transform);
        content.SetActive(false);
        return root.AddComponent(new IslandsGearView
        {
            Config = Assets.Current.Load<IslandsGearConfig>(IslandsGearConfig.AssetName),
            CameraRig = BuildCamera(root),
            IslandsContent = content.Transform,
            BannersTemplate = StageBanner.Template,
            Points = [.. Slots.Select(slot => BuildPoint(points, slot.Right, slot.Beyond, slot.Yaw))],
            Environments = [BuildEnvironment(content)],
            IslandTemplateOf = static (map, biome) => new(map.name, () => MapIsland.Build(map, LandLook.Get(biome.look))),
            MaterialsOf = static biome => BiomeMaterials.Of(LandLook.Get(biome.look)),
        });
    }

    static IslandsGearPointView BuildPoint(SceneObject parent, float right, float beyond, float yaw)
    {
        var point = new SceneObject("Point", parent.Transform);
        point.Transform.LocalPosition = right * Right + beyond * Beyond;
        point.Transform.LocalEulerAngles = new(0, yaw, 0);
        return point.AddComponent<IslandsGearPointView>();
    }

    static IslandsGearCameraRigView BuildCamera(SceneObject parent)
    {
        var config = Assets.Current.Load<IslandsGearCameraRigConfig>(IslandsGearCameraRigConfig.AssetName);
        var pivot = new SceneObject("MapCameraRig", parent.Transform);
        pivot.AddComponent<Lifting>();
        pivot.Transform.LocalEulerAngles = new(Pitch, Yaw, 0);
        var camera = new SceneObject("MapCamera", pivot.Transform).AddComponent(
            new Camera { Enabled = false, FieldOfView = FieldOfView, WideLens = WideLens, Near = 2, Far = 3000, CullingMask = 1 << Layers.Default });
        camera.Transform.LocalPosition = new(0, 0, -config.maxCameraDistance);
        pivot.AddComponent(new AudioListener(camera));
        return pivot.AddComponent(new IslandsGearCameraRigView { OwnCamera = camera, Config = config });
    }

    sealed class Lifting : Component, IFollowWindow
    {
        public void FollowWindow() => Transform.LocalPosition = new(0, LookHeight - WideLift * Screen.Wideness, 0);

        protected override void OnCreated() => FollowWindow();
    }

    /// <summary>It hangs among the islands, so that it is out of the way while a battle has surroundings of its own.</summary>
    static IslandEnvironmentView BuildEnvironment(SceneObject parent)
    {
        var materials = BiomeMaterials.Of(LandLook.Golden);
        var environment = new SceneObject("Environment", parent.Transform);
        var sky = new SceneObject("Sky", environment.Transform).AddComponent(new MeshRenderer { Material = materials.SkyMaterial });
        var clouds = new SceneObject("Clouds", environment.Transform).AddComponent(new MeshRenderer { Material = materials.CloudMaterial });
        var surroundings = environment.AddComponent(new Surroundings
        {
            Light = materials.Light,
            SeaLevel = SeaLevel,
            Focus = new(new(0, SeaLevel + 17, 0), new(26, 22, 26)),
            Sky = sky,
            Clouds = clouds,
        });
        return environment.AddComponent(new IslandEnvironmentView { SkyRenderers = [sky], CloudRenderers = [clouds], Surroundings = surroundings });
    }
}
