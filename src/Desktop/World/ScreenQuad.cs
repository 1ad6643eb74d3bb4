using System.Numerics;
using Desktop.Graphics;
using Engine;

namespace Desktop.World;

/// <summary>Two triangles from -1 to 1 for sky, sea and everything done to a whole picture.</summary>
static class ScreenQuad
{
    static readonly GpuMesh Mesh = new(new Mesh("quad")
    {
        Vertices = [new(-1, -1, 0), new(-1, 1, 0), new(1, 1, 0), new(-1, -1, 0), new(1, 1, 0), new(1, -1, 0)],
    });

    public static void Draw(FrameCount count)
    {
        Mesh.Bind();
        Mesh.Draw(1);
        count.Add(2);
    }
}
