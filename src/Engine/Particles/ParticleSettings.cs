using System.Numerics;

namespace Engine;

/// <summary>Where particles are born and which way they go, around the object's upward axis.</summary>
public enum ParticleShape
{
    /// <summary>From a disc, upward within an angle.</summary>
    Cone,

    /// <summary>From a ball, outward.</summary>
    Sphere,

    /// <summary>From a flat ring, outward.</summary>
    Ring,

    /// <summary>From a box, upward within an angle.</summary>
    Box,
}

/// <summary>How a particle's picture is placed.</summary>
public enum ParticlePose
{
    /// <summary>Around its place, towards the viewer.</summary>
    Facing,

    /// <summary>Flat, as on the ground.</summary>
    Lying,

    /// <summary>Upright like a figure. The lowest eighth of the picture lies below its place.</summary>
    Standing,

    /// <summary>One band through all particles, in the order of their birth.</summary>
    Ribbon,
}

/// <summary>Several particles at once, at a time since the start of each round.</summary>
public readonly record struct Burst(float Time, Between Count);

/// <summary>What a particle effect does. One description serves any number of systems.</summary>
public sealed record ParticleSettings
{
    /// <summary>Seconds of one round of emission.</summary>
    public float Duration { get; init; } = 1;

    public bool Loop { get; init; }

    /// <summary>Begins as if a whole round had passed already.</summary>
    public bool WarmUp { get; init; }

    public float Delay { get; init; }

    /// <summary>Particles a second.</summary>
    public float Rate { get; init; }

    public IReadOnlyList<Burst> Bursts { get; init; } = [];

    /// <summary>No more than this live at a time.</summary>
    public int Most { get; init; } = 1000;

    public ParticleShape Shape { get; init; }
    public float Radius { get; init; }
    public Vector3 Box { get; init; }

    /// <summary>Degrees by which ways may lean from straight up.</summary>
    public float Angle { get; init; }

    /// <summary>Particles stay behind when the object moves on; else they move with it.</summary>
    public bool InWorld { get; init; }

    public Between Life { get; init; } = 1;
    public Between Speed { get; init; } = 1;
    public Between Size { get; init; } = 1;

    /// <summary>Degrees, about the line of sight.</summary>
    public Between Rotation { get; init; }

    /// <summary>Degrees a second.</summary>
    public Between Spin { get; init; }

    public Color Color { get; init; } = Color.White;

    /// <summary>With it, every particle has a colour somewhere between the two.</summary>
    public Color? OtherColor { get; init; }

    public OverLife? SizeOverLife { get; init; }
    public ColorOverLife? ColorOverLife { get; init; }

    /// <summary>Units a second each second, in the space that the particles live in.</summary>
    public Vector3 Gravity { get; init; }

    /// <summary>The share of its speed that a particle loses in a second.</summary>
    public float Drag { get; init; }

    /// <summary>Speed of the eddies that carry particles about.</summary>
    public float Noise { get; init; }

    /// <summary>How far apart the eddies are.</summary>
    public float NoiseSize { get; init; } = 1;

    /// <summary>Draws a particle out along its way, by this many seconds of it.</summary>
    public float Stretch { get; init; }

    /// <summary>Shows all pictures in turn over a particle's life; else each particle keeps one by chance.</summary>
    public bool PlaysSprites { get; init; }

    public ParticlePose Pose { get; init; }

    /// <summary>Drawn before the figures are, so that it never covers one. What lies always is.</summary>
    public bool BehindFigures { get; init; }

    /// <summary>How far it is drawn before its place, so that what it hits does not cover it; from -8, well behind a building, to 8.</summary>
    public float Before { get; init; } = 1.5f;

    /// <summary>A factor on the height alone.</summary>
    public OverLife? HeightOverLife { get; init; }

    /// <summary>A burst is spread evenly around the upward axis; few particles clump otherwise.</summary>
    public bool Even { get; init; }

    /// <summary>Units a second upward, on top of the speed that the shape directs.</summary>
    public Between Lift { get; init; }

    /// <summary>Degrees a second around the upward axis. Not for those that live in the world.</summary>
    public float Orbit { get; init; }

    /// <summary>The height at which particles bounce, in the space that they live in.</summary>
    public float? Floor { get; init; }
}
