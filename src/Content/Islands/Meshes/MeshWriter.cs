using System.Numerics;
using Engine;

namespace Content.Islands.Meshes;

/// <summary>
/// Turns faces into a mesh for the land's shader. Faces are flat and shaded one by one, so hardly any two corners are alike, and indices
/// would cost what they save.
/// </summary>
static class MeshWriter
{
    /// <param name="lift">How far everything is moved up.</param>
    /// <param name="light">What <see cref="LightBaker"/> gives for these faces.</param>
    public static Mesh Write(string name, ReadOnlySpan<Face> faces, float lift, byte[] light)
    {
        var vertices = GC.AllocateUninitializedArray<MeshVertex>(faces.Length * 3);
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        var written = 0;
        foreach (ref readonly var face in faces)
        {
            Add(face, face.A, face.ColorA);
            Add(face, face.B, face.ColorB);
            Add(face, face.C, face.ColorC);
        }
        return new(name) { Vertices = vertices, Extra = light, Bounds = Bounds.FromMinMax(low, high) };

        void Add(in Face face, Vector3 corner, Vector4 color)
        {
            corner.Y += lift;
            vertices[written++] = new(corner) { Normal = face.Normal, Color = Color.FromVector(color), Uv = new(face.Glow, face.Surface) };
            (low, high) = (Vector3.Min(low, corner), Vector3.Max(high, corner));
        }
    }

    /// <summary>The same mesh in another light; all else is shared.</summary>
    public static Mesh Relight(Mesh mesh, byte[] light) => new(mesh.Name) { Vertices = mesh.Vertices, Extra = light, Bounds = mesh.Bounds };
}
