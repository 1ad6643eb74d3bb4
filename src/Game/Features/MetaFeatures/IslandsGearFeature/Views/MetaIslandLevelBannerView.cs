using System.Numerics;
using Engine;
using Game.Runtime.Core;

namespace Game.Runtime.Features.MetaFeatures.IslandsGearFeature;

/// <summary>One look of a banner, opaque, with all its stars.</summary>
/// <param name="Stripe">A gleam that slides down the cloth when the look is entered.</param>
public sealed record BannerLook(CanvasGroup Layer, RectTransform? Stripe, RectTransform[] Stars);

/// <summary>A stage's banner on the map. It takes taps only once it has grown to its full size.</summary>
public sealed class MetaIslandLevelBannerView : MetaEntityLinker, IPointerClickHandler,
    IIslandsGearBannerStageNumberListener, IIslandsGearBannerShowEventListener, IIslandsGearBannerHideEventListener, IIslandsGearBannerStateListener
{
    const int Locked = -1;

    /// <summary>Real seconds between a new state and its look, in which the player's eye finds the map again.</summary>
    const float LookDelay = 0.5f;
    const float CoverTime = 0.5f, UncoverTime = 0.25f, StarTime = 0.75f, StarStagger = 0.18f, StripeTime = 0.4f;
    const float StripeTravel = 128;

    IslandsGearConfig config = null!;
    CanvasGroup canvasGroup = null!;
    Vector3 fullScale;
    Tween? scaling, change;
    int number;
    int shownState = Locked;

    /// <summary>Locked, next to play, one, two and three stars; each lies over the one before.</summary>
    public BannerLook[] Looks { get; set; } = [];
    public Label StageNumberLabel { get; set; } = null!;
    public Image LockIcon { get; set; } = null!;

    public MetaIslandLevelBannerView Inject(IslandsGearConfig value)
    {
        config = value;
        return this;
    }

    protected override MetaEntity Init(MetaContext context, MetaEntity entity)
    {
        canvasGroup = GetComponent<CanvasGroup>()!;
        canvasGroup.Alpha = 0;
        TakeTaps(false);
        fullScale = Transform.LocalScale;
        Transform.LocalScale = Vector3.Zero;
        ShowLocked();

        entity.AddIslandsGearBanner(GetComponent<Canvas>()!);
        entity.isSelectable = true;
        entity.AddIslandsGearBannerStageNumberListener(this);
        entity.AddIslandsGearBannerShowEventListener(this);
        entity.AddIslandsGearBannerHideEventListener(this);
        entity.AddIslandsGearBannerStateListener(this);
        return entity;
    }

    public void OnPointerClick(PointerEvent pointer) => linkedEntity!.isRequestSelfIslandsGearIslandLevelStageSelect = true;

    public void OnIslandsGearBannerStageNumber(MetaEntity entity, int value)
    {
        number = value;
        StageNumberLabel.Text = $"{value}";
        Name = $"Banner-{value}";
    }

    public void OnIslandsGearBannerShowEvent(MetaEntity entity)
    {
        canvasGroup.Alpha = 1;
        scaling.Kill();
        scaling = Transform.Scale(fullScale, config.bannersShowDuration)
            .Delay(config.bannersShowDelay * number).Ease(config.bannersShowCurve).OnComplete(() => TakeTaps(true));
    }

    public void OnIslandsGearBannerHideEvent(MetaEntity entity)
    {
        TakeTaps(false);
        scaling.Kill();
        scaling = Transform.Scale(0, config.bannersHideDuration)
            .Delay(config.bannersHideDelay * number).Ease(config.bannersHideCurve).OnComplete(() => canvasGroup.Alpha = 0);
    }

    public void OnIslandsGearBannerState(MetaEntity entity, int value) => Tweens.DelayedCall(LookDelay, () => Enter(value)).Unscaled().Target(this);

    void TakeTaps(bool value) => canvasGroup.Interactable = canvasGroup.BlocksRaycasts = value;

    void ShowLocked()
    {
        foreach (var look in Looks) look.Layer.Alpha = look == Looks[0] ? 1 : 0;
        ShowNumber(false);
    }

    void ShowNumber(bool value)
    {
        StageNumberLabel.Enabled = value;
        LockIcon.Enabled = !value;
    }

    /// <summary>The new look fades in over the old one, and the stars that are new grow one after another.</summary>
    void Enter(int state)
    {
        change.Kill();
        var knownStars = Math.Max(shownState, 0);
        shownState = state;
        if (state <= Locked)
        {
            ShowLocked();
            return;
        }

        ShowNumber(true);
        var entered = Looks[state - Locked];
        var sequence = Tweens.Sequence().Append(entered.Layer.Fade(1, CoverTime).Ease(Ease.CircIn)).Target(this);
        foreach (var look in Looks)
            if (look != entered) sequence.Insert(CoverTime, look.Layer.Fade(0, UncoverTime).Ease(Ease.CircOut));
        for (var i = knownStars; i < entered.Stars.Length; i++)
        {
            entered.Stars[i].LocalScale = Vector3.Zero;
            sequence.Insert(CoverTime + (i - knownStars) * StarStagger, entered.Stars[i].Scale(1, StarTime).Ease(Ease.BackOut));
        }
        if (entered.Stripe is { } stripe)
        {
            stripe.AnchoredPosition = new(0, StripeTravel);
            sequence.Insert(CoverTime, stripe.MoveAnchoredY(-StripeTravel, StripeTime).Ease(Ease.CubicIn));
        }
        change = sequence;
    }
}
