/*
 * Builds the turf of one elevation as a lattice of points, Steps to a cell, and writes it as
 * triangles into the given solid. AddRim has to run for each outline first, since it fixes the
 * places that the cliffs already own; Build then adds the free points, has Relax pull them towards
 * the rim, gives them height and colour, and emits the quads. The state array steers all of this:
 * free points move, rim points stay where the cliff put them, and unused ones are skipped.
 */
using System.Numerics;
using static Content.Islands.Meshes.Chance;
using static Content.Islands.Meshes.Tint;

namespace Content.Islands.Meshes;

/// <summary>The turf on top of one level, joined to the rims of its cliffs without a gap.</summary>
sealed class Ground(LandPart part, Solid solid, int elevation)
{
    readonly int steps = part.Steps;
    /// <summary>
    /// Neighbouring cells share their border points, hence the one extra: 3 cells of 4 steps make
    /// 13 points in a row. A point's index is z * columns + x.
    /// </summary>
    readonly int columns = part.Shape.Width * part.Steps + 1;
    readonly Vector3[] points = new Vector3[(part.Shape.Width * part.Steps + 1) * (part.Shape.Length * part.Steps + 1)];
    readonly Vector4[] colors = new Vector4[(part.Shape.Width * part.Steps + 1) * (part.Shape.Length * part.Steps + 1)];
    // 0 unused, 1 free, 2 on a rim
    readonly byte[] state = new byte[(part.Shape.Width * part.Steps + 1) * (part.Shape.Length * part.Steps + 1)];

    // Where two outlines touch at a corner, the place belongs to both and has two points.
    readonly Dictionary<int, Vector3> twins = [];

    public void AddRim(Outline line, Vector3[] ring)
    {
        for (var i = 0; i < ring.Length; i++)
        {
            var at = line.Keys[i].Z * columns + line.Keys[i].X;
            // A second point at a taken place goes to the twins instead of overwriting the first,
            // and Point chooses between them later.
            if (state[at] == 2) twins[at] = ring[i];
            else (state[at], points[at]) = (2, ring[i]);
        }
    }

    public void Build()
    {
        var shape = part.Shape;
        var height = elevation * IslandShape.LevelHeight;
        var half = new Vector2(shape.Width, shape.Length) * IslandShape.CellSize / 2;
        var quads = new List<(int X, int Z, Vector2 Middle)>();
        for (var cz = 0; cz < shape.Length; cz++)
            for (var cx = 0; cx < shape.Width; cx++)
            {
                var here = part.ElevationAt(cx, cz);
                if (here < elevation) continue;
                for (var b = 0; b < steps; b++)
                    for (var a = 0; a < steps; a++)
                    {
                        // Under higher ground only the skirt is needed.
                        if (here > elevation && !IsSkirt(cx, cz, a, b)) continue;
                        int x = cx * steps + a, z = cz * steps + b;
                        // The cell's centre travels with the quad, so that Point can tell on which
                        // side of a touching corner it lies.
                        quads.Add((x, z, new Vector2(cx + .5f, cz + .5f) * IslandShape.CellSize - half));
                        foreach (var (px, pz) in ((int, int)[])[(x, z), (x + 1, z), (x, z + 1), (x + 1, z + 1)])
                        {
                            var at = pz * columns + px;
                            // Keeps rim points, and those that a neighbouring quad has already
                            // set.
                            if (state[at] != 0) continue;
                            state[at] = 1;
                            points[at] = new(px * IslandShape.CellSize / steps - half.X, height, pz * IslandShape.CellSize / steps - half.Y);
                        }
                    }
            }
        // Comes before height and colour, because both are taken from the final x and z.
        Relax();
        for (var at = 0; at < points.Length; at++)
        {
            if (state[at] == 0) continue;
            ref var p = ref points[at];
            if (state[at] == 1)
            {
                // Only free points get bumps; a rim point that changed its height would tear open
                // the seam with the cliff.
                var bump = (At(at % columns, at / columns, elevation) - .5f) * .07f;
                p.Y = height + .03f + .10f * Noise(p.X * .5f, p.Z * .5f, elevation, 8) + bump;
            }
            colors[at] = new(ColorOf(p, state[at] == 2), part.AshAround(at % columns, at / columns));
        }

        solid.Surface = Surface.Turf;
        solid.SurfaceDetail = part.TurfDetail;
        foreach (var (x, z, middle) in quads)
        {
            int a = z * columns + x, b = a + 1, c = a + columns, d = c + 1;
            Vector3 pa = Point(a, middle), pb = Point(b, middle), pc = Point(c, middle), pd = Point(d, middle);
            float v = 1 + (At(x, z, elevation, 21) - .5f) * .05f, u = 1 + (At(x, z, elevation, 22) - .5f) * .05f;
            // The diagonal alternates like a chessboard, b to c on even places and a to d on odd
            // ones, so the turf shows no common grain. All four triangles wind so that their
            // normals point up.
            if ((x + z) % 2 == 0)
            {
                solid.Tri(pa, pc, pb, Shade(a, v), Shade(c, v), Shade(b, v));
                solid.Tri(pb, pc, pd, Shade(b, u), Shade(c, u), Shade(d, u));
            }
            else
            {
                solid.Tri(pa, pc, pd, Shade(a, v), Shade(c, v), Shade(d, v));
                solid.Tri(pa, pd, pb, Shade(a, u), Shade(d, u), Shade(b, u));
            }
        }
        solid.Home();
    }

    /// <summary>
    /// Of two twins, the one nearer to the quad's own cell is taken, measured in plan; without
    /// this, turf would stretch across the corner to the other outline.
    /// </summary>
    Vector3 Point(int at, Vector2 middle)
    {
        var p = points[at];
        return twins.Count > 0 && twins.TryGetValue(at, out var other)
            && Vector2.DistanceSquared(new(other.X, other.Z), middle) < Vector2.DistanceSquared(new(p.X, p.Z), middle) ? other : p;
    }

    /// <summary>
    /// Scales the colour only; W carries the ash and must stay as it is.
    /// </summary>
    Vector4 Shade(int at, float by) => new(colors[at].X * by, colors[at].Y * by, colors[at].Z * by, colors[at].W);

    /// <summary>Below a higher level only two steps along its edge are kept, out of sight but closing the gap.</summary>
    bool IsSkirt(int cx, int cz, int a, int b)
    {
        // With 6 steps, a = 1 also looks at the column before, a = 4 at the one after, and a = 2
        // at neither.
        for (var z = b < 2 ? cz - 1 : cz; z <= (b >= steps - 2 ? cz + 1 : cz); z++)
            for (var x = a < 2 ? cx - 1 : cx; x <= (a >= steps - 2 ? cx + 1 : cx); x++)
                if (part.ElevationAt(x, z) <= elevation) return true;
        return false;
    }

    /// <summary>Draws the lattice after the rounded rim.</summary>
    void Relax()
    {
        // Each pass reads the old points and writes to a copy, so the result does not depend on
        // the order of the walk. The rim's pull spreads one point per pass, five at most.
        var moved = new Vector3[points.Length];
        for (var pass = 0; pass < 5; pass++)
        {
            points.CopyTo(moved, 0);
            for (var at = columns; at < points.Length - columns; at++)
            {
                if (state[at] != 1 || at % columns == 0 || at % columns == columns - 1) continue;
                // An unused neighbour still holds zero and would drag the point towards the
                // origin.
                if (state[at - 1] == 0 || state[at + 1] == 0 || state[at - columns] == 0 || state[at + columns] == 0) continue;
                moved[at] = Vector3.Lerp(points[at], (points[at - 1] + points[at + 1] + points[at - columns] + points[at + columns]) / 4, .5f);
            }
            moved.CopyTo(points, 0);
        }
    }

    Vector3 ColorOf(Vector3 p, bool rim)
    {
        var look = part.Shape.Look;
        var c = look.TurfAt(elevation);
        c = Mix(c, look.Moss, .55f * Smooth(-.1f, .7f, Noise(p.X * .16f, p.Z * .16f, elevation, 9)));
        c = Mix(c, look.Dry, .45f * Smooth(.15f, .8f, Noise(p.X * .22f + 30, p.Z * .22f, elevation, 10)));
        if (rim) c = Mix(c, look.Rim, .30f);
        var wander = Noise(p.X, p.Z, 0, 11);
        foreach (var place in part.Places)
        {
            if (place.Elevation != elevation) continue;
            var distance = Vector2.Distance(place.At, new(p.X, p.Z)) + wander * place.Wander;
            // The edges run from outer to inner, so the colour grows stronger towards the middle
            // of the place.
            c = Mix(c, place.Color, place.Strength * Smooth(place.Outer, place.Inner, distance));
        }
        return c;
    }
}
