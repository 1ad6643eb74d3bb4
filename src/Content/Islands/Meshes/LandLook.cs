using System.Numerics;
using Engine;

namespace Content.Islands.Meshes;

/// <summary>Colours of a biome's land, before any light falls on it, and the light itself.</summary>
public sealed partial record LandLook(string Name)
{
    /// <summary>From the lowest level upwards; higher ones repeat the last.</summary>
    public Vector3[] Turf { get; init; } = [Tint.Hex(0x4F6840), Tint.Hex(0x5C7242), Tint.Hex(0x6C7B46), Tint.Hex(0x7E844C)];

    public Vector3 Rim { get; init; } = Tint.Hex(0xB5AC70);
    public Vector3 Hem { get; init; } = Tint.Hex(0x3F5A3A);
    public Vector3 Moss { get; init; } = Tint.Hex(0x3D5638);
    public Vector3 Dry { get; init; } = Tint.Hex(0x9C9258);
    public Vector3 Earth { get; init; } = Tint.Hex(0xC9A878);
    public Vector3 LeafDark { get; init; } = Tint.Hex(0x2F5044);
    public Vector3 Leaf { get; init; } = Tint.Hex(0x537644);
    public Vector3 LeafLight { get; init; } = Tint.Hex(0x97994F);

    /// <summary>Layers of the rock from above, repeating.</summary>
    public Vector3[] Strata { get; init; } =
    [
        Tint.Hex(0xC7A27C), Tint.Hex(0x8A6354), Tint.Hex(0xB98A68), Tint.Hex(0xCDB08A), Tint.Hex(0x9C6A54), Tint.Hex(0x7A584E),
        Tint.Hex(0xC39A76), Tint.Hex(0xD0B48E), Tint.Hex(0xA66E54), Tint.Hex(0x8F6A5C), Tint.Hex(0xD2B38C), Tint.Hex(0x9C7260),
    ];

    /// <summary>The light in which the land is seen, and in which its shades are measured.</summary>
    public WorldLight Light { get; init; } = new();

    public Vector3 TurfAt(int elevation) => Turf[Math.Min(elevation, Turf.Length - 1)];
}
