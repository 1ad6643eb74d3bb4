namespace Engine.Sound.Synthesis;

/// <summary>A finished sound: effects have one channel, beds and music two.</summary>
public sealed record Rendering(float[][] Channels, bool Loop)
{
    public int Length => Channels[0].Length;

    public double Seconds => Length / (double)Signal.Rate;
}
