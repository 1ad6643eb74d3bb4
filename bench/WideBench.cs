using System.Text.RegularExpressions;
using Engine;
using Playtest;

namespace Bench;

/// <summary>The real program in a window of 1600 x 900: what a frame costs our own code, and that drawing it allocates nothing.</summary>
public static partial class WideBench
{
    /// <summary>A fight like one that has been fought before, with the mana at its limit: nothing appears that was never drawn.</summary>
    const string SteadyBattle = """
        won 3
        restart
        wait 3
        battle landfall/meadow
        squad swords 3 Tile-2-2
        squad swords 3 Tile-2-3
        squad spears 3 Tile-3-2
        enemies golem*3 Tile-2-2
        wait 60
        enemies golem*3 Tile-2-2
        wait 4
        shot fight
        wait 6
        """;

    static readonly (string Place, string Steps)[] Places =
    [
        ("a steady battle", SteadyBattle),
        ("the map", $"{StoreBench.AtMap}wait 1\nshot rest\nwait 4"),
        ("the store while it scrolls", StoreBench.Scrolling),
    ];

    public static void Run()
    {
        using (var game = HeadlessGame.AtMainScreen(Profiles.AfterStages(3), isWatched: false).Run(3))
            Measure.Report("wide: a frame in which the window takes another shape", Measure.Typical(() => Resize(game)), 16);
        foreach (var (place, steps) in Places)
        {
            var timings = Played.Timed(steps, "1600x900");
            Measure.Report($"wide: our own code in a frame of {place}", Played.Number(Typical(), timings), 3);
            Measure.Report($"wide: frames of {place} that allocate for drawing", Played.AllocatingShare(timings), 0, "%");
        }
    }

    static void Resize(HeadlessGame game)
    {
        Screen.Width = Screen.Width > Screen.Height ? Screen.NarrowWidth : 1500;
        game.Frames();
    }

    [GeneratedRegex(@"([\d.]+) ms  typical own")] private static partial Regex Typical();
}
