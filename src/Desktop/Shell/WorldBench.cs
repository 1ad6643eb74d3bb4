/*
 * Measures what it costs to draw each chosen view and prints one line for it. Run reads the
 * options, makes one window and one renderer that serve all views, then gives each view a fresh
 * scene and loop. A view first runs through 90 frames that are not measured, then through the
 * measured ones. Times become medians, processor time and memory become averages, and the counts
 * are those left by the last frame.
 */
using System.Diagnostics;
using System.Globalization;
using Content.Exhibits;
using Content.Islands.Meshes;
using Desktop.Art;
using Desktop.Figures;
using Desktop.Graphics;
using Desktop.World;
using Engine;

namespace Desktop.Shell;

/// <summary>
/// Draws islands and prints what that costs, beside the renderer's name.
/// <c>--bench-world [view …] [shots=DIR] [quality=N] [frames=N] [size=WxH]</c>
/// </summary>
static class WorldBench
{
    public static int Run(string[] args)
    {
        // The first argument that starts with the name and "=" wins, so size=800x600 gives
        // 800x600. The default counts only where no argument matches: "shots=" gives an empty
        // text.
        string Option(string name, string otherwise) => args.FirstOrDefault(arg => arg.StartsWith(name + "="))?[(name.Length + 1)..] ?? otherwise;
        var size = Option("size", "390x844").Split('x').Select(int.Parse).ToArray();
        // Must be at least 1, since the averages divide by it and the median needs a value.
        var frames = int.Parse(Option("frames", "60"), CultureInfo.InvariantCulture);
        var shots = Option("shots", "");
        using var window = new Window((size[0], size[1]));
        using var renderer = new WorldRenderer();
        using var people = new FigurePass(PartAtlas.Load(Skeletons.Names, AtlasKind.Usual), PictureBook.Load());
        if (Option("figures", "1") == "1") renderer.Add(people);
        if (Option("quality", "") is { Length: > 0 } quality) renderer.FixedQuality = WorldQuality.Steps[int.Parse(quality, CultureInfo.InvariantCulture)];
        Console.WriteLine($"{GraphicsDriver.Name}, {size[0]} x {size[1]}");

        Content.AuthoredTemplates.Install();
        var chosen = args.Where(static arg => !arg.Contains('=')).ToArray();
        (string Name, Action Show)[] views =
        [
            .. IslandExhibits.Views.Select(static view => (view.Name, (Action)(() => IslandExhibits.Show(view)))),
            ("map", static () => MapExhibits.Show(LandLook.Golden)),
        ];
        foreach (var view in views)
        {
            if (chosen.Length > 0 && !chosen.Contains(view.Name)) continue;
            var scene = Scene.Current = new();
            var loop = new Loop(scene) { ThrowErrors = true };
            var watch = Stopwatch.StartNew();
            view.Show();
            var built = watch.Elapsed.TotalMilliseconds;
            LandView.AwaitLight(scene);
            // Medians, since other programs take their share of the machine.
            double[] own = new double[frames], whole = new double[frames];
            long allocated = 0;
            var work = TimeSpan.Zero;
            // The first frames bring everything to the graphics card, and in some more the quality for this machine is found.
            for (var i = -90; i < frames; i++)
            {
                // Both readings start just before frame 0, so the 90 frames before it stay out of
                // the averages.
                if (i == 0) (work, allocated) = (Environment.CpuUsage.TotalTime, GC.GetAllocatedBytesForCurrentThread());
                watch.Restart();
                loop.RunFrame(1f / 60);
                var moved = watch.Elapsed.TotalMilliseconds;
                window.BeginFrame();
                renderer.Draw(scene, window.View.X, window.BottomOfView, window.View.Width, window.View.Height);
                // Waits until the graphics card has carried out all commands, so the time read
                // next includes its work.
                unsafe { Gl.Finish(); }
                if (i >= 0) (own[i], whole[i]) = (moved + renderer.Count.Prepared, watch.Elapsed.TotalMilliseconds);
                if (i == frames - 1)
                {
                    // Read before the picture is saved, or the memory and work of saving would
                    // count as the frame's.
                    allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
                    work = Environment.CpuUsage.TotalTime - work;
                    if (shots.Length > 0) window.Save(Path.Combine(shots, view.Name + ".png"));
                }
                window.EndFrame();
                renderer.Judge((float)watch.Elapsed.TotalMilliseconds, pace: 1);
            }
            var count = renderer.Count;
            // Processor time is summed over all threads of the process and may exceed the frame
            // time, while the bytes are those of this thread alone.
            Console.WriteLine($"{view.Name,-13}{count.Calls,4} calls {count.Triangles,8:N0} triangles  own {Median(own),6:0.000} ms  " +
                $"frame {Median(whole),6:0.0} ms  drawing {count.Drawn,6:0.0} ms  all cores {work.TotalMilliseconds / frames,5:0} ms  " +
                $"{allocated / frames,5} bytes a frame  shown after {built:0} ms");
        }
        return 0;

        // With an even count this is the upper of the two middle values: of 60 sorted values, the
        // one at index 30.
        static double Median(double[] values) => values.Order().ElementAt(values.Length / 2);
    }
}
