/*
 * Draws the booster menu and its cards, and turns taps into flags and requests on entities. The
 * menu view marks its entity, gives each card its index and shows the amount of currency. Each
 * card view listens on its own entity for the events of the card update and switches its roots by
 * them. What a tap on a card does is left to the systems; only the hint panels are opened and
 * closed by the view itself.
 */
using Engine;
using Game.Runtime.Core;
using Game.Runtime.Features.UIFeatures.ButtonsFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures.ConsumablesSelectionMenuFeature;

public sealed class ConsumablesSelectionMenuView : UiCanvasView, ICurrencyCrystalsListener
{
    /// <summary>In the order of the booster catalogue, like the hints.</summary>
    public ConsumableOptionCardView[] ConsumableCards { get; set; } = [];
    /// <summary>
    /// Paired with HintPanels by position. Zip stops at the shorter array, so a button without a
    /// panel gets no handler.
    /// </summary>
    public ClickHandlerView[] HintButtons { get; set; } = [];
    public SceneObject[] HintPanels { get; set; } = [];
    public CloseButtonView CloseButton { get; set; } = null!;
    public Label CurrencyAmountText { get; set; } = null!;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isConsumablesSelectionMenu = true;
        // The index decides which booster the card gets during loading, so a new order in the
        // array changes what each card offers.
        for (var i = 0; i < ConsumableCards.Length; i++) ConsumableCards[i].Ctor(context).AddIndex(i);
        // Whether the panel is open is read at the time of the tap: a second tap on the same
        // button closes it, and a tap on another button swaps the panels.
        foreach (var (button, panel) in HintButtons.Zip(HintPanels)) button.onClick = () => ShowHint(panel.ActiveSelf ? null : panel);
        CloseButton.onClick = () => context.CreateEntity().isRequestConsumablesSelectionMenuHide = true;
        entity.AddCurrencyCrystalsListener(this);
        // Starts with all hints closed, whatever the scene has switched on.
        ShowHint(null);
        return entity;
    }

    public override void OnClosedStateEvent(UiEntity entity)
    {
        base.OnClosedStateEvent(entity);
        // Otherwise a hint left open would show again the next time the menu opens.
        ShowHint(null);
    }

    public void OnCurrencyCrystals(UiEntity entity, int value) => CurrencyAmountText.SetText($"{value}");

    /// <summary>
    /// Shows at most one panel. Null equals none of them, so it closes them all.
    /// </summary>
    void ShowHint(SceneObject? shown)
    {
        foreach (var panel in HintPanels) panel.SetActive(panel == shown);
    }
}

/// <summary>One booster on offer. Of its four roots it shows the one of its state.</summary>
public sealed class ConsumableOptionCardView : UiEntityLinker,
    IConsumableOptionCardSetTitleListener, IConsumableOptionCardSetSpriteListener, IConsumableOptionCardActivatedStateEventListener,
    IConsumableOptionCardReadyStateEventListener, IConsumableOptionCardBuyStateEventListener, IConsumableOptionCardAdRewardStateEventListener,
    IConsumableOptionCardIsEnoughMoneyEventListener
{
    const float TakenIconAlpha = .4f;

    public Label Title { get; set; } = null!;
    public Image Icon { get; set; } = null!;
    public SceneObject ActivatedRoot { get; set; } = null!;
    public SceneObject ReadyRoot { get; set; } = null!;
    public SceneObject BuyRoot { get; set; } = null!;
    public SceneObject AdRewardRoot { get; set; } = null!;
    public Label ReadyCountText { get; set; } = null!;
    public Label PriceText { get; set; } = null!;

    /// <summary>Those of all states: what a tap does is up to the card's state.</summary>
    public ClickHandlerView[] Buttons { get; set; } = [];
    public Color AffordableColor { get; set; } = Color.White;
    public Color TooExpensiveColor { get; set; } = new(1, 0, 0, 1);

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        entity.isConsumableOptionCard = true;
        // Ties the card's rectangle to its entity as the shape of the element.
        entity.AddUiElementShape(rectTransform);
        entity.AddConsumableOptionCardSetTitleListener(this);
        entity.AddConsumableOptionCardSetSpriteListener(this);
        entity.AddConsumableOptionCardActivatedStateEventListener(this);
        entity.AddConsumableOptionCardReadyStateEventListener(this);
        entity.AddConsumableOptionCardBuyStateEventListener(this);
        entity.AddConsumableOptionCardAdRewardStateEventListener(this);
        entity.AddConsumableOptionCardIsEnoughMoneyEventListener(this);
        foreach (var button in Buttons) button.onClick = () => entity.isRequestSelfSelect = true;
        // The card has no state before the first update, so none of the roots is shown.
        Show(null);
        return entity;
    }

    public void OnConsumableOptionCardSetTitle(UiEntity entity, string value) => Title.Text = value;

    public void OnConsumableOptionCardSetSprite(UiEntity entity, Sprite value) => Icon.Sprite = value;

    public void OnConsumableOptionCardActivatedStateEvent(UiEntity entity) => Show(ActivatedRoot);

    public void OnConsumableOptionCardAdRewardStateEvent(UiEntity entity) => Show(AdRewardRoot);

    public void OnConsumableOptionCardReadyStateEvent(UiEntity entity, int count)
    {
        Show(ReadyRoot);
        ReadyCountText.SetText($"x{count}");
    }

    public void OnConsumableOptionCardBuyStateEvent(UiEntity entity, int price)
    {
        Show(BuyRoot);
        PriceText.SetText($"{price}");
    }

    /// <summary>
    /// Sets only the colour. The number comes with the buy event, so a price without this event
    /// keeps its last colour.
    /// </summary>
    public void OnConsumableOptionCardIsEnoughMoneyEvent(UiEntity entity, bool value) => PriceText.Color = value ? AffordableColor : TooExpensiveColor;

    /// <summary>
    /// Switches all four roots on each call, so the former state never stays visible. Null hides
    /// them all and leaves the icon at full strength, and only the activated state dims it.
    /// </summary>
    void Show(SceneObject? shown)
    {
        foreach (var root in (ReadOnlySpan<SceneObject>)[ActivatedRoot, ReadyRoot, BuyRoot, AdRewardRoot]) root.SetActive(root == shown);
        Icon.Alpha = shown == ActivatedRoot ? TakenIconAlpha : 1;
    }
}

public sealed class ClickHandlerView : UiActionButtonView;

public sealed class CloseButtonView : UiActionButtonView;
