using System.Globalization;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A letter or an inline icon in its place.</summary>
/// <param name="Pen">Where it starts on the base line, from the upper left corner of the text; y up.</param>
/// <param name="Icon">Shown instead of a letter.</param>
/// <param name="Own">Replaces the label's colour.</param>
public readonly record struct PlacedGlyph(Font Font, ushort Glyph, float Size, Vector2 Pen, Sprite? Icon, Color? Own);

/// <summary>
/// Turns text into placed letters. It knows line breaks ("\n", &lt;br&gt;), &lt;size=N&gt;, &lt;color=#RRGGBB&gt;, &lt;b&gt;, each
/// closed or running to the end, and &lt;sprite=N&gt; for an inline icon of the current size. Anything else is shown as written.
/// </summary>
public sealed class TextLayout
{
    // An inline icon is a little higher than the letters beside it and hangs as far below the base line as above them.
    const float IconHeight = 1.16f;
    const float IconDrop = .22f;

    // Half the height of a capital letter.
    const float LetterMiddle = .356f;

    struct Item
    {
        public char Character;
        public ushort Glyph;
        public Font Font;
        public float Size;
        public float Advance;
        public Sprite? Icon;
        public Color? Own;
    }

    readonly List<Item> items = [];
    readonly List<PlacedGlyph> glyphs = [];
    readonly Stack<float> sizes = new();
    readonly Stack<Color?> colors = new();
    float lineSpacing = 1;
    float baseSize;
    Font baseFont = Font.Get(FontWeight.Regular);

    /// <summary>The pictures behind &lt;sprite=N&gt;, by number.</summary>
    public static Dictionary<int, Sprite> Icons { get; } = [];

    public ReadOnlySpan<PlacedGlyph> Glyphs => CollectionsMarshal.AsSpan(glyphs);

    /// <summary>The longest line as it was last broken.</summary>
    public float Width { get; private set; }

    public float Height { get; private set; }

    public void Read(ReadOnlySpan<char> text, FontWeight weight, float size, float spacing = 1, float letterSpacing = 0)
    {
        items.Clear();
        sizes.Clear();
        colors.Clear();
        (baseFont, baseSize, lineSpacing) = (Font.Get(weight), size, spacing);
        var font = baseFont;
        Color? color = null;
        for (var i = 0; i < text.Length; i++)
        {
            var character = text[i];
            if (character == '<' && ReadTag(text[i..], weight, ref font, ref size, ref color) is var length and > 0)
            {
                i += length - 1;
                continue;
            }
            if (character == '\r') continue;
            var glyph = font.GlyphOf(character);
            var advance = character == '\n' ? 0 : (font.Advance(glyph) + letterSpacing) * size;
            if (items.Count > 0 && items[^1] is { Icon: null } before && before.Font == font && character != '\n')
                CollectionsMarshal.AsSpan(items)[^1].Advance += font.Kerning(before.Glyph, glyph) * size;
            items.Add(new() { Character = character, Glyph = glyph, Font = font, Size = size, Advance = advance, Own = color });
        }
    }

    /// <summary>Breaks the lines to the width and lines them up in it.</summary>
    public void Arrange(float room, bool wraps, float across)
    {
        glyphs.Clear();
        Width = Height = 0;
        var all = CollectionsMarshal.AsSpan(items);
        var start = 0;
        do
        {
            var (end, next, width) = FindBreak(all, start, wraps ? room : float.PositiveInfinity);
            var (ascent, height, letters) = MeasureLine(all[start..end]);
            Width = MathF.Max(Width, width);
            var pen = new Vector2((room - width) * across, -Height - ascent);
            foreach (ref var item in all[start..end])
            {
                // An icon of another size stands level with the letters beside it.
                var lift = item.Icon != null && letters > 0 ? (letters - item.Size) * LetterMiddle : 0;
                if (item.Icon != null || item.Character != ' ')
                    glyphs.Add(new(item.Font, item.Glyph, item.Size, pen with { Y = pen.Y + lift }, item.Icon, item.Own));
                pen.X += item.Advance;
            }
            Height += height;
            start = next;
        }
        while (start < all.Length);
        // A break at the very end begins one more line.
        if (all.Length > 0 && all[^1].Character == '\n') Height += MeasureLine([]).Height;
    }

    /// <summary>Where an icon's picture stands, from its pen.</summary>
    public static Rect IconBox(Sprite icon, float size) => new(0, -IconDrop * size, IconHeight * size * icon.Aspect, IconHeight * size);

    /// <summary>The end of a line, the start of the next one and the width without the blanks at its end.</summary>
    static (int End, int Next, float Width) FindBreak(ReadOnlySpan<Item> all, int start, float room)
    {
        float width = 0, inked = 0, atBreak = 0;
        var lastBreak = -1;
        for (var i = start; i < all.Length; i++)
        {
            ref readonly var item = ref all[i];
            if (item.Character == '\n') return (i, i + 1, width);
            if (item.Character == ' ')
            {
                (lastBreak, atBreak) = (i, inked);
                width += item.Advance;
                continue;
            }
            if (width + item.Advance > room + .01f && i > start)
                return lastBreak > start ? (lastBreak, all[lastBreak].Character == ' ' ? lastBreak + 1 : lastBreak, atBreak) : (i, i, inked);
            width += item.Advance;
            inked = width;
            if (item.Character == '-') (lastBreak, atBreak) = (i + 1, inked);
        }
        return (all.Length, all.Length, width);
    }

    (float Ascent, float Height, float LetterSize) MeasureLine(ReadOnlySpan<Item> line)
    {
        if (line.IsEmpty) return (baseFont.Ascent * baseSize, baseFont.LineHeight * baseSize * lineSpacing, 0);
        float ascent = 0, height = 0, letters = 0;
        foreach (ref readonly var item in line)
        {
            ascent = MathF.Max(ascent, item.Font.Ascent * item.Size);
            height = MathF.Max(height, item.Font.LineHeight * item.Size);
            if (item.Icon == null && item.Character != ' ') letters = MathF.Max(letters, item.Size);
        }
        return (ascent, height * lineSpacing, letters);
    }

    /// <summary>The tag's length, or 0 when it is none.</summary>
    int ReadTag(ReadOnlySpan<char> text, FontWeight weight, ref Font font, ref float size, ref Color? color)
    {
        var end = text.IndexOf('>');
        if (end < 2) return 0;
        var tag = text[1..end];
        if (tag is "br") items.Add(new() { Character = '\n', Font = font, Size = size });
        else if (tag is "b") font = Font.Get(weight < FontWeight.Bold ? FontWeight.Bold : FontWeight.Black);
        else if (tag is "/b") font = Font.Get(weight);
        else if (tag is "/size") size = sizes.TryPop(out var outer) ? outer : size;
        else if (tag is "/color") color = colors.TryPop(out var outer) ? outer : null;
        else if (tag.StartsWith("size=") && float.TryParse(tag[5..], NumberStyles.Float, CultureInfo.InvariantCulture, out var newSize))
        {
            sizes.Push(size);
            size = newSize;
        }
        else if (tag.StartsWith("color=") && Color.TryParse(tag[6..].ToString(), out var newColor))
        {
            colors.Push(color);
            color = newColor;
        }
        else if (tag.StartsWith("sprite=") && int.TryParse(tag[7..], NumberStyles.Integer, CultureInfo.InvariantCulture, out var number))
        {
            if (Icons.TryGetValue(number, out var icon))
                items.Add(new() { Character = '\ufffc', Font = font, Size = size, Icon = icon, Advance = IconBox(icon, size).Width });
        }
        else return 0;
        return end + 1;
    }
}
