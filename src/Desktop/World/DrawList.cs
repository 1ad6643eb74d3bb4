/*
 * Turns the scene's mesh renderers into instanced draw calls, one for each run of entries with the
 * same sort key. Fill comes first in a frame: it culls, sorts, groups the entries into batches and
 * streams the floats of their instances to one buffer. DrawDepth and Draw then walk those batches
 * and point the vertex inputs at each one's stretch of the buffer. The motions and numbers are
 * remembered between frames, while the arrays are refilled and only grow.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Desktop.Graphics;
using Engine;

namespace Desktop.World;

/// <summary>
/// The scene's mesh renderers, sorted so that all that share mesh and material are drawn by one call. Each instance
/// carries its place in the world and the properties that the material's shader asks for.
/// </summary>
/// <param name="portions">None for a graphics card.</param>
sealed unsafe class DrawList(Uploads<Mesh, GpuMesh> meshes, Portions? portions)
{
    /// <summary>
    /// A transform that changes in frame 100 counts as moving up to frame 107 and as still from
    /// frame 108, so a short pause does not switch it back and forth.
    /// </summary>
    const int StillFrames = 8;

    struct Entry
    {
        /// <summary>
        /// Sort key, from high to low: bit 62 for transparent, 16 bits of sorting order from bit
        /// 44, 16 of material from bit 28, 24 of mesh from bit 4, then casts, visible and moving in
        /// bits 2, 1 and 0. Opaque entries therefore come first.
        /// </summary>
        public long Order;
        public float Depth;
        public MeshRenderer Renderer;
        /// <summary>
        /// Index into the renderer's materials, needed again to read the properties for that
        /// material.
        /// </summary>
        public int Material;
    }

    struct Batch
    {
        public Material Material;
        public Shader Shader;
        public GpuMesh Mesh;
        /// <summary>
        /// First and Stride are counted in floats within data, not in bytes.
        /// </summary>
        public int First, Stride, Count;
        public bool Moving, Visible, Casts, Transparent;
    }

    /// <summary>When a transform was last seen to move.</summary>
    sealed class Motion
    {
        public int Version;
        public long Moved;
    }

    /// <summary>
    /// Weak tables, so that remembering a transform or an asset does not keep it alive.
    /// </summary>
    readonly ConditionalWeakTable<Transform, Motion> motions = [];
    readonly ConditionalWeakTable<object, StrongBox<int>> numbers = [];
    int lastNumber;
    readonly uint buffer = Buffers.Create();
    Entry[] entries = new Entry[64];
    Batch[] batches = new Batch[64];
    float[] data = new float[4096];
    int entryCount, batchCount, dataCount;
    long frame;

    /// <summary>Changes when a thing that stands still comes, goes or has moved.</summary>
    public int StillVersion { get; private set; }

    public void Fill(WorldFrame view)
    {
        frame++;
        entryCount = batchCount = dataCount = 0;
        var still = 17;
        var renderers = view.Scene.Live<MeshRenderer>();
        for (var i = 0; i < renderers.Count; i++)
        {
            var renderer = renderers[i];
            if (renderer.Mesh is not { VertexCount: > 0 } mesh) continue;
            // Comes before the layer test, so a mesh on a layer that the camera leaves out is kept
            // as well.
            meshes.Keep(mesh);
            if ((view.Camera.CullingMask & 1 << renderer.SceneObject.Layer) == 0) continue;
            var casts = renderer is { CastsShadow: true, Material.Transparent: false };
            var transform = renderer.Transform;
            var motion = motions.GetOrCreateValue(transform);
            if (motion.Version != transform.Version) (motion.Version, motion.Moved) = (transform.Version, frame);
            // Changes in the first 8 frames do not count as movement. The first condition also
            // rules out transforms whose Moved is still 0.
            var moving = motion.Moved > StillFrames && frame - motion.Moved < StillFrames;
            // Mixed in before the visibility test, so turning the camera does not alter the value.
            // Something that starts to move drops out and changes it once, then again when it
            // comes to rest.
            if (!moving && casts) still = still * 31 + renderer.InstanceId * 7 + transform.Version + Number(mesh);
            ref readonly var world = ref transform.World;
            var center = Vector3.Transform(mesh.Bounds.Center, world);
            // Half the diagonal of the bounds times the largest scale. Extents of (3, 0, 4) at
            // scale 2 without a turn give 10. A turn about the vertical makes the sum larger than
            // the scale, which errs towards drawing.
            var radius = mesh.Bounds.Extents.Length() * MathF.Max(world.M22, MathF.Max(MathF.Abs(world.M11) + MathF.Abs(world.M13), MathF.Abs(world.M33)));
            var visible = IsVisible(view, center, radius);
            // Something outside the view may still throw its shadow into it, so casters stay in
            // the list without the visible bit.
            if (!visible && !casts) continue;
            for (var m = 0; m < renderer.Materials.Length; m++)
            {
                var material = renderer.Materials[m];
                if (entryCount == entries.Length) Array.Resize(ref entries, entryCount * 2);
                entries[entryCount++] = new()
                {
                    Renderer = renderer,
                    Material = m,
                    Depth = view.DepthOf(center),
                    Order = (material.Transparent ? 1L << 62 : 0) | (long)(renderer.SortingOrder + 32768 & 0xFFFF) << 44
                        | (long)(Number(material) & 0xFFFF) << 28 | (long)(Number(mesh) & 0xFFFFFF) << 4
                        | (moving ? 1L : 0) | (visible ? 2L : 0) | (casts ? 4L : 0),
                };
            }
        }
        StillVersion = still;
        entries.AsSpan(0, entryCount).Sort(static (a, b) => a.Order != b.Order ? a.Order.CompareTo(b.Order) : b.Depth.CompareTo(a.Depth));

        for (var i = 0; i < entryCount; i++)
        {
            ref var entry = ref entries[i];
            var material = entry.Renderer.Materials[entry.Material];
            // The key contains the flags too, so moving, visible and casting hold for a whole
            // batch. Begin must run before Write, because it notes where the batch's floats start.
            if (i == 0 || entry.Order != entries[i - 1].Order) Begin(entry, material);
            Write(entry, batches[batchCount - 1].Shader);
            batches[batchCount - 1].Count++;
        }
        if (dataCount > 0) Buffers.Stream<float>(Gl.ArrayBuffer, buffer, data.AsSpan(0, dataCount));
    }

    /// <summary>Draws what casts shadows, either all that stands still or all that moves.</summary>
    public void DrawDepth(Shader depth, bool moving, FrameCount count)
    {
        depth.Use();
        for (var i = 0; i < batchCount; i++)
            if (batches[i] is { Casts: true } batch && batch.Moving == moving) Draw(batch, depth, false, count);
    }

    public void Draw(bool transparent, FrameCount count)
    {
        // Starts empty in each call, so the first batch sets its shader whatever was in use
        // before.
        Shader? current = null;
        for (var i = 0; i < batchCount; i++)
        {
            ref var batch = ref batches[i];
            if (!batch.Visible || batch.Transparent != transparent) continue;
            if (current != batch.Shader) (current = batch.Shader).Use();
            Draw(batch, batch.Shader, true, count);
        }
    }

    /// <summary>
    /// Tests a sphere against the view. Without perspective only the depth is tested. Otherwise
    /// HalfHeight is the half height at depth 1, and the root widens the radius for the slanted
    /// sides: with 0.5, depth 10 and radius 2 the limit is 5 + 2 × 1.118, about 7.24.
    /// </summary>
    static bool IsVisible(WorldFrame view, Vector3 center, float radius)
    {
        var way = center - view.Eye;
        var depth = Vector3.Dot(way, view.Forward);
        if (depth < -radius || depth > view.Camera.Far + radius) return false;
        if (view.Camera.Orthographic) return true;
        var high = view.Camera.HalfHeight;
        var wide = high * Screen.Aspect;
        return MathF.Abs(Vector3.Dot(way, view.Up)) < depth * high + radius * MathF.Sqrt(1 + high * high)
            && MathF.Abs(Vector3.Dot(way, view.Right)) < depth * wide + radius * MathF.Sqrt(1 + wide * wide);
    }

    /// <summary>
    /// Numbers begin at 1 and stay with the asset, so sort keys and StillVersion are comparable
    /// from frame to frame.
    /// </summary>
    int Number(object asset)
    {
        if (!numbers.TryGetValue(asset, out var number)) numbers.Add(asset, number = new(++lastNumber));
        return number.Value;
    }

    void Begin(in Entry entry, Material material)
    {
        if (batchCount == batches.Length) Array.Resize(ref batches, batchCount * 2);
        var shader = ShaderLibrary.Get(material.Shader);
        // Three rows of four floats for the place, then the shader's properties. Sizes 4 and 1
        // make a stride of 17.
        var floats = 12;
        foreach (var (_, _, size) in shader.Properties) floats += size;
        batches[batchCount++] = new()
        {
            Material = material,
            Shader = shader,
            Mesh = meshes.Get(entry.Renderer.Mesh!),
            First = dataCount,
            Stride = floats,
            Moving = (entry.Order & 1) != 0,
            Visible = (entry.Order & 2) != 0,
            Casts = (entry.Order & 4) != 0,
            Transparent = material.Transparent,
        };
    }

    void Write(in Entry entry, Shader shader)
    {
        // Makes room for 64 floats, 12 for the place and 52 for properties. The span below must be
        // taken afterwards, since growing replaces the array.
        if (dataCount + 64 > data.Length) Array.Resize(ref data, data.Length * 2);
        ref readonly var w = ref entry.Renderer.Transform.World;
        // Each row ends with a part of the position; the matrix's constant fourth column is left
        // out. Moved by (5, 0, 2) without a turn, the first row is 1, 0, 0, 5.
        var into = data.AsSpan(dataCount);
        (into[0], into[1], into[2], into[3]) = (w.M11, w.M21, w.M31, w.M41);
        (into[4], into[5], into[6], into[7]) = (w.M12, w.M22, w.M32, w.M42);
        (into[8], into[9], into[10], into[11]) = (w.M13, w.M23, w.M33, w.M43);
        var at = 12;
        foreach (var (property, _, size) in shader.Properties)
        {
            var value = entry.Renderer.ReadVector(property, entry.Material);
            for (var i = 0; i < size; i++) into[at++] = value[i];
        }
        // Equals the batch's Stride, as both add up the same property sizes. The two must change
        // together.
        dataCount += at;
    }

    void Draw(in Batch batch, Shader shader, bool properties, FrameCount count)
    {
        batch.Mesh.Bind();
        // Attribute pointers take the buffer bound at that moment, so this comes after the mesh is
        // bound and before Point.
        Gl.BindBuffer(Gl.ArrayBuffer, buffer);
        var stride = batch.Stride * sizeof(float);
        // The batch's start goes into the offsets. With First 34 and Stride 17 the rows begin at
        // bytes 136, 152 and 168, and the properties at 184.
        var at = batch.First * sizeof(float);
        for (uint row = 0; row < 3; row++, at += 4 * sizeof(float)) Point((uint)VertexInput.World0 + row, 4, stride, at);
        if (properties)
            foreach (var (_, location, size) in shader.Properties)
            {
                Point((uint)location, size, stride, at);
                at += size * sizeof(float);
            }
        if (portions != null) portions.Draw(batch.Mesh, batch.Count);
        else batch.Mesh.Draw(0, batch.Mesh.Triangles, batch.Count);
        count.Add(batch.Mesh.Triangles * batch.Count);
    }

    static void Point(uint location, int size, int stride, int offset)
    {
        Gl.EnableVertexAttribArray(location);
        Gl.VertexAttribPointer(location, size, Gl.Float, 0, stride, offset);
        // Moves on once per instance instead of once per vertex.
        Gl.VertexAttribDivisor(location, 1);
    }
}
