namespace Engine.Sound.Synthesis;

/// <summary>Notes as numbers, one for each semitone: C4 is 60.</summary>
public static class Pitch
{
    static readonly int[] Steps = [9, 11, 0, 2, 4, 5, 7]; // A to G

    /// <summary>The place of a note in its octave, 0 for C, and how many letters named it.</summary>
    public static (int Step, int Read) Class(string name)
    {
        if (name.Length == 0 || name[0] is < 'A' or > 'G') throw new FormatException($"'{name}' is no note");
        var step = Steps[name[0] - 'A'];
        return name.Length < 2 ? (step, 1) : name[1] switch
        {
            '#' => ((step + 1) % 12, 2),
            'b' => ((step + 11) % 12, 2),
            _ => (step, 1),
        };
    }

    public static int Parse(string name)
    {
        var (step, read) = Class(name);
        return int.TryParse(name[read..], out var octave) ? 12 * (octave + 1) + step : throw new FormatException($"'{name}' has no octave");
    }

    public static double Hertz(double note) => 440 * Math.Pow(2, (note - 69) / 12);
}
