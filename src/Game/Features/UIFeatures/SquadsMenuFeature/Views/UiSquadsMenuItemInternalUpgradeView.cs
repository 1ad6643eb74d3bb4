using Engine;
using Game.Runtime.Core;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures.SquadsMenuFeature;

/// <summary>Raises the selected squad to its next tier.</summary>
public sealed class UiSquadsMenuItemInternalUpgradeView : UiEntityLinker, IPointerClickHandler,
    ISquadsMenuUpgradePriceListener, IVisibleStateEventListener, IHiddenStateEventListener
{
    CanvasGroup canvasGroup = null!;

    /// <summary>Upgrades are still locked.</summary>
    public SceneObject DisabledState { get; set; } = null!;

    /// <summary>There is too little mana for the next tier.</summary>
    public SceneObject AvailableState { get; set; } = null!;
    public SceneObject ActiveState { get; set; } = null!;
    public SceneObject MaxUpgradeItem { get; set; } = null!;
    public Label[] Prices { get; set; } = [];

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        canvasGroup = SceneObject.GetOrAddComponent<CanvasGroup>();
        canvasGroup.SetShown(false);
        entity.isSquadsMenuItem = entity.isSquadsMenuItemUpgrade = true;
        entity.AddSquadsMenuUpgradePriceListener(this);
        entity.AddVisibleStateEventListener(this);
        entity.AddHiddenStateEventListener(this);
        entity.OnAnyState(Draw);
        return entity;
    }

    public void OnPointerClick(PointerEvent pointer) => linkedEntity!.isRequestSelfSelect = canvasGroup.Interactable;

    public void OnSquadsMenuUpgradePrice(UiEntity entity, int value)
    {
        foreach (var label in Prices) label.SetText($"{value}");
        Draw(entity);
    }

    public void OnVisibleStateEvent(UiEntity entity) => DrawVisibility(entity);

    public void OnHiddenStateEvent(UiEntity entity) => DrawVisibility(entity);

    void DrawVisibility(UiEntity button)
    {
        canvasGroup.FadeShown(button.isVisibleState).Ease(Ease.Linear);
        // Until it has faded in, the button only stops clicks: they would go through to the sea and let go of the squad.
        canvasGroup.BlocksRaycasts = button.isVisibleState;
    }

    void Draw(UiEntity button)
    {
        // The next price comes a frame later. Until then the button would look too dear.
        if (button.isSelectActionConfirmedEvent) return;
        var isTopTier = button is { hasSquadsMenuUpgradePrice: true, squadsMenuUpgradePrice.value: 0 };
        MaxUpgradeItem.SetActive(isTopTier);
        DisabledState.SetActive(!isTopTier && !button.isEnabledState);
        AvailableState.SetActive(!isTopTier && button.isEnabledState && !button.isActiveState);
        ActiveState.SetActive(!isTopTier && button.isActiveState);
    }
}
