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
}
