using Engine;

namespace Content.Islands.Meshes;

/// <summary>Chances that depend on a place alone, so that land looks the same whatever it is built together with.</summary>
static class Chance
{
    /// <summary>From 0 up to 1.</summary>
    public static float At(int x, int y = 0, int z = 0, int kind = 0)
    {
        unchecked
        {
            var h = (uint)x * 374761393u + (uint)y * 668265263u + (uint)z * 2246822519u + (uint)kind * 3266489917u;
            h = (h ^ h >> 13) * 1274126177u;
            h ^= h >> 16;
            h *= 2654435761u;
            h ^= h >> 15;
            return (h & 0xFFFFFF) / 16777216f;
        }
    }

    /// <summary>Smooth noise from -1 to 1.</summary>
    public static float Noise(float x, float y, float z = 0, int kind = 0)
    {
        int ix = (int)MathF.Floor(x), iy = (int)MathF.Floor(y), iz = (int)MathF.Floor(z);
        float fx = Maths.Smooth(x - ix), fy = Maths.Smooth(y - iy), fz = Maths.Smooth(z - iz);
        var low = float.Lerp(Row(0, 0), Row(1, 0), fy);
        if (fz == 0) return low * 2 - 1;
        return float.Lerp(low, float.Lerp(Row(0, 1), Row(1, 1), fy), fz) * 2 - 1;

        float Row(int dy, int dz) => float.Lerp(At(ix, iy + dy, iz + dz, kind), At(ix + 1, iy + dy, iz + dz, kind), fx);
    }

    public static float Smooth(float from, float to, float x) => Maths.Smooth(Maths.Clamp01((x - from) / (to - from)));
}
