using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;
using Engine;

namespace Bench;

/// <summary>The program itself: how soon it shows something, and what a large battle costs. Without a display a virtual screen does.</summary>
public static partial class PictureBench
{
    public static void Run()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        var script = Path.Combine(folder, "start.txt");
        File.WriteAllText(script, "wait 0.1");
        // The first start fills the cache.
        var starts = Enumerable.Range(0, 4).Select(_ => Number(FirstPicture(), Play("--timings", "--pilot", script, "--profile", folder))).Skip(1).ToArray();
        Directory.Delete(folder, true);

        var battle = Play("--bench-world", "island-large");
        Console.WriteLine($"   {battle.Split('\n')[0].Trim()}, 81 tiles, 150 figures:");
        Measure.Report("picture: the first one after the process has started", starts.Min(), 2000);
        Measure.Report("picture: our own code in a frame", Number(Own(), battle), 3);
        Measure.Report("picture: draw calls", Number(Calls(), battle), 150, "");
        Measure.Report("picture: triangles", Number(Triangles(), battle), 400_000, "");
        Measure.Report("picture: allocated in a frame", Number(Allocated(), battle), 0, "bytes");
        Measure.Report("picture: a frame at the quality chosen for this machine", Number(Frame(), battle), 50);
    }

    static string Play(params string[] options)
    {
        var home = Path.GetDirectoryName(ContentFolder.Root)!;
        var start = new ProcessStartInfo(Path.Combine(home, OperatingSystem.IsWindows() ? "play.cmd" : "play"), options) { RedirectStandardOutput = true };
        using var program = Process.Start(start)!;
        var said = program.StandardOutput.ReadToEnd();
        program.WaitForExit();
        return program.ExitCode == 0 ? said : throw new InvalidOperationException($"The program ended with {program.ExitCode}: {said}");
    }

    static double Number(Regex place, string text) =>
        place.Match(text) is { Success: true } found
            ? double.Parse(found.Groups[1].Value, CultureInfo.InvariantCulture)
            : throw new FormatException($"\"{place}\" is not in: {text}");

    [GeneratedRegex(@"(\d+) ms  first picture")] private static partial Regex FirstPicture();
    [GeneratedRegex(@"own +([\d.]+) ms")] private static partial Regex Own();
    [GeneratedRegex(@"frame +([\d.]+) ms")] private static partial Regex Frame();
    [GeneratedRegex(@"(\d+) calls")] private static partial Regex Calls();
    [GeneratedRegex(@"([\d,]+) triangles")] private static partial Regex Triangles();
    [GeneratedRegex(@"(\d+) bytes a frame")] private static partial Regex Allocated();
}
