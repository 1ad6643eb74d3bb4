/*
 * Turns particles and pieces of trails into quads that are already placed in the world. Prepare
 * gathers them through the two Add methods, which take their slots from Next, then sorts the keys
 * and writes two triangles per quad to the stream. Draw relies on the count and stream that
 * Prepare left, and acts only in the Air stage. What sets effects apart travels in the corners, so
 * one shader and one call serve them all.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Content.Effects;
using Desktop.Graphics;
using Engine;

namespace Desktop.World;

/// <summary>Particles and trails in the world, sorted from far to near and drawn by one call.</summary>
sealed class EffectPass : IWorldPass, IDisposable
{
    [StructLayout(LayoutKind.Sequential)]
    struct Corner
    {
        public Vector3 Position;
        /// <summary>
        /// Runs from -1 to 1 across a particle's quad. On a trail, X runs over the whole length and
        /// Y over the width.
        /// </summary>
        public Vector2 Place;
        public Vector4 Kind;
        /// <summary>
        /// Four bytes each. Mix holds light in the lowest, pull in the next and, for particles, a
        /// number that varies by index in the third.
        /// </summary>
        public uint Color, Mix;
    }

    struct Quad
    {
        /// <summary>
        /// In order round the edge, since Prepare cuts the quad from A to C.
        /// </summary>
        public Corner A, B, C, D;
    }

    /// <summary>
    /// Sizes 3, 2, 4, 4 and 4 follow the fields of Corner in their order, so the two must change
    /// together.
    /// </summary>
    readonly VertexStream<Corner> stream = new((0u, 3, false), (4u, 2, false), (3u, 4, false), (2u, 4, true), (1u, 4, true));
    Quad[] quads = new Quad[256];
    (long Key, int Index)[] order = new (long, int)[256];
    Corner[] corners = new Corner[256 * 6];
    int count;

    public void Prepare(WorldFrame frame)
    {
        count = 0;
        var systems = frame.Scene.Live<ParticleSystem>();
        for (var i = 0; i < systems.Count; i++)
            if (systems[i].Count > 0 && IsMine(systems[i], frame)) Add(systems[i], frame);
        var trails = frame.Scene.Live<TrailRenderer>();
        // A trail needs at least one point, or its Add would divide by zero.
        for (var i = 0; i < trails.Count; i++)
            if (trails[i].Points.Count > 0 && (frame.Camera.CullingMask & 1 << trails[i].SceneObject.Layer) != 0) Add(trails[i], frame);
        if (count == 0) return;

        order.AsSpan(0, count).Sort(static (a, b) => a.Key.CompareTo(b.Key));
        // Sized by the quads' capacity, so it grows only when they have grown: 300 quads have a
        // capacity of 512 and get 3072 corners. Nothing is copied, as the used part is rewritten
        // below.
        if (corners.Length < count * 6) corners = new Corner[quads.Length * 6];
        for (var i = 0; i < count; i++)
        {
            ref var quad = ref quads[order[i].Index];
            var at = i * 6;
            corners[at] = corners[at + 3] = quad.A;
            corners[at + 1] = quad.B;
            corners[at + 2] = corners[at + 4] = quad.C;
            corners[at + 5] = quad.D;
        }
        stream.Fill(corners.AsSpan(0, count * 6));
    }

    public void Draw(WorldStage stage, WorldFrame frame)
    {
        // With a count of 0 Prepare has not filled the stream, which may still hold an earlier
        // frame.
        if (stage != WorldStage.Air || count == 0) return;
        ShaderLibrary.Get(EffectMaterial.Shader).Use();
        stream.Draw(0, count * 6);
        frame.Count.Add(count * 2);
    }

    public void Dispose() => stream.Dispose();

    /// <summary>Effects with pictures are the interface's.</summary>
    static bool IsMine(ParticleSystem system, WorldFrame frame) =>
        (frame.Camera.CullingMask & 1 << system.SceneObject.Layer) != 0 && system.Material is { Shader: EffectMaterial.Shader };

    void Add(ParticleSystem system, WorldFrame frame)
    {
        var look = Look(system);
        var space = system.Space;
        var isThread = system.ReadFloat(EffectMaterial.Thread) > 0;
        var target = system.ReadVector(EffectMaterial.Target);
        // Appear 1 and Disappear 0.25 show 0.75 of a thread. This shortens its reach and fades its
        // colour as well.
        var shown = isThread ? Maths.Clamp01(system.ReadFloat(EffectMaterial.Appear) - system.ReadFloat(EffectMaterial.Disappear)) : 1;
        if (shown <= 0) return;
        var drawn = system.Drawn;
        for (var i = 0; i < drawn.Length; i++)
        {
            ref readonly var particle = ref drawn[i];
            var at = Vector3.Transform(particle.Position, space);
            // Spreads the particles evenly towards the target. Four of them, fully shown, lie at
            // 0.125, 0.375, 0.625 and 0.875 of the way.
            if (isThread) at = Vector3.Lerp(at, new(target.X, target.Y, target.Z), (i + .5f) / drawn.Length * shown);
            var half = particle.Size / 2;
            Vector3 across, along;
            if (particle.Way != Vector3.Zero)
            {
                var way = Vector3.TransformNormal(particle.Way, space);
                // At right angles to both the way and the line of sight, so the streak turns its
                // width to the eye.
                across = Maths.Normalise(Vector3.Cross(way, at - frame.Eye)) * half;
                // The size is added to the length: a way 3 long with size 1 makes a quad 4 long
                // and 1 wide.
                along = way / 2 + Maths.Normalise(way) * half;
            }
            else
            {
                var (sin, cos) = MathF.SinCos(particle.Rotation * Maths.ToRadians);
                across = (frame.Right * cos + frame.Up * sin) * half;
                along = (frame.Up * cos - frame.Right * sin) * half;
            }
            ref var quad = ref Next(system, frame.DepthOf(at), i);
            var color = Pack(particle.Color with { W = particle.Color.W * shown });
            // Indices 0, 1 and 2 give 19, 92 and 165. As 73 is odd, 256 neighbours all differ.
            var mix = look.Mix | (uint)(i * 73 + 19 & 255) << 16;
            quad.A = new() { Position = at - across - along, Place = new(-1, -1), Kind = look.Kind, Color = color, Mix = mix };
            quad.B = quad.A with { Position = at - across + along, Place = new(-1, 1) };
            quad.C = quad.A with { Position = at + across + along, Place = new(1, 1) };
            quad.D = quad.A with { Position = at + across - along, Place = new(1, -1) };
        }
    }

    void Add(TrailRenderer trail, WorldFrame frame)
    {
        // Without a material the pull byte is 16, which is what Look makes of a Pull of 0.5.
        var look = trail.Material == null ? (new Vector4((float)EffectKind.Trail, 1.1f, 0, 0), 16u << 8) : Look(trail);
        var points = trail.Points;
        var last = points.Count;
        var color = Pack(trail.Color.ToVector());
        var end = trail.Transform.Position;
        Corner left = default, right = default;
        // Goes one step past the stored points to where the transform is now, so n points make n
        // quads.
        for (var i = 0; i <= last; i++)
        {
            var at = i < last ? points[i].Position : end;
            // The first point has none before it and looks ahead; the others look back.
            var way = i == 0 ? (last > 1 ? points[1].Position : end) - at : at - points[i - 1].Position;
            var share = (float)i / last;
            // Tapers from a quarter of the width at the first point to all of it at the transform.
            // Width 2 is 1.25 halfway.
            var side = Maths.Normalise(Vector3.Cross(way, at - frame.Eye)) * (trail.Width * (.25f + .75f * share) / 2);
            // The last edge begins the next quad, so the pieces join without gaps.
            var (oldLeft, oldRight) = (left, right);
            left = new() { Position = at - side, Place = new(share * 2 - 1, -1), Kind = look.Item1, Color = color, Mix = look.Item2 };
            right = left with { Position = at + side, Place = new(share * 2 - 1, 1) };
            if (i == 0) continue;
            ref var quad = ref Next(trail, frame.DepthOf(at), i);
            (quad.A, quad.B, quad.C, quad.D) = (oldLeft, oldRight, right, left);
        }
    }

    /// <summary>
    /// The key holds sorting order from bit 46, 22 bits of reversed depth from bit 24 and the
    /// running count below. Depth is in thousandths up to 4000, which fits: 10 becomes 4184303 and
    /// 20 becomes 4174303, so the farther comes first. Fill the returned slot before the next call,
    /// which may replace the array.
    /// </summary>
    ref Quad Next(Renderer renderer, float depth, int index)
    {
        if (count == quads.Length)
        {
            Array.Resize(ref quads, count * 2);
            Array.Resize(ref order, count * 2);
        }
        // Higher orders later, then from far to near; equal ones keep their order, or they would flicker.
        order[count] = ((long)(renderer.SortingOrder + 32768 & 0xFFFF) << 46 | (long)(0x3FFFFF - (int)(Math.Clamp(depth, 0, 4000) * 1000)) << 24 | (uint)(count & 0xFFFFFF), count);
        return ref quads[count++];
    }

    static (Vector4 Kind, uint Mix) Look(Renderer renderer)
    {
        var detail = renderer.ReadVector(EffectMaterial.Detail);
        // Light is cut off at 1 and Pull at 8, so that each fits a byte: a Pull of 2 becomes 64.
        return (new(renderer.ReadFloat(EffectMaterial.Kind), detail.X, detail.Y, detail.Z),
            Byte(renderer.ReadFloat(EffectMaterial.Light)) | Byte(renderer.ReadFloat(EffectMaterial.Pull) / 8) << 8);
    }

    /// <summary>
    /// X goes into the lowest byte, so (1, 0, 0, 1) gives 0xFF0000FF.
    /// </summary>
    static uint Pack(Vector4 c) => Byte(c.X) | Byte(c.Y) << 8 | Byte(c.Z) << 16 | Byte(c.W) << 24;

    /// <summary>
    /// The half rounds to the nearest step instead of down: 0.5 becomes 128.
    /// </summary>
    static uint Byte(float x) => (uint)(Maths.Clamp01(x) * 255 + .5f);
}
