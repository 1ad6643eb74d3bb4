/*
 * Checks the barracks screen against the levels stored in a profile, and its promises against the
 * units that later fight. BuyLevel reads the promised health and damage before it buys, and
 * AssertKept compares them with a hero and its regulars in a Scenario battle. The order matters,
 * because after the purchase the screen already speaks of the level that follows. Stars and Medals
 * turn rows of icons into short strings. Some tests alter the shared RootConfig.Instance through
 * the prepare callback of Start.
 */
using Game.Runtime.Configs;
using static Game.Tests.Features.Shopping.Shopper;

namespace Game.Tests.Features.Shopping;

public class BarracksTests
{
    const string Upgrade = "BarracksScreen/Upgrade";

    /// <summary>
    /// In the order of the slots in the profile's UnitMetaUpgrade keys: swords 0, bows 1, spears 2,
    /// mages 3.
    /// </summary>
    static readonly string[] Kinds = ["swords", "bows", "spears", "mages"];

    /// <summary>
    /// Health and Damage are sums of the present value and the increase shown beside it.
    /// </summary>
    record struct Promise(string Kind, int Health, int Damage);

    /// <summary>
    /// The level shown is one above the number bought. With 2 bought, the next purchase fills the
    /// second star, hence the plus sign in its place; with 3 bought it is filled, and the next
    /// level adds no health, which shows as +0.
    /// </summary>
    [Theory]
    [InlineData(0, "Lv.1", "30 +3", "*----", "O----", "Upgrade 60")]
    [InlineData(2, "Lv.3", "33 +3", "*+---", "O+---", "Upgrade 180")]
    [InlineData(3, "Lv.4", "36 +0", "**---", "OO---", "Upgrade 240")]
    [InlineData(12, "Lv.13", "48", "*****", "OOOOO", "Fully upgraded")]
    public void The_screen_shows_the_level_bought_and_what_the_next_brings(int bought, string level, string health, string stars, string medals, string action)
    {
        using var game = Start(WithSwords(bought)).Visit("Barracks");
        Assert.Equal(level, game.TextOn("BarracksScreen/Level"));
        Assert.Equal($"Health {health}", game.TextOn("BarracksScreen/Health"));
        Assert.Equal((stars, medals), (Stars(game), Medals(game)));
        // With all levels bought the button is hidden and the message takes its place, so the text
        // is read from whichever is there.
        Assert.Equal(action, game.TextOn(game.IsShown(Upgrade) ? Upgrade : "BarracksScreen/Message"));

        // Nothing of it stays on another squad.
        Assert.Equal(("*----", "O----"), (Stars(game.Tap("BarracksScreen/bows")), Medals(game)));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_level_arrives_when_the_celebration_ends_and_is_what_was_promised(bool isCelebrated)
    {
        // 180 coins are exactly the price of the third level, so a second purchase has to fail.
        using var game = Start(WithSwords(2).WithWallet(180, 0),
            prepare: _ => RootConfig.Instance.unitsBundleConfig.UnitMetaUpgradeConfig.upgradeEffectEnabled = isCelebrated).Visit("Barracks");
        game.Tap(Upgrade).Run(.5f);
        // With a celebration the coins are still in the wallet after half a second, and the
        // navigation does not leave the screen. Without one they are already spent.
        Assert.Equal(isCelebrated ? 180 : 0, game.Holdings.Coins);
        if (isCelebrated) Assert.True(game.Tap("Navigation/Isles").IsShown("BarracksScreen"));

        game.Run(1);
        Assert.Equal(("Health 36 +0", "**---", 0), (game.TextOn("BarracksScreen/Health"), Stars(game), game.Holdings.Coins));
        Assert.Equal("not enough funds", game.Tap(Upgrade).Run(.6f).TextOn("Toast"));
        Assert.Equal(3, game.Run(1).Holdings.Levels);
    }

    [Theory]
    [InlineData("swords", 0)]
    [InlineData("bows", 1)]
    [InlineData("spears", 2)]
    [InlineData("mages", 3)]
    public void What_the_screen_promises_is_what_the_squad_has_in_the_next_battle(string kind, int slot)
    {
        var profile = Profiles.With("mages").WithWallet(1000, 0);
        // The stored number is one less than the levels bought, so 5 means six, and the seventh is
        // bought below.
        profile.SetInt($"UnitMetaUpgrade-{slot}", 5);
        using var battle = new Scenario(profile);
        var promise = BuyLevel(battle.Game.UntilMainScreen().Visit("Barracks"), kind);
        AssertKept(battle, battle.Start().Squad(kind), promise);
    }

    [Fact]
    public void The_squads_that_a_stage_begins_with_have_their_levels_too()
    {
        using var battle = new Scenario(WithSwords(5));
        var promise = BuyLevel(battle.Game.UntilMainScreen().Visit("Barracks"), "swords");
        // No squad is called up here: the hero is looked up among those already on the field four
        // seconds into the stage.
        battle.Game.StartStage("100001").Run(4);
        AssertKept(battle, battle.Heroes.First(hero => hero.isUnitSwordsman), promise);
    }

    [Fact]
    [Trait("Category", "Slow")]
    public void Every_level_of_every_kind_keeps_its_promise_in_a_battle_and_after_a_restart()
    {
        using var battle = new Scenario(Profiles.With("mages").WithWallet(100_000, 0));
        var game = battle.Game.UntilMainScreen();
        // Each round buys one level of each kind, then fights. The loop watches the button of one
        // squad only, so the sum at the end is what proves that no kind stopped short.
        while (game.Visit("Barracks").IsShown(Upgrade))
        {
            // ToArray makes the purchases happen here. A lazy query would put them off until the
            // loop over the promises, when the battle has already begun.
            var promises = Kinds.Select(kind => BuyLevel(game, kind)).ToArray();
            // Restarts after every second round: 4 levels give 1, which is odd, and 8 give 2.
            // Levels are thus tested both fresh from the purchase and reloaded from the profile.
            if (game.Holdings.Levels / Kinds.Length % 2 == 0) game.Restart().UntilMainScreen();
            battle.Start();
            foreach (var promise in promises) AssertKept(battle, battle.Squad(promise.Kind), promise);
            game.Tap("Pause").Run(.5f).Tap("Paused/Exit").UntilMainScreen().Run(1);
        }
        var levels = RootConfig.Instance.unitsBundleConfig.UnitMetaUpgradeConfig;
        Assert.Equal(levels.swords.Length + levels.bows.Length + levels.spears.Length + levels.mages.Length, game.Holdings.Levels);
    }

    [Fact]
    public void Stats_and_abilities_open_one_at_a_time_and_close_with_the_squad_or_the_screen()
    {
        using var game = Start(WithSwords(3)).Visit("Barracks").Tap("BarracksScreen/Ability0");

        // The second star has made promotions one mana cheaper, once.
        var tiers = RootConfig.Instance.unitsBundleConfig.UnitPlayerSwordsConfig;
        Assert.Equal($"Promotion {tiers.level2.cost - 1} / {tiers.level3.cost - 1}", game.TextOn("Stats/Promotion"));
        Assert.Equal("Damage / sec 6.9", game.TextOn("Stats/Damage *"));

        Assert.StartsWith("Light boots", game.Tap("BarracksScreen/Ability2").TextOn("BarracksScreen/Description"));
        Assert.False(game.IsShown("BarracksScreen/Stats"));
        // The closers are the same ability again, the description itself, another squad, and
        // leaving the screen. The second assertion opens the description again, so that the next
        // closer has something to close.
        foreach (var closer in (string[])["BarracksScreen/Ability2", "BarracksScreen/Description", "BarracksScreen/bows", "Navigation/Isles"])
        {
            Assert.False(game.Tap(closer).Visit("Barracks").IsShown("BarracksScreen/Description"), closer);
            Assert.True(game.Tap("BarracksScreen/Ability2").IsShown("BarracksScreen/Description"));
        }
    }

    [Fact]
    public void A_squad_has_one_name_on_the_whole_screen()
    {
        using var game = Start(Profiles.With("mages")).Visit("Barracks");
        Assert.All(Kinds, kind =>
        {
            var name = game.Tap($"BarracksScreen/{kind}").TextOn("BarracksScreen/Header").Split(' ')[0];
            Assert.StartsWith($"Stats: {name} ", game.Tap("BarracksScreen/Ability0").TextOn("BarracksScreen/Stats"));
            // A second tap closes the stats, so the next kind's tap opens them.
            game.Tap("BarracksScreen/Ability0");
        });
    }

    [Fact]
    public void A_squad_that_unlocks_while_it_is_selected_looks_unlocked_and_gets_its_badge()
    {
        using var game = Start(prepare: _ => RootConfig.Instance.userContentConfig.unitUpgradeMenuMages.province = 1)
            .Visit("Barracks").Tap("BarracksScreen/mages");
        Assert.StartsWith("Unlocks on island", game.TextOn("BarracksScreen/Message"));
        // A locked squad lacks even the first star and medal, which an unlocked one has before any
        // purchase.
        Assert.Equal(("-----", "-----"), (Stars(game), Medals(game)));

        var meta = game.Contexts.meta;
        // Index 3 is the mages' content. Its unlocking and the income of one coin are requested
        // before the same frame, and the selected screen must catch up without another tap.
        meta.AllOf(MetaMatcher.UserContentItemUnitUpgradeMenu).Single(content => content.index.value == 3).isRequestSelfUnlockUserContentItem = true;
        meta.CreateEntity().AddRequestIncome("id_currency-coins", 1);
        game.Frames(2);
        Assert.True(game.IsShown(Upgrade) && game.IsShown("mages/Badge") && game.IsShown("Navigation/Barracks/Badge"));
        Assert.Equal(("*----", "O----"), (Stars(game), Medals(game)));
    }

    /// <summary>Buys a kind's next level, and returns what the screen promised before.</summary>
    static Promise BuyLevel(HeadlessGame game, string kind)
    {
        game.Tap($"BarracksScreen/{kind}");
        var promise = new Promise(kind, Promised("Health"), Promised("Damage"));
        // One and a half seconds outlast the celebration, at whose end the level arrives.
        game.Tap(Upgrade).Run(1.5f);
        return promise;

        // Drops the label and adds up the rest. int.Parse accepts a leading plus, so "Health 33
        // +3" gives 36, and a row without an increase gives its single number.
        int Promised(string row) => game.TextOn($"BarracksScreen/{row}").Split(' ').Skip(1).Sum(int.Parse);
    }

    static void AssertKept(Scenario battle, GameEntity hero, Promise promise)
    {
        // A hero's health is that of its whole squad, so it is divided by the squad size plus the
        // hero's own multiplier to get the share of one unit. The tolerance of .51 lets a promise
        // in whole numbers differ from the exact value by rounding.
        var shares = hero.unitSquadSize.value + hero.unitHeroHealthMultiplier.value;
        Assert.Equal(promise.Health, hero.unitHealth.value / shares, .51f);
        Assert.All(battle.RegularsOf(hero).Append(hero), unit =>
            Assert.Equal(promise.Damage, unit.hasUnitRangeDamage ? unit.unitRangeDamage.damageValue : unit.unitMeleeDamage.damageValue, .51f));
    }

    /// <summary>
    /// The profile stores the bought levels less one: 3 becomes 2, and 0 becomes -1, which the
    /// screen shows as Lv.1.
    /// </summary>
    static Engine.PreferenceStore WithSwords(int levels)
    {
        var profile = Profile();
        profile.SetInt("UnitMetaUpgrade-0", levels - 1);
        return profile;
    }

    /// <summary>
    /// Filled is asked before Next, so a star that shows both counts as filled. Stars are numbered
    /// from 1, medals from 0.
    /// </summary>
    static string Stars(HeadlessGame game) => string.Concat(Enumerable.Range(1, 5).Select(star =>
        game.IsShown($"BarracksScreen/Star{star}/Filled") ? '*' : game.IsShown($"BarracksScreen/Star{star}/Next") ? '+' : '-'));

    static string Medals(HeadlessGame game) => string.Concat(Enumerable.Range(0, 5).Select(medal =>
        game.IsShown($"Ability{medal}/Owned") ? 'O' : game.IsShown($"Ability{medal}/Next") ? '+' : '-'));
}
