/*
 * Adds walls' openings, corner stones and roofs as faces to the one Solid handed to the
 * constructor, which stays the caller's to dispose. Opening builds on Arch; the other pieces stand
 * alone and can be called in any order. What they share is the solid's Surface and Glow, which
 * apply to faces added after they are set. Pieces that change these put them back to Plain and 0,
 * not to what the caller had set before.
 */
using System.Numerics;
using static Content.Islands.Meshes.Tint;

namespace Content.Islands.Meshes;

/// <summary>Pieces that buildings are put together from. Their fronts look towards -z.</summary>
sealed class Masonry(Solid solid)
{
    public static readonly Vector3 Stone = Hex(0xEFE2C8), Dim = Hex(0xD5C3A2), Copper = Hex(0x437F79), CopperLight = Hex(0x7FB3A2), CopperDeep = Hex(0x2C5A5A),
        Gold = Hex(0xD9A23E), Dark = Hex(0x3A3038), Lit = Hex(0xFF7E26), Wood = Hex(0x6A3F2A);

    /// <summary>A flat opening with a round top.</summary>
    public void Arch(Vector3 at, Vector3 right, float width, float height, Vector3 color, float glow = 0)
    {
        // With right along +x this gives -z, so swapping the sign of right turns the opening to
        // face the other way.
        var outward = Vector3.Cross(Vector3.UnitY, right);
        Span<Vector3> points = stackalloc Vector3[9];
        points[0] = at - right * width / 2;
        points[1] = at + right * width / 2;
        // Seven points over a half circle of radius width / 2, whose centre lies at height - width
        // / 2. With width 1 and height 2 the curve starts at 1.5 and peaks at 2, so height must be
        // at least width / 2.
        for (var i = 0; i <= 6; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 6);
            points[i + 2] = at + right * cos * width / 2 + Vector3.UnitY * (height - width / 2 + sin * width / 2);
        }
        solid.Glow = glow;
        for (var i = 1; i + 1 < points.Length; i++) solid.TriTo(points[0], points[i], points[i + 1], outward, color);
        solid.Glow = 0;
    }

    /// <summary>A window or door in its stone frame.</summary>
    public void Opening(Vector3 at, Vector3 right, float width, float height, Vector3 color, float glow = 0)
    {
        var outward = Vector3.Cross(Vector3.UnitY, right);
        // Frame and pane are both flat, so they lie .03 and .06 before the wall to keep them from
        // flickering in one plane.
        Arch(at + outward * .03f - Vector3.UnitY * .06f, right, width + .26f, height + .2f, Hex(0xFBF1DC));
        Arch(at + outward * .06f, right, width, height, color, glow);
    }

    /// <summary>Long and short corner stones in turn.</summary>
    public void Quoins(float x, float z, float width, float depth, float low, float high)
    {
        var k = 0;
        for (var y = low; y + .3f < high; y += .40f, k++)
            for (var corner = 0; corner < 4; corner++)
            {
                int sx = corner % 2 * 2 - 1, sz = corner / 2 * 2 - 1;
                // sx is odd, so all four corners of a course agree: even courses get .26 by .46,
                // odd ones .46 by .26.
                float a = (k + sx) % 2 == 0 ? .46f : .26f, b = .72f - a;
                var shade = Dim * (1 + (Chance.At(k, sx + 2, sz + 2) - .5f) * .12f);
                solid.Box(x + sx * (width / 2 - a / 2 + .035f), z + sz * (depth / 2 - b / 2 + .035f), a, b, y, y + .34f, shade, .03f);
            }
    }

    /// <summary>A copper roof with its ridge along z.</summary>
    public void Gable(float x, float z, float width, float length, float y, float rise, float over)
    {
        // The eaves carry the slope on past the wall: width 4, rise 2 and over .5 put them .5
        // below y. Width must not be 0.
        float half = width / 2 + over, ends = length / 2 + over * .8f, drop = rise * over / (width / 2);
        solid.Surface = Surface.Copper;
        for (var s = -1; s <= 1; s += 2)
        {
            Vector3 e0 = new(x + s * half, y - drop, z - ends), e1 = new(x + s * half, y - drop, z + ends);
            Vector3 r0 = new(x, y + rise, z - ends), r1 = new(x, y + rise, z + ends);
            var up = Vector3.Normalize(new Vector3(s * rise, width / 2, 0));
            var k = up * .16f;
            // Rounded down, then stretched over the whole slope with its overhang: length 5 gives
            // 8 strips. Below .62 there are none, and the upper side stays open.
            var strips = (int)(length / .62f);
            for (var i = 0; i < strips; i++)
            {
                float from = i / (float)strips, to = (i + 1f) / strips, seam = from + (to - from) * .16f;
                Vector3 Along(Vector3 a, Vector3 b, float t) => Vector3.Lerp(a, b, t) + k;
                var sheet = Copper * (1 + (Chance.At(i, s, 4) - .5f) * .16f);
                solid.QuadTo(Along(e0, e1, seam), Along(e0, e1, to), Along(r0, r1, to), Along(r0, r1, seam), up, sheet);
                solid.QuadTo(Along(e0, e1, from), Along(e0, e1, seam), Along(r0, r1, seam), Along(r0, r1, from), up, CopperLight);
            }
            solid.QuadTo(e0, e1, e1 + k, e0 + k, new(s, 0, 0), CopperLight);
            solid.QuadTo(e0, r0, r0 + k, e0 + k, -Vector3.UnitZ, CopperDeep);
            solid.QuadTo(e1, r1, r1 + k, e1 + k, Vector3.UnitZ, CopperDeep);
            solid.QuadTo(e0, e1, r1, r0, -up, CopperDeep * .7f);
        }
        // The two slabs are lifted along different normals and part at the ridge; this tube lies
        // over the gap.
        solid.Tube([new(x, y + rise + .17f, z - ends - .05f), new(x, y + rise + .17f, z + ends + .05f)], _ => .13f, 5, _ => CopperLight);
        // Must come before the gable ends, which are stone and not copper.
        solid.Surface = Surface.Plain;
        for (var s = -1; s <= 1; s += 2)
        {
            var end = z + s * length / 2;
            solid.TriTo(new(x - width / 2, y - .02f, end), new(x + width / 2, y - .02f, end), new(x, y + rise, end), new(0, 0, s), Stone);
        }
    }

    public void Spire(int corners, float x, float z, float radius, float y, float rise, float turn = 0)
    {
        solid.Surface = Surface.Copper;
        solid.Loft(
            [
                Solid.Ring(corners, x, y - .12f, z, radius * .9f, turn), Solid.Ring(corners, x, y, z, radius * 1.12f, turn),
                Solid.Ring(corners, x, y + rise * .16f, z, radius * .78f, turn), Solid.Ring(corners, x, y + rise * .62f, z, radius * .32f, turn),
                Solid.Ring(corners, x, y + rise, z, .04f, turn),
            ],
            (k, i) => k == 0 ? CopperDeep : k == 1 ? CopperLight : i % 2 == 0 ? Copper : Mix(Copper, CopperLight, .35f), true);
        solid.Surface = Surface.Plain;
        solid.Glow = .08f;
        var tip = y + rise;
        // Starts .1 below the tip so that no gap shows, and ends .85 above it, which adds to the
        // height given by rise.
        solid.Loft([Solid.Ring(4, x, tip - .1f, z, .05f), Solid.Ring(4, x, tip + .32f, z, .17f), Solid.Ring(4, x, tip + .85f, z, .02f)], (_, _) => Gold);
        solid.Glow = 0;
    }
}
