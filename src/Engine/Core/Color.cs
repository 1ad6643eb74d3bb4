/*
 * Holds a colour as four floats and converts it to and from hexadecimal text, vectors and a packed
 * number. Parse builds on TryParse, while ToString and Pack both go through Byte, which is where
 * parts are limited and rounded. Text and packed form therefore keep eight bits a part, whereas
 * the vector form keeps the floats as they are.
 */
using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>Red, green, blue and opacity, usually from 0 to 1 but never clamped.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Red = new(1, 0, 0);
    public static readonly Color Green = new(0, 1, 0);
    public static readonly Color Blue = new(0, 0, 1);
    public static readonly Color Grey = new(.5f, .5f, .5f);
    public static readonly Color Clear = new(0, 0, 0, 0);

    public Color WithAlpha(float alpha) => this with { A = alpha };

    public Vector4 ToVector() => new(R, G, B, A);

    public static Color FromVector(Vector4 v) => new(v.X, v.Y, v.Z, v.W);

    /// <summary>Blends all four parts; the share is limited to 0..1.</summary>
    public static Color Lerp(Color from, Color to, float share) =>
        FromVector(Vector4.Lerp(from.ToVector(), to.ToVector(), Maths.Clamp01(share)));

    /// <summary>"#RRGGBB" or "#RRGGBBAA", with or without the sign.</summary>
    public static Color Parse(string text) =>
        TryParse(text, out var color) ? color : throw new FormatException($"\"{text}\" is no colour; expected #RRGGBB or #RRGGBBAA");

    public static bool TryParse(string text, out Color color)
    {
        // A failed parse leaves all four parts at 0, opacity included, as the default of 1 belongs
        // to the constructor.
        color = default;
        var digits = text.AsSpan().TrimStart('#');
        if (digits.Length is not (6 or 8)) return false;
        if (!uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var value)) return false;
        // Six digits are moved up to make room for full opacity: "FF8000" becomes FF8000FF, and
        // the next line splits it into 1, 128/255, 0 and 1.
        if (digits.Length == 6) value = value << 8 | 0xFF;
        color = new((value >> 24) / 255f, (value >> 16 & 0xFF) / 255f, (value >> 8 & 0xFF) / 255f, (value & 0xFF) / 255f);
        return true;
    }

    /// <summary>
    /// Writes eight digits even for an opaque colour, so TryParse reads the opacity back as well.
    /// </summary>
    public override string ToString() => $"#{Byte(R):X2}{Byte(G):X2}{Byte(B):X2}{Byte(A):X2}";

    /// <summary>As four bytes for the graphics card, red lowest.</summary>
    public uint Pack() => Byte(R) | Byte(G) << 8 | Byte(B) << 16 | Byte(A) << 24;

    /// <summary>
    /// Adding a half before the cast rounds to the nearest: .5 gives 127.5, then 128, so Grey is
    /// "#808080FF". Without the limit, a part above 1 would spill into its neighbours in Pack.
    /// </summary>
    static uint Byte(float part) => (uint)(Maths.Clamp01(part) * 255 + .5f);
}
