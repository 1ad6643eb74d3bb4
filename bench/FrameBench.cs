using Playtest;

namespace Bench;

/// <summary>The whole game without a window: what a frame costs when nothing happens, and that it allocates nothing.</summary>
public static class FrameBench
{
    const int Frames = 1000;

    public static void Run()
    {
        using var game = HeadlessGame.AtMainScreen(isWatched: false);
        Report(game, "main screen");
        Report(game.StartStage("proving"), "after an empty battle");
    }

    static void Report(HeadlessGame game, string where)
    {
        // Land drifts in and screens fade; later frames are steady.
        game.Run(30);
        Measure.Report($"frame: everything but drawing, {where}", Measure.Typical(() => game.Frames(), Frames), 1);
        Measure.Report($"frame: allocation, {where}", Measure.Garbage(() => game.Frames(), Frames), 0.5, "bytes");
    }
}
