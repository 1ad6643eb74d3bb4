/*
 * Draws a slot's buy-back button and turns a tap into a request on its entity, whether or not the
 * price can be paid. Draw shows the button while it is enabled and, each time it appears, sets the
 * moment before which OnPointerClick ignores taps.
 */
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Core;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures.SquadsMenuFeature;

/// <summary>Buys a lost squad back.</summary>
public sealed class UiSquadsMenuItemRespawnButtonView : UiEntityLinker, IPointerClickHandler, ISquadsMenuRespawnPriceListener
{
    /// <summary>A tap that was still meant for the squad must not spend pearls.</summary>
    const float FirstTapDelay = .5f;

    /// <summary>The real time from which the button takes taps.</summary>
    double readyAt;

    public Image Face { get; set; } = null!;
    public Sprite AvailableImage { get; set; } = null!;
    public Sprite UnavailableImage { get; set; } = null!;
    public Image CurrencyIcon { get; set; } = null!;
    public Label PriceLabel { get; set; } = null!;
    public Color PriceAvailableColor { get; set; } = Color.White;
    public Color PriceUnavailableColor { get; set; } = Color.Red;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        entity.isSquadsMenuItemRespawnButton = true;
        entity.AddSquadsMenuRespawnPriceListener(this);
        entity.OnAnyState(Draw);
        return entity;
    }

    public void OnPointerClick(PointerEvent pointer)
    {
        // Clicks on the card of a lost squad arrive here too, so the delay covers them as well.
        if (Clock.UnscaledNow >= readyAt) linkedEntity!.isRequestSelfSquadsMenuItemRespawnSquad = true;
    }

    public void OnSquadsMenuRespawnPrice(UiEntity entity, int value)
    {
        PriceLabel.SetText($"{value}");
        // The currency is read from the entity, so it must be set before the price event is
        // handled.
        CurrencyIcon.Sprite = RootConfig.Instance.gameItemDataBaseConfig.GetIcon(entity.squadsMenuRespawnCurrency.value);
    }

    void Draw(UiEntity button)
    {
        // Must run before SetActive, since the hidden object is what reveals a first showing.
        // Shown at 10.0, the button takes taps from 10.5, and later redraws do not push that back.
        if (button.isEnabledState && !SceneObject.ActiveSelf) readyAt = Clock.UnscaledNow + FirstTapDelay;
        SceneObject.SetActive(button.isEnabledState);
        Face.Sprite = button.isAvailableState ? AvailableImage : UnavailableImage;
        PriceLabel.Color = button.isAvailableState ? PriceAvailableColor : PriceUnavailableColor;
    }
}
