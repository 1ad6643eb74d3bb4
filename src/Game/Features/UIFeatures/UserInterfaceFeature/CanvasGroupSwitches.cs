using Engine;

namespace Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

public static class CanvasGroupSwitches
{
    const float FadeSeconds = .25f;

    public static void TakeTaps(this CanvasGroup group, bool value) => group.Interactable = group.BlocksRaycasts = value;

    /// <summary>Shows or hides the group at once, for the eye and for taps, and ends its fade.</summary>
    public static void SetShown(this CanvasGroup group, bool isShown)
    {
        Tweens.Kill(group);
        group.Alpha = isShown ? 1 : 0;
        group.TakeTaps(isShown);
    }

    /// <summary>The group takes no taps while it fades, in either direction.</summary>
    public static Tween FadeShown(this CanvasGroup group, bool isShown)
    {
        Tweens.Kill(group);
        group.TakeTaps(false);
        return isShown ? group.Fade(1, FadeSeconds).OnComplete(() => group.TakeTaps(true)) : group.Fade(0, FadeSeconds);
    }
}
