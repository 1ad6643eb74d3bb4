using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The program's own steps in a frame, run by the one entry object of the scene.</summary>
public interface IEntry
{
    void Initialize();
    void Execute();
    void Cleanup();
    void TearDown();

    /// <summary>The part of the program that an error came out of, for the log.</summary>
    string? SourceOf(Exception error);
}

/// <summary>Turns what the device reports into touches and pointer events, once a frame.</summary>
public interface IFrameInput
{
    /// <param name="covered">Something outside covers the game: it sees no touches.</param>
    void Read(bool covered);
}

/// <summary>
/// One frame after another: clock, input, motion, systems, late step; the picture is drawn by whoever calls.
/// An error ends its step of its frame, is logged, and the next frame runs.
/// </summary>
public sealed class Loop
{
    readonly Scene scene;
    readonly IFrameInput? input;
    readonly (string Name, Action Run)[] steps;
    readonly Dictionary<string, int> failures = [];
    IEntry? entry;
    bool initialized;
    float passed;
    float laidOutFor = Screen.Width;
    bool covered;

    public Loop(Scene scene, IFrameInput? input = null)
    {
        this.scene = scene;
        this.input = input;
        steps =
        [
            ("window", FollowWindow), ("input", ReadInput), ("motion", Move), ("systems", Execute),
            ("late step", scene.LateStep), ("cleanup", () => entry?.Cleanup()), ("cover", StepCover),
        ];
    }

    /// <summary>Lets errors out instead of logging them. Tests want this.</summary>
    public bool ThrowErrors { get; set; }

    /// <summary>While something outside covers the game, its time and taps stand still.</summary>
    public Func<bool>? IsCovered { get; set; }

    /// <summary>While it is true, as for a hidden window, time stands still.</summary>
    public Func<bool>? IsWaiting { get; set; }

    /// <summary>Told the real time passed, also while the game is covered: outside services live here.</summary>
    public event Action<float>? Outside;

    /// <summary>Told the frame's time before scene components move.</summary>
    public event Action<float>? Motion;

    public void Begin(IEntry program)
    {
        entry = program;
        initialized = false;
    }

    public void RunFrame(float seconds)
    {
        passed = Math.Clamp(seconds, 0, Clock.LongestFrame);
        covered = IsCovered?.Invoke() ?? false;
        Clock.Advance(covered || IsWaiting?.Invoke() == true ? 0 : passed);
        foreach (var (name, run) in steps) Guard(name, run);
    }

    public void End()
    {
        if (entry is { } ending) Guard("tear-down", ending.TearDown);
        entry = null;
    }

    /// <summary>Lays all screens out anew when the window has another shape.</summary>
    void FollowWindow()
    {
        if (laidOutFor == Screen.Width) return;
        laidOutFor = Screen.Width;
        foreach (var root in scene.Roots.Concat(Scene.Cover.Roots).ToArray())
        {
            if (root.Transform is RectTransform screen) screen.MarkLayout();
            foreach (var follower in root.GetComponentsInChildren<IFollowWindow>()) follower.FollowWindow();
        }
    }

    void ReadInput()
    {
        Outside?.Invoke(passed);
        input?.Read(covered);
    }

    void Move()
    {
        Tweens.UpdateFrame();
        Motion?.Invoke(Clock.Delta);
        scene.Step();
    }

    void StepCover()
    {
        // Real time, whether or not the game stands still.
        using (Clock.Lend(passed))
        {
            Scene.Cover.Step();
            Scene.Cover.LateStep();
        }
    }

    void Execute()
    {
        if (entry == null) return;
        if (!initialized)
        {
            initialized = true;
            entry.Initialize();
        }
        entry.Execute();
    }

    void Guard(string step, Action run)
    {
        try
        {
            run();
        }
        catch (Exception error) when (!ThrowErrors)
        {
            Report(entry?.SourceOf(error) ?? step, error);
        }
    }

    /// <summary>What fails in every frame is told in full once, then ever more rarely, or it would fill the disk.</summary>
    void Report(string source, Exception error)
    {
        // The message may name another entity, by its number, in each frame.
        var words = string.Concat(error.Message.Where(static letter => !char.IsDigit(letter)));
        ref var times = ref CollectionsMarshal.GetValueRefOrAddDefault(failures, $"{source}: {error.GetType()}: {words}", out _);
        times++;
        if (times == 1) Log.Error($"{source} failed in frame {Clock.Frame}", error);
        else if (BitOperations.IsPow2(times)) Log.Error($"{source} has failed {times} times: {error.Message}");
    }
}
