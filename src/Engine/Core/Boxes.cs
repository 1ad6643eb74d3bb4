using System.Numerics;

namespace Engine;

/// <summary>An upright rectangle; y grows upwards, except in textures and drawings.</summary>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public float Right => X + Width;
    public float Top => Y + Height;
    public Vector2 Min => new(X, Y);
    public Vector2 Max => new(Right, Top);
    public Vector2 Size => new(Width, Height);
    public Vector2 Center => new(X + Width / 2, Y + Height / 2);

    public bool Contains(Vector2 point) => point.X >= X && point.X < Right && point.Y >= Y && point.Y < Top;

    /// <summary>What both cover; empty when they are apart.</summary>
    public Rect Cut(in Rect other)
    {
        var min = Vector2.Max(Min, other.Min);
        var size = Vector2.Max(Vector2.Min(Max, other.Max) - min, Vector2.Zero);
        return new(min.X, min.Y, size.X, size.Y);
    }
}

/// <summary>An axis-aligned box in the world.</summary>
public readonly record struct Bounds(Vector3 Center, Vector3 Extents)
{
    public Vector3 Min => Center - Extents;
    public Vector3 Max => Center + Extents;
    public Vector3 Size => Extents * 2;

    public static Bounds FromMinMax(Vector3 min, Vector3 max) => new((min + max) / 2, (max - min) / 2);

    public bool Contains(Vector3 point)
    {
        var way = Vector3.Abs(point - Center);
        return way.X <= Extents.X && way.Y <= Extents.Y && way.Z <= Extents.Z;
    }

    /// <summary>The share of a line that lies before the box: 0 if it begins within, null if it misses.</summary>
    public float? FindEntry(Vector3 from, Vector3 to)
    {
        var (enter, leave) = Shapes.Cross(from, to - from, this);
        return enter <= leave && leave >= 0 && enter <= 1 ? MathF.Max(enter, 0) : null;
    }

    /// <summary>The smallest upright box around this one after it was turned, stretched and moved.</summary>
    public Bounds Transform(in Matrix4x4 by) => new(Vector3.Transform(Center, by),
        Vector3.Abs(new(by.M11, by.M12, by.M13)) * Extents.X
        + Vector3.Abs(new(by.M21, by.M22, by.M23)) * Extents.Y
        + Vector3.Abs(new(by.M31, by.M32, by.M33)) * Extents.Z);

    public Bounds Join(Bounds other) => FromMinMax(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));
}
