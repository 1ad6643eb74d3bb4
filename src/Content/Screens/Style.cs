using Engine;

namespace Content.Screens;

/// <summary>What all screens have in common: colours, letters, panels and buttons.</summary>
public static class Style
{
    public static readonly Color Ivory = Color.Parse("#F9EDD2");
    public static readonly Color Quiet = Color.Parse("#A9B8C9");
    public static readonly Color Ink = Color.Parse("#1C1926");

    /// <summary>The lower rim of a button, on which nothing may stand.</summary>
    const float Lip = 4, LargeLip = 8;

    /// <summary>Large letters with a contour, readable on any picture.</summary>
    public static RectTransform Title(string text, float size = 60) =>
        Ui.Label(text, size, Color.Parse("#FFF3D6"), FontWeight.Black, "Title")
            .With<Label>(label => (label.Outline, label.OutlineColor, label.LetterSpacing, label.ShrinksToFit) = (size * .1f, Ink, .02f, true));

    public static RectTransform Heading(string text) => Ui.Label(text, 25, Ivory, FontWeight.Black, "Heading").With<Label>(FitIn);

    /// <summary>Amounts and levels.</summary>
    public static RectTransform Value(string text, float size = 20) => Ui.Label(text, size, Ivory, FontWeight.Black, "Value").With<Label>(FitIn);

    public static RectTransform Text(string text, float size = 14) => Ui.Label(text, size, Ivory, FontWeight.Medium, "Text");

    /// <summary>What explains a value beside it.</summary>
    public static RectTransform Caption(string text, float size = 14) => Ui.Label(text, size, Quiet, FontWeight.Bold, "Caption").With<Label>(FitIn);

    public static RectTransform Picture(string name, float size) => Picture(name, size, size);

    public static RectTransform Picture(string name, float width, float height) =>
        Ui.Image(Pictures.Get(name)).Size(width, height).With<Image>(image => image.PreservesAspect = image.Sprite!.Border == default).Untouchable();

    /// <summary>A slate panel that keeps taps from what lies behind it.</summary>
    public static RectTransform Panel(float width, float height, string picture = "panel-large") =>
        Ui.Image(Pictures.Get(picture), name: "Panel").Size(width, height);

    /// <summary>
    /// The small button, 44 high. The view beside it hears the tap: <c>.With&lt;UiActionButtonView&gt;(out var buy)</c>.
    /// </summary>
    /// <param name="kind">"go", "slate", "gold", "pearl", "danger", "mana" or "off".</param>
    public static RectTransform Button(string kind, string text, float width = 77) => Button($"button-{kind}", text, width, 44, 18, Lip, kind);

    /// <summary>The main button of a screen.</summary>
    public static RectTransform LargeButton(string kind, string text, float width = 212) => Button($"button-{kind}-large", text, width, 66, 26, LargeLip, kind);

    static RectTransform Button(string picture, string text, float width, float height, float size, float lip, string kind) =>
        Ui.Image(Pictures.Get(picture), name: text).Size(width, height).Tappable().Add(
            Ui.Label(text, size, kind is "slate" or "off" ? Ivory : Ink, FontWeight.Black).Stretch(new(10, 10, 0, lip)).With<Label>(FitIn));

    static void FitIn(Label label) => (label.Wraps, label.ShrinksToFit) = (false, true);
}
