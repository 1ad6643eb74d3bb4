using Engine.Sound.Synthesis;

namespace Engine.Sound;

/// <summary>Something that can be played by name. Its clips arrive when they are rendered or read.</summary>
/// <param name="speed">How far the speed may vary from play to play, in parts of one; tuned sounds keep theirs.</param>
public sealed class Cue(string name, SoundClass kind, double speed = 0)
{
    volatile Clip[]? clips;

    public string Name => name;

    public SoundClass Class => kind;

    public double Speed => speed;

    /// <summary>One for each variant, or none yet.</summary>
    public Clip[]? Clips
    {
        get => clips;
        set => clips = value;
    }
}
