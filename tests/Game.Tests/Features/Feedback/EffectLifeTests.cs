/*
 * Plays feedback events by name in a running battle and checks how long their effects live, where
 * they stand and how fast they run. The fixture switches effects on, owns the battle and collects
 * the names that the silent audio service fires. Its constructor runs before that of the derived
 * class, so names fired while the battle starts are collected too. The tests call the player
 * directly, advance the battle by frames or seconds, and then look at the effects that are shown
 * or at those that were made, idle ones included.
 */
using System.Numerics;
using Engine;
using Engine.Sound;
using Game.Runtime.Core;
using Game.Runtime.Features.FeedbackFeature;
using static Game.Runtime.Features.FeedbackFeature.FeedbackNames;

namespace Game.Tests.Features.Feedback;

/// <summary>A battle that shows its effects and writes down every name that sounds.</summary>
public abstract class FeedbackFixture : IDisposable
{
    protected FeedbackFixture()
    {
        // The property initializers run before this body, so the scenario already exists when the
        // current audio service is asked for. The cast fails if that service is not the silent
        // one.
        FeedbackView.ShowsEffects = true;
        ((SilentAudio)AudioService.Current).Fired += (name, _, _) => Heard.Add(name);
    }

    protected Scenario Battle { get; } = new();

    protected List<string> Heard { get; } = [];

    protected static FeedbackView Player => PoolParent.FeedbackView;

    public void Dispose()
    {
        Battle.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>The effects of a template, idle ones too.</summary>
    protected FeedbackEntity[] Made(string template) =>
        [.. Battle.Contexts.feedback.AllOf(FeedbackMatcher.VFX).GetEntities().Where(effect => effect.sceneObject.value.Name == $"vfx-{template}")];

    /// <summary>
    /// Idle effects stay in Made, so the active state in the hierarchy tells which ones can be
    /// seen. An effect under an inactive parent does not count as shown.
    /// </summary>
    protected FeedbackEntity[] Shown(string template) => [.. Made(template).Where(static effect => effect.sceneObject.value.ActiveInHierarchy)];
}

public sealed class EffectLifeTests : FeedbackFixture
{
    public EffectLifeTests() => Battle.Start();

    static Transform Target(float x = 0) => new SceneObject("Target", PoolParent.Head) { Transform = { Position = new(x, 0, 0) } }.Transform;

    [Fact]
    public void A_stop_name_ends_the_effect_on_its_own_target_only()
    {
        var (thawed, frozen) = (Target(1), Target(2));
        Player.PlayEvent(FreezeStart, thawed, soundOnTarget: true);
        Player.PlayEvent(FreezeStart, frozen, soundOnTarget: true);
        Battle.Run(1);

        Player.PlayEvent(FreezeEnd, thawed, soundOnTarget: true);
        // The same stop name, but with a bare position instead of the transform. It must not end
        // the effect on the frozen target, although that target stands on this very spot.
        Player.PlayEvent(FreezeEnd, frozen.Position);
        // Moved while the effect is running: the effect has to follow its target and not stay
        // where it began.
        frozen.Position = new(5, 6, 7);
        Battle.Run(1);
        Assert.Equal(frozen.Position, Assert.Single(Shown("frozen")).transform.value.Position);

        frozen.SceneObject.SetActive(false);
        Battle.Frames();
        Assert.Empty(Shown("frozen"));

        // The effect is hidden already, so Shown could no longer tell anything. Made still lists
        // it, and there it must have lost its enabled state.
        frozen.SceneObject.Destroy();
        Battle.Run(1);
        Assert.DoesNotContain(Made("frozen"), static effect => effect.isEnabledState);
    }

    [Theory]
    [InlineData(EnemyUnitDeath)]
    [InlineData(SwordsUnitDeath)]
    public void The_dust_of_a_fall_from_a_ladder_rises_where_the_body_lands(string death)
    {
        var body = Target();
        Player.PlayEvent(death, body, soundOnTarget: true);
        // The body drops by five after the event was played, so an effect that kept the place of
        // the event would stand five too high.
        body.Position = new(0, -5, 0);
        Battle.Run(.3f);
        Assert.Equal(body.Position, Assert.Single(Shown("death")).transform.value.Position);
    }

    [Fact]
    public void A_reused_effect_carries_nothing_of_its_last_use()
    {
        var target = Target();
        // The first use has a target and a further vector; the second has only a place. Anything
        // left over from the first would therefore show.
        Player.PlayEvent(ShrineCleared, target, Vector3.One, soundOnTarget: true);
        Battle.Frames();
        var first = Assert.Single(Shown("cleansed"));
        // Stopped in every frame, also in the one in which it is released.
        while (first.isEnabledState)
        {
            first.isRequestSelfVFXDisappear = true;
            Battle.Frames();
        }

        var place = new Vector3(20, 0, 0);
        Assert.True(Player.TryPlayEvent(ShrineCleared, place, out var second));
        // Half a second gives a leftover stop request or a leftover target time to act on the
        // second effect.
        Battle.Run(.5f);

        // Proves that the pool handed out the same entity again. Without this the two checks below
        // would say nothing about reuse.
        Assert.Same(first, second);
        Assert.True(second.isEnabledState);
        Assert.Equal(place, second.transform.value.Position);
    }

    [Fact]
    public void Effects_of_the_battle_keep_its_pace_and_those_of_the_interface_do_not()
    {
        Player.PlayEvent(SquadBorn, Vector3.Zero);
        Battle.Run(.2f);
        Time.SetPause(true, TimeType.VFX);
        // This one is made after the pause has begun.
        Player.PlayEvent(SquadBorn, Vector3.Zero);
        Player.PlayEvent(InputTouchEnded, Vector3.Zero);
        Battle.Run(3);

        // Both are still there after three seconds of pause, though two seconds at normal pace are
        // enough to end them further down.
        Assert.Equal(2, Shown("born").Length);
        Assert.All(Speeds("born"), static speed => Assert.Equal(0, speed));
        Assert.Equal([1], Speeds("tap"));

        Time.SetPause(false, TimeType.VFX);
        Battle.Frames(2);
        Assert.All(Speeds("born"), static speed => Assert.Equal(1, speed));
        Battle.Run(2);
        Assert.Empty(Shown("born"));

        // Lists the speed of each particle layer of the shown effects. The query is lazy and reads
        // the speeds when the assertion walks through it.
        IEnumerable<float> Speeds(string template) =>
            Shown(template).SelectMany(static effect => effect.renderers.value).Select(static layer => ((ParticleSystem)layer).SimulationSpeed);
    }

    [Fact]
    public void A_pool_shows_any_number_and_keeps_thirty()
    {
        for (var i = 0; i < 40; i++) Player.PlayEvent(UnitGetHit, Vector3.Zero);
        Battle.Frames();
        Assert.Equal(40, Shown("hit").Length);

        Battle.Run(1);
        Assert.Empty(Shown("hit"));
        // Of the 40 effects that have ended, 30 stay idle for reuse and the other 10 are gone.
        Assert.Equal(30, Made("hit").Length);
    }

    [Fact]
    public void No_effect_outlives_its_battle()
    {
        Player.PlayEvent(ShrineCursed, Target(), soundOnTarget: true);
        // The effect is still shown after five seconds, so its absence further down comes from the
        // end of the battle and not from its own age.
        Battle.Run(5);
        Assert.Single(Shown("desecrated"));

        Battle.Start().Run(.5f);
        Assert.Empty(Shown("desecrated"));

        Player.PlayEvent(ShrineCursed, Target(), soundOnTarget: true);
        Battle.Game.Play("wait 1\ntap Pause\nwait 0.5\ntap Paused/Exit").UntilMainScreen().Run(.5f);
        Assert.Empty(Shown("desecrated"));
    }

    [Fact]
    public void Names_are_found_in_any_case_and_an_unknown_one_is_reported()
    {
        var haptics = AudioService.Current.Haptics;
        Assert.True(Player.TryPlayEvent("shrine CLEARED", Vector3.Zero, out _));
        Assert.Equal(HapticPreset.Success, haptics.Last);

        // False means here that no effect was made, not that the name is unknown: the haptic
        // preset of the event still fires.
        Assert.False(Player.TryPlayEvent(IslandWaveStart, Vector3.Zero, out _));
        Assert.Equal(HapticPreset.Warning, haptics.Last);

        Battle.Game.ExpectError("Event Fanfare not found");
        Assert.False(Player.TryPlayEvent("Fanfare", Vector3.Zero, out _));
        // The name reaches the audio service even though the player has no event for it.
        Assert.Contains("Fanfare", Heard);
    }
}
