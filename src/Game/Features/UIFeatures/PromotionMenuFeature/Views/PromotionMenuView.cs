/*
 * Links the promotion menu's canvas and buttons to UI entities. The menu's Init constructs each
 * button and numbers it; from then on a button raises a select request on a tap and changes its
 * visibility and icon when its entity's events arrive.
 */
using Engine;
using Game.Runtime.Core;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures.PromotionMenuFeature;

public sealed class PromotionMenuView : UiCanvasView
{
    public PromotionButtonView[] PromotionButtons { get; set; } = [];

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isPromotionMenu = true;
        // The place in the array becomes the index by which InitializeSystem picks the config
        // entry, so reordering the buttons changes their offers.
        for (var i = 0; i < PromotionButtons.Length; i++) PromotionButtons[i].Ctor(context).AddIndex(i);
        return entity;
    }
}

public sealed class PromotionButtonView : UiEntityLinker,
    IPointerClickHandler, IUiEnabledStateEventListener, IUiDisabledStateEventListener, IPromotionMenuItemUpdateIconSpriteListener
{
    public Image Icon { get; set; } = null!;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        entity.isPromotionMenuItem = entity.isSelectable = true;
        entity.AddUiEnabledStateEventListener(this);
        entity.AddUiDisabledStateEventListener(this);
        entity.AddPromotionMenuItemUpdateIconSpriteListener(this);
        return entity;
    }

    public void OnPointerClick(PointerEvent pointer) => linkedEntity!.isRequestSelfSelect = true;

    /// <summary>
    /// Both state handlers read the current flag from the entity, so either one leaves the object
    /// matching it.
    /// </summary>
    public void OnEnabledStateEvent(UiEntity entity) => SceneObject.SetActive(entity.isEnabledState);

    public void OnDisabledStateEvent(UiEntity entity) => SceneObject.SetActive(entity.isEnabledState);

    public void OnPromotionMenuItemUpdateIconSprite(UiEntity entity, Sprite value) => Icon.Sprite = value;
}
