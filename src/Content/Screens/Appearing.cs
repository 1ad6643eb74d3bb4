/*
 * Sets the object's CanvasGroup, added if missing, to transparent at each enabling and fades it in
 * over unscaled time.
 */
using Engine;

namespace Content.Screens;

/// <summary>Fades in whenever it comes into sight.</summary>
sealed class Appearing : Component
{
    public float Seconds { get; set; } = .35f;

    protected override void OnEnabled()
    {
        var group = SceneObject.GetOrAddComponent<CanvasGroup>();
        group.Alpha = 0;
        group.Fade(1, Seconds).On(TweenClock.FrameUnscaled);
    }
}
