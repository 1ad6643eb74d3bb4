/*
 * Checks the store as a player sees it: offers that expire or refresh, tabs tied to the scrolling
 * list, damaged save data and flying reward icons. Tests start a game through Shopper, often at a
 * chosen time, move game.Calendar.Now, run some frames and read labels, tabs or holdings. Daily
 * goods refresh at 03:00 and the starter pack ends at 03:00 on the seventh day after it began,
 * which is where the expected times come from.
 */
using System.Globalization;
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Data;
using Game.Runtime.Features.UIFeatures;
using static Game.Tests.Features.Shopping.Shopper;

namespace Game.Tests.Features.Shopping;

public class StoreTests
{
    const string DailyGroup = "[1-0]*", StarterGroup = "[0-0]*";

    [Fact]
    public void No_light_flashes_up_on_the_goods_as_the_store_opens()
    {
        using var game = Start().Tap("Navigation/Store");
        Assert.False(game.Find("Offer/Gleam")!.GetComponentInChildren<Graphic>()!.Enabled);
    }

    [Fact]
    public void The_gift_is_free_then_costs_an_advertisement_and_comes_back_at_three_in_the_open_store()
    {
        using var game = Start(now: new(2030, 6, 12, 23, 59, 0));
        Assert.True(game.IsShown("Navigation/Store/Badge"));
        game.Pick(Gift).Tap("PurchasePopup/Buy").Frames(3).Tap("PurchasePopup/Close").Frames(3);
        Assert.False(game.IsShown("Navigation/Store/Badge"));

        Assert.Contains("WATCH AD TO GET", game.Pick(Gift).TextOn("PurchasePopup"));
        game.Tap("PurchasePopup/Buy").CloseAdvertisement().Frames(4).Tap("PurchasePopup/Close").Frames(3);
        // 1000 coins at the start, plus 100 for the free gift and 100 for the one after the
        // advertisement.
        Assert.Equal(1200, game.Holdings.Coins);

        // Two seconds before the refresh. After a frame a little less than that is left, which the
        // timer cuts to 1s, and the 2.5 seconds run below carry the open store past 03:00.
        game.Calendar.Now = new(2030, 6, 13, 2, 59, 58);
        Assert.Equal("New in: 0m 1s", game.Frames().TextOn($"{DailyGroup}/Timer"));
        Assert.True(game.IsShown($"{Gift}/Claimed"));
        Assert.Contains("FREE", game.Run(2.5f).TextOn(Gift));
        Assert.Equal("New in: 23h 59m", game.TextOn($"{DailyGroup}/Timer"));
        Assert.True(game.IsShown("Navigation/Store/Badge"));
    }

    [Fact]
    public void A_limited_offer_leaves_with_its_tab_and_its_promotion_after_a_week()
    {
        using var game = Start(now: new(2030, 6, 10, 10, 0, 0)).Visit("Store");
        // From 10 June 10:00 to 17 June 03:00 is 6 days 17 hours, less the moments already played,
        // so 16 full hours show.
        Assert.Equal("Ends in: 6d 16h", game.TextOn($"{StarterGroup}/Timer"));

        game.Calendar.Now = new(2030, 6, 17, 3, 0, 0);
        game.Frames(3);
        Assert.False(game.IsShown(StarterPack) || game.IsShown("Tabs/[0]*"));
        Assert.Equal("Daily", game.ChosenTab);
        Assert.False(game.Visit("Isles").IsShown("Promotion"));
        Assert.False(game.Restart().UntilMainScreen().Run(1).IsShown("Promotion"));
    }

    [Fact]
    public void An_offer_that_ends_in_the_open_store_leaves_the_other_wares_in_view()
    {
        // Tab 1 scrolls past the starter pack, so its removal shortens the list above what the
        // player sees. The later tap on Staff needs the view to have moved along.
        using var game = Start(now: new(2030, 6, 10, 10, 0, 0)).Visit("Store").Tap("Tabs/[1]*").Run(.7f);
        game.Calendar.Now = new(2030, 6, 17, 3, 0, 0);
        Assert.True(game.Run(1).Tap(Staff).Run(.4f).IsShown("PurchasePopup"));
    }

    [Fact]
    public void The_store_opens_at_the_top_after_an_offer_has_ended()
    {
        // The list is left far down and the offer ends while another screen is open, so neither
        // the old scroll position nor the vanished tab may carry over.
        using var game = Start(now: new(2030, 6, 10, 10, 0, 0)).Visit("Store").Tap("Tabs/[2]*").Run(1).Visit("Isles");
        game.Calendar.Now = new(2030, 6, 17, 3, 0, 0);
        Assert.Equal(("Daily", 1), (game.Visit("Store").ChosenTab, game.List.VerticalNormalizedPosition));
    }

    [Fact]
    public void A_clock_set_back_brings_no_second_gift_and_does_not_stop_the_next()
    {
        using var game = Start(now: new(2099, 1, 1, 12, 0, 0)).Pick(Staff).Tap("PurchasePopup/Buy").Frames(4).Tap("PurchasePopup/Close");
        game.Calendar.Now = new(2030, 6, 12, 12, 0, 0);
        // The times are worked out anew from the earlier clock: 12:00 to 03:00 is 15 hours, and 12
        // June 12:00 to 19 June 03:00 is 6 days 15 hours, each less a moment. What was bought
        // under the 2099 clock still counts as claimed until the next refresh.
        Assert.Equal("New in: 14h 59m", game.Frames(3).TextOn($"{DailyGroup}/Timer"));
        Assert.Equal("Ends in: 6d 14h", game.TextOn($"{StarterGroup}/Timer"));
        Assert.True(game.IsShown($"{Staff}/Claimed"));

        game.Calendar.Now += TimeSpan.FromDays(1);
        Assert.False(game.Frames(3).IsShown($"{Staff}/Claimed"));
    }

    [Fact]
    public void A_start_with_an_unset_clock_does_not_end_the_starter_pack()
    {
        using var game = Start(now: new(2030, 6, 12, 12, 0, 0));
        // 1970 comes first, as on a device whose clock is not set yet, then the right year. The
        // second start shows that the first did not spoil what is saved.
        foreach (var year in (int[])[1970, 2030])
        {
            game.Calendar.Now = new(year, 6, 13, 12, 0, 0);
            Assert.True(game.Restart().UntilMainScreen().Frames(3).IsShown("Promotion"));
        }
    }

    [Fact]
    public void An_advertisement_watched_into_the_next_morning_leaves_the_new_gift_alone()
    {
        using var game = Start(now: new(2030, 6, 12, 23, 59, 0));
        // The first round takes the free gift, the second leaves an advertisement open.
        for (var i = 0; i < 2; i++) game.Pick(Gift).Tap("PurchasePopup/Buy").Frames(3).Tap("PurchasePopup/Close").Frames(3);
        game.Calendar.Now = new(2030, 6, 13, 2, 59, 59);
        // The second that runs here passes 03:00 before the panel closes. The reward is still
        // paid, 1000 + 2 * 100, but is not booked against the new day's free gift.
        Assert.Equal(1200, game.CloseAdvertisement(after: 1).Frames(4).Holdings.Coins);
        Assert.Contains("FREE", game.TextOn(Gift));
    }

    [Theory]
    [InlineData("")]
    [InlineData("31/31/2030 25:61")]
    [InlineData("-7")]
    public void Damaged_offer_keys_start_the_offers_anew(string damage)
    {
        var profile = Profile();
        // The numbers follow the position in the store: 1100 belongs to group [1-0] and 110000 to
        // its first item. They must match the keys the store reads, or the test damages nothing.
        foreach (var key in (string[])["OfferRefreshable.1100", "OfferLimited.1000", "OfferRefreshableItem.110000", "OfferRefreshableFreeItem.110000"])
            profile.SetString($"StoreMenu.{key}", damage);
        using var game = Start(profile).Visit("Store");
        Assert.Contains("FREE", game.TextOn(Gift));
        Assert.True(game.IsShown($"{StarterPack}/Buy"));
        Assert.Equal(new(2030, 6, 13, 3, 0, 0), DateTime.Parse(profile.GetString("StoreMenu.OfferRefreshable.1100"), CultureInfo.InvariantCulture));
    }

    [Fact]
    public void Tabs_and_list_follow_each_other_and_the_counters_lead_to_their_packs()
    {
        using var game = Start().Tap("TopBar/Coins").Run(.6f);
        Assert.Equal(("Treasury", 0), (game.ChosenTab, MathF.Round(game.List.VerticalNormalizedPosition, 3)));
        Assert.Equal(("Offers", 1), (game.Visit("Isles").Visit("Store").ChosenTab, game.List.VerticalNormalizedPosition));

        // A tab takes over from a list that is still coasting.
        game.Play("drag 195 600 195 300 0.1");
        Assert.Equal("Daily", game.ChosenTab);
        game.Tap("Tabs/[0]*").Run(1);
        Assert.Equal(("Offers", 1), (game.ChosenTab, game.List.VerticalNormalizedPosition));
        Assert.False(game.IsShown("PurchasePopup"));

        Assert.Equal("Treasury", game.Play("scroll -30 195 400").Run(1).ChosenTab);

        // All pearls fit below their category's headline, to which its tab leads.
        var headline = game.Tap("Tabs/[0]*").Run(1).Tap("Tabs/[2]*").Run(1).List.VerticalNormalizedPosition;
        Assert.Equal(headline, game.Tap("Tabs/[0]*").Run(1).Tap("TopBar/Pearls").Run(.6f).List.VerticalNormalizedPosition, .001f);
    }

    [Fact]
    public void In_a_wide_window_the_store_ends_where_its_last_tab_leads()
    {
        using var game = Start(prepare: _ => Screen.Width = 1500).Visit("Store");
        // Read while the list is at the top, where the first headline sits at the height to which
        // a tab should bring its own.
        var headline = HeadlineY(0);
        game.Tap("Tabs/[2]*").Run(1);
        Assert.Equal(headline, HeadlineY(2), .5f);
        // The list is at its very end, so the room below the last category is just enough to lift
        // its headline that far.
        Assert.Equal(0, game.List.VerticalNormalizedPosition, .001f);

        float HeadlineY(int category) => game.List.Content!.GetChild(category).Position.Y;
    }

    [Theory]
    [InlineData("tap TopBar/Coins", "Treasury")]
    [InlineData("scroll -30 195 400", "Treasury")]
    [InlineData("drag 195 200 195 750 0.1", "Offers")]
    [InlineData("tap Navigation/Isles\ntap Navigation/Store", "Offers")]
    public void Whatever_the_player_does_during_a_glide_wins_over_it(string script, string tab)
    {
        using var game = Start().Visit("Store");
        // Replaces the coarse .1 frames of Start by the pilot's own, so that the script falls
        // within the glide that the tab tap begins.
        game.FrameTime = Pilot.FrameTime;
        game.Tap("Tabs/[1]*").Play(script).Run(1.5f);
        Assert.Equal((tab, tab == "Offers" ? 1 : 0), (game.ChosenTab, MathF.Round(game.List.VerticalNormalizedPosition, 2)));
    }

    /// <summary>
    /// Without the gift five daily goods remain, in two rows, and the three coin packs fill one, so
    /// the expected height is 124 + 382 + 198 + 8 = 712.
    /// </summary>
    [Fact]
    public void The_list_closes_up_around_what_is_switched_off_or_not_on_sale()
    {
        using var game = Start(prepare: game =>
        {
            game.ServiceSettings.Faults = ServiceFaults.StoreStart;
            var categories = RootConfig.Instance.storeMenuConfig.categories;
            categories[0].enabled = categories[1].groups[0].items[0].enabled = false;
        }).Visit("Store");

        Assert.Equal("Daily", game.ChosenTab);
        Assert.StartsWith("Freeze\nStaff", game.TextOn("[0-0-0]*"));
        // The save key follows the shown position too: 100000 here, where the full store has
        // 110000 for the first daily item.
        Assert.Equal(1, game.Profile.GetInt("StoreMenu.OfferRefreshableItem.100000"));
        // With the starter category switched off, Treasury is category 1, and this is its pearl
        // group, which is not on sale while the store service fails.
        Assert.False(game.IsShown("[1-0]*"));

        // Two categories and two groups with their headers, two rows and one row of cards, and the room below.
        Assert.Equal(4 * 31 + (2 * 184 + 6 + 8) + (184 + 6 + 8) + 8, game.List.Content!.Height);
    }

    [Fact]
    public void An_info_button_works_again_after_its_popup_was_closed()
    {
        using var game = Start().Visit("Store");
        var info = RootConfig.Instance.storeMenuConfig.categories[1].groups[0].offerData.info;
        for (var i = 0; i < 2; i++)
        {
            Assert.Contains(info, game.Tap($"{DailyGroup}/Info").Run(.4f).TextOn("StoreInfo"));
            Assert.False(game.Tap("StoreInfo/Close").Frames(2).IsShown("StoreInfo"));
        }
    }

    /// <summary>
    /// The icon count grows from MinIcons to MaxIcons with the amount: 250 of 500 coins gives 5 +
    /// 19 / 2, cut to 14, and 2400 stops at 24. The amount is split in whole numbers and one icon
    /// also takes the rest: 250 / 14 is 17, 13 * 17 is 221, which leaves 29.
    /// </summary>
    [Theory]
    [InlineData(ConsumableReceiveAnimationType.Coin, 250, 14, 29)]
    [InlineData(ConsumableReceiveAnimationType.Coin, 3, 5, 3)]
    [InlineData(ConsumableReceiveAnimationType.Coin, 2400, 24, 100)]
    [InlineData(ConsumableReceiveAnimationType.Boosters, 1, 1, 1)]
    [InlineData(ConsumableReceiveAnimationType.Boosters, -1, 0, 0)]
    public void Flying_icons_hand_over_the_whole_amount_unless_they_are_stopped(ConsumableReceiveAnimationType type, int amount, int icons, int largestShare)
    {
        using var game = Start(prepare: _ =>
        {
            foreach (var flight in RootConfig.Instance.uiConfig.ConsumableReceiveAnimation)
                (flight.LargestSum, flight.MinIcons, flight.MaxIcons) = flight.Type == ConsumableReceiveAnimationType.Coin ? (500, 5, 24) : (4, 0, 5);
        });
        var shares = new List<int>();
        var target = game.Find("FlyIn")!.Transform;
        var stopped = UIFeaturesTool.GetCurrencyReceiveAnimation(type, null, amount, target, null, shares.Add);
        game.Frames(3);
        // Both flights report to the same list, so a single share from the stopped one would spoil
        // the counts below.
        stopped.Kill();
        UIFeaturesTool.GetCurrencyReceiveAnimation(type, null, amount, target, null, shares.Add);
        game.Run(1.6f);

        Assert.Equal((icons, Math.Max(amount, 0), largestShare), (shares.Count, shares.Sum(), shares.DefaultIfEmpty().Max()));
        // The stopped flight may leave no icons of its own behind, or there would be more children
        // than one flight needs.
        Assert.Equal(icons, game.Find("FlyIn")!.Transform.ChildCount);
        Assert.False(game.IsShown("CurrencyReceiveAnimationIcon"));
    }
}
