/*
 * Binds the popup and its rows to UI entities. The panel tags its own entity, creates one for each
 * row and turns a click on the close button into a hide request, which DisplaySystem serves. Each
 * row listens for its icon and text, and shows or hides its scene object as its entity opens or
 * closes.
 */
using Engine;
using Game.Runtime.Features.UIFeatures.ButtonsFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures.ModifierDescriptionPopupFeature;

public sealed class UiModifiersDescriptionPanelView : UiCanvasView
{
    public UiModifierDescriptionItemView[] Items { get; set; } = [];
    public UiModifierPopupCloseButtonView CloseButton { get; set; } = null!;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isModifierDescriptionPopup = true;
        // The position in the array becomes the index by which ModifiersPopupInfoUpdateSystem
        // picks a modifier, so the order of Items is the order of the list.
        for (var i = 0; i < Items.Length; i++) Items[i].Ctor(context).AddIndex(i);
        CloseButton.onClick = () => context.CreateEntity().isRequestModifierDescriptionPopupHide = true;
        return entity;
    }
}

public sealed class UiModifierDescriptionItemView : UiElementView, IModifierDescriptionInfoListener
{
    public Image Icon { get; set; } = null!;
    public Label Description { get; set; } = null!;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isModifierDescriptionItem = true;
        entity.AddModifierDescriptionInfoListener(this);
        return entity;
    }

    public void OnModifierDescriptionInfo(UiEntity entity, Sprite icon, string description)
    {
        Icon.Sprite = icon;
        Description.Text = description;
    }

    /// <summary>
    /// Switches the object directly and does not call the base method; the same holds for closing.
    /// </summary>
    public override void OnOpenedStateEvent(UiEntity entity) => SceneObject.SetActive(true);

    public override void OnClosedStateEvent(UiEntity entity) => SceneObject.SetActive(false);
}

public sealed class UiModifierPopupCloseButtonView : UiActionButtonView;
