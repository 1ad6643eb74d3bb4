using Desktop.Graphics;
using Desktop.World;

namespace Desktop.Figures;

/// <summary>Quads in the order in which they are drawn, put together anew for every picture.</summary>
sealed class FigureQuads : IDisposable
{
    readonly QuadStream<FigureVertex> stream = new(
        (VertexInput.Position, 3, false), (VertexInput.Normal, 3, false), (VertexInput.Uv, 2, false),
        (VertexInput.Color, 4, true), (VertexInput.Extra, 4, true));

    FigureVertex[] vertices = new FigureVertex[4 * 1024];

    public int Count { get; private set; }

    public void Clear() => Count = 0;

    /// <summary>The four corners of one more quad, to be filled in.</summary>
    public Span<FigureVertex> Add()
    {
        if (vertices.Length < (Count + 1) * 4) Array.Resize(ref vertices, vertices.Length * 2);
        return vertices.AsSpan(Count++ * 4, 4);
    }

    public void Upload()
    {
        if (Count > 0) stream.Fill(vertices.AsSpan(0, Count * 4));
    }

    public void Draw(FrameCount count)
    {
        if (Count == 0) return;
        stream.Draw(0, Count);
        count.Add(Count * 2);
    }

    public void Dispose() => stream.Dispose();
}
