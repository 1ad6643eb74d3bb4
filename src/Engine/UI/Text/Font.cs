using System.Buffers.Binary;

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

    Font(FontWeight weight)
    {
        Weight = weight;
        using var file = typeof(Font).Assembly.GetManifestResourceStream($"Roboto-{weight}.ttf")!;
        data = new byte[file.Length];
        file.ReadExactly(data);

        perUnit = 1f / UInt16(Table("head") + 18);
        var hhea = Table("hhea");
        Ascent = Int16(hhea + 4) * perUnit;
        Descent = -Int16(hhea + 6) * perUnit;
        LineHeight = Ascent + Descent + Int16(hhea + 8) * perUnit;

        // Glyphs after the last listed one are as wide as that.
        var widths = Table("hmtx");
        advances = new float[UInt16(Table("maxp") + 4)];
        var listed = UInt16(hhea + 34);
        for (var i = 0; i < advances.Length; i++) advances[i] = UInt16(widths + 4 * Math.Min(i, listed - 1)) * perUnit;
        ReadCharacters();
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
    public float Kerning(int left, int right) => 0;

    void ReadCharacters()
    {
        var cmap = Table("cmap");
        for (var i = 0; i < UInt16(cmap + 2); i++)
        {
            var table = cmap + (int)UInt32(cmap + 8 + i * 8);
            if (UInt16(table) != 4) continue;
            var segments = UInt16(table + 6) / 2;
            var ends = table + 14;
            var starts = ends + segments * 2 + 2;
            for (var segment = 0; segment < segments; segment++)
            {
                var offsetAt = starts + (segments * 2 + segment) * 2;
                int delta = UInt16(starts + (segments + segment) * 2), offset = UInt16(offsetAt);
                int first = UInt16(starts + segment * 2), last = UInt16(ends + segment * 2);
                for (var character = first; character <= last && character < char.MaxValue; character++)
                {
                    var glyph = offset == 0 ? character : UInt16(offsetAt + offset + (character - first) * 2);
                    if (glyph != 0) glyphs[character] = (ushort)(glyph + delta);
                }
            }
            return;
        }
    }

    int Table(string tag)
    {
        for (var at = 12; at < 12 + UInt16(4) * 16; at += 16)
            if (data[at] == tag[0] && data[at + 1] == tag[1] && data[at + 2] == tag[2] && data[at + 3] == tag[3]) return (int)UInt32(at + 8);
        throw new InvalidDataException($"The font {Weight} has no table \"{tag}\"");
    }

    int UInt16(int at) => BinaryPrimitives.ReadUInt16BigEndian(data.AsSpan(at));

    int Int16(int at) => BinaryPrimitives.ReadInt16BigEndian(data.AsSpan(at));

    uint UInt32(int at) => BinaryPrimitives.ReadUInt32BigEndian(data.AsSpan(at));
}
