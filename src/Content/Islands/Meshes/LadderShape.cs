/*
 * Builds a ladder leaning towards positive z, its foot at height 0 and its head one unit above the
 * next level, from two rails and a row of rungs.
 */
using System.Numerics;
using static Content.Islands.Meshes.Tint;

namespace Content.Islands.Meshes;

static class LadderShape
{
    /// <summary>Dark rails and pale rungs read on lit and on shaded rock.</summary>
    public static Solid Build()
    {
        var solid = new Solid();
        Vector3 foot = new(0, 0, 1.75f), head = new(0, IslandShape.LevelHeight + 1, 2.98f), up = Vector3.Normalize(head - foot), across = Vector3.UnitX;
        for (var k = -1; k <= 1; k += 2)
        {
            Vector3[] rail = [foot + across * .74f * k, (foot + head) / 2 + across * .70f * k, head + across * .66f * k];
            solid.Tube(rail, _ => .17f, 5, t => Mix(Hex(0x6E4A36), Hex(0x8C6142), t));
        }
        var length = Vector3.Distance(foot, head);
        // Measured along the slope: at a length of about 10.08 this gives ten rungs, from .7 to
        // 8.98.
        for (var t = .7f; t < length - .6f; t += .92f)
        {
            var p = foot + up * t - Vector3.UnitZ * .06f;
            solid.Tube([p - across * .86f, p + across * .86f], _ => .115f, 4, _ => Hex(0xF0D29A));
        }
        return solid;
    }
}
