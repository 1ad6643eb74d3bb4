/*
 * Asks the player to confirm or cancel the purchase that the local services hold. Build makes the
 * panel once and hidden; Step follows services.PurchasePanel, fills in the goods when the model
 * changes, and swaps the buttons for a turning hourglass while the payment runs. The buttons only
 * call the model, and its outcome is seen in a later Step.
 */
using Content.Screens;
using Engine;

namespace Content.Outside;

/// <summary>Asks for a payment in the name of the local store.</summary>
sealed class PurchasePanel : Component, IStep
{
    LocalServices services = null!;
    /// <summary>
    /// The model seen in the last Step. It lags behind the services on purpose: Step tests it
    /// before renewing it.
    /// </summary>
    PurchasePanelModel? shown;
    SceneObject content = null!, buttons = null!, wait = null!;
    RectTransform hourglass = null!;
    Image icon = null!;
    Label title = null!, price = null!;

    public static RectTransform Build(LocalServices services)
    {
        var panel = Ui.Rect("Purchase").Stretch().With<Canvas>().With<Raycaster>().With<PurchasePanel>(out var view);
        Ui.Rect("Content",
            Ui.Image(color: Style.Ink.WithAlpha(.62f), name: "Shade").Stretch(),
            Style.Panel(366, 306).Arranged(
                static panel => panel.Anchor(Alignment.LowerCenter, 0, 12).Scaled(1), static panel => panel.Anchor(Alignment.MiddleCenter).Scaled(1.2f)).Add(
                Style.Caption("Skerryhold store").Top(20, 22, 20),
                Ui.Image(Pictures.Get("tile"), name: "Goods").Size(318, 88).Anchor(Alignment.UpperCenter, 0, -52).Add(
                    Style.Picture("store", 60).Anchor(Alignment.MiddleLeft, 14).With<Image>(out view.icon),
                    Style.Value("", 20).Size(140, 60).Anchor(Alignment.MiddleLeft, 84)
                        .With<Label>(label => (label.Alignment, label.Wraps) = (Alignment.MiddleLeft, true)).With<Label>(out view.title),
                    Style.Value("", 22).Size(80, 40).Anchor(Alignment.MiddleRight, -14)
                        .With<Label>(label => label.Alignment = Alignment.MiddleRight).With<Label>(out view.price)),
                Style.Text("No money is taken. The goods are yours.", 13).Top(20, 158, 16).With<Label>(label => label.Color = Style.Quiet),
                Ui.Rect("Buttons",
                    Style.LargeButton("slate", "Cancel", 148).Anchor(Alignment.MiddleLeft).Button(() => view.shown?.Cancel()),
                    Style.LargeButton("go", "Confirm", 160).Anchor(Alignment.MiddleRight).Button(() => view.shown?.Confirm()))
                    .Bottom(66, 28, 24).As(out var buttons),
                Ui.Rect("Wait", Style.Picture("hourglass", 48).As(out view.hourglass)).Bottom(66, 28, 24).As(out var wait)))
            .Stretch().As(out var content);
        (view.services, view.content, view.buttons, view.wait) = (services, content.SceneObject, buttons.SceneObject, wait.SceneObject);
        // Hidden until a Step finds a purchase. The component is on the outer panel, so it does
        // not switch itself off with the content.
        view.content.SetActive(false);
        return panel.Add(content);
    }

    /// <summary>
    /// On opening, shown is still null but the services have a model, so the content appears and is
    /// filled in the same step. On closing, the old model keeps it in sight for one step more, and
    /// the next one hides it.
    /// </summary>
    public void Step()
    {
        // It goes a frame late: only then the popup below shows the goods, and no longer their price.
        content.SetActive((shown ?? services.PurchasePanel) != null);
        if (services.PurchasePanel != shown)
        {
            shown = services.PurchasePanel;
            // Goods without an icon of their own get the picture of the store.
            if (shown != null) (icon.Sprite, title.Text, price.Text) = (shown.Icon ?? Pictures.Get("store"), shown.Product.Title, shown.Price);
        }
        if (shown == null) return;
        buttons.SetActive(!shown.IsPaying);
        wait.SetActive(shown.IsPaying);
        // Turns clockwise by 240 degrees a second, one round in 1.5 seconds, whatever the time
        // scale of the game.
        if (shown.IsPaying) hourglass.LocalEulerAngles -= new System.Numerics.Vector3(0, 0, 240 * Clock.UnscaledDelta);
    }
}
