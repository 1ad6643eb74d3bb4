using Engine.Sound.Synthesis;

namespace Engine.Sound;

/// <summary>Something that can be played by name. Its clips arrive when they are rendered or read.</summary>
/// <param name="speed">How far the speed may vary from play to play, in parts of one; tuned sounds keep theirs.</param>
/// <param name="streak">Semitones by which plays in quick succession climb.</param>
public sealed class Cue(string name, SoundClass kind, double speed = 0, Numbers? streak = null)
{
    volatile Clip[]? clips;

    public string Name => name;

    public SoundClass Class => kind;

    public double Speed => speed;

    /// <summary>The speed of a play that follows so many others in quick succession.</summary>
    public double SpeedAfter(int others) => streak == null ? 1 : Signal.Interval(streak[Math.Min(others, streak.Count - 1)]);

    /// <summary>One for each variant, or none yet.</summary>
    public Clip[]? Clips
    {
        get => clips;
        set => clips = value;
    }
}
