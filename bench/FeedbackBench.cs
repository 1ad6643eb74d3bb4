using System.Text.RegularExpressions;

namespace Bench;

/// <summary>A large fight with all its effects and sounds: without a window, and as the real program draws it.</summary>
public static partial class FeedbackBench
{
    const string Start = """
        won 1
        restart
        wait 3

        """;

    /// <summary>Four squads against a hundred enemies of all kinds, with a tap and a swipe over it. The measuring begins at the picture.</summary>
    const string Fight = """
        battle field
        gone LoadingGame
        squad swords 3 Tile-2-2
        squad spears 3 Tile-4-2
        squad bows 3 Tile-2-4
        squad mages 3 Tile-4-4
        enemies sword*20+bow*10+shield*6+slime*6+wolf*6+golem*2 Tile-2-1
        enemies sword*20+bow*10+shield*6+slime*6+wolf*4+shaman*2+necromancer*2 Tile-4-1
        wait 0.1
        shot begin
        tap 40 200
        drag 100 200 140 200 0.2
        wait 6

        """;

    public static void Run()
    {
        var (frame, garbage) = BattleBench.Fight(squads: 4, hordesEach: 1, showsEffects: true);
        Measure.Report("feedback: a frame of the largest fight with its effects", frame, 1.5);
        // A pool keeps 30 idle effects. This fight, far larger than any of the campaign, shows more hits and healings than that at once.
        Console.WriteLine($"   {garbage:0} bytes a frame for effects beyond their pools");
        garbage = BattleBench.Fight(squads: 2, hordesEach: 1, showsEffects: true).Garbage;
        Measure.Report("feedback: garbage of a frame against 60 enemies", garbage, 0.5, "bytes");

        // In a first fight every effect is shown for the first time. A dense screen needs larger pictures.
        foreach (var size in (string[])["390x844", "780x1688"])
            Measure.Report($"feedback: own code in a first fight's longest frame, {size}", Played.LongestOwn(Played.Timed(Start + Fight, size)), 16);

        var said = Played.Timed(Start + Fight + Fight, "390x844");
        Measure.Report("feedback: own code in a drawn frame of a second fight", Played.Number(Own(), said), 3);
        Measure.Report("feedback: the whole of such a frame", Played.Number(Whole(), said), 50);
        Measure.Report("feedback: draw calls in that fight", Played.Number(Calls(), said), 150, "");
        Measure.Report("feedback: its frames that allocate for drawing", Played.AllocatingShare(said), 0, "%");
    }

    [GeneratedRegex(@"([\d.]+) ms  typical own")] private static partial Regex Own();
    [GeneratedRegex(@"([\d.]+) ms  typical whole")] private static partial Regex Whole();
    [GeneratedRegex(@"(\d+) draw calls")] private static partial Regex Calls();
}
