/*
 * Runs the real program through Played and reads the numbers out of what it prints. The start is
 * timed over several short scripted runs that share one profile folder; the battle is a single run
 * whose output gives the other figures. A pattern that no longer matches the printed text ends the
 * measurement with an exception from Played.Number.
 */
using System.Text.RegularExpressions;

namespace Bench;

/// <summary>The program itself: how soon it shows something, and what a large battle costs. Without a display a virtual screen does.</summary>
public static partial class PictureBench
{
    public static void Run()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        var script = Path.Combine(folder, "start.txt");
        File.WriteAllText(script, "wait 0.1");
        string[] start = ["--timings", "--pilot", script, "--profile", folder, "--size", Played.Upright];
        // The first start fills the cache.
        var starts = Enumerable.Range(0, 4).Select(_ => Played.Number(FirstPicture(), Played.With(start))).Skip(1).ToArray();
        // ToArray has run all four starts by now; left lazy, they would begin after their folder
        // is gone.
        Directory.Delete(folder, true);

        var battle = Played.With("--bench-world", "island-large");
        Console.WriteLine($"   {battle.Split('\n')[0].Trim()}, 81 tiles, 150 figures:");
        Measure.Report("picture: the first one after the process has started", starts.Min(), 2000);
        Measure.Report("picture: our own code in a frame", Played.Number(Own(), battle), 3);
        Measure.Report("picture: draw calls", Played.Number(Calls(), battle), 150, "");
        Measure.Report("picture: triangles", Played.Number(Triangles(), battle), 400_000, "");
        Measure.Report("picture: allocated in a frame", Played.Number(Allocated(), battle), 0, "bytes");
        Measure.Report("picture: a frame at the quality chosen for this machine", Played.Number(Frame(), battle), 50);
    }

    [GeneratedRegex(@"(\d+) ms  first picture")] private static partial Regex FirstPicture();
    [GeneratedRegex(@"own +([\d.]+) ms")] private static partial Regex Own();
    [GeneratedRegex(@"frame +([\d.]+) ms")] private static partial Regex Frame();
    [GeneratedRegex(@"(\d+) calls")] private static partial Regex Calls();
    /// <summary>
    /// The number may hold commas, which double.Parse accepts with the invariant culture: 312,000
    /// is read as 312000.
    /// </summary>
    [GeneratedRegex(@"([\d,]+) triangles")] private static partial Regex Triangles();
    [GeneratedRegex(@"(\d+) bytes a frame")] private static partial Regex Allocated();
}
