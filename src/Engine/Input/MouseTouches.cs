using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// The input step of a frame: turns the device's state into touches and brings them to the interface, so that both tell of the
/// same press and release in the same frame. A touch has one phase a frame, so the shortest click spans two.
/// </summary>
public sealed class MouseTouches(PointerState device, PointerEvents pointer) : IFrameInput
{
    readonly List<Touch> touches = [];
    readonly List<Touch> fingers = [];
    readonly MousePinch pinch = new();
    Touch? held;
    Touch? leading;
    int lastId;

    public void Read(bool covered)
    {
        touches.Clear();
        var led = leading;
        if (covered) Cancel();
        else if (device.Fingers.Count + fingers.Count > 0) ReadFingers();
        else ReadMouse();

        // Touches are set first: handlers may ask for them.
        Touches.Set(CollectionsMarshal.AsSpan(touches));
        if (leading == null && led == null) return;
        var now = leading ?? led!.Value with { Phase = TouchPhase.Canceled };
        if (now.Phase >= TouchPhase.Ended) leading = null;
        pointer.Follow(now);
    }

    void ReadMouse()
    {
        if (TakeChange() is { } change)
        {
            held = change.Phase == TouchPhase.Began
                ? new(++lastId, TouchPhase.Began, change.Position, Vector2.Zero)
                : held!.Value with { Phase = change.Phase, Position = change.Position, Delta = change.Position - held.Value.Position };
        }
        else if (held is { } last) held = Follow(last, device.Position);

        if (held is { } touch)
        {
            touches.Add(touch);
            leading = touch;
            device.TakeWheel();
            if (touch.Phase >= TouchPhase.Ended) held = null;
        }
        else ReadPinch();
    }

    /// <summary>The next press or release; a press waits until the two fingers of the wheel are gone.</summary>
    (TouchPhase Phase, Vector2 Position)? TakeChange()
    {
        while (device.NextChange is { } change)
        {
            var isPress = change.Phase == TouchPhase.Began;
            if (isPress && pinch.IsOn) return null;
            device.TakeChange();
            // A press that nobody has seen, because something covered the game, also ends unseen.
            if (isPress != (held != null)) return change;
        }
        return null;
    }

    void ReadPinch()
    {
        var notches = device.TakeWheel();
        if (notches != 0 && !pointer.Scroll(device.Position, notches)) pinch.Turn(device.Position, notches);
        if (device.IsSecondDown && !pinch.IsOn && pointer.IsOverInterface(device.Position)) return;
        pinch.Read(device, ref lastId, touches);
    }

    void ReadFingers()
    {
        for (var i = 0; i < fingers.Count; i++)
        {
            var last = fingers[i];
            fingers[i] = device.FindFinger(last.Id) is { } position ? Follow(last, position) : last with { Phase = TouchPhase.Ended, Delta = Vector2.Zero };
        }
        foreach (var (id, position) in device.Fingers)
            if (Find(id) == null) fingers.Add(new(id, TouchPhase.Began, position, Vector2.Zero));

        touches.AddRange(fingers);
        // The interface follows the finger that came first.
        leading = leading is { } led ? Find(led.Id) : fingers is [{ Phase: TouchPhase.Began }] ? fingers[0] : null;
        fingers.RemoveAll(static finger => finger.Phase == TouchPhase.Ended);
    }

    Touch? Find(int id)
    {
        foreach (var finger in fingers)
            if (finger.Id == id) return finger;
        return null;
    }

    void Cancel()
    {
        if (held is { } touch) touches.Add(touch with { Phase = TouchPhase.Canceled, Delta = Vector2.Zero });
        foreach (var finger in fingers) touches.Add(finger with { Phase = TouchPhase.Canceled, Delta = Vector2.Zero });
        (held, leading) = (null, null);
        fingers.Clear();
        pinch.Cancel(touches);
        device.Forget();
    }

    static Touch Follow(in Touch last, Vector2 position) =>
        last with { Phase = position == last.Position ? TouchPhase.Stationary : TouchPhase.Moved, Position = position, Delta = position - last.Position };
}
