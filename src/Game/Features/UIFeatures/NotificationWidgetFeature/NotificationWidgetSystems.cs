/*
 * Carries a message from a request to the notification widgets, shows it once its time has come
 * and closes it again. ShowWidgetSystem copies the request onto the widgets, and
 * SelfShowWidgetSystem opens them and sets the time of closing. HideWidgetSystem, or a tap through
 * HideImmediateSystem, ends the show.
 */
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.NotificationWidgetFeature;

/// <summary>The toast: one short message at a time. There is no queue; a newer message replaces the one that waits or shows.</summary>
public sealed class NotificationWidgetSystems : Feature
{
    public NotificationWidgetSystems(Contexts contexts)
    {
        Add(new DisplayEventsCleanupSystem(contexts, NotificationWidget));
        Add(new HideImmediateSystem(contexts));
        Add(new ShowWidgetSystem(contexts));
        Add(new SelfShowWidgetSystem(contexts));
        // Runs after the showing: a new message in the very frame in which the old one expires
        // moves the time on before it is checked here, and the toast stays open.
        Add(new HideWidgetSystem(contexts));
    }
}

public sealed class HideImmediateSystem(Contexts contexts)
    : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfNotificationWidgetHideImmediate, NotificationWidget)
{
    protected override void Serve(UiEntity widget)
    {
        widget.Close();
        // Otherwise HideWidgetSystem would close the widget a second time when that time came.
        if (widget.hasNotificationWidgetHideDelay) widget.RemoveNotificationWidgetHideDelay();
    }
}

public sealed class ShowWidgetSystem(Contexts contexts) : RequestSystem<UiEntity>(contexts.ui, RequestNotificationWidgetShow)
{
    readonly IGroup<UiEntity> widgets = contexts.ui.AllOf(NotificationWidget);

    protected override void Serve(UiEntity request)
    {
        var toast = request.requestNotificationWidgetShow;
        foreach (var widget in widgets) widget.ReplaceRequestSelfNotificationWidgetShow(toast.message, toast.delay);
    }
}

public sealed class SelfShowWidgetSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> pending = contexts.ui.AllOf(NotificationWidget, RequestSelfNotificationWidgetShow);

    public void Execute()
    {
        foreach (var widget in pending)
        {
            // The delay is a point in time, not a span: 12 waits until the clock reads 12. A
            // skipped request stays on the widget for the next run.
            if (widget.requestSelfNotificationWidgetShow.delay > Clock.Now) continue;
            widget.ReplaceNotificationWidgetMessage(widget.requestSelfNotificationWidgetShow.message);
            widget.RemoveRequestSelfNotificationWidgetShow();
            // With HideDelay at 5, a toast opened at 12 closes at 17; a second message at 14 moves
            // that to 19.
            widget.ReplaceNotificationWidgetHideDelay((float)Clock.Now + RootConfig.Instance.notificationConfig.HideDelay);
            widget.Open();
        }
    }
}

public sealed class HideWidgetSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> shown = contexts.ui.AllOf(NotificationWidget, NotificationWidgetHideDelay);

    public void Execute()
    {
        foreach (var widget in shown)
        {
            if (widget.notificationWidgetHideDelay.value > Clock.Now) continue;
            widget.RemoveNotificationWidgetHideDelay();
            widget.Close();
        }
    }
}
