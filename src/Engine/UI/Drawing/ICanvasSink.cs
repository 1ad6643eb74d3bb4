using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Takes the interface as finished quads, from back to front: laid out, tinted, faded, cut by masks. Whoever draws only joins
/// neighbours with the same texture and material into batches and uploads them.
/// </summary>
public interface ICanvasSink
{
    /// <summary>
    /// Room for four vertices a quad, filled before the next call: lower left, upper left, upper right, lower right
    /// (triangles 0 1 2 and 0 2 3). A screen canvas gives screen units with z 0, a world canvas gives world positions.
    /// </summary>
    /// <param name="texture">None for plain colour.</param>
    /// <param name="material">None for the usual one.</param>
    Span<CanvasVertex> AddQuads(int count, Texture? texture, Material? material);

    /// <summary>A renderer (an effect, say) that hangs inside the interface and is drawn at this place of the order.</summary>
    void AddRenderer(Renderer renderer, float alpha);
}

/// <param name="Uv">From the upper left corner of the texture, 0 to 1.</param>
/// <param name="Color">Red in the lowest byte, then green, blue and opacity; not multiplied with the opacity.</param>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
public record struct CanvasVertex(Vector3 Position, Vector2 Uv, uint Color);

/// <summary>Holds pictures of letters. The drawing side draws them when they are first asked for.</summary>
public interface IGlyphAtlas
{
    /// <summary>Grows when pictures handed out earlier have moved.</summary>
    int Version { get; }

    /// <summary>False for what leaves no ink, such as a blank.</summary>
    /// <param name="glyph">The number of the picture in the font's file, see <see cref="Font.Data"/>.</param>
    /// <param name="outline">How far the letter is widened on every side, for a font size of 1.</param>
    bool TryGet(Font font, int glyph, float outline, out GlyphPicture picture);
}

/// <param name="Uv">Its part of the texture, 0 to 1, from the texture's upper left corner; y is the upper edge.</param>
/// <param name="Box">Where it stands from the pen on the base line, y up, in units for a font size of 1.</param>
public readonly record struct GlyphPicture(Texture Texture, Rect Uv, Rect Box);
