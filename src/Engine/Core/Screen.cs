using System.Numerics;

namespace Engine;

/// <summary>
/// The picture's size in units. Touches, interface and rays all count in these, from the lower left corner. Its height is always
/// the same; a wider window shows more to the sides.
/// </summary>
public static class Screen
{
    /// <summary>The upright picture that menus are drawn for. None is narrower.</summary>
    public const float NarrowWidth = 390;

    /// <summary>What a screen of 21:9 leaves to a maximised window below its title and a panel.</summary>
    public const float WidestWidth = 2120;

    public const float Height = 844;

    /// <summary>Follows the window.</summary>
    public static float Width { get; set; } = NarrowWidth;

    /// <summary>Pixels of the device for one unit.</summary>
    public static float Density { get; set; } = 1;

    public static Vector2 Size => new(Width, Height);

    public static float Aspect => Width / Height;

    /// <summary>0 for the narrowest picture, 1 from 4:3 on.</summary>
    public static float Wideness => Maths.Clamp01((Width - NarrowWidth) / (Height * 4 / 3 - NarrowWidth));
}
