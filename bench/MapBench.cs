using System.Text.RegularExpressions;
using Content.Islands;
using Game.Runtime.Configs;
using Playtest;

namespace Bench;

/// <summary>The main screen with five islands: at rest, on the way to islands never seen before, and how soon a returning player has it.</summary>
public static partial class MapBench
{
    const int Islands = 5;

    /// <summary>The start waits this long for its loading screen; a script does not spend that time.</summary>
    const double LoadingScreenMilliseconds = 1000;

    public static void Run()
    {
        MeasureRules();
        var drawn = Played.With("--bench-world", "map");
        Measure.Report("map: our own code for drawing a frame", Played.Number(Own(), drawn), 2);
        Measure.Report("map: a frame at the quality chosen for this machine", Played.Number(Frame(), drawn), 50);
        Measure.Report("map: in sight after a returning player's start", MeasureStart(), 4000);
    }

    static void MeasureRules()
    {
        using var game = new HeadlessGame(Profiles.AfterStages(1), isWatched: false);
        LandGrowth.Mode = LandGrowthMode.Background;
        var campaign = RootConfig.Instance.islandsBundleConfig;
        var authored = campaign.provinces.SelectMany(static province => province.islandData).ToArray();
        campaign.provinces[0].islandData = [.. Enumerable.Range(0, Islands).Select(island => authored[island % authored.Length])];
        game.UntilMainScreen().Run(2);

        var longest = 0.0;
        for (var move = 1; move < Islands; move++)
        {
            game.Contexts.ui.AllOf(UiMatcher.IslandsMenu).First!.isRequestSetIslandMenuNextIsland = true;
            for (var frame = 0; frame < 90; frame++) longest = Math.Max(longest, Measure.ThreadMilliseconds(() => game.Frames()));
        }
        Measure.Report("map: the longest frame of four first moves, without drawing", longest, 14);
        Measure.Report("map: a frame at rest, without drawing", Measure.Typical(() => game.Frames(), 500), 1);
        Measure.Report("map: allocated in a frame at rest", Measure.Garbage(() => game.Frames(), 500), 0.5, "bytes");
    }

    /// <summary>The whole life of a program that ends with its first picture of the map. The first run fills profile and cache.</summary>
    static double MeasureStart()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        try
        {
            Play("won 1\nrestart\nuntil IslandsMenu\nshot map");
            return Enumerable.Range(0, 3).Min(_ => Measure.Milliseconds(() => Play("until IslandsMenu\nshot map"))) + LoadingScreenMilliseconds;
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }

        void Play(string steps)
        {
            var script = Path.Combine(folder, "start.txt");
            File.WriteAllText(script, steps);
            Played.With("--pilot", script, "--profile", folder, "--shots", folder, "--size", Played.Upright);
        }
    }

    [GeneratedRegex(@"own +([\d.]+) ms")] private static partial Regex Own();
    [GeneratedRegex(@"frame +([\d.]+) ms")] private static partial Regex Frame();
}
