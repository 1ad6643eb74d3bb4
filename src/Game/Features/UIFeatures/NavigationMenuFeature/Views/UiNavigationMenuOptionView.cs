/*
 * Draws one option of the navigation menu and turns a tap on it into a request to select it. Init
 * fills the option's entity and registers the view as listener to its rectangle. The looks follow
 * the entity's state through Draw, while size and position arrive in OnNavigationMenuOptionRect.
 */
using System.Numerics;
using Engine;
using Game.Runtime.Core;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using BadgeView = Game.Runtime.Features.UIFeatures.MiscFeatures.UiNavigationMenuOptionView;

namespace Game.Runtime.Features.UIFeatures.NavigationMenuFeature;

public sealed class UiNavigationMenuOptionView : UiEntityLinker, IPointerClickHandler, INavigationMenuOptionRectListener
{
    Tween? glide;

    /// <summary>The item of user content that unlocks the option.</summary>
    public string UserContentMetaId { get; set; } = "";

    /// <summary>The look of an option that is disabled or still locked.</summary>
    public SceneObject DisabledLook { get; set; } = null!;
    public SceneObject NormalLook { get; set; } = null!;
    public SceneObject SelectedLook { get; set; } = null!;
    public BadgeView[] Notifications { get; set; } = [];
    public RectTransform ElementShape { get; set; } = null!;
    public float Duration { get; set; } = 0.5f;
    public Ease Ease { get; set; } = Ease.CubicOut;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        entity.isNavigationMenuOption = entity.isButtonInteractable = true;
        // Counts from 0 among the siblings, so moving the object in the scene changes the option's
        // role in UiNavigationMenuView.
        entity.AddIndex(Transform.SiblingIndex);
        entity.AddUserContentMetaId(UserContentMetaId);
        entity.AddUiElementShape(ElementShape);
        entity.AddNavigationMenuOptionRectListener(this);
        entity.OnAnyState(Draw);
        foreach (var badge in Notifications) badge.Ctor(entity);
        return entity;
    }

    public void OnPointerClick(PointerEvent pointer) => linkedEntity!.isRequestSelfSelect = true;

    public void OnNavigationMenuOptionRect(UiEntity entity, Vector2 sizeDelta, Vector2 anchoredPosition, bool selected, bool animated)
    {
        Draw(entity);
        // Comes before both branches: a glide still running would go on writing over a rectangle
        // that is set at once, or pull against the new glide.
        glide.Kill();
        if (animated)
        {
            glide = Tweens.Sequence()
                .Append(rectTransform.Resize(sizeDelta, Duration).Ease(Ease))
                .Join(rectTransform.MoveAnchored(anchoredPosition, Duration).Ease(Ease));
            return;
        }
        rectTransform.SizeDelta = sizeDelta;
        rectTransform.AnchoredPosition = anchoredPosition;
    }

    /// <summary>
    /// Exactly one look is active. Availability is tested first: an option that is selected but not
    /// available shows DisabledLook alone.
    /// </summary>
    void Draw(UiEntity option)
    {
        DisabledLook.SetActive(!option.isAvailableState);
        NormalLook.SetActive(option.isAvailableState && !option.isSelected);
        SelectedLook.SetActive(option.isAvailableState && option.isSelected);
    }
}
