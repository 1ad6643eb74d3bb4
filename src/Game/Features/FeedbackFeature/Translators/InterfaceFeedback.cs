/*
 * Gives feedback for used boosters, for menus and buttons, and for touches and swipes.
 * Constructors register rules with the base translator, which runs them in order. Positions on the
 * screen are turned into overlay points before they reach the player. Two effects live on after
 * they start, the amulet's trail and the swipe's trail: each is marked with a component when it is
 * created, and a group on that component finds it again in later frames.
 */
using System.Numerics;
using Engine;
using static FeedbackMatcher;
using static InputMatcher;
using static UiMatcher;

namespace Game.Runtime.Features.FeedbackFeature;

/// <summary>
/// A booster's use may play in up to three places: at its slot in the menu, at the touch, and on
/// its target in the world.
/// </summary>
public sealed class ConsumablesFeedbackSystem : FeedbackTranslator
{
    const float TrailStoppingDistance = 1;

    readonly IGroup<UiEntity> slots;
    readonly IGroup<InputEntity> touches;
    readonly IGroup<GameEntity> buildings, tiles;

    public ConsumablesFeedbackSystem(Contexts contexts)
    {
        slots = contexts.ui.AllOf(GameConsumablesMenuItem, ConsumableMetaId);
        touches = contexts.input.AllOf(TouchData, UiPointerData);
        buildings = contexts.game.AllOf(GameMatcher.Building, GameMatcher.Id);
        // Disabled tiles are left out, so a booster aimed at one finds no target here.
        tiles = contexts.game.AllOf(GameMatcher.Tile, GameMatcher.Id, GameMatcher.TileEnabled);

        ForEach(contexts.meta.AllOf(MetaMatcher.Consumable, MetaMatcher.ConsumableBooster, MetaMatcher.MetaId, MetaMatcher.ConsumableBoosterUseEvent), PlayUse);
        // The mark that PlayTrail sets picks out the amulet's trails from the other effects that
        // are disabled.
        AtEach(contexts.feedback.AllOf(VFX, VFXManaAmuletTrail, FeedbackMatcher.DisabledStateEvent), FeedbackNames.ManaAmuletTrailEnd,
            static trail => trail.transform.value.Position);
    }

    /// <summary>
    /// The kinds are tested one by one, not as alternatives, and the slot's own effect comes before
    /// them.
    /// </summary>
    void PlayUse(MetaEntity booster)
    {
        // Without a touch the point is the zero vector, and the centre effects play there.
        var touchPoint = touches.First is { } touch ? OverlayPoint(touch.uiPointerData.value.Position) : default;
        var slotPoint = FindSlotPoint(booster.metaId.value);
        if (slotPoint != null) Player.PlayEvent(FeedbackNames.ConsumableActivated, slotPoint.Value);
        // Unlike the slot's effect, this plays even if no slot is found, then at the zero vector.
        if (booster.isConsumableBoosterHealingPotion) Player.PlayEvent(FeedbackNames.HealPotionActivate, slotPoint ?? default);
        if (booster.isConsumableBoosterTheStaffOfFrost) Player.PlayEvent(FeedbackNames.IceStaffCenter, touchPoint);
        if (booster.isConsumableBoosterManaAmulet)
        {
            Player.PlayEvent(FeedbackNames.ManaAmuletCenterPoint, touchPoint);
            var building = FindTarget(booster, buildings);
            PlayOn(building, FeedbackNames.ManaAmulet);
            // The trail needs both of its ends, so it is left out when either the building or the
            // slot is missing.
            if (building != null && slotPoint != null) PlayTrail(building.Position, slotPoint.Value);
        }
        if (booster.isConsumableBoosterThunderlord)
        {
            Player.PlayEvent(FeedbackNames.ThundererCenterPoint, touchPoint);
            PlayOn(FindTarget(booster, tiles), FeedbackNames.ThundererLightning);
        }
    }

    static void PlayTrail(Vector3 buildingPosition, Vector3 slotPoint)
    {
        // The building lies in the world and the slot's point is already in overlay space. Both
        // ends must be in the same space for the trail to run between them.
        var start = FeedbackSystems.WorldToOverlayUiPosition(buildingPosition);
        // No effect entity means that there is nothing to steer, so the components are set only on
        // success.
        if (!Player.TryPlayEvent(FeedbackNames.ManaAmuletTrailStart, start, out var trail)) return;
        trail.isVFXManaAmuletTrail = true;
        trail.ReplaceVFXStartPosition(start);
        trail.ReplaceVFXEndPosition(slotPoint);
        trail.ReplaceVFXStoppingDistance(TrailStoppingDistance);
    }

    /// <summary>
    /// Null if the booster was used without a target. PlayOn accepts that and stays silent.
    /// </summary>
    static GameEntity? FindTarget(MetaEntity booster, IGroup<GameEntity> among) =>
        booster.hasConsumableBoosterTargetId ? among.Find(booster.consumableBoosterTargetId.value) : null;

    /// <summary>
    /// Null when no slot on show holds this consumable, which callers must tell apart from a real
    /// point.
    /// </summary>
    Vector3? FindSlotPoint(string metaId)
    {
        foreach (var slot in slots)
            if (slot.consumableMetaId.value == metaId) return OverlayPoint(slot);
        return null;
    }
}

/// <summary>
/// Some rules play a plain sound and others place an effect over the element that raised the event.
/// One confirmed upgrade or summon thus gives both the click and the item's effect.
/// </summary>
public sealed class UiFeedbackSystem : FeedbackTranslator
{
    public UiFeedbackSystem(Contexts contexts)
    {
        var ui = contexts.ui;
        WithoutEffect(contexts.appState.GetStarting(AppStateMatcher.AppStateMain), FeedbackNames.MetaMenuStart);
        WithoutEffect(ui.AllOf(PauseMenu, PauseMenuContentShowStateEvent), FeedbackNames.PauseEnter);
        WithoutEffect(ui.AllOf(PauseMenu, PauseMenuContentHideStateEvent), FeedbackNames.PauseExit);
        // A button that also closes something in this frame gets the back sound instead of the
        // usual click.
        ForEach(ui.AllOf(SelectActionConfirmedEvent),
            static button => Player.PlayEvent(button.isClosedStateEvent ? FeedbackNames.UiButtonBackClick : FeedbackNames.UiButtonClick));
        WithoutEffect(ui.AllOf(SelectActionRejectedEvent), FeedbackNames.UiButtonDisabledClick);
        ClickForOtherButtons(contexts);
        AtEach(ui.AllOf(UnlockContentMenu, OpenedStateEvent), FeedbackNames.UnlockShow, OverlayPoint);
        AtEach(ui.AllOf(UnlockContentMenu, OpenedStateEvent), FeedbackNames.ContentGlow, OverlayPoint);
        AtEach(ui.AllOf(SquadsMenuRespawnConfirmedEvent), FeedbackNames.UiSquadRespawned, OverlayPoint);
        AtEach(ui.AllOf(SquadsMenuItemUpgrade, SelectActionConfirmedEvent), FeedbackNames.SquadUpgradeUi, OverlayPoint);
        AtEach(ui.AllOf(SquadsMenuItemSummon, SelectActionConfirmedEvent), FeedbackNames.SquadBornUi, OverlayPoint);
        WithoutEffect(ui.AllOf(NotificationWidget, OpenedStateEvent), FeedbackNames.Toast);
        WithoutEffect(ui.AllOf(StoreMenuItem, StoreMenuPurchaseSuccessEvent), FeedbackNames.Purchase);
        WithoutEffect(ui.AllOf(UnitUpgradeMenuUpgradeProcessBegunEvent), FeedbackNames.UnitUpgradeBought);
        ForEach(ui.AllOf(ViewFeedbackEvent), PlayForView);
    }

    /// <summary>Most buttons' features report no outcome of a tap, and the map's banners report theirs in another context.</summary>
    void ClickForOtherButtons(Contexts contexts)
    {
        // Buttons that report an outcome are voiced by the confirmed and rejected rules. A match
        // here silences the general click, so a tap is not heard twice.
        var answered = contexts.ui.AnyOf(SelectActionConfirmedEvent, SelectActionRejectedEvent);
        var refusedOnMap = contexts.meta.AllOf(MetaMatcher.SelectActionRejectedEvent);
        // Looked up once, at construction. If the scene has no such component by then, the rule
        // below never plays.
        var pointer = Scene.Current.Find<PointerEvents>();
        EveryFrame(() =>
        {
            if (pointer is not { HasClicked: true } || !answered.IsEmpty) return;
            Player.PlayEvent(refusedOnMap.IsEmpty ? FeedbackNames.UiButtonClick : FeedbackNames.UiButtonDisabledClick);
        });
    }

    static void PlayForView(UiEntity asking)
    {
        // The view chooses the name itself. If its target no longer exists, the name still plays,
        // but without a place.
        var (name, target) = (asking.viewFeedbackEvent.name, asking.viewFeedbackEvent.target);
        if (target.Exists()) Player.PlayEvent(name, target, soundOnTarget: true);
        else Player.PlayEvent(name);
    }
}

public sealed class InputTouchFeedbackSystem : FeedbackTranslator
{
    readonly IGroup<FeedbackEntity> trails;

    public InputTouchFeedbackSystem(Contexts contexts)
    {
        Matcher<InputEntity>[] swiping = [InputSwipeBeganEvent, InputSwipeMovedEvent, InputSwipeEndedEvent];
        // Trails that are already disappearing are left out, so later moves do not drag them
        // along.
        trails = contexts.feedback.GetGroup(AllOf(VFX, InputSwipeVFX, FeedbackMatcher.EnabledState).NoneOf(VFXDisappearState));
        // A touch that ends in the same frame as a swipe event is not a tap and plays nothing
        // here.
        AtEach(contexts.input.GetGroup(AllOf(TouchData, UiPointerData, InputTouchEndedEvent).NoneOf(swiping)), FeedbackNames.InputTouchEnded,
            static tap => OverlayPoint(tap.uiPointerData.value.Position));
        ForEach(contexts.input.GetGroup(AllOf(TouchData, UiPointerData, TouchMovePosition).AnyOf(swiping)), CarryTrail);
    }

    /// <summary>
    /// One swipe passes through here many times: its beginning creates a trail, its moves shift it
    /// to the finger, and its end asks it to disappear.
    /// </summary>
    void CarryTrail(InputEntity swipe)
    {
        var point = OverlayPoint(swipe.touchMovePosition.value);
        // The mark has to be set at once, since it is what brings the trail into the group in
        // later frames.
        if (swipe.isInputSwipeBeganEvent && Player.TryPlayEvent(FeedbackNames.InputSwipe, point, out var begun)) begun.isInputSwipeVFX = true;
        foreach (var trail in trails)
        {
            if (swipe.isInputSwipeMovedEvent) trail.transform.value.Position = point;
            // A new swipe also ends the trail of one that was cut off without an end.
            if (swipe.isInputSwipeEndedEvent || swipe.isInputSwipeBeganEvent) trail.isRequestSelfVFXDisappear = true;
        }
    }
}
