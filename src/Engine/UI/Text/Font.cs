namespace Engine;

public enum FontWeight { Regular, Medium, Bold, Black }

/// <summary>
/// What laying out text needs to know of a typeface, read from its file, so that text breaks the same with and without a
/// window. Lengths are for a font size of 1.
/// </summary>
public sealed class Font
{
    static readonly Font?[] Loaded = new Font?[4];

    readonly byte[] data;
    readonly float perUnit;
    readonly float[] advances;
    readonly ushort[] glyphs = new ushort[char.MaxValue + 1];
    readonly Kerning kerning;

    Font(FontWeight weight)
    {
        Weight = weight;
        using var resource = typeof(Font).Assembly.GetManifestResourceStream($"Roboto-{weight}.ttf")!;
        data = new byte[resource.Length];
        resource.ReadExactly(data);
        var file = new FontFile(data);

        perUnit = 1f / file.UInt16(file.Table("head") + 18);
        var lines = file.Table("hhea");
        Ascent = file.Int16(lines + 4) * perUnit;
        Descent = -file.Int16(lines + 6) * perUnit;
        LineHeight = Ascent + Descent + file.Int16(lines + 8) * perUnit;

        // Glyphs after the last listed one are as wide as that.
        var widths = file.Table("hmtx");
        advances = new float[file.UInt16(file.Table("maxp") + 4)];
        var listed = file.UInt16(lines + 34);
        for (var i = 0; i < advances.Length; i++) advances[i] = file.UInt16(widths + 4 * Math.Min(i, listed - 1)) * perUnit;
        ReadCharacters(file);
        kerning = new(file, advances.Length);
    }

    public FontWeight Weight { get; }

    /// <summary>The whole file, for whoever draws the letters.</summary>
    public ReadOnlyMemory<byte> Data => data;

    public float Ascent { get; }

    /// <summary>How far letters reach below the base line, as a positive number.</summary>
    public float Descent { get; }

    public float LineHeight { get; }

    public static Font Get(FontWeight weight) => Loaded[(int)weight] ??= new(weight);

    /// <summary>0, an empty box, for a character that the font lacks.</summary>
    public ushort GlyphOf(char character) => glyphs[character];

    public float Advance(int glyph) => advances[glyph];

    /// <summary>What the distance between two neighbours changes by.</summary>
    public float Kerning(int left, int right) => kerning.Find(left, right) * perUnit;

    /// <summary>The plain table of two-byte characters is enough for what the game writes.</summary>
    void ReadCharacters(FontFile file)
    {
        var list = file.Table("cmap");
        for (var i = 0; i < file.UInt16(list + 2); i++)
        {
            var table = list + (int)file.UInt32(list + 8 + i * 8);
            if (file.UInt16(table) != 4) continue;
            var segments = file.UInt16(table + 6) / 2;
            var ends = table + 14;
            var starts = ends + segments * 2 + 2;
            for (var segment = 0; segment < segments; segment++)
            {
                var offsetAt = starts + (segments * 2 + segment) * 2;
                int delta = file.UInt16(starts + (segments + segment) * 2), offset = file.UInt16(offsetAt);
                int first = file.UInt16(starts + segment * 2), last = file.UInt16(ends + segment * 2);
                for (var character = first; character <= last && character < char.MaxValue; character++)
                {
                    var glyph = offset == 0 ? character : file.UInt16(offsetAt + offset + (character - first) * 2);
                    if (glyph != 0) glyphs[character] = (ushort)(glyph + delta);
                }
            }
            return;
        }
    }
}
