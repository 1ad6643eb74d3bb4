/*
 * Registers the short effects of a fight by name. Add runs three groups, and every entry passes
 * its name and its layers to Once, which comes from PooledEffects; the layers themselves are made
 * by the helpers of Cel. Nothing is kept here, so an effect is changed by editing its entry. In
 * the curves, the first number of a pair is the share of the layer's life and the second the
 * factor at that moment.
 */
using Engine;
using static Content.Effects.Cel;
using static Content.Effects.PooledEffects;
using static Engine.ParticlePose;
using static Engine.ParticleShape;

namespace Content.Effects;

/// <summary>Blows, deaths and what the enemies do. Hits have their origin at the point that is hit, the others on the ground.</summary>
static class FightEffects
{
    public static void Add()
    {
        AddBlows();
        AddDeaths();
        AddEnemies();
    }

    /// <summary>These come by the dozen: never enlarge them, or a crowd's hits hide the crowd.</summary>
    static void AddBlows()
    {
        Blow("hit", Ivory);
        Blow("hurt", Ember);
        // The star keeps its size of 8.6 for 40% of its .25 s, then grows to 1.2 times that, about
        // 10.3. The cut varies by 8 degrees to either side of -40.
        Once("critical",
            Film("crit", "011122333444", One(0, .25f, 8.6f, Gold) with
            {
                Rotation = new(0, 360),
                BehindFigures = true,
                Before = 5,
                SizeOverLife = new((0, 1), (.4f, 1), (1, 1.2f)),
            }),
            Film("cut", "0112334", One(0, .14f, 8.5f, Gold) with { Rotation = new(-48, -32), Before = 3 }),
            Sparks(.06f, 4, 30, .8f, Gold),
            Motes("glint", .14f, 3, 2.8f, 1.4f, Gold, 0));
        // The two cuts lie 262 degrees apart, which as lines is 82, so they cross almost at a
        // right angle, the second .035 s later. The star rests at full size until .6 * .32 = .19
        // s, and the skull starts at .2, as it begins to swell again.
        Once("deadly",
            Film("doom", "0000112233", One(0, .32f, 11.5f, Ivory) with
            {
                Rotation = new(0, 360),
                BehindFigures = true,
                Before = 6,
                SizeOverLife = new((0, .5f), (.1f, 1), (.6f, 1), (1, 1.15f)),
            }),
            Film("cut", "011123344", One(0, .2f, 10, Gold) with { Rotation = -40, Before = 3 }),
            Film("cut", "011123344", One(.035f, .2f, 10, Gold) with { Rotation = 222, Before = 3 }),
            Sparks(.1f, 5, 36, .9f, Gold),
            Still("skull", One(.2f, .8f, 3, Ivory) with { Lift = 22, Drag = 5.5f, SizeOverLife = Pop, Before = 4 }, 2));
        // The same guard picture is shown twice, half a turn apart. Change the size, time and
        // curve of both together, or the two sides no longer match.
        Once("block",
            Film("guard", "0111223344", One(0, .24f, 8, Steel) with
            {
                BehindFigures = true,
                Before = 4,
                SizeOverLife = new((0, .7f), (.2f, .92f), (1, 1.1f)),
            }),
            Film("guard", "0111223344", One(0, .24f, 8, Steel) with
            {
                BehindFigures = true,
                Before = 4,
                SizeOverLife = new((0, .7f), (.2f, .92f), (1, 1.1f)),
                Rotation = 180,
            }),
            Still("glint", One(0, .12f, 3.2f, Steel) with { Rotation = 20, SizeOverLife = Shrink, Before = 4 }, -1),
            Sparks(.03f, 4, 32, .7f, Ivory),
            Still("shield", One(0, .5f, 2.7f, Steel) with { Lift = 14, Drag = 9, SizeOverLife = Pop, Before = 4 }, 4.6f));
        Once("swing", Skirt(0, 2, .7f, .6f, 1.3f, Dust));
        Once("step", Skirt(0, 1, .3f, .2f, 1.2f, Dust));
        Once("loose", Still("glint", One(0, .14f, 2.4f, Ivory) with { SizeOverLife = Shrink, Before = 3 }, 3));
        Once("arrow-hit", Sparks(0, 3, 22, .75f, Ivory));
        Once("arrow-miss", Skirt(0, 2, .3f, .5f, 1.9f, Dust));
        Once("chips", Debris("sliver", 0, 2, 9, .8f, Steel, 2.4f));
        Once("rubble", Debris(Rocks, 0, 3, 11, 1.1f, Stone, 3.5f));
    }

    static void AddDeaths()
    {
        // Begins with the fall; the body lands after .46 s.
        Once("death",
            Motes("ember", 0, 5, 1.2f, .9f, Ember, 2),
            Skirt(.4f, 6, 1.9f, 1.5f, 3.2f, Dust));
        Once("fire-out", Plume(0, 2, .8f, 3, Soot, 4, 0), Motes("ember", 0, 5, 1.4f, .8f, Ember, 1));
        Once("mana-freed", Motes("glint", 0, 3, 1.2f, 1.1f, Violet, 0), Motes("ember", 0, 4, 1.2f, .9f, Ember));
        // The mana is drawn out into a streak: its size falls to a tenth while its height factor
        // rises from .8 to 4. At a lift of 24 it climbs about 5 units in its .22 s.
        Once("mana-taken",
            Film("nova", "4567", One(0, .22f, 4, Violet) with { SizeOverLife = Swell, Before = 3 }),
            Still("mana", One(0, .22f, 2.4f, Violet) with
            {
                Lift = 24,
                SizeOverLife = new((0, 1), (1, .1f)),
                HeightOverLife = new((0, .8f), (1, 4)),
                Before = 4,
            }),
            Motes("glint", 0, 3, .9f, 1, Violet, -.9f));
    }

    static void AddEnemies()
    {
        // At the stone, about four units above the ground. Every besieger's brand ends like this, so it has to leave the building in sight.
        Once("stone-hit",
            Shine(0, .3f, 15, Ember),
            Plume(.12f, 2, 1.2f, 3.8f, Soot, 1.5f, 2),
            Skirt(.06f, 4, 1.6f, 1.8f, 2.8f, Dust) with { At = new(0, -2.5f, 0) },
            Film("blast", "011234567", One(.03f, .34f, 6.5f, Ember) with { SizeOverLife = Swell, Lift = 4, Rotation = new(-20, 20), Before = 4 }),
            Film("crit", "011", One(0, .06f, 7.2f, Ember) with { Rotation = new(0, 360), Before = 5 }, .1f),
            Debris(Rocks, .04f, 5, 14, 1.3f, Stone, 4) with { At = new(0, .2f, 0) },
            Motes("ember", .15f, 6, 2.2f, .9f, Ember, 0));
        // The drops' life fits their flight: thrown up at 12 to 20 against a gravity of 58, they
        // are back at their starting height after 2 * 12 / 58 = .41 to .69 s, and they live .45 to
        // .65 s. Change lift, gravity and life together.
        Once("slime-burst",
            Decal("puddle", 0, 1.5f, 7.5f, Ember),
            Film("splash", "011122344", One(0, .26f, 8, Ember) with { Pose = Standing, Before = 1.6f }),
            Still("drop", Many(.1f, 7, new(.45f, .65f), new(.8f, 1.3f), new(4, 8), Ember) with
            {
                Shape = Ring,
                Radius = 2.4f,
                Lift = new(12, 20),
                Gravity = new(0, -58, 0),
                Stretch = .025f,
                SizeOverLife = Shrink,
            }, 1),
            Motes("ember", .3f, 4, 1.8f, .7f, Ember, 0));
        // Peak is the beat that the layers share. The flames start .03 before it, the embers on
        // it, the skull .06 and the smoke .12 after. Shift one layer by its offset, not by a fixed
        // time.
        Once("summon",
            Inhale(Peak, 6.5f, Ember, .6f),
            Decal("seal-foul", 0, 1.25f, 8.5f, Ember, -45),
            Plume(Peak + .12f, 3, 1.8f, 4.2f, Soot, 3.5f, 0),
            Film("flame", "012345", Many(Peak - .03f, 6, new(.4f, .55f), new(3.4f, 5), 0, Ember) with
            {
                Shape = Ring,
                Radius = 2.4f,
                Pose = Standing,
                BehindFigures = true,
                HeightOverLife = new((0, .2f), (.12f, 1.6f), (.4f, 1), (1, .7f)),
                SizeOverLife = Shrink,
            }),
            Motes("ember", Peak, 6, 2.6f, .9f, Ember),
            Still("skull", One(Peak + .06f, .7f, 2.3f, Ember) with { Lift = 18, Drag = 4, SizeOverLife = Pop, Before = 3 }, 6));
        // The swirl closes in before it rests: from 6.4 * 1.4 = 9 down to 5.4 at .12 s, then back
        // to 6.4 at .21 s. The pluses wait for Peak.
        Once("shaman-heal",
            Still("swirl", One(0, .7f, 6.4f, Ember) with
            {
                Pose = Lying,
                Before = .8f,
                Spin = -420,
                SizeOverLife = new((0, 1.4f), (.17f, .85f), (.3f, 1), (1, 1.05f)),
                ColorOverLife = Linger,
            }),
            Pillar(.02f, .55f, 9.5f, Ember, 2),
            Still("plus", Many(Peak, 3, new(.6f, .9f), new(1.1f, 1.4f), 0, Ember) with
            {
                Shape = Ring,
                Radius = 2.6f,
                Lift = new(5, 9),
                Drag = 1.5f,
                Orbit = 60,
                SizeOverLife = Pop,
            }, 1.5f),
            Still("plus", One(Peak, .8f, 2.1f, Ember) with { Lift = 11, Drag = 4, SizeOverLife = Pop, Before = 3 }, 6.6f));
        Once("kindling", Inhale(.25f, 3.4f, Ember, 3.5f), Motes("ember", .2f, 4, 1.2f, .9f, Ember, 3));
        Once("spring", Skirt(0, 4, 1, 1, 2, Dust));
        // The wave's radius of 4.5 carries it to 9 across, just past the crack's 8.
        Once("slam", Decal("crack", 0, .9f, 8, Stone), Wave(0, .35f, 4.5f, Dust), Skirt(.02f, 6, 2.2f, 1.8f, 3.2f, Dust), Debris(Rocks, 0, 4, 13, 1.2f, Stone));
        Once("cry", Film("nova", "567", One(0, .35f, 5.5f, Ember) with { SizeOverLife = Swell, BehindFigures = true, Before = 3 }, 2.5f));
    }

    /// <summary>
    /// Shared by "hit" and "hurt", which differ in colour alone. The small flash in front lasts
    /// until .09 s; the larger star behind the figures starts at .04, so they overlap, and it is
    /// gone at .18. It opens at 6.4 * .75 = 4.8 and ends at 7. Random turns keep neighbouring hits
    /// from looking alike.
    /// </summary>
    static void Blow(string name, Color color) => Once(name,
        Film("hit", "0111", One(0, .09f, 3.3f, color) with { Rotation = new(0, 360), Before = 7 }),
        Film("hit", "33344", One(.04f, .14f, 6.4f, color) with
        {
            Rotation = new(0, 360),
            BehindFigures = true,
            Before = 4,
            SizeOverLife = new((0, .75f), (.4f, 1), (1, 1.1f)),
        }));
}
