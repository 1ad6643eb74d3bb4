using System.Numerics;
using static Content.Islands.Meshes.Chance;
using static Content.Islands.Meshes.Tint;

namespace Content.Islands.Meshes;

/// <summary>Trees, bushes, stones and grass.</summary>
sealed class Plants(Solid solid, LandLook look)
{
    /// <summary>A pine combed by the wind: a bent trunk with flat cushions.</summary>
    public void Pine(Vector3 at, float size, int seed)
    {
        var lean = .9f + .5f * At(seed, 7);
        solid.Put(at, -.35f + (At(seed, 8) - .5f) * .6f, size);
        Vector3 Trunk(float t) => new(lean * t * t * 1.5f, t * 3.9f, .25f * MathF.Sin(t * 5));
        solid.Tube([Trunk(0) - Vector3.UnitY * .2f, Trunk(.25f), Trunk(.5f), Trunk(.75f), Trunk(1)], t => .26f * (1 - t * .68f), 5,
            t => Mix(Hex(0x7C5B47), Hex(0xA67C5C), t));
        solid.Surface = Surface.Leaf;
        Cushion(Trunk(1) + new Vector3(.25f, .12f, 0), 1.22f, 1);
        Cushion(Trunk(1) + new Vector3(-.55f, .42f, .30f), .74f, 4);
        Cushion(Trunk(.74f) + new Vector3(-.95f, .02f, .30f), .84f, 2);
        Cushion(Trunk(.62f) + new Vector3(.85f, -.12f, -.60f), .74f, 3);
        Cushion(Trunk(.84f) + new Vector3(.95f, -.18f, .75f), .62f, 5);
        solid.Home();

        void Cushion(Vector3 c, float radius, int kind) => solid.Blob(
            v =>
            {
                var rough = 1 + .26f * Noise(v.X * 2.3f + kind, v.Y * 2, v.Z * 2.3f + seed, 15);
                return c + new Vector3(v.X * 1.18f, v.Y * (v.Y < 0 ? .30f : .62f), v.Z) * radius * rough;
            },
            (m, n) => Mix(Mix(look.LeafDark, look.Leaf, Smooth(-.4f, .5f, n.Y)), look.LeafLight, Smooth(.45f, 1, n.Y) * .7f)
                * (1 + (At((int)(m.X * 20), (int)(m.Z * 20), kind) - .5f) * .12f));
    }

    public void Cypress(Vector3 at, float size)
    {
        solid.Put(at, size * 3, size);
        solid.Surface = Surface.Leaf;
        solid.Loft(
            [
                Solid.Ring(7, 0, .25f, 0, .18f), Solid.Ring(7, 0, .7f, 0, .52f, .2f), Solid.Ring(7, 0, 1.7f, 0, .56f, .5f),
                Solid.Ring(7, .05f, 2.9f, 0, .36f, .9f), Solid.Ring(7, .12f, 4, 0, .03f, 1),
            ],
            (r, i) => Mix(look.Leaf * .8f, look.LeafLight, r * .22f + .12f * (i % 2)), true);
        solid.Surface = Surface.Plain;
        solid.Box(0, 0, .2f, .2f, -.1f, .4f, Hex(0x7A5A42), .02f);
        solid.Home();
    }

    public void Bush(Vector3 at, float radius, int seed)
    {
        solid.Surface = Surface.Leaf;
        for (var k = 0; k < 2; k++)
        {
            var c = at + new Vector3(k * radius * 1.1f, radius * .25f, k * radius * .4f);
            var r = radius * (1 - k * .35f);
            solid.Blob(
                v => c + new Vector3(v.X, v.Y * .75f, v.Z) * r * (1 + .2f * Noise(v.X * 2 + seed, v.Y * 2, v.Z * 2, 16)),
                (_, n) => Mix(look.Leaf * .75f, look.LeafLight, Smooth(-.2f, 1, n.Y)));
        }
        solid.Surface = Surface.Plain;
    }

    /// <summary>A ball cut by a few planes: chiselled stone.</summary>
    public void Rock(Vector3 at, float radius, int seed, bool moss)
    {
        Span<(Vector3 Normal, float Depth)> cuts = stackalloc (Vector3, float)[9];
        for (var i = 0; i < cuts.Length; i++)
        {
            float angle = At(seed, i, 1) * MathF.Tau, y = At(seed, i, 2) * 1.5f - .5f, across = MathF.Sqrt(MathF.Max(0, 1 - y * y));
            cuts[i] = (Vector3.Normalize(new(MathF.Cos(angle) * across, y, MathF.Sin(angle) * across)), .62f + .25f * At(seed, i, 3));
        }
        var planes = cuts.ToArray();
        var stone = look.Strata[7];
        solid.Surface = Surface.Rock;
        solid.Blob(
            v =>
            {
                foreach (var (normal, depth) in planes)
                    if (Vector3.Dot(v, normal) - depth is > 0 and var over) v -= normal * over;
                return at + v * new Vector3(radius * 1.15f, radius * .95f, radius);
            },
            (m, n) =>
            {
                var grain = Mix(stone * .95f, Mix(stone, Vector3.One, .35f), At((int)(m.X * 9), (int)(m.Y * 9), seed));
                return Mix(grain, look.LeafLight, moss && n.Y > .75f ? .65f : 0);
            });
        solid.Surface = Surface.Plain;
    }

    /// <summary>A tuft whose blades take the light of the ground.</summary>
    public void Tuft(Vector3 at, int seed, float ash)
    {
        solid.Surface = Surface.Turf;
        Vector4 low = new(look.Turf[1], ash), high = new(Mix(look.Dry, look.Rim, .6f), ash);
        for (var k = 0; k < 5; k++)
        {
            var (sin, cos) = MathF.SinCos(k * 1.26f + seed);
            var foot = at + new Vector3(cos * .17f, 0, sin * .17f);
            var side = new Vector3(-sin, 0, cos) * .075f;
            var tip = foot + new Vector3(cos * .2f + .12f, .38f + .3f * At(seed, k, 3), sin * .2f);
            solid.Tri(foot - side, foot + side, tip, low, low, high, Vector3.UnitY);
            solid.Tri(foot + side, foot - side, tip, low, low, high, Vector3.UnitY);
        }
        solid.Surface = Surface.Plain;
    }

    public void Flower(Vector3 at, int seed)
    {
        var color = new Vector4(At(seed, 55) < .6f ? Hex(0xEADCB8) : At(seed, 57) < .5f ? Hex(0xDDA94E) : Hex(0xB9A2C8), 0);
        float radius = .10f + .06f * At(seed, 54), turn = At(seed, 56) * 6;
        solid.Surface = Surface.Turf;
        for (var k = 1; k < 4; k++) solid.Tri(Petal(0), Petal(k + 1), Petal(k), color, color, color, Vector3.UnitY);
        solid.Surface = Surface.Plain;

        Vector3 Petal(int k)
        {
            var (sin, cos) = MathF.SinCos(turn + k * 1.2566f);
            return at + new Vector3(cos * radius, .03f * (k % 2), sin * radius);
        }
    }
}
