using System.Numerics;
using static Content.Islands.Meshes.Chance;
using static Content.Islands.Meshes.Tint;

namespace Content.Islands.Meshes;

/// <summary>
/// One slab of land along its outline: a soft rim of turf with a ragged hem, then layers of rock down to the next ground.
/// Heights count from the lowest ground.
/// </summary>
sealed class Cliff(Solid solid, LandLook look, int seed)
{
    public const float Sea = -IslandShape.SeaDepth;

    readonly record struct Layer(float Top, Vector3 Color, float Hardness);

    // Thickness and how far a layer stands out; the same heights everywhere, so that layers run through all islands.
    static readonly (float Thickness, float Hardness)[] Bands =
    [
        (1.70f, .12f), (.30f, -.16f), (.85f, 0), (.42f, .10f), (1.20f, -.04f), (.26f, -.20f),
        (1.95f, .16f), (.34f, .04f), (.95f, -.08f), (.40f, -.18f), (1.25f, .08f), (.55f, -.10f),
    ];

    readonly Layer[] layers = MakeLayers(look);
    Outline line = null!;
    int level;

    static Layer[] MakeLayers(LandLook look)
    {
        var made = new List<Layer>();
        var y = 40f;
        for (var i = 3; y > -12; i++)
        {
            var (thickness, hardness) = Bands[i % Bands.Length];
            made.Add(new(y, look.Strata[i % look.Strata.Length], hardness + (At(i, 3) - .5f) * .08f));
            y -= thickness * (.85f + At(i, 9) * .4f);
        }
        made.Add(new(y, look.Strata[^1], 0));
        return [.. made];
    }

    /// <summary>Returns the inner ring of the rim, to which the turf above is joined.</summary>
    /// <param name="elevation">Level counted from the lowest; decides the colour of the turf.</param>
    /// <param name="stout">Above 0 for free-standing pillars, which widen downwards.</param>
    public Vector3[] Build(Outline outline, float top, float bottom, int elevation, Func<int, float> ash, float stout = 0)
    {
        line = outline;
        level = elevation;
        var n = line.Count;
        var hem = new float[n];
        for (var i = 0; i < n; i++)
            hem[i] = top - .72f - .55f * MathF.Max(0, Noise(line.Points[i].X * .45f, line.Points[i].Y * .45f, level, 2)) - (Luck(i, 1) < .2f ? .38f : 0);

        var inner = BuildRim(top, hem, ash);
        BuildRock(top, bottom, hem, ash, stout);
        solid.Surface = Surface.Plain;
        return inner;
    }

    float Luck(int i, int kind) => At(line.Keys[i].X, line.Keys[i].Z, kind, seed + level);

    float Jitter(int i, int kind) => Luck(i, kind) - .5f;

    Vector3 Out(int i, float by, float y, float slide = 0)
    {
        var normal = line.Normals[i];
        var p = line.Points[i] + normal * by + new Vector2(-normal.Y, normal.X) * slide;
        return new(p.X, y, p.Y);
    }

    Vector3[] Ring(Func<int, Vector3> place)
    {
        var ring = new Vector3[line.Count];
        for (var i = 0; i < ring.Length; i++) ring[i] = place(i);
        return ring;
    }

    void Strip(Vector3[] a, Vector3[] b, Func<int, Vector3> color, Func<int, float> ash)
    {
        for (var i = 0; i < a.Length; i++)
        {
            var j = (i + 1) % a.Length;
            var c = color(i);
            solid.Ash = ash(i);
            if (Vector3.DistanceSquared(a[i], b[j]) < Vector3.DistanceSquared(a[j], b[i]))
            {
                solid.Tri(a[i], a[j], b[j], c);
                solid.Tri(a[i], b[j], b[i], c);
            }
            else
            {
                solid.Tri(a[i], a[j], b[i], c);
                solid.Tri(a[j], b[j], b[i], c);
            }
        }
        solid.Ash = 0;
    }

    Vector3[] BuildRim(float top, float[] hem, Func<int, float> ash)
    {
        var inner = Ring(i => Out(i, -.80f, top + .03f));
        var flat = Ring(i => Out(i, -.30f + Jitter(i, 1) * .1f, top - .02f));
        var bend = Ring(i => Out(i, .02f + Jitter(i, 1) * .1f, top - .20f));
        var side = Ring(i => Out(i, .13f + Jitter(i, 2) * .1f, top - .46f));
        var edge = Ring(i => Out(i, .09f + Jitter(i, 3) * .1f, hem[i]));
        var under = Ring(i => Out(i, -.40f, hem[i] + .15f));

        solid.Surface = Surface.Turf;
        var turf = look.TurfAt(level);
        Vector3 light = Mix(turf, look.Rim, .42f), deep = Mix(turf, look.Hem, .45f);
        Strip(inner, flat, i => Mix(turf, light, .75f) * (1 + Jitter(i, 11) * .10f), ash);
        Strip(flat, bend, i => light * (1 + Jitter(i, 12) * .10f), ash);
        Strip(bend, side, i => Mix(turf, light, .25f) * (1 + Jitter(i, 13) * .10f), ash);
        Strip(side, edge, i => deep * (1 + Jitter(i, 14) * .10f), ash);
        Strip(edge, under, _ => Hex(0x4A4030), ash);
        last = under;
        return inner;
    }

    Vector3[] last = [];

    void BuildRock(float top, float bottom, float[] hem, Func<int, float> ash, float stout)
    {
        var n = line.Count;
        var crack = new float[n];
        var warp = new float[n];
        for (var i = 0; i < n; i++)
        {
            var p = line.Points[i];
            crack[i] = MathF.Max(0, Noise(p.X * .23f + 9, p.Y * .23f, level, 7) - .45f) * 1.1f;
            warp[i] = .45f * Noise(p.X * .06f, p.Y * .06f, 0, 4) + .02f * p.X;
        }
        var block = new float[n];
        var edge = new bool[n];
        var first = true;
        solid.Surface = Surface.Rock;
        for (var k = 0; k + 1 < layers.Length; k++)
        {
            var (layerTop, color, hardness) = layers[k];
            var layerBottom = layers[k + 1].Top;
            var thick = layerTop - layerBottom;
            if (layerTop < bottom - 1 || layerBottom > top) continue;
            // Vertical fractures that run through three layers; one for each layer looks like brickwork.
            if (first || k % 3 == 0) Fracture(k / 3, block, edge);

            var strength = thick > .6f ? .30f : .12f;
            float Stand(int i, float y)
            {
                var deep = (top - y) / IslandShape.LevelHeight;
                var by = -.62f + .42f * MathF.Min(deep, 1.3f) + hardness + stout * (.52f + .70f * deep);
                by += (block[i] - .5f) * .72f + (Fraction(block[i] * 37 + k * .61f) - .5f) * strength - crack[i] * (.7f + .6f * At(k, 8));
                by += Jitter(i, k * 3 + 40) * .10f;
                // The foot stands back, so that the ledge of the slab below shows all around.
                if (level != 0) return MathF.Min(by, -.16f + .5f * MathF.Max(0, y - bottom - .7f));
                var under = Sea - y;
                return under > 0 ? by + under * .7f : by - .22f * Smooth(1.3f, .2f, -under);
            }
            float Height(int i, float y) =>
                Math.Clamp(y + warp[i] + (thick > .6f ? (Fraction(block[i] * 53 + k * .37f) - .5f) * .16f : 0), bottom, hem[i] + .15f);
            // Neighbours of two blocks are drawn together, so that the step between them is sharp.
            float Slide(int i) => (edge[(i + 1) % n] ? .38f : 0) - (edge[i] ? .38f : 0) + Jitter(i, k + 90) * .12f;
            bool Chipped(int i) => thick > .5f && Luck(i, k + 300) < .17f;

            var upper = Ring(i => Out(i, Stand(i, layerTop) - .13f - (Chipped(i) ? .26f : 0), Height(i, layerTop), Slide(i)));
            var chamfer = MathF.Min(.17f, thick * .3f);
            var face = Ring(i => Chipped(i)
                ? Out(i, Stand(i, layerTop) - .10f, Height(i, layerTop - chamfer - .25f * thick), Slide(i))
                : Out(i, Stand(i, layerTop), Height(i, layerTop - chamfer), Slide(i)));
            var lower = Ring(i => Out(i, Stand(i, layerBottom) + .05f, Height(i, layerBottom + .03f), Slide(i)));
            var foot = level == 0 ? 1 : Smooth(-.2f, 2.2f, layerBottom - bottom);
            Vector3 Stone(int i, float bright)
            {
                var c = Mix(Hex(0x6F6148), color, .45f + .55f * foot) * (1 + Jitter(i, k + 140) * .13f) * bright;
                return Mix(c, Hex(0x7F7480), .5f * Smooth(0, .8f, Noise(line.Points[i].X * .13f, line.Points[i].Y * .13f, k * .25f, 6)));
            }

            var above = last;
            if (first) Strip(above, upper, _ => Hex(0x5A4636), ash);
            else
                // The joint between two layers, with moss where it forms a ledge.
                Strip(above, upper, i =>
                {
                    var ledge = Vector2.Dot(new Vector2(upper[i].X - above[i].X, upper[i].Z - above[i].Z), line.Normals[i]);
                    return ledge > .08f ? Mix(Stone(i, 1.08f), look.TurfAt(level), Luck(i, k + 77) < .45f ? .7f : .15f) : Stone(i, .80f);
                }, ash);
            first = false;
            Strip(upper, face, i => Stone(i, 1.13f), ash);
            Strip(face, lower, i => Stone(i, 1), ash);
            last = lower;
        }
    }

    /// <summary>
    /// A new block begins where a chance is smaller than at both neighbours: never two in a row, and the same for any line through
    /// the place.
    /// </summary>
    void Fracture(int band, float[] block, bool[] edge)
    {
        var n = line.Count;
        var start = 0;
        for (var i = 0; i < n; i++)
        {
            var here = Luck(i, 500 + band);
            edge[i] = here < Luck((i + n - 1) % n, 500 + band) && here <= Luck((i + 1) % n, 500 + band);
            if (edge[i]) start = i;
        }
        var value = Luck(start, 600 + band);
        for (var i = 0; i < n; i++)
        {
            if (edge[i]) value = Luck(i, 600 + band);
            block[i] = value;
        }
    }

    static float Fraction(float x) => x - MathF.Floor(x);
}
