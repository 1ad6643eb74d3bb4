/*
 * Hangs glowing quads below other objects. Ball and Beam choose a material and a size, and Place
 * makes the object and returns its renderer to the caller. All glows share one mesh and two
 * materials, which differ only in the "_Kind" they give the shader.
 */
using System.Numerics;
using Engine;

namespace Content.Effects;

/// <summary>Light that can be seen in the air around what shines. It adds to what is behind it and lights nothing.</summary>
public static class Glow
{
    const string Shader = "glow";

    static readonly Mesh Quad = new("glow")
    {
        Vertices = Mesh.Square(Vector3.UnitX, Vector3.UnitY),
        Bounds = new(Vector3.Zero, Vector3.One),
    };

    static readonly Material BallMaterial = Create("soft glow", 0), BeamMaterial = Create("beam of light", 1);

    /// <summary>
    /// The radius scales a square that reaches 1 to each side, so it is half the quad's width.
    /// Position and size are local: a scaled parent scales its glow too.
    /// </summary>
    public static MeshRenderer Ball(SceneObject parent, Vector3 at, float radius, Color color) => Place(parent, BallMaterial, at, new(radius), color);

    /// <summary>A pillar that rises from its place.</summary>
    public static MeshRenderer Beam(SceneObject parent, Vector3 foot, float width, float height, Color color) =>
        Place(parent, BeamMaterial, foot, new(width, height, 1), color);

    static MeshRenderer Place(SceneObject parent, Material material, Vector3 at, Vector3 size, Color color)
    {
        var placed = new SceneObject("Glow", parent.Transform);
        placed.Transform.LocalPosition = at;
        placed.Transform.LocalScale = size;
        var renderer = placed.AddComponent(new MeshRenderer { Mesh = Quad, Material = material, CastsShadow = false });
        var block = new PropertyBlock();
        // The colour goes into a block of this renderer's own; set on the shared material, it
        // would tint every other glow of that kind.
        block.SetColor("_Color", color);
        renderer.SetPropertyBlock(block);
        return renderer;
    }

    static Material Create(string name, int kind)
    {
        var made = new Material(name, Shader) { Transparent = true };
        made.SetFloat("_Kind", kind);
        return made;
    }
}
