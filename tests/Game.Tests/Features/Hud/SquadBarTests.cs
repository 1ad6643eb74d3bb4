/*
 * Plays battles in a headless game and checks the row of squad slots at the foot of the battle
 * screen: hiring, selecting, promoting and buying squads back, with the monastery, mana and wave
 * displays beside it. Each test builds a HudBattle, edits the shared config if it must, calls
 * Start, sets the money and then drives the screen with scripts of tap, wait, expect and absent
 * steps. Hammer delivers clicks in quick succession, which is how double payments and half-faded
 * buttons are provoked. Prices come mostly from the config, and the outcome is read from the
 * screen, the heroes and the money left.
 */
using System.Numerics;
using Game.Runtime.Configs;
using Game.Runtime.Core;
using Game.Runtime.Features.UIFeatures.SquadsMenuFeature;
using static Game.Tests.Features.Hud.HudBattle;

namespace Game.Tests.Features.Hud;

public class SquadBarTests
{
    /// <summary>
    /// Looked up at each use instead of being kept in a field, so that tests read and edit the
    /// config of the moment. The test that changes level3.cost relies on this.
    /// </summary>
    static Runtime.Configs.Units.UnitPlayerSwordsConfig Swords => RootConfig.Instance.unitsBundleConfig.UnitPlayerSwordsConfig;

    [Fact]
    public void A_summon_needs_its_whole_price_and_is_charged_once()
    {
        using var battle = new HudBattle().Start("swords");
        // One mana short of the price: the tap on the dear slot must not open the summon row.
        battle.Mana = HirePrice - 1;
        battle.Play("tap Slot-2/TooExpensive; wait 0.5; absent Summon-bows; absent Slot-3");

        // Mana for two squads, so that a second charge would succeed and show up in the final sum.
        battle.Mana = 2 * HirePrice;
        // Three frames after the first click the row is still fading in, so the click on
        // Summon-bows comes too early and must hire nobody.
        battle.Hammer("Slot-2/Hire").Game.Frames(3);
        battle.Hammer("Summon-bows").Play("wait 0.3");
        Assert.Single(battle.Scenario.Heroes);

        // The click during the fade has gone through to the sea or the plate; either way the row can be opened afresh.
        battle.Play("tap 195 110; wait 0.5; tap Slot-2/Hire; wait 0.3").Hammer("Summon-bows", "Summon-bows", "Summon-mages");
        battle.Play("wait 1; expect Slot-2/Squad Lv.1; expect Slot-3/Hire; absent Summon-bows; absent SlowMotion");
        // Three quick clicks on two kinds yield one squad, and the first click decides its kind.
        Assert.Equal(["id_unit_player_swords", "id_unit_player_bows"], battle.Scenario.Heroes.Select(hero => hero.metaId.value));
        // Started with 2 * HirePrice and paid once, so one HirePrice is left. A game time scale of
        // 1 shows that slow motion has ended.
        Assert.Equal((HirePrice, 1), (battle.Mana, Time.timeScaleGame));
    }

    [Theory]
    [InlineData("tap Summon-bows")]
    [InlineData("tap Slot-2")]
    [InlineData("tap 195 110")]
    public void A_hire_slot_that_turns_too_dear_while_selected_gives_nothing_and_lets_go(string then)
    {
        using var battle = new HudBattle().Start("swords");
        battle.Mana = 8;
        // The slot is selected while 8 mana still covers it. The monastery upgrade then spends
        // enough to make it TooExpensive, and only after that does the tested tap follow. This
        // needs config prices where 8 covers a hire but 8 less the upgrade does not.
        battle.Play($"tap Slot-2; wait 0.3; tap LevelUp/Ready; wait 0.1; expect Slot-2/TooExpensive; {then}; wait 1; absent Summon-bows; absent SlowMotion");
        Assert.Single(battle.Scenario.Heroes);
        // Only the monastery was paid for; the dear slot took nothing.
        Assert.Equal((8 - RootConfig.Instance.buildingsConfig.monasteryLevels[1].manaCost, 1), (battle.Mana, Time.timeScaleGame));
    }

    [Fact]
    public void A_click_on_any_head_selects_the_squad_and_the_tile_behind_it_stays_within_reach()
    {
        using var battle = new HudBattle().Start();
        var hero = battle.Scenario.Squad("swords", battle.Scenario.Tile(3, 3));
        battle.Game.Run(2);
        var camera = battle.Contexts.camera.AllOf(CameraMatcher.Camera).Single().camera.value;
        // Tries the head of each soldier and of the hero, since a click on any of them must select
        // the whole squad.
        foreach (var unit in battle.Scenario.RegularsOf(hero).Append(hero))
        {
            // Figures stand upright in the picture.
            var head = camera.WorldToScreen(unit.transform.value.Position + camera.Transform.Up * 4);
            battle.Game.Tap(new Vector2(head.X, head.Y)).Run(.5f);
            Assert.True(hero.isSelected);
            // A tap on the slot of a selected squad lets go of it. Without this the next head
            // would be clicked with the squad already selected, and the check would prove nothing.
            battle.Play("tap Slot-1; wait 0.5");
        }

        // Selects through the slot this time and sends the squad to the tile behind it, which the
        // clickable figures must not cover.
        battle.Play("tap Slot-1; wait 0.5; tap Tile-3-4; wait 0.1");
        Assert.Equal(battle.Scenario.Tile(3, 4).id.value, hero.targetTileId.value);
    }

    [Fact]
    public void A_click_on_the_sea_before_the_island_lets_go_of_the_squad()
    {
        using var battle = new HudBattle().Start("swords");
        var camera = battle.Contexts.camera.AllOf(CameraMatcher.Camera).Single().camera.value;
        var eye = camera.Transform.Position;
        // Finds the tile nearest to the camera, because the sea in front of it is in view and not
        // hidden by land.
        var shore = battle.Contexts.game.AllOf(GameMatcher.Tile, GameMatcher.Node).Select(static tile => tile.node.value.position)
            .MinBy(tile => Vector3.Distance(tile, eye));
        // The height is dropped before normalizing, so the direction runs level. With the shore at
        // (0, 0, 0) and the eye at (0, 30, -40) it is (0, 0, -1), and the point clicked lies at
        // (0, -4, -8): 8 units out from the tile and 4 below it.
        var towardsEye = Vector3.Normalize((eye - shore) with { Y = 0 });
        var sea = camera.WorldToScreen(shore + 8 * towardsEye - 4 * Vector3.UnitY);

        battle.Play("tap Slot-1; wait 0.3");
        Assert.True(battle.Scenario.Heroes[0].isSelected);
        battle.Game.Tap(new Vector2(sea.X, sea.Y)).Run(.5f);
        Assert.False(battle.Scenario.Heroes[0].isSelected);
    }

    [Fact]
    public void Two_squads_of_a_kind_are_told_apart_by_the_colour_that_their_portraits_wear()
    {
        using var battle = new HudBattle().Start("bows", "bows");
        var slots = battle.Game.Find("Squads")!.GetComponent<UiSquadsMenuView>()!.ControlItems.Take(2);
        // Goes from the slot's icon to the picture behind its texture and reads the paint of the
        // model shown there. The comparison with the heroes' colours keeps the order, so slots and
        // heroes must line up.
        var worn = slots.Select(static slot => Engine.Pictures.Of(slot.HeroIcons[0].Sprite!.Texture)!.Model.Paint);
        Assert.Equal(battle.Scenario.Heroes.Select(static hero => hero.unitSquadColor.value), worn);
    }

    [Fact]
    public void The_summon_row_offers_only_unlocked_kinds()
    {
        using var battle = new HudBattle();
        // Has to stand between the constructor and Start, so that the battle begins with mages
        // already disabled.
        RootConfig.Instance.userContentConfig.unitMages.disabled = true;
        battle.Start();
        battle.Mana = HirePrice;
        battle.Play($"tap Slot-1; wait 0.3; expect Summon-swords {HirePrice}; expect Summon-bows; absent Summon-mages");
    }

    [Fact]
    public void A_squad_rises_tier_by_tier_and_pays_each_once()
    {
        using var battle = new HudBattle().Start("swords");
        battle.Mana = Swords.level2.cost - 1;
        // One mana short, a tap on the button must not promote. The second tap on the slot lets go
        // again, so that the next step starts from an unselected squad.
        battle.Play("absent Slot-1/Badge; tap Slot-1; wait 0.3; tap Slot-1/Upgrade/Short; tap Slot-1; wait 0.3; expect Slot-1/Level Lv.1");

        battle.Mana = 8;
        // The badge announces an affordable promotion only while the squad is not selected. The
        // double click then has to buy a single tier.
        battle.Play("expect Slot-1/Badge; tap Slot-1; wait 0.3; absent Slot-1/Badge").Hammer("Slot-1/Upgrade", "Slot-1/Upgrade");
        battle.Play("wait 1; expect Slot-1/Level Lv.2; absent SlowMotion");
        Assert.Equal(8 - Swords.level2.cost, battle.Mana);

        battle.Mana = Swords.level3.cost;
        battle.Play("tap Slot-1; wait 0.3; tap Slot-1/Upgrade/Ready; wait 1; expect Slot-1/Level Lv.3");
        battle.Mana = 8;
        // At the last tier even 8 mana brings no badge, and a tap on the Max button costs nothing.
        battle.Play("absent Slot-1/Badge; tap Slot-1; wait 0.3; tap Slot-1/Upgrade/Max; wait 0.1");
        // Tiers count from zero, so tier 2 is what the slot shows as Lv.3.
        Assert.Equal((2, 8), (battle.Scenario.Heroes[0].unitTier.value, battle.Mana));
    }

    [Fact]
    public void A_click_on_the_promotion_button_before_it_has_faded_in_does_not_let_go_of_the_squad()
    {
        using var battle = new HudBattle().Start("swords");
        battle.Mana = Swords.level2.cost;
        // After six frames the promotion button is there but not yet faded in. The click that
        // follows must neither promote nor fall through and end the selection, which the lasting
        // SlowMotion shows.
        battle.Hammer("Slot-1").Game.Frames(6);
        battle.Hammer("Slot-1/Upgrade").Play("wait 0.5; expect SlowMotion; tap Slot-1/Upgrade/Ready; wait 0.1; expect Slot-1/Level Lv.2");
    }

    [Fact]
    public void The_promotion_button_does_not_go_dark_for_a_frame_where_the_next_tier_is_affordable_too()
    {
        using var battle = new HudBattle();
        // With equal prices and mana for two promotions, the money left after the first pays for
        // the second exactly, so the Short look would be wrong in any frame.
        Swords.level3.cost = Swords.level2.cost;
        battle.Start("swords");
        battle.Mana = 2 * Swords.level2.cost;
        battle.Play("tap Slot-1; wait 0.3");
        var wentDark = false;
        // Looks after every frame and remembers a hit, because a flicker of one frame would slip
        // between the checks of a script.
        battle.Game.FrameEnded += () => wentDark |= battle.Game.IsShown("Slot-1/Upgrade/Short");
        battle.Play("tap Slot-1/Upgrade/Ready; wait 0.1; expect Slot-1/Level Lv.2");
        Assert.False(wentDark);
    }

    [Theory]
    [InlineData("tap Slot-2")]
    [InlineData("tap 195 110")]
    [InlineData("tap Tile-3-3")]
    public void One_squad_is_selected_at_a_time_and_slow_motion_ends_with_it(string end)
    {
        using var battle = new HudBattle().Start("swords", "bows");
        // The second click moves the selection instead of adding to it, and slow motion carries on
        // for the new squad.
        battle.Hammer("Slot-1", "Slot-2").Play("wait 0.5; expect SlowMotion; absent Slot-1/Upgrade; expect Slot-2/Upgrade");
        Assert.Equal([false, true], battle.Scenario.Heroes.Select(hero => hero.isSelected));

        battle.Play($"{end}; wait 0.6; absent SlowMotion; absent Slot-2/Upgrade");
        Assert.DoesNotContain(battle.Scenario.Heroes, hero => hero.isSelected);
        Assert.Equal(1, Time.timeScaleGame);
    }

    [Theory]
    [InlineData("Slot-2/BuyBack")]
    [InlineData("Slot-2/Lost")]
    public void A_lost_squad_comes_back_to_its_slot_at_its_tier_for_one_price(string place)
    {
        using var battle = new HudBattle(pearls: 100).Start("swords");
        // Level 2 on the slot is tier 1 on the entity, the value that must survive the loss.
        var hero = battle.Scenario.Squad("swords", level: 2);
        battle.Mana = 8;
        battle.Play("tap Slot-2; wait 0.3").WipeOut(hero);
        // This click was still meant for the squad.
        battle.Hammer("Slot-2").Play($"wait 0.6; absent SlowMotion; expect Slot-2/Lost; expect Slot-2/BuyBack {Swords.respawnCost}");

        // Both the price button and the rest of the lost slot must work, and two quick clicks must
        // pay once.
        battle.Hammer(place, place).Play("wait 1; expect Slot-2/Squad Lv.2; absent Slot-2/Lost; expect Slot-3/Hire");
        Assert.Equal([0, 1], battle.Scenario.Heroes.Select(returned => returned.unitTier.value));
        Assert.Equal(100 - Swords.respawnCost, battle.Wallet(Pearls));
        // The soldiers have to return too, not just the hero.
        Assert.NotEmpty(battle.Scenario.RegularsOf(battle.Scenario.Heroes[1]));
    }

    [Fact]
    public void Money_for_one_squad_buys_back_one_and_more_money_the_next()
    {
        using var battle = new HudBattle().Start("swords", "swords");
        battle.Contexts.meta.CreateEntity().AddRequestIncome(Pearls, Swords.respawnCost);
        foreach (var hero in battle.Scenario.Heroes) battle.WipeOut(hero);

        // The purse holds one price exactly, so of two quick clicks on different slots only the
        // first may succeed.
        battle.Play("wait 0.6").Hammer("Slot-2/BuyBack", "Slot-1/BuyBack").Play("wait 0.5");
        // A single pearl changes the wallet without reaching the price. The second slot must stay
        // lost and the pearl unspent.
        battle.Contexts.meta.CreateEntity().AddRequestIncome(Pearls, 1);
        battle.Play("wait 0.5; expect Slot-2/Squad; tap Slot-1/BuyBack; wait 0.5; expect Slot-1/Lost");
        Assert.Single(battle.Scenario.Heroes);
        Assert.Equal(1, battle.Wallet(Pearls));

        battle.Contexts.meta.CreateEntity().AddRequestIncome(Pearls, Swords.respawnCost);
        battle.Play("wait 0.1; tap Slot-1/BuyBack; wait 0.5; expect Slot-1/Squad");
    }

    [Fact]
    public void The_battle_is_not_lost_while_a_squad_that_was_paid_for_is_on_its_way()
    {
        using var battle = new HudBattle().Start("swords", "swords", "swords", "swords");
        battle.Contexts.meta.CreateEntity().AddRequestIncome(Pearls, Swords.respawnCost);
        var last = battle.Scenario.Heroes[^1];
        foreach (var hero in battle.Scenario.Heroes[..^1]) battle.WipeOut(hero);
        while (battle.Scenario.RegularsOf(last).FirstOrDefault() is { } regular) battle.Strike(regular);

        // Raises the request on the button's entity directly, so that the last squad can be killed
        // one frame later, while the paid one is still on its way and no hero is left standing.
        battle.Contexts.ui.RespawnButtons.First!.isRequestSelfSquadsMenuItemRespawnSquad = true;
        battle.Game.Frames();
        battle.WipeOut(last);
        battle.Play("wait 0.5; expect Slot-1/Squad");
        Assert.False(battle.Scenario.All(GameMatcher.GameState).Single().isGameStateDefeat);
    }

    [Fact]
    public void A_buy_back_does_not_outlive_its_battle()
    {
        using var battle = new HudBattle(pearls: 100).Start("swords");
        battle.WipeOut(battle.Scenario.Heroes[0]);
        // Starts a new battle right after the click, before the bought squad can arrive. It must
        // not turn up in the next battle, even when the wallet changes there.
        battle.Play("wait 0.6").Hammer("Slot-1/BuyBack").Start();
        battle.Contexts.meta.CreateEntity().AddRequestIncome(Pearls, 1);
        battle.Play("wait 0.5; expect Slot-1/TooExpensive; absent BuyBack");
        Assert.Empty(battle.Scenario.Heroes);
    }

    [Fact]
    public void The_monastery_rises_once_for_a_double_click_and_ends_at_its_last_level()
    {
        using var battle = new HudBattle().Start("swords");
        var levels = RootConfig.Instance.buildingsConfig.monasteryLevels;
        // The first entry is the level the battle begins with, so only the later ones are bought.
        foreach (var level in levels.Skip(1))
        {
            battle.Mana = level.manaCost - 1;
            battle.Play($"expect LevelUp/Short {level.manaCost}; tap LevelUp");
            battle.Mana = level.manaCost;
            // Exactly one upgrade's worth of mana is there for two quick clicks.
            battle.Hammer("LevelUp/Ready", "LevelUp/Ready").Play($"wait 0.1; expect Mana/Limit Max {level.monasteryManaLimit}");
            Assert.Equal(0, battle.Mana);
            // Mana items count from zero: with a limit of 5, Item_4 exists and Item_5 does not.
            battle.Play($"expect Mana/Item_{level.monasteryManaLimit - 1}; absent Mana/Item_{level.monasteryManaLimit}");
        }

        // A new battle falls back to the first level, with its lower mana limit.
        battle.Play("expect LevelUp/Max").Start().Play($"expect LevelUp/Short {levels[1].manaCost}; absent Mana/Item_{levels[0].monasteryManaLimit}");
    }

    [Theory]
    [InlineData(0, "expect Mana; expect Waves Wave 0/; expect Slot-3/TooExpensive")]
    [InlineData(1, "absent Mana; expect Waves; expect Slot-2/Squad; absent Slot-3; absent LevelUp/Short")]
    [InlineData(2, "expect Mana; absent Waves; expect Slot-1")]
    public void Each_difficulty_shows_what_it_is_played_with(int difficulty, string shown)
    {
        using var battle = new HudBattle().StartStage("100000", difficulty);
        // Pause and Speed belong to every difficulty tried here; the rest comes from the case.
        battle.Play($"wait 2; expect Pause; expect Speed; {shown}");
    }

    [Fact]
    public void A_wave_counts_when_its_land_has_joined()
    {
        using var battle = new HudBattle();
        battle.Scenario.Start("proving", "sword", "sword");
        var joining = battle.Contexts.game.AllOf(GameMatcher.IslandChunkConnectedStateEvent, GameMatcher.IslandChunkNumber);
        // While no land has joined, First is null, the comparison is false and the wait goes on.
        // It ends with a chunk numbered above 1, the moment at which the counter must move.
        battle.Play("wait 1; expect Waves Wave 0/2").Game.Until(() => joining.First?.islandChunkNumber.value > 1);
        battle.Play("expect Waves Wave 1/2");
    }
}
