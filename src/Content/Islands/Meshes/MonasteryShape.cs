using System.Numerics;
using static Content.Islands.Meshes.Masonry;

namespace Content.Islands.Meshes;

/// <summary>The player's heart of the island. Every level adds a wing that is seen from afar.</summary>
static class MonasteryShape
{
    public static Solid Build(int level)
    {
        var solid = new Solid();
        var masonry = new Masonry(solid);
        Plinth(solid, level);
        Nave(solid, masonry, level);
        if (level >= 1) Cloister(solid, masonry);
        if (level >= 1) Chapel(solid, masonry);
        if (level >= 2) Tower(solid, masonry, level);
        if (level >= 3) Glory(solid, masonry);
        var plants = new Plants(solid, LandLook.Golden);
        plants.Cypress(new(-2.55f, 0, -2.2f), .9f);
        plants.Cypress(new(2.55f, 0, 2.6f), 1.05f);
        if (level < 2) plants.Cypress(new(2.2f, 0, -1.9f), 1.1f);
        return solid;
    }

    /// <summary>What the enemies leave of it: broken walls round a smouldering floor.</summary>
    public static Solid BuildRuin()
    {
        const float x = -.45f, z = .25f, width = 2.5f, length = 4.1f, stone = .52f;
        Vector3 soot = Tint.Hex(0x40373A), ash = Tint.Hex(0x6E625D), coal = Tint.Hex(0x2A2326), ember = Tint.Hex(0xFF5414);
        var solid = new Solid();
        solid.Box(0, .1f, 5.5f, 5.3f, -.4f, .34f, ash, .12f);
        solid.Box(0, .1f, 5.1f, 4.9f, .3f, .62f, soot, .08f);
        for (var i = 0; i < 9; i++)
        {
            var (a, b) = (x + (Chance.At(i, 1) - .5f) * width * .7f, z + (Chance.At(i, 2) - .5f) * length * .8f);
            solid.Glow = i % 3 == 0 ? 0 : .9f;
            solid.Box(a, b, .7f, .6f, .5f, .72f + .1f * Chance.At(i, 3), i % 3 == 0 ? coal : ember, .05f);
        }
        solid.Glow = 0;
        // The corners have held best.
        for (var along = -length / 2; along <= length / 2; along += stone)
            for (var side = -1; side <= 1; side += 2) Wall(x + side * width / 2, z + along, MathF.Abs(along) / length * 2);
        for (var along = -width / 2 + stone; along < width / 2; along += stone)
            for (var side = -1; side <= 1; side += 2) Wall(x + along, z + side * length / 2, MathF.Abs(along) / width * 2);
        (Vector3 From, Vector3 To)[] beams =
        [
            (new(-1.9f, .6f, -1.2f), new(.9f, 2.5f, .2f)), (new(1.6f, .5f, 2.4f), new(-.9f, 2.1f, .9f)), (new(.2f, .6f, -2.9f), new(-.7f, 1.9f, -.6f)),
        ];
        foreach (var (from, to) in beams) solid.Tube([from, to], _ => .13f, 4, _ => coal);
        solid.Surface = Surface.Copper;
        solid.QuadTo(new(1, .6f, -1.6f), new(2.6f, .7f, -1.3f), new(2.3f, 1.5f, .9f), new(.9f, 2.2f, .5f), Vector3.UnitY, CopperDeep);
        solid.Home();
        return solid;

        void Wall(float x, float z, float share)
        {
            var top = 1 + 2.1f * share * share + .8f * Chance.At((int)(x * 9), (int)(z * 9));
            solid.Box(x, z, stone, stone, .6f, top, Vector3.Lerp(soot, ash, Chance.At((int)(z * 9), 5)), .06f);
        }
    }

    static void Plinth(Solid solid, int level)
    {
        solid.Box(0, .1f, 5.5f, 5.3f, -.4f, .34f, Dim, .12f);
        solid.Box(0, .1f, 5.1f, 4.9f, .3f, .62f, Stone, .08f);
        solid.Box(-.45f, -2.75f, 1.7f, .7f, -.3f, .22f, Dim, .06f);
        solid.Box(-.45f, -2.5f, 1.4f, .6f, .1f, .46f, Stone, .06f);
        // Stones wait where the next wing will stand.
        if (level == 0)
            for (var i = 0; i < 5; i++)
                solid.Box(1.3f + i % 2 * .75f, .2f + i / 2 * .7f, .62f, .42f, .6f, .92f + i % 3 * .12f, Dim * (1 - .04f * i), .05f);
    }

    static void Nave(Solid solid, Masonry masonry, int level)
    {
        solid.Box(-.45f, .25f, 2.5f, 4.1f, .6f, 3.7f, Stone, .06f);
        solid.Box(-.45f, .25f, 2.66f, 4.26f, .6f, 1, Dim, .05f);
        masonry.Gable(-.45f, .25f, 2.5f, 4.1f, 3.68f, 1.75f, .34f);
        masonry.Opening(new(-.45f, .62f, -1.81f), Vector3.UnitX, .95f, 1.75f, Wood);
        masonry.Opening(new(-.45f, 2.95f, -1.81f), Vector3.UnitX, .62f, .95f, Lit, 1.1f);
        for (var i = 0; i < 3; i++)
        {
            var z = -1.1f + i * 1.35f;
            var bright = level >= 2 || i == 1;
            masonry.Opening(new(.81f, 1.75f, z), Vector3.UnitZ, .42f, 1.2f, bright ? Lit : Dark, bright ? .8f : 0);
            solid.Box(.93f, z + .67f, .34f, .34f, .6f, 2.9f, Dim, .05f, .14f);
            masonry.Opening(new(-1.71f, 2.86f, z), -Vector3.UnitZ, .40f, .52f, Lit, .7f);
        }
        masonry.Quoins(-.45f, .25f, 2.5f, 4.1f, 1, 3.5f);
    }

    static void Cloister(Solid solid, Masonry masonry)
    {
        solid.Box(-2.2f, .35f, .95f, 3.3f, .6f, 2.05f, Stone, .05f);
        for (var i = 0; i < 3; i++) masonry.Opening(new(-2.68f, .66f, -.75f + i * 1.08f), -Vector3.UnitZ, .66f, 1.12f, Dark);
        solid.Surface = Surface.Copper;
        solid.QuadTo(new(-2.95f, 2.02f, -1.5f), new(-2.95f, 2.02f, 2.2f), new(-1.68f, 2.75f, 2.2f), new(-1.68f, 2.75f, -1.5f), new(-.5f, 1, 0), Copper);
        solid.QuadTo(new(-2.95f, 1.88f, -1.5f), new(-2.95f, 1.88f, 2.2f), new(-2.95f, 2.02f, 2.2f), new(-2.95f, 2.02f, -1.5f), -Vector3.UnitX, CopperLight);
        solid.QuadTo(new(-2.95f, 1.88f, -1.5f), new(-1.68f, 2.6f, -1.5f), new(-1.68f, 2.75f, -1.5f), new(-2.95f, 2.02f, -1.5f), -Vector3.UnitZ, CopperDeep);
        solid.QuadTo(new(-2.95f, 1.88f, 2.2f), new(-1.68f, 2.6f, 2.2f), new(-1.68f, 2.75f, 2.2f), new(-2.95f, 2.02f, 2.2f), Vector3.UnitZ, CopperDeep);
        solid.Surface = Surface.Plain;
        foreach (var (z, side) in ((float, int)[])[(-1.3f, -1), (2, 1)])
            solid.TriTo(new(-2.67f, 2, z), new(-1.7f, 2, z), new(-1.7f, 2.62f, z), new(0, 0, side), Stone);
    }

    static void Chapel(Solid solid, Masonry masonry)
    {
        Vector3[] Ring(float y, float radius) => Solid.Ring(10, 1.55f, y, 1.5f, radius);
        solid.Loft([Ring(.6f, 1), Ring(2.9f, .95f), Ring(2.95f, 1.08f), Ring(3.15f, 1.08f)], (r, i) => r == 0 ? Stone * (1 - .03f * (i % 2)) : Dim);
        masonry.Spire(10, 1.55f, 1.5f, 1.08f, 3.16f, 1.5f);
        masonry.Opening(new(2.53f, 1.2f, 1.5f), Vector3.UnitZ, .4f, 1.1f, Lit, .9f);
    }

    static void Tower(Solid solid, Masonry masonry, int level)
    {
        const float x = 1.62f, z = -1.15f;
        // The last level lifts the bells above everything else on the island.
        var lift = level >= 3 ? 1.3f : 0;
        masonry.Quoins(x, z, 1.64f, 1.64f, 1.15f, 4.5f + lift);
        solid.Box(x, z, 1.9f, 1.9f, .6f, 1.15f, Dim, .07f);
        solid.Box(x, z, 1.66f, 1.66f, 1.1f, 4.6f + lift, Stone, .07f, .06f);
        solid.Box(x, z, 1.86f, 1.86f, 4.55f + lift, 4.85f + lift, Dim, .08f);
        solid.Box(x, z, 1.56f, 1.56f, 4.8f + lift, 6.75f + lift, Stone, .07f);
        solid.Box(x, z, 1.98f, 1.98f, 6.7f + lift, 7.05f + lift, level >= 3 ? Gold : Dim, .1f);
        (Vector3 Outward, Vector3 Right)[] sides =
        [
            (-Vector3.UnitZ, Vector3.UnitX), (Vector3.UnitZ, -Vector3.UnitX), (Vector3.UnitX, Vector3.UnitZ), (-Vector3.UnitX, -Vector3.UnitZ),
        ];
        foreach (var (outward, right) in sides)
        {
            var c = new Vector3(x, lift, z) + outward * .785f;
            masonry.Opening(c + Vector3.UnitY * 5.05f, right, .72f, 1.4f, Dark);
            masonry.Arch(c + outward * .075f + Vector3.UnitY * 5.42f, right, .34f, .46f, Gold, .35f);
            masonry.Opening(new Vector3(x, 2.5f, z) + outward * .82f, right, .3f, 1.1f, Dark);
        }
        masonry.Spire(8, x, z, 1.12f, 7.08f + lift, 2.7f, MathF.PI / 8);
    }

    static void Glory(Solid solid, Masonry masonry)
    {
        masonry.Spire(6, -2.2f, 1.95f, .62f, 2.7f, 1.5f);
        solid.Box(-2.2f, 1.95f, .95f, .95f, 1.9f, 2.7f, Stone, .05f);
        solid.Glow = .12f;
        solid.Tube([new(-.45f, 5.62f, -2.1f), new(-.45f, 5.62f, 2.6f)], _ => .12f, 5, _ => Gold);
        solid.Glow = 0;
        // Blue cloth on both sides of the door.
        foreach (var x in (float[])[-1.35f, .45f])
        {
            float left = x - .2f, right = x + .2f;
            solid.QuadTo(new(left, 3, -1.9f), new(right, 3, -1.9f), new(right, 1.3f, -1.9f), new(left, 1.3f, -1.9f), -Vector3.UnitZ, Tint.Hex(0x2F6BD8));
            solid.Box(x, -1.9f, .52f, .08f, 2.98f, 3.06f, Gold, .02f);
        }
    }
}
