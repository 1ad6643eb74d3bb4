using Engine;
using Playtest;

namespace Bench;

/// <summary>The store in the running game: a frame is its systems and the interface's quads, without the graphics card.</summary>
public static class StoreBench
{
    public static void Run()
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
