using System.Numerics;
using Engine;

namespace Content.Islands.Meshes;

/// <summary>Turns faces into a mesh for the land's shader.</summary>
static class MeshWriter
{
    /// <summary>Light of a place where nothing has been measured yet: a little from all around.</summary>
    static readonly Vector4 Plain = new(.03f, .025f, .02f, .85f);

    /// <param name="lift">How far everything is moved up.</param>
    /// <param name="light">For each corner the light thrown back by the surroundings, and how much of the sky is open.</param>
    public static Mesh Write(string name, ReadOnlySpan<Face> faces, float lift, Vector4[]? light)
    {
        var n = faces.Length * 3;
        var vertices = new Vector3[n];
        var normals = new Vector3[n];
        var colors = new Color[n];
        var uvs = new Vector2[n];
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        var up = new Vector3(0, lift, 0);
        for (var i = 0; i < faces.Length; i++)
        {
            ref readonly var face = ref faces[i];
            var at = i * 3;
            (vertices[at], vertices[at + 1], vertices[at + 2]) = (face.A + up, face.B + up, face.C + up);
            (colors[at], colors[at + 1], colors[at + 2]) = (Color.FromVector(face.ColorA), Color.FromVector(face.ColorB), Color.FromVector(face.ColorC));
            normals[at] = normals[at + 1] = normals[at + 2] = face.Normal;
            uvs[at] = uvs[at + 1] = uvs[at + 2] = new(face.Glow, face.Surface);
            low = Vector3.Min(low, Vector3.Min(vertices[at], Vector3.Min(vertices[at + 1], vertices[at + 2])));
            high = Vector3.Max(high, Vector3.Max(vertices[at], Vector3.Max(vertices[at + 1], vertices[at + 2])));
        }
        return new(name)
        {
            Vertices = vertices,
            Normals = normals,
            Colors = colors,
            Uvs = uvs,
            Extra = light ?? PlainLight(n),
            Bounds = Bounds.FromMinMax(low, high),
        };
    }

    /// <summary>The same mesh in another light; all else is shared.</summary>
    public static Mesh Relight(Mesh mesh, Vector4[] light) => new(mesh.Name)
    {
        Vertices = mesh.Vertices,
        Normals = mesh.Normals,
        Colors = mesh.Colors,
        Uvs = mesh.Uvs,
        Extra = light,
        Bounds = mesh.Bounds,
    };

    static Vector4[] PlainLight(int corners)
    {
        var light = new Vector4[corners];
        Array.Fill(light, Plain);
        return light;
    }
}
