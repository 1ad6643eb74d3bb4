using Engine;

namespace Content.Screens;

/// <summary>Rides on the waves, in place.</summary>
sealed class Bobbing : Component, IStep
{
    float seconds;

    /// <summary>Units up and down, and degrees to the sides.</summary>
    public float Height { get; set; } = 6;
    public float Lean { get; set; } = 2;

    public void Step()
    {
        seconds += Clock.Delta;
        var rect = (RectTransform)Transform;
        rect.AnchoredPosition = rect.AnchoredPosition with { Y = MathF.Sin(seconds * 2.2f) * Height };
        rect.LocalEulerAngles = new(0, 0, MathF.Sin(seconds * 1.5f) * Lean);
    }
}
