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
    // A trail is drawn this far before its place, so that the figure it passes does not cover it.
    const float TrailBefore = 1.5f;

    // Pictures are kept at sizes that halve, which is near enough for what moves and fades. These are powers of two.
    const int SmallestScale = -3, LargestScale = 1;

    const int DrawnAheadPerFrame = 3;

    enum Tier { Lying, BehindFigures, Air }

    readonly PictureStamps stamps = new(book);
    readonly StampSheet sheet = new(4096, 2048);
    readonly QuadStream<EffectVertex> stream = new((VertexInput.Position, 3, false), (VertexInput.Uv, 2, false), (VertexInput.Color, 4, true), (VertexInput.Extra, 4, true));
    readonly Queue<Picture> notYetDrawn = new(Pictures.All.Values.Where(static picture => picture.Group?.StartsWith("fx-", StringComparison.Ordinal) == true));
    readonly EffectsInSight effects = new();
    readonly CanvasVertex[] quad = new CanvasVertex[4];
    EffectVertex[] vertices = new EffectVertex[4 * 1024];
    int count, behind;
    uint extra;
    Texture? texture;
    bool isAdditive;
    WorldFrame frame = null!;

    public void Prepare(WorldFrame frame)
    {
        this.frame = frame;
        sheet.MakeRoom();
        DrawAhead();
        count = 0;
        var seen = effects.Find(frame.Scene, frame.Camera);
        for (var tier = Tier.Lying; tier <= Tier.Air; tier++)
        {
            behind = count;
            foreach (var (renderer, _) in seen)
                if (TierOf(renderer) == tier) Write(renderer);
        }
        sheet.Finish();
        if (count > 0) stream.Fill(vertices.AsSpan(0, count));
    }

    public void Draw(WorldStage stage, WorldFrame frame)
    {
        var (from, to) = stage switch { WorldStage.Ground => (0, behind), WorldStage.Air => (behind, count), _ => (0, 0) };
        if (from == to) return;
        var shader = ShaderLibrary.Get("effects");
        shader.Use();
        Textures.Bind(shader.Textures[0].Unit, sheet.Texture);
        unsafe { Gl.Disable(Gl.CullFaceCap); }
        stream.Draw(from / 4, (to - from) / 4);
        frame.Count.Add((to - from) / 2);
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

    /// <summary>Rasterises the effects' pictures in the first frames, behind the loading screen, so that no first use has to wait for them.</summary>
    void DrawAhead()
    {
        for (var i = 0; i < DrawnAheadPerFrame && notYetDrawn.TryDequeue(out var picture); i++)
            for (var power = SmallestScale; power < LargestScale; power++)
                sheet.TryGet(stamps.Of(picture.Sprite.Texture), new(MathF.Pow(2, power)), 0, true, out _);
    }

    static Tier TierOf(Renderer renderer) => (renderer as ParticleSystem)?.Settings switch
    {
        { Pose: ParticlePose.Lying } => Tier.Lying,
        { BehindFigures: true } => Tier.BehindFigures,
        _ => Tier.Air,
    };

    void Write(Renderer renderer)
    {
        var before = (renderer as ParticleSystem)?.Settings.Before ?? TrailBefore;
        extra = (uint)(Maths.Clamp01(before / 16 + .5f) * 255) | (EffectQuads.IsCel(renderer) ? 0xFF00u : 0);
        EffectQuads.Write(renderer, frame.Right, frame.Up, 1, this);
        Finish();
    }

    void Finish()
    {
        if (texture is not { } shown) return;
        texture = null;
        var stamp = stamps.Of(shown);
        var height = Vector3.Distance(quad[0].Position, quad[1].Position) / frame.UnitAt(quad[0].Position) * frame.Density;
        var scale = MathF.Pow(2, Math.Clamp(MathF.Ceiling(MathF.Log2(height / stamp.Box.Height)), SmallestScale, LargestScale));
        // One tall picture at double size would take half of the sheet for its shelf.
        if (stamp.Box.Height * scale > 512) scale /= 2;
        if (!(height > 0) || !sheet.TryGet(stamp, new(scale), 0, true, out var cut)) return;
        if (vertices.Length < count + 4) Array.Resize(ref vertices, vertices.Length * 2);
        for (var i = 0; i < 4; i++)
        {
            var corner = quad[i];
            var uv = cut.Texel(corner.Uv * new Vector2(stamp.Box.Width, stamp.Box.Height)) * sheet.PerTexel;
            vertices[count++] = new(corner.Position, uv, CanvasBatch.Multiply(corner.Color, isAdditive), extra);
        }
    }
}
