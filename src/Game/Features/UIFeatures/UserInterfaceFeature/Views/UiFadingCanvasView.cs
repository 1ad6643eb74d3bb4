using Engine;

namespace Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

/// <summary>A screen that fades in and out; it goes on being drawn until it has faded.</summary>
public abstract class UiFadingCanvasView : UiCanvasView
{
    Tween? fade;

    public float ShowHideDuration { get; set; } = 0.25f;

    public override void OnOpenedStateEvent(UiEntity entity)
    {
        fade.Kill();
        // Opened again while it is seen, a screen must not blink.
        var shown = canvas.Enabled ? canvasGroup.Alpha : 0;
        base.OnOpenedStateEvent(entity);
        canvasGroup.Alpha = shown;
        fade = canvasGroup.Fade(1, ShowHideDuration).Ease(Ease.Linear);
    }

    public override void OnClosedStateEvent(UiEntity entity)
    {
        fade.Kill();
        canvasGroup.Interactable = canvasGroup.BlocksRaycasts = false;
        fade = canvasGroup.Fade(0, ShowHideDuration).Ease(Ease.Linear).OnComplete(() => base.OnClosedStateEvent(entity));
    }
}
