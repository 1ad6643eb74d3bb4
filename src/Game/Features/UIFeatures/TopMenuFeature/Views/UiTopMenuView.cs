/*
 * Connects the bar's entity to two currency counters and the settings button. Amounts are passed
 * to the counters together with whether the bar is in sight; a gain held back meanwhile is
 * released when the bar comes into sight. Taps create new request entities in the context and do
 * not touch the bar's own entity.
 */
using Game.Runtime.Features.UIFeatures.ButtonsFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures.TopMenuFeature;

public sealed class UiTopMenuView : UiCanvasView,
    ICurrencyCoinsListener, ICurrencyCrystalsListener, ITopMenuInSightListener, IDisplayAheadCoinsListener, IDisplayAheadPearlsListener
{
    public UiTopMenuSettingsButtonView SettingsButton { get; set; } = null!;
    public CurrencyCounter Coins { get; set; } = null!;
    public CurrencyCounter Pearls { get; set; } = null!;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isTopMenu = true;
        entity.AddCurrencyCoinsListener(this);
        entity.AddCurrencyCrystalsListener(this);
        entity.AddTopMenuInSightListener(this);
        entity.AddDisplayAheadCoinsListener(this);
        entity.AddDisplayAheadPearlsListener(this);
        SettingsButton.onClick = () => context.CreateEntity().isRequestGameSettingsMenuShow = true;
        Coins.Button.onClick = () =>
        {
            // Two requests are needed: one selects the store, the other its coins tab.
            context.CreateEntity().isRequestNavigationMenuSelectStore = true;
            context.CreateEntity().isRequestStoreMenuTabCoinsShow = true;
        };
        Pearls.Button.onClick = () =>
        {
            context.CreateEntity().isRequestNavigationMenuSelectStore = true;
            context.CreateEntity().isRequestStoreMenuTabPearlsShow = true;
        };
        return entity;
    }

    public void OnTopMenuInSight(UiEntity entity, bool value)
    {
        // Going out of sight needs no action, as the counters learn of it with the next amount.
        if (!value) return;
        Coins.FlyInWaiting();
        Pearls.FlyInWaiting();
    }

    /// <summary>
    /// Reads the sight component without a check, so it must be on the entity before an amount
    /// arrives; InSightSystem adds it where it is missing.
    /// </summary>
    public void OnCurrencyCoins(UiEntity entity, int value) => Coins.Receive(value, entity.topMenuInSight.value);

    /// <summary>
    /// The crystals amount is the one that the Pearls counter shows.
    /// </summary>
    public void OnCurrencyCrystals(UiEntity entity, int value) => Pearls.Receive(value, entity.topMenuInSight.value);

    public void OnDisplayAheadCoins(UiEntity entity, bool value) => Coins.ReversedMask.SetActive(value);

    public void OnDisplayAheadPearls(UiEntity entity, bool value) => Pearls.ReversedMask.SetActive(value);
}

public sealed class UiTopMenuSettingsButtonView : UiActionButtonView;
