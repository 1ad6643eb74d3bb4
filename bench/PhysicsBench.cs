/*
 * Lays out 80 tiles in four ground colliders, scatters 300 trigger capsules among them, and times
 * two queries: blocked lines and a single ray. The scene is not stepped; the time for the lines
 * includes picking their random end points.
 */
using System.Numerics;
using Engine;

namespace Bench;

/// <summary>Shots over an island of four pieces among units and tap targets.</summary>
public static class PhysicsBench
{
    public static void Run()
    {
        var scene = Scene.Current = new();
        for (var piece = 0; piece < 4; piece++)
        {
            var from = piece * 20;
            // The last piece holds tiles 60 to 79. Height goes by column, in turn 0, -9 and -18.
            scene.Create("ground").AddComponent<GroundCollider>().Tiles =
                [.. Enumerable.Range(from, 20).Select(i => new GroundTile(new(i % 9 * 6, i % 3 * -9, i / 9 * 6)))];
        }
        var random = new RandomSource(1);
        for (var i = 0; i < 300; i++)
        {
            var collider = scene.Create("unit").AddComponent(new CapsuleCollider { IsTrigger = true, Height = 2 });
            collider.Transform.Position = Somewhere();
        }
        Measure.Report("physics: the lines of 100 shots", Measure.Typical(() =>
        {
            for (var i = 0; i < 100; i++) Physics.IsBlocked(Somewhere(), Somewhere());
        }, 2000), .5);
        // The ray passes through (30, -18, 18), the position of tile 32, after falling 78 units.
        Measure.Report("physics: a tap", Measure.Typical(() => Physics.Raycast(new(new(30, 60, -60), new(0, -1, 1))), 5000), .05);

        Vector3 Somewhere() => new(random.Range(0f, 50f), random.Range(-16f, 4f), random.Range(0f, 50f));
    }
}
