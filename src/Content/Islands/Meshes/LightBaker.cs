using System.IO.Hashing;
using System.Numerics;
using System.Runtime.InteropServices;
using Engine;

namespace Content.Islands.Meshes;

/// <summary>
/// Measures for every corner what sunlight the surroundings throw back and how much of the sky is open, in four bytes. The result depends
/// only on the faces and the light and is kept in the cache under what it was made from.
/// </summary>
static class LightBaker
{
    const int Rays = 24, Version = 2, BytesOfFace = 3 * 4;
    const float Reach = 11;

    // Leaves a processor to the game and to land that is still growing.
    static readonly ParallelOptions Most = new() { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount - 1) };

    // Shared by all meshes that wait for their light.
    static volatile byte[] plain = [];

    /// <summary>The kept result, or none when these faces have not been measured yet.</summary>
    public static byte[]? Known(string key, int faces) => DerivedCache.TryRead("light", key) is { } kept && kept.Length == faces * BytesOfFace ? kept : null;

    /// <summary>For faces that have not been measured yet: a little light from all around.</summary>
    public static ReadOnlyMemory<byte> Plain(int faces)
    {
        var length = faces * BytesOfFace;
        var light = plain;
        if (light.Length < length)
        {
            light = new byte[length * 3 / 2];
            MemoryMarshal.Cast<byte, uint>(light.AsSpan()).Fill(Pack(new(.03f, .025f, .02f), .85f));
            plain = light;
        }
        return light.AsMemory(0, length);
    }

    public static string KeyOf(ReadOnlySpan<Face> faces, WorldLight light)
    {
        var hash = new XxHash128();
        hash.Append(MemoryMarshal.AsBytes(faces));
        hash.Append(MemoryMarshal.AsBytes<Vector3>([light.ToSun, light.Sun, light.Sky, new(Rays, Reach, Version)]));
        return Convert.ToHexStringLower(hash.GetCurrentHash());
    }

    /// <param name="measured">How many of the faces, from the first on. The others only shade and throw light.</param>
    public static byte[] Bake(string key, Solid solid, int measured, WorldLight light)
    {
        using var sampleOfCorner = new NativeList<int>(measured * 3);
        using var samples = FindSamples(solid.Faces, sampleOfCorner.Span);
        using var tree = new RayTree(solid.Faces);
        using var thrown = new NativeList<Vector3>(solid.Count);
        Parallel.For(0, solid.Count, Most, i =>
        {
            ref readonly var face = ref solid.Faces[i];
            float facing = Vector3.Dot(face.Normal, light.ToSun), far = 80;
            if (facing > 0 && tree.Hit(face.Middle + face.Normal * .05f, light.ToSun, ref far, any: true) >= 0) facing = 0;
            var color = (face.ColorA + face.ColorB + face.ColorC) / 3;
            thrown[i] = Tint.Linear(new(color.X, color.Y, color.Z)) * (light.Sun * MathF.Max(facing, 0) + light.Sky * (.25f + .25f * face.Normal.Y));
        });

        using var seen = new NativeList<uint>(samples.Count);
        var ways = Spiral();
        Parallel.For(0, samples.Count, Most, i => seen[i] = Look(tree, solid.Faces, thrown.Span, ways, samples[i].From, samples[i].Normal));

        var packed = new byte[measured * BytesOfFace];
        var corners = MemoryMarshal.Cast<byte, uint>(packed.AsSpan());
        for (var i = 0; i < corners.Length; i++) corners[i] = seen[sampleOfCorner[i]];
        DerivedCache.Write("light", key, packed);
        return packed;
    }

    static NativeList<(Vector3 From, Vector3 Normal)> FindSamples(ReadOnlySpan<Face> faces, Span<int> sampleOfCorner)
    {
        var samples = new NativeList<(Vector3 From, Vector3 Normal)>();
        // Corners that share place and direction see the same.
        using var sampleAt = new NativeMap<(int, int, int, int)>(sampleOfCorner.Length);
        for (var i = 0; i < sampleOfCorner.Length; i++)
        {
            ref readonly var face = ref faces[i / 3];
            var p = (i % 3) switch { 0 => face.A, 1 => face.B, _ => face.C };
            var n = face.Normal;
            var spot = (Round(p.X * 40), Round(p.Y * 40), Round(p.Z * 40), Round(n.X * 3) * 64 + Round(n.Y * 3) * 8 + Round(n.Z * 3));
            sampleOfCorner[i] = sampleAt.Find(spot);
            if (sampleOfCorner[i] >= 0) continue;
            sampleAt.Set(spot, sampleOfCorner[i] = samples.Count);
            samples.Add((p + (face.Middle - p) * .06f + n * .03f, n));
        }
        return samples;

        static int Round(float x) => (int)MathF.Round(x);
    }

    static uint Look(RayTree tree, ReadOnlySpan<Face> all, ReadOnlySpan<Vector3> thrown, Vector3[] ways, Vector3 from, Vector3 normal)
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

    // Light as square roots, up to 1: small amounts need the finer steps. The shader "land" squares them.
    static uint Pack(Vector3 light, float open) => new Color(MathF.Sqrt(light.X), MathF.Sqrt(light.Y), MathF.Sqrt(light.Z), open).Pack();
}
