namespace Engine.Sound.Synthesis;

/// <summary>Random numbers that are the same for the same seed on every machine and every runtime.</summary>
public sealed class Chance(ulong seed)
{
    ulong state = seed;

    /// <summary>The same name always sounds the same.</summary>
    public Chance(string name) : this(Hash(name)) { }

    public ulong Next()
    {
        var bits = state += 0x9E3779B97F4A7C15;
        bits = (bits ^ (bits >> 30)) * 0xBF58476D1CE4E5B9;
        bits = (bits ^ (bits >> 27)) * 0x94D049BB133111EB;
        return bits ^ (bits >> 31);
    }

    /// <summary>From 0 up to, not including, 1.</summary>
    public double Unit() => (Next() >> 11) * (1.0 / (1UL << 53));

    public double Spread(double width) => (Unit() * 2 - 1) * width;

    public int Below(int count) => (int)(Unit() * count);

    static ulong Hash(string name)
    {
        var hash = 14695981039346656037UL;
        foreach (var letter in name) hash = (hash ^ letter) * 1099511628211UL;
        return hash;
    }
}
