/*
 * Fills ten systems that share one settings object, then times a frame and counts its allocations.
 * Each frame moves the clock on by a sixtieth of a second before it steps the scene. The count at
 * the end guards the figures, because half-empty systems would look cheaper than full ones.
 */
using Engine;

namespace Bench;

/// <summary>Smoke and sparks everywhere: ten full systems with everything switched on.</summary>
public static class ParticlesBench
{
    public static void Run()
    {
        var scene = Scene.Current = new();
        Clock.Reset();
        // A rate of 500 with a life of 1 keeps about 500 alive, which is also the cap, so ten
        // systems give the 5,000 reported below.
        var settings = new ParticleSettings
        {
            Rate = 500,
            Loop = true,
            WarmUp = true,
            Life = 1,
            Most = 500,
            Angle = 30,
            Noise = .3f,
            Drag = 1,
            InWorld = true,
            Size = new(.2f, .5f),
            Gravity = new(0, 1, 0),
            SizeOverLife = new((0, 0), (.2f, 1), (1, 0)),
            ColorOverLife = new((0, Color.White), (1, Color.Clear)),
        };
        var systems = new ParticleSystem[10];
        for (var i = 0; i < systems.Length; i++)
        {
            systems[i] = scene.Create($"{i}").AddComponent<ParticleSystem>();
            systems[i].Settings = settings;
        }
        Measure.Report("particles: a frame of 5,000", Measure.Typical(Frame, 1000), .5);
        Measure.Report("particles: garbage of a frame", Measure.Garbage(Frame), 0, "bytes");
        if (systems.Sum(system => system.Count) < 4900) throw new InvalidOperationException("The systems are not full");

        void Frame()
        {
            Clock.Advance(1 / 60f);
            scene.Step();
        }
    }
}
