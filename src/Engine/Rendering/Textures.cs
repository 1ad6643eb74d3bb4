using System.Numerics;

namespace Engine;

/// <summary>What sprites are cut from. It only names the drawing and tells its size: the drawing side makes the pixels.</summary>
public sealed class Texture(string name, int width, int height)
{
    public string Name { get; } = name;
    public int Width { get; } = width;
    public int Height { get; } = height;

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
