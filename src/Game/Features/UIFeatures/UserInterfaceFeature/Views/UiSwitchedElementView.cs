namespace Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

/// <summary>A part of a screen whose object is switched on while its entity is open.</summary>
public abstract class UiSwitchedElementView : UiElementView
{
    public override void OnOpenedStateEvent(UiEntity entity) => SceneObject.SetActive(entity.isOpenedState);

    public override void OnClosedStateEvent(UiEntity entity) => SceneObject.SetActive(entity.isOpenedState);
}
