using System.Numerics;
using Engine;

namespace Content.Battle;

/// <summary>
/// The part of the window that the interface leaves free, and the views that show points of the world within it. A view is its
/// middle, to the right and up, and half the height that is seen there.
/// </summary>
sealed class FreeRoom
{
    /// <summary>To the right and up, and how many times as far away as the view's middle.</summary>
    readonly List<Vector3> points = [];

    Edge left, right, top, bottom, corner;

    /// <summary>Forgets all points. The room ends so far from the window's edges, in units of the interface.</summary>
    /// <param name="slant">Where a slanted edge cuts off the lower left corner, counted along both sides.</param>
    public void Reset(float side, float above, float below, float slant)
    {
        const float half = Screen.Height / 2;
        points.Clear();
        left = new(-Vector2.UnitX, (Screen.Width / 2 - side) / half);
        right = new(Vector2.UnitX, (Screen.Width / 2 - side) / half);
        top = new(Vector2.UnitY, 1 - above / half);
        bottom = new(-Vector2.UnitY, 1 - below / half);
        corner = new(-Vector2.One, 1 + (Screen.Width / 2 - slant) / half);
    }

    public void Add(Vector3 point) => points.Add(point);

    /// <summary>The closest view, with the points in the middle of the room.</summary>
    public Vector3 Centre()
    {
        var reach = FindReach(0);
        return Fit(new(
            (FindExcess(right, reach) - FindExcess(left, reach)) / 2,
            (FindExcess(top, reach) - FindExcess(bottom, reach)) / 2,
            reach));
    }

    /// <summary>The nearest view that shows all points.</summary>
    public Vector3 Fit(Vector3 view)
    {
        var reach = FindReach(view.Z);
        Vector2 least = new(FindExcess(right, reach), FindExcess(top, reach));
        Vector2 most = new(-FindExcess(left, reach), -FindExcess(bottom, reach));
        var middle = Vector2.Max(least, Vector2.Min(new(view.X, view.Y), most));

        var covered = FindExcess(corner, reach) - Vector2.Dot(corner.Outwards, middle);
        var free = Vector2.Dot(corner.Outwards, least - middle);
        if (covered > 0 && free > 0) middle = Vector2.Lerp(middle, least, MathF.Min(covered / free, 1));
        return new(middle, reach);
    }

    float FindReach(float least) => Widen(Widen(Widen(least, left, right), top, bottom), corner, right, top);

    /// <summary>Widens a view until it has room between these edges. Every step solves for the outermost points, so few are needed.</summary>
    float Widen(float reach, params ReadOnlySpan<Edge> around)
    {
        const int steps = 8;
        for (var i = 0; i < steps; i++)
        {
            float missing = 0, gain = 0;
            foreach (var edge in around)
            {
                missing += FindExcess(edge, reach, out var room);
                gain += room;
            }
            if (missing <= 0) break;
            reach += missing / gain;
        }
        return reach;
    }

    float FindExcess(in Edge edge, float reach) => FindExcess(edge, reach, out _);

    /// <summary>How far the outermost point lies beyond an edge when the view's middle is at zero.</summary>
    /// <param name="room">What a unit of reach gains there.</param>
    float FindExcess(in Edge edge, float reach, out float room)
    {
        var most = float.MinValue;
        room = 1;
        foreach (var point in points)
        {
            var excess = edge.Outwards.X * point.X + edge.Outwards.Y * point.Y - reach * edge.Room * point.Z;
            if (excess > most) (most, room) = (excess, edge.Room * point.Z);
        }
        return most;
    }

    /// <param name="Room">From the window's middle, as a share of half its height.</param>
    readonly record struct Edge(Vector2 Outwards, float Room);
}
