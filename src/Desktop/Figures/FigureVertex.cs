using System.Numerics;
using System.Runtime.InteropServices;

namespace Desktop.Figures;

enum FigurePass : byte { Ink, Own, Foe, Glow }

[StructLayout(LayoutKind.Sequential)]
struct FigureVertex
{
    public Vector3 Foot;
    public Vector2 Card;
    public Vector2 Place;
    public uint Paint;
    public FigurePass Pass;
    public byte Line;
    public byte Layer;
    public byte Opacity;
}
