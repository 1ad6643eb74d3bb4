namespace Engine;

/// <summary>Other ways to show a graphic. Any number of them can stand among usual ones without cost.</summary>
public static class CanvasMaterials
{
    /// <summary>Adds its light to what lies behind: glows, rays, sparks.</summary>
    public static readonly Material Additive = new("additive", "interface/additive");

    /// <summary>Without colour, for what cannot be used now.</summary>
    public static readonly Material Grey = new("grey", "interface/grey");
}
