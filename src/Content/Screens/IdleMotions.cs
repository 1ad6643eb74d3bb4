using Engine;

namespace Content.Screens;

// These run in real time, so they go on while the battle is paused.

/// <summary>Turns without end.</summary>
sealed class Turning : Component, IStep
{
    /// <summary>Degrees a second, against the clock.</summary>
    public float Speed { get; set; } = 6;

    public void Step() => Transform.LocalEulerAngles = new(0, 0, (float)(Clock.UnscaledNow * Speed % 360));
}

/// <summary>Swells and shrinks about its full size.</summary>
sealed class Pulsing : Component, IStep
{
    public float Depth { get; set; } = .09f;
    public float Seconds { get; set; } = 1.1f;

    public void Step()
    {
        var scale = 1 + Depth * (float)Math.Sin(Clock.UnscaledNow * Math.Tau / Seconds);
        Transform.LocalScale = new(scale, scale, 1);
    }
}

/// <summary>Hops now and then, to catch the eye. Its place is the middle of its parent.</summary>
sealed class Hopping : Component, IStep
{
    const float Height = 3, Period = 1.2f, Seconds = .3f;

    public void Step()
    {
        var time = (float)(Clock.UnscaledNow % Period) / Seconds;
        ((RectTransform)Transform).AnchoredPosition = new(0, time < 1 ? Height * MathF.Sin(time * MathF.PI) : 0);
    }
}
