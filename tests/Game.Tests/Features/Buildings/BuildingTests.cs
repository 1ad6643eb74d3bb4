/*
 * Covers the life of buildings: damage and mending, falling, cleansing, protection by squads, and
 * the signs that show all this. Each test starts a battle from a drawing, acts through Hit or a
 * squad's order, lets frames pass and then compares the building's state flags with its view. The
 * expected times and amounts follow from the numbers in BuildingBattle's Config, so a change there
 * must be carried over to the ranges here.
 */
using Game.Runtime.Core;

namespace Game.Tests.Features.Buildings;

public class BuildingTests : BuildingBattle
{
    [Theory]
    [InlineData(Hard)]
    [InlineData(Insane)]
    public void A_shrine_that_arrives_cursed_loses_no_battle(int difficulty)
    {
        Start(difficulty, """
            0  0M 0  0  0  | 1 1 1 2 2
            0  0  0  0  0C | 1 1 1 2 2
            """, "sword");
        var shrine = CursedShrine;
        Assert.True(Monastery is { isBuildingActiveState: true, isBuildingCleansedState: true });
        Assert.True(shrine is { isBuildingInactiveState: true, isBuildingDesecratedState: false });

        // It has no health to lose before its land has joined.
        Hit(shrine, 10);
        // Once its land has joined, the shrine turns from inactive to desecrated with all 100
        // health, which proves that the earlier hit of 10 took nothing.
        Game.Until(() => shrine.isBuildingActiveState);
        Assert.True(shrine is { isBuildingDesecratedState: true, isBuildingManaChargingState: false, buildingHealthCurrent.value: 100 });

        Game.Run(1);
        Battle.Enemies.Single().isRequestSelfUnitKill = true;
        Game.Until(AppStateMatcher.AppStateVictory).Frames();
        Assert.True(shrine.isBuildingCleansedState);
        Assert.True(ViewOf(shrine)._dummyNormalModel.ActiveSelf);
    }

    /// <summary>
    /// The rows differ in what a fall means: the monastery's loses the battle on Normal, a shrine's
    /// does not, but on Insane it does.
    /// </summary>
    [Theory]
    [InlineData(Normal, true, true)]
    [InlineData(Normal, false, false)]
    [InlineData(Insane, false, true)]
    public void A_building_without_health_falls(int difficulty, bool isMonastery, bool isBattleLost)
    {
        Start(difficulty);
        var building = isMonastery ? Monastery : Shrine;
        // One point of health is left, so the building must still stand; the hit of 50 below then
        // exceeds what is left, and health has to stop at 0.
        Hit(building, building.buildingHealthMaximum.value - 1);
        Game.Frames(3);
        Assert.True(building.isBuildingCleansedState);

        Hit(building, 50);
        Game.Run(8);
        Assert.True(building is { isBuildingDesecratedState: true, buildingHealthCurrent.value: 0 });
        Assert.Equal(isBattleLost, Game.IsIn(AppStateMatcher.AppStateDefeat));
        Assert.True(ViewOf(Shrine)._dummyInfectedModel.ActiveSelf);
        Assert.False(IsShown(ViewOf(Shrine)._normalHUD));
    }

    [Fact]
    public void A_building_mends_only_when_it_has_been_left_alone()
    {
        Start();
        var shrine = Shrine;
        Hit(shrine, 15);
        Hit(shrine, 15);
        Game.Run(1.5f);
        // A hit without damage still restarts the 2 second cooldown. Otherwise 1.5 + 1.9 = 3.4
        // seconds would have passed since the last hit and mending would have begun; health stays
        // at 100 - 15 - 15 = 70.
        Hit(shrine, 0);
        Game.Run(1.9f);
        Assert.Equal(70, shrine.buildingHealthCurrent.value);

        // Three paused seconds would outlast the rest of the cooldown if it ran on real time, so
        // unchanged health shows that it follows game time.
        Time.SetPause(true, TimeType.Game);
        Game.Run(3);
        Assert.Equal(70, shrine.buildingHealthCurrent.value);
        Time.SetPause(false, TimeType.Game);

        // About .1 seconds of cooldown remain, then 30 health return at 10 per second: 3.1 seconds
        // in all. The timer component goes only when mending is done.
        Assert.InRange(Measure(() => !shrine.hasBuildingHealthRegenerationTimer), 3, 3.4f);
        Assert.Equal(100, shrine.buildingHealthCurrent.value);
    }

    [Fact]
    public void A_hero_cleanses_a_shrine_by_staying_and_starts_over_after_leaving()
    {
        Start();
        var shrine = CursedShrine;
        var view = ViewOf(shrine);
        var hero = Battle.Squad("swords", Battle.Tile(2, 1));
        Battle.Order(hero, Battle.Tile(3, 1)).Until(() => shrine.hasBuildingShrineCleansingTimeCounter);
        Assert.True(IsShown(view._infectedHUD));
        Assert.Equal(0, view._infectedHUD!._frontFill.FillAmount);

        Battle.Run(1);
        // One of three seconds has passed, so the bar is about a third full.
        Assert.InRange(view._infectedHUD._frontFill.FillAmount, .25f, .4f);
        // Four seconds away are more than the two still missing, so a counter that ran on without
        // the hero would have cleansed the shrine.
        Battle.Order(hero, Battle.Tile(2, 1)).Run(4);
        Assert.True(shrine.isBuildingDesecratedState);
        Assert.False(IsShown(view._infectedHUD));

        Battle.Order(hero, Battle.Tile(3, 1)).Until(() => shrine.isBuildingOnPlayerStay);
        // The full 3 seconds are needed again, which shows that the second already spent was
        // dropped.
        Assert.InRange(Measure(() => shrine.isBuildingCleansedState), 3, 3.2f);
        Assert.True(shrine.isBuildingManaChargingState);
        Assert.True(view._dummyNormalModel.ActiveSelf);
        Assert.False(IsShown(view._infectedHUD));
    }

    [Fact]
    public void A_shrine_is_protected_until_the_last_hero_leaves()
    {
        Start();
        var swords = Battle.Squad("swords", Battle.Tile(1, 0));
        var bows = Battle.Squad("bows", Battle.Tile(0, 1));
        // Only the swords step away here; the bows stay next to the shrine and must keep it
        // protected alone.
        Battle.Order(swords, Battle.Tile(2, 0)).Run(3);
        Assert.True(Shrine.isBuildingShrineProtectedState);
        Assert.True(IsShown(ViewOf(Shrine)._shieldHUD));

        Battle.Order(bows, Battle.Tile(0, 2)).Run(3);
        Assert.False(Shrine.isBuildingShrineProtectedState);
        Assert.False(IsShown(ViewOf(Shrine)._shieldHUD));
    }

    [Fact]
    public void The_health_bar_shows_what_a_hit_took_and_goes_when_all_is_mended()
    {
        Start();
        var bar = ViewOf(Shrine)._healthHUD!;
        // The width is read before any hit, while the bar stands for full health, and serves as
        // the measure for the shares below.
        var full = bar._frontFill.RectTransform.SizeDelta.X;
        Assert.False(IsShown(bar));

        Hit(Shrine, 20);
        Game.Run(.2f);
        Assert.True(IsShown(bar));
        // The front fill drops to .8 at once while the back fill still shows the old health; it
        // catches up later, so the gap between them is the damage taken.
        AssertFills(.8f, 1);
        Hit(Shrine, 20);
        Game.Run(.25f);
        AssertFills(.6f, .8f);
        Game.Run(.7f);
        AssertFills(.6f, .6f);

        // 40 lost health need 2 seconds of cooldown and 4 of mending. Almost one second has passed
        // since the last hit, so 6 more are enough.
        Game.Run(6);
        Assert.False(IsShown(bar));

        void AssertFills(float front, float back)
        {
            Assert.Equal(front, bar._frontFill.RectTransform.SizeDelta.X / full, 3);
            Assert.Equal(back, bar._backFill.RectTransform.SizeDelta.X / full, 3);
        }
    }

    [Fact]
    public void Signs_and_lights_end_with_the_battle()
    {
        Start();
        Hit(Shrine, 20);
        World.CreateEntity().AddRequestHealingBuildingHighlight(true);
        Game.Frames(2);
        Assert.True(Shrine.isBuildingHighlightState);
        Assert.False(CursedShrine.isBuildingHighlightState);
        Assert.True(IsShown(ViewOf(Shrine)._normalHUD));

        // More damage than the monastery has health ends the battle while the shrine is still hurt
        // and lit, so its signs have a reason to be on until then.
        Hit(Monastery, 500);
        Game.Until(AppStateMatcher.AppStateDefeat).Frames();
        Assert.False(Shrine.isBuildingHighlightState);
        Assert.False(IsShown(ViewOf(Shrine)._healthHUD));
        Assert.False(IsShown(ViewOf(Shrine)._normalHUD));
    }
}
