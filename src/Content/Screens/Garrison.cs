using Engine;

namespace Content.Screens;

/// <summary>Figures that stand about on pictures of islands.</summary>
static class Garrison
{
    public static RectTransform OnTitle() => Ui.Rect("Garrison",
        Standing("spears-hero", 168, 424), Standing("bows-hero", 240, 428), Standing("swords-hero", 205, 446),
        Standing("mages-follower", 246, 522), Standing("mages-hero", 282, 544),
        Standing("enemy-swordsman", 322, 324, .42f), Standing("enemy-archer", 346, 328, .42f)).Stretch().With<Appearing>();

    /// <param name="x">Of the feet, like y from the upper left corner of what they stand on.</param>
    public static RectTransform Standing(string figure, float x, float y, float scale = .6f)
    {
        var picture = Pictures.Get(Pictures.Figure + figure);
        return Ui.Image(picture).Untouchable().Size(picture.Width * scale, picture.Height * scale)
            .Anchor(Alignment.UpperLeft, x - picture.Width * scale / 2, picture.Height * scale - y);
    }
}
