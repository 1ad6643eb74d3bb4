/*
 * Keeps one page of figure quads on the graphics card and draws them with a single indexed call.
 * The constructor writes the index pattern once and ties the vertex layout to the shader's
 * attribute names; Fill then replaces the corners, and Draw shows as many quads as the last Fill
 * brought. Draw enables no shader, so the caller must have one in use.
 */
using Desktop.Graphics;
using Raylib_cs;

namespace Desktop.Figures;

/// <summary>As many quads as 16-bit indices can name, in the graphics card's memory.</summary>
sealed unsafe class FigurePage : IDisposable
{
    public const int Quads = 65536 / 4;

    const int Float = 0x1406, Byte = 0x1401;

    readonly uint vertexArray, vertexBuffer, indexBuffer;
    int filled;

    public FigurePage(ShaderProgram program)
    {
        var indices = new ushort[Quads * 6];
        // Corners 0 1 2 and 0 2 3 make two triangles, so quad 1 gets 4 5 6 4 6 7. The last quad
        // ends at 65535, the highest ushort.
        for (var quad = 0; quad < Quads; quad++)
            for (var i = 0; i < 6; i++) indices[quad * 6 + i] = (ushort)(quad * 4 + (i < 3 ? i : i == 3 ? 0 : i - 2));

        vertexArray = Rlgl.LoadVertexArray();
        // Enabled first, because the vertex array records the index buffer and the attributes set
        // up below.
        Rlgl.EnableVertexArray(vertexArray);
        vertexBuffer = Rlgl.LoadVertexBuffer(null, Quads * 4 * sizeof(FigureVertex), true);
        fixed (ushort* start = indices) indexBuffer = Rlgl.LoadVertexBufferElement(start, indices.Length * sizeof(ushort), false);
        var offset = 0;
        Attribute("foot", 3, Float, 12);
        Attribute("card", 2, Float, 8);
        Attribute("place", 2, Float, 8);
        Attribute("paint", 4, Byte, 4);
        Attribute("look", 4, Byte, 4);
        Rlgl.DisableVertexArray();

        void Attribute(string name, int parts, int type, int bytes)
        {
            var index = program.AttributeAt(name);
            Rlgl.EnableVertexAttribute(index);
            Rlgl.SetVertexAttribute(index, parts, type, type == Byte, sizeof(FigureVertex), offset);
            offset += bytes;
        }
    }

    public void Fill(ReadOnlySpan<FigureVertex> vertices)
    {
        filled = vertices.Length / 4;
        if (filled == 0) return;
        fixed (FigureVertex* start = vertices) Rlgl.UpdateVertexBuffer(vertexBuffer, start, vertices.Length * sizeof(FigureVertex), 0);
    }

    public void Draw()
    {
        if (filled == 0) return;
        Rlgl.EnableVertexArray(vertexArray);
        Rlgl.DrawVertexArrayElements(0, filled * 6, null);
        Rlgl.DisableVertexArray();
    }

    public void Dispose()
    {
        Rlgl.UnloadVertexArray(vertexArray);
        Rlgl.UnloadVertexBuffer(vertexBuffer);
        Rlgl.UnloadVertexBuffer(indexBuffer);
    }
}
