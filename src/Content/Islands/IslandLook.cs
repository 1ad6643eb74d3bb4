using System.Numerics;
using Content.Effects;
using Content.Islands.Meshes;
using Engine;
using Game.Runtime.IslandPackage;
using static Game.Runtime.Core.GlobalConstants;

namespace Content.Islands;

/// <summary>What is seen of a battle's island. Its land takes time to grow and is kept for the next battle on it.</summary>
sealed class IslandLook
{
    const float MarkHeight = .2f;

    /// <summary>The monastery's shapes at its three levels in battle.</summary>
    static readonly int[] MonasteryLevels = [0, 2, 3];

    static readonly Material Buildings = LandMaterial.Create("battle buildings");
    static readonly Material Ground = LandMaterial.Create("battle ground");
    static IslandLook? last;

    readonly string name;
    readonly IslandShape shape;
    readonly IslandLand land;
    readonly LitMesh[] first;

    IslandLook(IslandMapData data, IslandBiomeConfig biome)
    {
        name = data.name;
        // The sea lies below the lowest ground that is there, however many levels the map could have.
        shape = IslandShape.From(new IslandMap(data, 1, WorldData.BlockScale), LandLook.Get(biome.look));
        land = new(shape);
        // What is seen when the battle begins.
        first =
        [
            land.Joined(1), .. Enumerable.Range(2, shape.Chunks - 1).Select(land.Drifting),
            BuildingModel.Monastery(MonasteryLevels[0]), BuildingModel.Shrine(false), BuildingModel.Shrine(true), BuildingModel.LadderUp(),
            .. Skerries.Of(shape.Look),
        ];
    }

    /// <summary>Where growth is blocking, asking waits until it is true.</summary>
    public bool IsGrown => first.All(static model => LandGrowth.Mode == LandGrowthMode.Blocking ? model.Mesh != null : model.IsGrown);

    public static IslandLook Of(IslandMapData data, IslandBiomeConfig biome)
    {
        if (last?.name == data.name && last.shape.Look.Name == biome.look) return last;
        // Otherwise every stage that a player only looks into would stay in memory until its light is measured.
        last?.land.Abandon();
        return last = new(data, biome);
    }

    public void Surround(SceneObject root)
    {
        shape.Surround(root);
        Skerries.Place(root, shape.Look, Ground, shape.SeaLevel);
    }

    /// <summary>A chunk as it sails in.</summary>
    public Renderer ShowChunk(SceneObject on, int chunk)
    {
        DriftingShore.Add(on, land.Drifting(chunk));
        return LandView.Show(on, land.Drifting(chunk), Ground, hasShore: false);
    }

    /// <summary>The island once a chunk has joined, hidden until then.</summary>
    public Renderer ShowIsland(SceneObject on, int lastChunk)
    {
        var renderer = LandView.Show(on, land.Joined(lastChunk), Ground);
        renderer.Enabled = false;
        on.GetComponent<LandView>()!.Heals = lastChunk > 1;
        return renderer;
    }

    public Renderer ShowLadder(SceneObject on)
    {
        on.AddComponent<Unfolding>();
        return LandView.Show(on, BuildingModel.LadderUp(), Buildings);
    }

    public Renderer[] ShowMonastery(SceneObject parent) =>
    [
        .. MonasteryLevels.Select((shape, level) =>
        {
            var model = new SceneObject($"Level {level}", parent.Transform);
            model.SetActive(level == 0);
            BuildingGlow.AddToMonastery(model);
            if (level > 0) BuildingEffects.AddLevelUp(model, parent.Transform.LocalScale.Y);
            return LandView.Show(model, BuildingModel.Monastery(shape), Buildings);
        }),
    ];

    public SceneObject ShowRuin(SceneObject parent, Vector3 scale)
    {
        var ruin = new SceneObject("Ruin", parent.Transform) { Transform = { LocalScale = scale } };
        ruin.SetActive(false);
        BuildingGlow.AddToRuin(ruin);
        LandView.Show(ruin, BuildingModel.Ruin(), Buildings);
        return ruin;
    }

    public Renderer[] ShowShrine(SceneObject normal, SceneObject infected)
    {
        BuildingGlow.AddToShrine(normal, cursed: false);
        BuildingGlow.AddToShrine(infected, cursed: true);
        return [LandView.Show(normal, BuildingModel.Shrine(false), Buildings), LandView.Show(infected, BuildingModel.Shrine(true), Buildings)];
    }

    public static Renderer ShowMark(SceneObject parent, Rect place)
    {
        var mark = new SceneObject("Mark", parent.Transform);
        mark.Transform.LocalPosition = new(place.Center.X, MarkHeight, place.Center.Y);
        mark.Transform.LocalScale = new(place.Width / 2, 1, place.Height / 2);
        return mark.AddComponent(new MeshRenderer { Mesh = Mark.Quad, Material = Mark.Tile, CastsShadow = false });
    }

    /// <summary>A ladder grows up the wall when it is put up.</summary>
    sealed class Unfolding : Component
    {
        protected override void OnEnabled()
        {
            Transform.LocalScale = new(1, .05f, 1);
            Transform.Scale(Vector3.One, .45f).Ease(Ease.BackOut);
        }
    }
}
