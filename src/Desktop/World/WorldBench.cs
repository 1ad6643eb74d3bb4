/*
 * Draws small test islands in a window of its own and prints the average cost of a frame for each
 * view. Run reads the options and, for each chosen view, lets Build fill a new scene, which it
 * then draws over and over with one shared renderer. Build takes the island from Study or Large,
 * both of which turn rows of text into cells through Parse, and places land, ladders and buildings
 * with Show before it aims the camera.
 */
using System.Collections.Immutable;
using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using Content.Islands.Meshes;
using Desktop.Shell;
using Engine;

namespace Desktop.World;

/// <summary>
/// Shows islands from several sides and prints what drawing them costs, beside the renderer's name.
/// <c>--bench-world [view …] [shots=DIR] [quality=N] [frames=N] [size=WxH]</c>
/// </summary>
static class WorldBench
{
    /// <summary>
    /// Target is the point in the middle of the picture. Drift is how far the last chunk stands off
    /// from the rest, where 0 joins it to them.
    /// </summary>
    sealed record View(string Name, string Island, Vector3 Target, float Yaw, float Pitch, float Distance, float FieldOfView = 44, float Drift = 45, int Level = 2);

    static readonly View[] Views =
    [
        new("battle", "study", new(-3.4f, -27, -3.8f), 38, 40, 116),
        new("near", "study", new(0, -20, -6), 38, 38, 60, 44, 12),
        new("far", "study", new(2, -27, 1), 38, 40, 152, 50),
        new("back", "study", new(0, -24, 0), 218, 35, 110),
        new("side", "study", new(0, -24, 0), 128, 40, 110, 44, 0),
        new("large", "large", new(0, -27, 0), 38, 42, 170),
    ];

    public static int Run(string[] args)
    {
        // Returns what follows the equals sign of the first argument that starts with the name, so
        // "frames=50" gives "50".
        string Option(string name, string otherwise) => args.FirstOrDefault(arg => arg.StartsWith(name + "="))?[(name.Length + 1)..] ?? otherwise;
        var size = Option("size", "390x844").Split('x').Select(int.Parse).ToArray();
        var frames = int.Parse(Option("frames", "20"), CultureInfo.InvariantCulture);
        using var window = new Window(size[0], size[1], "Skerryhold");
        using var renderer = new WorldRenderer();
        // An index from 0, the best step, to 7, the cheapest; one outside the table throws.
        if (Option("quality", "") is { Length: > 0 } quality) renderer.FixedQuality = WorldQuality.Steps[int.Parse(quality, CultureInfo.InvariantCulture)];
        Console.WriteLine($"{renderer.RendererName}, {size[0]} x {size[1]}");

        // Arguments without an equals sign are names of views. With none given, all views are
        // drawn.
        var chosen = args.Where(static arg => !arg.Contains('=')).ToArray();
        foreach (var view in Views)
        {
            if (chosen.Length > 0 && !chosen.Contains(view.Name)) continue;
            var watch = Stopwatch.StartNew();
            var scene = new Scene();
            Build(scene, view);
            var built = watch.Elapsed.TotalMilliseconds;
            double own = 0, whole = 0;
            long allocated = 0;
            var work = TimeSpan.Zero;
            // The three frames from -3 to -1 are drawn but not counted, which keeps the work of
            // first use out of the averages.
            for (var i = -3; i < frames; i++)
            {
                if (i == 0) (allocated, work) = (GC.GetAllocatedBytesForCurrentThread(), Process.GetCurrentProcess().TotalProcessorTime);
                watch.Restart();
                window.BeginFrame();
                // Time comes from the frame's number and not from a clock, so each run shows the
                // same moments: frame 0 at 12.3, frame 10 at 12.46.
                renderer.Draw(scene, 0, window.View.X, window.View.Y, window.View.Width, window.View.Height, 12.3f + i * .016f);
                // Waits until the driver has carried out all commands; otherwise the watch would
                // measure little more than handing them over.
                unsafe { Graphics.Gl.Finish(); }
                if (i == frames - 1 && Option("shots", "") is { Length: > 0 } shots) window.Save(Path.Combine(shots, view.Name + ".png"));
                if (i >= 0)
                {
                    own += renderer.Count.Prepared;
                    whole += watch.Elapsed.TotalMilliseconds;
                }
                window.EndFrame();
            }
            // Processor time covers all threads of the process, software rendering included, while
            // the allocated bytes are those of this thread alone.
            work = Process.GetCurrentProcess().TotalProcessorTime - work;
            allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
            Console.WriteLine($"{view.Name,-8} {renderer.Count.Calls,4} calls {renderer.Count.Triangles,8:N0} triangles  own {own / frames,6:0.000} ms  frame {whole / frames,6:0.0} ms  all cores {work.TotalMilliseconds / frames,6:0} ms  {allocated / frames} bytes a frame  built in {built:0} ms");
        }
        return 0;
    }

    static readonly Material Land = LandMaterial.Create("land");

    static void Build(Scene scene, View view)
    {
        var shape = view.Island == "large" ? Large() : Study();
        var around = scene.Create("surroundings").AddComponent<Surroundings>();
        around.SeaLevel = shape.SeaLevel;
        around.Focus = new(new(0, shape.BaseHeight + 13, 0), new(shape.Width * 3 + 2, 18, shape.Length * 3 + 2));
        var chunks = shape.Chunks;
        var land = new IslandLand(shape);
        Show(scene, view.Drift == 0 ? land.Joined(chunks) : land.Joined(chunks - 1), Vector3.Zero);
        // The direction is about 1 long, so Drift is the distance itself: 12 puts the chunk at
        // (11.04, 0, 4.68).
        if (view.Drift > 0) Show(scene, land.Drifting(chunks), new Vector3(.92f, 0, .39f) * view.Drift);
        foreach (var ladder in shape.Ladders) Show(scene, BuildingModel.LadderUp(), shape.PlaceOf(ladder).Position, shape.PlaceOf(ladder).Yaw);
        var cursed = false;
        // The assignment inside the call flips the flag for each shrine, so the first gets true
        // and the second false, and Study shows both kinds.
        foreach (var building in shape.Buildings)
            Show(scene, building.Kind == BuildingKind.Monastery ? BuildingModel.Monastery(view.Level) : BuildingModel.Shrine(cursed = !cursed), shape.CentreOf(building));

        var camera = scene.Create("camera").AddComponent<Camera>();
        var turn = Maths.Euler(view.Pitch, view.Yaw, 0);
        camera.FieldOfView = view.FieldOfView;
        camera.Transform.LocalRotation = turn;
        // Steps back from the target against the direction of view, so that changing the angles
        // circles the target at the same distance.
        camera.Transform.LocalPosition = view.Target - Vector3.Transform(Vector3.UnitZ, turn) * view.Distance;
        camera.Far = 3000;
        camera.Near = 2;
    }

    static void Show(Scene scene, LitMesh model, Vector3 at, float yaw = 0)
    {
        // Blocks until the model is complete, so that no measured frame lacks a part of the
        // island. The wait counts towards the printed building time.
        model.Finished.Wait();
        var shown = scene.Create("land");
        shown.Transform.LocalPosition = at;
        shown.Transform.LocalEulerAngles = new(0, yaw, 0);
        shown.AddComponent<MeshRenderer>().Material = Land;
        // ShoreMap draws the shores from these components, so only land gets one.
        if (model is LandModel) shown.AddComponent<Shore>();
        shown.AddComponent<LandView>().Model = model;
    }

    /// <summary>
    /// Cells are numbered row by row from the nearest, six to a row: 3 * 6 + 2 is the third cell of
    /// the fourth row. The ladders climb from level 0 to 3 through cells 12, 13, 19 and 25.
    /// </summary>
    static IslandShape Study() => Parse(
        ["33 2. . . .", "22 2. . . .", "0 1 1 1 0 0", "0 1 1 1 0 0", "0 0 0 0 . ."],
        ["1 1 1 . . .", "1 1 1 . . .", "1 1 1 1 3 3", "1 1 1 1 3 3", "1 1 1 2 . ."]) with
    {
        Ladders = [new(2 * 6, 2 * 6 + 1), new(2 * 6 + 1, 3 * 6 + 1), new(3 * 6 + 1, 4 * 6 + 1)],
        Buildings = [new(BuildingKind.Monastery, [3 * 6 + 2]), new(BuildingKind.Shrine, [2 * 6 + 2]), new(BuildingKind.Shrine, [3])],
    };

    static IslandShape Large()
    {
        var rows = new List<string>();
        var chunks = new List<string>();
        for (var z = 8; z >= 0; z--)
        {
            // Land rises towards the far left, and cells where x + z leaves 4 when divided by 5
            // lie one level lower: x = 0, z = 4 gives 12 / 4 - 1 = 2.
            rows.Add(string.Concat(Enumerable.Range(0, 9).Select(x => Math.Clamp((z + 8 - x) / 4 - (x + z) % 5 / 4, 0, 3).ToString())));
            chunks.Add(string.Concat(Enumerable.Range(0, 9).Select(x => x > 6 && z < 3 ? "3" : x > 6 ? "2" : "1")));
        }
        return Parse([.. rows], [.. chunks]);
    }

    /// <summary>Rows from far to near: levels counted from the lowest, and chunks.</summary>
    static IslandShape Parse(string[] levels, string[] chunks)
    {
        var rows = levels.Select(static row => row.Replace(" ", "")).Reverse().ToArray();
        var numbers = chunks.Select(static row => row.Replace(" ", "")).Reverse().ToArray();
        // Text counts levels up from the lowest but the cell counts down, so '0' becomes 3 and '3'
        // becomes 0. Each cell that is not a dot needs a digit at the same place in the chunks.
        var cells = rows.SelectMany((row, z) => row.Select((c, x) => c == '.' ? IslandCell.Sea : new IslandCell(3 - (c - '0'), numbers[z][x] - '0')));
        return new(rows[0].Length, rows.Length, 4, cells.ToImmutableArray());
    }
}
