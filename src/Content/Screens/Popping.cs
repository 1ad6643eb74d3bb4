using Engine;

namespace Content.Screens;

/// <summary>Springs to its full size whenever it comes into sight.</summary>
sealed class Popping : Component
{
    Tween? growth;

    public float From { get; set; } = .6f;
    public float Seconds { get; set; } = .3f;
    public float Delay { get; set; }

    protected override void OnEnabled()
    {
        growth.Kill();
        Transform.LocalScale = new(From);
        growth = Transform.Scale(1, Seconds).Ease(Ease.BackOut).Delay(Delay).Unscaled();
    }
}
