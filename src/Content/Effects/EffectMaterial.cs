using System.Numerics;
using Engine;

namespace Content.Effects;

/// <summary>What a particle looks like; the shader "effect" draws them all from numbers alone.</summary>
public enum EffectKind
{
    /// <summary>A soft glow without an edge.</summary>
    Glow,

    /// <summary>A disc; the first detail tells where its edge begins to fade (1 is sharp).</summary>
    Disc,

    /// <summary>A ragged ball, lit from the sun's side.</summary>
    Dust,

    /// <summary>A ball with a white star inside.</summary>
    Orb,

    /// <summary>A star of a blow; details: number of points, depth between them (0 to 1).</summary>
    Star,

    /// <summary>A ball of moving light with a bright core.</summary>
    Sphere,

    /// <summary>A flame that licks upwards.</summary>
    Flame,

    /// <summary>A ring; the first detail is the width of its line (0 to 1).</summary>
    Ring,

    /// <summary>A ribbon, bright at its head; the first detail tells how soon it fades.</summary>
    Trail,

    /// <summary>The sweep of a weapon, from the right over the top.</summary>
    Slash,
}

/// <summary>Materials for particles and trails in the world.</summary>
public static class EffectMaterial
{
    public const string Shader = "effect";

    public static readonly ShaderProperty Kind = "_Kind", Light = "_Light", Detail = "_Detail", Pull = "_Pull", Appear = "_Appear", Disappear = "_Disappear", Target = "_TargetPos", Thread = "_Thread";

    /// <param name="light">1 adds light to what is behind, 0 covers it like paint.</param>
    /// <param name="pull">How far it is drawn towards the viewer, so that glows do not cut into the ground.</param>
    /// <param name="thread">Leads from the object to the point that the override "_TargetPos" names, fading by "_Appear" and "_Disappear".</param>
    public static Material Create(string name, EffectKind kind, float light = 0, float pull = .5f, Vector3 detail = default, bool thread = false)
    {
        var made = new Material(name, Shader) { Transparent = true };
        made.SetFloat(Kind, (float)kind);
        made.SetFloat(Light, light);
        made.SetFloat(Pull, pull);
        made.SetVector(Detail, new(detail, 0));
        if (!thread) return made;
        made.SetFloat(Thread, 1);
        made.SetFloat(Appear, 1);
        made.SetFloat(Disappear, 0);
        return made;
    }
}
