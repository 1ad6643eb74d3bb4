using Engine;

namespace Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

/// <summary>Grows to its full size with a little overshoot whenever its object is switched on, also while the battle is paused.</summary>
public sealed class PopupGrowth : Component, IStep
{
    float elapsed;

    public float From { get; set; } = .9f;
    public float Seconds { get; set; } = .25f;

    /// <summary>Seconds for which it stays at its first size.</summary>
    public float Delay { get; set; }

    public void Restart()
    {
        elapsed = -Delay;
        Transform.LocalScale = new(From, From, 1);
    }

    public void Step()
    {
        if (elapsed >= Seconds) return;
        elapsed += Clock.UnscaledDelta;
        var scale = From + (1 - From) * Ease.BackOut.Evaluate(elapsed / Seconds);
        Transform.LocalScale = new(scale, scale, 1);
    }

    protected override void OnEnabled() => Restart();
}
