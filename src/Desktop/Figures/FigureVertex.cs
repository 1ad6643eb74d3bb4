using System.Numerics;
using System.Runtime.InteropServices;

namespace Desktop.Figures;

/// <summary>What a quad shows, as the shader numbers it.</summary>
enum FigurePaint : byte
{
    /// <summary>A part widened to a contour.</summary>
    Ink,

    /// <summary>A part of the player's people, of a raider, a light.</summary>
    Own, Foe, Glow,

    /// <summary>The dark spot below the feet.</summary>
    Ground,
}

[StructLayout(LayoutKind.Sequential)]
struct FigureVertex
{
    public Vector3 Foot;
    public Vector2 Card;
    public Vector2 Place;
    public uint Color;
    public FigurePaint Paint;
    public byte Line;
    public byte Layer;
    public byte Opacity;
}
