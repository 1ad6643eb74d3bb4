using System.Numerics;
using Content.Islands;
using Content.Islands.Meshes;
using Engine;
using Game.Runtime.Features.GameFeatures.BuildingFeature;
using Game.Runtime.Features.GameFeatures.IslandFeature;
using Game.Runtime.Features.MetaFeatures.IslandsGearFeature;
using Game.Runtime.IslandPackage;
using static Game.Runtime.Core.GlobalConstants;

namespace Content.Map;

/// <summary>Puts an island of the map together from a stage's drawing: in one piece, at peace, with its monastery at full height.</summary>
sealed class MapIsland
{
    const int FullMonastery = 3;
    const float MonasteryScale = 1.6f, ShrineScale = 1.2f;

    readonly IslandShape shape;
    readonly BiomeMaterials materials;
    readonly SceneObject root, ground;
    readonly List<SceneObject> lights = [];

    MapIsland(IslandMapData data, LandLook look)
    {
        shape = IslandShape.From(new IslandMap(data, 1, WorldData.BlockScale), look).Settled();
        materials = BiomeMaterials.Of(look);
        root = new(data.name);
        ground = new("Ground", root.Transform);
        ground.AddComponent(new Spreading(MapScene.SeaLevel - shape.SeaLevel));
    }

    /// <summary>The land grows in the background from here on, while a loading or victory screen still covers the map.</summary>
    public static MetaIslandView Build(IslandMapData data, LandLook look) => new MapIsland(data, look).Build();

    MetaIslandView Build()
    {
        var land = Show(new("Land", ground.Transform), () => new IslandLand(shape).Joined(1), materials.IslandMaterial);
        if (land.GetComponent<LandView>() is { } view) view.Distant = LandModel.Coarse(shape);
        BuildingView[] buildings = [.. shape.Buildings.Select(BuildBuilding)];
        LadderView[] ladders = [.. shape.Ladders.Select(BuildLadder)];
        var banners = new SceneObject("Banners", ground.Transform);
        banners.AddComponent<NearerToCamera>();
        return root.AddComponent(new MetaIslandView
        {
            BannersContent = banners.Transform,
            Buildings = buildings,
            Ladders = ladders,
            Lights = [.. lights],
            Renderers = [land],
            ModuleRenderers = [land],
            BuildingRenderers = [.. buildings.SelectMany(static building => building._renderers), .. ladders.SelectMany(static ladder => ladder._renderers)],
        });
    }

    BuildingView BuildBuilding(BuildingPlace place)
    {
        var isMonastery = place.Kind == BuildingKind.Monastery;
        var placed = new SceneObject("Building", ground.Transform);
        var light = new SceneObject("Light", placed.Transform);
        placed.Transform.LocalPosition = shape.CentreOf(place);
        placed.Transform.LocalScale = new(isMonastery ? MonasteryScale * MathF.Sqrt(MathF.Sqrt(place.Cells.Length)) : ShrineScale);
        if (isMonastery) BuildingGlow.AddToMonastery(light);
        else BuildingGlow.AddToShrine(light, cursed: false);
        lights.Add(light);

        BuildingView view = isMonastery ? new MonasteryView() : new ShrineView();
        view._renderers = [Show(placed, () => isMonastery ? BuildingModel.Monastery(FullMonastery) : BuildingModel.Shrine(false), materials.BuildingMaterial)];
        return placed.AddComponent(view);
    }

    LadderView BuildLadder(LadderPlace place)
    {
        var (position, yaw) = shape.PlaceOf(place);
        var placed = new SceneObject("Ladder", ground.Transform);
        placed.Transform.LocalPosition = position;
        placed.Transform.LocalEulerAngles = new(0, yaw, 0);
        return placed.AddComponent(new LadderView { _renderers = [Show(placed, BuildingModel.LadderUp, materials.BuildingMaterial)] });
    }

    static Renderer Show(SceneObject on, Func<LitMesh> model, Material material) =>
        LandGrowth.Mode == LandGrowthMode.None ? on.AddComponent(new MeshRenderer { Material = material }) : LandView.Show(on, model(), material);

    /// <summary>Lifts the ground to the sea, and in a wide window sets it farther aside the farther its island lies behind the one in front.</summary>
    sealed class Spreading(float height) : Component, ILateStep
    {
        /// <summary>So far behind, and in a window so much wider than the narrowest one, an island stands twice as far aside.</summary>
        const float Behind = 130, Width = 1110;

        public void LateStep()
        {
            var island = Transform.Parent!.Position;
            var share = Maths.Clamp01(Vector3.Dot(island, MapScene.Beyond) / Behind) * (Screen.Width - Screen.NarrowWidth) / Width;
            Transform.Position = island + Vector3.UnitY * height + MapScene.Right * (Vector3.Dot(island, MapScene.Right) * share);
        }

        protected override void OnCreated() => Transform.LocalPosition = new(0, height, 0);
    }

    /// <summary>
    /// Shrinks its children towards the camera. They look as large and stand on the same tiles as before, but no cliff, tree or
    /// tower of their island can hide them.
    /// </summary>
    sealed class NearerToCamera : Component, ILateStep
    {
        const float Share = .3f;

        public void LateStep()
        {
            if (IslandsGearCameraRigView.Camera is not { } camera) return;
            Transform.LocalScale = new(1 - Share);
            Transform.Position = Vector3.Lerp(Transform.Parent!.Position, camera.Transform.Position, Share);
        }
    }
}
