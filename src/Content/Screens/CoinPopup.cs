/*
 * Makes the small popup of a coin and an amount, through a template that calls Build for its
 * views; the caller then shows an amount, as the exhibit does with 25.
 */
using Engine;
using Game.Runtime.Features.UIFeatures.MiscFeatures;

namespace Content.Screens;

static class CoinPopup
{
    public static readonly Template<UIMetaCoinPopupView> Template = new("coin-popup", Build);

    static UIMetaCoinPopupView Build()
    {
        // The label starts 36 from the left, 4 units past the coin.
        Ui.Rect("CoinPopup").Size(110, 36)
            .Add(Style.Picture("coin", 32).Anchor(Alignment.MiddleLeft), Style.Title("", 22).Stretch(new(36, 0, 0, 0)).With<Label>(out var amount))
            .With<CanvasGroup>(out var group)
            .With<UIMetaCoinPopupView>(out var view);
        view.Amount = amount;
        view.Group = group;
        return view;
    }

    [Exhibits]
    static void Exhibit() => Gallery.Add("coin-popup", static () =>
    {
        var screen = Ui.Screen("Popups");
        Scene.Current.Place(screen.SceneObject);
        Template.Instantiate(screen).Show(25);
    }, .3f);
}
