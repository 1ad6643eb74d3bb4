using System.Numerics;
using Engine;

namespace Desktop.Interface;

/// <summary>How a flat drawing lies on the screen: where its origin is and where its two axes lead, in pixels for one unit.</summary>
readonly record struct Plane(Vector2 Origin, Vector2 Across, Vector2 Down)
{
    public Vector2 Scale => new(Across.Length(), Down.Length());

    /// <summary>Neither turned nor mirrored.</summary>
    public bool IsUpright => MathF.Abs(Across.Y) < Across.X * .001f && MathF.Abs(Down.X) < -Down.Y * .001f;

    /// <summary>Not turned, but perhaps mirrored.</summary>
    public bool IsLevel => MathF.Abs(Across.Y) < MathF.Abs(Across.X) * .001f && MathF.Abs(Down.X) < MathF.Abs(Down.Y) * .001f;

    public Vector2 At(Vector2 point) => Origin + Across * point.X + Down * point.Y;

    /// <summary>Reads it off a quad whose texture places are the drawing's units. A quad cut by a mask may have two corners in one.</summary>
    public static bool TryFit(ReadOnlySpan<Vector2> corners, ReadOnlySpan<CanvasVertex> quad, out Plane plane)
    {
        if (TryFit(0, 1, 2, corners, quad, out plane) || TryFit(0, 2, 3, corners, quad, out plane)) return true;
        return false;

        static bool TryFit(int a, int b, int c, ReadOnlySpan<Vector2> corners, ReadOnlySpan<CanvasVertex> quad, out Plane plane)
        {
            Vector2 first = quad[b].Uv - quad[a].Uv, second = quad[c].Uv - quad[a].Uv;
            var area = first.X * second.Y - second.X * first.Y;
            plane = default;
            if (MathF.Abs(area) < 1e-12f) return false;
            Vector2 toB = corners[b] - corners[a], toC = corners[c] - corners[a];
            var across = (toB * second.Y - toC * first.Y) / area;
            var down = (toC * first.X - toB * second.X) / area;
            plane = new(corners[a] - across * quad[a].Uv.X - down * quad[a].Uv.Y, across, down);
            return across.LengthSquared() > 1e-6f && down.LengthSquared() > 1e-6f;
        }
    }

    /// <summary>The same plane in other units: the given corner has the place "start", and one old unit is "size" new ones.</summary>
    public Plane In(Vector2 corner, Vector2 start, Vector2 size)
    {
        Vector2 across = Across / size.X, down = Down / size.Y;
        return new(At(corner) - across * start.X - down * start.Y, across, down);
    }
}

/// <summary>Knows which sizes were seen in the last frame too. Others are on their way, and not worth drawing anew for.</summary>
sealed class SteadySizes
{
    HashSet<int> now = [];
    HashSet<int> before = [];
    int last;
    bool lastWasSteady;

    public void NextFrame()
    {
        (now, before) = (before, now);
        now.Clear();
        last = 0;
    }

    public bool IsSteady(float size)
    {
        // Rounded to twelve binary places, which outweighs the error of positions far from the corner.
        var key = BitConverter.SingleToInt32Bits(size) + (1 << 10) >> 11;
        if (key == last) return lastWasSteady;
        last = key;
        now.Add(key);
        return lastWasSteady = before.Contains(key);
    }
}
