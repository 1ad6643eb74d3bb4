using Engine.Sound.Synthesis;

namespace Engine.Sound;

/// <summary>A level that moves without steps: straight to its aim, in the time given.</summary>
struct Ramp(float value)
{
    float step;

    public float Value { get; private set; } = value;

    public float Aim { get; private set; } = value;

    public void Go(float aim, double seconds)
    {
        Aim = aim;
        step = (float)(Math.Abs(aim - Value) / Math.Max(1, seconds * Signal.Rate));
    }

    public void Move(int samples) =>
        Value = Value < Aim ? Math.Min(Aim, Value + step * samples) : Math.Max(Aim, Value - step * samples);
}
