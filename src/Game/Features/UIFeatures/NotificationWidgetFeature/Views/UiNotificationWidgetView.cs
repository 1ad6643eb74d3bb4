/*
 * Shows the toast on its canvas. Opening and closing each start a fade through FadeTo, and a new
 * message replaces the text at once. A tap only sets a request on the entity; HideImmediateSystem
 * then closes the widget, which leads back to OnClosedStateEvent.
 */
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures.NotificationWidgetFeature;

/// <summary>Fades from whatever opacity it has reached, and takes taps only while it is fully shown.</summary>
public sealed class UiNotificationWidgetView : UiCanvasView, IPointerClickHandler, INotificationWidgetMessageListener
{
    Tween? fade;

    public Label MessageBox { get; set; } = null!;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isNotificationWidget = true;
        MessageBox.Text = "";
        entity.AddNotificationWidgetMessageListener(this);
        return entity;
    }

    public override void OnOpenedStateEvent(UiEntity entity)
    {
        SceneObject.SetActive(true);
        canvas.Enabled = true;
        FadeTo(1).OnComplete(() => TakeTaps(true));
    }

    public override void OnClosedStateEvent(UiEntity entity)
    {
        TakeTaps(false);
        FadeTo(0).OnComplete(() => SetActive(false));
    }

    public void OnPointerClick(PointerEvent pointer) => linkedEntity!.isRequestSelfNotificationWidgetHideImmediate = true;

    public void OnNotificationWidgetMessage(UiEntity entity, string message) => MessageBox.Text = message;

    Tween FadeTo(float alpha)
    {
        // Without this, a fade-out cut short by a new message would run on and switch the reopened
        // toast off at its end.
        fade.Kill();
        // The duration is the full one even from halfway: from 0.5 down to 0 also takes
        // HideDuration.
        return fade = canvasGroup.Fade(alpha, RootConfig.Instance.notificationConfig.HideDuration);
    }

    void TakeTaps(bool value) => canvasGroup.Interactable = canvasGroup.BlocksRaycasts = graphicRaycaster.Enabled = value;
}
