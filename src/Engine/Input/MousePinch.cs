/*
 * Plays a pair of touches around a fixed centre whose spread runs after a goal. Turn starts a
 * pinch or shifts its goal, and Read then begins, moves and ends the pair, one phase a call. A
 * pinch can be wanted before it is on, so Cancel reports touches only for a pair that has begun.
 */
using System.Numerics;

namespace Engine;

/// <summary>Two fingers in place of the wheel, or of a drag with the second button, that spread or close and lift after a rest.</summary>
sealed class MousePinch
{
    const float Notch = 60;
    const float Speed = 900;
    const float SlowestStep = 4;
    const float Rest = .15f;
    const float Narrow = 60;
    const float Wide = 360;

    Vector2 center;
    float spread;
    float goal;
    float rested;
    bool isWanted;
    float? draggedFrom;
    (int First, int Second) ids;

    public bool IsOn { get; private set; }

    public void Turn(Vector2 at, float notches)
    {
        if (!isWanted)
        {
            isWanted = true;
            center = at;
            // Starts at the end that leaves room to move: one notch up goes from 60 towards 120,
            // one down from 360 towards 300.
            spread = goal = notches > 0 ? Narrow : Wide;
        }
        goal = Math.Clamp(goal + notches * Notch, Narrow / 2, Wide * 2);
    }

    public void Read(PointerState device, ref int lastId, List<Touch> into)
    {
        if (device.IsSecondDown)
        {
            // A drag of 30 units makes 30 * 2 / 60 = 1 notch, so the goal shifts by twice the way.
            if (draggedFrom is { } from && device.Position.Y != from) Turn(device.Position, (device.Position.Y - from) * 2 / Notch);
            draggedFrom = device.Position.Y;
        }
        else draggedFrom = null;
        if (!isWanted) return;

        var half = spread / 2;
        if (!IsOn)
        {
            IsOn = true;
            rested = 0;
            ids = (++lastId, ++lastId);
            Add(into, TouchPhase.Began, half, 0);
            return;
        }
        // A waiting press ends the pair at once, since MouseTouches holds it back while IsOn is
        // set.
        if (device.NextChange is { Phase: TouchPhase.Began } || rested >= Rest && draggedFrom == null)
        {
            // Both at once: a single touch that ends would count as a tap.
            Add(into, TouchPhase.Ended, half, 0);
            IsOn = isWanted = false;
            return;
        }
        // At 60 frames a second this is 15 units; the minimum keeps it moving when the delta is
        // tiny or zero.
        spread = Maths.MoveTowards(spread, goal, MathF.Max(Speed * Clock.UnscaledDelta, SlowestStep));
        var moved = spread / 2 - half;
        rested = moved == 0 ? rested + Clock.UnscaledDelta : 0;
        Add(into, moved == 0 ? TouchPhase.Stationary : TouchPhase.Moved, spread / 2, moved);
    }

    public void Cancel(List<Touch> into)
    {
        if (IsOn) Add(into, TouchPhase.Canceled, spread / 2, 0);
        IsOn = isWanted = false;
        draggedFrom = null;
    }

    void Add(List<Touch> into, TouchPhase phase, float half, float moved)
    {
        into.Add(new(ids.First, phase, center - new Vector2(half, 0), new(-moved, 0)));
        into.Add(new(ids.Second, phase, center + new Vector2(half, 0), new(moved, 0)));
    }
}
