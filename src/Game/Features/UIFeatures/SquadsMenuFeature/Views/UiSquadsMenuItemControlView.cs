/*
 * Draws one slot of the squad bar and turns clicks on it into requests. Init gives the entity its
 * index, its look and price from the config, and its listeners, and hands the same index to the
 * upgrade and buy-back buttons. After that the view only reacts: Draw picks the panel by state,
 * selection events start a tween, and value events set labels, images and bars. The upgrade badge
 * hangs on a stored flag, the selection and the timer container, which change separately, so each
 * handler that touches one of them redraws it.
 */
using System.Numerics;
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Core;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures.SquadsMenuFeature;

/// <summary>One slot of the squad bar, with a panel for each state that it can be in.</summary>
public sealed class UiSquadsMenuItemControlView : UiEntityLinker, IPointerClickHandler,
    IUiSelectedEventListener, IUiDeselectedEventListener,
    ISquadsMenuSpriteListener, ISquadsMenuFrameSpriteListener, ISquadsMenuHeroIconListener, ISquadsMenuItemPriceListener,
    ISquadsMenuSquadTierListener, ISquadsMenuSquadHealthPercentListener, ISquadsMenuUpgradeReadyNotificationListener,
    ISquadHealingMenuItemTimeListener, ISquadHealingMenuItemTimePercentListener, ISquadHealingMenuItemTimerActiveListener,
    ISquadsMenuSquadTypeIconListener, ISquadsMenuUnitsCountListener, ISquadHealingMenuItemUnitRegularRecoveredListener
{
    const float SelectedScale = 1.05f, SelectedRise = 12;
    /// <summary>
    /// The banner grows by 138 - 126 = 12 in height, the same as SelectedRise, so the rising parts
    /// keep their place against its top edge. Change them together.
    /// </summary>
    static readonly Vector2 BannerAtRest = new(60, 126), BannerSelected = new(68, 138);

    /// <summary>
    /// The last reported value, kept because selection or the timer can hide the badge for a while
    /// and it must come back afterwards.
    /// </summary>
    bool isUpgradeReady;

    /// <summary>From 0 at rest to 1 selected.</summary>
    float raised;
    /// <summary>
    /// The latest selection tween. It is killed before the next one starts, or both would write the
    /// same share.
    /// </summary>
    Tween? raising;

    public RectTransform ActiveState { get; set; } = null!;
    public RectTransform InactiveState { get; set; } = null!;
    public RectTransform AvailableState { get; set; } = null!;
    public RectTransform UnavailableState { get; set; } = null!;

    // One of each on the active and on the inactive panel.
    public Image[] HeroIcons { get; set; } = [];
    public Image[] BannerImages { get; set; } = [];
    public Image[] BannerFrameImages { get; set; } = [];

    /// <summary>Grows from its foot when the squad is selected.</summary>
    public RectTransform BannerImageRect { get; set; } = null!;

    /// <summary>Holds frame, health and level, which rise with the banner.</summary>
    public RectTransform RisingParts { get; set; } = null!;
    public Label SquadLevel { get; set; } = null!;
    public Image UnitCountProgress { get; set; } = null!;
    public SceneObject UpgradeNotification { get; set; } = null!;
    public Image AvailableStateSelected { get; set; } = null!;
    public Label[] Prices { get; set; } = [];
    public SceneObject TimerContainer { get; set; } = null!;
    public Image TimerImage { get; set; } = null!;
    public Label TimerLabel { get; set; } = null!;
    public UiSquadsMenuItemInternalUpgradeView InternalUpgradeView { get; set; } = null!;
    public UiSquadsMenuItemRespawnButtonView RespawnButton { get; set; } = null!;
    public Ease SelectEase { get; set; } = Ease.Linear;
    public float SelectDuration { get; set; } = .25f;
    public float DeselectDuration { get; set; } = .25f;

    /// <summary>
    /// A selected slot without a hero id is the one being filled; the squad bar points the summon
    /// row at it. False while no entity is linked.
    /// </summary>
    public bool IsSelectedForHire => linkedEntity is { isSelected: true, hasUnitHeroId: false };

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        // The order of siblings in the scene decides which config entry and which buttons belong
        // to this slot, so moving a child changes its colour and price.
        var index = Transform.SiblingIndex;
        entity.isSquadsMenuItem = entity.isSquadsMenuItemControl = true;
        entity.AddIndex(index);
        entity.AddUiElementShape(rectTransform);
        // Needs the index added above. An index past the configured slots applies nothing, which
        // leaves colour, sprites and price unset.
        RootConfig.Instance.squadsMenuConfig.ApplyEntity(entity);
        // The systems find a slot's buttons by index, so both must get the slot's own.
        InternalUpgradeView.Ctor(context).AddIndex(index);
        RespawnButton.Ctor(context).AddIndex(index);

        entity.AddUiSelectedEventListener(this);
        entity.AddUiDeselectedEventListener(this);
        entity.AddSquadsMenuSpriteListener(this);
        entity.AddSquadsMenuFrameSpriteListener(this);
        entity.AddSquadsMenuHeroIconListener(this);
        entity.AddSquadsMenuItemPriceListener(this);
        entity.AddSquadsMenuSquadTierListener(this);
        entity.AddSquadsMenuSquadHealthPercentListener(this);
        entity.AddSquadsMenuUpgradeReadyNotificationListener(this);
        entity.AddSquadHealingMenuItemTimeListener(this);
        entity.AddSquadHealingMenuItemTimePercentListener(this);
        entity.AddSquadHealingMenuItemTimerActiveListener(this);
        entity.AddSquadsMenuSquadTypeIconListener(this);
        entity.AddSquadsMenuUnitsCountListener(this);
        entity.AddSquadHealingMenuItemUnitRegularRecoveredListener(this);
        entity.OnAnyState(Draw);
        return entity;
    }

    /// <summary>
    /// Only a request is set; the systems decide what comes of it. A click passed on to the
    /// buy-back button still has to wait out that button's delay after it appears.
    /// </summary>
    public void OnPointerClick(PointerEvent pointer)
    {
        // The whole card of a lost squad buys it back.
        if (linkedEntity!.isInactiveState) RespawnButton.OnPointerClick(pointer);
        else linkedEntity.isRequestSelfSelect = true;
    }

    public void OnSelectedEvent(UiEntity entity) => DrawSelection(entity);

    public void OnDeselectedEvent(UiEntity entity) => DrawSelection(entity);

    public void OnSquadsMenuSprite(UiEntity entity, Sprite value) => Show(value, BannerImages);

    public void OnSquadsMenuFrameSprite(UiEntity entity, Sprite value) => Show(value, BannerFrameImages);

    /// <summary>The portrait wears the slot's colour, as the squad does on the island.</summary>
    public void OnSquadsMenuHeroIcon(UiEntity entity, Sprite value) => Show(Pictures.Painted(value, entity.squadsMenuColor.value), HeroIcons);

    public void OnSquadsMenuItemPrice(UiEntity entity, int value)
    {
        foreach (var label in Prices) label.SetText($"{value}");
    }

    /// <summary>
    /// Tiers count from 0 and levels from 1, so tier 0 reads Lv.1 and tier 2 reads Lv.3.
    /// </summary>
    public void OnSquadsMenuSquadTier(UiEntity entity, int current, int max) => SquadLevel.SetText($"Lv.{current + 1}");

    public void OnSquadsMenuSquadHealthPercent(UiEntity entity, float value) => UnitCountProgress.FillAmount = value;

    public void OnSquadsMenuUpgradeReadyNotification(UiEntity entity, bool value)
    {
        isUpgradeReady = value;
        DrawBadge(entity);
    }

    /// <summary>
    /// Rounds to the nearest whole number, so 4.6 shows 5 and the last 0.4 already shows 0.
    /// </summary>
    public void OnSquadHealingMenuItemTime(UiEntity entity, float value) => TimerLabel.SetNumber((int)MathF.Round(value));

    public void OnSquadHealingMenuItemTimePercent(UiEntity entity, float value) => TimerImage.FillAmount = value;

    public void OnSquadHealingMenuItemTimerActive(UiEntity entity, bool value)
    {
        // Must come before DrawBadge, which reads the container's own active flag.
        TimerContainer.SetActive(value);
        DrawBadge(entity);
    }

    // Portrait and health bar already tell what these three would.
    public void OnSquadsMenuSquadTypeIcon(UiEntity entity, Sprite value) { }

    public void OnSquadsMenuUnitsCount(UiEntity entity, int current, int total) { }

    public void OnSquadHealingMenuItemUnitRegularRecovered(UiEntity entity, int current, int total) { }

    static void Show(Sprite sprite, Image[] images)
    {
        foreach (var image in images) image.Sprite = sprite;
    }

    void Draw(UiEntity slot)
    {
        ActiveState.SceneObject.SetActive(slot.isActiveState);
        InactiveState.SceneObject.SetActive(slot.isInactiveState);
        AvailableState.SceneObject.SetActive(slot.isAvailableState);
        UnavailableState.SceneObject.SetActive(slot.isUnavailableState);
        // A slot in none of the four states has no panel to show, so the whole card disappears.
        SceneObject.SetActive(slot.isActiveState || slot.isInactiveState || slot.isAvailableState || slot.isUnavailableState);
        // Only a living squad shows the timer. This switches it off but never on; that is left to
        // the timer event.
        if (!slot.isActiveState) TimerContainer.SetActive(false);
        // Forgets the old squad's readiness, so the badge stays away until a new value is
        // reported.
        if (!slot.isEnabledState) isUpgradeReady = false;
        DrawBadge(slot);
    }

    // The healing timer stands in the same corner.
    void DrawBadge(UiEntity slot) => UpgradeNotification.SetActive(isUpgradeReady && !slot.isSelected && !TimerContainer.ActiveSelf);

    void DrawSelection(UiEntity slot)
    {
        DrawBadge(slot);
        raising.Kill();
        // Starts from the present share, not from an end point: a slot let go at 0.4 runs from 0.4
        // to 0 without a jump.
        raising = Tweens.Run(raised, slot.isSelected ? 1 : 0, slot.isSelected ? SelectDuration : DeselectDuration, Raise).Ease(SelectEase).Target(this);
    }

    /// <summary>
    /// Applies one share to all the parts, so they move together. At 0.5 the scale is 1.025, the
    /// banner 64 by 132 and the rise 6.
    /// </summary>
    void Raise(float share)
    {
        raised = share;
        // Both panels are scaled, since a selected slot may be showing either one.
        ActiveState.LocalScale = AvailableState.LocalScale = new(Maths.Lerp(1, SelectedScale, share));
        AvailableStateSelected.Alpha = share;
        BannerImageRect.SizeDelta = Vector2.Lerp(BannerAtRest, BannerSelected, share);
        RisingParts.AnchoredPosition = new(0, SelectedRise * share);
    }
}
