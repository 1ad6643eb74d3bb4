using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;
using Engine;

namespace Bench;

/// <summary>The program as players have it, and the numbers that it prints of itself.</summary>
static partial class Played
{
    /// <summary>The narrowest picture. Most limits are set for it.</summary>
    public const string Upright = "390x844";

    /// <summary>What it says when run with these options.</summary>
    public static string With(params string[] options) => With(new Dictionary<string, string>(), options);

    /// <summary>The same with further variables in its environment.</summary>
    public static string With(IReadOnlyDictionary<string, string> variables, params string[] options)
    {
        var home = Path.GetDirectoryName(ContentFolder.Root)!;
        var start = new ProcessStartInfo(Path.Combine(home, OperatingSystem.IsWindows() ? "play.cmd" : "play"), options) { RedirectStandardOutput = true };
        foreach (var (name, value) in variables) start.Environment[name] = value;
        using var program = Process.Start(start)!;
        var said = program.StandardOutput.ReadToEnd();
        program.WaitForExit();
        return program.ExitCode == 0 ? said : throw new InvalidOperationException($"The program ended with {program.ExitCode}: {said}");
    }

    /// <summary>The timings of a script played on a new profile. They begin at its last picture.</summary>
    public static string Timed(string steps, string size)
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        var script = Path.Combine(folder, "timed.txt");
        File.WriteAllText(script, steps);
        var said = With("--timings", "--pilot", script, "--profile", folder, "--shots", folder, "--seed", "1", "--size", size);
        Directory.Delete(folder, true);
        return said;
    }

    /// <summary>Milliseconds of our own code in the longest frame of these timings.</summary>
    public static double LongestOwn(string timings) => Number(Longest(), timings);

    /// <summary>Percent of the frames of these timings that allocate for drawing.</summary>
    public static double AllocatingShare(string timings) => Number(Allocating(), timings);

    public static double Number(Regex place, string text) =>
        place.Match(text) is { Success: true } found
            ? double.Parse(found.Groups[1].Value, CultureInfo.InvariantCulture)
            : throw new FormatException($"\"{place}\" is not in: {text}");

    [GeneratedRegex(@"([\d.]+) ms  longest own")] private static partial Regex Longest();
    [GeneratedRegex(@"([\d.]+) % +of them allocate")] private static partial Regex Allocating();
}
