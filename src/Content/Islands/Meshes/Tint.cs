/*
 * Unpacks, blends and linearizes colours without keeping any state.
 */
using System.Numerics;

namespace Content.Islands.Meshes;

/// <summary>Colours as three numbers from 0 to 1.</summary>
static class Tint
{
    public static Vector3 Hex(int rgb) => new((rgb >> 16 & 255) / 255f, (rgb >> 8 & 255) / 255f, (rgb & 255) / 255f);

    public static Vector3 Mix(Vector3 a, Vector3 b, float share) => Vector3.Lerp(a, b, Math.Clamp(share, 0, 1));

    /// <summary>
    /// A plain power approximates the sRGB curve: .5 becomes about .22.
    /// </summary>
    public static Vector3 Linear(Vector3 c) => new(MathF.Pow(c.X, 2.2f), MathF.Pow(c.Y, 2.2f), MathF.Pow(c.Z, 2.2f));
}
