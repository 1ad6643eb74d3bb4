using Engine;

namespace Content.Figures;

/// <summary>What a unit's figure is made of: a body that keeps its squad's colour in death, and the flag that heroes carry.</summary>
public static class FigureMaterials
{
    public static readonly Material Body = Create("body", isFlag: false);

    public static readonly Material Flag = Create("flag", isFlag: true);

    /// <summary>For <see cref="Renderer.Materials"/> of every unit.</summary>
    public static Material[] Unit => [Body, Flag];

    static Material Create(string name, bool isFlag)
    {
        var made = new Material(name, "figures");
        // Everything else would lose its looks at the moment of death.
        made.SetFloat("_Is_Hero", 1);
        if (isFlag) made.SetFloat("_Is_Flag", 1);
        return made;
    }
}
