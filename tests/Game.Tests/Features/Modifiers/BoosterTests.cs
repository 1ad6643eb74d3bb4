/*
 * Plays battles in which boosters are put into slots, aimed and used, mostly by taps on the real
 * widgets. A test usually calls Start, which builds the scenario with a given stock and wallet,
 * then Fill to choose a booster through the selection menu and Use to arm a slot and tap a target.
 * They share the battle field, so the helpers work only after it has been set. Results are read
 * from entities, the stored profile and the game's time scale, which shows slow motion below 1 and
 * a held battle at 0.
 */
using Ecs;
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Core;
using Game.Runtime.Features.GameFeatures;
using Game.Runtime.Features.MetaFeatures;
using Game.Runtime.Features.MetaFeatures.ConsumablesFeature;
using static GameMatcher;

namespace Game.Tests.Features.Modifiers;

/// <summary>Slots, selection menu and effects, played by taps.</summary>
public sealed class BoosterTests : IDisposable
{
    /// <summary>
    /// Card numbers in the selection menu, counted from 1. Config subtracts one to index the
    /// bundle, so Lantern is Card2 and boosters[1].
    /// </summary>
    const int Staff = 1, Lantern = 2, Scroll = 3;

    /// <summary>
    /// Empty until a test or Start assigns it. Dispose relies on it too, so every test has to
    /// create a scenario.
    /// </summary>
    Scenario battle = null!;

    HeadlessGame Game => battle.Game;

    int Pearls => Game.Profile.GetInt("Wallet.id_currency-pearls", 0);

    bool AreTilesLit => battle.All(TileHighlightSelectable).Any(tile => tile.tileHighlightSelectable.value);

    public void Dispose() => battle.Dispose();

    [Fact]
    public void There_are_no_slots_before_boosters_are_unlocked()
    {
        battle = new();
        RootConfig.Instance.userContentConfig.consumables.disabled = true;
        battle.Start().Run(1.5f);
        // The slot object exists even when boosters are locked, so the test checks that it lies
        // beyond the right edge instead of looking for its absence.
        Assert.True(SceneFinder.PlaceOf(Game.Find("Booster1")!)!.Value.X > Screen.Size.X + 28);
    }

    [Fact]
    public void The_staff_hurts_and_holds_the_enemies_around_a_tile_and_works_again_after_its_cooldown()
    {
        Start(stock: 2).Fill(1, Staff);
        var staff = (ConsumablesBoosterTheStaffOfFrostConfig)Config(Staff);
        var (near, far) = (battle.SpawnOne("golem", 3, 3), battle.SpawnOne("golem", 6, 0));
        var health = far.unitHealth.value;
        Use(1, battle.Tile(3, 3));
        // Both golems start with equal health, so the untouched far one supplies the value from
        // which the near one's loss is reckoned.
        Assert.Equal((health - staff.instantDamage, health), (near.unitHealth.value, far.unitHealth.value));
        Assert.Equal((true, false, false), (near.isUnitFrozen, far.isUnitFrozen, AreTilesLit));

        var place = near.Position;
        // Tapping the slot during its cooldown must neither slow time nor light tiles. The run
        // stops a second before the frost ends, while the golem still has to be in its place.
        Game.Tap("Booster1").Run(staff.duration - 1);
        Assert.Equal((1f, false), (Time.timeScaleGame, AreTilesLit));
        Assert.Equal(0, (near.Position - place).Length(), .3f);
        battle.Until(() => !near.isUnitFrozen, 2);
        Assert.True(near.isUnitFreezeEndEvent && !near.isUnitUnderStun);

        near.isRequestSelfUnitKill = far.isRequestSelfUnitKill = true;
        // About one duration has passed since the use, so this wait ends roughly a tenth of a
        // second after the cooldown.
        battle.Run(staff.cooldown - staff.duration + .1f);
        var next = battle.SpawnOne("golem", 3, 3);
        Use(1, battle.Tile(3, 3));
        // The stock of 2 fell to 1 when the slot was filled. The second use needs no refill and
        // takes nothing more from it.
        Assert.Equal((true, 1), (next.isUnitFrozen, Stock(Staff)));
    }

    [Fact]
    public void Lightning_spares_the_squad_whose_tile_it_strikes_and_the_lantern_brings_mana()
    {
        Start(stock: 1).Fill(1, Scroll).Fill(2, Lantern);
        var hero = battle.Squad("swords", battle.Tile(3, 3));
        var shaman = battle.SpawnOne("shaman", 3, 3);
        // With a single point of health left, any damage from the strike kills the shaman, while
        // the squad on the same tile must keep its maximum.
        shaman.ReplaceUnitHealth(1);
        Use(1, hero);
        Assert.Equal((false, hero.unitHealthMaximum.value), (shaman.isUnitAlive, hero.unitHealth.value));

        var pool = battle.Contexts.game.ManaPools.First!;
        // Starting from an empty pool keeps the gain clear of the pool's upper limit. The range
        // below leaves room for up to one point of other income.
        pool.ReplaceManaCurrent(0);
        Use(2, battle.All(BuildingMonastery).Single());
        Assert.InRange(pool.manaCurrent.value - ((ConsumablesBoosterManaAmuletConfig)Config(Lantern)).manaAmount, 0, 1);
    }

    [Fact]
    public void Tiles_stay_lit_when_land_joins_while_a_booster_is_aimed()
    {
        Start(stock: 1).Fill(1, Scroll);
        Game.Tap("Booster1").Run(.5f);
        // Asks for the highlight to be worked out anew in the middle of aiming, which must not put
        // the tiles out.
        battle.Contexts.game.CreateEntity().isRequestUpdateTileHighlightSelectable = true;
        Game.Frames(2);
        Assert.True(AreTilesLit);
    }

    [Fact]
    public void A_press_that_slides_off_a_slot_arms_nothing()
    {
        Start(stock: 1).Fill(1, Staff);
        var slot = SceneFinder.PlaceOf(Game.Find("Booster1")!)!.Value;
        // The script counts y from the opposite edge to PlaceOf, hence the subtraction. Invariant
        // formatting keeps a decimal point in the numbers whatever the machine's culture.
        Game.Play(FormattableString.Invariant($"drag {slot.X} {Screen.Size.Y - slot.Y} 195 400")).Run(.5f);
        Assert.Equal((1f, false), (Time.timeScaleGame, AreTilesLit));
    }

    /// <summary>A long press makes no command, so nothing but the new booster disarms the old one.</summary>
    [Theory]
    [InlineData(Scroll, .05f, true)]
    [InlineData(Scroll, .5f, true)]
    [InlineData(Lantern, .05f, false)]
    [InlineData(Lantern, .5f, false)]
    public void Changing_from_one_armed_booster_to_another_leaves_no_slow_motion_or_highlight_behind(int second, float press, bool targetsTiles)
    {
        Start(stock: 1).Fill(1, Staff).Fill(2, second);
        var slot = SceneFinder.PlaceOf(Game.Find("Booster2")!)!.Value;
        Game.Tap("Booster1").Run(.5f).Play(FormattableString.Invariant($"hold {slot.X} {Screen.Size.Y - slot.Y} {press}")).Run(.5f);
        // The scroll is aimed at tiles and lights them again. The lantern is aimed at a building,
        // so the staff's tile highlight must be gone.
        Assert.Equal(targetsTiles, AreTilesLit);
        Assert.True(Time.timeScaleGame < 1);
        Game.Play("absent Booster1/Armed \n expect Booster2/Armed Click");

        // A second tap on the armed slot disarms it, after which neither kind of highlight nor
        // slow motion may remain.
        Game.Tap("Booster2").Run(1);
        Assert.Equal((1f, false), (Time.timeScaleGame, AreTilesLit));
        Assert.Empty(battle.All(BuildingHighlightState));
    }

    [Fact]
    public void The_next_battle_begins_with_empty_slots_nothing_armed_and_the_old_cooldown()
    {
        Start(stock: 2).Fill(1, Staff).Fill(2, Scroll);
        Use(1, battle.Tile(3, 3));
        // Leaves the second slot armed on purpose, so that the new battle has something to clear
        // away.
        Game.Tap("Booster2");
        battle.Start().Run(1.5f);
        Assert.Empty(battle.Contexts.meta.AllOf(MetaMatcher.ConsumableBoosterActiveState));

        // The staff goes into the other slot this time and is still cooling there: the cooldown
        // belongs to the booster and not to the slot.
        Fill(2, Staff);
        Game.Play("expect Booster1/Empty \n expect Booster2/Cooling \n tap Booster2 \n wait 0.5");
        Assert.Equal(1, Time.timeScaleGame);
    }

    [Theory]
    [InlineData(1, "Card1/Use", "Card1/Use", "Card2/Use")]
    [InlineData(0, "Card1/Buy", "Card1/Buy", "Card2/Buy")]
    [InlineData(0, "Card1/Buy", "BoosterSelection/Close")]
    public void Hasty_taps_in_the_menu_pay_for_one_booster_and_get_it(int stock, params string[] taps)
    {
        Start(stock, pearls: 100).Open(1);
        Game.TapHastily(taps).Run(1);
        // With a stock of 1 the result is (0, 1, 100): one staff taken, no lantern and no pearls
        // spent. With none in stock only the staff's price is missing from the 100.
        Assert.Equal((0, stock, stock > 0 ? 100 : 100 - Config(Staff).price), (Stock(Staff), Stock(Lantern), Pearls));
        Assert.Equal([Config(Staff).metaId], Slotted());
        Assert.Equal((false, 1f), (Game.IsShown("BoosterSelection"), Time.timeScaleGame));

        Open(2);
        Game.Play("expect Card1/Taken \n absent Card1/Use \n absent Card1/Buy");
    }

    [Fact]
    public void The_open_menu_holds_the_battle_and_closing_it_brings_the_chosen_speed_back()
    {
        Start();
        Game.Tap("Speed").Run(1);
        var fast = Time.timeScaleGame;
        Open(1);
        // Opening one hint closes the other, a second tap closes its own, and the pause button
        // does nothing under the menu.
        Game.Play("tap Card2/About \n expect Hint2 \n tap Card1/About \n absent Hint2 \n tap Card1/About \n absent Hint1 \n tap Pause \n absent Paused");
        Assert.Equal(0, Time.timeScaleGame);
        Game.Tap("BoosterSelection/Close").Run(1);
        // Without this check the comparison below would also pass if the Speed button had never
        // changed anything.
        Assert.True(fast > 1);
        Assert.Equal(fast, Time.timeScaleGame);
    }

    [Fact]
    public void A_booster_that_finds_no_waiting_slot_goes_to_the_stock_and_lifts_no_pause()
    {
        Start();
        Game.Tap("Pause").Run(.5f);
        // Sent with no selection menu open, so no slot is waiting for the booster. It must land in
        // the stock and leave the pause at 0.
        battle.Contexts.ui.CreateEntity().AddRequestAddConsumableToSlot(Config(Staff).metaId);
        battle.Run(.5f);
        Assert.Equal((1, 0f), (Stock(Staff), Time.timeScaleGame));
    }

    [Fact]
    public void A_refused_purchase_offers_pearls_and_can_be_made_once_they_are_there()
    {
        Start(pearls: 100);
        battle.Contexts.meta.CreateEntity().AddRequestSpend("id_currency-pearls", 100);
        Open(1);
        // The label is kept, so that its colour can be compared on the same card after the pearls
        // arrive, without reopening the menu.
        var price = Game.Find("Card1/Buy")!.GetComponentsInChildren<Label>().Single();
        var tooExpensive = price.Color;
        Game.Tap("Card1/Buy").Until("PurchasePopup").Run(.5f).Tap("PurchasePopup/Close").Run(.5f);
        Assert.Equal((0, 0f), (Slotted().Length, Time.timeScaleGame));

        // Exactly the price comes in, so a successful purchase ends with 0 pearls.
        battle.Contexts.meta.CreateEntity().AddRequestIncome("id_currency-pearls", Config(Staff).price);
        battle.Run(.2f);
        Assert.NotEqual(tooExpensive, price.Color);
        Game.Tap("Card1/Buy").Run(.5f);
        Assert.Equal((1, 0), (Slotted().Length, Pearls));
    }

    [Fact]
    public void One_booster_a_battle_is_had_for_an_advertisement_that_was_watched_to_its_end()
    {
        Start().Open(1);
        Assert.Single([Staff, Lantern, Scroll], card => Game.IsShown($"Card{card}/Watch"));
        // An advertisement that fails to show must give nothing, just like the one closed early
        // below. The time scale of 0 afterwards shows that the menu is still open.
        Game.ServiceSettings.Faults = ServiceFaults.AdvertisementShow;
        Game.Tap("Watch").Run(.2f);
        Game.ServiceSettings.Faults = ServiceFaults.None;
        Game.Tap("Watch").Run(3).Tap("Watch").CloseAdvertisement(watch: false).Run(3);
        Assert.Equal((0, 0f), (Slotted().Length, Time.timeScaleGame));

        // Two quick taps with one advertisement watched to the end may yield a single booster, and
        // the offer is then gone for this battle's other slot as well.
        Game.TapHastily("Watch", "Watch").CloseAdvertisement(watch: true);
        Assert.Single(Slotted());
        Open(2);
        Game.Play("absent Watch");
    }

    [Fact]
    public void Cooling_slots_and_rolled_hits_allocate_nothing()
    {
        Start(stock: 1).Fill(1, Staff);
        battle.Modify("perk_PlayerSquadsCritChance 100 10").Squad("swords", battle.Tile(3, 3));
        // The high health keeps the enemies alive through the measurement, so that hits go on
        // being rolled.
        foreach (var enemy in battle.Spawn("sword*6", battle.Tile(4, 3))) enemy.ReplaceUnitHealth(5000);
        Use(1, battle.Tile(4, 3));
        // Waits for the first critical hit, so that its one-time allocations fall before the
        // measuring.
        battle.Until(() => battle.All(HitCritical).Length > 0);

        // Pools grow once, whenever something happens for the first time; a fault allocates again and again.
        string[] features = ["Consumable", "Modifier", "Perk", "Stun"];
        // Keeps only the systems that allocate in all six stretches of two seconds. One that is
        // missing from a single stretch drops out.
        var always = Enumerable.Range(0, 6).Select(_ => Allocating()).Aggregate(static (before, now) => [.. before.Intersect(now)]);
        Assert.DoesNotContain(always, system => features.Any(system.Contains));

        string[] Allocating()
        {
            var timings = SystemTimings.Current = new();
            battle.Run(2);
            SystemTimings.Current = null;
            // Keeps only the text after the amount, since the number of bytes may differ between
            // stretches and would spoil the intersection.
            return [.. timings.Allocating().Select(line => line.Split("bytes")[1])];
        }
    }

    static ConsumablesBoosterConfig Config(int card) => RootConfig.Instance.consumablesBundleConfig.boosters[card - 1];

    BoosterTests Start(int stock = 0, int pearls = 0)
    {
        battle = new(Profiles.With("consumables").WithWallet(0, pearls));
        // The stock is written to the profile before the battle starts, separately for each of the
        // three boosters.
        foreach (var card in (int[])[Staff, Lantern, Scroll]) Game.Profile.SetInt($"Consumables.Quantity-{Config(card).metaId}", stock);
        battle.Start().Run(1.5f);
        return this;
    }

    void Open(int slot) => Game.Tap($"Booster{slot}").Until("BoosterSelection").Run(.3f);

    /// <summary>
    /// Needs the card in stock, because a card with none offers Buy instead of Use.
    /// </summary>
    BoosterTests Fill(int slot, int card)
    {
        Open(slot);
        Game.Tap($"Card{card}/Use").Run(.5f);
        return this;
    }

    /// <summary>
    /// The first tap arms the slot and the second picks the target at its place on the screen, so
    /// the slot must be filled and no longer cooling.
    /// </summary>
    void Use(int slot, GameEntity target)
    {
        Game.Tap($"Booster{slot}").Run(.5f);
        Game.Tap(SceneFinder.PlaceOf(target.sceneObject.value)!.Value).Frames();
    }

    /// <summary>
    /// Counts what is left outside the slots: a booster that has been put into one is already
    /// subtracted.
    /// </summary>
    int Stock(int card) => battle.Contexts.meta.Boosters.Find(Config(card).metaId)!.consumableQuantity.value;

    /// <summary>
    /// An empty slot has no booster id and is filtered out, so the length is the number of filled
    /// slots.
    /// </summary>
    string[] Slotted() =>
        [.. battle.Contexts.ui.AllOf(UiMatcher.GameConsumablesMenuItem, UiMatcher.ConsumableMetaId).Select(slot => slot.consumableMetaId.value)];
}
