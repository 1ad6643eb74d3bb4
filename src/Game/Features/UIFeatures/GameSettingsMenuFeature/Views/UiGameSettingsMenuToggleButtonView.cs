/*
 * Connects the switches for music, sound and vibration to their UI entities. The base class marks
 * the entity, registers itself for both state events and draws the first look; the subclasses add
 * their own marker and turn a tap into a request flag on the linked entity. A tap changes no
 * picture by itself: the look follows isActiveState when a listener method is called.
 */
using Engine;
using Game.Runtime.Features.UIFeatures.ButtonsFeature;

namespace Game.Runtime.Features.UIFeatures.GameSettingsMenuFeature;

/// <summary>A switch of the settings or of the pause menu. Every tap turns it over, however soon after the last.</summary>
public abstract class UiGameSettingsMenuToggleButtonView : UiEntityButtonView, IUiActiveStateEventListener, IUiInactiveStateEventListener
{
    public SceneObject ActiveLook { get; set; } = null!;
    public SceneObject InactiveLook { get; set; } = null!;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity);
        // Set before Draw, which reads isActiveState, so a switch first appears as on.
        entity.isGameSettingsMenuToggleButton = entity.isActiveState = true;
        entity.AddUiActiveStateEventListener(this);
        entity.AddUiInactiveStateEventListener(this);
        Draw(entity);
        return entity;
    }

    public void OnActiveStateEvent(UiEntity entity) => Draw(entity);

    public void OnInactiveStateEvent(UiEntity entity) => Draw(entity);

    /// <summary>
    /// Reads the flag from the entity and not from the kind of event, so both handlers can share it
    /// and just one of the two looks is shown.
    /// </summary>
    void Draw(UiEntity toggle)
    {
        ActiveLook.SetActive(toggle.isActiveState);
        InactiveLook.SetActive(!toggle.isActiveState);
    }
}

public sealed class UiGameSettingsMenuMusicButtonView : UiGameSettingsMenuToggleButtonView
{
    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isGameSettingsMenuMusicButton = true;
        return entity;
    }

    /// <summary>
    /// The ! is no check at run time: linkedEntity has to be set before a tap arrives.
    /// </summary>
    public override void OnPointerClick(PointerEvent pointer) => linkedEntity!.isRequestSelfMusicToggle = true;
}

public sealed class UiGameSettingsMenuSoundButtonView : UiGameSettingsMenuToggleButtonView
{
    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isGameSettingsMenuSoundButton = true;
        return entity;
    }

    public override void OnPointerClick(PointerEvent pointer) => linkedEntity!.isRequestSelfSoundToggle = true;
}

public sealed class UiGameSettingsMenuVibrationButtonView : UiGameSettingsMenuToggleButtonView
{
    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isGameSettingsMenuVibrationButton = true;
        return entity;
    }

    public override void OnPointerClick(PointerEvent pointer) => linkedEntity!.isRequestSelfVibrationToggle = true;
}
