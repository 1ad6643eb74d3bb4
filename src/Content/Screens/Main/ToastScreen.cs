/*
 * Builds the toast, a slip with a warning sign and a single message, and gives the message label
 * to its view. Build adds the canvas that sets the sorting order, while Slip makes only the slip
 * and can be used without it. The label starts empty.
 */
using Engine;
using Game.Runtime.Features.UIFeatures.NotificationWidgetFeature;
using static Content.Screens.Kit;

namespace Content.Screens;

/// <summary>A short message above the navigation bar, over everything else.</summary>
static class ToastScreen
{
    public static UiNotificationWidgetView Build()
    {
        Ui.Screen("Toast", Slip(out var message))
            .With<Canvas>(canvas => canvas.SortingOrder = ScreenOrder.Toast)
            .With<UiNotificationWidgetView>(out var view);
        view.MessageBox = message;
        return view;
    }

    /// <summary>The slip of sailcloth with its warning sign.</summary>
    public static RectTransform Slip(out Label message) =>
        Style.Panel(300, 58, "toast").Arranged(static slip => slip.Up(128).Scaled(1), static slip => slip.Up(150).Scaled(1.2f)).Add(
            Art("warning").Scaled(.85f).Put(33, 25),
            Words("", 17, Sepia, 236).Put(166, 26).With(out message));

    [Exhibits]
    static void Exhibit() => Gallery.Add("toast", static () =>
    {
        var toast = Build();
        // The argument is evaluated before the call, so the toast is on show before its message
        // arrives.
        toast.OnNotificationWidgetMessage(InterfaceRoot.ShowAlone(toast), "Advertising is not ready");
    }, 1);
}
