namespace Engine.Sound;

public enum HapticPreset
{
    None = -1,
    Selection,
    Success,
    Warning,
    Failure,
    LightImpact,
    MediumImpact,
    HeavyImpact,
    RigidImpact,
    SoftImpact,
}

/// <summary>Short patterns for the hand. A device that can move listens to <see cref="Played"/>.</summary>
public sealed class Haptics
{
    public event Action<HapticPreset>? Played;

    public bool Enabled { get; set; } = true;

    public HapticPreset Last { get; private set; } = HapticPreset.None;

    public int Count { get; private set; }

    public void Play(HapticPreset preset)
    {
        if (!Enabled || preset == HapticPreset.None) return;
        Last = preset;
        Count++;
        Played?.Invoke(preset);
    }
}
