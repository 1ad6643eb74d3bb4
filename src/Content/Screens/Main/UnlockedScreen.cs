/*
 * Builds the popup that announces unlocked content. Build layers a dimmed, tappable background, a
 * burst, sparks and a medal, then a figure frame, a drawing, a ribbon, a description and a hint.
 * The parts that depend on the content go to the view, which receives icon, header and description
 * through OnUnlockContentMenuInfo. Exhibits shows the popup once for each item that can be
 * unlocked and for each piece of news.
 */
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Features.UIFeatures.UnlockContentMenuFeature;
using static Content.Screens.Kit;

namespace Content.Screens;

/// <summary>Good news on a medal: something has been unlocked. The whole screen takes the tap.</summary>
static class UnlockedScreen
{
    /// <summary>
    /// The ribbon, its header label and the view's UnrolledWidth all derive from this. The label is
    /// 96 narrower, 194, which keeps the text off the ribbon's ends.
    /// </summary>
    const float RibbonWidth = 290;

    /// <summary>
    /// Position and size of each spark. The index also sets its pace in Spark, 1.1 + .17 * index
    /// seconds: 1.1 for the first and 2.29 for the eighth, so they drift out of step.
    /// </summary>
    static readonly (float X, float Y, float Size)[] Sparks =
        [(52, 272, 30), (338, 258, 22), (360, 330, 13), (28, 344, 14), (310, 228, 11), (330, 540, 18), (56, 536, 12), (88, 236, 12)];

    public static UiUnlockContentMenuView Build()
    {
        Ui.Screen("Unlocked",
            Dim(.97f).With<Button>(out var close),
            Burst().Put(195, 390),
            Ui.Rect("Sparks", [.. Sparks.Select(Spark)]).Stretch(),
            Ui.Rect("Medal", Art("unlock-medal").Stretch(), Art("unlock-lawn").Stretch().With<Image>(out var lawn), Art("unlock-wreath").Stretch())
                .Size(345, 345).Put(195, 390).With<Popping>(medal => medal.Seconds = .4f),
            Ui.Rect("Figure").Size(270, 310).Put(195, 352).As(out var figureFrame),
            Ui.Rect("Drawing", Art("unlock-store", 200).Stretch().With<Image>(out var icon)).Size(190, 190).Put(195, 398).As(out var drawingFrame),
            Ribbon("", RibbonWidth, 30, out var header).Scaled(1.2f).Put(195, 184).As(out var ribbon),
            Paragraph("", 19, Style.Ivory, 330, 80, FontWeight.Bold).Put(195, 614).With<Label>(out var description),
            Ui.Rect("Hint", Words("Click to continue", 16, Gold), Art("flourish").Scaled(.7f).At(-109, 0), Art("flourish").Scaled(-.7f, .7f).At(109, 0))
                .Put(195, 722).With<CanvasGroup>(out var hint))
            .Popup().With<Canvas>(canvas => canvas.SortingOrder = ScreenOrder.News)
            .With<UiUnlockContentMenuView>(out var view);
        ((RectTransform)header.Transform).Size(RibbonWidth - 96, 42);
        view.Icon = icon;
        view.Lawn = lawn;
        // The figure's frame is an empty rectangle, while the drawing's frame already holds the
        // icon's image. They overlap on the medal, and the view gets both.
        view.FigureFrame = figureFrame;
        view.DrawingFrame = drawingFrame;
        view.HeaderLabel = header;
        view.DescriptionLabel = description;
        view.CloseHint = hint;
        view.CloseButton = close;
        view.Ribbon = ribbon;
        // The view gets the ribbon's two widths, 134 rolled up and 290 unrolled. The second must
        // match the width with which the ribbon was built.
        view.RolledWidth = 134;
        view.UnrolledWidth = RibbonWidth;
        return view;
    }

    /// <summary>Each twinkles at a pace of its own.</summary>
    static RectTransform Spark((float X, float Y, float Size) spark, int index) =>
        Art("spark", spark.Size, spark.Size).Tinted(Color.Parse("#FFF3C8")).Put(spark.X, spark.Y)
            .With<Pulsing>(twinkle => (twinkle.Depth, twinkle.Seconds) = (.35f, 1.1f + .17f * index));

    [Exhibits]
    static void Exhibits()
    {
        // Only content that starts locked and is not disabled can ever be announced.
        var opened = RootConfig.Instance.userContentConfig.All.Where(static item => !item.unlocked && !item.disabled);
        // The range cuts the common prefix of 16 characters, so id_user-content_x is listed as
        // unlocked-x. An id shorter than the prefix would throw. Each round of foreach has its own
        // item, so the callback needs no copy.
        foreach (var item in opened.Concat(RootConfig.Instance.islandsBundleConfig.News))
            Gallery.Add($"unlocked-{item.id["id_user-content_".Length..]}", () =>
            {
                var popup = Build();
                // ShowAlone runs first, as an argument, and supplies what the event method needs.
                popup.OnUnlockContentMenuInfo(InterfaceRoot.ShowAlone(popup), item.icon, item.header, item.description);
            }, 1.2f);
    }
}
