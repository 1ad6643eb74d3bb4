/*
 * Plays particle effects in steps of a twentieth of a second and compares the number, place and
 * look of the particles with values worked out from the settings. Effect creates a system, on
 * request below another object, and Run advances the clock and the scene together. Each test gets
 * its own scene and a reset clock, so effects begin at time 0.
 */
using System.Numerics;

namespace Engine.Tests.Motion;

public class ParticleTests
{
    readonly Scene scene = Scene.Current = new();

    public ParticleTests() => Clock.Reset();

    ParticleSystem Effect(ParticleSettings settings, Transform? parent = null)
    {
        var effect = scene.Create("effect", parent).AddComponent<ParticleSystem>();
        effect.Settings = settings;
        return effect;
    }

    void Run(float seconds)
    {
        // The .001 absorbs the rounding of the summed steps: half a second is ten steps, never an
        // eleventh.
        for (var passed = 0f; passed < seconds - .001f; passed += .05f)
        {
            Clock.Advance(.05f);
            scene.Step();
        }
    }

    [Fact]
    public void Rate_and_bursts_give_as_many_as_they_say_whatever_the_frames()
    {
        var steady = Effect(new() { Rate = 30, Duration = 1, Life = 10 });
        var bursts = Effect(new() { Bursts = [new(0, 5), new(.52f, 7)], Duration = 1, Life = 10, Loop = true });
        var delayed = Effect(new() { Bursts = [new(0, 3)], Delay = .52f, Life = 10 });
        Run(.5f);
        // Half a second at a rate of 30 gives 15. The second burst and the delayed effect, both
        // due at .52, have not come yet.
        Assert.Equal((15, 5, 0), (steady.Count, bursts.Count, delayed.Count));
        Run(2);
        Assert.Equal(30, steady.Count);
        // By 2.5 seconds the loop of one second has begun three times and passed .52 twice: 15 +
        // 14 = 29. With a life of 10 none has ended.
        Assert.Equal(5 * 3 + 7 * 2, bursts.Count);
        Assert.Equal(3, delayed.Count);
        Assert.False(steady.IsEmitting);
        // Emission ends with Duration, but the effect plays on as long as its particles live.
        Assert.True(steady.IsPlaying);
    }

    [Fact]
    public void Particles_fly_shrink_fade_and_end()
    {
        var effect = Effect(new()
        {
            Bursts = [new(0, 1)],
            Life = 1,
            Speed = 2,
            Size = 4,
            Gravity = new(0, -1, 0),
            Stretch = .5f,
            Spin = 90,
            SizeOverLife = new((0, 1), (1, 0)),
            ColorOverLife = new((0, Color.White), (.5f, Color.Red), (1, Color.Clear)),
        });
        Run(.5f);
        var particle = Assert.Single(effect.Drawn.ToArray());
        // After half a second the height is 2 * .5 - .5 * 1 * .25 = .875.
        Assert.InRange(particle.Position.Y, .8f, .9f);
        Assert.Equal(0, particle.Position.X);
        // The speed is down to 1.5, and a Stretch of .5 makes .75 of it.
        Assert.InRange(particle.Way.Y, .7f, .8f);
        Assert.Equal(2, particle.Size, .01f);
        Assert.Equal(45, particle.Rotation, .01f);
        Assert.True(Vector4.Distance(new(1, 0, 0, 1), particle.Color) < .02f);
        Run(.6f);
        Assert.Equal(0, effect.Count);
        Assert.False(effect.IsPlaying);
    }

    [Fact]
    public void Speed_nothing_freezes_and_stopping_leaves_the_rest_in_the_air()
    {
        var effect = Effect(new() { Rate = 40, Loop = true, Life = .5f });
        // The plain object between the two shows that Stop and Play reach effects further down,
        // not just direct children.
        var below = Effect(effect.Settings, scene.Create("between", effect.Transform).Transform);
        Run(1);
        effect.SimulationSpeed = 0;
        // Copies the particles, so that the later state has something to be compared with.
        var before = effect.Drawn.ToArray();
        Run(1);
        Assert.Equal(before, effect.Drawn.ToArray());

        effect.SimulationSpeed = 1;
        effect.Stop();
        Run(.2f);
        // About 20 particles live at a rate of 40 and a life of .5. Those younger than .3 are left
        // after .2 seconds, about 12.
        Assert.InRange(effect.Count, 5, 15);
        Assert.InRange(below.Count, 5, 15);
        effect.Play();
        Run(.1f);
        effect.Stop(clear: true);
        Assert.Equal((0, 0), (effect.Count, below.Count));
        Assert.False(below.IsPlaying);
    }

    [Fact]
    public void An_effect_starts_anew_with_its_object_and_removes_it_when_all_below_is_done()
    {
        var effect = Effect(new() { Bursts = [new(0, 4)], Life = .3f });
        effect.DestroysWhenDone = true;
        Effect(new() { Bursts = [new(0, 4)], Life = .8f }, effect.Transform);
        Run(.2f);
        effect.SceneObject.SetActive(false);
        Assert.Equal(0, effect.Count);
        effect.SceneObject.SetActive(true);
        Run(.25f);
        // .45 seconds have passed in all, more than the life of .3. The particles still live
        // because switching on began the effect anew.
        Assert.Equal(4, effect.Count);
        Run(.4f);
        Assert.Equal(0, effect.Count);
        // .65 seconds after the restart its own particles are gone, but those of the effect below
        // live for .8, so the object has to wait.
        Assert.True(effect.Exists());
        Run(1);
        Assert.False(effect.Exists());
    }

    [Fact]
    public void Particles_stay_behind_in_the_world_or_ride_along()
    {
        var settings = new ParticleSettings { Rate = 100, Loop = true, Speed = 0, Life = 1, Size = 1 };
        var trail = Effect(settings with { InWorld = true });
        var ride = Effect(settings);
        // The scale of 3 must enlarge the particles in both modes, as the sizes at the end check.
        trail.Transform.LocalScale = ride.Transform.LocalScale = new(3);
        for (var i = 0; i < 10; i++)
        {
            trail.Transform.Position += Vector3.UnitX;
            ride.Transform.Position += Vector3.UnitX;
            Run(.05f);
        }
        // Also between two frames they are left along the way, not in heaps.
        var left = trail.Drawn.ToArray().Select(particle => particle.Position.X).Order().ToArray();
        // Five particles come per frame while the effect moves 1 unit, so they should lie about .2
        // apart; .41 allows for twice that.
        for (var i = 1; i < left.Length; i++) Assert.InRange(left[i] - left[i - 1], 0, .41f);
        Assert.True(left[^1] - left[0] > 8);
        // Riding particles are held in the space of the effect, so Space has to bring them to
        // where the effect is now.
        Assert.All(ride.Drawn.ToArray(), particle => Assert.Equal(new(10, 0, 0), Vector3.Transform(particle.Position, ride.Space)));
        Assert.Equal((3, 3), (trail.Drawn[0].Size, ride.Drawn[0].Size));
    }

    [Fact]
    public void A_warmed_up_effect_is_full_at_once()
    {
        var effect = Effect(new() { Rate = 20, Duration = 2, Life = 1, Loop = true, WarmUp = true });
        Run(.05f);
        // A rate of 20 and a life of 1 keep about 20 alive, here already after the first frame.
        Assert.InRange(effect.Count, 18, 22);
    }
}
