using System.Numerics;

namespace Engine;

/// <summary>A picture in memory; the drawing side uploads it when it is first shown and again when <see cref="Version"/> grows.</summary>
public sealed class Texture(string name, int width, int height, byte[]? rgba = null)
{
    public string Name { get; } = name;
    public int Width { get; } = width;
    public int Height { get; } = height;

    /// <summary>Rows from the top, four bytes a pixel; none for pictures that the drawing side makes itself.</summary>
    public byte[]? Pixels { get; } = rgba;

    public int Version { get; private set; }

    public void Apply() => Version++;

    public override string ToString() => Name;
}

/// <summary>A part of a texture, in pixels from its upper left corner, with borders that keep their size when it is stretched.</summary>
public sealed record Sprite(string Name, Texture Texture, Rect Area)
{
    /// <summary>Left, bottom, right, top border in pixels for sliced pictures.</summary>
    public Vector4 Border { get; init; }

    /// <summary>For a pressed button: how far its face, and what stands on it, lies below the one at rest.</summary>
    public float Drop { get; init; }

    /// <summary>Pixels of the picture for one unit of the interface.</summary>
    public float PixelsPerUnit { get; init; } = 1;

    public float Width => Area.Width;
    public float Height => Area.Height;
    public float Aspect => Area.Height == 0 ? 1 : Area.Width / Area.Height;

    public override string ToString() => Name;
}
