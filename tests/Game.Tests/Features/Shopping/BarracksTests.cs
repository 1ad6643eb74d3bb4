using Game.Runtime.Configs;
using Playtest;
using static Game.Tests.Features.Shopping.Shopper;

namespace Game.Tests.Features.Shopping;

public class BarracksTests
{
    const string Upgrade = "BarracksScreen/Upgrade";

    [Theory]
    [InlineData(0, "Lv.1", "30 +3", "*----", "O----", "Upgrade 60")]
    [InlineData(2, "Lv.3", "33 +3", "*+---", "O+---", "Upgrade 130")]
    [InlineData(3, "Lv.4", "36 +0", "**---", "OO---", "Upgrade 180")]
    [InlineData(12, "Lv.13", "48", "*****", "OOOOO", "Fully upgraded")]
    public void The_screen_shows_the_level_bought_and_what_the_next_brings(int bought, string level, string health, string stars, string medals, string action)
    {
        using var game = Start(WithSwords(bought)).Visit("Barracks");
        Assert.Equal(level, game.TextOn("BarracksScreen/Level"));
        Assert.Equal($"Health {health}", game.TextOn("BarracksScreen/Health"));
        Assert.Equal((stars, medals), (Stars(game), Medals(game)));
        Assert.Equal(action, game.TextOn(game.IsShown(Upgrade) ? Upgrade : "BarracksScreen/Message"));

        // Nothing of it stays on another squad.
        Assert.Equal(("*----", "O----"), (Stars(game.Tap("BarracksScreen/bows")), Medals(game)));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_level_arrives_when_the_celebration_ends_and_is_what_was_promised(bool isCelebrated)
    {
        using var game = Start(WithSwords(2).WithWallet(130, 0),
            prepare: _ => RootConfig.Instance.unitsBundleConfig.UnitMetaUpgradeConfig.upgradeEffectEnabled = isCelebrated).Visit("Barracks");
        game.Tap(Upgrade).Run(.5f);
        Assert.Equal(isCelebrated ? 130 : 0, game.Holdings.Coins);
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
        var profile = Profiles.AfterStages(5).WithWallet(1000, 0);
        profile.SetInt($"UnitMetaUpgrade-{slot}", 5);
        using var battle = new Scenario(profile);
        var game = battle.Game.UntilMainScreen().Visit("Barracks").Tap($"BarracksScreen/{kind}");
        var (health, damage) = (Promised("Health"), Promised("Damage"));
        game.Tap(Upgrade).Run(1.5f);

        var hero = battle.Start().Squad(kind);
        var struck = hero.hasUnitRangeDamage ? hero.unitRangeDamage.damageValue : hero.unitMeleeDamage.damageValue;
        Assert.Equal(health, hero.unitRegularHealth.value, .5f);
        Assert.Equal(damage, struck, .5f);

        int Promised(string row) => game.TextOn($"BarracksScreen/{row}").Split(' ').Skip(1).Sum(int.Parse);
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
        foreach (var closer in (string[])["BarracksScreen/Ability2", "BarracksScreen/Description", "BarracksScreen/bows", "Navigation/Isles"])
        {
            Assert.False(game.Tap(closer).Visit("Barracks").IsShown("BarracksScreen/Description"), closer);
            Assert.True(game.Tap("BarracksScreen/Ability2").IsShown("BarracksScreen/Description"));
        }
    }

    [Fact]
    public void A_squad_that_unlocks_while_it_is_selected_looks_unlocked_and_gets_its_badge()
    {
        using var game = Start().Visit("Barracks").Tap("BarracksScreen/mages");
        Assert.StartsWith("Unlocks on island", game.TextOn("BarracksScreen/Message"));
        Assert.Equal(("-----", "-----"), (Stars(game), Medals(game)));

        var meta = game.Contexts.meta;
        meta.AllOf(MetaMatcher.UserContentItemUnitUpgradeMenu).Single(content => content.index.value == 3).isRequestSelfUnlockUserContentItem = true;
        meta.CreateEntity().AddRequestIncome("id_currency-coins", 1);
        game.Frames(2);
        Assert.True(game.IsShown(Upgrade) && game.IsShown("mages/Badge") && game.IsShown("Navigation/Barracks/Badge"));
        Assert.Equal(("*----", "O----"), (Stars(game), Medals(game)));
    }

    static Engine.PreferenceStore WithSwords(int levels)
    {
        var profile = Profile();
        profile.SetInt("UnitMetaUpgrade-0", levels - 1);
        return profile;
    }

    static string Stars(HeadlessGame game) => string.Concat(Enumerable.Range(1, 5).Select(star =>
        game.IsShown($"BarracksScreen/Star{star}/Filled") ? '*' : game.IsShown($"BarracksScreen/Star{star}/Next") ? '+' : '-'));

    static string Medals(HeadlessGame game) => string.Concat(Enumerable.Range(0, 5).Select(medal =>
        game.IsShown($"Ability{medal}/Owned") ? 'O' : game.IsShown($"Ability{medal}/Next") ? '+' : '-'));
}
