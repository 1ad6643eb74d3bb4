/*
 * Shows the slow-motion vignette and fades it through the alpha of its canvas group. Opening and
 * closing each stop the running fade and start their own from the present alpha.
 */
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Core;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures.SlowMotionMenuFeature;

/// <summary>Fades with the same durations and curves as the battle's speed.</summary>
public sealed class UiSlowMotionMenuView : UiCanvasView
{
    public Image Image { get; set; } = null!;

    static TimeControlConfig Config => RootConfig.Instance.timeControlConfig;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isSlowMotionMenu = true;
        Image.Sprite = Config.slowMotionVignetteSprite;
        return entity;
    }

    public override void OnOpenedStateEvent(UiEntity entity)
    {
        // A fade-out that is still running turns round where it stands.
        var alpha = canvasGroup.Alpha;
        base.OnOpenedStateEvent(entity);
        // The base call may change the alpha, so the value read before it is put back.
        canvasGroup.Alpha = alpha;
        // A fade-out left running would pull against the new fade and, at its end, close the view
        // that has just been opened.
        Tweens.Kill(canvasGroup);
        canvasGroup.Fade(1, Config.timeScaleOnSelectedSquadTransitionDuration).Ease(Config.timeScaleOnSelectedSquadEase);
    }

    public override void OnClosedStateEvent(UiEntity entity)
    {
        Tweens.Kill(canvasGroup);
        // The base closing waits for the end of the fade, or the vignette could vanish at once.
        canvasGroup.Fade(0, Config.timeScaleOnDeselectedSquadTransitionDuration).Ease(Config.timeScaleOnDeselectedSquadEase)
            .OnComplete(() => base.OnClosedStateEvent(entity));
    }
}
