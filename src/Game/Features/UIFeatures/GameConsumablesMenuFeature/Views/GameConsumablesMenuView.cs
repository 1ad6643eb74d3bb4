/*
 * Shows the booster slots and turns taps on them into requests. The canvas view constructs each
 * slot and gives it an index; a slot registers itself as listener on its entity in Init and
 * redraws when events arrive. Control runs in a circle: a click sets a request flag, the systems
 * change the slot's components, and the listener methods read those components again. DrawState
 * chooses between the empty, active and inactive looks, DrawArming fades within the active look,
 * and SlideTo moves the slot when it opens or closes.
 */
using Engine;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures.GameConsumablesMenuFeature;

public sealed class GameConsumablesMenuView : UiCanvasView
{
    public GameConsumablesMenuItemView[] Items { get; set; } = [];

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        entity.isGameConsumablesMenu = true;
        // The index is the position in Items, so the first slot gets 0. Ctor has to come first,
        // because it returns the entity that carries the index.
        for (var i = 0; i < Items.Length; i++) Items[i].Ctor(context).AddIndex(i);
        return base.Init(context, entity);
    }
}

/// <summary>One booster slot: empty, ready, armed or cooling down.</summary>
public sealed class GameConsumablesMenuItemView : UiElementView, IPointerClickHandler,
    IGameConsumablesMenuEmptyStateEventListener, IUiActiveStateEventListener, IUiInactiveStateEventListener,
    IUiSelectedEventListener, IUiDeselectedEventListener,
    IGameConsumablesMenuItemSpriteListener, IGameConsumablesMenuItemSelectedSpriteListener, IGameConsumablesMenuItemCooldownSpriteListener,
    IGameConsumablesMenuItemDescriptionListener, IGameConsumablesMenuItemQuantityListener, IGameConsumablesMenuItemCooldownPercentListener
{
    /// <summary>A hidden slot stands this much nearer to its anchor.</summary>
    public const float HideDistance = 84;

    const float ShowTime = .25f, HideTime = .125f, ArmTime = .2f;
    const float SwellScale = 1.15f, SwellTime = .14f;

    /// <summary>
    /// Receives the taps. It is a hit target only while the slot stands fully open.
    /// </summary>
    Image image = null!;
    /// <summary>
    /// Both are anchored X positions: the first as laid out, the second derived from it in Init.
    /// </summary>
    float visiblePosition, hidePosition;

    public CanvasGroup EmptyState { get; set; } = null!;
    public CanvasGroup ActiveState { get; set; } = null!;
    public CanvasGroup InactiveState { get; set; } = null!;

    /// <summary>Within the active look; arming fades from the first to the second.</summary>
    public CanvasGroup ReadyLook { get; set; } = null!;
    public CanvasGroup ArmedLook { get; set; } = null!;

    public Image Icon { get; set; } = null!;
    public Image IconSelected { get; set; } = null!;
    public Image IconInactive { get; set; } = null!;
    public Image CooldownCounterImage { get; set; } = null!;
    public Label Quantity { get; set; } = null!;
    public Label HintLabel { get; set; } = null!;
    public RectTransform ScaledRectTransform { get; set; } = null!;
    public Ease ShowEase { get; set; } = Ease.Linear;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        image = GetComponent<Image>()!;
        // Read before any slide has moved the slot, since every later slide aims at this value or
        // at the one derived from it.
        visiblePosition = rectTransform.AnchoredPosition.X;
        // The shift goes towards zero on either side: a slot at 100 hides at 16, one at -100 hides
        // at -16. A slot at exactly 0 counts as positive and hides at -84.
        hidePosition = visiblePosition + (visiblePosition >= 0 ? -HideDistance : HideDistance);
        // DrawState leaves the two looks inside the active state alone, so the armed one must
        // start out invisible here.
        ArmedLook.Alpha = 0;
        entity.isGameConsumablesMenuItem = true;
        entity.AddGameConsumablesMenuEmptyStateEventListener(this);
        entity.AddUiActiveStateEventListener(this);
        entity.AddUiInactiveStateEventListener(this);
        entity.AddUiSelectedEventListener(this);
        entity.AddUiDeselectedEventListener(this);
        entity.AddGameConsumablesMenuItemSpriteListener(this);
        entity.AddGameConsumablesMenuItemSelectedSpriteListener(this);
        entity.AddGameConsumablesMenuItemCooldownSpriteListener(this);
        entity.AddGameConsumablesMenuItemDescriptionListener(this);
        entity.AddGameConsumablesMenuItemQuantityListener(this);
        entity.AddGameConsumablesMenuItemCooldownPercentListener(this);
        // Draws once without waiting for an event. A slot that has no booster yet gets its empty
        // look.
        DrawState(entity);
        return base.Init(context, entity);
    }

    public void OnPointerClick(PointerEvent pointer)
    {
        if (linkedEntity is not { } slot) return;
        // Only a request is set; SelfSelectSystem decides whether the slot may be armed. For an
        // armed slot OnInputTouchSystem may set the same flag for the same tap, which still makes
        // one request.
        if (slot.isSelected) slot.isRequestSelfDeselect = true;
        else slot.isRequestSelfSelect = true;
    }

    /// <summary>
    /// Taps count only after the slide has run its .25 seconds, so a slot that is still moving in
    /// cannot be hit.
    /// </summary>
    public override void OnOpenedStateEvent(UiEntity entity) => SlideTo(visiblePosition, ShowTime).OnComplete(() => image.IsHitTarget = true);

    public override void OnClosedStateEvent(UiEntity entity)
    {
        // Switched off before the slide begins, so a slot on its way out takes no taps.
        image.IsHitTarget = false;
        SlideTo(hidePosition, HideTime);
    }

    public void OnGameConsumablesMenuEmptyStateEvent(UiEntity entity) => DrawState(entity);

    /// <summary>
    /// A freshly filled slot is redrawn through this event or the active one; filling it raises no
    /// empty-state event.
    /// </summary>
    public void OnInactiveStateEvent(UiEntity entity) => DrawState(entity);

    public void OnActiveStateEvent(UiEntity entity)
    {
        DrawState(entity);
        // Must follow DrawState, which kills scale tweens and resets the scale. The two loops go
        // from 1 to 1.15 and back, .28 seconds together.
        ScaledRectTransform.Scale(SwellScale, SwellTime).Loop(2, LoopKind.YoYo);
    }

    /// <summary>
    /// Arming and disarming share one method, because the systems set isSelected before they raise
    /// either event.
    /// </summary>
    public void OnSelectedEvent(UiEntity entity) => DrawArming(entity);

    public void OnDeselectedEvent(UiEntity entity) => DrawArming(entity);

    public void OnGameConsumablesMenuItemSprite(UiEntity entity, Sprite value) => Icon.Sprite = value;

    public void OnGameConsumablesMenuItemSelectedSprite(UiEntity entity, Sprite value) => IconSelected.Sprite = value;

    public void OnGameConsumablesMenuItemCooldownSprite(UiEntity entity, Sprite value) => IconInactive.Sprite = value;

    public void OnGameConsumablesMenuItemDescription(UiEntity entity, string value) => HintLabel.Text = value;

    public void OnGameConsumablesMenuItemQuantity(UiEntity entity, int value) => Quantity.SetText($"{value}");

    /// <summary>
    /// CooldownUpdateSystem sends the finished share, from 0 to 1: a counter of 3 in a cooldown of
    /// 12 fills the image to .75.
    /// </summary>
    public void OnGameConsumablesMenuItemCooldownPercent(UiEntity entity, float value) => CooldownCounterImage.FillAmount = value;

    Tween SlideTo(float x, float seconds)
    {
        // A slot may close while it still slides in. Without this, two tweens would pull at the
        // same position.
        Tweens.Kill(rectTransform, TweenKind.Position);
        return rectTransform.MoveAnchoredX(x, seconds).Ease(ShowEase);
    }

    void DrawState(UiEntity slot)
    {
        // A missing booster wins over the active flag, so an emptied slot looks empty whatever
        // state it had before.
        var shown = !slot.hasConsumableMetaId ? EmptyState : slot.isActiveState ? ActiveState : InactiveState;
        EmptyState.Alpha = ActiveState.Alpha = InactiveState.Alpha = 0;
        shown.Alpha = 1;
        // A redraw may interrupt the swell. Killing the tween alone would leave the slot at some
        // scale between 1 and 1.15, so the scale is reset as well.
        Tweens.Kill(ScaledRectTransform, TweenKind.Scale);
        ScaledRectTransform.LocalScale = new(1);
        slot.ReplaceUiElementShape((RectTransform)shown.Transform);
    }

    void DrawArming(UiEntity slot)
    {
        // Arming and disarming can follow each other within .2 seconds, so the fades that still
        // run are stopped before new ones start from the current alpha.
        Tweens.Kill(ReadyLook);
        Tweens.Kill(ArmedLook);
        ReadyLook.Fade(slot.isSelected ? 0 : 1, ArmTime).Ease(slot.isSelected ? Ease.QuadIn : Ease.QuadOut);
        ArmedLook.Fade(slot.isSelected ? 1 : 0, ArmTime).Ease(Ease.Linear);
    }
}
