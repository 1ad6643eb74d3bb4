using Engine;

namespace Content.Islands.Meshes;

/// <summary>Materials for the shader "land", which draws ground and buildings alike.</summary>
public static class LandMaterial
{
    /// <summary>How much of the ash shows that enemies leave on their land.</summary>
    public static readonly ShaderProperty Ash = "_Ash";

    public static Material Create(string name)
    {
        var made = new Material(name, "land");
        made.SetFloat(Ash, 1);
        return made;
    }
}
