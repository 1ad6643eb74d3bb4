using Engine;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Content.Screens;

/// <summary>
/// The furniture of the menus, for <c>using static</c>. Slate is for bars and walls; what is read stands on sailcloth, or has a
/// contour. Lime means "can be had", blue is an advertisement. Only buttons, sheets and the dim take taps.
/// </summary>
public static class Kit
{
    /// <summary>Letters on sailcloth: plain, quiet, a gain, and a price that is too high for the wallet.</summary>
    public static readonly Color
        Sepia = Color.Parse("#33262B"), Faded = Color.Parse("#6B5038"), Gain = Color.Parse("#3F7A14"), TooExpensive = Color.Parse("#C8161D");

    /// <summary>A price that is too high for the wallet, on slate.</summary>
    public static readonly Color TooExpensiveOnSlate = Color.Parse("#FF6B5E");

    public static readonly Color Lime = Color.Parse("#CBE85C"), Gold = Color.Parse("#FFD777"), Cream = Color.Parse("#FFF3D6");
    public static readonly Color Night = Color.Parse("#071B28"), SeaGreen = Color.Parse("#1FB5A8");

    /// <summary>Buttons higher than this use the large drawings.</summary>
    const float SmallButtonHeight = 56;

    /// <summary>A drawing in its own size.</summary>
    public static RectTransform Art(string name) => Ui.Image(Pictures.Get(name)).Untouchable();

    /// <summary>An icon that keeps its shape within a square.</summary>
    public static RectTransform Art(string name, float size) => Style.Picture(name, size);

    /// <summary>A drawing stretched to a size; its borders stay as drawn.</summary>
    public static RectTransform Art(string name, float width, float height) => Art(name).Size(width, height);

    public static RectTransform Glow(Color color, float width, float height, float alpha = 1) => Art("glow", width, height).Tinted(color, alpha);

    /// <summary>A drawing as wide as a narrow screen, which its mirror images continue to a wide window's edges.</summary>
    /// <param name="light">Of the mirror images; less keeps the eye in the middle.</param>
    public static RectTransform Continued(string name, float light = 1, Color? tint = null)
    {
        var color = tint ?? Color.White;
        var shaded = new Color(color.R * light, color.G * light, color.B * light);
        var beside = Ui.Rect("Beside").OutsideNarrow();
        foreach (var place in (ReadOnlySpan<int>)[-3, 3, -2, 2, -1, 1])
            beside.Add(Ui.Image(Pictures.Get(name), shaded).At(place * Screen.NarrowWidth, 0).Scaled(place % 2 == 0 ? 1 : -1, 1));
        return Ui.Rect(name, beside, Ui.Image(Pictures.Get(name), color));
    }

    /// <summary>What a wide window shows on both sides of a narrow screen's picture. Without a drawing of its own the left side mirrors the right.</summary>
    /// <param name="overlap">How far it reaches into the narrow picture.</param>
    public static RectTransform Sides(string right, string? left = null, float overlap = 0)
    {
        return Ui.Rect("Sides", Side(left ?? right, -1).Scaled(left == null ? -1 : 1, 1), Side(right, 1)).OutsideNarrow();

        RectTransform Side(string name, int side) => Art(name).As(out var art).At(side * ((Screen.NarrowWidth + art.Width) / 2 - overlap), 0);
    }

    /// <summary>Keeps taps on whatever part of a screen is empty from what lies behind it.</summary>
    public static RectTransform Depths() => Ui.Image(color: Color.Clear, name: "Depths").Wide();

    /// <summary>Sailcloth to write on.</summary>
    public static RectTransform Sheet(float width, float height) => Style.Panel(width, height, "sheet");

    /// <summary>One line that shrinks to its width. Without a width it is as wide as its text, for rows.</summary>
    public static RectTransform Words(string text, float size, Color color, float width = 0, FontWeight weight = FontWeight.Black)
    {
        var line = Ui.Label(text, size, color, weight).With<Label>(label => (label.Wraps, label.ShrinksToFit) = (false, width > 0));
        return width > 0 ? line.Size(width, size * 1.4f) : line.Fit();
    }

    /// <summary>Several lines that wrap within a box.</summary>
    public static RectTransform Paragraph(string text, float size, Color color, float width, float height, FontWeight weight = FontWeight.Medium) =>
        Ui.Label(text, size, color, weight).Size(width, height);

    /// <summary>One line with a contour, for standing on pictures.</summary>
    public static RectTransform Inked(string text, float size, float width = 0, Color? color = null) =>
        Words(text, size, color ?? Cream, width).With<Label>(label => (label.Outline, label.OutlineColor) = (MathF.Max(1.7f, size * .105f), Style.Ink));

    /// <summary>A sign with the name of a place.</summary>
    public static RectTransform Plaque(string text, float width = 180, float size = 26) => Plaque(text, width, size, out _);

    public static RectTransform Plaque(string text, float width, float size, out Label label) =>
        Art("plaque", width, 52).Add(Words(text, size, Sepia, width - 30).At(0, 2).With(out label));

    /// <summary>A ribbon for the headline of good news.</summary>
    public static RectTransform Ribbon(string text, float width, float size = 26) => Ribbon(text, width, size, out _);

    public static RectTransform Ribbon(string text, float width, float size, out Label label) =>
        Art("ribbon", width, 62).Add(Inked(text, size, width - 80).At(0, 5).With(out label));

    /// <summary>Covers the screen behind a popup, for the eye and for taps.</summary>
    public static RectTransform Dim(float alpha = .9f) => Ui.Image(color: Night.WithAlpha(alpha), name: "Dim").Wide();

    /// <summary>The lighter dim over a battle, which stays in sight.</summary>
    public static RectTransform BattleDim() => Dim().Tinted(Color.Parse("#05283C"), .8f).With<Appearing>(dim => dim.Seconds = .15f);

    /// <summary>The dim with its sea green glow; it fades in whenever its screen opens.</summary>
    public static RectTransform Backdrop(float alpha = .9f) =>
        Dim(alpha).Add(Glow(SeaGreen, 900, 1000, .7f)).With<Appearing>(appearing => appearing.Seconds = .15f);

    /// <summary>The body of a popup: it grows into place whenever its screen opens. Give it no scale of its own.</summary>
    public static RectTransform Growing(this RectTransform popup) => popup.With<PopupGrowth>();

    /// <summary>Swells slowly, to mark the button that leads on. Everything on a screen swells at the same time.</summary>
    public static RectTransform Breathing(this RectTransform rect, float depth = .015f) =>
        rect.With<Pulsing>(pulse => (pulse.Depth, pulse.Seconds) = (depth, 1.6f));

    /// <summary>Light behind good news, with two wheels of rays that turn against each other. Gold alone turns brown over the dim.</summary>
    public static RectTransform Burst(float size = 860) => Ui.Rect("Burst",
        Glow(SeaGreen, size * 1.14f, size * 1.14f),
        Art("rays", size, size).Tinted(Color.Parse("#8FF5E0"), .42f).With<Turning>(wheel => wheel.Speed = 5),
        Glow(Color.Parse("#FFF0B0"), size * .6f, size * .6f),
        Art("rays", size * .58f, size * .58f).Tinted(Color.Parse("#FFF6D0"), .8f).With<Turning>(wheel => wheel.Speed = -8));

    /// <summary>The pulsing lime "!": something can be had here.</summary>
    public static RectTransform Badge() => Art("badge-go", 21, 21).Named("Badge").Add(Words("!", 14, Style.Ink, 21)).With<Pulsing>();

    public static RectTransform CloseKnob() => Art("knob-close").Named("Close").Tappable();

    /// <summary>A small drawing that takes taps on 44 x 44.</summary>
    public static RectTransform Knob(string picture, string name) => Ui.Image(color: Color.Clear, name: name).Size(44, 44).Tappable().Add(Art(picture));

    /// <summary>A button with things in a row on its face. A view beside it hears the tap: <c>.With&lt;UiActionButtonView&gt;(out var buy)</c>.</summary>
    /// <param name="kind">"go" (lime), "film" (blue), "slate", "gold", "pearl", "danger", "mana" or "off".</param>
    public static RectTransform Key(string kind, float width, float height, params ReadOnlySpan<RectTransform> face)
    {
        var isLarge = height > SmallButtonHeight;
        var lip = kind == "off" ? 0 : isLarge ? 7 : 4;
        return Art(isLarge ? $"button-{kind}-large" : $"button-{kind}", width, height).Tappable()
            .Add(Ui.Row(isLarge ? 8 : 5, face).Stretch(new(0, 0, 0, lip)));
    }

    public static RectTransform LimeButton(string text, float width, float height = 44) =>
        Key("go", width, height, Words(text, LetterSize(height), Style.Ink)).Named(text);

    /// <param name="currency">Its picture: "coin", "pearl" or "mana".</param>
    /// <param name="amount">Turn it <see cref="TooExpensive"/> when the player is short.</param>
    public static RectTransform PriceButton(string currency, float width, float height, out Label amount) =>
        Key("go", width, height, Art(currency, LetterSize(height) * 1.4f), Words("0", LetterSize(height), Style.Ink).With(out amount)).Named("Buy");

    static float LetterSize(float buttonHeight) => buttonHeight > SmallButtonHeight ? 26 : 18;
}
