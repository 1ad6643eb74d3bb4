using System.Text.RegularExpressions;

namespace Bench;

/// <summary>A large fight with all its effects and sounds: without a window, and as the real program draws it.</summary>
public static partial class FeedbackBench
{
    /// <summary>Four squads against a hundred enemies of all kinds. Every effect that it shows is shown for the first time.</summary>
    const string Fight = """
        won 1
        restart
        wait 3
        battle field
        squad swords 3 Tile-2-2
        squad spears 3 Tile-4-2
        squad bows 3 Tile-2-4
        squad mages 3 Tile-4-4
        enemies sword*20+bow*10+shield*6+slime*6+wolf*6+golem*2 Tile-2-1
        enemies sword*20+bow*10+shield*6+slime*6+wolf*4+shaman*2+necromancer*2 Tile-4-1
        wait 0.1
        shot begin
        wait 6
        """;

    public static void Run()
    {
        var (frame, garbage) = BattleBench.Fight(squads: 4, hordesEach: 1, showsEffects: true);
        Measure.Report("feedback: a frame of the largest fight with its effects", frame, 1.5);
        Measure.Report("feedback: garbage of such a frame", garbage, 0.5, "bytes");

        var folder = Directory.CreateTempSubdirectory().FullName;
        var script = Path.Combine(folder, "fight.txt");
        File.WriteAllText(script, Fight);
        var said = Played.With("--timings", "--pilot", script, "--profile", folder, "--shots", folder, "--seed", "1");
        Directory.Delete(folder, true);
        Measure.Report("feedback: the longest frame of rules and effects in a first fight", Played.Number(Longest(), said), 16);
        Measure.Report("feedback: draw calls in that fight", Played.Number(Calls(), said), 150, "");
    }

    [GeneratedRegex(@"([\d.]+) ms  longest")] private static partial Regex Longest();
    [GeneratedRegex(@"(\d+) draw calls")] private static partial Regex Calls();
}
