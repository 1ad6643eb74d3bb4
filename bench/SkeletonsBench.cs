/*
 * Hands the skeletons that can run to 150 figures in turn, then measures a frame that advances the
 * clock, steps the scene and asks each figure for a bone.
 */
using Engine;

namespace Bench;

/// <summary>A battle's worth of figures, all running, posed as for a picture.</summary>
public static class SkeletonsBench
{
    public static void Run()
    {
        var scene = Scene.Current = new();
        // At least one skeleton must have the animation, or the remainder below divides by zero.
        var names = Skeletons.Names.Where(name => Skeletons.Get(name).FindAnimation("run") != null).ToArray();
        var crowd = Enumerable.Range(0, 150).Select(i => scene.Create($"{i}").AddComponent(new SkeletonAnimation(names[i % names.Length]))).ToArray();
        foreach (var figure in crowd) figure.SetAnimation("run", true);
        Measure.Report("skeletons: 150 advanced and posed", Measure.Typical(Frame, 300), .5);
        Measure.Report("skeletons: garbage of a frame", Measure.Garbage(Frame), 0, "bytes");

        void Frame()
        {
            Clock.Advance(1 / 60f);
            scene.Step();
            // Asking for a matrix keeps any posing done on demand inside the measured frame.
            foreach (var figure in crowd) figure.BoneMatrix(0);
        }
    }
}
