using System.Numerics;
using Engine;
using Game.Runtime.Core;

namespace Game.Runtime.Features.UIFeatures.ProvinceProgressMenuFeature;

/// <summary>The chains over a locked island. When it is unlocked, the lock swells in a flash and all of it fades.</summary>
public sealed class UiIslandsMenuLockPanelView : UiEntityLinker, IIslandsMenuLockPanelUnlockedStateListener
{
    /// <summary>Seconds from the beginning of an unlock to the flash in which the lock bursts.</summary>
    public const float BurstTime = ScaleDelay + FlashTime;

    const float SwitchTime = 0.18f;
    const float OpenedScale = 2, ScaleDelay = 0.2f, ScaleTime = 0.4f, FadeDelay = 0.5f, FadeTime = 0.5f, FlashTime = 0.4f;

    CanvasGroup canvasGroup = null!;
    Tween? motion;

    public Image Overlay { get; set; } = null!;
    public RectTransform Icon { get; set; } = null!;
    public ParticleSystem Vfx { get; set; } = null!;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        canvasGroup = GetComponent<CanvasGroup>()!;
        entity.isIslandsMenuLockPanel = true;
        entity.AddIslandsMenuLockPanelUnlockedStateListener(this);
        OnIslandsMenuLockPanelUnlockedState(entity, unlocked: false, animation: false);
        return entity;
    }

    public void OnIslandsMenuLockPanelUnlockedState(UiEntity entity, bool unlocked, bool animation)
    {
        motion.Kill();
        Overlay.Alpha = 0;
        Icon.LocalScale = Vector3.One;
        if (!unlocked || !animation)
        {
            motion = canvasGroup.Fade(unlocked ? 0 : 1, SwitchTime);
            return;
        }

        canvasGroup.Alpha = 1;
        Vfx.Play();
        motion = Tweens.Sequence()
            .Insert(ScaleDelay, Icon.Scale(OpenedScale, ScaleTime).Ease(Ease.BackIn))
            .Insert(ScaleDelay, Overlay.Fade(1, FlashTime).Ease(Ease.Linear).Loop(2, LoopKind.YoYo))
            .Insert(FadeDelay, canvasGroup.Fade(0, FadeTime).Ease(Ease.Linear));
    }
}
