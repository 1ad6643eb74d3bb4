using System.Numerics;
using Desktop.Graphics;
using Engine;

namespace Desktop.World;

/// <summary>Two triangles from -1 to 1 for sky, sea and everything done to a whole picture.</summary>
static class ScreenQuad
{
    static readonly GpuMesh Quad = new(new Mesh("quad") { Vertices = Mesh.Square(Vector3.UnitX, Vector3.UnitY) });

    public static void Draw(FrameCount count)
    {
        Quad.Bind();
        Quad.Draw(0, 2, 1);
        count.Add(2);
    }
}
