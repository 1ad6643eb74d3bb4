/*
 * Lets things happen in a battle, such as waves, deaths, healing, pauses and touches, and checks
 * which sounds and effects follow from them. The battle, the list of heard names and the lookup of
 * effects come from the fixture, but it does not start the battle: each test that needs one does
 * so itself, with its own map or enemies. Most then wait for a condition with a time limit instead
 * of a fixed moment. The last test only compares the feedback configuration with the sounds and
 * the enemies.
 */
using System.Numerics;
using Engine;
using Engine.Sound;
using Game.Runtime.Configs;
using Game.Runtime.Core;
using Game.Runtime.Features.FeedbackFeature;
using Game.Runtime.Features.GameFeatures.ManaFeature;
using Game.Runtime.Features.MetaFeatures.TaskFeature;
using Game.Tests.Features.Combat;
using static Game.Runtime.Features.FeedbackFeature.FeedbackNames;

namespace Game.Tests.Features.Feedback;

public sealed class TranslatorTests : FeedbackFixture
{
    [Fact]
    public void The_music_follows_the_game_from_the_map_to_a_defeat()
    {
        Battle.Start("proving", "golem*6");
        Battle.Game.FrameTime = .1f;
        Battle.Game.Until(AppStateMatcher.AppStateDefeat, 300).Frames();

        string[] story = [MetaMenuStart, GameplayStart, IslandWaveEnd, MonasteryCursed, Defeat];
        // Distinct keeps the first hearing of each name, so this checks the order in which the
        // five begin, however often they repeat.
        Assert.Equal(story, Heard.Where(story.Contains).Distinct());
        Assert.Single(Heard, IslandWaveStart);
        Assert.Single(Heard, MonasteryCursed);
        Assert.Contains(HouseCurseHit, Heard);
    }

    [Fact]
    public void Dust_rises_at_the_two_ends_of_a_seam()
    {
        Battle.Start("""
            0 0M 0 0 | 1 1 1 2
            0 0  0 0 | 1 1 1 2
            0 0  0 0 | 1 1 1 2
            """, "sword");
        Battle.Until(() => Heard.Contains(IslandWaveEnd), 60);

        var middle = (Battle.Tile(2, 1).transform.value.Position + Battle.Tile(3, 1).transform.value.Position) / 2;
        // Offsets from the middle of the seam. Effects a unit or more above or below it are left
        // out.
        var corners = Shown("docking").Select(effect => effect.transform.value.Position - middle).Where(static at => MathF.Abs(at.Y) < 1);
        // Rounding takes away small errors of position, and sorting makes the result independent
        // of the order in which the two effects were made.
        Assert.Equal([(0, -9), (0, 9)], corners.Select(static at => ((int)MathF.Round(at.X), (int)MathF.Round(at.Z))).Order());
    }

    [Fact]
    public void A_promoted_squad_keeps_its_footsteps_and_a_lost_one_is_mourned_once()
    {
        var hero = Battle.Start().Squad("swords", Battle.Tile(1, 1));
        Battle.Contexts.game.CreateEntity().AddRequestUpgradePlayerSquad(hero.id.value);
        Battle.Frames(3);
        Assert.Contains(SquadUpgrade, Heard);
        Assert.Contains(SquadUpgraded, Heard);

        // Forgets everything from before the promotion, so the step below can only come from the
        // promoted squad.
        Heard.Clear();
        Battle.Order(hero, Battle.Tile(5, 1)).Run(2);
        Assert.Contains("Swords Unit Step", Heard);

        Battle.Spawn("golem*8", Battle.Tile(5, 2));
        // One second more after the last hero has gone, so that a second SquadLost would still be
        // caught below.
        Battle.Until(() => Battle.Heroes.Length == 0, 90).Run(1);
        Assert.Single(Heard, SquadLost);
        Assert.Contains(SwordsUnitDeath, Heard);
    }

    [Fact]
    public void A_healed_squad_is_heard_and_counts_for_the_tasks()
    {
        var hero = Battle.Start().Squad("swords");
        var task = Battle.Contexts.meta.AllOf(MetaMatcher.Task).First(static task => task.taskGameEventId.value == GameEvents.SquadHeal);
        // Activated before the squad heals, so that the healing finds the task active and its
        // counter goes to one.
        task.isRequestSelfSetActiveState = true;
        Battle.Shelter(hero);
        Battle.Until(() => hero.isUnit);
        Assert.Contains(SquadHeal, Heard);
        Assert.Equal(1, task.taskCounter.value);
    }

    [Theory]
    [InlineData("sword", "death")]
    [InlineData("wolf", "death")]
    [InlineData("slime", "slime-burst")]
    [InlineData("incorporeal", "cry")]
    public void An_enemys_death_is_seen(string kind, string effect)
    {
        var enemy = Battle.Start().Spawn(kind, Battle.Tile(1, 1))[0];
        // Asks for the death directly, so the effect depends on the kind of enemy and not on how a
        // fight goes.
        enemy.isRequestSelfUnitKill = true;

        Battle.Until(() => Shown(effect).Length == 1, 1);
    }

    [Fact]
    public void The_pause_menu_stops_effects_and_a_selected_squad_slows_them()
    {
        Battle.Start().Squad("swords");
        Battle.Game.Play("wait 2\ntap Slot-1\nwait 1");
        Player.PlayEvent(SquadBorn, Vector3.Zero);
        Battle.Frames();
        var layer = (ParticleSystem)Assert.Single(Shown("born")).renderers.value[0];
        // Slowed but not stopped: the lower bound rules out zero, the upper one normal speed.
        Assert.InRange(layer.SimulationSpeed, .01f, .5f);

        Battle.Game.Play("tap Pause\nwait 3");
        // The layer is still live after three seconds because its time stands still. The reference
        // taken above keeps pointing to it through the pause.
        Assert.Equal((0, true), (layer.SimulationSpeed, layer.IsLive));
        Assert.True(AudioService.Current.Mixer.IsPaused);

        Battle.Game.Tap("Paused/Resume").Until(() => Shown("born").Length == 0);
        Assert.False(AudioService.Current.Mixer.IsPaused);
    }

    [Fact]
    public void Nothing_that_a_mixed_fight_shows_moves_under_a_pause()
    {
        Battle.Start().Squad("bows", Battle.Tile(1, 1));
        Battle.Squad("mages", Battle.Tile(2, 1));
        Battle.Spawn("sword*6+slime*2+catapult+rootshot", Battle.Tile(4, 3));
        // Put into the scene by hand, so that a mana orb is among the things watched whatever the
        // fight brings.
        Templates.Get<ManaWorldView>("mana-orb")!.Instantiate();
        for (var moment = 0; moment < 12; moment++)
        {
            Battle.Run(.7f);
            foreach (var channel in (TimeType[])[TimeType.Game, TimeType.VFX]) Time.SetPause(true, channel);
            // Three frames for the pause to take hold before the first look; the twenty after it
            // must change nothing.
            Battle.Frames(3);
            var before = Look();
            Battle.Frames(20);
            Assert.Equal(before, Look());
            foreach (var channel in (TimeType[])[TimeType.Game, TimeType.VFX]) Time.SetPause(false, channel);
        }

        // Takes the number of points of each trail and the life of the first particle of each
        // system as a sign of age. Systems without particles are left out first, as they have no
        // first one to read. Those of the interface are left out because they run on under a
        // pause.
        static (string Name, float Age)[] Look() =>
        [
            .. Scene.Current.Live<TrailRenderer>().Select(static trail => (trail.Name, (float)trail.Points.Count)),
            .. from system in Scene.Current.Live<ParticleSystem>()
               where system.Count > 0 && system.SceneObject.Layer != Layers.Ui && system.SceneObject.GetComponentInParent<Canvas>() == null
               select (system.Name, system.Drawn[0].Life),
        ];
    }

    [Fact]
    public void A_tap_leaves_a_ripple_and_a_swipe_a_trail_that_follows_the_finger()
    {
        var game = Battle.Start().Run(1).Game;
        game.Tap(new Vector2(60, 600)).Frames();
        Assert.Equal(new(60, 600), Round(Assert.Single(Shown("tap"))));

        game.Pointer.IsDown = true;
        // Ten moves of 20 carry the finger from 60 to 260. Each move follows its frame, so the
        // last one needs the extra frame below to be seen.
        for (var i = 0; i < 10; i++) game.Frames().Pointer.Position += new Vector2(20, 0);
        game.Frames();
        Assert.Equal(new(260, 600), Round(Assert.Single(Shown("swipe"))));

        game.Pointer.IsDown = false;
        game.Run(.5f);
        Assert.Empty(Shown("swipe"));
        // Counts over both gestures: the tap and the swipe together fire this name just once.
        Assert.Single(Heard, InputTouchEnded);

        static Vector2 Round(FeedbackEntity effect) => Vector2.Round(effect.transform.value.Position.AsVector2());
    }

    [Fact]
    public void The_content_check_finds_a_name_without_sound_and_a_figure_event_without_entry()
    {
        var config = Assets.Current.Load<FeedbackConfig>(FeedbackConfig.AssetName);
        // One renamed entry leaves three gaps: the new name has no sound event, the old sound
        // event has no entry, and the slime still plays the old name. The collection check wants
        // exactly these three, in this order.
        config.Find("Slime Enemy Splat")!.name = "Slime Enemy Splash";

        Assert.Collection(config.FindGaps(new SoundSources(ContentFolder.Root), RootConfig.Instance.unitsBundleConfig.Enemies),
            static gap => Assert.Contains("\"Slime Enemy Splash\" has no event", gap),
            static gap => Assert.Contains("\"Slime Enemy Splat\" of sounds/events.json has no entry", gap),
            static gap => Assert.Contains("enemy-slime play \"Slime Enemy Splat\"", gap));
    }
}
