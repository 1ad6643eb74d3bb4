/*
 * Carries out a parsed script against the running game, one frame per call of Advance, feeding
 * input through the pointer state that the device function hands out. Play walks the steps, GoOn
 * pulls one entry at a time from the current step, and Do turns a step into a sequence of frames.
 * An entry is null for a plain frame or the path of a picture to take, which Picture shows until
 * the next Advance. A step that fails is logged and pictured, and the script goes on with the next
 * one.
 */
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Content.Islands.Meshes;
using Engine.Sound;
using Game.Runtime.Data;

namespace Playtest;

/// <summary>Plays by a script, a frame at a time, with the same pointer as a person.</summary>
/// <param name="restart">Starts the game anew on its profile; none where no game runs.</param>
public sealed class Pilot(IReadOnlyList<PilotStep> steps, string shots, Func<PointerState> device, Action? restart = null)
{
    /// <summary>Every frame of a script takes this long in the game, however long it takes to draw.</summary>
    public const float FrameTime = 1f / 60;

    /// <summary>
    /// Null until the first Advance, so nothing of the script runs before then, and Picture is null
    /// too.
    /// </summary>
    IEnumerator<string?>? play;

    /// <summary>Answers the step "memory", which does nothing without a window.</summary>
    public Action<string>? PrintMemory { get; init; }

    PointerState Pointer => device();

    /// <summary>The picture that the script wants of the frame that follows.</summary>
    public string? Picture => play?.Current;

    /// <summary>Goes on to the next frame; false when the script is over.</summary>
    public bool Advance() => (play ??= Play().GetEnumerator()).MoveNext();

    /// <summary>One entry a frame, with the name of its picture when there is to be one.</summary>
    IEnumerable<string?> Play()
    {
        foreach (var step in steps)
        {
            // Kept outside GoOn, because one step is asked for its next entry over many frames and
            // has to resume where it stopped.
            IEnumerator<string?>? frames = null;
            while (GoOn(step, ref frames)) yield return frames.Current;
        }
    }

    /// <summary>Whatever goes wrong in a step is told with its line.</summary>
    bool GoOn(PilotStep step, [NotNull] ref IEnumerator<string?>? frames)
    {
        // This is a method of its own because C# allows no yield return inside a try that has a
        // catch.
        try
        {
            // Do runs on the first call only. A step with an empty sequence ends here at once and
            // takes no frame, so the next step starts within the same frame.
            return (frames ??= Do(step).GetEnumerator()).MoveNext();
        }
        catch (Exception error)
        {
            // Exceptions of these kinds are told by their message alone; others are printed whole,
            // with the stack trace.
            var explainsItself = error is PlaytestException or AssetException or IOException or FormatException or ArgumentException;
            // The rest of the broken step is dropped for the single entry of Fail. The next call
            // finds that sequence at its end, which lets Play move on.
            frames = Fail(step, explainsItself ? error.Message : error.ToString()).GetEnumerator();
            return frames.MoveNext();
        }
    }

    /// <summary>
    /// Not an iterator itself: the code in a case runs at once, while the sequences it returns run
    /// frame by frame. Numbers holds just the values that read as numbers, so its indexes can
    /// differ from those of Values.
    /// </summary>
    IEnumerable<string?> Do(PilotStep step)
    {
        var numbers = step.Numbers;
        switch (step.Word)
        {
            case "tap" when numbers.Length == 2:
                return Drag(Place(numbers), Place(numbers), .05f);
            case "tap":
                return Find(step) is { } target && SceneFinder.PlaceOf(target) is { } place ? Drag(place, place, .05f) : Fail(step, "it is not in sight");
            case "hold":
                return Drag(Place(numbers), Place(numbers), numbers[2]);
            case "drag":
                return Drag(Place(numbers), Place(numbers.AsSpan(2)), numbers.Length > 4 ? numbers[4] : .5f);
            case "scroll":
                // With a single number the wheel turns wherever the pointer was left by an earlier
                // step.
                if (numbers.Length == 3) Pointer.Position = Place(numbers.AsSpan(1));
                Pointer.TurnWheel(numbers[0]);
                return Wait(FrameTime);
            case "pinch":
                return Pinch(Place(numbers), numbers[2], numbers.Length > 3 ? numbers[3] : .5f);
            case "wait":
                return Wait(numbers[0]);
            case "until":
                return Until(step, numbers.Length > 0 ? numbers[^1] : 10, isShown: true);
            case "expect":
                // The parser has split the text at white space, so it is joined again with single
                // spaces before the comparison.
                var said = string.Join(' ', step.Values.Skip(1));
                if (Find(step) is not { } shown) return Fail(step, "it is not shown");
                return said.Length == 0 || SceneFinder.Says(shown, said) ? [] : Fail(step, "it does not say that");
            case "absent":
                return Find(step) == null ? [] : Fail(step, "it is shown");
            case "stage" or "battle" or "squad" or "enemies" or "order" or "win":
                return new BattleDirector(Contexts.sharedInstance).Do(step);
            case "gone":
                return Until(step, numbers.Length > 0 ? numbers[^1] : 10, isShown: false);
            case "won":
                StorageData.Preferences.WithStagesWon((int)numbers[0]);
                return [];
            case "unlocked":
                StorageData.Preferences.WithUnlocked(step.Values);
                return [];
            case "before":
                // WithStagesWon leaves the stage after the won ones open. With 5 stages before the
                // given one, 4 are recorded as won and the fifth is open, so winning that one
                // opens the given stage.
                StorageData.Preferences.WithStagesWon(Profiles.CountStagesBefore((int)numbers[0]) - 1);
                return [];
            case "dismiss":
                return Dismiss(step);
            case "set":
                // "set KEY 500" stores the integer 500, with any fraction cut off; values without
                // a number are stored as one string.
                if (numbers.Length > 0) StorageData.Preferences.SetInt(step.Values[0], (int)numbers[^1]);
                else StorageData.Preferences.SetString(step.Values[0], string.Join(' ', step.Values[1..]));
                return [];
            case "restart":
                if (restart == null) return Fail(step, "no game is running");
                restart();
                return [];
            case "settle":
                LandView.AwaitLight(Scene.Current);
                // Blocks this thread instead of yielding frames, so no game time passes. It ends
                // at once when there is no AudioService.
                SpinWait.SpinUntil(static () => AudioService.Current is not AudioService { IsBusy: true });
                return [];
            case "memory":
                PrintMemory?.Invoke(step.Values[0]);
                return [];
            case "entities":
                return EntityPrinter.Print(Contexts.sharedInstance, step.Values[0], Console.Out) ? [] : Fail(step, "there is no such component");
            default:
                // Of the words that the parser lets through, just "shot" arrives here; its one
                // entry is the picture's path.
                return [Path.Combine(shots, step.Values[0] + ".png")];
        }
    }

    static SceneObject? Find(PilotStep step) => SceneFinder.Find(step.Values[0]);

    /// <summary>
    /// Scripts count Y from the top, the pointer from the bottom: at a height of 844, "100 44"
    /// becomes (100, 800).
    /// </summary>
    static Vector2 Place(ReadOnlySpan<float> numbers) => new(numbers[0], Screen.Height - numbers[1]);

    static IEnumerable<string?> Wait(float seconds)
    {
        // Half a frame of tolerance keeps rounding errors from adding a frame: 1/60 gives one
        // frame and .5 gives 30.
        for (var left = seconds; left > FrameTime / 2; left -= FrameTime) yield return null;
    }

    /// <summary>
    /// Besides the moves in between, there is a frame for the press, one for the arrival and one
    /// for the release. With zero seconds the loop is skipped, and with it the division.
    /// </summary>
    IEnumerable<string?> Drag(Vector2 from, Vector2 to, float seconds)
    {
        Pointer.Position = from;
        Pointer.IsDown = true;
        yield return null;
        for (var passed = FrameTime; passed < seconds; passed += FrameTime)
        {
            Pointer.Position = Vector2.Lerp(from, to, passed / seconds);
            yield return null;
        }
        Pointer.Position = to;
        yield return null;
        // Released a frame after arriving, so that the game sees the pointer at its goal while it
        // is still down.
        Pointer.IsDown = false;
        yield return null;
    }

    IEnumerable<string?> Dismiss(PilotStep step)
    {
        // Counts rounds, including those that wait without tapping. At half a second each, the
        // step gives up after 15 seconds or a little more.
        const int mostTaps = 30;
        for (var taps = 0; taps < mostTaps; taps++)
        {
            foreach (var frame in Wait(.5f)) yield return frame;
            // Not found or without a place both count as gone, so a name that was never shown ends
            // the step after the first half second.
            if (Find(step) is not { } shown || SceneFinder.PlaceOf(shown) is not { } place) yield break;
            // A popup that is fading out lets taps through to what lies behind it.
            if (!Control.IsAllowed(shown.Transform)) continue;
            foreach (var frame in Drag(place, place, .05f)) yield return frame;
        }
        foreach (var picture in Fail(step, "it does not go")) yield return picture;
    }

    IEnumerable<string?> Pinch(Vector2 middle, float distance, float seconds)
    {
        // The gap between the fingers runs from 40 to 140 for a distance of 100, and from 140 to
        // 40 for -100.
        var (near, far) = (40f, 40f + MathF.Abs(distance));
        for (var passed = 0f; passed <= seconds; passed += FrameTime)
        {
            var share = distance > 0 ? passed / seconds : 1 - passed / seconds;
            // Each finger stands half the gap from the middle: halfway through a distance of 100
            // the gap is 90, so 45 to either side.
            var half = new Vector2((near + (far - near) * share) / 2, 0);
            Pointer.Fingers.Clear();
            Pointer.Fingers.Add((0, middle - half));
            Pointer.Fingers.Add((1, middle + half));
            yield return null;
        }
        // Lifts both fingers and gives the game a frame to notice before the next step.
        Pointer.Fingers.Clear();
        yield return null;
    }

    IEnumerable<string?> Until(PilotStep step, float seconds, bool isShown)
    {
        for (var left = seconds; left > 0; left -= FrameTime)
        {
            // Reads as (Find(step) != null) == isShown, so one loop serves both "until" and
            // "gone". A condition that already holds costs no frame.
            if (Find(step) != null == isShown) yield break;
            yield return null;
        }
        foreach (var picture in Fail(step, isShown ? "it did not appear" : "it did not go")) yield return picture;
    }

    /// <summary>
    /// Logs at the call, not when the entry is read, and throws nothing. Iterators have to pass its
    /// entry on with a loop.
    /// </summary>
    IEnumerable<string?> Fail(PilotStep step, string why)
    {
        Log.Error($"Line {step.Line} of the script, \"{step}\": {why}");
        return [Path.Combine(shots, $"failed-line-{step.Line}.png")];
    }
}
