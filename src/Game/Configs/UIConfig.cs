using Engine;
using Game.Runtime.Data;
using Game.Runtime.Features.UIFeatures.MiscFeatures;

namespace Game.Runtime.Configs;

public sealed class UIConfig : ConfigurationAsset, IValidated
{
    [Required] public Template<UIMetaCoinPopupView> UIMetaCoinPopup = null!;

    /// <summary>How each kind of reward flies to the place where it is counted.</summary>
    public ConsumableReceiveAnimationConfig[] ConsumableReceiveAnimation = [];

    public void Validate(AssetReport report)
    {
        foreach (var type in Enum.GetValues<ConsumableReceiveAnimationType>())
            report.Expect(
                ConsumableReceiveAnimation.Count(animation => animation.Type == type) == 1,
                $"{type} needs exactly one entry", nameof(ConsumableReceiveAnimation));
    }
}

public sealed class ConsumableReceiveAnimationConfig
{
    public ConsumableReceiveAnimationType Type;
    [Required] public Sprite? Icon;

    /// <summary>The width; the height follows from the picture.</summary>
    [Range(1)] public int IconSize = 40;

    /// <summary>Seconds: icons spread in the first half and fly to their target in the second.</summary>
    [Positive] public float Duration = 1.2f;

    [Range(0)] public float SpreadRadius = 126;

    /// <summary>The amount from which on the most icons are shown.</summary>
    [Range(1)] public int LargestSum = 1000;
    [Range(1)] public int MaxIcons = 50;
    [Range(0)] public int MinIcons = 5;
}
