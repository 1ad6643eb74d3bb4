/*
 * Draws one main button in two forms, one for battle and one for unlocking, and turns a tap on
 * either into a select request on the linked entity. Init sets the entity's starting flags and
 * registers the view as its listener. From then on the entity's components drive the picture: the
 * island and level text, the container that is active, and whether the battle button rests. After
 * Init the view only reads the battle and unlock states; it does not change them.
 */
using Engine;
using Game.Runtime.Features.UIFeatures.ButtonsFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures.BattleButtonMenuFeature;

public sealed class UiBattleButtonMenuView : UiCanvasView,
    IBattleButtonInfoListener, IBattleButtonMenuBattleStateEventListener, IBattleButtonMenuUnlockStateEventListener,
    IButtonInteractableListener, IButtonInteractableRemovedListener
{
    const float RestingAlpha = .4f;

    public RectTransform BattleButtonContainer { get; set; } = null!;
    public RectTransform UnlockButtonContainer { get; set; } = null!;
    public CanvasGroup BattleButtonGroup { get; set; } = null!;
    public UiBattleButtonMenuButtonView BattleButton { get; set; } = null!;
    public UiBattleButtonMenuUnlockView UnlockButton { get; set; } = null!;
    public Label InfoLabel { get; set; } = null!;
    public string IslandPrefix { get; set; } = "Island";
    public string LevelPrefix { get; set; } = "Level";
    public RectTransform ElementShape { get; set; } = null!;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity);
        // Both buttons share one callback, so the request does not tell which was tapped; the
        // entity's battle or unlock state does.
        BattleButton.onClick = UnlockButton.onClick = () => entity.isRequestSelfSelect = true;
        entity.isBattleButtonMenu = entity.isBattleButtonMenuBattleState = true;
        entity.isButtonInteractable = entity.isSelectable = true;
        entity.AddUiElementShape(ElementShape);
        entity.AddBattleButtonInfoListener(this);
        entity.AddBattleButtonMenuBattleStateEventListener(this);
        entity.AddBattleButtonMenuUnlockStateEventListener(this);
        entity.AddButtonInteractableListener(this);
        entity.AddButtonInteractableRemovedListener(this);
        // Draws the starting state at once instead of waiting for the first state event.
        DrawMode(entity);
        return entity;
    }

    /// <summary>
    /// With the default prefixes, island "2" and level "5" give "Island 2 - Level 5".
    /// </summary>
    public void OnBattleButtonInfo(UiEntity entity, string island, string level) => InfoLabel.Text = $"{IslandPrefix} {island} - {LevelPrefix} {level}";

    public void OnBattleButtonMenuBattleStateEvent(UiEntity entity) => DrawMode(entity);

    public void OnBattleButtonMenuUnlockStateEvent(UiEntity entity) => DrawMode(entity);

    public void OnButtonInteractable(UiEntity entity) => Rest(false);

    public void OnButtonInteractableRemoved(UiEntity entity) => Rest(true);

    /// <summary>While an island is unlocked the button takes no taps, and looks so from its first frame in the place of "Unlock".</summary>
    void Rest(bool value)
    {
        BattleButtonGroup.Interactable = !value;
        // A fade still running from an earlier call would go on raising Alpha over the resting
        // value, so it is stopped first.
        Tweens.Kill(BattleButtonGroup);
        if (value) BattleButtonGroup.Alpha = RestingAlpha;
        else BattleButtonGroup.Fade(1, .25f);
    }

    void DrawMode(UiEntity button)
    {
        // Each container follows its own flag, so exactly one button shows only while exactly one
        // of the two states is set.
        BattleButtonContainer.SceneObject.SetActive(button.isBattleButtonMenuBattleState);
        UnlockButtonContainer.SceneObject.SetActive(button.isBattleButtonMenuUnlockState);
    }
}

public sealed class UiBattleButtonMenuButtonView : UiActionButtonView;

public sealed class UiBattleButtonMenuUnlockView : UiActionButtonView;
