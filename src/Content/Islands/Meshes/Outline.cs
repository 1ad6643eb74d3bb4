using System.Numerics;

namespace Content.Islands.Meshes;

/// <summary>
/// A closed line around land, in the direction of rising angle, on a lattice with several points for each cell's side.
/// Every point keeps the lattice place it came from, and all chances depend on that.
/// </summary>
sealed class Outline(Vector2[] points, Vector2[] normals, (int X, int Z)[] keys)
{
    public Vector2[] Points { get; } = points;

    /// <summary>Pointing to the sea.</summary>
    public Vector2[] Normals { get; } = normals;

    public (int X, int Z)[] Keys { get; } = keys;

    public int Count => Points.Length;

    /// <summary>The lines around all cells for which the test holds.</summary>
    public static List<Outline> Trace(int width, int length, int steps, Func<int, int, bool> inside)
    {
        var next = new Dictionary<(int X, int Z), List<(int X, int Z)>>();
        for (var z = 0; z < length; z++)
            for (var x = 0; x < width; x++)
            {
                if (!inside(x, z)) continue;
                if (!inside(x, z - 1)) Edge((x, z), (x + 1, z));
                if (!inside(x + 1, z)) Edge((x + 1, z), (x + 1, z + 1));
                if (!inside(x, z + 1)) Edge((x + 1, z + 1), (x, z + 1));
                if (!inside(x - 1, z)) Edge((x, z + 1), (x, z));
            }

        var found = new List<Outline>();
        while (next.Count > 0)
        {
            var start = next.Keys.First();
            var at = start;
            var way = (X: 0, Z: 0);
            var keys = new List<(int, int)>();
            do
            {
                var ends = next[at];
                var pick = 0;
                // Where two chunks touch at a corner, turn back to the own one.
                for (var i = 0; i < ends.Count && ends.Count > 1; i++)
                    if (way.X * (ends[i].Z - at.Z) - way.Z * (ends[i].X - at.X) > 0) pick = i;
                var end = ends[pick];
                ends.RemoveAt(pick);
                if (ends.Count == 0) next.Remove(at);
                way = (end.X - at.X, end.Z - at.Z);
                for (var i = 0; i < steps; i++) keys.Add((at.X * steps + way.X * i, at.Z * steps + way.Z * i));
                at = end;
            } while (at != start);
            var half = new Vector2(width, length) * IslandShape.CellSize / 2;
            var points = keys.Select(key => new Vector2(key.Item1, key.Item2) * IslandShape.CellSize / steps - half).ToArray();
            found.Add(Smooth(points, [.. keys], steps > 3 ? 3 : 1));
        }
        return found;

        void Edge((int, int) from, (int, int) to)
        {
            if (!next.TryGetValue(from, out var ends)) next[from] = ends = [];
            ends.Add(to);
        }
    }

    /// <summary>Rounds the corners and lets the line wander a little.</summary>
    public static Outline Smooth(Vector2[] points, (int, int)[] keys, int times)
    {
        var n = points.Length;
        for (var k = 0; k < times; k++)
        {
            var softer = new Vector2[n];
            for (var i = 0; i < n; i++) softer[i] = points[i] * .5f + (points[(i + 1) % n] + points[(i + n - 1) % n]) * .25f;
            points = softer;
        }
        var normals = new Vector2[n];
        for (var i = 0; i < n; i++)
        {
            var along = Vector2.Normalize(points[(i + 1) % n] - points[(i + n - 1) % n]);
            normals[i] = new(along.Y, -along.X);
        }
        for (var i = 0; i < n; i++) points[i] -= normals[i] * (.16f + .2f * Chance.Noise(points[i].X * .42f + 40, points[i].Y * .42f, 0, 5));
        return new(points, normals, keys);
    }

    public Vector2[] Grow(float by)
    {
        var grown = new Vector2[Count];
        for (var i = 0; i < Count; i++) grown[i] = Points[i] + Normals[i] * by;
        return grown;
    }
}
