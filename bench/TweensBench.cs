/*
 * Starts five motions for each of 100 things and measures Tweens.Update alone, without stepping
 * the scene. The running motions are static state, so they are cleared before, to keep the count
 * right, and after, to leave none to the next measurement.
 */
using System.Numerics;
using Engine;

namespace Bench;

/// <summary>A busy interface: motions of every kind, single and in sequences, all under way.</summary>
public static class TweensBench
{
    public static void Run()
    {
        var scene = Scene.Current = new();
        Tweens.Clear();
        for (var i = 0; i < 100; i++)
        {
            var thing = scene.Create($"{i}").Transform;
            var value = 0f;
            // Motions of 1e6 seconds are still under way after the roughly 35 seconds that the
            // measured frames add up to.
            thing.Move(Vector3.One, 1e6f).Ease(Ease.SineInOut);
            thing.Scale(2, 1).Loop(kind: LoopKind.YoYo);
            Tweens.To(() => value, v => value = v, 1, 1e6f).Ease(Ease.BackOut);
            Tweens.Sequence().Append(thing.Rotate(new(0, 90, 0), 1e6f)).Join(thing.MoveBy(Vector3.UnitY, 1e6f));
        }
        Measure.Report("tweens: a frame of 500", Measure.Typical(Frame, 500), .1);
        Measure.Report("tweens: garbage of a frame", Measure.Garbage(Frame), 0, "bytes");
        Tweens.Clear();

        static void Frame() => Tweens.Update(1 / 60f, 1 / 60f);
    }
}
