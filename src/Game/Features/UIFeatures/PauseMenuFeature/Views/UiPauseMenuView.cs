/*
 * Links the pause button and the panel to the pause menu's entity. The buttons only set requests
 * on the entity; ContentDisplaySystem decides on them and raises the events that switch the panel
 * on or off here. Init starts with the panel hidden in both places, the entity's state and the
 * scene.
 */
using Engine;
using Game.Runtime.Core;
using Game.Runtime.Features.UIFeatures.ButtonsFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures.PauseMenuFeature;

public sealed class UiPauseMenuView : UiCanvasView, IPauseMenuContentShowStateEventListener, IPauseMenuContentHideStateEventListener
{
    public UiPauseMenuButtonView ButtonOpen { get; set; } = null!;
    public UiPauseMenuButtonView ButtonClose { get; set; } = null!;
    public UiPauseMenuButtonView ButtonToBattle { get; set; } = null!;

    /// <summary>The exit button and the switches of the settings, which their own features serve.</summary>
    public UiEntityLinker[] LinkedButtons { get; set; } = [];

    /// <summary>The panel.</summary>
    public SceneObject Content { get; set; } = null!;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isPauseMenu = true;
        // Set without an event, as the panel is switched off below; a hide request that comes
        // first then finds nothing changed and raises no event.
        entity.isPauseMenuContentHideState = true;
        entity.AddPauseMenuContentShowStateEventListener(this);
        entity.AddPauseMenuContentHideStateEventListener(this);
        foreach (var button in LinkedButtons) button.Ctor(context);

        ButtonOpen.onClick = () => entity.isRequestSelfPauseMenuContentShow = true;
        // Two buttons share one request, and ContentDisplaySystem resumes the battle on either.
        ButtonClose.onClick = ButtonToBattle.onClick = () => entity.isRequestSelfPauseMenuContentHide = true;
        Content.SetActive(false);
        return entity;
    }

    public void OnPauseMenuContentShowStateEvent(UiEntity entity) => Content.SetActive(true);

    public void OnPauseMenuContentHideStateEvent(UiEntity entity) => Content.SetActive(false);
}

public sealed class UiPauseMenuButtonView : UiActionButtonView;
