/*
 * Buys through the store, the barracks and the energy menu of a headless game, and compares the
 * player's holdings before and after. Most tests pick an item, act on its popup, let frames pass
 * and check the difference between two Holdings values. Payments also need the platform's panel to
 * be confirmed, and advertisements need to be closed or watched to the end. Restarts in between
 * show what was saved. Several tests change the shared configuration or the service faults to
 * bring about refusals.
 */
using Content.Outside;
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Features.UIFeatures.BattleEnergyPurchaseMenuFeature;
using Game.Runtime.Features.UIFeatures.StoreMenuFeature;
using GameMonetization.Runtime;
using static Game.Tests.Features.Shopping.Shopper;

namespace Game.Tests.Features.Shopping;

/// <summary>Nothing is lost and nothing is minted.</summary>
public class PurchaseTests
{
    /// <summary>
    /// The values are coins, pearls, boosters and levels, in that order, and those left out are
    /// zero.
    /// </summary>
    static readonly Holdings Nothing = default, StarterGoods = new(1000, 3000, 15);

    /// <summary>Each leads up to the last act of a purchase, and says what the purchase changes.</summary>
    static readonly Dictionary<string, (Action<HeadlessGame> Begin, Holdings Change)> Purchases = new()
    {
        ["coins for pearls"] = (game => game.Pick(SackOfCoins).Click("PurchasePopup/Buy"), new(500, -60)),
        ["daily booster"] = (game => game.Pick(Staff).Click("PurchasePopup/Buy"), new(0, -12, 1)),
        ["gift"] = (game => game.Pick(Gift).Click("PurchasePopup/Buy"), new(100, 0)),
        ["advertisement"] = (game => game.Pick(CatchOfPearls).Click("PurchasePopup/Buy").CloseAdvertisement(), new(0, 20)),
        ["upgrade"] = (game => game.Visit("Barracks").Click("BarracksScreen/Upgrade").Run(1), new(-60, 0, 0, 1)),
        ["pearls for money"] = (game => Confirm(game.Pick(HandfulOfPearls)), new(0, 200)),
        ["starter pack"] = (game => Confirm(game.Pick(StarterPack)), StarterGoods),
    };

    /// <summary>
    /// Only the keys serve as theory data. The test looks up the steps and the expected change by
    /// name.
    /// </summary>
    public static TheoryData<string> Names => [.. Purchases.Keys];

    [Theory]
    [MemberData(nameof(Names))]
    [Trait("Category", "Slow")]
    public void Killed_at_any_frame_the_player_has_either_the_price_or_the_goods(string name)
    {
        // Each pass starts a new game, leads it up to the last act, lets 0 to 6 frames go by and
        // restarts it.
        var (begin, change) = Purchases[name];
        // For these two, the preparation ends after the platform has taken the money, so the goods
        // are owed even when no frame follows.
        var wasGranted = name is "pearls for money" or "starter pack";
        for (var frames = 0; frames <= 6; frames++)
        {
            using var game = Start();
            var before = game.Holdings;
            begin(game);
            // Read after the preparation, so an offer that was used up before the final frames
            // would not count as taken and the comparison below would fail.
            var offersBefore = TakenOffers(game.Profile);
            game.Frames(frames).Restart().UntilMainScreen().Run(1);

            // Money is gone with the confirmation, and what an earlier kill let the player keep a later one must too.
            var changed = game.Holdings - before;
            // Until a pass has granted the goods, both outcomes are allowed. If a kill after 3
            // frames left the goods, the passes with 4, 5 and 6 frames accept nothing but the full
            // change.
            Assert.Contains(changed, wasGranted ? (Holdings[])[change] : [Nothing, change]);
            wasGranted = changed == change;
            // An offer must be marked as taken exactly when its goods were kept. Purchases without
            // an offer must leave the count as it was.
            Assert.Equal(wasGranted && name is ("daily booster" or "gift" or "advertisement"), TakenOffers(game.Profile) > offersBefore);
            // A second restart must not grant the same payment again.
            if (name is "pearls for money") Assert.Equal(change, game.Restart().UntilMainScreen().Run(1).Holdings - before);
        }
        // Without this, a purchase that never went through would pass each round as "nothing
        // changed".
        Assert.True(wasGranted);
    }

    [Theory]
    [InlineData(SackOfCoins, "PurchasePopup/Buy", 500, -60, 0)]
    [InlineData(Gift, "PurchasePopup/Buy", 100, 0, 0)]
    [InlineData(null, "BarracksScreen/Upgrade", -60, 0, 1)]
    public void Clicks_in_every_frame_buy_once(string? item, string button, int coins, int pearls, int levels)
    {
        // Eight sacks at 60 pearls cost 480, so 500 pearls would pay for a purchase with each
        // click. A shortage cannot hide a repeated one.
        using var game = Start(Profile(pearls: 500));
        var before = game.Holdings;
        _ = item == null ? game.Visit("Barracks") : game.Pick(item);
        // One click per frame, for at most eight frames or until the button is gone.
        for (var i = 0; i < 8 && game.IsShown(button); i++) game.Click(button).Frames();
        Assert.Equal(new(coins, pearls, 0, levels), game.Run(2).Holdings - before);
    }

    [Fact]
    public void A_double_click_on_a_card_does_not_confirm_its_purchase()
    {
        using var game = Start().Visit("Store");
        var before = game.Holdings;
        // The second click reaches the popup's button two frames after the card was clicked and
        // must do nothing. The same click a second later buys.
        game.Click(Staff).Frames(2).Click("PurchasePopup/Buy").Run(1);
        Assert.Equal(before, game.Holdings);
        Assert.Equal(new(0, -12, 1), game.Click("PurchasePopup/Buy").Run(1).Holdings - before);
    }

    [Fact]
    public void A_pack_is_asked_for_once_by_a_double_click_and_can_be_bought_twice_in_a_row()
    {
        using var game = Start().Visit("Store").Tap("TopBar/Pearls").Frames();
        var before = game.Holdings;
        // The second click comes one frame after the first. If it had asked again, another panel
        // would be open after the payment.
        game.Click(HandfulOfPearls).Frames().Click(HandfulOfPearls).Pay();
        Assert.Null(game.Services.PurchasePanel);
        game.Click(HandfulOfPearls).Pay();
        Assert.Equal(new(0, 400), game.Holdings - before);
    }

    [Fact]
    public void A_payment_is_granted_although_another_item_is_selected_by_then()
    {
        using var game = Start().Visit("Store");
        var before = game.Holdings;
        // The bowl is asked for, then the sack is selected before the payment. The 650 pearls of
        // the bowl must arrive, and the popup of the sack must not claim to be sold.
        game.Click(BowlOfPearls).Frames().Click(SackOfCoins).Pay();
        Assert.Equal(new(0, 650), game.Holdings - before);
        Assert.False(game.IsShown("PurchasePopup/Claimed"));
    }

    [Fact]
    public void A_payment_that_no_item_takes_waits_for_a_store_that_sells_it()
    {
        using var game = Start();
        var before = game.Holdings;
        Confirm(game.Pick(HandfulOfPearls));
        // The same config object is switched off and on across both restarts, so the paid item is
        // first missing from the store and then back. The payment has to stay pending in between.
        var pack = RootConfig.Instance.storeMenuConfig.categories[2].groups[0].items[0];

        pack.enabled = false;
        Assert.Equal(before, game.Restart().UntilMainScreen().Run(1).Holdings);
        pack.enabled = true;
        Assert.Equal(new(0, 200), game.Restart().UntilMainScreen().Run(1).Holdings - before);
    }

    [Fact]
    public void The_starter_pack_gives_the_same_through_its_popup_and_is_then_gone_from_the_map()
    {
        using var game = Start();
        var before = game.Holdings;
        game.Tap("Promotion").Run(.4f).Tap("PurchasePopup/Buy").Pay().Run(1);
        Assert.Equal(StarterGoods, game.Holdings - before);
        Assert.Contains("+5", game.TextOn("PurchasePopup/Gifts"));
        Assert.False(game.IsShown("Promotion"));
        Assert.True(game.Tap("PurchasePopup/Close").Frames(2).Visit("Store").IsShown($"{StarterPack}/Claimed"));
    }

    [Fact]
    public void A_price_does_not_flash_up_again_once_it_is_paid()
    {
        using var game = Start().Tap("Promotion").Run(.4f).Tap("PurchasePopup/Buy");
        // The panel does not open in the frame of the tap, so the test waits for it before
        // confirming.
        game.Until(() => game.Services.PurchasePanel != null).Services.PurchasePanel!.Confirm();
        // In each of nine frames either the purchase overlay is shown or the buy button is hidden.
        // The overlay must also be gone by the end, or the first condition could hold for ever.
        for (var i = 0; i < 9; i++) Assert.True(game.Frames().IsShown("Purchase/Content") || !game.IsShown("PurchasePopup/Buy"));
        Assert.False(game.IsShown("Purchase/Content"));
    }

    [Fact]
    public void The_starter_pack_is_sold_once_and_a_payment_that_comes_twice_all_the_same_is_granted_twice()
    {
        using var game = Start();
        var before = game.Holdings;
        var pack = game.Pick(StarterPack).Pay().Contexts.ui.AllOf(UiMatcher.StoreMenuItem).First(static item => item.SellsStarterPack()).storeMenuCost.id;
        // Asks the shop directly, past the interface, and still no panel may open for a pack
        // already sold.
        game.Contexts.monetization.CreateEntity().AddRequestMonetizationStorePurchase(pack);
        Assert.Null(game.Run(1).Services.PurchasePanel);

        // Both calls carry the same transaction id and together add one pack. With the one paid
        // for above that makes two, or 2000 coins.
        foreach (var transaction in (string[])["deferred", "deferred"])
        {
            MonetizationProvider.onPurchase!(pack, transaction);
            game.Run(1);
        }
        Assert.Equal(new(2 * StarterGoods.Coins, 2 * StarterGoods.Pearls, 2 * StarterGoods.Boosters), game.Holdings - before);
    }

    [Fact]
    public void A_restore_is_no_new_purchase()
    {
        // The product type is changed before the game starts, since a restore brings back
        // non-consumable products.
        using var game = Start(prepare: _ => Array.ForEach(
            Assets.Current.Load<MonetizationConfig>(MonetizationProvider.ConfigName).storeProducts, product => product.type = ProductKind.NonConsumable));
        var before = game.Holdings;
        game.Pick(StarterPack).Pay();
        var purchased = game.Contexts.monetization.AllOf(MonetizationMatcher.MonetizationStoreProductPurchasedStateEvent);
        var restored = game.Contexts.monetization.AllOf(MonetizationMatcher.MonetizationStoreProductRestoredEvent);
        // Attached after the real payment, so that its event does not trip the check. From here
        // on, no frame may end with a purchased event.
        game.FrameEnded += () => Assert.True(purchased.IsEmpty);

        game.Contexts.monetization.CreateEntity().isRequestMonetizationStoreRestorePurchases = true;
        Assert.Equal(StarterGoods, game.Until(() => !restored.IsEmpty, 2).Run(1).Holdings - before);
    }

    [Theory]
    [InlineData(ServiceFaults.None)]
    [InlineData(ServiceFaults.Purchase)]
    public void A_cancelled_or_declined_payment_gives_nothing_and_only_a_declined_one_says_so(ServiceFaults faults)
    {
        using var game = Start();
        var before = game.Holdings;
        // The fault is set after the start. The first row cancels the panel, while the second
        // confirms it and lets the service decline.
        game.ServiceSettings.Faults = faults;
        game.Pick(HandfulOfPearls);
        if (faults == ServiceFaults.None) game.Services.PurchasePanel!.Cancel();
        else game.Services.PurchasePanel!.Confirm();

        game.Run(.6f);
        if (faults == ServiceFaults.None) Assert.False(game.IsShown("Toast"));
        else Assert.Equal("Purchase failed", game.TextOn("Toast"));
        Assert.Equal(before, game.Holdings);
        // With the fault lifted, the same item must be for sale again at once, and the earlier
        // failure message must be gone.
        game.ServiceSettings.Faults = ServiceFaults.None;
        Assert.Equal(new(0, 200), game.Tap(HandfulOfPearls).Pay().Holdings - before);
        Assert.False(game.IsShown("Toast"));
    }

    [Theory]
    [InlineData(ServiceFaults.None, "Advertisement/Notice", "Closed early: no reward")]
    [InlineData(ServiceFaults.AdvertisementShow, "Advertisement/Notice", "The advertisement failed")]
    [InlineData(ServiceFaults.AdvertisementLoad, "Toast", "Advertising is not ready")]
    public void An_advertisement_that_is_not_watched_gives_nothing_says_so_and_keeps_its_offer(ServiceFaults faults, string place, string message)
    {
        // The faults are set before the start, so that they are in force when an advertisement is
        // loaded.
        using var game = Start(prepare: game => game.ServiceSettings.Faults = faults);
        var before = game.Holdings;
        game.Pick(CatchOfPearls).Click("PurchasePopup/Buy");
        // Only the row without a fault has an advertisement to close, here before any of it was
        // watched.
        if (faults == ServiceFaults.None) game.CloseAdvertisement(after: 0);

        game.Run(1);
        Assert.Equal(message, game.TextOn(place));
        // The message may appear in one place only, and it has to vanish within the next three
        // seconds.
        Assert.False(game.IsShown("Toast") && game.IsShown("Advertisement/Notice"));
        Assert.Equal(before, game.Holdings);
        Assert.False(game.IsShown("PurchasePopup") || game.IsShown($"{CatchOfPearls}/Claimed"));
        Assert.False(game.Run(3).IsShown(place));
    }

    [Fact]
    public void An_advertisement_watched_to_its_end_pays_although_the_whole_window_is_closed()
    {
        using var game = Start();
        var before = game.Holdings;
        // Stops when the countdown is at zero with the panel still open, so the reward has to come
        // through PayOut and the restart instead of the close button.
        game.Pick(CatchOfPearls).Click("PurchasePopup/Buy").Until(() => game.Services.AdvertisementPanel is { SecondsLeft: 0 });
        OutsideServices.PayOut(game.Services, game.Loop);
        Assert.Equal(new(0, 20), game.Restart().UntilMainScreen().Run(1).Holdings - before);
    }

    [Fact]
    public void Only_the_items_own_spend_pays_for_it()
    {
        using var game = Start().Pick(SackOfCoins);
        var before = game.Holdings;
        // An income of pearls while the sack is selected is not its payment and must not release
        // the 500 coins.
        game.Contexts.meta.CreateEntity().AddRequestIncome("id_currency-pearls", 5);
        Assert.Equal(new(0, 5), game.Frames(4).Holdings - before);

        // Somebody else's spend comes first and empties the wallet.
        game.Contexts.meta.CreateEntity().AddRequestSpend("id_currency-pearls", 105);
        // The 5 pearls gained and the 105 spent leave 100 fewer than at first. The sack then finds
        // an empty wallet, so neither its price nor its coins may show in the difference.
        game.Click("PurchasePopup/Buy").Run(.6f);
        Assert.Equal(new(0, -100), game.Holdings - before);
        Assert.Equal("Purchase failed", game.TextOn("Toast"));
    }

    /// <summary>
    /// 12 pearls are exactly the price and 11 are one short. The last row has an empty wallet, but
    /// the first piece is free.
    /// </summary>
    [Theory]
    [InlineData(12, false, -12, 1)]
    [InlineData(11, false, 0, 0)]
    [InlineData(0, true, 0, 1)]
    public void The_popup_sells_only_what_the_wallet_covers_or_what_is_free(int pearls, bool isFree, int paid, int boosters)
    {
        using var game = Start(Profile(pearls: pearls),
            prepare: _ => RootConfig.Instance.storeMenuConfig.categories[1].groups[0].items[1].costData.firstIsFree = isFree);
        var before = game.Holdings;
        game.Pick(Staff).Tap("PurchasePopup/Buy").Frames(4);
        Assert.Equal(new(0, paid, boosters), game.Holdings - before);
        Assert.Equal(boosters > 0, game.IsShown("PurchasePopup/Claimed"));
    }

    [Fact]
    public void Upgrades_in_successive_frames_do_not_share_their_coins()
    {
        using var game = Start(Profile(coins: 100));
        var meta = game.Contexts.meta;
        meta.CreateEntity().AddRequestSetCurrentUnitMetaUpgrade("id_unit_player_swords", 0);
        game.Frames();

        // The income holds the first spend up for a frame.
        meta.CreateEntity().AddRequestIncome("id_currency-coins", 1);
        meta.CreateEntity().AddRequestSetCurrentUnitMetaUpgrade("id_unit_player_bows", 0);
        // 100 coins and the income of 1, less a single price of 60, leave 41. If the second
        // upgrade were checked against coins the first had already claimed, there would be two
        // levels.
        Assert.Equal((41, 1), (game.Frames(4).Holdings.Coins, game.Holdings.Levels));
    }

    [Theory]
    [InlineData("Buy", -20)]
    [InlineData("Watch", 0)]
    public void The_energy_menu_refills_once_and_closes(string button, int pearls)
    {
        var profile = Profile();
        profile.SetInt("Energy.Quantity", 1);
        using var game = Start(profile);
        var before = game.Holdings;
        game.Contexts.ui.CreateEntity().isRequestBattleEnergyPurchaseMenuShow = true;
        Assert.Contains("1 / 5", game.Run(.5f).TextOn("EnergyPopup"));

        // The second click comes a frame after the first, and the price must still be paid only
        // once.
        game.Click($"EnergyPopup/{button}").Frames().Click($"EnergyPopup/{button}");
        if (button == "Watch") game.CloseAdvertisement();
        Assert.Equal(new(0, pearls), game.Run(1).Holdings - before);
        // Read from the profile, so the refill from 1 to 5 must have been stored and not merely
        // shown.
        Assert.Equal(5, profile.GetInt("Energy.Quantity"));
        Assert.False(game.IsShown("EnergyPopup"));
    }

    [Fact]
    public void A_claimed_energy_menu_shows_its_mark_in_place_of_the_buttons_until_it_is_reopened()
    {
        using var game = Start(Profile());
        var ui = game.Contexts.ui;
        ui.CreateEntity().isRequestBattleEnergyPurchaseMenuShow = true;
        game.Run(.5f);
        var menu = ui.AllOf(UiMatcher.BattleEnergyPurchaseMenu).First!;
        // The state is set and the view's handler called by hand, because a real refill closes the
        // menu. Only the view's response is tested here.
        menu.isBattleEnergyPurchaseMenuClaimState = true;
        game.Find("EnergyPopup")!.GetComponent<UiStartGameEnergyPurchaseMenuView>()!.OnBattleEnergyPurchaseMenuClaimStateEvent(menu);
        Assert.True(game.Frames().IsShown("EnergyPopup/Claimed"));
        Assert.False(game.IsShown("EnergyPopup/Buy") || game.IsShown("EnergyPopup/Watch"));

        // Closing and asking for the menu again must bring the buttons back and remove the mark.
        game.Click("EnergyPopup/Close").Run(.5f);
        ui.CreateEntity().isRequestBattleEnergyPurchaseMenuShow = true;
        Assert.True(game.Run(.5f).IsShown("EnergyPopup/Buy"));
        Assert.False(game.IsShown("EnergyPopup/Claimed"));
    }

    /// <summary>Runs to the frame in which the platform takes the money.</summary>
    static void Confirm(HeadlessGame game)
    {
        // The panel must already be open. The wait ends as soon as it is gone, so callers can
        // count frames from the moment of payment.
        game.Services.PurchasePanel!.Confirm();
        game.Until(() => game.Services.PurchasePanel == null);
    }

    /// <summary>
    /// An offer counts as taken when its stored value is 0. One free item and the six items 110000
    /// to 110005 are looked at, so the result runs from 0 to 7. It is meant for comparing two
    /// moments of the same profile.
    /// </summary>
    static int TakenOffers(PreferenceStore profile) => (profile.GetInt("StoreMenu.OfferRefreshableFreeItem.110000") == 0 ? 1 : 0)
        + Enumerable.Range(110000, 6).Count(item => profile.GetInt($"StoreMenu.OfferRefreshableItem.{item}") == 0);
}
