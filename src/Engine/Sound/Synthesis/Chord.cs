namespace Engine.Sound.Synthesis;

/// <summary>A chord by its name, "Am" or "D/F#": its notes, and the one in the bass, as places in the octave.</summary>
public sealed record Chord(string Name, int[] Notes, int Bass)
{
    public static Chord Parse(string name)
    {
        var parts = name.Split('/');
        var (root, read) = Pitch.Class(parts[0]);
        int[] steps = parts[0][read..] switch
        {
            "" => [0, 4, 7],
            "m" => [0, 3, 7],
            "5" => [0, 7],
            "sus4" => [0, 5, 7],
            "sus2" => [0, 2, 7],
            "7" => [0, 4, 7, 10],
            "m7" => [0, 3, 7, 10],
            "maj7" => [0, 4, 7, 11],
            "add9" => [0, 4, 7, 2],
            _ => throw new FormatException($"chord '{name}' is unknown"),
        };
        return new Chord(name, [.. steps.Select(step => (root + step) % 12)], parts.Length > 1 ? Pitch.Class(parts[1]).Step : root);
    }
}
