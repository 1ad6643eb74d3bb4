/*
 * Builds the shrine as one Solid: a two-step plinth with a ring of light, a tall carved slab, five
 * smaller stones round it and, if cursed, thorny stems. The steps share the solid's Place, Surface
 * and Glow, which act on what is added next, so their order matters. The ring needs Place still
 * untouched, Carving and Line draw in the space of the stone that Slab placed last, and Home
 * clears that before Thorns. Whoever calls Build has to dispose the solid.
 */
using System.Numerics;
using static Content.Islands.Meshes.Chance;
using static Content.Islands.Meshes.Tint;

namespace Content.Islands.Meshes;

/// <summary>Carved stones around a slab: they glow in teal, or in ember among thorns while the place is cursed.</summary>
static class ShrineShape
{
    const float Turn = .35f;

    public static Solid Build(bool cursed)
    {
        var solid = new Solid();
        var stone = cursed ? Hex(0x2C3042) : Hex(0x9E978A);
        var glow = cursed ? Hex(0xFF5414) : Hex(0x63F0D2);
        solid.Box(0, 0, 3.6f, 3.6f, -.3f, .22f, stone * .92f, .3f);
        solid.Box(0, 0, 2.95f, 2.95f, .2f, .45f, stone, .12f);
        LightRing(solid, cursed, glow);

        Slab(new(0, .4f, .1f), Turn, 1.75f, .85f, 4.7f, cursed ? -.10f : .03f, 11);
        Carving(solid, glow, cursed ? .8f : 1.5f);
        for (var i = 0; i < 5; i++)
        {
            var angle = .9f + i * MathF.Tau / 5;
            var at = new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle)) * 2.25f;
            // The yaw turns the stone's -Z face, where the line goes, to the middle. When cursed,
            // stones 0, 2 and 4 are only .8 high.
            Slab(at, 1.57f - angle, .75f, .5f, cursed && i % 2 == 0 ? .8f : 1.5f + .4f * At(11, i), (At(11, i, 2) - .5f) * (cursed ? .7f : .16f), 11 + i);
            if (!cursed) Line(solid, [new(0, .45f, -.3f), new(0, 1, -.29f)], .05f, glow, 1.5f);
        }
        solid.Home();
        if (cursed) Thorns(solid);
        return solid;

        void Slab(Vector3 at, float yaw, float width, float thick, float height, float lean, int seed)
        {
            // Lean comes first, then yaw, then position, so each stone tilts to its own side.
            // Place stays set for the drawing that follows.
            solid.Place = Matrix4x4.CreateRotationZ(lean) * Matrix4x4.CreateRotationY(yaw) * Matrix4x4.CreateTranslation(at);
            solid.Surface = Surface.Rock;
            float top = .8f + .15f * At(seed, 3), off = (At(seed, 4) - .5f) * .25f;
            // Odd sides are the cut corners, and band 3 is the slope below the top; both are
            // lighter, so that edges show.
            solid.Loft(
                [
                    Solid.Rect(0, -.4f, 0, width * 1.08f, thick * 1.1f, .16f),
                    Solid.Rect(0, height * .35f, 0, width, thick, .14f),
                    Solid.Rect(off * .5f, height * .78f, 0, width * .92f, thick * .9f, .14f),
                    Solid.Rect(off, height * .95f, 0, width * top * .72f, thick * .7f, .16f),
                    Solid.Rect(off * 1.4f, height, 0, width * .34f, thick * .4f, .08f),
                ],
                (r, i) => stone * (1 + (At(r, i, seed) - .5f) * .12f) * (i % 2 == 1 || r == 3 ? 1.1f : 1));
            solid.Surface = Surface.Plain;
        }
    }

    /// <summary>Set into the plinth, so that it is read from above.</summary>
    static void LightRing(Solid solid, bool cursed, Vector3 glow)
    {
        solid.Glow = cursed ? .75f : 1.25f;
        for (var i = 0; i < 24; i++)
        {
            // Leaves out pieces 2, 8, 14 and 20, so the cursed ring is broken in four places.
            if (cursed && i % 6 == 2) continue;
            float from = i * MathF.Tau / 24, to = from + MathF.Tau / 24;
            solid.QuadTo(At(from, 1.08f), At(from, 1.34f), At(to, 1.34f), At(to, 1.08f), Vector3.UnitY, glow);
        }
        solid.Glow = 0;
        // Hides the imported At within this method. The height of .475 clears the plinth's top at
        // .45.
        static Vector3 At(float angle, float radius) => new(MathF.Cos(angle) * radius, .475f, MathF.Sin(angle) * radius);
    }

    /// <summary>A spiral above three waves, on both faces of the slab.</summary>
    static void Carving(Solid solid, Vector3 glow, float bright)
    {
        var placed = solid.Place;
        for (var side = 0; side < 2; side++)
        {
            // The half turn acts before the slab's own placement, so it swings the drawing round
            // the slab's axis to its back.
            if (side == 1) solid.Place = Matrix4x4.CreateRotationY(MathF.PI) * placed;
            // Half the slab's depth is .4675 at its foot and .425 at a third of its height, so
            // drawings near this depth stay in front of the stone.
            const float front = -.47f;
            var spiral = new Vector3[27];
            for (var i = 0; i < spiral.Length; i++)
            {
                var (sin, cos) = MathF.SinCos(i * .42f);
                var r = .08f + i * .0185f;
                spiral[i] = new(cos * r, 3 + sin * r, front + .012f);
            }
            Line(solid, spiral, .068f, glow, bright);
            for (var k = 0; k < 3; k++)
            {
                var wave = new Vector3[9];
                for (var i = 0; i < wave.Length; i++) wave[i] = new(-.56f + i * .14f, 1.1f + k * .38f + .08f * MathF.Sin(i * 1.57f), front - .015f);
                Line(solid, wave, .062f, glow, bright);
            }
        }
        solid.Place = placed;
    }

    /// <summary>
    /// Lays a flat ribbon, twice width across, that faces -Z. Neighbouring points must differ, and
    /// not just in Z, or there is no side to normalize.
    /// </summary>
    static void Line(Solid solid, ReadOnlySpan<Vector3> points, float width, Vector3 color, float bright)
    {
        solid.Glow = bright;
        for (var i = 0; i + 1 < points.Length; i++)
        {
            var side = Vector3.Normalize(Vector3.Cross(points[i + 1] - points[i], Vector3.UnitZ)) * width;
            solid.QuadTo(points[i] - side, points[i + 1] - side, points[i + 1] + side, points[i] + side, -Vector3.UnitZ, color);
        }
        solid.Glow = 0;
    }

    static void Thorns(Solid solid)
    {
        for (var i = 0; i < 7; i++)
        {
            float start = i * MathF.Tau / 7 + At(i, 11) * .5f, turn = (i % 3 == 0 ? -1 : 1) * (1.1f + At(i, 5) * .9f), high = 2.2f + 3.4f * At(i, 6);
            var points = new Vector3[10];
            for (var k = 0; k < points.Length; k++)
            {
                var t = k / 9f;
                var (sin, cos) = MathF.SinCos(start + turn * t);
                // The first part falls from 2.7 to 1.25 by t = 2/3; the second adds from .6 on, so
                // stems close in on the stones and their tips end near 2.61.
                var r = float.Lerp(2.7f, 1.25f, MathF.Sin(MathF.Min(1, t * 1.5f) * 1.57f)) + MathF.Max(0, t - .6f) * 3.4f;
                points[k] = new(cos * r, MathF.Sin(t * 1.9f) * high, sin * r);
            }
            solid.Tube(points, t => .19f * (1 - t) + .03f, 5, t => Mix(Hex(0x14161E), Hex(0x262430), t));
            // Both ends of a stem stay bare, and the spikes shorten from .63 to .42 towards its
            // tip.
            for (var k = 1; k < 9; k++)
            {
                var away = Vector3.Normalize(new Vector3(points[k].X, .5f, points[k].Z) + new Vector3(At(i, k) - .5f, .3f, At(k, i) - .5f));
                solid.Tube([points[k], points[k] + away * (.66f - k * .03f)], t => .085f * (1 - t) + .008f, 4, _ => Hex(0xFF5414));
            }
        }
    }
}
