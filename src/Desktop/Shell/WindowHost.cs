using System.Collections.Concurrent;
using System.Diagnostics;
using System.Runtime.InteropServices;
using Content;
using Desktop.Art;
using Desktop.Effects;
using Desktop.Figures;
using Desktop.Interface;
using Desktop.World;
using Engine;

namespace Desktop.Shell;

/// <summary>The window with everything that is shown in it, and the frames that run there.</summary>
sealed class WindowHost : IDisposable
{
    const int FramesAfterPress = 30;

    readonly Window window;
    readonly PictureBook pictures;
    readonly Task<PartAtlas> figures;
    readonly InterfaceRenderer painter;
    readonly PointerState pointer = new();
    readonly PosixSignalRegistration[] signals;
    readonly SessionWatch session;
    readonly ConcurrentQueue<string> alerts = [];
    WorldRenderer? world;
    EffectAtlas? effects;
    volatile bool isEnding;
    int undrawn, timedAfterPress;

    public WindowHost((int Width, int Height)? size)
    {
        var opening = Task.Run(PictureBook.Load);
        figures = Task.Run(static () => PartAtlas.Load(Skeletons.Names, AtlasKind.Usual));
        window = new(size);
        StartTimes.Mark("window");
        pictures = opening.GetAwaiter().GetResult();
        painter = new(pictures);
        StartTimes.Mark("pictures");

        AuthoredTemplates.Install();
        Loop = new(Scene.Current, CoveredInput.Create(pointer));
        // A signal ends the program in order, so that progress is saved.
        signals = [.. new[] { PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP }.Select(signal => PosixSignalRegistration.Create(signal, End))];
        session = new();

        void End(PosixSignalContext context)
        {
            context.Cancel = isEnding = true;
            // An open message holds up the frames. What waits to be saved is written on the way out.
            if (Window.IsAlerting) Environment.Exit(0);
        }
    }

    public Loop Loop { get; private set; }

    /// <summary>Begins a new loop over the scenes that are current now.</summary>
    public void RenewLoop() => Loop = new(Scene.Current, CoveredInput.Create(pointer));

    /// <summary>The player has put the window away or turned to another one.</summary>
    public bool IsAway => window.IsMinimized || window.HasLostFocus;

    /// <summary>Land grows on all processors, so slow frames say nothing about the picture.</summary>
    public bool IsLoading { get; set; }

    public FrameCosts Costs { get; } = new();

    /// <summary>From now on the world is drawn behind the interface.</summary>
    public void OpenWorld()
    {
        effects = new(pictures);
        painter.Use(effects);
        world = new();
        var closeUps = new CloseUpFigurePass(Content.Screens.BarracksYard.Casts, pictures);
        world.Add(new FigurePass(figures.GetAwaiter().GetResult(), pictures, figure => !closeUps.Draws(figure)));
        world.Add(closeUps);
        world.Add(new EffectPass(effects));
        if (pictures.Draw("island", 64) is { } icon) window.SetIcon(icon, 64);
    }

    /// <inheritdoc cref="WorldRenderer.Unload"/>
    public void UnloadWorld() => world?.Unload();

    /// <summary>Tells a person of a problem before the next frame. Any thread may call it.</summary>
    public void Alert(string message) => alerts.Enqueue(message);

    /// <summary>Somebody has closed the window or told the program to end.</summary>
    public bool IsEnding => window.IsClosing || isEnding;

    /// <summary>Until the window is closed.</summary>
    public void RunForPerson()
    {
        var pacer = new FramePacer();
        while (!IsEnding)
        {
            var passed = pacer.Next(IsAway ? FramePacer.RestingRate : window.FrameRate);
            window.ReadEvents(pointer);
            if (alerts.TryDequeue(out var alert)) Window.Alert(alert);
            ShowFrame(passed);
        }
    }

    /// <summary>Until the script is over.</summary>
    public void RunPilot(IReadOnlyList<PilotStep> steps, string shots, Action? restart = null)
    {
        using var memory = steps.Any(static step => step.Word == "memory") ? new MemoryWatch() : null;
        var pilot = new Pilot(steps, shots, () => pointer, restart) { PrintMemory = name => memory!.Print(name) };
        while (!IsEnding && pilot.Advance()) RunScripted(pilot.Picture);
    }

    /// <summary>One frame of a script. Most frames go undrawn where drawing is slow or nobody watches.</summary>
    /// <param name="picture">The file that gets a picture of the frame.</param>
    public void RunScripted(string? picture = null)
    {
        // What a tap opens costs most in its first frames, so timings miss none of them.
        if (pointer.IsDown && Ecs.SystemTimings.Current != null) timedAfterPress = FramesAfterPress;
        else if (timedAfterPress > 0) timedAfterPress--;

        if (picture == null && undrawn > 0 && timedAfterPress == 0)
        {
            undrawn--;
            Loop.RunFrame(Pilot.FrameTime);
            return;
        }
        window.ReadEvents(null);
        var started = Stopwatch.GetTimestamp();
        ShowFrame(Pilot.FrameTime, picture);
        var isSlow = Stopwatch.GetElapsedTime(started).TotalSeconds > 1 / 30d;
        // Timings need many drawn frames.
        undrawn = Options.IsUnseen && Ecs.SystemTimings.Current == null ? 59 : isSlow ? 7 : 0;
    }

    /// <param name="picture">The file that gets a picture of the frame.</param>
    public void ShowFrame(float seconds, string? picture = null)
    {
        Costs.Begin();
        Loop.RunFrame(seconds);
        Costs.Mark(FramePart.Game);
        if (!window.IsMinimized)
        {
            Draw(isKept: picture != null);
            if (picture != null && !window.Save(picture)) Log.Error($"Nothing is to be seen on {picture}");
            if (picture != null && Ecs.SystemTimings.Current != null) TidyAfterPicture();
        }
        window.EndFrame();
        if (picture == null && !IsLoading && !IsAway) world?.Judge(Costs.SoFar, window.FrameRate / FramePacer.LeastRate);
        if (picture != null) Costs.Restart();
        else if (world != null) Costs.End(world.Count.Prepared + painter.Prepared, world.Count.Calls + painter.DrawCalls);
    }

    /// <summary>A picture resizes the world's targets and leaves megabytes of garbage. Later frames would be timed for both.</summary>
    void TidyAfterPicture()
    {
        Draw(isKept: false);
        GC.Collect();
    }

    /// <summary>The pixels of the scene as it is now. No time passes.</summary>
    public byte[] DrawAgain()
    {
        Draw(isKept: true);
        return window.ReadPixels();
    }

    void Draw(bool isKept)
    {
        // What has just appeared is drawn sharp from the second time on. The title, the first of all pictures, stays for a while.
        for (var i = 0; i < 2 && (isKept || world == null); i++) painter.Draw(Scene.Current, Scene.Cover);
        window.BeginFrame();
        // A picture that is kept may take its time.
        if (world != null) world.FixedQuality = isKept ? WorldQuality.Steps[0] : null;
        world?.Draw(Scene.Current, window.View.X, window.BottomOfView, window.View.Width, window.View.Height);
        Costs.Mark(FramePart.World);
        painter.Draw(Scene.Current, Scene.Cover);
        Costs.Mark(FramePart.Interface);
    }

    public void Dispose()
    {
        session.Dispose();
        foreach (var signal in signals) signal.Dispose();
        world?.Dispose();
        effects?.Dispose();
        painter.Dispose();
        window.Dispose();
    }
}
