using System.Numerics;
using static Content.Islands.Meshes.Chance;
using static Content.Islands.Meshes.Tint;

namespace Content.Islands.Meshes;

/// <summary>What enemies leave on their land: dead trees, torn banners, and stakes against the sea.</summary>
static class EnemyCamp
{
    static readonly Vector3 Ash = Hex(0x5A5652), Pale = Hex(0x8E8982), Wood = Hex(0xB39A7C);

    public static void Build(LandPart part, Solid solid)
    {
        var shape = part.Shape;
        for (var cell = 0; cell < shape.Cells.Length; cell++)
        {
            int x = cell % shape.Width, z = cell / shape.Width, here = part.ElevationAt(x, z);
            if (here < 0 || shape.Cells[cell].Chunk < 2) continue;
            var c = part.CentreOf(cell);
            // The direction of the sea, where it lies beside the cell.
            var dx = IsSea(x + 1, z) ? 1 : IsSea(x - 1, z) ? -1 : 0;
            var dz = IsSea(x, z + 1) ? 1 : IsSea(x, z - 1) ? -1 : 0;
            if (dx != 0 && dz != 0)
                switch (At(cell, shape.Seed, 71))
                {
                    case < .35f: DeadTree(solid, c + new Vector3(dx, 0, dz) * 2); break;
                    case < .6f: Banner(solid, c + new Vector3(dx, 0, dz) * 2.1f); break;
                }
            // Who comes over later land would walk into stakes.
            if (here == 0 && dz == -1 && !shape.At(x, z - 1).IsLand && At(cell, shape.Seed, 72) < .6f)
                for (var k = 0; k < 5; k++)
                {
                    var foot = c + new Vector3(-2.3f + k * 1.15f, -.2f, -2.45f);
                    var way = new Vector3((At(k, cell) - .5f) * .4f, 1.5f + .4f * At(cell, k), -.75f);
                    // What sticks in the ground is dark; the rest stands in the light.
                    solid.Tube([foot, foot + way * .2f, foot + way], t => .21f * (1 - t) + .02f, 4, _ => Wood);
                }

            // As the land is when it comes, so it stays: nothing on it moves or goes when it joins, or when other land joins it.
            bool IsSea(int column, int row) => shape.At(column, row) is var beside && (!beside.IsLand || beside.Chunk > shape.Cells[cell].Chunk);
        }
    }

    static void DeadTree(Solid solid, Vector3 at)
    {
        Vector3 Trunk(float t) => at + new Vector3(.9f * t * t, t * 4.6f, .3f * MathF.Sin(t * 4));
        solid.Tube([Trunk(0) - Vector3.UnitY * .2f, Trunk(.3f), Trunk(.6f), Trunk(1)], t => .30f * (1 - t) + .03f, 5, _ => Ash);
        for (var k = 0; k < 6; k++)
        {
            var t = .4f + k * .1f;
            var way = new Vector3(MathF.Cos(k * 2.3f), .55f, MathF.Sin(k * 2.3f));
            Vector3 start = Trunk(t), bend = start + way * (1 - k * .06f), end = start + way * (1.6f - k * .12f) + Vector3.UnitY * .5f;
            solid.Tube([start, bend, end], q => .12f * (1 - q) + .015f, 4, _ => Pale * .8f);
        }
    }

    static void Banner(Solid solid, Vector3 at)
    {
        // Thick enough for a coarse picture: a thinner pole vanishes, and the cloth seems to float.
        solid.Tube([at - Vector3.UnitY * .2f, at + Vector3.UnitY * 4.5f], _ => .19f, 5, _ => Wood);
        Vector3[] cloth =
        [
            at + new Vector3(0, 4.2f, 0), at + new Vector3(1.7f, 4, .3f), at + new Vector3(1.3f, 2.9f, .1f),
            at + new Vector3(1.6f, 2.2f, .25f), at + new Vector3(0, 2.5f, 0),
        ];
        solid.Glow = .3f;
        foreach (var side in (Vector3[])[Vector3.UnitZ, -Vector3.UnitZ])
        {
            solid.TriTo(cloth[0], cloth[1], cloth[2], side, Hex(0xC4522A));
            solid.TriTo(cloth[0], cloth[2], cloth[4], side, Hex(0xC4522A));
            solid.TriTo(cloth[4], cloth[2], cloth[3], side, Hex(0xA8421F));
        }
        solid.Glow = 0;
    }
}
