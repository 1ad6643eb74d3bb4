/*
 * Checks how mana is gathered, capped, spent on raising the monastery and dropped by enemies,
 * inside battles that really run. A test starts a battle through the inherited helpers, plants
 * request entities in the world or writes the pool's value directly, lets frames or time pass, and
 * reads the result from the pool and the buildings. Requests take effect only once frames have
 * run, so asserting straight after creating one would see the old state.
 */
using Engine;
using Game.Runtime.Configs.Units;
using Game.Runtime.Features.AppStateFeature;
using Game.Runtime.Features.GameFeatures;
using Game.Runtime.Features.GameFeatures.BuildingFeature;
using Game.Runtime.Features.MetaFeatures;

namespace Game.Tests.Features.Buildings;

public class ManaTests : BuildingBattle
{
    int Mana => Pool.manaCurrent.value;

    [Fact]
    public void Cleansed_buildings_gather_mana_each_at_its_own_pace()
    {
        // The monastery charges in 10 and the shrine in 16, so a run of 35 gives 3 + 2.
        Start();
        Game.Run(35);
        // Three from the monastery, two from the shrine, none from the cursed one.
        Assert.Equal(5, Mana);

        Hit(Shrine, 100);
        // At 55 the monastery has completed two more charges, at 40 and 50. The shrine's third
        // would have come at 48, so a total of 7 shows that the hit stopped it.
        Game.Run(20);
        Assert.Equal(7, Mana);
    }

    /// <summary>
    /// The pool starts at 8. Gains of 3 and 4 would make 15 but stop at 12. With a gain of 3 and a
    /// cost of 10 the rest is 1, so the gain counts before the cost. Spending 11 ends at 0, and a
    /// negative cost leaves 8.
    /// </summary>
    [Theory]
    [InlineData(new[] { 3, 4 }, 0, 12, 4)]
    [InlineData(new[] { 3 }, 10, 1, 3)]
    [InlineData(new int[0], 11, 0, 0)]
    [InlineData(new int[0], -3, 8, 0)]
    public void The_pool_stays_between_nothing_and_its_limit(int[] gains, int spend, int left, float reportedGain)
    {
        Start();
        Pool.manaCurrent.value = 8;
        World.CreateEntity().AddRequestManaSpend(spend);
        foreach (var gain in gains) World.CreateEntity().AddRequestManaGain(gain);
        Game.Frames();
        Assert.Equal(left, Mana);
        Assert.True(Pool.isManaChangedEvent);
        Assert.Equal(reportedGain, Pool.hasManaGainEvent ? Pool.manaGainEvent.value : 0);
    }

    [Fact]
    public void Hard_is_played_without_mana()
    {
        Start();
        // The first battle had a pool, so this also shows that no pool is carried over into Hard.
        Start(Hard);
        World.CreateEntity().isRequestBuildingLevelUp = true;
        Game.Run(12);
        Assert.Empty(World.ManaPools);
        Assert.Equal(0, Monastery.buildingActiveLevel.value);
    }

    [Fact]
    public void The_monastery_grows_as_far_as_it_is_paid_for_and_unlocked()
    {
        Start();
        var view = Monastery.sceneObject.value.GetComponent<MonasteryView>()!;
        // Without a window the monastery has no models.
        SceneObject[] models = [.. Enumerable.Range(0, 3).Select(level => new SceneObject($"Level {level}", view._modelParent))];
        // Level 1 costs 6: with 5 nothing is taken, with 6 the pool is emptied.
        LevelUp(mana: 5);
        Assert.Equal((0, 5), (Monastery.buildingActiveLevel.value, Mana));

        LevelUp(mana: 6);
        Assert.Equal((1, 0), (Monastery.buildingActiveLevel.value, Mana));
        Assert.Equal(20 + 5 * 2, Pool.manaLimit.value);
        Assert.Equal(5, Monastery.buildingManaChargeTime.value);
        // This level names no time for shrines.
        Assert.Equal(16, Shrine.buildingManaChargeTime.value);
        Assert.Equal([false, true, false], models.Select(static model => model.ActiveSelf));
        Assert.Equal(view._healthHUDPositionsY[1], view._squadHealingItem!.Transform.Position.Y, 3);

        // The pool is full at its limit of 30, yet nothing is spent: here it is the unlocking that
        // stops the next level.
        LevelUp(mana: 30);
        Assert.Equal((1, 30), (Monastery.buildingActiveLevel.value, Mana));
    }

    [Fact]
    public void Raising_the_monastery_keeps_the_room_that_a_stage_has_given()
    {
        Start();
        // Level 1 alone would set the limit to 30; the larger 40 must survive, and 40 - 6 leaves
        // 34.
        Pool.ReplaceManaLimit(40);
        LevelUp(mana: 40);
        Assert.Equal((1, 34, 40), (Monastery.buildingActiveLevel.value, Mana, Pool.manaLimit.value));
    }

    [Fact]
    public void Mana_speed_never_compounds_and_holds_for_one_whole_battle()
    {
        // A difficulty's modifier asks before the island is there.
        var loading = Game.Contexts.appState.GetStarting(AppStateMatcher.AppStateGameLoading);
        Game.FrameEnded += AskWhileLoading;
        Start();
        Game.FrameEnded -= AskWhileLoading;
        // 10 / 1.25 = 8, however many frames asked for it.
        Assert.Equal(8, Monastery.buildingManaChargeTime.value);

        Game.Until(() => Monastery.buildingManaChargedPercent.value >= .4f);
        World.CreateEntity().AddRequestApplyManaGenerationSpeed(2);
        // The new speed replaces the old one: 10 / 2 = 5, not 8 / 2. The charge already gathered
        // is kept, so the remaining 60 % of 5 takes about 3.
        Assert.InRange(Measure(() => Mana == 1), 2.9f, 3.2f);
        Assert.Equal(5, Monastery.buildingManaChargeTime.value);

        LevelUp(mana: 6);
        // The speed also applies to the new level's time: 5 / 2.
        Assert.Equal(2.5f, Monastery.buildingManaChargeTime.value);
        Assert.Equal(8, Shrine.buildingManaChargeTime.value);

        Start();
        Assert.Equal(10, Monastery.buildingManaChargeTime.value);

        void AskWhileLoading()
        {
            if (!loading.IsEmpty) World.CreateEntity().AddRequestApplyManaGenerationSpeed(1.25f);
        }
    }

    [Fact]
    public void An_enemy_leaves_the_largest_drop_that_it_draws_and_the_orbs_pay_when_they_have_risen()
    {
        // Charging this slowly, the buildings add nothing during the test, so the mana counted
        // comes from orbs. It has to be set before the battle starts.
        Config.monasteryLevels[0].monasteryManaChargeTime = Config.monasteryLevels[0].shrineManaChargeTime = 1000;
        Game.UntilMainScreen();
        Game.Contexts.meta.AllOf(MetaMatcher.UnitManaDrops).Find("id_unit_enemy_sword")!.unitManaDrops.value = Json.Read<UnitManaDropChance[]>("""
            [{ "_amount": 1, "_chance": 100 }, { "_amount": 9, "_chance": 0 }, { "_amount": 4, "_chance": 100 }]
            """);
        Start(Normal, "0M 0 0 0 | 1 1 1 2\n0 0 0 0 | 1 1 1 2", "sword");
        Game.Until(() => Battle.Enemies.Length > 0).Frames(2);
        var orbs = Battle.All(GameMatcher.ManaWorld);
        // Of the drops 1, 9 and 4 the 9 has no chance, so 4 is the largest drawn. The orbs exist
        // while the enemy lives but stay hidden.
        Assert.Equal(4, orbs.Length);
        Assert.False(Game.IsShown("mana-orb"));

        // Keeps the battle open.
        Battle.Spawn("incorporeal", Battle.Tile(2, 0))[0].ReplaceUnitWaveNumber(1);
        Battle.Enemies[0].isRequestSelfUnitKill = true;
        Game.Until("mana-orb");
        Assert.Equal(4, orbs.Select(static orb => orb.Position with { Y = 0 }).Distinct().Count());
        Game.Run(.3f);
        Assert.Equal(0, Mana);
        Game.Run(1);
        Assert.Equal(4, Mana);
        Assert.False(Game.IsShown("mana-orb"));

        // The same orbs serve again, and two enemies need no more than eight.
        var later = Battle.Spawn("sword*2", Battle.Tile(2, 0));
        foreach (var enemy in later) enemy.isUnitManaDropEnabledState = enemy.isRequestSelfUnitKill = true;
        Game.Run(1.3f);
        Assert.Equal(8, Battle.All(GameMatcher.ManaWorld).Length);
        Assert.Equal(10, Mana);
    }

    void LevelUp(int mana)
    {
        // Overwrites whatever the buildings have gathered, so that the outcome depends on the
        // given amount alone.
        Pool.manaCurrent.value = mana;
        World.CreateEntity().isRequestBuildingLevelUp = true;
        Game.Frames();
    }
}
