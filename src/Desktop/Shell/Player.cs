using System.Diagnostics;
using Engine;

namespace Desktop.Shell;

/// <summary>Runs the game in its window from start to end.</summary>
public sealed class Player(Options options)
{
    public int Run()
    {
        var pilot = options.Pilot is { } script ? new Pilot(PilotScript.Read(script), options.Shots) : null;
        var (width, height) = options.Size ?? ((int)Screen.Width, (int)Screen.Height);
        using var window = new Window(width, height, "Skerryhold");
        var loop = new Loop(Scene.Current);

        var watch = Stopwatch.StartNew();
        while (!window.IsClosing)
        {
            if (pilot is { } playing && !playing.Advance()) break;
            var passed = (float)watch.Elapsed.TotalSeconds;
            watch.Restart();
            loop.RunFrame(pilot != null ? Pilot.FrameTime : passed);
            window.BeginFrame();
            if (pilot?.Picture is { } path) window.Save(path);
            window.EndFrame();
        }
        loop.End();
        return 0;
    }
}
