using System.IO.Hashing;
using System.Numerics;
using System.Runtime.InteropServices;
using Engine;

namespace Content.Islands.Meshes;

/// <summary>
/// Measures for every corner how much of the sky is open, and what sunlight the surroundings throw back. The result depends
/// only on the faces and the light and is kept in the cache under what it was made from.
/// </summary>
static class LightBaker
{
    const int Rays = 24, Version = 1;
    const float Reach = 11;

    // Leaves a processor to the game and to land that is still growing.
    static readonly ParallelOptions Most = new() { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount - 1) };

    /// <summary>The kept result, or none when these faces have not been measured yet.</summary>
    public static Vector4[]? Known(string key, int corners) =>
        DerivedCache.TryRead("light", key) is { } kept && kept.Length == corners * 4 ? Unpack(kept) : null;

    public static string KeyOf(ReadOnlySpan<Face> faces, ReadOnlySpan<Face> others, WorldLight light)
    {
        var hash = new XxHash128();
        hash.Append(MemoryMarshal.AsBytes(faces));
        hash.Append(MemoryMarshal.AsBytes(others));
        hash.Append(MemoryMarshal.AsBytes<Vector3>([light.ToSun, light.Sun, light.Sky, new(Rays, Reach, Version)]));
        return Convert.ToHexStringLower(hash.GetCurrentHash());
    }

    /// <param name="others">Further faces that shade and throw light, but are not measured themselves.</param>
    public static Vector4[] Bake(string key, Face[] faces, Face[] others, WorldLight light)
    {
        var packed = Measure(faces, others, light);
        DerivedCache.Write("light", key, packed);
        return Unpack(packed);
    }

    static byte[] Measure(Face[] faces, Face[] others, WorldLight light)
    {
        Face[] all = others.Length == 0 ? faces : [.. faces, .. others];
        var tree = new RayTree(all);
        var thrown = new Vector3[all.Length];
        Parallel.For(0, all.Length, Most, i =>
        {
            ref readonly var face = ref all[i];
            float facing = Vector3.Dot(face.Normal, light.ToSun), far = 80;
            if (facing > 0 && tree.Hit(face.Middle + face.Normal * .05f, light.ToSun, ref far, any: true) >= 0) facing = 0;
            var color = (face.ColorA + face.ColorB + face.ColorC) / 3;
            thrown[i] = Tint.Linear(new(color.X, color.Y, color.Z)) * (light.Sun * MathF.Max(facing, 0) + light.Sky * (.25f + .25f * face.Normal.Y));
        });

        // Corners that share place and direction see the same.
        var places = new Dictionary<(int, int, int, int), int>(faces.Length);
        var corners = new int[faces.Length * 3];
        var samples = new List<(Vector3 From, Vector3 Normal)>(faces.Length);
        for (var i = 0; i < corners.Length; i++)
        {
            ref readonly var face = ref faces[i / 3];
            var p = (i % 3) switch { 0 => face.A, 1 => face.B, _ => face.C };
            var n = face.Normal;
            var key = ((int)MathF.Round(p.X * 40), (int)MathF.Round(p.Y * 40), (int)MathF.Round(p.Z * 40), (int)MathF.Round(n.X * 3) * 64 + (int)MathF.Round(n.Y * 3) * 8 + (int)MathF.Round(n.Z * 3));
            ref var at = ref CollectionsMarshal.GetValueRefOrAddDefault(places, key, out var known);
            if (!known)
            {
                at = samples.Count;
                samples.Add((p + (face.Middle - p) * .06f + n * .03f, n));
            }
            corners[i] = at;
        }

        var ways = Spiral();
        var measured = new uint[samples.Count];
        Parallel.For(0, samples.Count, Most, i => measured[i] = Look(tree, all, thrown, ways, samples[i].From, samples[i].Normal));
        var packed = new byte[corners.Length * 4];
        var into = MemoryMarshal.Cast<byte, uint>(packed.AsSpan());
        for (var i = 0; i < corners.Length; i++) into[i] = measured[corners[i]];
        return packed;
    }

    static uint Look(RayTree tree, Face[] all, Vector3[] thrown, Vector3[] ways, Vector3 from, Vector3 normal)
    {
        var x = Vector3.Normalize(Vector3.Cross(MathF.Abs(normal.Y) < .9f ? Vector3.UnitY : Vector3.UnitX, normal));
        var y = Vector3.Cross(normal, x);
        var (sin, cos) = MathF.SinCos(Chance.At((int)MathF.Round(from.X * 50), (int)MathF.Round(from.Y * 50), (int)MathF.Round(from.Z * 50)) * MathF.Tau);
        var covered = 0f;
        var sum = Vector3.Zero;
        foreach (var d in ways)
        {
            var way = x * (d.X * cos - d.Y * sin) + y * (d.X * sin + d.Y * cos) + normal * d.Z;
            var far = Reach;
            var hit = tree.Hit(from, way, ref far);
            if (hit < 0) continue;
            var near = MathF.Sqrt(1 - far / Reach);
            covered += near;
            if (Vector3.Dot(all[hit].Normal, way) < 0) sum += thrown[hit] * near;
        }
        return Pack(sum / Rays, 1 - covered / Rays);
    }

    /// <summary>Directions around z, denser where light falls steeply.</summary>
    static Vector3[] Spiral()
    {
        var ways = new Vector3[Rays];
        for (var i = 0; i < Rays; i++)
        {
            var across = MathF.Sqrt((i + .5f) / Rays);
            var (sin, cos) = MathF.SinCos(i * 2.39996323f);
            ways[i] = new(across * cos, across * sin, MathF.Sqrt(1 - across * across));
        }
        return ways;
    }

    // Light as square roots, up to 1: small amounts need the finer steps.
    static uint Pack(Vector3 light, float open) => new Color(MathF.Sqrt(light.X), MathF.Sqrt(light.Y), MathF.Sqrt(light.Z), open).Pack();

    static Vector4[] Unpack(byte[] packed)
    {
        var light = new Vector4[packed.Length / 4];
        for (var i = 0; i < light.Length; i++)
        {
            var v = new Vector4(packed[i * 4], packed[i * 4 + 1], packed[i * 4 + 2], packed[i * 4 + 3]) / 255;
            light[i] = new(v.X * v.X, v.Y * v.Y, v.Z * v.Z, v.W);
        }
        return light;
    }
}
