/*
 * Drives the start-up loading screen with timed fills, not with measured progress. Opening sets
 * the bar to 0 and fills it within a second. Closing completes the fill in half a second while the
 * canvas fades for a full one, and only then runs the base class's closing.
 */
using Engine;
using Game.Runtime.Core;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures.LoadingAppMenuFeature;

public sealed class UiLoadingAppMenuView : UiCanvasView
{
    const float LoadingTime = 1;
    const float HideFillTime = 0.5f;
    const float HideTime = 1;

    Tween? loading;

    public Label LoadingLabel { get; set; } = null!;
    public Image Fill { get; set; } = null!;
    public Label AppVersionText { get; set; } = null!;

    /// <summary>The title picture, which this screen replaces.</summary>
    public SceneObject? Title { get; set; }

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity);
        AppVersionText.Text = $"Ver. {ApplicationInfo.Version}";
        entity.isLoadingAppMenu = true;
        return entity;
    }

    public override void OnOpenedStateEvent(UiEntity entity)
    {
        base.OnOpenedStateEvent(entity);
        Title?.Destroy();
        ShowProgress(0);
        FillUp(LoadingTime);
    }

    /// <summary>Fades out for good; taps pass through from half of the fade.</summary>
    public override void OnClosedStateEvent(UiEntity entity)
    {
        FillUp(HideFillTime);
        Tweens.DelayedCall(HideFillTime, () => graphicRaycaster.Enabled = false).Unscaled().Target(this);
        canvasGroup.Fade(0, HideTime).Ease(Ease.Flash).OnComplete(() => base.OnClosedStateEvent(entity));
    }

    void FillUp(float seconds)
    {
        // Ends the running fill so that two tweens never write the bar at once. The new one starts
        // from the fill reached so far: a close at 0.4 runs from 0.4 to 1 in half a second.
        loading.Kill();
        loading = Tweens.To(() => Fill.FillAmount, ShowProgress, 1, seconds).Ease(Ease.Linear).Target(this);
    }

    /// <summary>
    /// Used for the reset and as the tween's setter, so bar and label stay in step; 0.256 reads as
    /// 26%.
    /// </summary>
    void ShowProgress(float value)
    {
        Fill.FillAmount = value;
        LoadingLabel.SetText($"{value * 100:N0}%");
    }
}
