using System.Numerics;

namespace Engine;

/// <summary>The picture's size in units. Touches, interface and rays all count in these, from the lower left corner.</summary>
public static class Screen
{
    public const float Width = 390;
    public const float Height = 844;

    /// <summary>Pixels of the device for one unit.</summary>
    public static float Density { get; set; } = 1;

    public static Vector2 Size => new(Width, Height);

    public static float Aspect => Width / Height;
}
