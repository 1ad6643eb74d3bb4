using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// Text, see <see cref="TextLayout"/> for the tags it may hold. By default it lets the pointer through, so that it never
/// hides the button that it names.
/// </summary>
public sealed class Label : Graphic
{
    readonly TextLayout layout = new();
    char[] characters = [];
    int length;
    string? text = "";
    bool isRead;
    (float Room, float Across) arrangedFor = (float.NaN, 0);

    FontWeight weight = FontWeight.Bold;
    float size = 14;
    float lineSpacing = 1;
    float letterSpacing;
    Alignment alignment = Alignment.MiddleCenter;
    bool wraps = true;
    bool shrinksToFit;
    float outline;
    Color outlineColor = Color.Black;

    public Label() => IsHitTarget = false;

    /// <summary>Null counts as an empty text.</summary>
    [System.Diagnostics.CodeAnalysis.AllowNull]
    public string Text
    {
        get => text ??= new(characters, 0, length);
        set
        {
            SetText((value ?? "").AsSpan());
            text = value ?? "";
        }
    }

    /// <summary>Sets the text without making a string, for what changes often: SetText($"Wave {number}/{count}").</summary>
    public void SetText(ref DefaultInterpolatedStringHandler written)
    {
        SetText(written.Text);
        written.Clear();
    }

    /// <summary>Shows a number after a short prefix. Interpolation boxes numbers until its code has been optimised; this never does.</summary>
    public void SetNumber(int value, string prefix = "")
    {
        Span<char> written = stackalloc char[prefix.Length + "-2147483648".Length];
        prefix.CopyTo(written);
        value.TryFormat(written[prefix.Length..], out var digits, provider: System.Globalization.CultureInfo.InvariantCulture);
        SetText(written[..(prefix.Length + digits)]);
    }

    public void SetText(ReadOnlySpan<char> value)
    {
        if (value.SequenceEqual(characters.AsSpan(0, length))) return;
        if (characters.Length < value.Length) characters = new char[Math.Max(value.Length, 16)];
        value.CopyTo(characters);
        length = value.Length;
        text = null;
        MarkUnread();
    }

    public FontWeight Weight
    {
        get => weight;
        set => SetStyle(ref weight, value);
    }

    /// <summary>The letters' size in units.</summary>
    public float Size
    {
        get => size;
        set => SetStyle(ref size, value);
    }

    /// <summary>Next to the distance that the typeface asks for.</summary>
    public float LineSpacing
    {
        get => lineSpacing;
        set => SetStyle(ref lineSpacing, value);
    }

    /// <summary>Added after every letter, next to the letters' size.</summary>
    public float LetterSpacing
    {
        get => letterSpacing;
        set => SetStyle(ref letterSpacing, value);
    }

    public Alignment Alignment
    {
        get => alignment;
        set => Change(ref alignment, value);
    }

    /// <summary>Breaks lines that are wider than the rectangle.</summary>
    public bool Wraps
    {
        get => wraps;
        set => SetStyle(ref wraps, value);
    }

    /// <summary>Makes the letters smaller, down to half, until the text fits into the rectangle.</summary>
    public bool ShrinksToFit
    {
        get => shrinksToFit;
        set => Change(ref shrinksToFit, value);
    }

    /// <summary>Units by which a contour reaches beyond the letters, so that they can be read on anything.</summary>
    public float Outline
    {
        get => outline;
        set => Change(ref outline, value);
    }

    public Color OutlineColor
    {
        get => outlineColor;
        set => Change(ref outlineColor, value);
    }

    /// <summary>The width of the text with no line broken.</summary>
    public override float ContentWidth
    {
        get
        {
            Arrange(float.PositiveInfinity);
            return layout.Width;
        }
    }

    public override float ContentHeight(float width)
    {
        Arrange(width);
        return layout.Height;
    }

    /// <summary>The letters in their places for the present size.</summary>
    public TextLayout GetLayout()
    {
        Arrange(RectTransform.Width);
        return layout;
    }

    protected override void Build(CanvasMesh into, in Rect rect, IGlyphAtlas? glyphs)
    {
        if (length == 0 || glyphs == null) return;
        var scale = shrinksToFit ? FindScale(rect) : 1;
        Arrange(rect.Width / scale);
        var corner = new Vector2(rect.X, rect.Top - (rect.Height - layout.Height * scale) * alignment.Down());
        if (outline > 0) AddLetters(into, glyphs, corner, scale, outline);
        AddLetters(into, glyphs, corner, scale, 0);
    }

    void AddLetters(CanvasMesh into, IGlyphAtlas glyphs, Vector2 corner, float scale, float wider)
    {
        foreach (ref readonly var glyph in layout.Glyphs)
        {
            var pen = corner + glyph.Pen * scale;
            var unit = glyph.Size * scale;
            if (glyph.Icon is { } icon)
            {
                if (wider > 0) continue;
                var (width, height) = (icon.Texture.Width, icon.Texture.Height);
                var box = TextLayout.IconBox(icon, unit);
                into.Add(new(pen.X + box.X, pen.Y + box.Y, box.Width, box.Height),
                    new(icon.Area.X / width, icon.Area.Y / height, icon.Area.Width / width, icon.Area.Height / height), icon.Texture, Color.White);
            }
            else if (glyphs.TryGet(glyph.Font, glyph.Glyph, wider / glyph.Size, out var picture))
            {
                var box = picture.Box;
                var place = new Rect(pen.X + box.X * unit, pen.Y + box.Y * unit, box.Width * unit, box.Height * unit);
                into.Add(place, picture.Uv, picture.Texture, wider > 0 ? outlineColor : glyph.Own);
            }
        }
    }

    float FindScale(in Rect rect)
    {
        float fits = .5f, tooLarge = 1;
        if (Fits(1, rect)) return 1;
        for (var i = 0; i < 6; i++)
        {
            var middle = (fits + tooLarge) / 2;
            if (Fits(middle, rect)) fits = middle;
            else tooLarge = middle;
        }
        return fits;
    }

    bool Fits(float scale, in Rect rect)
    {
        Arrange(rect.Width / scale);
        return layout.Width * scale <= rect.Width + .01f && layout.Height * scale <= rect.Height + .01f;
    }

    void Arrange(float room)
    {
        if (!isRead)
        {
            layout.Read(characters.AsSpan(0, length), weight, size, lineSpacing, letterSpacing);
            isRead = true;
            arrangedFor.Room = float.NaN;
        }
        var wanted = (room, alignment.Across());
        if (arrangedFor == wanted) return;
        arrangedFor = wanted;
        layout.Arrange(room, wraps, alignment.Across());
    }

    void SetStyle<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        MarkUnread();
    }

    void MarkUnread()
    {
        isRead = false;
        MarkContentChanged();
    }
}
