using Engine;

namespace Game.Runtime.Core;

/// <summary>Slow motion while a squad is selected: time scale, transition, zoom and low-pass filter.</summary>
public sealed class TimeControlConfig : ConfigurationAsset
{
    public float timeScaleOnSelectedSquad;
    public float timeScaleOnSelectedSquadTransitionDuration;
    public Ease timeScaleOnSelectedSquadEase = Ease.Linear;
    public float timeScaleOnDeselectedSquadTransitionDuration;
    public Ease timeScaleOnDeselectedSquadEase = Ease.Linear;

    /// <summary>What the camera's distance is multiplied by meanwhile.</summary>
    public float ZoomScale = 1;

    [Range(10, 24000)] public float CutoffFrequencyOn = 400;
    [Range(10, 24000)] public float CutoffFrequencyOff = 22000;
    public Sprite? slowMotionVignetteSprite;
}
