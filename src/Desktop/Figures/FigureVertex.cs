/*
 * Lays out one corner of a figure's quad as the graphics card reads it, so field order and sizes
 * must agree with the attributes FigureQuads lists.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Desktop.Figures;

/// <summary>What a quad is, as its shader numbers it.</summary>
enum FigureKind : byte
{
    Own = 0, Foe = 1,
    Light = 1, Ground = 2,
}

[StructLayout(LayoutKind.Sequential)]
struct FigureVertex
{
    public Vector3 Foot;
    public Vector2 Card;
    public float Before;
    public Vector2 Place;
    public uint Color;
    public FigureKind Kind;
    public byte Line;
    public byte Layer;
    public byte Opacity;
}
