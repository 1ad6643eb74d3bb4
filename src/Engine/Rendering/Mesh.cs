using System.Numerics;

namespace Engine;

/// <summary>
/// Triangles in local space, clockwise seen from outside in this left-handed world. The drawing side uploads them once.
/// </summary>
public sealed class Mesh(string name)
{
    public string Name { get; } = name;
    public Vector3[] Vertices { get; init; } = [];
    public Vector3[] Normals { get; init; } = [];
    public Vector2[] Uvs { get; init; } = [];

    /// <summary>Further numbers for every vertex, with a meaning that the material's shader knows (baked light, tint masks).</summary>
    public Vector4[] Extra { get; init; } = [];

    public Color[] Colors { get; init; } = [];

    /// <summary>None when the vertices are plain triangles in order.</summary>
    public int[]? Indices { get; init; }

    public Bounds Bounds { get; init; }
}
