using Engine;
using SkiaSharp;

namespace Desktop.Interface;

/// <summary>
/// Letters as stamps. The engine keeps the quads of a text for as long as the text stays the same, whatever its size on the
/// screen becomes; so the places handed out here only say which letter it is, and its pixels are found while drawing.
/// </summary>
sealed class Letters : IGlyphAtlas
{
    const int Columns = 64;

    // Outlines are read at this size and divided by it, since the font rounds at small ones.
    const float OutlineSize = 1024;

    readonly Dictionary<(Font Font, int Glyph, float Outline), (int Cell, GlyphPicture Picture)> known = [];
    readonly Dictionary<Font, SKFont> fonts = [];
    readonly List<LetterStamp> stamps = [];

    public Texture Texture { get; } = new("letters", Columns, Columns);

    public int Version => 0;

    public bool TryGet(Font font, int glyph, float outline, out GlyphPicture picture)
    {
        if (!known.TryGetValue((font, glyph, outline), out var entry))
        {
            entry = Make(font, glyph, outline);
            known[(font, glyph, outline)] = entry;
        }
        picture = entry.Picture;
        return entry.Cell >= 0;
    }

    /// <summary>The letter to which a place in the texture belongs, and where its cell begins.</summary>
    public LetterStamp Of(System.Numerics.Vector2 uv, out System.Numerics.Vector2 corner)
    {
        int column = (int)(uv.X * Columns), row = (int)(uv.Y * Columns);
        corner = new((float)column / Columns, (float)row / Columns);
        return stamps[row * Columns + column];
    }

    public const float CellSize = 1f / Columns;

    (int, GlyphPicture) Make(Font font, int glyph, float wider)
    {
        if (!fonts.TryGetValue(font, out var face))
        {
            using var data = SKData.CreateCopy(font.Data.Span);
            fonts[font] = face = new(SKTypeface.FromData(data), OutlineSize) { Hinting = SKFontHinting.None, LinearMetrics = true };
        }
        var outline = face.GetGlyphPath((ushort)glyph);
        if (outline == null || outline.IsEmpty || stamps.Count == Columns * Columns) return (-1, default);
        if (wider > 0)
        {
            using var pen = new SKPaint { Style = SKPaintStyle.StrokeAndFill, StrokeWidth = wider * 2 * OutlineSize, StrokeJoin = SKStrokeJoin.Round };
            outline = pen.GetFillPath(outline);
        }
        outline.Transform(SKMatrix.CreateScale(1 / OutlineSize, 1 / OutlineSize));
        var stamp = new LetterStamp(outline);
        var cell = stamps.Count;
        stamps.Add(stamp);
        var box = stamp.Box;
        return (cell, new(Texture,
            new((float)(cell % Columns) / Columns, (float)(cell / Columns) / Columns, CellSize, CellSize),
            new(box.Left, -box.Bottom, box.Width, box.Height)));
    }
}
