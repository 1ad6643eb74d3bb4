/*
 * Checks the perk offers at two levels. The generator tests call PerkGenerator alone with tiny
 * configurations and a seeded random source, and look at rarities, locks, rerolls and the text on
 * a card. The panel tests play a headless game, open the offer with Offer, tap its buttons and
 * watch the wallet, the modifiers taken and the game's time scale, which is 0 while the offer is
 * open. HastyPlayer supplies clicks that follow each other at once and the handling of
 * advertisements.
 */
using System.Numerics;
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Core;
using Game.Runtime.Features.GameFeatures.PerkFeature;

namespace Game.Tests.Features.Modifiers;

public sealed class PerkGeneratorTests
{
    static readonly HashSet<string> NothingUnlocked = [];

    /// <summary>
    /// Keeps state between calls: what the rerolls have shown and how many are left. The order of
    /// the calls in a test therefore matters.
    /// </summary>
    readonly PerkGenerator generator = new();

    /// <summary>
    /// Runs before each test, so the draws, and with them the counts below, are the same in every
    /// run.
    /// </summary>
    public PerkGeneratorTests() => RandomSource.Shared.Seed(1);

    [Fact]
    public void Each_card_draws_its_rarity_by_its_own_weights_and_no_modifier_comes_twice()
    {
        // The three numbers are the weights of a rarity for the first, second and third card.
        // Common against rare is 3 to 1 for the first card, so about 1500 of 2000 are common, and
        // 1 to 3 for the second, so about 500. Only premium has weight for the third. All sections
        // hold the same ids, so a repeated modifier would be easy to draw.
        var config = new PerkConfig
        {
            common = Section("common", 3, 1, 0, "a b c"),
            rare = Section("rare", 1, 3, 0, "a b c"),
            premium = Section("premium", 0, 0, 1, "a b c"),
        };
        var offers = Enumerable.Range(0, 2000).Select(_ => generator.GetRandomPerks(config, NothingUnlocked)).ToArray();

        Assert.All(offers, offer => Assert.Equal(["a", "b", "c"], offer.Select(card => card.modifierId).Order()));
        // The margin of 80 is about four standard deviations, since the square root of 2000 × .75
        // × .25 is about 19.
        Assert.InRange(offers.Count(offer => offer[0].rarity == "common"), 1420, 1580);
        Assert.InRange(offers.Count(offer => offer[1].rarity == "common"), 420, 580);
        Assert.All(offers, offer => Assert.Equal("premium", offer[2].rarity));
    }

    [Fact]
    public void A_locked_perk_leaves_its_slot_out_and_the_later_cards_move_up()
    {
        // The first card can only be the common "a" and the third only the rare "b". No rarity has
        // any weight for the second, so it yields no card. With "a" locked, "b" is left alone and
        // stands first.
        var config = new PerkConfig { common = Section("", 1, 0, 0, "a"), rare = Section("", 0, 0, 1, "b"), premium = Section("", 0, 0, 0, "c") };
        config.common.perks[0].UnclockId = "mages";
        Assert.Equal(["b"], generator.GetRandomPerks(config, NothingUnlocked).Select(card => card.modifierId));
        Assert.Equal(["a", "b"], generator.GetRandomPerks(config, new HashSet<string> { "mages" }).Select(card => card.modifierId));
    }

    [Fact]
    public void Rerolls_do_not_repeat_each_other_until_too_few_perks_are_left()
    {
        // Seven perks are enough for two rerolls of three different cards, but not for a third.
        // The rerolls are compared with each other and not with the first offer, as 3 + 6 cards
        // would need nine perks.
        var config = new PerkConfig { RerollCount = 2, common = Section("", 1, 1, 1, "a b c d e f g"), rare = new(), premium = new() };
        generator.GetRandomPerks(config, NothingUnlocked);
        PerkCardData[] shown = [.. generator.RerollPerks(config, NothingUnlocked), .. generator.RerollPerks(config, NothingUnlocked)];
        Assert.Equal((6, 0), (shown.DistinctBy(card => card.modifierId).Count(), generator.GetRemainingRerolls()));
        // After six cards only one unseen perk is left, so the next call starts over: it still
        // gives three cards, and the number of remaining rerolls is back at 2.
        Assert.Equal((3, 2), (generator.RerollPerks(config, NothingUnlocked).Count, generator.GetRemainingRerolls()));
    }

    /// <summary>
    /// Halves go to the even neighbour, so 12.5 becomes 12 and 13.5 becomes 14. A value that is
    /// missing for the second label is shown as 0.
    /// </summary>
    [Theory]
    [InlineData(new[] { 12.5f, 13.5f }, "+12% and +14%")]
    [InlineData(new[] { 7f }, "+7% and +0%")]
    public void A_card_shows_whole_numbers(float[] values, string expected) => Assert.Equal(expected,
        PerkGenerator.GenerateTooltip(new() { description = "%label% and %label2%", labelPrefix = "+", labelSuffix = "%" }, values));

    /// <summary>
    /// Builds a section from ids separated by spaces. Each perk gets an id and nothing else, so it
    /// is unlocked unless a test sets its lock.
    /// </summary>
    static PerkRaritySection Section(string name, float first, float second, float third, string ids) => new()
    {
        rarityName = name,
        slot1Chance = first,
        slot2Chance = second,
        slot3Chance = third,
        perks = [.. ids.Split(' ').Select(id => new PerkData { modifier = new() { definition = new() { id = id } } })],
    };
}

public sealed class PerkPanelTests : IDisposable
{
    const int Legacy = 3;

    readonly HeadlessGame game = new(Profiles.AfterStages(1).WithWallet(0, 100));

    /// <summary>
    /// The small campaign goes into the shared configuration after the game object exists, as field
    /// initializers run first, but before the game is driven to its main screen.
    /// </summary>
    public PerkPanelTests()
    {
        SmallCampaign.PutInto(RootConfig.Instance, 2);
        game.UntilMainScreen();
    }

    static int Price => RootConfig.Instance.perkConfig.rerollPrice.value;

    /// <summary>
    /// Read from the stored profile and not from the screen, so the tests see what was really
    /// charged.
    /// </summary>
    int Pearls => game.Profile.GetInt("Wallet.id_currency-pearls", 0);

    /// <summary>The first island has no modifiers of its own.</summary>
    int PerksTaken => game.Contexts.game.AllOf(GameMatcher.Modifier).count;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The first stage with perks is set to stage 2 of island 0. On Normal, 100001 comes too early,
    /// while 100002 and the next island's 100100 are late enough. Difficulties 1 and 2 get no offer
    /// even there, and Legacy gets one already on 100000.
    /// </summary>
    [Theory]
    [InlineData("100001", 0, false)]
    [InlineData("100002", 0, true)]
    [InlineData("100100", 0, true)]
    [InlineData("100002", 1, false)]
    [InlineData("100002", 2, false)]
    [InlineData("100000", Legacy, true)]
    public void Perks_are_offered_on_Legacy_and_on_Normal_from_their_first_stage_on(string stage, int difficulty, bool isOffered)
    {
        var config = RootConfig.Instance.perkConfig;
        (config.ProvinceId, config.IslandId, config.IslandStageId) = (0, 0, 2);
        game.StartStage(stage, difficulty).Run(1);
        // An open offer must stop the battle, and without an offer the time has to run at its
        // normal speed.
        Assert.Equal((isOffered, isOffered ? 0 : 1), (game.IsShown("Perks"), Time.timeScaleGame));
    }

    [Fact]
    public void The_battle_waits_for_one_pick_and_a_second_tap_takes_nothing_more()
    {
        // A full minute without a pick must bring no active enemy onto the field.
        Offer().Run(60);
        Assert.Empty(game.Contexts.game.AllOf(GameMatcher.UnitEnemy, GameMatcher.ActiveState));
        // The id of the second card is noted before the tap, since the panel closes after the
        // pick.
        var wanted = game.Contexts.ui.AllOf(UiMatcher.PerkCardData).GetEntities()[1].perkCardData.id;
        var requested = new List<string>();
        var requests = game.Contexts.game.AllOf(GameMatcher.RequestCreateModifier);
        // Requests are consumed by the game, so those present at the end of each frame are
        // collected. A second pick would add a second entry.
        game.FrameEnded += () => requested.AddRange(requests.Select(request => request.requestCreateModifier.id));

        game.TapHastily("Perk2", "Perk1", "RenewByPearls").Run(1);
        Assert.Equal([wanted], requested);
        // The later taps reach the battlefield, where one may select a squad and slow the time.
        Assert.Equal((false, true, 100), (game.IsShown("Perks"), Time.timeScaleGame > 0, Pearls));
    }

    [Fact]
    public void A_paid_reroll_is_charged_once_and_hasty_taps_do_not_pick_an_unread_card()
    {
        Offer().Play("expect Perks RENEW (1 LEFT)");
        // The second tap on the button and the taps on the first card come before a player could
        // have read the new cards. They must neither charge again nor take a perk.
        game.TapHastily("RenewByPearls", "RenewByPearls", "Perk1", "Perk1", "RenewByPearls").Run(1);
        Assert.Equal((100 - Price, 0, 0f), (Pearls, PerksTaken, Time.timeScaleGame));
        game.Play("absent RenewByPearls").Run(3);
    }

    [Fact]
    public void A_second_click_where_an_advertisement_was_closed_early_does_not_pay()
    {
        // The place is worked out once, so both taps land on exactly the same point even if the
        // buttons have moved meanwhile.
        var place = SceneFinder.PlaceOf(Offer().Find("RenewByFilm")!)!.Value + new Vector2(45, 0);
        game.Tap(place).CloseAdvertisement(watch: false).Tap(place).Run(.5f);
        Assert.Equal((100, true), (Pearls, game.IsShown("RenewByPearls")));
    }

    [Fact]
    public void A_reroll_does_not_flash_the_battle()
    {
        var panel = Offer().Find("Perks")!.GetComponent<CanvasGroup>()!;
        var least = panel.Alpha;
        // Attached only after the panel has fully appeared, so its own fading in does not count.
        // The charge is asserted together with the alpha, because without a reroll a steady alpha
        // would prove nothing.
        game.FrameEnded += () => least = MathF.Min(least, panel.Alpha);
        game.Tap("RenewByPearls").Run(1);
        Assert.Equal((100 - Price, 1f), (Pearls, least));
    }

    [Fact]
    public void A_double_click_pays_for_one_reroll_although_more_are_left()
    {
        // Two rerolls are allowed here, so the limit cannot be what stops the second click. The
        // third tap, .15 seconds later, is still ignored, and one a second later is charged as
        // usual.
        RootConfig.Instance.perkConfig.RerollCount = 2;
        Offer().TapHastily("RenewByPearls", "RenewByPearls").Run(.15f).TapHastily("RenewByPearls").Run(1);
        Assert.Equal(100 - Price, Pearls);
        game.Tap("RenewByPearls").Run(1);
        Assert.Equal(100 - 2 * Price, Pearls);
    }

    [Fact]
    public void Refusals_leave_the_offer_and_its_buttons_alive()
    {
        // Empties the wallet, so the first refusal is about the price.
        game.Contexts.meta.CreateEntity().AddRequestSpend("id_currency-pearls", 100);
        Offer().Tap("RenewByPearls").Run(.5f);
        Assert.Same(Pictures.Get("button-off"), game.Find("RenewByPearls")!.GetComponent<Image>()!.Sprite);
        // The advertisement now fails when it should be shown. The fault is lifted before the next
        // try, and the film buttons have to come back by themselves.
        game.ServiceSettings.Faults = ServiceFaults.AdvertisementShow;
        game.Tap("TakeAll").Run(.2f);
        game.ServiceSettings.Faults = ServiceFaults.None;
        // Closing the advertisement early is the third refusal. After all three, no perk is taken
        // and the battle still waits.
        game.Play("absent RenewByFilm").Until("TakeAll").Tap("TakeAll").CloseAdvertisement(watch: false);
        Assert.Equal((0, 0f), (PerksTaken, Time.timeScaleGame));

        // The label shows that the refusals used up no reroll. A watched film then uses the last
        // one, after which neither way to renew remains, while TakeAll still gives all three
        // perks.
        game.Play("until TakeAll \n expect Perks RENEW (1 LEFT) \n tap RenewByFilm").CloseAdvertisement(watch: true);
        game.Play("absent RenewByPearls").Run(3);
        game.Tap("TakeAll").CloseAdvertisement(watch: true).Run(1);
        Assert.Equal((3, false, 1f), (PerksTaken, game.IsShown("Perks"), Time.timeScaleGame));
    }

    [Fact]
    public void No_button_flashes_up_after_an_advertisement_that_has_used_up_its_film()
    {
        Offer().Tap("RenewByFilm").Until("Advertisement/Content");
        // Checked at the end of every frame from here on: the button may be visible only under the
        // advertisement that covers it.
        game.FrameEnded += () => Assert.True(game.IsShown("Advertisement/Content") || !game.IsShown("TakeAll"));
        Assert.False(game.CloseAdvertisement(watch: true).Run(.1f).IsShown("Advertisement/Content"));
    }

    [Fact]
    public void Leaving_the_battle_takes_the_offer_away_and_the_next_battle_runs()
    {
        // The offer is left open on purpose. The same stage on its default difficulty has no
        // offer, so stopped time could only be a leftover.
        Offer().StartStage("100000").Run(1);
        Assert.Equal((false, 1f), (game.IsShown("Perks"), Time.timeScaleGame));
    }

    [Fact]
    public void The_modifier_popup_lists_the_selected_difficulty_and_closes()
    {
        // Two selections in a row, so the popup has to follow the latest one and not the first.
        Select(2);
        Select(0);
        game.Contexts.ui.CreateEntity().isRequestModifierDescriptionPopupShow = true;
        game.Run(.5f).Play("expect Modifiers +45% health for enemy swords");
        Assert.False(SceneFinder.Says(game.Find("Modifiers")!, "mana"));
        game.Play("tap Modifiers/Close \n gone Modifiers");

        void Select(int difficulty)
        {
            game.Contexts.meta.AllOf(MetaMatcher.IslandStageDifficulty, MetaMatcher.IslandStageMetaId)
                .First(entity => entity.islandStageMetaId.value == 100100 && entity.id.value == difficulty).isRequestSelfSelect = true;
            game.Frames(2);
        }
    }

    /// <summary>
    /// Legacy offers perks even on the first stage, which makes this the shortest way to the panel.
    /// The extra time lets it finish appearing, as taps on a fresh panel may be ignored.
    /// </summary>
    HeadlessGame Offer() => game.StartStage("100000", Legacy).Until("TakeAll").Run(1.5f);
}

static class HastyPlayer
{
    /// <summary>Clicks where the objects stand now, one after another and as fast as clicks can follow.</summary>
    public static HeadlessGame TapHastily(this HeadlessGame game, params string[] names)
    {
        // All places are found before the first click, so later clicks go where the buttons stood
        // and not where a changed panel has put them. A name that is not shown throws before
        // anything has been tapped.
        Vector2[] places = [.. names.Select(name => SceneFinder.PlaceOf(game.Find(name) ?? throw new PlaytestException($"{name} is not shown"))!.Value)];
        foreach (var place in places) game.Tap(place);
        return game;
    }

    /// <param name="watch">To its end; otherwise it is closed as early as it allows.</param>
    public static HeadlessGame CloseAdvertisement(this HeadlessGame game, bool watch) =>
        game.Until("Advertisement/Close").Run(watch ? game.ServiceSettings.RewardedSeconds : .5f)
            .Play("tap Advertisement/Close \n gone Advertisement/Close 1 \n wait 0.5");
}
