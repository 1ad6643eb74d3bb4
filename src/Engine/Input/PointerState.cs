using System.Numerics;

namespace Engine;

/// <summary>
/// What the device reports, in units from the lower left corner. The window writes it before every frame, and so does a script
/// that plays in a person's place. Set the position first: a button remembers where it was pressed and released.
/// </summary>
public sealed class PointerState
{
    readonly Queue<(TouchPhase Phase, Vector2 Position)> changes = [];
    bool isDown;
    float wheel;

    public Vector2 Position { get; set; }

    /// <summary>The main button. Going down and up between two frames is not lost.</summary>
    public bool IsDown
    {
        get => isDown;
        set
        {
            if (isDown == value) return;
            isDown = value;
            changes.Enqueue((value ? TouchPhase.Began : TouchPhase.Ended, Position));
        }
    }

    public bool IsSecondDown { get; set; }

    /// <summary>Ends what is held without a click, as when the player goes to another window: the release may be told there.</summary>
    public void Drop()
    {
        if (isDown) changes.Enqueue((TouchPhase.Canceled, Position));
        isDown = IsSecondDown = false;
    }

    /// <summary>Real fingers, where the device has them; they then count in place of the mouse.</summary>
    public List<(int Id, Vector2 Position)> Fingers { get; } = [];

    /// <summary>Notches, positive away from the person; adds up until the next frame.</summary>
    public void TurnWheel(float notches) => wheel += notches;

    internal (TouchPhase Phase, Vector2 Position)? NextChange => changes.TryPeek(out var change) ? change : null;

    internal void TakeChange() => changes.Dequeue();

    internal float TakeWheel()
    {
        var turned = wheel;
        wheel = 0;
        return turned;
    }

    internal Vector2? FindFinger(int id)
    {
        foreach (var finger in Fingers)
            if (finger.Id == id) return finger.Position;
        return null;
    }

    internal void Forget()
    {
        changes.Clear();
        wheel = 0;
    }
}
