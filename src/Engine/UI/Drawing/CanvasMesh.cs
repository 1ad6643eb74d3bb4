using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A corner of a quad in the rectangle's own space, with its place in the texture.</summary>
public record struct MeshCorner(Vector2 Position, Vector2 Uv)
{
    public static MeshCorner Lerp(in MeshCorner a, in MeshCorner b, float share) =>
        new(a.Position + (b.Position - a.Position) * share, a.Uv + (b.Uv - a.Uv) * share);

    /// <summary>The corners of a rectangle, clockwise from the lower left.</summary>
    public static (MeshCorner, MeshCorner, MeshCorner, MeshCorner) Of(in Rect box, in Rect uv) => (
        new(box.Min, new(uv.X, uv.Top)), new(new(box.X, box.Top), uv.Min),
        new(box.Max, new(uv.Right, uv.Y)), new(new(box.Right, box.Y), uv.Max));
}

/// <summary>What a graphic looks like, as quads in its rectangle's space. It is kept until the graphic changes.</summary>
public sealed class CanvasMesh
{
    /// <param name="Own">A colour that replaces the graphic's; its opacity still counts.</param>
    public readonly record struct Part(Texture? Texture, Color? Own, int Start, int Count);

    readonly List<MeshCorner> corners = [];
    readonly List<Part> parts = [];

    Vector2 min;
    Vector2 max;

    /// <summary>Holds all quads.</summary>
    public Rect Box => new(min.X, min.Y, max.X - min.X, max.Y - min.Y);

    public ReadOnlySpan<MeshCorner> Corners => CollectionsMarshal.AsSpan(corners);

    /// <summary>Runs of corners with the same texture and colour.</summary>
    public ReadOnlySpan<Part> Parts => CollectionsMarshal.AsSpan(parts);

    public void Reserve(int quads)
    {
        corners.EnsureCapacity(4 * quads);
        parts.EnsureCapacity(1);
    }

    public void Clear()
    {
        corners.Clear();
        parts.Clear();
        min = new(float.MaxValue);
        max = new(float.MinValue);
    }

    /// <param name="uv">Its part of the texture from the upper left corner; y is the upper edge.</param>
    public void Add(in Rect box, in Rect uv, Texture? texture = null, Color? own = null)
    {
        var (a, b, c, d) = MeshCorner.Of(box, uv);
        Add(a, b, c, d, texture, own);
    }

    /// <summary>Corners go round clockwise from the lower left one.</summary>
    public void Add(in MeshCorner a, in MeshCorner b, in MeshCorner c, in MeshCorner d, Texture? texture = null, Color? own = null)
    {
        if (parts.Count > 0 && parts[^1] is var last && last.Texture == texture && last.Own == own)
            parts[^1] = last with { Count = last.Count + 4 };
        else parts.Add(new(texture, own, corners.Count, 4));
        corners.Add(a);
        corners.Add(b);
        corners.Add(c);
        corners.Add(d);
        min = Vector2.Min(min, Vector2.Min(Vector2.Min(a.Position, b.Position), Vector2.Min(c.Position, d.Position)));
        max = Vector2.Max(max, Vector2.Max(Vector2.Max(a.Position, b.Position), Vector2.Max(c.Position, d.Position)));
    }

    /// <summary>A convex outline, clockwise, as a fan of quads.</summary>
    public void AddOutline(ReadOnlySpan<MeshCorner> outline, Texture? texture = null, Color? own = null)
    {
        for (var i = 1; i + 1 < outline.Length; i += 2)
            Add(outline[0], outline[i], outline[i + 1], outline[Math.Min(i + 2, outline.Length - 1)], texture, own);
    }
}

/// <summary>Cuts convex outlines along straight lines.</summary>
static class Clipper
{
    /// <summary>Enough for a quad cut by six lines.</summary>
    public const int Room = 12;

    /// <summary>Keeps the side where the point's product with the normal is at least the limit; returns the new number of corners.</summary>
    public static int Cut(Span<MeshCorner> outline, int count, Vector2 normal, float limit)
    {
        Span<MeshCorner> kept = stackalloc MeshCorner[Room];
        var next = 0;
        for (var i = 0; i < count; i++)
        {
            ref var from = ref outline[i];
            ref var to = ref outline[(i + 1) % count];
            var a = Vector2.Dot(from.Position, normal) - limit;
            var b = Vector2.Dot(to.Position, normal) - limit;
            if (a >= 0) kept[next++] = from;
            if (a >= 0 != b >= 0) kept[next++] = MeshCorner.Lerp(from, to, a / (a - b));
        }
        kept[..next].CopyTo(outline);
        return next;
    }

    public static int Cut(Span<MeshCorner> outline, int count, in Rect inside)
    {
        count = Cut(outline, count, Vector2.UnitX, inside.X);
        count = Cut(outline, count, -Vector2.UnitX, -inside.Right);
        count = Cut(outline, count, Vector2.UnitY, inside.Y);
        return Cut(outline, count, -Vector2.UnitY, -inside.Top);
    }
}
