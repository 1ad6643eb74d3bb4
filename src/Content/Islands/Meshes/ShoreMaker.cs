/*
 * Turns closed outlines of land into a square grid of signed distances to the shore, with two
 * local averages beside each. Measure frames the outlines, fills the distances in parallel through
 * ToShore, then has Sums build running totals from which Mean reads each average. The totals need
 * the finished distances, so they come after the parallel loop.
 */
using System.Numerics;
using Engine;

namespace Content.Islands.Meshes;

/// <summary>Measures the sea around outlines of land, and in the holes that run the other way round.</summary>
static class ShoreMaker
{
    const int Resolution = 160;
    const float Margin = 24, OpenWithin = 5.5f, SmoothWithin = 2.2f;

    public static ShoreField Measure(IReadOnlyList<Vector2[]> shores)
    {
        Vector2 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (var shore in shores)
            foreach (var p in shore) (low, high) = (Vector2.Min(low, p), Vector2.Max(high, p));
        low -= new Vector2(Margin);
        // low has moved already, so the margin counts on both sides: land 32 wide gives 80, or
        // half a unit a cell.
        var size = high + new Vector2(Margin) - low;
        var circles = shores.Select(static shore =>
        {
            var middle = shore.Aggregate(Vector2.Zero, static (a, b) => a + b) / shore.Length;
            return (Middle: middle, Radius: shore.Max(p => Vector2.Distance(p, middle)));
        }).ToArray();

        const int n = Resolution;
        using var distance = new NativeList<float>(n * n);
        Parallel.For(0, n, row =>
        {
            for (var column = 0; column < n; column++)
            {
                var p = low + size * new Vector2((column + .5f) / n, (row + .5f) / n);
                var nearest = 1e9f;
                var around = 0;
                // The circle holds its whole outline, so a point inside the outline is inside the
                // circle too. Skipping a circle that is no nearer than the best distance therefore
                // loses no turn of around.
                for (var i = 0; i < shores.Count; i++)
                    if (Vector2.Distance(p, circles[i].Middle) - circles[i].Radius < nearest) nearest = MathF.Min(nearest, ToShore(p, shores[i], ref around));
                // Negative on land.
                distance[row * n + column] = around > 0 ? -nearest : nearest;
            }
        });

        // Sums over squares turn both averages into a few additions a point.
        using var sea = Sums(distance.Span, static d => d > 0 ? 1 : 0);
        using var sum = Sums(distance.Span, static d => d);
        // Reaches in cells: with size.X at 80, open is 9 and soft is 4 + 1.
        int open = (int)(OpenWithin * .9f / size.X * n), soft = (int)(SmoothWithin / size.X * n) + 1;
        var values = new Half[n * n * 4];
        for (var row = 0; row < n; row++)
            for (var column = 0; column < n; column++)
            {
                var at = (row * n + column) * 4;
                values[at] = (Half)distance[row * n + column];
                values[at + 1] = (Half)Mean(sea, column, row, open);
                values[at + 2] = (Half)Mean(sum, column, row, soft);
            }
        return new(low, size, Margin, n, values);
    }

    /// <param name="around">Changes by how often, and which way, the shore runs around the point.</param>
    static float ToShore(Vector2 p, Vector2[] shore, ref int around)
    {
        var nearest = 1e9f;
        for (int i = 0, j = shore.Length - 1; i < shore.Length; j = i++)
        {
            Vector2 a = shore[i], edge = shore[j] - a, way = p - a;
            var off = way - edge * Math.Clamp(Vector2.Dot(way, edge) / edge.LengthSquared(), 0, 1);
            nearest = MathF.Min(nearest, off.LengthSquared());
            // Counts edges that cross the ray from p towards greater X: +1 where the shore runs to
            // greater Y, -1 where it runs back. Inside a hole, the island's 1 and the hole's -1
            // cancel to 0, which is sea.
            if (a.Y > p.Y != shore[j].Y > p.Y && p.X < edge.X * (p.Y - a.Y) / edge.Y + a.X) around += edge.Y < 0 ? 1 : -1;
        }
        return MathF.Sqrt(nearest);
    }

    /// <summary>
    /// Entry (row + 1, column + 1) totals the rectangle from the first cell up to that one. Row 0
    /// and column 0 are not written, and Mean counts on them being zero. The caller disposes the
    /// list.
    /// </summary>
    static NativeList<double> Sums(ReadOnlySpan<float> values, Func<float, float> of)
    {
        const int n = Resolution, wide = n + 1;
        var sums = new NativeList<double>(wide * wide);
        for (var row = 0; row < n; row++)
        {
            var line = 0.0;
            for (var column = 0; column < n; column++)
            {
                line += of(values[row * n + column]);
                sums[(row + 1) * wide + column + 1] = sums[row * wide + column + 1] + line;
            }
        }
        return sums;
    }

    static float Mean(NativeList<double> sums, int column, int row, int reach)
    {
        const int wide = Resolution + 1;
        int x0 = Math.Max(0, column - reach), x1 = Math.Min(Resolution, column + reach + 1);
        int z0 = Math.Max(0, row - reach), z1 = Math.Min(Resolution, row + reach + 1);
        // Divides by the cells left after clipping: with reach 2, column 0 averages 3 columns
        // instead of 5, so the border is not pulled towards 0.
        return (float)((sums[z1 * wide + x1] - sums[z0 * wide + x1] - sums[z1 * wide + x0] + sums[z0 * wide + x0]) / ((x1 - x0) * (z1 - z0)));
    }
}
