using Desktop.Graphics;

namespace Desktop.Figures;

/// <summary>Quads in the order in which they are drawn, put together anew for every picture.</summary>
sealed class FigureQuads(ShaderProgram program) : IDisposable
{
    readonly List<FigurePage> pages = [];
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
        while (pages.Count * FigurePage.Quads < Count) pages.Add(new(program));
        for (var i = 0; i < pages.Count; i++)
        {
            var from = Math.Min(i * FigurePage.Quads, Count);
            var to = Math.Min(from + FigurePage.Quads, Count);
            pages[i].Fill(vertices.AsSpan(from * 4, (to - from) * 4));
        }
    }

    public void Draw()
    {
        foreach (var page in pages) page.Draw();
    }

    public void Dispose()
    {
        foreach (var page in pages) page.Dispose();
    }
}
