using System.Numerics;

namespace Engine;

/// <summary>
/// Where a chunk meets the sea, as a grid around it: distance to the shore (negative on land), how open the water is (0 to 1), and the
/// distance without its creases. The sea foams, calms and clears by it.
/// </summary>
public sealed class ShoreField(Vector2 min, Vector2 size, float margin, int resolution, Half[] values)
{
    /// <summary>Lowest x and z in the land's own space.</summary>
    public Vector2 Min { get; } = min;
    public Vector2 Size { get; } = size;

    /// <summary>Width of the sea around the land that the grid covers.</summary>
    public float Margin { get; } = margin;

    public int Resolution { get; } = resolution;

    /// <summary>Four numbers a point, the last one unused; rows by rising z.</summary>
    public Half[] Values { get; } = values;
}

/// <summary>Gives the land that its object carries a shore, at home and while it drifts.</summary>
public sealed class Shore : Component
{
    public ShoreField? Field { get; set; }
}
