using System.Diagnostics;
using Content.Islands.Meshes;
using Engine;

namespace Bench;

/// <summary>An island of 81 tiles, from its grid to what the graphics card gets, with an empty cache and a full one.</summary>
public static class LandBench
{
    public static void Run()
    {
        var before = DerivedCache.Folder;
        DerivedCache.Folder = Directory.CreateTempSubdirectory().FullName;
        try
        {
            IslandCell Cell(int i) => new(3 - Math.Clamp((i / 9 + 8 - i % 9) / 5, 0, 3), i % 9 > 6 ? 2 : 1);
            var shape = new IslandShape(9, 9, 4, [.. Enumerable.Range(0, 81).Select(Cell)]);
            Grow(shape with { Seed = 1 });
            var shown = 0.0;
            // Three pieces are lit: the land at first, what joins it, and both in one. Eight processors share the work.
            var work = Measure.ProcessorMilliseconds(() => shown = Grow(shape));
            Measure.Report("land: 81 tiles shown at first", shown, 1000);
            Measure.Report("land: all of it in full light, processor time", work, 24000);
            Measure.Report("land: 81 tiles again, light kept", Grow(shape), 500);
        }
        finally
        {
            Directory.Delete(DerivedCache.Folder, true);
            DerivedCache.Folder = before;
        }
    }

    static double Grow(IslandShape shape)
    {
        var watch = Stopwatch.StartNew();
        var land = new IslandLand(shape);
        _ = (land.Joined(1).Mesh, land.Drifting(2).Mesh);
        var shown = watch.Elapsed.TotalMilliseconds;
        Task.WaitAll(land.Joined(1).Finished, land.Drifting(2).Finished, land.Joined(2).Finished);
        return shown;
    }
}
