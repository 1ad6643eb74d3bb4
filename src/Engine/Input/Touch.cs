using System.Numerics;

namespace Engine;

public enum TouchPhase { Began, Moved, Stationary, Ended, Canceled }

/// <summary>A finger in this frame; units from the lower left corner.</summary>
public readonly record struct Touch(int Id, TouchPhase Phase, Vector2 Position, Vector2 Delta);

/// <summary>The frame's touches. A touch in its last phase still counts; in the next frame it is gone.</summary>
public static class Touches
{
    static readonly List<Touch> Now = [];

    public static int Count => Now.Count;

    public static Touch Get(int index) => Now[index];

    /// <summary>The first button or finger went down in this frame.</summary>
    public static bool WentDown => Now.Count > 0 && Now[0].Phase == TouchPhase.Began;

    /// <summary>Written once a frame by the input step.</summary>
    public static void Set(ReadOnlySpan<Touch> touches)
    {
        Now.Clear();
        Now.AddRange(touches);
    }
}
