using Engine;
using Playtest;

namespace Bench;

/// <summary>Store and barracks in the running game: without a window, and as the real program draws them.</summary>
public static class StoreBench
{
    /// <summary>The measuring begins at the picture.</summary>
    internal const string AtMap = """
        won 3
        restart
        until Navigation
        gone LoadingApp
        wait 2
        shot map
        wait 0.2

        """;

    const string DownAndUp = """
        drag 195 700 195 200 0.5
        wait 1
        drag 195 200 195 700 0.5
        wait 1

        """;

    /// <summary>The measuring begins when everything has been in sight once.</summary>
    internal const string Scrolling = $"{AtMap}tap Navigation/Store\nwait 1\n{DownAndUp}shot store\n{DownAndUp}";

    public static void Run()
    {
        MeasureRules();
        foreach (var size in (string[])["390x844", "780x1688"])
            foreach (var place in (string[])["Store", "Barracks"])
            {
                // Each run is a new program; the better of two leaves out what else the machine was doing.
                var longest = Enumerable.Range(0, 2).Min(_ => Played.LongestOwn(Played.Timed($"{AtMap}tap Navigation/{place}\nwait 0.6", size)));
                Measure.Report($"store: longest frame of the first visit to {place}, {size}", longest, 16);
            }

        Measure.Report("store: frames of scrolling that allocate for drawing", Played.AllocatingShare(Played.Timed(Scrolling, "390x844")), 0, "%");
    }

    /// <summary>A frame is the systems and the interface's quads, without the graphics card.</summary>
    static void MeasureRules()
    {
        using var game = HeadlessGame.AtMainScreen(Profiles.AfterStages(3), isWatched: false).Run(3);
        var painter = new CanvasPainter(new InterfaceBench.Letters());
        var buffer = new InterfaceBench.Buffer();
        Frame();

        // Compiles what the first opening runs. The screen is then built anew.
        Switch(isOpen: true);
        game.Restart().UntilMainScreen().Run(3);
        Frame();
        Measure.Report("store: the frame in which it first opens", Measure.Milliseconds(() => Switch(isOpen: true)), 16);
        Measure.Report("store: closed and opened again", Measure.Typical(() =>
        {
            Switch(isOpen: false);
            Switch(isOpen: true);
        }), 4);

        var list = game.Find("StoreScreen")!.GetComponentInChildren<ScrollView>()!;
        var frame = 0;
        Measure.Report("store: a frame of scrolling", Measure.Typical(Scroll, 200), 1);
        Measure.Report("store: garbage of a frame of scrolling", Measure.Garbage(Scroll), 0, "bytes");

        void Scroll()
        {
            list.VerticalNormalizedPosition = Maths.PingPong(frame++ / 40f, 1);
            Frame();
        }

        void Switch(bool isOpen)
        {
            var request = game.Contexts.ui.CreateEntity();
            (request.isRequestStoreMenuShow, request.isRequestStoreMenuHide) = (isOpen, !isOpen);
            Frame();
        }

        void Frame()
        {
            game.Frames();
            buffer.Begin();
            painter.PaintScreen(Scene.Current, buffer);
        }
    }
}
