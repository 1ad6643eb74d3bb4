/*
 * Gathers the quads of the particles and trails in sight once a frame and draws them from one
 * vertex stream in two stages. Prepare runs first: it walks the renderers tier by tier, lets
 * EffectQuads write each one through AddQuads, and fills the stream. Draw then only picks a range
 * of that stream, so count and behind must stay as Prepare left them. AddQuads hands out one
 * shared quad, which Finish copies into the vertices when the next quad is asked for or the
 * renderer ends.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Desktop.Graphics;
using Desktop.Interface;
using Desktop.World;
using Engine;

namespace Desktop.Effects;

[StructLayout(LayoutKind.Sequential, Pack = 4)]
record struct EffectVertex(Vector3 Position, Vector2 Uv, uint Color, uint Extra);

/// <summary>Draws the particles and trails that live in the world, together, from far to near.</summary>
sealed class EffectPass(EffectAtlas atlas) : IWorldPass, ICanvasSink, IDisposable
{
    // A trail is drawn this far before its place, so that the figure it passes does not cover it.
    const float TrailBefore = 1.5f;

    const uint Cel = 0xFF00, OnGround = 0xFF0000;

    enum Tier { Lying, BehindFigures, Air }

    readonly QuadStream<EffectVertex> stream =
        new((VertexInput.Position, 3, false), (VertexInput.Uv, 2, false), (VertexInput.Color, 4, true), (VertexInput.Extra, 4, true));
    readonly EffectsInSight effects = new();
    readonly CanvasVertex[] quad = new CanvasVertex[4];
    EffectVertex[] vertices = new EffectVertex[4 * 1024];
    int count, behind;
    uint extra;
    Texture? texture;
    bool isAdditive;

    public void Prepare(WorldFrame frame)
    {
        atlas.UploadWhenDrawn();
        count = 0;
        var seen = effects.Find(frame.Scene, frame.Camera);
        for (var tier = Tier.Lying; tier <= Tier.Air; tier++)
        {
            // Set anew for each tier, so after the loop it holds where Tier.Air begins; lying
            // effects and those behind figures come before it.
            behind = count;
            foreach (var (renderer, _) in seen)
                if (TierOf(renderer) == tier) Write(renderer, frame);
        }
        if (count > 0) stream.Fill(vertices.AsSpan(0, count));
    }

    public void Draw(WorldStage stage, WorldFrame frame)
    {
        var (from, to) = stage switch { WorldStage.Ground => (0, behind), WorldStage.Air => (behind, count), _ => (0, 0) };
        if (from == to) return;
        var shader = ShaderLibrary.Get("effects");
        shader.Use();
        var pictures = atlas.Texture;
        foreach (var (property, unit) in shader.Textures) Textures.Bind(unit, property.Name == "shown" ? pictures : frame.LandDepth);
        unsafe { Gl.Disable(Gl.CullFaceCap); }
        stream.Draw(from / 4, (to - from) / 4);
        frame.Count.Add((to - from) / 2);
    }

    public Span<CanvasVertex> AddQuads(int quads, Texture? picture, Material? material)
    {
        // The quad handed out last has been filled only by now, so it is stored before its buffer
        // is given away again.
        Finish();
        (texture, isAdditive) = (picture, material == CanvasMaterials.Additive);
        return quad;
    }

    void ICanvasSink.AddRenderer(Renderer renderer, float alpha) => throw new NotSupportedException();

    public void Dispose() => stream.Dispose();

    static Tier TierOf(Renderer renderer) => (renderer as ParticleSystem)?.Settings switch
    {
        { Pose: ParticlePose.Lying } => Tier.Lying,
        { BehindFigures: true } => Tier.BehindFigures,
        _ => Tier.Air,
    };

    void Write(Renderer renderer, WorldFrame frame)
    {
        var settings = (renderer as ParticleSystem)?.Settings;
        // A ring that is lifted lies flat too, but in the air.
        var isOnGround = settings is { Pose: ParticlePose.Lying, Lift.To: 0 };
        frame.NeedsLandDepth |= isOnGround;
        // Maps -8 to 8 onto the lowest byte with zero in the middle: 1.5 gives (1.5 / 16 + .5) *
        // 255, cut to 151. The two flags take the bytes above it.
        var before = (uint)(Maths.Clamp01((settings?.Before ?? TrailBefore) / 16 + .5f) * 255);
        extra = before | (EffectQuads.IsCel(renderer) ? Cel : 0) | (isOnGround ? OnGround : 0);
        EffectQuads.Write(renderer, frame.Right, frame.Up, 1, this);
        Finish();
    }

    void Finish()
    {
        // Null means that no quad is waiting; clearing it below keeps a quad from being stored
        // twice.
        if (texture is not { } shown) return;
        texture = null;
        if (!atlas.TryFind(shown, out var place))
        {
            Log.ErrorOnce($"An effect in the world shows \"{shown.Name}\", which is none of the effects' pictures");
            return;
        }
        // One doubling is enough, as a quad adds only four vertices.
        if (vertices.Length < count + 4) Array.Resize(ref vertices, vertices.Length * 2);
        foreach (var corner in quad) vertices[count++] = new(corner.Position, place.At(corner.Uv), CanvasBatch.Multiply(corner.Color, isAdditive), extra);
    }
}
