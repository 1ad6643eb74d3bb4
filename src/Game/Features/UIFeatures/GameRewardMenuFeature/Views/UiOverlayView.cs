/*
 * Switches canvas, raycaster and taps together and fades the group along with them. Show and Hide
 * reach the veil through a static reference, which OnCreated sets and OnDestroyed clears; without
 * a veil they do nothing.
 */
using Engine;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures.GameRewardMenuFeature;

/// <summary>A veil over the whole screen, which anybody can show without an entity. The one that was created last answers.</summary>
public sealed class UiOverlayView : Component
{
    const float ShowSeconds = .5f, HideSeconds = .25f;

    static UiOverlayView? instance;

    public static void Show() => instance?.Switch(true, ShowSeconds);

    public static void Hide() => instance?.Switch(false, HideSeconds);

    protected override void OnCreated()
    {
        instance = this;
        Switch(false, 0);
        GetComponent<CanvasGroup>()!.SetShown(false);
    }

    protected override void OnDestroyed()
    {
        // A newer veil may have taken the reference already, and an older one must not clear it.
        if (instance == this) instance = null;
    }

    void Switch(bool isShown, float seconds)
    {
        var group = GetComponent<CanvasGroup>()!;
        GetComponent<Canvas>()!.Enabled = GetComponent<Raycaster>()!.Enabled = isShown;
        group.TakeTaps(isShown);
        Tweens.Kill(group);
        group.Fade(isShown ? 1 : 0, seconds).Ease(Ease.Linear);
    }
}
