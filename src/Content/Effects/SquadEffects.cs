/*
 * Registers the pooled effects for the player's squads: orders, arrivals and losses, healing and
 * abilities. Add runs the four groups, which pass layers to PooledEffects under the names that the
 * feedback config uses. Nearly all are played by Once and end by themselves; only "regenerating"
 * runs until it is stopped. Larger effects are built around Peak, the moment at which what was
 * gathered bursts out.
 */
using static Content.Effects.Cel;
using static Content.Effects.PooledEffects;
using static Engine.ParticlePose;
using static Engine.ParticleShape;

namespace Content.Effects;

/// <summary>What happens to the player's squads, from the ground under the hero.</summary>
static class SquadEffects
{
    public static void Add()
    {
        AddOrders();
        AddArrivals();
        AddHealing();
        AddAbilities();
    }

    /// <summary>A selection slows the battle to a quarter, and these with it: they are short to make up for that.</summary>
    static void AddOrders()
    {
        // At a quarter of the speed, these .2 seconds take .8 seconds of real time.
        Once("select", Wave(0, .2f, 6.5f, Ivory));
        // The counterpart of the selection: its size curve runs from 1 down to .4, so the ring
        // closes instead of spreading.
        Once("deselect", Film("wave", "3345", One(0, .16f, 8, Ivory) with { Pose = Lying, Before = .8f, SizeOverLife = new((0, 1), (1, .4f)) }));
        Once("order", Wave(0, .3f, 3.4f, Ivory), Sparks(0, 4, 12, .6f, Ivory, .4f));
    }

    static void AddArrivals()
    {
        Once("born",
            Shade(1.1f, 22),
            Inhale(Peak, 7.5f, Teal, .6f),
            Decal("seal-holy", 0, 1.15f, 10.5f, Teal, 40),
            Wave(Peak, .4f, 6.4f, Teal),
            Pillar(0, .7f, 17, Teal),
            Motes("glint", Peak, 10, 4.4f, 1.5f, Teal));
        // The lances start .02 seconds before Peak, to be up when the wave spreads. Of the two
        // chevrons the lower one, at 10.2 instead of 12.2, follows .08 seconds later, so they read
        // as a pair that rises in turn.
        Once("promoted",
            Shade(1.1f, 24),
            Inhale(Peak, 8, Gold, .6f),
            Decal("sun", 0, 1, 12.5f, Gold, -50),
            Still("lance", Many(Peak - .02f, 12, new(.3f, .55f), new(6, 10), 0, Gold) with
            {
                Shape = Ring,
                Radius = 4.4f,
                Lift = new(6, 22),
                Pose = Standing,
                BehindFigures = true,
                SizeOverLife = Shrink,
                HeightOverLife = new((0, .4f), (.1f, 1.2f), (1, .5f)),
            }),
            Film("wave", "223345", One(Peak, .45f, 10.5f, Gold) with { Pose = Lying, Lift = 30, Drag = 4, Spin = 200, Before = 3 }),
            Motes("glint", Peak, 8, 4.4f, 1.4f, Gold),
            Chevron(Peak, 12.2f, 3.6f), Chevron(Peak + .08f, 10.2f, 3.6f));
        Once("new-gear", Motes("glint", Peak + .2f, 5, 2, 1.3f, Gold, 2));
        // Nothing is gathered first, unlike in "born" and "promoted": the wave starts at 0 and the
        // rest by .1, without waiting for Peak.
        Once("lost",
            Shade(1.5f, 22),
            Wave(0, .6f, 6.5f, Ember),
            Plume(.1f, 4, 1.5f, 4.2f, Soot, 1, 0),
            Motes("ember", .1f, 8, 3, .9f, Ember),
            Sign("skull", .1f, 1.3f, 4, Ember, 6));
    }

    static void AddHealing()
    {
        // The plus rises above a shrine's dial, which lies over all effects.
        Once("healed", Pillar(0, .6f, 12, Teal, 2), Wave(Peak, .4f, 4.6f, Teal), Sign("plus", Peak, .9f, 2.8f, Teal, 11));
        Once("refilled",
            Still("plus", Many(0, 5, new(.6f, .9f), new(1.1f, 1.5f), 0, Teal) with
            {
                Shape = Ring,
                Radius = 3,
                Lift = new(5, 10),
                Drag = 1.5f,
                Orbit = 60,
                SizeOverLife = Pop,
            }, 1.5f));
        // With 3.5 a second and a life of .9 seconds, about three signs float at a time. Stopping
        // it only fades them; "regenerated" is a separate effect that marks the end.
        UntilStopped("regenerating", Still("plus", Stream(3.5f, .9f, new(1.2f, 1.6f), 3, Teal) with { Radius = 2.6f, SizeOverLife = Pop, Before = 3 }, 3));
        Once("regenerated", Motes("glint", 0, 3, 2, 1, Teal, 2));
    }

    static void AddAbilities()
    {
        // Gathering and release are two effects, so the time between them is up to whoever plays
        // them.
        Once("gather", Inhale(.25f, 5, Teal, .6f), Decal("swirl", 0, .9f, 7.5f, Teal, -260));
        Once("release", Wave(0, .3f, 3.8f, Teal));
        Once("teleport", Pillar(0, .5f, 14, Gold), Wave(Peak, .35f, 5, Gold), Motes("glint", Peak, 6, 3, 1.3f, Gold));
        Ability("quicken", "chevron");
        Ability("daze", "glint");
        Ability("ward", "shield");
    }

    /// <summary>
    /// The abilities share all layers and differ only in the sign, which names a picture. It rises
    /// at Peak together with the wave, so a change here changes all three.
    /// </summary>
    static void Ability(string name, string sign) => Once(name,
        Shade(.8f, 18),
        Inhale(Peak, 6, Gold, .6f),
        Wave(Peak, .4f, 5.2f, Gold),
        Motes("glint", Peak, 6, 3.4f, 1.3f, Gold),
        Sign(sign, Peak, .9f, 3.4f, Gold, 7));
}
