/*
 * Drives a headless game with random input from a seed, so that a failing run can be repeated. Act
 * picks one deed by weight and lets some time pass, while FindNextBattle only presses buttons
 * until a battle starts and fails when none does. Both rely on ReachableButtons, which casts at
 * the middle of each clickable object and keeps those that would really receive the tap.
 */
using System.Numerics;
using Engine;
using Game.Runtime.Features.AppStateFeature;

namespace Game.Tests.Endurance;

/// <summary>Plays without sense: taps, double clicks, drags, the wheel, restarts, failing services and a clock that jumps.</summary>
sealed class Monkey(HeadlessGame game, int seed)
{
    readonly Random random = new(seed);
    readonly List<PointerHit> hits = [];

    /// <summary>Does one thing, then lets a moment pass.</summary>
    public void Act()
    {
        // The upper bounds add up to 100: 40 for a button, 10 for a double click, 30 for a tap
        // anywhere, 11 for a drag, 6 for the wheel and 1 for each of the rest.
        switch (random.Next(100))
        {
            case < 40:
                TapButton();
                break;
            case < 50:
                var place = FindButton() ?? Anywhere();
                game.Tap(place).Frames(random.Next(4)).Tap(place);
                break;
            case < 80:
                game.Tap(Anywhere());
                break;
            case < 91:
                Drag();
                break;
            case < 97:
                game.Pointer.Position = Anywhere();
                game.Pointer.TurnWheel(random.Next(-3, 4));
                break;
            case 97:
                // Combining two random numbers with AND sets each of the eight bits one time in
                // four, about two at once. The new set replaces the last one, so services also
                // recover.
                var faults = (ServiceFaults)(random.Next(256) & random.Next(256));
                // Missing dependencies are an error in the log by design.
                game.ServiceSettings.Faults = faults & ~ServiceFaults.AppDependencies;
                break;
            case 98:
                // The range reaches below zero, so the calendar also jumps back, by up to 30
                // hours.
                game.Calendar.Now += TimeSpan.FromHours(random.Next(-30, 60));
                break;
            default:
                // Long enough for a battle to get somewhere.
                game.Run(random.Next(60));
                break;
        }
        // One time in three no time passes at all, so that the next act can meet a change still
        // under way.
        game.Run(random.Next(3) == 0 ? 0 : random.NextSingle() * 2);
    }

    /// <summary>Presses whatever can be pressed until a new battle starts. A screen without a way on makes that fail.</summary>
    public void FindNextBattle()
    {
        const int Patience = 1500;
        var starting = game.Contexts.appState.GetStarting(AppStateMatcher.AppStateGame);
        var hasStarted = false;
        // Looks after every frame, because the start of a battle could come and go within one Run
        // of .6 and be missed afterwards.
        game.FrameEnded += Look;
        for (var taps = 0; taps < Patience && !hasStarted; taps++)
        {
            TapButton();
            game.Run(.6f);
        }
        game.FrameEnded -= Look;
        Assert.True(hasStarted, $"There is no way on. What takes taps: {string.Join(", ", ReachableButtons().Select(static button => button.Name))}");

        void Look() => hasStarted |= !starting.IsEmpty;
    }

    void TapButton() => game.Tap(FindButton() ?? Anywhere());

    /// <summary>
    /// Without a reachable button this is null, and the callers tap anywhere instead.
    /// </summary>
    Vector2? FindButton() => ReachableButtons() is { Count: > 0 } buttons ? SceneFinder.PlaceOf(buttons[random.Next(buttons.Count)]) : null;

    /// <summary>What would get a tap at its middle.</summary>
    List<SceneObject> ReachableButtons()
    {
        // While a service covers the game, only the covering scene is searched for buttons.
        var scene = game.Services.CoversGame ? Scene.Cover : Scene.Current;
        var pointer = scene.Find<PointerEvents>()!;
        return [.. scene.Live<Component>().Where(static part => part is IPointerClickHandler).Select(static part => part.SceneObject).Where(IsInFront)];

        bool IsInFront(SceneObject button)
        {
            // The pattern also rejects a button without a place, as null does not match it.
            if (SceneFinder.PlaceOf(button) is not { X: >= 0 and <= Screen.NarrowWidth, Y: >= 0 and <= Screen.Height } place) return false;
            hits.Clear();
            pointer.RaycastAll(place, hits);
            // The foremost hit may be a label inside the button, so the search goes up to the
            // nearest click handler. If that belongs to another object, the button is covered and
            // does not count.
            return hits.Count > 0 && (hits[0].Graphic.SceneObject.GetComponentInParent<IPointerClickHandler>() as Component)?.SceneObject == button;
        }
    }

    void Drag()
    {
        var (from, to) = (Anywhere(), Anywhere());
        var steps = random.Next(2, 12);
        game.Pointer.Position = from;
        game.Pointer.IsDown = true;
        // Each frame runs before the pointer moves, so the press is first seen at the start point.
        // The last step lands exactly on the target, as steps / steps is 1.
        for (var step = 1; step <= steps; step++)
        {
            game.Frames();
            game.Pointer.Position = Vector2.Lerp(from, to, (float)step / steps);
        }
        game.Pointer.IsDown = false;
        game.Frames();
    }

    Vector2 Anywhere() => new(random.NextSingle() * Screen.Width, random.NextSingle() * Screen.Height);
}
