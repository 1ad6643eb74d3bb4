/*
 * Registers the pooled effects for shrines, land, boosters and the end of a battle. Add runs three
 * groups, each of which composes layers from Cel's helpers and from Smoke, Smoulder and Seam, and
 * passes them to PooledEffects under a name. Once gives an effect a fixed length, taken from its
 * longest layer; UntilStopped lets it run until the game stops it, then fades it. Layers are made
 * when Add runs, objects only when a template is built.
 */
using System.Numerics;
using Engine;
using static Content.Effects.Cel;
using static Content.Effects.PooledEffects;
using static Engine.ParticlePose;
using static Engine.ParticleShape;

namespace Content.Effects;

/// <summary>What happens to land and buildings, what boosters do there, and the end of a battle.</summary>
static class IslandEffects
{
    /// <summary>
    /// The templates are registered as "vfx-" and the name used below, and the feedback config
    /// refers to them so; a renamed effect has to be renamed there too.
    /// </summary>
    public static void Add()
    {
        AddShrines();
        AddLand();
        AddBoosters();
    }

    static void AddShrines()
    {
        // Most layers start at or just after Peak, so that what Inhale gathers seems to burst into
        // the wave. The debris is in Ember and uses the thorn pictures that "desecrated" raises as
        // spikes: the curse itself breaks apart.
        Once("cleansed",
            Shade(1.4f, 24),
            Inhale(Peak, 9, Teal, 1.5f),
            Decal("seal-holy", 0, 1.5f, 10.5f, Teal, 30),
            Wave(Peak, .5f, 7.5f, Teal),
            Pillar(0, .8f, 20, Teal, -.8f) with { At = new(0, 1.4f, 0) },
            Skirt(Peak + .02f, 5, 3.2f, 2.6f, 3.2f, Soot),
            Debris("thorn-0 thorn-1", Peak, 5, 16, 2.2f, Ember, 2),
            Motes("glint", Peak + .1f, 12, 3.8f, 1.7f, Teal));
        // A one-time outbreak and a lasting state in one effect: the shade, cracks, flames and
        // spikes play once, while Smoke and Smoulder go on until the effect is stopped. Here the
        // debris is Teal, the colour of the cleansed shrine.
        UntilStopped("desecrated",
            Shade(1.6f, 24),
            Inhale(Peak, 9, Ember, 1.5f),
            Decal("crack", 0, 1.7f, 13, Ember),
            Plume(Peak + .25f, 4, 1.2f, 5.4f, Soot, 7, -1),
            Film("flame", "012345012345", Many(Peak - .03f, 4, new(.55f, .8f), new(8.5f, 11), 0, Ember) with
            {
                Shape = Ring,
                Radius = 1.6f,
                Rotation = new(-12, 12),
                Pose = Standing,
                BehindFigures = true,
                Before = -1.2f,
                HeightOverLife = new((0, .3f), (.08f, 1.35f), (.25f, 1), (1, .8f)),
                SizeOverLife = Shrink,
            }, 2),
            Spikes("thorn-0 thorn-1", Peak + .06f, 5, 1.2f, 4.8f, 4.2f, Ember),
            Debris("sliver", Peak, 6, 16, 1.5f, Teal, 3),
            Motes("ember", .3f, 8, 3, .9f, Ember),
            Smoke(), Smoulder());
        // Only the lasting part of "desecrated", without its outbreak. Both use the same two
        // methods, so a change to either shows in both.
        UntilStopped("smouldering", Smoke(), Smoulder());
        UntilStopped("charging",
            Still("glint", Stream(3, 1.4f, new(1.2f, 1.7f), 2.2f, Violet) with { Radius = 2.2f, Orbit = 70, SizeOverLife = Twinkle }, 1.5f));
        Once("charged", Motes("glint", 0, 5, 2, 1.3f, Violet, 3));
        Once("mana-spilt", Debris("sliver", 0, 4, 12, 1.2f, Violet, 5));
        Once("monastery-cursed", Wave(Peak, .7f, 13, Ember), Skirt(Peak, 9, 4.5f, 2.6f, 4.6f, Soot), Sign("skull", .3f, 1.4f, 5.5f, Ember, 12));
    }

    static void AddLand()
    {
        // At a corner of the seam; the dust runs a tile along x and along z.
        Once("docking",
            Seam(new(6, 0, .4f), 5), Seam(new(.4f, 0, 6), 5),
            Film("crit", "0113", One(0, .12f, 6.5f, Dust) with { Rotation = new(0, 360), BehindFigures = true, Before = 4 }, .6f),
            Still("drop", Many(.07f, 5, new(.45f, .65f), new(.8f, 1.2f), new(4, 8), Color.Parse("#E6F4F0")) with
            {
                Shape = Ring,
                Radius = 2,
                Lift = new(18, 26),
                Gravity = new(0, -62, 0),
                Stretch = .03f,
                SizeOverLife = Shrink,
            }),
            Debris(Rocks, .02f, 4, 13, 1.3f, Stone));
        // Both streams need Loop = false, because Once reckons with a stream that ends. It adds
        // delay, duration and longest life: 1.2 + 1.6 = 2.8 seconds for the glints against .8 + .8
        // = 1.6 for the lances, so the glints outlast them.
        Once("victory",
            Still("glint", Stream(40, new(.9f, 1.6f), new(1.6f, 3.2f), new(8, 20), Gold) with
            {
                Loop = false,
                Duration = 1.2f,
                Radius = 24,
                Drag = 1,
                Orbit = 20,
                SizeOverLife = Twinkle,
                Before = 8,
            }, 4),
            Still("lance", Stream(16, new(.5f, .8f), new(10, 18), new(10, 24), Gold) with
            {
                Loop = false,
                Duration = .8f,
                Radius = 22,
                Pose = Standing,
                BehindFigures = true,
                SizeOverLife = Twinkle,
            }));
        Once("defeat", Shade(2.4f, 40), Plume(0, 5, 3, 8, Soot, 6, 0), Plume(.6f, 4, 2.4f, 7, Soot, 9, 0), Motes("ember", .2f, 14, 5, 1.1f, Ember, 3));
        Once("star",
            Film("crit", "011234", One(0, .25f, 9, Gold) with { Rotation = new(0, 360), Before = 8 }),
            Sparks(.04f, 7, 40, 1, Gold),
            Motes("glint", .1f, 8, 4.5f, 1.8f, Gold, 0));
    }

    static void AddBoosters()
    {
        // The ice case is two layers. The first springs up from .08 and lives .15 seconds, to .23;
        // the second stands from .22 and lasts. The overlap of .01 hides the change, and the first
        // one's height curve ends at 1 to match the second, so change their times and sizes
        // together.
        UntilStopped("frozen",
            Still("rime", One(.1f, Lasting, 6, Ice) with { Pose = Lying, Before = .8f, Rotation = new(0, 360) }),
            Spikes("ice-0 ice-1", .08f, 3, .8f, 2.2f, 4.4f, Ice),
            Still("ice-case", One(.08f, .15f, 5.6f, Ice) with { Pose = Standing, Before = 1.4f, HeightOverLife = new((0, .2f), (.5f, 1.15f), (1, 1)) }),
            Still("ice-case", One(.22f, Lasting, 5.6f, Ice) with { Pose = Standing, Before = 1.4f }),
            Still("glint", Stream(1.2f, .5f, 1.3f, 0, Ice) with
            {
                Shape = ParticleShape.Sphere,
                Radius = 1.8f,
                SizeOverLife = Twinkle,
                Before = 4,
            }, 3.5f));
        // Played as an effect of its own, since "frozen" only fades when stopped. The rime has the
        // same size of 6 as there, so the plate seems to be the one that melts.
        Once("thaw", Debris("sliver", 0, 6, 11, 1.6f, Ice, 2), Decal("rime", 0, .5f, 6, Ice));
        // The ring on the ground shows the radius of 7.5. The damage is done at once and the cast ends a slow motion, so the wind-up is short.
        const float strike = .05f;
        // The wave, sparks, skirt and side bolts are timed from strike, at .05, .08 and .15
        // seconds, and move with it. The arcs are not: they come from .24 to .84, and the last is
        // gone at .84 + .16 = 1 second.
        Once("lightning",
            Shade(1, 34),
            Still("swirl", One(0, .1f, 16, Gold) with { Pose = Lying, Before = .8f, Spin = 900, SizeOverLife = new((0, 1), (1, .55f)) }),
            Decal("crack", 0, 1.4f, 13, Gold),
            Wave(strike, .35f, 7.5f, Gold),
            Skirt(strike + .1f, 5, 3, 2.4f, 3.6f, Soot),
            Film("crit", "1112334", One(strike, .2f, 13, Gold) with { Rotation = new(0, 360), BehindFigures = true, Before = 8 }, 1),
            Film("bolt", "0001111222334", One(0, .26f, 38, Gold) with { Pose = Standing, BehindFigures = true, Before = 8 }, 1.2f),
            Film("bolt", "334", Many(strike + .1f, 2, .1f, new(15, 20), 0, Gold) with
            {
                Shape = Ring,
                Radius = 5.4f,
                Pose = Standing,
                Rotation = new(-8, 8),
                BehindFigures = true,
            }),
            Sparks(strike + .03f, 8, 46, 1, Gold, 1),
            Film("arc", "0101", Stream(16, .16f, new(2.2f, 3.2f), 0, Gold) with
            {
                Loop = false,
                Delay = .24f,
                Duration = .6f,
                Radius = 5,
                Rotation = new(0, 360),
                Before = 4,
            }, 2.4f));
        // Five pictures start on a ring of radius 8 and fly inwards at 24 for .25 seconds, which
        // brings them 6 closer, to about 2 from the middle. The single large one appears at .24,
        // just before they vanish, so they seem to merge into it. A change of speed, life or
        // radius has to keep this meeting.
        Once("mana-gift",
            Shade(1.1f, 26),
            Still("swirl", One(0, 1, 14, Violet) with { Pose = Lying, Before = .8f, Spin = -300, SizeOverLife = Open, ColorOverLife = Linger }),
            Still("mana", Many(0, 5, .25f, 2.8f, -24, Violet) with
            {
                Shape = Ring,
                Radius = 8,
                Lift = 26,
                Orbit = 300,
                SizeOverLife = new((0, .4f), (.2f, 1), (1, .8f)),
                Before = 6,
            }, 5),
            Rays(.22f, .6f, 13.5f, Violet, 13, 1),
            Film("nova", "567", One(.36f, .3f, 15, Violet) with { Spin = 140, SizeOverLife = Swell, BehindFigures = true, Before = 1 }, 13),
            Motes("glint", .24f, 10, 4.6f, 1.6f, Violet, 2),
            Still("mana", One(.24f, .9f, 5, Violet) with { Lift = 6, Drag = 4, SizeOverLife = Pop, Before = 8 }, 13));
    }

    /// <summary>Marks a building for as long as it is cursed.</summary>
    static Layer Smoulder() =>
        Still("ember", Stream(4, new(.9f, 1.4f), new(.8f, 1.2f), new(2.5f, 4.5f), Ember) with
        {
            Radius = 1.8f,
            Noise = 1.2f,
            SizeOverLife = Twinkle,
        }, 3);

    /// <summary>
    /// At 1.1 clouds a second that live 1.8 seconds, about two hang over the building at a time.
    /// </summary>
    static Layer Smoke() =>
        Film("billow", "0112234567", Stream(1.1f, 1.8f, new(2, 2.8f), 2.4f, Soot) with
        {
            Radius = .6f,
            Angle = 14,
            Rotation = new(-40, 40),
            SizeOverLife = Wisp,
            ColorOverLife = Late,
            BehindFigures = true,
        }, 5);

    /// <summary>
    /// A box of dust that begins at the effect's origin and runs one way along the seam. The box is
    /// centred on its layer, so the layer is moved by half its extent: for (6, 0, .4) to (3, 0,
    /// .2). The first "with" changes the particle settings, the second the layer that Film returns,
    /// which is where At belongs.
    /// </summary>
    static Layer Seam(Vector3 along, int count) => Film("puff", "0112234567", Many(.02f, count, new(.55f, 1), new(3, 5.2f), new(5, 20), Dust) with
    {
        Shape = Box,
        Box = along,
        Angle = 22,
        Drag = 6,
        Gravity = new(0, 3, 0),
        Rotation = new(-50, 50),
        Spin = new(-60, 60),
        SizeOverLife = Wisp,
        ColorOverLife = Late,
        BehindFigures = true,
        Before = 3,
    }) with
    { At = along / 2 };
}
