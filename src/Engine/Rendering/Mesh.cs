using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Triangles in local space, clockwise seen from outside in this left-handed world. The drawing side uploads them as they are.
/// </summary>
public sealed class Mesh(string name)
{
    public string Name { get; } = name;

    /// <summary>The vertices, one run after the other. Meshes that are much alike can have runs of the same arrays.</summary>
    public ArraySegment<MeshVertex>[] Runs
    {
        get;
        init
        {
            field = value;
            VertexCount = value.Sum(static run => run.Count);
        }
    } = [];

    public int VertexCount { get; private init; }

    /// <summary>The length in local space of one step of a vertex's position. The material's shader must scale by the same.</summary>
    public float Step { get; init; } = 1;

    /// <summary>All runs as one. Reading it makes a copy.</summary>
    public MeshVertex[] Vertices
    {
        get => [.. Runs.SelectMany(static run => run)];
        init => Runs = [value];
    }

    /// <summary>Four further bytes for every vertex, or none. The material's shader reads them from 0 to 1 and knows their meaning (baked light).</summary>
    public ReadOnlyMemory<byte> Extra { get; init; }

    /// <summary>None when the vertices are plain triangles in order.</summary>
    public int[]? Indices { get; init; }

    public Bounds Bounds { get; init; }

    /// <summary>A square from -1 to 1 along two axes, with the same numbers as its <see cref="MeshVertex.Uv"/>.</summary>
    public static MeshVertex[] Square(Vector3 across, Vector3 along)
    {
        Vector2[] corners = [new(-1, -1), new(-1, 1), new(1, 1), new(-1, -1), new(1, 1), new(1, -1)];
        return [.. corners.Select(corner => new MeshVertex(across * corner.X + along * corner.Y) { Uv = corner })];
    }
}

/// <summary>
/// A vertex in the 16 bytes in which the graphics card reads it: the land of one battle has more than a million.
/// Position and Uv are whole numbers, which a shader scales as its meshes need.
/// </summary>
[StructLayout(LayoutKind.Sequential, Pack = 2)]
public readonly struct MeshVertex(Vector3 position)
{
    const float NormalScale = 511;

    readonly short x = Whole(position.X), y = Whole(position.Y), z = Whole(position.Z);
    readonly sbyte u, v;
    readonly uint normal;
    readonly uint color = uint.MaxValue;

    /// <summary>In multiples of <see cref="Mesh.Step"/>.</summary>
    public Vector3 Position => new(x, y, z);

    /// <summary>Kept in ten bits a part.</summary>
    public Vector3 Normal
    {
        get => new Vector3((int)(normal << 22) >> 22, (int)(normal << 12) >> 22, (int)(normal << 2) >> 22) / NormalScale;
        init => normal = TenBits(value.X) | TenBits(value.Y) << 10 | TenBits(value.Z) << 20;
    }

    public Color Color
    {
        init => color = value.Pack();
    }

    /// <summary>From -128 to 127.</summary>
    public Vector2 Uv
    {
        get => new(u, v);
        init => (u, v) = (checked((sbyte)MathF.Round(value.X)), checked((sbyte)MathF.Round(value.Y)));
    }

    static short Whole(float part) => checked((short)MathF.Round(part));

    static uint TenBits(float part) => (uint)(int)MathF.Round(Math.Clamp(part, -1, 1) * NormalScale) & 1023;
}
