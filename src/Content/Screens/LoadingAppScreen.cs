/*
 * Builds the canvas shown while the app loads: the title picture with its garrison, a gold
 * progress bar, a percentage and a version line. Build collects these parts as it lays them out
 * and hands them to the view at the end; the 0% and the empty version are only starting values.
 */
using Engine;
using Game.Runtime.Features.UIFeatures.LoadingAppMenuFeature;

namespace Content.Screens;

/// <summary>Takes over from the title, with the same picture, and shows that the game is on its way.</summary>
static class LoadingAppScreen
{
    /// <summary>
    /// The title goes to the view as it is and may be null: InterfaceRoot passes one, the gallery
    /// builds without.
    /// </summary>
    public static UiLoadingAppMenuView Build(SceneObject? title = null)
    {
        Ui.Screen("LoadingApp",
            Kit.Depths(),
            TitleScreen.Picture(),
            Garrison.OnTitle().Arranged(TitleScreen.Nearer),
            Style.Picture("bar-track", 0, 14)
                .Arranged(static bar => bar.Bottom(14, above: 92, sides: 70), static bar => bar.Bottom(16, above: 76, sides: -20))
                .Add(Style.Picture("bar-gold", 0, 0).Stretch(new(2)).With<Image>(out var fill)),
            Style.Value("0%")
                .Arranged(static percent => percent.Bottom(26, above: 112), static percent => percent.Bottom(26, above: 100))
                .With<Label>(out var percent),
            Style.Caption("", 12).Bottom(16, above: 18).With<Label>(out var version))
            // News may open while it fades.
            .Narrow().With<Canvas>(canvas => canvas.SortingOrder = ScreenOrder.News - 1)
            .With<UiLoadingAppMenuView>(out var view);
        // The gold picture is stretched over the whole track less 2 on each side, so progress must
        // show through the fill, which grows from the left, and not through the picture's width.
        fill.Fill = FillMethod.LeftToRight;
        (view.Fill, view.LoadingLabel, view.AppVersionText, view.Title) = (fill, percent, version, title);
        return view;
    }

    [Exhibits]
    static void Exhibit() => Gallery.Add("loading-app", () => InterfaceRoot.ShowAlone(Build()), 1.2f);
}
