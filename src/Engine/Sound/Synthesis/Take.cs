namespace Engine.Sound.Synthesis;

/// <summary>How one play of a sound differs from its recipe: factors for pitch, time and the frequencies of filters.</summary>
public sealed record Take(Chance Chance, double Pitch = 1, double Time = 1, double Tone = 1)
{
    public static readonly Take Plain = new(new Chance(1));
}

/// <summary>A note, or a whole breath of notes: its pitch and strength over time, and the time since its last onset.</summary>
public sealed class Note
{
    /// <summary>The lines of a breath have one value for so many samples.</summary>
    public const int Step = 16;

    readonly float[] hertz, air, age;

    public Note(double hertz, int length) => (this.hertz, air, age, Length, Steady) = ([(float)hertz], [1], [], length, true);

    public Note(float[] hertz, float[] air, float[] age, int length) => (this.hertz, this.air, this.age, Length) = (hertz, air, age, length);

    /// <summary>Samples for which the note is held.</summary>
    public int Length { get; }

    public bool Steady { get; }

    public double HertzAt(int sample) => hertz[Math.Min(sample / Step, hertz.Length - 1)];

    public double AirAt(int sample) => air[Math.Min(sample / Step, air.Length - 1)];

    public double AgeAt(int sample) => age.Length == 0 ? sample / (double)Signal.Rate : age[Math.Min(sample / Step, age.Length - 1)];
}
