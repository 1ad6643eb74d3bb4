using Engine;

namespace Content.Islands.Meshes;

/// <summary>Materials for the shader "land", which draws ground and buildings alike.</summary>
public static class LandMaterial
{
    /// <summary>How much of the ash shows that enemies leave on their land.</summary>
    public static readonly ShaderProperty Ash = "_Ash";

    /// <summary>How much of a veil lies over land that is out of reach, and its colour.</summary>
    public static readonly ShaderProperty Veil = "_Disabled_In_Map", VeilColor = "_Disabled_Color";

    static readonly Color Mist = Color.Parse("#6F8C96B0");

    public static Material Create(string name)
    {
        var made = new Material(name, "land");
        made.SetFloat(Ash, 1);
        made.SetColor(VeilColor, Mist);
        return made;
    }
}
