/*
 * Draws one button of the summon row and turns each click into a select request; the row's
 * ActionSystem ignores those that come while the button is not active. The enabled state switches
 * the object on, the available state picks one of two looks, and the active state fades the button
 * in or out.
 */
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Core;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures.SquadsMenuFeature;

/// <summary>A button of the summon row. Its place among its siblings says which unit kind it serves.</summary>
public sealed class UiSquadsMenuItemSummonView : UiEntityLinker, IPointerClickHandler, ISquadsMenuSummonPriceListener, ISquadsMenuHeroIconListener
{
    CanvasGroup canvasGroup = null!;
    /// <summary>
    /// The active state at the last draw, so that a fade starts only when it changes.
    /// </summary>
    bool isOpen;

    public string UnitMetaId { get; set; } = "";
    public SceneObject AvailableState { get; set; } = null!;
    public SceneObject UnavailableState { get; set; } = null!;
    public Image BgImage { get; set; } = null!;

    /// <summary>Stays off: the button of a locked kind is hidden altogether.</summary>
    public Image Lock { get; set; } = null!;
    public Label[] Prices { get; set; } = [];

    /// <summary>
    /// Gives 0 before Init has fetched the canvas group, so the bar can ask at any time.
    /// </summary>
    public float Alpha => canvasGroup?.Alpha ?? 0;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        canvasGroup = SceneObject.GetOrAddComponent<CanvasGroup>();
        entity.isSquadsMenuItem = entity.isSquadsMenuItemSummon = true;
        entity.AddIndex(Transform.SiblingIndex);
        // Only a starting value: InitializeSystem replaces it with the kind found for this index.
        entity.AddUnitMetaId(UnitMetaId);
        entity.AddUiElementShape(rectTransform);
        // The button borrows the look of the slot with the same index. Without a config entry
        // there is no colour, hence the check that follows.
        RootConfig.Instance.squadsMenuConfig.ApplyEntity(entity);
        if (entity.hasSquadsMenuColor) BgImage.Color = entity.squadsMenuColor.value;

        entity.AddSquadsMenuSummonPriceListener(this);
        entity.AddSquadsMenuHeroIconListener(this);
        entity.OnAnyState(Draw);
        return entity;
    }

    public void OnPointerClick(PointerEvent pointer) => linkedEntity!.isRequestSelfSelect = true;

    public void OnSquadsMenuSummonPrice(UiEntity entity, int value)
    {
        foreach (var label in Prices) label.SetText($"{value}");
    }

    // The button is built with its kind's whole figure, which the portrait must not replace.
    public void OnSquadsMenuHeroIcon(UiEntity entity, Sprite value) { }

    void Draw(UiEntity button)
    {
        SceneObject.SetActive(button.isEnabledState);
        AvailableState.SetActive(button.isAvailableState);
        UnavailableState.SetActive(!button.isAvailableState);
        // A disabled button vanishes at once. An enabled one fades only on a change, so a redraw
        // for availability alone does not restart the fade.
        if (!button.isEnabledState) canvasGroup.SetShown(false);
        else if (isOpen != button.isActiveState) canvasGroup.FadeShown(button.isActiveState).Ease(Ease.SineOut);
        isOpen = button.isActiveState;
    }
}
