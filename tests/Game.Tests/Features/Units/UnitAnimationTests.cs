/*
 * Checks what a player would see of the units: which animation plays, how far it has got and to
 * which side the figure faces. The tests drive a battle through one Scenario, put units and orders
 * into it, advance it by frames or seconds and then read the unit's SkeletonAnimation. Facing is
 * checked by projecting a direction onto the camera's right axis: the sign of the result must
 * equal the figure's ScaleX, 1 for right and -1 for left on the screen. Tests that assert inside a
 * loop mostly count what they saw and demand a minimum, so that a battle in which nothing happened
 * cannot pass.
 */
using System.Numerics;
using Engine;
using Game.Runtime.Core;
using Game.Runtime.Features.CameraFeature;
using Game.Runtime.Features.GameFeatures;
using Game.Runtime.Features.GameFeatures.UnitAnimationFeature;
using Game.Tests.Features.Combat;
using Game.Tests.Features.Enemies;
using static GameMatcher;

namespace Game.Tests.Features.Units;

public sealed class UnitAnimationTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so a battle is never carried
    /// over from one case to the next, and Dispose ends it even when an assertion failed.
    /// </summary>
    readonly Scenario battle = new();

    public void Dispose() => battle.Dispose();

    [Fact]
    public void An_attack_fills_its_duration_and_gives_way_to_what_the_unit_does_then()
    {
        var hero = battle.Start().Squad("swords", battle.Tile(1, 3));
        battle.Order(hero, battle.Tile(6, 3)).Run(.3f);
        Assert.Equal("run", Playing(hero));

        // The attack is asked for while the hero is still under way to tile 6, so the run has to
        // be interrupted and later resumed without a new order.
        hero.ReplacePlayAttackAnimation(.5f);
        battle.Frames(16);
        Assert.Equal(("attack", true), (Playing(hero), hero.isUnitStayState));
        // The animation is stretched to the .5 s asked for, so 16 frames must bring it to about
        // half of its own length, whatever that length is.
        Assert.Equal(.5f, Track(hero).Time / Track(hero).AnimationEnd, .04f);
        // Another .4 s takes the attack past its .5 s while the march is not over yet, hence the
        // run again.
        battle.Run(.4f);
        Assert.Equal("run", Playing(hero));
        battle.Until(() => hero.isIdle).Run(.6f);
        Assert.Equal("idle", Playing(hero));
    }

    [Theory]
    [InlineData("swords")]
    [InlineData("spears")]
    [InlineData("bows")]
    public void In_a_fight_every_blow_is_seen_and_nobody_turns_its_back_on_its_target(string kind)
    {
        // The squad stands between two bands, so that targets lie on both sides and facing one way
        // throughout would fail.
        var hero = battle.Start().Squad(kind, battle.Tile(3, 3));
        battle.Spawn("sword*3", battle.Tile(5, 3));
        battle.Spawn("sword*3", battle.Tile(1, 3));
        var attacks = 0;
        for (var frame = 0; frame < 500 && hero.isUnitAlive; frame++)
            foreach (var unit in battle.Frames().All(Unit, UnitAlive, UnitAttackStartEvent))
            {
                attacks++;
                Assert.Equal("attack", Playing(unit));
                // A unit may choose a new target while a blow is still under way. The target of
                // the strike therefore comes first, then that of the arrow, and the general target
                // only when neither is there.
                var targetId = unit.hasStrikeInProgress ? unit.strikeInProgress.targetId
                    : unit.hasArrowTargetId ? unit.arrowTargetId.value : unit.targetId.value;
                var target = battle.Contexts.game.AllOf(Unit).Find(targetId)!;
                var side = Vector3.Dot(target.FigurePosition - unit.FigurePosition, CameraView.Camera!.Transform.Right);
                // A target less than .5 to the side is almost in line with the unit as the camera
                // sees it, and either facing looks right. At a side of -1.8, for example, ScaleX
                // must be -1.
                if (MathF.Abs(side) > .5f) Assert.Equal(MathF.Sign(side), unit.skeletonAnimation.value.ScaleX);
            }
        Assert.True(attacks > 10);
    }

    [Fact]
    public void Spearmen_strike_forward_whichever_way_their_hero_looks()
    {
        var regulars = battle.RegularsOf(battle.Start().Post("spears"));
        // One dummy stands 2.5 beyond the outermost spearman at either end, so both sides have
        // something to strike. The huge health keeps the dummies standing for all 200 frames.
        battle.Dummy(regulars.MaxBy(static regular => regular.Position.X)!.East(2.5f), health: 1e5f);
        battle.Dummy(regulars.MinBy(static regular => regular.Position.X)!.East(-2.5f), health: 1e5f);
        var strikes = 0;
        for (var frame = 0; frame < 200; frame++)
            foreach (var spearman in battle.Frames().All(UnitRegular, StrikeInProgress))
            {
                strikes++;
                var target = battle.Contexts.game.AllOf(Unit).Find(spearman.strikeInProgress.targetId)!;
                var side = Vector3.Dot(target.FigurePosition - spearman.FigurePosition, CameraView.Camera!.Transform.Right);
                Assert.Equal(MathF.Sign(side), spearman.skeletonAnimation.value.ScaleX);
            }
        Assert.True(strikes > 20);
    }

    [Fact]
    public void No_archer_between_two_bands_shoots_behind_his_back_or_whirls_round_to_shoot()
    {
        var hero = battle.Start().Post("bows");
        foreach (var distance in new[] { -12, -11, 11, 12 }) battle.Dummy(hero.East(distance), health: 1e5f);
        var shots = 0;
        // Holds the side each archer faced when his latest attack began, to be compared with the
        // side to which the arrow then leaves.
        Dictionary<GameEntity, float> drawnTo = [];
        for (var frame = 0; frame < 400; frame++)
        {
            // Only this loop advances the battle. The arrows below are read from the same frame,
            // after the draws of that frame have been noted.
            foreach (var archer in battle.Frames().All(UnitPlayer, UnitAttackStartEvent)) drawnTo[archer] = archer.skeletonAnimation.value.ScaleX;
            // An interpolant of 0 means that the arrow is still at the start of its flight. Later
            // the archer may rightly have turned to somebody else.
            foreach (var arrow in battle.All(ProjectileData, Interpolant).Where(static arrow => arrow.interpolant.value == 0))
            {
                shots++;
                var archer = battle.Contexts.game.AllOf(Unit).Find(arrow.projectileData.sourceId)!;
                var way = Vector3.Dot(arrow.endPosition.value - archer.FigurePosition, CameraView.Camera!.Transform.Right);
                Assert.Equal(MathF.Sign(way), archer.skeletonAnimation.value.ScaleX);
                // An archer who drew with ScaleX 1 and whose arrow leaves with a way of -3 has
                // whirled round, and fails here. One whose draw was not noted is compared with the
                // way itself and passes.
                Assert.Equal(MathF.Sign(way), drawnTo.GetValueOrDefault(archer, MathF.Sign(way)));
            }
        }
        Assert.True(shots > 10);
    }

    [Theory]
    [InlineData("bow", false)]
    [InlineData("bow", true)]
    [InlineData("necromancer", false)]
    public void A_raider_draws_towards_whom_he_shoots_at_whatever_he_has_just_looked_at(string kind, bool besieges)
    {
        battle.Start("0 0 0 0 0 0 0\n0M 0 0 0 0 0 0").Squad("spears", battle.Tile(5, 0));
        var raider = battle.Spawn(kind, battle.Tile(3, 0))[0];
        // Catches the raider when his shot is already pending but its animation has not begun, the
        // last moment at which something else can still turn him.
        battle.Until(() => raider is { hasDelayBeforeShot: true, hasAnimationDelayDuration: false });
        // He is turned left, away from the squad at tile 5, with a flip cooldown running and a
        // building as a further target. A ScaleX of 1 at the end can then only come from the draw
        // itself.
        raider.skeletonAnimation.value.ScaleX = -1;
        raider.ReplaceFlipXCooldownCounter(1);
        raider.isEnemyAttackBuildingState = besieges;
        raider.ReplaceUnitBuildingTargetId(battle.All(Building)[0].id.value);
        battle.Until(() => raider.hasAnimationDelayDuration);
        Assert.Equal(1, raider.skeletonAnimation.value.ScaleX);
    }

    [Theory]
    [InlineData("catapult", 0)]
    [InlineData("catapult", 6)]
    [InlineData("rootshot", 0)]
    [InlineData("rootshot", 6)]
    public void A_catapult_faces_its_target(string kind, int x)
    {
        battle.Start("0 0 0 0M 0 0 0\n0 0 0 0 0 0 0");
        // A rootshot passes buildings by, so it gets a squad to shoot at, on the same middle tile
        // as the building. The side reckoned below thus holds for both kinds.
        if (kind == "rootshot") battle.Squad("bows", battle.Tile(3, 0));
        var enemy = battle.Spawn(kind, battle.Tile(x, 0))[0];
        // The two kinds announce their attack differently, so either sign ends the wait. The .4 s
        // after it leave time to turn.
        battle.Until(() => enemy.isEnemyAttackBuildingStartEvent || enemy.isUnitCatapultChargeState).Run(.4f);
        var side = Vector3.Dot(battle.Tile(3, 0).Position - enemy.Position, CameraView.Camera!.Transform.Right);
        Assert.Equal(MathF.Sign(side), enemy.skeletonAnimation.value.ScaleX);
    }

    [Fact]
    public void A_fighter_who_steps_back_does_not_turn_his_back()
    {
        // Has to be set before the squad is made. With a squad size of 1 no comrades share the
        // fight, and only the hero is watched.
        Arena.Units.UnitPlayerSwordsConfig.squadSize = 1;
        var hero = battle.Start().Squad("swords", battle.Tile(3, 3));
        var enemy = battle.Dummy(hero.East(3));
        var wrong = 0;
        battle.Until(() => hero.hasStrikeInProgress, 5).Run(1);
        for (var frame = 0; frame < 200; frame++)
        {
            battle.Frames();
            var side = Vector3.Dot(enemy.FigurePosition - hero.FigurePosition, CameraView.Camera!.Transform.Right);
            // Wrong frames are counted and judged once after the loop, so a failure tells how long
            // he had his back turned. Sides of up to .5 do not count.
            if (MathF.Abs(side) > .5f && MathF.Sign(side) != hero.skeletonAnimation.value.ScaleX) wrong++;
        }
        Assert.Equal(0, wrong);
    }

    [Fact]
    public void A_squad_that_leaves_its_enemies_behind_runs_forward()
    {
        var hero = battle.Start().Squad("bows", battle.Tile(5, 3));
        battle.Dummy(hero.East(5));
        // The first second lets the archers turn to the dummy in the east. The order then leads
        // them west, away from it, and half a second is granted for turning round.
        battle.Run(1).Order(hero, battle.Tile(1, 3)).Run(.5f);
        for (var frame = 0; frame < 60; frame++)
            foreach (var unit in battle.Frames().All(Unit, UnitPlayer))
            {
                var side = Vector3.Dot(unit.aiVelocity.value, CameraView.Camera!.Transform.Right);
                // Velocity decides here, not the target. Anybody moving sideways at 2 or less may
                // be stopping or going straight up the screen, and is not judged.
                if (MathF.Abs(side) > 2) Assert.Equal(MathF.Sign(side), unit.skeletonAnimation.value.ScaleX);
            }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(5)]
    public void A_squad_faces_the_side_of_the_screen_to_which_its_hero_went(int x)
    {
        var hero = battle.Start().Squad("swords", battle.Tile(3, 3));
        var camera = CameraView.Camera!;
        // Taken before the order, since the hero's position changes on the march and the
        // difference would shrink to nearly nothing at the goal.
        var side = MathF.Sign(Vector3.Dot(battle.Tile(x, 3).Position - hero.Position, camera.Transform.Right));
        battle.Order(hero, battle.Tile(x, 3)).Run(4);
        Assert.All(battle.All(Unit), unit => Assert.Equal(side, unit.skeletonAnimation.value.ScaleX));
    }

    [Fact]
    public void A_figure_does_not_flicker_when_its_side_changes_ten_times_a_second()
    {
        var hero = battle.Start().Squad("swords", battle.Tile(3, 3));
        var figure = battle.Run(1).Heroes[0].skeletonAnimation.value;
        var turns = 0;
        for (var frame = 0; frame < 60; frame++)
        {
            var before = figure.ScaleX;
            // Frames 0 to 5 ask for one side, 6 to 11 for the other and so on, ten spells in 60
            // frames. None lasts long enough to turn the figure, so not even a single turn is
            // allowed.
            hero.ReplaceFlipX(frame / 6 % 2 == 0);
            battle.Frames();
            if (figure.ScaleX != before) turns++;
        }
        Assert.Equal(0, turns);
    }

    [Fact]
    public void Raiders_on_a_ladder_stay_in_the_ice_as_it_caught_them()
    {
        battle.Start(Arena.Terraces);
        var raiders = battle.Spawn("sword*12", battle.Tile(1, 0));
        var squad = battle.Squad("swords", battle.Tile(1, 2));
        // Between 2 and 7 above the starting tile a raider is neither on the lower ground nor at
        // the top, but on the ladder.
        bool IsClimbing(GameEntity raider) => raider.Position.Y - battle.Tile(1, 0).Position.Y is > 2 and < 7;
        battle.Until(() => raiders.Count(IsClimbing) > 2);
        foreach (var raider in raiders)
        {
            raider.Toughened().isUnitFrozen = true;
            // The stun of 5 s outlasts the 4 s run below, so nobody thaws before the comparison.
            battle.Contexts.game.CreateEntity().AddRequestSetUnitStun(raider.id.value, 5);
        }
        // The request has to be handled before places and poses are noted, or the last movement
        // before the ice would count as a change.
        battle.Frames(2);
        var (places, poses) = (raiders.Select(static raider => raider.FigurePosition).ToArray(), raiders.Select(Pose).ToArray());
        // Both the opposite side and an approaching squad would normally make a raider turn or
        // move. Without them the test would only show that nothing had disturbed him.
        foreach (var raider in raiders) raider.ReplaceFlipX(!raider.flipX.value);
        battle.Order(squad, battle.Tile(1, 1)).Run(4);
        Assert.Equal(poses, raiders.Select(Pose));
        Assert.Equal(0, raiders.Zip(places, static (raider, place) => Vector3.Distance(raider.FigurePosition, place)).Max(), .05f);

        // A leg bone is compared along with the facing, because legs that go on climbing in the
        // ice would leave ScaleX unchanged.
        static (float, Matrix3x2) Pose(GameEntity raider)
        {
            var figure = raider.skeletonAnimation.value;
            return (figure.ScaleX, figure.BoneMatrix(figure.Data.FindBone("legNear")!.Index));
        }
    }

    [Fact]
    public void A_marching_squad_does_not_flicker_at_every_tile()
    {
        var hero = battle.Start().Squad("swords", battle.Tile(3, 5));
        var figures = battle.Run(1).RegularsOf(hero).Select(static regular => regular.skeletonAnimation.value).ToArray();
        var turns = new int[figures.Length];
        battle.Order(hero, battle.Tile(2, 1));
        while (!hero.isIdle)
        {
            // The sides are copied before the frame is run, as the figures are live objects and
            // would otherwise be compared with themselves.
            var before = Array.ConvertAll(figures, static figure => figure.ScaleX);
            battle.Frames();
            for (var i = 0; i < turns.Length; i++)
                if (figures[i].ScaleX != before[i]) turns[i]++;
        }
        // Each figure has its own count, so one that flickers cannot hide behind the others. Two
        // turns are granted for the whole way.
        Assert.All(turns, static count => Assert.InRange(count, 0, 2));
    }

    [Theory]
    [InlineData(true, 3)]
    [InlineData(false, 9)]
    public void Hardly_anybody_turns_twice_within_half_a_second(bool climbs, int most)
    {
        var hero = battle.Start(climbs ? Arena.Terraces : "field").Squad("swords", battle.Tile(3, climbs ? 0 : 3));
        // Either the squad climbs the terraces, or it stands between two bands whose raised health
        // keeps the fight going for the whole 8 s.
        if (climbs) battle.Order(hero, battle.Tile(3, 3));
        else
            foreach (var x in new[] { 1, 5 })
                foreach (var enemy in battle.Spawn("sword*4", battle.Tile(x, 3))) enemy.ReplaceUnitHealth(1e5f);

        // Keeps for each figure the side last seen and the time of its last turn.
        var turned = new Dictionary<SkeletonAnimation, (float Side, float Time)>();
        var quickTurns = 0;
        for (var time = 0f; time < 8; time += battle.Game.FrameTime)
            foreach (var figure in battle.Frames().All(Unit, UnitAlive).Select(static unit => unit.skeletonAnimation.value))
            {
                // A figure seen for the first time gets a last turn at -1, so its first real turn
                // is at least 1 s later and never quick. Turns at 2.0 and 2.3 lie .3 s apart, and
                // the second one counts.
                var last = turned.GetValueOrDefault(figure, (figure.ScaleX, -1));
                if (figure.ScaleX != last.Side && time - last.Time < .5f) quickTurns++;
                turned[figure] = figure.ScaleX != last.Side ? (figure.ScaleX, time) : last;
            }
        // The limit is for all figures together over the whole 8 s, not for each one.
        Assert.InRange(quickTurns, 0, most);
    }

    [Fact]
    public void A_fighter_whose_way_leads_round_a_bay_runs_forward()
    {
        battle.Start("""
            0M 0 0 0 0
            0  0 . 0 0
            """).Squad("swords", battle.Tile(1, 0));
        var golem = battle.Spawn("golem", battle.Tile(0, 0))[0];
        // Several fighters must already be in the melee, so that they have a target to follow when
        // it is moved.
        battle.Until(() => battle.All(UnitPlayer, UnitInMeleeFight).Length > 2);
        // The golem is put beyond the gap in the island. The way to it leads round the gap, so the
        // direction of running and that of the target differ for a while.
        golem.aiSimpleNavigator.value.Teleport(battle.Tile(3, 0).Position);
        battle.Frames(20);
        var steps = 0;
        for (var frame = 0; frame < 80; frame++)
            foreach (var fighter in battle.Frames().All(Unit, UnitPlayer, UnitInMeleeFight))
            {
                var side = Vector3.Dot(fighter.aiVelocity.value, CameraView.Camera!.Transform.Right);
                // Judged are only those who clearly run sideways and are still far off. Within 7
                // of the golem a fighter may face his target instead of his way.
                if (MathF.Abs(side) < 4 || Vector3.Distance(fighter.Position, golem.Position) < 7) continue;
                steps++;
                Assert.Equal(MathF.Sign(side), fighter.skeletonAnimation.value.ScaleX);
            }
        Assert.True(steps > 10);
    }

    [Theory]
    [InlineData("field", 6)]
    [InlineData(Arena.Terraces, 1)]
    public void An_enemy_slowed_to_a_tenth_is_seen_to_walk_and_to_climb_facing_where_it_goes(string island, int x)
    {
        var golem = battle.Start(island).Spawn("golem", battle.Tile(x, 0))[0];
        // A decrease of 90 percent leaves a tenth of the speed, which is the time scale of .1
        // expected below.
        battle.Contexts.game.CreateEntity().AddRequestCreateSingleModifier("id_modifier_SingleEnemySpeedDecrease", golem.id.value, [90]);
        battle.Run(1);
        // Sets the side by hand, so that the golem has to find the right one from its own slow
        // movement.
        golem.ReplaceFlipX(true);
        for (var second = 0; second < 30; second++)
        {
            battle.Run(1);
            var side = Vector3.Dot(golem.aiVelocity.value, CameraView.Camera!.Transform.Right);
            // The limit for sideways speed is far lower than in the other tests, since the golem
            // hardly reaches more at a tenth of its pace.
            if (MathF.Abs(side) > .2f) Assert.Equal(MathF.Sign(side), golem.skeletonAnimation.value.ScaleX);
            Assert.Equal("run", Playing(golem));
            // At full pace it would run on the spot.
            Assert.Equal(.1f, golem.skeletonAnimation.value.TimeScale, .01f);
        }
    }

    [Fact]
    public void A_besieger_plays_its_attack_through_where_it_stands()
    {
        var enemy = battle.Start().Spawn("sword", battle.Tile(2, 4))[0];
        // Stops .1 s before the attack is over, where an animation cut short would already have
        // given way to another.
        battle.Until(() => enemy.isEnemyAttackBuildingStartEvent).Run(enemy.unitBuildingAttackDuration.value - .1f);
        Assert.Equal("infect", Playing(enemy));
    }

    [Fact]
    public void A_promoted_figure_finishes_the_swing_of_the_old_one()
    {
        var hero = battle.Start().Squad("swords", battle.Tile(3, 3));
        hero.ReplacePlayAttackAnimation(1);
        // The promotion comes halfway through a swing of 1 s. The new figure must take over both
        // the animation and its position, not start the swing again.
        battle.Run(.5f).Promote(hero);
        Assert.Equal("attack", Playing(hero));
        Assert.Equal(.5f, Track(hero).Time / Track(hero).AnimationEnd, .05f);
    }

    [Fact]
    public void A_taunt_plays_its_variant_and_the_dead_stay_down()
    {
        battle.Start("proving", "sword*2").Until(() => battle.Enemies.Length > 0).Frames(2);
        var (first, second) = (battle.Enemies[0], battle.Enemies[1]);
        // The second argument picks the variant: 0 plays agro1 and 1 plays agro2.
        first.ReplacePlayIdleTauntAnimation(.3f, 0);
        second.ReplacePlayIdleTauntAnimation(.3f, 1);
        battle.Frames();
        Assert.Equal(("agro1", "agro2"), (Playing(first), Playing(second)));

        // Killed in the middle of its taunt. After .5 s both taunts of .3 s are over, and the end
        // of the taunt must not bring the dead one back to idle.
        second.isRequestSelfUnitKill = true;
        battle.Run(.5f);
        Assert.Equal(("idle", "death"), (Playing(first), Playing(second)));
    }

    [Fact]
    public void A_shield_stays_up_for_as_long_as_its_ability_lasts_however_time_runs()
    {
        var bearer = battle.Start().Spawn("shield", battle.Tile(6, 0))[0];
        bearer.ReplacePlayAbilityAnimation(3);
        // One second into an ability of 3 s the shield is up, and this is the position at which
        // the animation has to wait.
        var held = Track(battle.Run(1).Enemies[0]).Time;
        Time.SetPause(true, TimeType.Game);
        // These 3 s pass while game time stands still and must not use up the ability. With the .5
        // s after the pause only 1.5 s have gone, so the animation is still at the held position.
        battle.Run(3);
        Time.SetPause(false, TimeType.Game);
        battle.Run(.5f);
        Assert.Equal(("ability", held), (Playing(bearer), Track(bearer).Time));
        // Now 3.1 s of game time have passed, more than the 3 s asked for, and the animation has
        // run to its end.
        battle.Run(1.6f);
        Assert.Equal(Track(bearer).AnimationEnd, Track(bearer).Time);
    }

    [Fact]
    public void A_missing_animation_is_found_by_the_check_and_at_run_time_is_logged_once()
    {
        var hero = battle.Start().Squad("mages");
        var animator = battle.Run(2).Heroes[0].skeletonAnimation.value.GetComponent<SkeletonAnimatorView>()!;
        animator._attack = "somersault";
        Assert.Equal(["somersault"], animator.FindMissingAnimations(isEnemy: false));

        battle.Game.ExpectError("no animation \"somersault\"");
        // The missing attack is asked for twice but logged only once, and each time the hero stays
        // in idle.
        for (var i = 0; i < 2; i++)
        {
            hero.ReplacePlayAttackAnimation(1);
            Assert.Equal("idle", Playing(battle.Frames().Heroes[0]));
        }
    }

    /// <summary>
    /// Read anew at each call, because the track that plays changes with the animation.
    /// </summary>
    static TrackEntry Track(GameEntity unit) => unit.skeletonAnimation.value.Playing;

    static string Playing(GameEntity unit) => Track(unit).Animation!.Name;
}
