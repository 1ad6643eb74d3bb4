using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;
using Engine;

namespace Bench;

/// <summary>The program as players have it, and the numbers that it prints of itself.</summary>
static class Played
{
    /// <summary>What it says when run with these options.</summary>
    public static string With(params string[] options)
    {
        var home = Path.GetDirectoryName(ContentFolder.Root)!;
        var start = new ProcessStartInfo(Path.Combine(home, OperatingSystem.IsWindows() ? "play.cmd" : "play"), options) { RedirectStandardOutput = true };
        using var program = Process.Start(start)!;
        var said = program.StandardOutput.ReadToEnd();
        program.WaitForExit();
        return program.ExitCode == 0 ? said : throw new InvalidOperationException($"The program ended with {program.ExitCode}: {said}");
    }

    public static double Number(Regex place, string text) =>
        place.Match(text) is { Success: true } found
            ? double.Parse(found.Groups[1].Value, CultureInfo.InvariantCulture)
            : throw new FormatException($"\"{place}\" is not in: {text}");
}
