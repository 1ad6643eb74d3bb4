/*
 * Follows wounded squads into a building, through healing and out again, and through what can
 * interrupt them on the way. Wounded makes a squad with few regulars left; Send creates the
 * request to enter directly, while Select and a tile request act as the player's taps do. The hero
 * carries the state of the whole squad, such as its health and its claim on a building, and the
 * building is occupied from the claim until the last unit has left. Many tests end in
 * AssertInTheField, which checks that hero, regulars and tile agree again.
 */
using Engine;
using Game.Runtime.Features.GameFeatures;
using Game.Runtime.Features.GameFeatures.BuildingFeature;
using Game.Runtime.Features.GameFeatures.HealthFeature;
using Game.Runtime.Features.MetaFeatures;
using Game.Runtime.Features.UIFeatures.SquadHealingMenuFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using Game.Tests.Features.Combat;
using GameUtilities.Runtime;

namespace Game.Tests.Features.Buildings;

public class HealingTests : BuildingBattle
{
    [Theory]
    [InlineData("swords")]
    [InlineData("bows")]
    [InlineData("spears")]
    [InlineData("mages")]
    public void A_wounded_squad_walks_in_and_comes_out_whole(string kind)
    {
        Start();
        var hero = Wounded(kind, Battle.Tile(2, 1), regularsLeft: 2);
        var regulars = Battle.RegularsOf(hero);
        var badge = BadgeOf(Monastery);
        // The missing share is taken before the squad goes in, because health rises from then on
        // and both the timer and the measured stay are compared with it.
        var missing = 1 - hero.unitHealth.value / hero.unitHealthMaximum.value;
        Select(hero);
        Assert.True(badge._healingButtonImage.ActiveInHierarchy);
        Assert.False(BadgeOf(CursedShrine)._healingButtonImage.ActiveInHierarchy);

        Game.Run(.5f).Tap("Monastery/Pin").Frames(2);
        var lastSeenAt = hero.Position;
        // Until stops at every change of position, so lastSeenAt ends up as the last place where
        // the hero stood outside.
        while (!hero.hasUnitInBuilding)
        {
            lastSeenAt = hero.Position;
            Game.Until(() => hero.hasUnitInBuilding || hero.Position != lastSeenAt);
        }
        // The distance is squared: 25 means that the hero disappeared at most 5 units from the
        // monastery, not somewhere on the way.
        Assert.InRange(GameTools.GetSqrDistanceXZ(lastSeenAt, Monastery.Position), 0, 25);
        Assert.All(regulars.Append(hero), static unit => Assert.False(unit.isUnit || unit.sceneObject.value.ActiveSelf));
        Assert.False(badge._healingButtonImage.ActiveInHierarchy);
        Assert.True(badge._timerContainer.ActiveInHierarchy);
        // At .2 of full health per second, a squad that lacks .6 should read 3 seconds; a
        // tolerance of one allows for time passed and rounding.
        Assert.Equal(MathF.Round(missing / .2f), float.Parse(badge._timerText.Text), 1f);

        Assert.Equal(missing / .2f, Measure(() => hero.isUnit), .15f);
        Assert.False(badge._timerContainer.ActiveInHierarchy);
        // One step for each regular, and one to close the door.
        Assert.InRange(Measure(() => !Monastery.hasBuildingOccupied) / (hero.unitSquadSize.value + 1), .25f, .32f);
        Game.Run(4);
        Assert.Equal(hero.unitHealthMaximum.value, hero.unitHealth.value);
        AssertInTheField(hero, hero.unitSquadSize.value);
    }

    [Fact]
    public void Nobody_vanishes_at_the_ladder_to_the_door()
    {
        Start(drawing: """
            1M 1  1
            1  1  1
            0^ 0  0
            0  0  0
            """);
        var hero = Wounded("swords", Battle.Tile(0, 0), regularsLeft: 5);
        var spears = Battle.Squad("spears", Battle.Tile(0, 1));
        var bows = Battle.Squad("bows", Battle.Tile(1, 1));
        var outside = Battle.RegularsOf(hero).Append(hero).ToList();
        var farthest = 0f;
        // All want to climb at the same time.
        Battle.Order(spears, Battle.Tile(2, 3)).Order(bows, Battle.Tile(1, 3));
        Send(hero, Monastery);
        while (outside.Count > 0)
        {
            // Positions are noted before the frame, since a unit that enters during it has to be
            // judged by where it stood last. Units are removed only after the comparison, which
            // keeps both lists in step.
            var places = outside.ConvertAll(static unit => unit.Position);
            Game.Frames();
            foreach (var (unit, place) in outside.Zip(places))
                if (unit.hasUnitInBuilding) farthest = MathF.Max(farthest, GameTools.GetSqrDistanceXZ(place, Monastery.Position));
            outside.RemoveAll(static unit => unit.hasUnitInBuilding);
        }
        // The lower bound fails if nothing was measured and farthest kept its 0; the upper one is
        // again 5 units, squared.
        Assert.InRange(farthest, 1, 25);
    }

    [Fact]
    public void A_squad_goes_in_at_last_although_one_of_them_walks_and_gets_no_nearer()
    {
        Start();
        var hero = Wounded("swords", Battle.Tile(2, 1), regularsLeft: 5);
        var last = Battle.RegularsOf(hero)[0];
        var place = last.Position;
        Send(hero, Monastery);
        // After each frame the regular is put back where it began, so it keeps walking without
        // getting nearer. Once it is inside, isUnit is false and it is left alone, and the squad
        // must not wait for it for ever.
        Game.FrameEnded += () =>
        {
            if (last.isUnit) last.transform.value.Position = place;
        };
        Battle.Until(() => hero.hasUnitInBuilding);
    }

    [Fact]
    public void A_squad_that_is_sent_in_as_it_steps_from_the_door_shows_no_trail()
    {
        Start();
        var hero = Wounded("bows", Battle.Tile(2, 3), regularsLeft: 2);
        // Units are asked for their tile in every fourth frame.
        for (var phase = 0; phase < 4; phase++)
        {
            // Starting once at each remainder of 4 covers every position in that cycle, so the
            // result does not depend on when the order happens to come.
            Battle.Until(() => Clock.Frame % 4 == phase);
            Send(hero, Monastery).Frames();
            // The hero is moved by hand to the next tile, as if caught in the step, before its
            // tile is asked for again.
            hero.transform.value.Position = Battle.Tile(3, 3).Position;
            Battle.Frames(2);
            Assert.Empty(Battle.All(GameMatcher.HeroPathPointDraw, GameMatcher.UnitHeroId));
            // The next round needs the squad back at the door and the claim gone, or its order
            // would meet a building that is still occupied.
            Battle.Order(hero, Battle.Tile(2, 3)).Until(() => hero.isIdle && !Monastery.hasBuildingOccupied);
        }
    }

    [Fact]
    public void Whoever_comes_out_and_stays_at_the_door_stands_still()
    {
        Start();
        var hero = Wounded("swords", Battle.Tile(2, 1), regularsLeft: 5);
        var regulars = Battle.RegularsOf(hero);
        Send(hero, Monastery).Until(() => hero.hasUnitInBuilding);
        // Movement is forbidden while they are inside, so they come out unable to walk off; a
        // walking animation would then have nothing to do with their movement.
        foreach (var regular in regulars) regular.isAiAllowMovement = false;
        Game.Until(() => regulars.All(static regular => regular.isUnit), 60).Run(3);
        Assert.All(regulars, static regular => Assert.Equal("idle", regular.skeletonAnimation.value.Playing.Animation!.Name));
    }

    [Fact]
    public void A_screen_of_badges_has_one_for_each_building_in_every_battle()
    {
        Start();
        var template = new Template<SquadHealingItemView>("badge", static () =>
        {
            var part = Ui.Rect("Part").With<PointerClickHandler>(out var taps);
            var badge = new SquadHealingItemView { _healingButtonImage = part.SceneObject, _timerContainer = part.SceneObject, _heartTaps = taps };
            return Ui.Rect("Badge", part).With<Canvas>().SceneObject.AddComponent(badge);
        });
        var screen = Ui.Screen("Badges").SceneObject.AddComponent(new UiSquadHealingView { _itemTemplate = template });
        var menu = screen.Ctor(Game.Contexts.ui);

        // The second list is shorter than the first, so a badge left over from the earlier battle
        // would show up as a surplus.
        foreach (var buildingIds in (int[][])[[0, 1, 2], [0, 1]])
        {
            menu.ReplaceSquadHealingMenuItemCount(buildingIds);
            Game.Frames();
            // Badges under other parents are left out, so only those made by this screen count.
            var badges = Game.Contexts.ui.AllOf(UiMatcher.SquadHealingMenuItem).Where(badge => badge.transform.value.Parent == screen.Transform);
            Assert.Equal(buildingIds, badges.Select(static badge => badge.squadHealingMenuItemBuildingId.value));
            Start();
        }
    }

    [Fact]
    public void A_whole_squad_stays_where_it_is_and_a_taken_building_takes_no_other()
    {
        Start();
        var whole = Battle.Squad("spears", Battle.Tile(1, 2));
        var first = Wounded("swords", Battle.Tile(2, 1), regularsLeft: 2);
        var second = Wounded("bows", Battle.Tile(3, 2), regularsLeft: 2);
        // The order matters: the whole squad asks first and is refused for having nothing to heal,
        // then the first wounded one claims the building, and the second finds it taken. Two
        // frames between them let each request be served.
        foreach (var hero in (GameEntity[])[whole, first, second]) Send(hero, Monastery).Frames(2);
        Assert.Equal(first.id.value, Monastery.buildingOccupied.heroId);
        Assert.False(whole.hasUnitHeroMoveToBuilding || second.hasUnitHeroMoveToBuilding);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(.98f)]
    public void No_timer_flashes_up_for_a_squad_that_became_almost_whole_on_its_way_in(float healthShare)
    {
        Start();
        var hero = Wounded("spears", Battle.Tile(2, 1), regularsLeft: 2);
        Send(hero, Monastery).Frames(2);
        // Health is raised after the order was accepted, since a whole squad would not be sent in
        // at all. At .98 only .02 / .2 = .1 seconds of healing remain, too little for a timer.
        hero.unitHealth.value = hero.unitHealthMaximum.value * healthShare;
        Game.Until(() => hero.hasUnitInBuilding);
        // The check is made in every frame until the building is free, because a timer that
        // flashed up for one frame would be missed at the end.
        while (Monastery.hasBuildingOccupied)
        {
            Assert.False(BadgeOf(Monastery)._timerContainer.ActiveInHierarchy);
            Assert.Empty(Game.Contexts.ui.AllOf(UiMatcher.SquadHealingMenuItemHeroId));
            Game.Frames();
        }
    }

    [Fact]
    public void Hearts_and_lights_go_out_with_the_squad_that_goes_in_and_wait_until_it_has_left()
    {
        Start();
        var first = Wounded("swords", Battle.Tile(2, 1), regularsLeft: 2);
        var second = Wounded("bows", Battle.Tile(3, 2), regularsLeft: 2);
        Select(first);
        Assert.True(HasHeart(Monastery));
        World.CreateEntity().AddRequestBuildingSelect(Monastery.id.value);
        Game.Until(() => first.hasUnitInBuilding);
        Game.Frames(3);
        Assert.False(HasHeart(Monastery) || HasHeart(Shrine) || Monastery.isBuildingHighlightState);

        Select(second);
        Assert.True(HasHeart(Shrine));
        // The hero's exit timer is already running here, but the building stays occupied until the
        // squad is out, so the monastery must not offer its heart yet.
        Game.Until(() => first.hasUnitHeroExitBuildingTimer);
        Game.Frames(2);
        Assert.False(HasHeart(Monastery));

        // A badge can be hidden either through its button's object or through its canvas, so both
        // have to be on.
        static bool HasHeart(GameEntity building) =>
            BadgeOf(building)._healingButtonImage.ActiveInHierarchy && BadgeOf(building).GetComponent<Canvas>()!.Enabled;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Another_order_brings_back_those_who_were_in_already(bool isToTheDoorstep)
    {
        Start();
        var hero = Wounded("swords", Battle.Tile(2, 1), regularsLeft: 5);
        // Waits for the moment when at least one regular is inside while the squad is still
        // entering, so the new order meets a divided squad.
        Send(hero, Monastery).Until(() => Battle.RegularsOf(hero).Any(static regular => regular.hasUnitInBuilding));
        Assert.True(hero.isUnitEntersBuilding);

        // The doorstep case orders the squad to the tile it is on already, where no walk would be
        // needed but those inside must still come out.
        var tile = isToTheDoorstep ? Battle.All(GameMatcher.Tile).Single(tile => tile.id.value == hero.currentTileId.value) : Battle.Tile(4, 3);
        Select(hero);
        World.CreateEntity().AddRequestSelectTile(tile.id.value);
        Game.Run(8);
        Assert.False(Monastery.hasBuildingOccupied);
        Assert.InRange(GameTools.GetSqrDistanceXZ(tile.Position, hero.Position), 0, 1);
        // Still five regulars: an entry that was broken off brings back those inside without
        // healing anyone.
        AssertInTheField(hero, 5);
    }

    [Fact]
    public void A_squad_that_is_picked_in_the_bar_while_it_heals_obeys_as_soon_as_its_hero_is_out()
    {
        Start();
        var hero = Wounded("swords", Battle.Tile(2, 1), regularsLeft: 5);
        Send(hero, Monastery).Until(() => hero.hasUnitInBuilding).Frames(3);
        // The squad is picked while its hero is hidden inside; the tile tapped later must still
        // reach it without a second selection.
        Game.Contexts.ui.CreateEntity().AddRequestSelectSquadsMenuItemControl(hero.id.value);
        Game.Until(() => hero.isUnit).Frames(3);

        World.CreateEntity().AddRequestSelectTile(Battle.Tile(4, 3).id.value);
        Game.Frames(2);
        Assert.Equal(Battle.Tile(4, 3).id.value, hero.moveToTileId.value);
        Game.Run(8);
        AssertInTheField(hero, hero.unitSquadSize.value);
    }

    [Fact]
    public void A_squad_that_is_told_to_stay_where_it_is_frees_the_building()
    {
        Start();
        var hero = Wounded("swords", Battle.Tile(2, 1), regularsLeft: 3);
        // The building is claimed as soon as the request is served, before anyone arrives, so an
        // order to the squad's own tile has to give up that claim although it leads nowhere.
        Send(hero, Monastery).Frames(2).Order(hero, Battle.Tile(2, 1)).Run(2);
        Assert.False(Monastery.hasBuildingOccupied);
        AssertInTheField(hero, 3);
    }

    [Fact]
    public void A_falling_shrine_puts_the_squad_out_with_what_it_has_recovered()
    {
        Start();
        var hero = Wounded("swords", Battle.Tile(2, 1), regularsLeft: 1);
        var size = hero.unitSquadSize.value;
        // Health is counted in regulars here: 3.4 / size is the share at which three are whole and
        // a fourth has partly recovered.
        Send(hero, Shrine).Until(() => hero.unitHealth.value / hero.unitHealthMaximum.value > 3.4f / size);
        Hit(Shrine, 100);
        Game.Until(() => !Shrine.hasBuildingOccupied).Run(3);
        // One frame heals .1 * .05 = .005 of the squad, about .03 regulars for a size of 6, so the
        // range leaves room for a few frames but not for health lost or given on the way out.
        Assert.InRange(hero.unitHealth.value / hero.unitHealthMaximum.value * size, 3.4f, 3.6f);
        // The partly recovered regular counts as a living one, so 3.4 comes out as four.
        AssertInTheField(hero, 4);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(10)]
    public void A_squad_turns_back_from_a_shrine_that_falls_before_it_gets_there(int framesOnTheWay)
    {
        Start();
        var hero = Wounded("swords", Battle.Tile(4, 3), regularsLeft: 3);
        // Without any frame between, the shrine falls just before the squad's claim is served.
        Send(hero, Shrine).Frames(framesOnTheWay);
        // 100 is the shrine's whole health. With 10 frames the squad has been under way for half a
        // second; in both cases it must end up with neither a claim nor a stay at the shrine.
        Hit(Shrine, 100);
        Game.Run(10);
        Assert.False(Shrine.hasBuildingOccupied || Shrine.isBuildingOnPlayerStay);
        AssertInTheField(hero, 3);
    }

    [Fact]
    public void A_squad_that_dies_at_the_door_frees_the_building_and_leaves_nobody_inside()
    {
        Start();
        var hero = Wounded("swords", Battle.Tile(2, 1), regularsLeft: 5);
        var other = Wounded("bows", Battle.Tile(3, 2), regularsLeft: 2);
        Send(hero, Monastery).Until(() => Battle.RegularsOf(hero).Any(static regular => regular.hasUnitInBuilding));
        // Health and the count of living units are both set to 0, so the squad dies at once while
        // some of its regulars are inside and others are not.
        hero.ReplaceUnitHealth(0);
        hero.ReplaceUnitSquadAliveUnitsCount(0);
        Game.Frames(2);
        Assert.Empty(Battle.All(GameMatcher.UnitInBuilding));

        // A second squad that goes through the whole visit proves that the building can be used
        // again, not just that its marks are gone.
        Send(other, Monastery).Until(() => other.isUnitHeroExitBuildingEvent);
    }

    [Fact]
    public void A_hero_who_comes_out_among_raiders_strikes_them()
    {
        Start();
        var hero = Wounded("swords", Battle.Tile(2, 1), regularsLeft: 5);
        Send(hero, Monastery).Until(() => hero.hasUnitHeroExitBuildingTimer);
        // The raiders appear at the door while the hero is about to come out. Their 10,000 health
        // keeps them standing long enough for him to strike.
        foreach (var raider in Battle.Spawn("sword*4", Battle.Tile(2, 3))) raider.ReplaceUnitHealth(10_000);
        Battle.Until(() => hero.isUnitAttackStartEvent, seconds: 6);
    }

    [Fact]
    public void Regulars_who_went_in_from_a_fight_at_the_door_take_up_the_next_one()
    {
        Start();
        var hero = Wounded("swords", Battle.Tile(2, 3), regularsLeft: 5);
        foreach (var raider in Battle.Spawn("sword*4", Battle.Tile(2, 3))) raider.ReplaceUnitHealth(10_000);
        // The list is taken before the visit, so the last check asks the same regulars who fought
        // earlier and not those who were healed back to life inside.
        var regulars = Battle.RegularsOf(hero);
        Battle.Until(DoAllFight);
        Send(hero, Monastery).Until(() => hero.hasUnitInBuilding).Until(() => hero.isUnitHeroExitBuildingEvent);
        Battle.Until(DoAllFight, 5);

        bool DoAllFight() => regulars.All(regular => Battle.TargetOf(regular) != null);
    }

    [Fact]
    public void A_squad_called_away_from_the_door_gets_past_the_raiders_there()
    {
        Start();
        var hero = Wounded("swords", Battle.Tile(2, 1), regularsLeft: 5);
        Send(hero, Monastery).Until(() => hero.isUnitEntersBuilding);
        // With this much health the raiders cannot be cut down in time, so the squad has to get
        // past them: its target tile must be reached, and so removed, within 6 seconds.
        foreach (var raider in Battle.Spawn("sword*4", Battle.Tile(2, 1))) raider.ReplaceUnitHealth(10_000);
        Battle.Order(hero, Battle.Tile(2, 0)).Until(() => !hero.hasMoveToTileId, seconds: 6);
    }

    [Fact]
    public void A_squad_that_dies_on_its_way_to_the_door_leaves_the_tile_there_to_the_squad_that_holds_it()
    {
        Start();
        var hero = Wounded("swords", Battle.Tile(2, 1), regularsLeft: 5);
        Send(hero, Monastery).Frames(2);
        // While the squad walks, its target is the tile at the door, which is then given to
        // another squad. Clearing up after the dead one must not wipe the other's id from it.
        var door = Battle.All(GameMatcher.Tile, GameMatcher.TileWalkable).Single(tile => tile.id.value == hero.targetTileId.value);
        var other = Battle.Squad("bows", door);
        hero.ReplaceUnitHealth(0);
        hero.ReplaceUnitSquadAliveUnitsCount(0);
        Game.Frames(2);
        Assert.Equal(other.id.value, door.unitHeroId.value);
    }

    [Theory]
    [InlineData(-1, 1)]
    [InlineData(0, 2)]
    public void Swordsmen_with_enough_stars_heal_faster_and_the_timer_knows(int starsOverRequired, float factor)
    {
        Start();
        var kind = Game.Contexts.meta.AllOf(MetaMatcher.PassiveAbilityHealSpeedStars).Find("id_unit_player_swords")!;
        kind.ReplaceHealSpeedPassiveAbilityModifier(2);
        // The required stars are set relative to what the unit has: -1 asks for one more than
        // that, so the bonus stays off, and 0 asks for exactly as many, which is enough.
        kind.ReplacePassiveAbilityHealSpeedStars(kind.unitStars.value - starsOverRequired);
        var hero = Wounded("swords", Battle.Tile(2, 1), regularsLeft: 3);
        // .6 of the health is missing, which takes 6 seconds at the shrine's .1 and 3 with the
        // doubled speed.
        hero.ReplaceUnitHealth(hero.unitHealthMaximum.value * .4f);

        Send(hero, Shrine).Until(() => hero.hasUnitInBuilding);
        Assert.Equal($"{6 / factor}", BadgeOf(Shrine)._timerText.Text);
        Assert.Equal(6 / factor, Measure(() => hero.isUnit), .15f);
        // The bonus belongs to the squad, so the shrine's own speed must stay unchanged for
        // whoever comes next.
        Assert.Equal(.1f, Shrine.buildingSquadHealSpeed.value);
    }

    /// <summary>
    /// Hits the first regular for half of a regular's health, one hit per frame, and asks for the
    /// list anew each time, so the squad loses them one by one and stops exactly at the number
    /// wanted. If it has no more than that to begin with, it stays whole.
    /// </summary>
    GameEntity Wounded(string kind, GameEntity tile, int regularsLeft)
    {
        var hero = Battle.Squad(kind, tile);
        while (Battle.RegularsOf(hero) is var regulars && regulars.Length > regularsLeft)
        {
            World.CreateHit(0, regulars[0].id.value, hero.unitRegularHealth.value / 2, default);
            Game.Frames();
        }
        return hero;
    }

    void Select(GameEntity hero)
    {
        Game.Contexts.ui.CreateEntity().AddRequestSelectSquadsMenuItemControl(hero.id.value);
        Game.Until(() => hero.isSelected);
    }

    /// <summary>
    /// Only creates the request; the caller has to run frames on the returned scenario before the
    /// claim exists.
    /// </summary>
    Scenario Send(GameEntity hero, GameEntity building)
    {
        World.CreateEntity().AddRequestSendUnitToBuilding(hero.id.value, building.id.value);
        return Battle;
    }

    /// <summary>The squad stands on a tile of its own, seen and ready to fight.</summary>
    void AssertInTheField(GameEntity hero, int regulars)
    {
        // Fails both when no tile names the hero and when more than one does; the units' current
        // tiles are then compared with this one.
        var tile = Assert.Single(Battle.All(GameMatcher.Tile, GameMatcher.UnitHeroId), tile => tile.unitHeroId.value == hero.id.value);
        Assert.True(hero.isIdle);
        Assert.Equal(regulars, Battle.RegularsOf(hero).Length);
        Assert.Equal(regulars, hero.unitSquadAliveUnitsCount.value);
        Assert.All(Battle.RegularsOf(hero).Append(hero), unit =>
        {
            Assert.True(unit is { isUnit: true, isActiveState: true, isUnitFightIgnore: false, hasUnitInBuilding: false, sceneObject.value.ActiveSelf: true });
            Assert.Equal(tile.id.value, unit.currentTileId.value);
        });
    }

    static SquadHealingItemView BadgeOf(GameEntity building) => building.sceneObject.value.GetComponent<BuildingView>()!._squadHealingItem!;
}
