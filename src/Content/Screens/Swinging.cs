using Engine;

namespace Content.Screens;

/// <summary>Swings about its pivot when pushed, and comes to rest. It runs in real time.</summary>
sealed class Swinging : Component, IStep
{
    double pushedAt = double.NegativeInfinity;

    public float Degrees { get; set; } = 24;
    public float Seconds { get; set; } = 1.6f;
    public int Swings { get; set; } = 3;
    public bool SwingsWhenShown { get; set; }

    public void Push() => pushedAt = Clock.UnscaledNow;

    public void Step()
    {
        var left = 1 - (float)Math.Min((Clock.UnscaledNow - pushedAt) / Seconds, 1);
        Transform.LocalEulerAngles = new(0, 0, Degrees * left * left * MathF.Sin(left * Swings * MathF.Tau));
    }

    protected override void OnEnabled()
    {
        if (SwingsWhenShown) Push();
    }
}
