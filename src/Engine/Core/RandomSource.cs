using System.Numerics;

namespace Engine;

/// <summary>Random numbers. A player's game is not seeded; tests and scripts are.</summary>
public sealed class RandomSource
{
    Random random;

    public RandomSource(int? seed = null) => random = seed is { } value ? new(value) : new();

    /// <summary>What the rules of the game draw from.</summary>
    public static RandomSource Shared { get; } = new();

    /// <summary>Apart from the first, so that shuffling does not shift its draws.</summary>
    public static RandomSource Shuffles { get; } = new();

    /// <summary>For what is only seen or heard, so that no battle depends on it.</summary>
    public static RandomSource Looks { get; } = new();

    public static void SeedAll(int seed)
    {
        Shared.Seed(seed);
        Shuffles.Seed(seed);
        Looks.Seed(seed);
    }

    public void Seed(int seed) => random = new(seed);

    /// <summary>From 0 to 1, both included.</summary>
    public float Value => random.Next(1 << 24) / (float)((1 << 24) - 1);

    /// <summary>Succeeds with a chance from 0 to 1. Without any chance it draws nothing.</summary>
    public bool Rolls(float chance) => chance > 0 && chance >= Value;

    /// <summary>Both ends included.</summary>
    public float Range(float from, float to) => from + (to - from) * Value;

    /// <summary>The upper end is excluded; an empty range gives its lower end.</summary>
    public int Range(int from, int to) => to <= from ? from : random.Next(from, to);

    public Vector2 InsideUnitCircle()
    {
        var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
        return new Vector2(cos, sin) * MathF.Sqrt(random.NextSingle());
    }

    public Vector3 InsideUnitSphere()
    {
        var y = random.NextSingle() * 2 - 1;
        var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
        var across = MathF.Sqrt(1 - y * y);
        return new Vector3(cos * across, y, sin * across) * MathF.Cbrt(random.NextSingle());
    }
}
