using System.Numerics;
using System.Runtime.InteropServices;
using Desktop.Art;
using Desktop.Graphics;
using Desktop.Interface;
using Desktop.World;
using Engine;

namespace Desktop.Effects;

[StructLayout(LayoutKind.Sequential, Pack = 4)]
record struct EffectVertex(Vector3 Position, Vector2 Uv, uint Color, uint Extra);

/// <summary>Draws the particles and trails that live in the world, together, from far to near.</summary>
sealed class EffectPass(PictureBook book) : IWorldPass, ICanvasSink, IDisposable
{
    // An effect is drawn this far before its place, so that the figure it hits does not cover it.
    const float Before = 1.5f;

    readonly PictureStamps stamps = new(book);
    readonly StampSheet sheet = new(1024, 1024);
    readonly QuadStream<EffectVertex> stream = new((VertexInput.Position, 3, false), (VertexInput.Uv, 2, false), (VertexInput.Color, 4, true), (VertexInput.Extra, 4, true));
    readonly EffectsInSight effects = new();
    readonly CanvasVertex[] quad = new CanvasVertex[4];
    EffectVertex[] vertices = new EffectVertex[4 * 1024];
    int count;
    Texture? texture;
    bool isAdditive;
    WorldFrame frame = null!;

    public void Prepare(WorldFrame frame)
    {
        this.frame = frame;
        sheet.MakeRoom();
        count = 0;
        foreach (var (renderer, _) in effects.Find(frame.Scene, frame.Camera)) EffectQuads.Write(renderer, frame.Right, frame.Up, 1, this);
        Finish();
        if (count > 0) stream.Fill(vertices.AsSpan(0, count));
    }

    public void Draw(WorldStage stage, WorldFrame frame)
    {
        if (stage != WorldStage.Air || count == 0) return;
        var shader = ShaderLibrary.Get("effects");
        shader.Use();
        Textures.Bind(shader.Textures[0].Unit, sheet.Texture);
        unsafe { Gl.Disable(Gl.CullFaceCap); }
        stream.Draw(0, count / 4);
        frame.Count.Add(count / 2);
    }

    public Span<CanvasVertex> AddQuads(int quads, Texture? picture, Material? material)
    {
        Finish();
        (texture, isAdditive) = (picture, material == CanvasMaterials.Additive);
        return quad;
    }

    void ICanvasSink.AddRenderer(Renderer renderer, float alpha) => throw new NotSupportedException();

    public void Dispose()
    {
        stream.Dispose();
        sheet.Dispose();
    }

    void Finish()
    {
        if (texture is not { } shown) return;
        texture = null;
        var stamp = stamps.Of(shown);
        // Halving steps are near enough for what moves and fades.
        var height = Vector3.Distance(quad[0].Position, quad[1].Position) / frame.UnitAt(quad[0].Position) * frame.Density;
        var scale = MathF.Pow(2, Math.Clamp(MathF.Ceiling(MathF.Log2(height / stamp.Box.Height)), -3, 1));
        if (!(height > 0) || !sheet.TryGet(stamp, new(scale), 0, true, out var cut)) return;
        if (vertices.Length < count + 4) Array.Resize(ref vertices, vertices.Length * 2);
        for (var i = 0; i < 4; i++)
        {
            var corner = quad[i];
            var uv = cut.Texel(corner.Uv * new Vector2(stamp.Box.Width, stamp.Box.Height)) * sheet.PerTexel;
            vertices[count++] = new(corner.Position, uv, CanvasBatch.Multiply(corner.Color, isAdditive), (uint)(Before / 8 * 255));
        }
    }
}
