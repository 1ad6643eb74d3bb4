using System.Numerics;
using Engine;

namespace Content.Screens;

/// <summary>Fades in and moves to its authored place and size whenever its object is switched on, in real time.</summary>
sealed class Entrance : Component, IStep
{
    CanvasGroup? group;
    Vector2 place;
    float elapsed;

    public float Delay { get; set; }
    public float Seconds { get; set; } = .25f;
    public Ease Ease { get; set; } = Ease.QuadOut;
    public Vector2 FromScale { get; set; } = Vector2.One;
    public Vector2 FromOffset { get; set; }

    /// <summary>Begins bright and fades out instead.</summary>
    public bool IsFlash { get; set; }

    public void Step()
    {
        if (elapsed >= Seconds) return;
        elapsed += Clock.UnscaledDelta;
        Draw();
    }

    protected override void OnEnabled()
    {
        if (group == null) place = ((RectTransform)Transform).AnchoredPosition;
        group = SceneObject.GetOrAddComponent<CanvasGroup>();
        elapsed = -Delay;
        Draw();
    }

    void Draw()
    {
        var time = Math.Clamp(elapsed / Seconds, 0, 1);
        var way = Ease.Evaluate(time);
        Transform.LocalScale = new(Vector2.Lerp(FromScale, Vector2.One, way), 1);
        ((RectTransform)Transform).AnchoredPosition = place + FromOffset * (1 - way);
        group!.Alpha = elapsed < 0 ? 0 : IsFlash ? 1 - time : MathF.Min(time * 2, 1);
        group.BlocksRaycasts = time >= 1;
    }
}

static class Entrances
{
    /// <summary>Comes from so far above its place, or from below with a negative distance. It takes taps once it stands.</summary>
    public static RectTransform Sliding(this RectTransform rect, float distance, float seconds, float delay = 0) =>
        rect.With<Entrance>(entrance => (entrance.FromOffset, entrance.Seconds, entrance.Delay) = (new(0, distance), seconds, delay));
}
