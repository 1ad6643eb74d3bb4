/*
 * Builds the popup that refills energy, on the booth it shares with PurchaseScreen. Build adds the
 * stock, the time and two ways to pay to the booth, then hands every changing part to the view.
 * Exhibit shows the same popup in the gallery with sample values.
 */
using Engine;
using Game.Runtime.Features.UIFeatures.BattleEnergyPurchaseMenuFeature;
using static Content.Screens.Kit;

namespace Content.Screens;

/// <summary>The trader's booth with a refill of energy on its counter.</summary>
static class EnergyScreen
{
    public static UiStartGameEnergyPurchaseMenuView Build()
    {
        var goods = Ui.Rect("Goods", Glow(Cream, 190, 190).At(0, 22), Art("energy", 118).At(0, 22),
            Art("amount-plate").At(0, -66).Scaled(1.4f).Add(Words("", 21, Style.Ivory, 78).With<Label>(out var quantity)));
        // The headline is fixed and the gull's hop is not used, so both of the booth's out values
        // are dropped. The claimed mark has the same centre as the two buttons and stays off until
        // it takes their place.
        var booth = PurchaseScreen.Booth(goods, "REFILL ENERGY", out _, out _).Add(
            Art("sheet-inset", 236, 36).Put(165, 300).Add(
                Art("energy", 28).Put(20, 18), Words("", 20, Sepia, 60).Left().Put(68, 18).With<Label>(out var count),
                Words("", 15, Faded, 120, FontWeight.Bold).Right().Put(164, 18).With<Label>(out var time)),
            Ui.Row(8,
                Key("film", 114, 60, Art("film", 44)).Named("Watch").With<Button>(out var watch),
                Key("go", 114, 60, Words("", 15, Style.Ink).Scaled(1.45f).With<Label>(out var price)).Named("Buy").With<Button>(out var buy))
                .Size(240, 60).Put(165, 358),
            Wares.ClaimedMark(24).Put(165, 358).Inactive().As(out var claimed));
        // The close knob stands outside the growing part, so it is in its place while the booth
        // still grows.
        Ui.Screen("EnergyPopup", Backdrop(.92f), Ui.Rect("Booth", booth).Stretch().Growing(), CloseKnob().Put(356, 200).With<Button>(out var close))
            .Popup().With<Canvas>(canvas => canvas.SortingOrder = ScreenOrder.Popup).With<UiStartGameEnergyPurchaseMenuView>(out var view);
        view.Quantity = quantity;
        view.Count = count;
        view.RechargeTime = time;
        view.AdsButton = watch;
        view.CurrencyButton = buy;
        view.CloseButton = close;
        view.Claimed = claimed;
        view.Price = price;
        view.PriceNormalColor = Style.Ink;
        view.PriceNotEnoughFundsColor = TooExpensive;
        return view;
    }

    [Exhibits]
    static void Exhibit() => Gallery.Add("energy-refill", static () =>
    {
        // Fills the labels through the view's own methods, so the exhibit shows them formatted as
        // the view does it.
        var view = Build();
        var menu = InterfaceRoot.ShowAlone(view);
        view.OnBattleEnergyPurchaseMenuPriceLabel(menu, "<size=22><sprite=6></size>  20");
        view.OnStoreMenuQuantityLabel(menu, "5");
        view.OnBattleEnergyMenuCount(menu, 2);
        view.OnBattleEnergyMenuRechargeRemainingTime(menu, 272);
    }, 1);
}
