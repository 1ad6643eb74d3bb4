/*
 * Registers a gallery entry for each view of a hand-drawn island and builds its scene when that
 * entry is shown. Add passes the views to Gallery with Show as a delayed action. Show picks the
 * small or large drawing, which Parse turns into a shape, and land, ladders, buildings, figures
 * and marks are all placed from that one shape. With a Drift above zero the last chunk stands on
 * an object of its own, which a Drifting component pulls towards the island. That object must
 * exist before Populate runs, because figures on the last chunk become its children.
 */
using System.Collections.Immutable;
using System.Numerics;
using Content.Effects;
using Content.Islands;
using Content.Islands.Meshes;
using Engine;

namespace Content.Exhibits;

/// <summary>Islands in their sea, peopled as in the middle of a battle.</summary>
public static class IslandExhibits
{
    /// <summary>How an island is looked at; angles in degrees.</summary>
    public sealed record View(string Name, Vector3 Target, float Yaw, float Pitch, float Distance, float FieldOfView = 44)
    {
        public bool IsLarge { get; init; }

        /// <summary>How far off the last chunk still is.</summary>
        public float Drift { get; init; } = 48;

        /// <summary>
        /// An upper limit for Populate, which may stop short of it because it leaves some cells
        /// empty.
        /// </summary>
        public int Figures { get; init; } = 40;

        public LandLook Look { get; init; } = LandLook.Golden;
    }

    public static readonly View[] Views =
    [
        new("island", new(-5, -27, -2.5f), 38, 40, 124) { Drift = 26 },
        new("island-near", new(0, -20, -6), 38, 38, 60) { Drift = 14 },
        new("island-far", new(2, -27, 1), 38, 40, 152, 50),
        new("island-back", new(-3, -25, 2.5f), 218, 38, 128) { Drift = 30 },
        new("island-side", new(-2, -27, -3), 128, 40, 124) { Drift = 0 },
        new("island-large", new(0, -28, 0), 38, 42, 220) { IsLarge = true, Figures = 150 },
        new("island-autumn", new(-5, -27, -2.5f), 38, 40, 124) { Drift = 26, Look = LandLook.Autumn },
        new("island-frost", new(-5, -27, -2.5f), 38, 40, 124) { Drift = 26, Look = LandLook.Frost },
        new("island-dusk", new(-5, -27, -2.5f), 38, 40, 124) { Drift = 26, Look = LandLook.Dusk },
    ];

    static readonly Material Land = LandMaterial.Create("exhibit land");

    [Exhibits]
    static void Add()
    {
        foreach (var view in Views) Gallery.Add(view.Name, () => Show(view), .3f);
    }

    /// <summary>
    /// Builds everything in the current scene, so it expects an empty one.
    /// </summary>
    public static void Show(View view)
    {
        var shape = (view.IsLarge ? Large() : Small()) with { Look = view.Look };
        var around = Scene.Current.Create("Surroundings");
        shape.Surround(around);

        var land = new IslandLand(shape);
        var chunks = shape.Chunks;
        // The direction is almost of unit length (.92² + .39² is about 1), so Drift is very nearly
        // the distance in world units.
        var away = new Vector3(.92f, 0, .39f) * view.Drift;
        // While the last chunk is away only the chunks before it are joined: 2 of 3 on the small
        // island. With Drift at 0 all of them are joined and nothing arrives.
        Place(land.Joined(view.Drift > 0 ? chunks - 1 : chunks), Vector3.Zero).GetComponent<LandView>()!.Heals = true;
        var arriving = view.Drift > 0 ? Place(land.Drifting(chunks), away) : null;
        arriving?.AddComponent<Drifting>();
        foreach (var ladder in shape.Ladders) Place(BuildingModel.LadderUp(), shape.PlaceOf(ladder).Position, shape.PlaceOf(ladder).Yaw);
        for (var i = 0; i < shape.Buildings.Length; i++)
        {
            var building = shape.Buildings[i];
            // Goes by the place in the list, so reordering Buildings changes which shrines are
            // cursed. The small island has its monastery at 0, a clean shrine at 1 and a cursed
            // one at 2.
            var cursed = i % 2 == 0;
            if (building.Kind == BuildingKind.Monastery) BuildingGlow.AddToMonastery(Place(BuildingModel.Monastery(2), shape.CentreOf(building)));
            else BuildingGlow.AddToShrine(Place(BuildingModel.Shrine(cursed), shape.CentreOf(building)), cursed);
        }
        Skerries.Place(around, shape.Look, Land, shape.SeaLevel);
        Populate(shape, view.Figures, arriving?.Transform);
        PlaceMarks(shape);

        Viewpoint.Look(view.Target, view.Pitch, view.Yaw, view.Distance, view.FieldOfView);
    }

    static SceneObject Place(LitMesh model, Vector3 at, float yaw = 0)
    {
        var placed = Scene.Current.Create("Land");
        placed.Transform.LocalPosition = at;
        placed.Transform.LocalEulerAngles = new(0, yaw, 0);
        LandView.Show(placed, model, Land);
        return placed;
    }

    /// <summary>Squads on the land that has joined, enemies on what came over the sea.</summary>
    static void Populate(IslandShape shape, int count, Transform? arriving)
    {
        string[][] squads =
        [
            ["swords-hero", "swords-follower"], ["bows-hero", "bows-follower"], ["spears-hero", "spears-follower"], ["mages-hero", "mages-follower"],
        ];
        string[] raiders = ["enemy-swordsman", "enemy-archer", "enemy-shield", "enemy-wolf", "enemy-ghost", "enemy-shaman"];
        // Numbers of the land cells that no building covers. There must be at least one, as the
        // next lines divide by their count.
        var free = Enumerable.Range(0, shape.Cells.Length)
            .Where(cell => shape.Cells[cell].IsLand && !shape.Buildings.Any(building => building.Cells.Contains(cell))).ToArray();
        // Figures per cell, rounded up so that the cells suffice: 40 on the 19 free cells of the
        // small island gives 3, and 150 on the 77 of the large one gives 2.
        var each = Math.Max(1, count / free.Length + 1);
        var placed = 0;
        for (var i = 0; i < free.Length && placed < count; i++)
        {
            // Stepping by 31 scatters the figures instead of filling row after row. Each cell is
            // still met just once, as long as the count of free cells is no multiple of 31; with
            // 19 the order begins 0, 12, 5, 17.
            var cell = free[i * 31 % free.Length];
            var chunk = shape.Cells[cell].Chunk;
            // Leaves gaps among the squads on a small island. There 6 cells are passed over, and
            // the other 13 hold 39 of the 40 figures asked for.
            if (chunk == 1 && free.Length < 30 && i % 3 == 2) continue;
            for (var k = 0; k < each && placed < count; k++, placed++)
            {
                // The first on a cell of chunk 1 is the hero and the rest are followers of the
                // same squad, while raiders change from figure to figure.
                var name = chunk > 1 ? raiders[(i + k) % raiders.Length] : squads[i % squads.Length][k == 0 ? 0 : 1];
                // As a child of the arriving land a figure keeps its place on it while it drifts.
                // The position set next is therefore relative to that land.
                var figure = Scene.Current.Create(name, chunk == shape.Chunks ? arriving : null);
                // Fills a grid of three by three, 1.85 apart, from its low corner: k = 0 stands at
                // (-1.85, -1.85) from the centre, k = 1 at (0, -1.85) and k = 3 at (-1.85, 0).
                figure.Transform.LocalPosition = shape.CentreOf(cell) + new Vector3((k % 3 - 1) * 1.85f, .05f, (k / 3 % 3 - 1) * 1.85f);
                var animation = new SkeletonAnimation(Skeletons.Get(name)) { ScaleX = chunk > 1 ? -1 : 1 };
                figure.AddComponent(animation);
                // Varies the poses among the first three animations, or fewer if the skeleton has
                // fewer; it needs at least one.
                animation.SetAnimation(animation.Data.Animations[(i + k) % Math.Min(3, animation.Data.Animations.Count)].Name, true);
            }
        }
    }

    static void PlaceMarks(IslandShape shape)
    {
        // Becomes the first free cell of chunk 1 in the third column, which is cell 2 on both
        // islands. A drawing without such a cell would leave -1 here, and the dots below are
        // placed from it.
        var target = -1;
        for (var cell = 0; cell < shape.Cells.Length; cell++)
        {
            if (shape.Cells[cell] is not { IsLand: true, Chunk: 1 } || shape.Buildings.Any(building => building.Cells.Contains(cell))) continue;
            var mark = PlaceMark(Mark.Tile, shape.CentreOf(cell), 2.75f);
            if (target >= 0 || cell % shape.Width != 2) continue;
            target = cell;
            var block = new PropertyBlock();
            block.SetFloat(Mark.IsTargetCell, 1);
            block.SetColor(Mark.Color, Color.Parse("#2F6BD8"));
            mark.SetPropertyBlock(block);
        }
        var blue = new PropertyBlock();
        blue.SetColor(Mark.Color, Color.Parse("#2F6BD8"));
        // Five dots lead away to the left of the target, from 3.95 to 9.35 units off, each a
        // little farther back than the last.
        for (var i = 1; i < 6; i++) PlaceMark(Mark.Dot, shape.CentreOf(target) + new Vector3(-2.6f - i * 1.35f, 0, .3f * i), .56f).SetPropertyBlock(blue);
        var orange = new PropertyBlock();
        orange.SetColor(Mark.Color, Color.Parse("#FF7A2A"));
        // The first cell of the row before the farthest: 6 * 3 = 18 on the small island.
        PlaceMark(Mark.Landing, shape.CentreOf(shape.Width * (shape.Length - 2)), 2.9f).SetPropertyBlock(orange);
    }

    static MeshRenderer PlaceMark(Material material, Vector3 at, float half)
    {
        var placed = Scene.Current.Create("Mark");
        // Raised a little so that the mark does not lie in the same plane as the ground.
        placed.Transform.LocalPosition = at + new Vector3(0, .2f, 0);
        placed.Transform.LocalScale = new(half, 1, half);
        var renderer = placed.AddComponent<MeshRenderer>();
        (renderer.Mesh, renderer.Material, renderer.CastsShadow) = (Mark.Quad, material, false);
        return renderer;
    }

    /// <summary>
    /// Cells are numbered from the left of the nearest row, which is the last string: 13 = 2 * 6 +
    /// 1 is the second cell of the third row from the bottom. Each ladder joins two neighbouring
    /// cells whose digits differ by one, as 12 and 13 do with 0 and 1. Changing the drawing means
    /// checking these numbers too.
    /// </summary>
    internal static IslandShape Small() => Parse(
        ["332...", "222...", "011100", "011100", "0000.."],
        ["111...", "111...", "111133", "111133", "1112.."]) with
    {
        Ladders = [new(12, 13), new(13, 19), new(19, 25)],
        Buildings = [new(BuildingKind.Monastery, [20]), new(BuildingKind.Shrine, [14]), new(BuildingKind.Shrine, [3])],
    };

    /// <summary>81 tiles, all land.</summary>
    static IslandShape Large() => Parse(
        ["333322211", "333322211", "332222111", "322221110", "222211110", "221111100", "211111000", "111110000", "111100000"],
        ["111111122", "111111122", "111111122", "111111122", "111111122", "111111122", "111111133", "111111133", "111111133"]) with
    {
        Ladders = [new(9 * 2 + 5, 9 * 3 + 5), new(9 * 4 + 4, 9 * 5 + 4), new(9 * 6 + 2, 9 * 7 + 2)],
        Buildings =
        [
            new(BuildingKind.Monastery, [9 * 4 + 3]),
            new(BuildingKind.Shrine, [9 * 2 + 2]), new(BuildingKind.Shrine, [9 * 6 + 6]), new(BuildingKind.Shrine, [6]),
        ],
    };

    /// <summary>Rows from far to near: ground counted from the lowest, and chunks.</summary>
    static IslandShape Parse(string[] ground, string[] chunks)
    {
        var cells = ImmutableArray.CreateBuilder<IslandCell>();
        // Runs from the last string to the first, so that cell numbers grow away from the viewer.
        // The digit is turned round on the way: '3', the highest ground, becomes 0 and '0' becomes
        // 3.
        for (var z = ground.Length - 1; z >= 0; z--)
            for (var x = 0; x < ground[z].Length; x++)
                cells.Add(ground[z][x] == '.' ? IslandCell.Sea : new(3 - (ground[z][x] - '0'), chunks[z][x] - '0'));
        // The width comes from the first row alone, so all rows must be equally long or the cell
        // numbers shift.
        return new(ground[0].Length, ground.Length, 4, cells.ToImmutable());
    }

    /// <summary>Comes nearer as slowly as land does.</summary>
    sealed class Drifting : Component, IStep
    {
        public void Step()
        {
            // Heads for the local origin, where the land would join, at 10 units a second, and
            // stops once within 8. From 26 away it has come to about 23 when the picture is taken
            // after .3 seconds.
            if (Transform.LocalPosition.Length() > 8) Transform.LocalPosition -= Vector3.Normalize(Transform.LocalPosition) * (10 * Clock.Delta);
        }
    }
}
