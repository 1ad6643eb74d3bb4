/*
 * Gathers coloured triangles in native memory until Dispose. The shapes all end in the Tri with
 * three corner colours, which applies Place, drops slivers and stamps the current Glow and Surface
 * on the face. Box and Tube build rings for Loft, which skins them and closes the ends with Cap,
 * while Blob bends a shared ball. Place, Surface, SurfaceDetail, Glow and Ash are set before a
 * call and stay until changed. Both Add methods copy finished faces and ignore that state.
 */
using System.Numerics;
using Engine;

namespace Content.Islands.Meshes;

/// <summary>What a surface is made of, as the land's shader knows it.</summary>
enum Surface { Plain = 0, Rock = 1, Turf = 2, Leaf = 3, Copper = 4 }

struct Face
{
    public Vector3 A, B, C, Normal;

    /// <summary>Colours of the corners; the fourth number is how much of the enemies' ash lies there.</summary>
    public Vector4 ColorA, ColorB, ColorC;
    /// <summary>
    /// Surface holds the kind plus SurfaceDetail: Rock with .25 is 1.25, and a detail of 1 would
    /// read as the next kind.
    /// </summary>
    public float Glow, Surface;

    public readonly Vector3 Middle => (A + B + C) / 3;
}

/// <summary>Collects flat triangles, clockwise seen from outside, and knows how to make simple solids from them.</summary>
sealed class Solid : IDisposable
{
    readonly NativeList<Face> faces = new();

    /// <summary>Placement of what is added next.</summary>
    public Matrix4x4 Place = Matrix4x4.Identity;
    public Surface Surface = Surface.Plain;
    public float SurfaceDetail;
    public float Glow, Ash;

    public int Count => faces.Count;
    public Span<Face> Faces => faces.Span;

    public void Dispose() => faces.Dispose();

    /// <summary>
    /// The other solid keeps its faces and still has to be disposed by its owner.
    /// </summary>
    public void Add(Solid other) => faces.AddRange(other.Faces);

    /// <summary>Takes over another solid, turned in degrees and moved.</summary>
    public void Add(Solid other, Vector3 at, float yaw = 0)
    {
        // Yaw is in degrees here, but in radians in Put.
        var place = Matrix4x4.CreateRotationY(yaw * MathF.PI / 180) * Matrix4x4.CreateTranslation(at);
        foreach (var face in other.Faces)
            faces.Add(face with
            {
                A = Vector3.Transform(face.A, place),
                B = Vector3.Transform(face.B, place),
                C = Vector3.Transform(face.C, place),
                Normal = Vector3.TransformNormal(face.Normal, place),
            });
    }

    /// <summary>
    /// Ash is not reset, so whoever sets it has to clear it.
    /// </summary>
    public void Home() => (Place, Surface, SurfaceDetail, Glow) = (Matrix4x4.Identity, Surface.Plain, 0, 0);

    public void Put(Vector3 at, float yaw = 0, float scale = 1) =>
        Place = Matrix4x4.CreateScale(scale) * Matrix4x4.CreateRotationY(yaw) * Matrix4x4.CreateTranslation(at);

    /// <summary>The cross product of b - a and c - a points outwards.</summary>
    public void Tri(Vector3 a, Vector3 b, Vector3 c, Vector4 colorA, Vector4 colorB, Vector4 colorC, Vector3? normal = null)
    {
        // Placed first, so that the cross product gives the normal after turning. A normal passed
        // in is not turned, so it must already fit the placed triangle.
        if (!Place.IsIdentity) (a, b, c) = (Vector3.Transform(a, Place), Vector3.Transform(b, Place), Vector3.Transform(c, Place));
        var across = Vector3.Cross(b - a, c - a);
        var length = across.Length();
        // The length is twice the area. Collapsed triangles end here, before the division: legs of
        // .005 and .01 give .00005 and are dropped.
        if (length < 1e-4f) return;
        faces.Add(new()
        {
            A = a,
            B = b,
            C = c,
            Normal = normal ?? across / length,
            ColorA = colorA,
            ColorB = colorB,
            ColorC = colorC,
            Glow = Glow,
            Surface = (int)Surface + SurfaceDetail,
        });
    }

    public void Tri(Vector3 a, Vector3 b, Vector3 c, Vector3 color)
    {
        var full = new Vector4(color, Ash);
        Tri(a, b, c, full, full, full);
    }

    /// <summary>The side that the hint points to is outside.</summary>
    public void TriTo(Vector3 a, Vector3 b, Vector3 c, Vector3 hint, Vector3 color)
    {
        // This comes before Place is applied, so the hint belongs to the same space as the
        // corners.
        if (Vector3.Dot(Vector3.Cross(b - a, c - a), hint) < 0) (b, c) = (c, b);
        Tri(a, b, c, color);
    }

    /// <summary>
    /// The corners must go round the outline, as the cut runs from a to c.
    /// </summary>
    public void QuadTo(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 hint, Vector3 color)
    {
        TriTo(a, b, c, hint, color);
        TriTo(a, c, d, hint, color);
    }

    /// <summary>Skin over rings from the bottom to the top, each by rising angle in x, z.</summary>
    public void Loft(ReadOnlySpan<Vector3[]> rings, Func<int, int, Vector3> color, bool bottom = false, bool top = true)
    {
        // Every ring needs as many corners as the first. Colours are asked for by band r, above
        // ring r, and side i. The top cap asks with the last ring's number, so three rings give
        // bands 0 and 1 and cap 2.
        var n = rings[0].Length;
        for (var r = 0; r + 1 < rings.Length; r++)
            for (var i = 0; i < n; i++)
            {
                var j = (i + 1) % n;
                var c = color(r, i);
                Tri(rings[r][i], rings[r + 1][i], rings[r][j], c);
                Tri(rings[r][j], rings[r + 1][i], rings[r + 1][j], c);
            }
        if (top) Cap(rings[^1], true, color(rings.Length - 1, 0));
        if (bottom) Cap(rings[0], false, color(0, 0));
    }

    /// <summary>
    /// A fan round the mean of the corners, so the whole ring has to be visible from there, as a
    /// convex one is.
    /// </summary>
    void Cap(Vector3[] ring, bool up, Vector3 color)
    {
        var middle = Vector3.Zero;
        foreach (var p in ring) middle += p;
        middle /= ring.Length;
        for (var i = 0; i < ring.Length; i++)
        {
            var j = (i + 1) % ring.Length;
            if (up) Tri(middle, ring[j], ring[i], color);
            else Tri(middle, ring[i], ring[j], color);
        }
    }

    /// <summary>A rectangle with cut corners.</summary>
    public static Vector3[] Rect(float x, float y, float z, float width, float depth, float cut)
    {
        float a = width / 2, b = depth / 2;
        // Keeps part of each side flat, so that the cuts cannot meet: 1 by .4 with a cut of .3
        // gets .18.
        cut = MathF.Min(cut, MathF.Min(a, b) * .9f);
        return
        [
            new(x + a, y, z - b + cut), new(x + a, y, z + b - cut), new(x + a - cut, y, z + b), new(x - a + cut, y, z + b),
            new(x - a, y, z + b - cut), new(x - a, y, z - b + cut), new(x - a + cut, y, z - b), new(x + a - cut, y, z - b),
        ];
    }

    public static Vector3[] Ring(int corners, float x, float y, float z, float radius, float turn = 0)
    {
        var ring = new Vector3[corners];
        for (var i = 0; i < corners; i++)
        {
            var (sin, cos) = MathF.SinCos(turn + i * MathF.Tau / corners);
            ring[i] = new(x + cos * radius, y, z + sin * radius);
        }
        return ring;
    }

    /// <summary>An upright box with bevelled, lighter edges.</summary>
    public void Box(float x, float z, float width, float depth, float low, float high, Vector3 color, float bevel = .07f, float taper = 0, bool bottom = false)
    {
        var light = Tint.Mix(color, Vector3.One, .16f);
        var top = Tint.Mix(color, Vector3.One, .05f);
        // Leaves more than half of the height to the wall: a box .52 high that asks for .3 gets
        // .234.
        var b = MathF.Min(bevel, (high - low) * .45f);
        Loft(
            [
                Rect(x, low, z, width, depth, b), Rect(x, high - b, z, width - taper, depth - taper, b),
                Rect(x, high, z, width - taper - 2 * b, depth - taper - 2 * b, b * .4f),
            ],
            (r, i) => r == 2 ? top : r == 1 || i % 2 == 1 ? light : color, bottom);
    }

    /// <summary>A bent tube through points, closed at both ends.</summary>
    public void Tube(ReadOnlySpan<Vector3> points, Func<float, float> radius, int sides, Func<float, Vector3> color)
    {
        var last = points.Length - 1;
        var rings = new Vector3[points.Length][];
        var u = Vector3.UnitX;
        for (var i = 0; i <= last; i++)
        {
            // Runs from the point before to the point after, which have to differ; at an end, the
            // point itself takes the missing one's place. A tube needs two points or more.
            var along = Vector3.Normalize(points[Math.Min(i + 1, last)] - points[Math.Max(i - 1, 0)]);
            if (i == 0) u = MathF.Abs(along.X) > .8f ? Vector3.UnitZ : Vector3.UnitX;
            // Carries the last ring's side on, less its part along the tube, so that rings do not
            // twist against each other at bends.
            u = Vector3.Normalize(u - along * Vector3.Dot(u, along));
            // Gives the ring the rising angle that Loft needs: for a tube along +Y, X leads to Z.
            // Swapped, the tube would be inside out.
            var v = Vector3.Cross(u, along);
            var r = radius(i / (float)last);
            var ring = rings[i] = new Vector3[sides];
            for (var k = 0; k < sides; k++)
            {
                var (sin, cos) = MathF.SinCos(k * MathF.Tau / sides);
                ring[k] = points[i] + (u * cos + v * sin) * r;
            }
        }
        Loft(rings, (r, _) => color(r / (float)last), true);
    }

    /// <summary>A ball of 80 triangles; the shape moves each unit vector to its place.</summary>
    public void Blob(Func<Vector3, Vector3> shape, Func<Vector3, Vector3, Vector3> color)
    {
        var (points, order) = Ball;
        Span<Vector3> placed = stackalloc Vector3[points.Length];
        for (var i = 0; i < points.Length; i++) placed[i] = shape(points[i]);
        for (var i = 0; i < order.Length; i += 3)
        {
            Vector3 a = placed[order[i]], b = placed[order[i + 1]], c = placed[order[i + 2]];
            var middle = points[order[i]] + points[order[i + 1]] + points[order[i + 2]];
            var normal = Vector3.Cross(b - a, c - a);
            // Outside is where the triangle faced on the unit ball, so the shape should stretch or
            // dent the ball without turning it over.
            if (Vector3.Dot(normal, middle) < 0) (b, c, normal) = (c, b, -normal);
            if (normal.Length() < 1e-5f) continue;
            Tri(a, b, c, color(Vector3.Normalize(middle), Vector3.Normalize(normal)));
        }
    }

    /// <summary>
    /// Made once and shared by all blobs, so it must not be written to.
    /// </summary>
    static readonly (Vector3[] Points, int[] Order) Ball = MakeBall();

    static (Vector3[], int[]) MakeBall()
    {
        // The golden ratio gives the 12 corners of an icosahedron, whose 20 triangles, each split
        // in four, make 80.
        var t = (1 + MathF.Sqrt(5)) / 2;
        List<Vector3> points =
        [
            new(-1, t, 0), new(1, t, 0), new(-1, -t, 0), new(1, -t, 0), new(0, -1, t), new(0, 1, t),
            new(0, -1, -t), new(0, 1, -t), new(t, 0, -1), new(t, 0, 1), new(-t, 0, -1), new(-t, 0, 1),
        ];
        for (var i = 0; i < 12; i++) points[i] = Vector3.Normalize(points[i]);
        int[] coarse =
        [
            0, 11, 5, 0, 5, 1, 0, 1, 7, 0, 7, 10, 0, 10, 11, 1, 5, 9, 5, 11, 4, 11, 10, 2, 10, 7, 6, 7, 1, 8,
            3, 9, 4, 3, 4, 2, 3, 2, 6, 3, 6, 8, 3, 8, 9, 4, 9, 5, 2, 4, 11, 6, 2, 10, 8, 6, 7, 9, 8, 1,
        ];
        var order = new List<int>();
        var middles = new Dictionary<(int, int), int>();
        for (var i = 0; i < coarse.Length; i += 3)
        {
            int a = coarse[i], b = coarse[i + 1], c = coarse[i + 2], x = Middle(a, b), y = Middle(b, c), z = Middle(c, a);
            order.AddRange([a, x, z, x, b, y, z, y, c, x, y, z]);
        }
        return ([.. points], [.. order]);

        int Middle(int a, int b)
        {
            // The smaller index comes first, so both triangles at an edge find the same middle: 30
            // edges add 30 points, 42 in all.
            var key = a < b ? (a, b) : (b, a);
            if (middles.TryGetValue(key, out var known)) return known;
            points.Add(Vector3.Normalize(points[a] + points[b]));
            return middles[key] = points.Count - 1;
        }
    }
}
