using System.Numerics;
using Engine;

namespace Content.Effects;

/// <summary>Flat signs on the ground: a mesh from -1 to 1 in x and z, and materials that draw on it. The object's scale is its half size.</summary>
public static class Mark
{
    const string Shader = "mark";

    public static readonly ShaderProperty
        Color = "_Color", Kind = "_Kind", Part = "_Part", VisibilityDelta = "_Visibility_Delta", IsTargetCell = "_Is_Target_Cell";

    public static readonly Mesh Quad = new("mark")
    {
        Vertices = Mesh.Square(Vector3.UnitX, Vector3.UnitZ),
        Bounds = new(Vector3.Zero, new(1, .01f, 1)),
    };

    /// <summary>A tile that can be chosen: its corners. With "_Is_Target_Cell": outlined and filled in "_Color".</summary>
    public static readonly Material Tile = Create("tile mark", 0);

    /// <summary>A dot of a path, "_Color" around a pale middle.</summary>
    public static readonly Material Dot = Create("path dot", 1);

    /// <summary>A ring, drawn clockwise as far as "_Part" says.</summary>
    public static readonly Material Ring = Create("ground ring", 2);

    /// <summary>Where something will come down.</summary>
    public static readonly Material Landing = Create("landing mark", 3);

    static Material Create(string name, int kind)
    {
        var made = new Material(name, Shader) { Transparent = true };
        made.SetFloat(Kind, kind);
        made.SetColor(Color, Engine.Color.White);
        made.SetFloat(VisibilityDelta, 1);
        made.SetFloat(Part, 1);
        return made;
    }
}
