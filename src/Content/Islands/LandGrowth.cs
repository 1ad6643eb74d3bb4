namespace Content.Islands;

public enum LandGrowthMode
{
    /// <summary>Frames go on while other threads build the meshes.</summary>
    Background,

    /// <summary>The frame waits for the meshes, so that a script takes the same number of frames on every machine.</summary>
    Blocking,

    /// <summary>Islands have tiles, colliders and views, but no meshes: nobody sees them.</summary>
    None,
}

/// <summary>How the meshes of islands are built in this run.</summary>
public static class LandGrowth
{
    static int waited;

    public static LandGrowthMode Mode { get; set; }

    /// <summary>Frames that a battle waits for land without meshes, as the player's window waits for the meshes.</summary>
    public static int Frames
    {
        get;
        set => (field, waited) = (value, 0);
    }

    /// <summary>Asked in every frame until it is true.</summary>
    internal static bool HasWaited()
    {
        if (waited++ < Frames) return false;
        waited = 0;
        return true;
    }
}
