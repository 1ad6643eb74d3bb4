using System.Numerics;
using static Content.Islands.Meshes.Chance;

namespace Content.Islands.Meshes;

/// <summary>Grows a chunk: cliffs and turf level by level, then stones, trees and grass.</summary>
static class LandMaker
{
    /// <summary>Between what stands in the sea and the rows and columns along which land comes in, with stones along its shore.</summary>
    const float Clearance = 3;

    public sealed record Land(Solid Solid, List<Vector2[]> Shores) : IDisposable
    {
        public void Dispose() => Solid.Dispose();
    }

    /// <param name="details">Off for islets that are only seen from afar.</param>
    public static Land Make(LandPart part, bool details = true)
    {
        var shape = part.Shape;
        var levels = new (Solid Solid, List<Outline> Lines)[part.Top + 1];
        Parallel.For(0, levels.Length, elevation =>
        {
            var solid = new Solid();
            var lines = Outline.Trace(shape.Width, shape.Length, part.Steps, (x, z) => part.ElevationAt(x, z) >= elevation);
            levels[elevation] = (solid, lines);
            if (lines.Count == 0) return;
            var ground = new Ground(part, solid, elevation);
            var cliff = new Cliff(solid, shape.Look, shape.Seed);
            var top = elevation * IslandShape.LevelHeight;
            var bottom = elevation == 0 ? Cliff.Sea - 3.4f : top - IslandShape.LevelHeight - .5f;
            foreach (var line in lines) ground.AddRim(line, cliff.Build(line, top, bottom, elevation, i => AshBehind(part, line, i)));
            ground.Build();
        });

        var whole = new Solid();
        foreach (var (solid, _) in levels)
            using (solid) whole.Add(solid);
        var shores = levels[0].Lines.Select(static line => line.Grow(.15f)).ToList();
        if (details)
        {
            var plants = new Plants(whole, shape.Look);
            if (part.Has(1)) Stacks(part, whole, shores);
            Boulders(part, plants, shores);
            foreach (var (cell, corner) in Corners(part)) Plant(part, plants, cell, corner);
            Hedge(part, plants);
            Meadow(part, plants);
            EnemyCamp.Build(part, whole);
        }
        return new(whole, shores);
    }

    /// <summary>
    /// Pillars of rock off the grid's corners. Land comes over the sea along its rows and columns, so nothing ever runs into them.
    /// </summary>
    static void Stacks(LandPart part, Solid solid, List<Vector2[]> shores)
    {
        var shape = part.Shape;
        var half = new Vector2(shape.Width, shape.Length) * IslandShape.CellSize / 2;
        for (var corner = 0; corner < 4; corner++)
        {
            var side = new Vector2(corner % 2 * 2 - 1, corner / 2 * 2 - 1);
            var seed = shape.Seed * 31 + corner * 7;
            // None in the corner that the camera starts from.
            if (corner == 0 || At(seed, 81) < .2f) continue;
            // The land may end far inside its corner of the grid.
            var large = 1.2f + .5f * At(seed, 84);
            var away = Vector2.Max(new(4 + 4 * At(seed, 82), 4 + 4 * At(seed, 83)), new(large * 1.3f + Clearance));
            var at = side * (half + away);
            Stand(at, large, 2 * At(seed, 85) * At(seed, 86), seed);
            if (At(seed, 87) >= .7f) continue;
            var small = large * .55f;
            var beside = at + new Vector2(side.Y * (large + 1.8f), -side.X * (large + 1.2f)) * .8f;
            Stand(side * Vector2.Max(side * beside, half + new Vector2(small * 1.3f + Clearance)), small, At(seed, 88) - 1.5f, seed + 1);
        }

        void Stand(Vector2 at, float radius, float top, int seed)
        {
            using var stack = Stack(shape.Look, radius, top, seed);
            solid.Add(stack.Solid, new(at.X, 0, at.Y));
            foreach (var shore in stack.Shores) shores.Add([.. shore.Select(p => p + at)]);
        }
    }

    /// <summary>A free-standing pillar in the sea.</summary>
    static Land Stack(LandLook look, float radius, float top, int seed)
    {
        var solid = new Solid();
        var n = Math.Max(10, (int)(radius * 6));
        var points = new Vector2[n];
        var keys = new (int, int)[n];
        for (var i = 0; i < n; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / n);
            points[i] = new Vector2(cos, sin) * radius * (1 + .24f * Noise(cos * 1.3f + seed, sin * 1.3f, 0, 13));
            keys[i] = (i, seed);
        }
        var line = Outline.Smooth(points, keys, 1);
        var rim = new Cliff(solid, look, seed).Build(line, top, Cliff.Sea - 3.4f, 0, static _ => 0, 1);
        solid.Surface = Surface.Turf;
        var middle = new Vector3(0, top + .12f, 0);
        for (var i = 0; i < n; i++) solid.Tri(middle, rim[(i + 1) % n], rim[i], look.TurfAt(1) * (1 + (At(i, seed) - .5f) * .08f));
        solid.Home();
        return new(solid, [line.Grow(.2f)]);
    }

    /// <summary>Beyond a corner of the grid, by so much on both sides.</summary>
    static bool IsOffGrid(IslandShape shape, Vector2 at, float distance = 0) =>
        MathF.Abs(at.X) > shape.Width * IslandShape.CellSize / 2 + distance && MathF.Abs(at.Y) > shape.Length * IslandShape.CellSize / 2 + distance;

    static float AshBehind(LandPart part, Outline line, int i)
    {
        var inside = line.Points[i] - line.Normals[i] * 1.5f + new Vector2(part.Shape.Width, part.Shape.Length) * IslandShape.CellSize / 2;
        return part.AshAt((int)MathF.Floor(inside.X / IslandShape.CellSize), (int)MathF.Floor(inside.Y / IslandShape.CellSize));
    }

    static void Boulders(LandPart part, Plants plants, List<Vector2[]> shores)
    {
        foreach (var shore in shores.ToArray())
            for (var i = 0; i < shore.Length; i++)
            {
                // Whether a stone lies here depends on the place alone, so it stays when other land joins.
                int x = (int)MathF.Floor(shore[i].X * 2), z = (int)MathF.Floor(shore[i].Y * 2);
                if (At(x, z, part.Shape.Seed, 30) > .06f) continue;
                var along = Vector2.Normalize(shore[(i + 1) % shore.Length] - shore[i]);
                var outward = new Vector2(along.Y, -along.X);
                for (var k = 0; k < 3; k++)
                {
                    var radius = (k == 0 ? 1 : .5f) * (.7f + .7f * At(x, z, k, 31));
                    var at = shore[i] + outward * (.5f + k * .9f * At(x, z, k, 32) + radius * .5f) + along * (k - 1) * 1.2f;
                    // Stones at a pillar's foot lie in nobody's way either.
                    if (IsOffGrid(part.Shape, shore[i]) && !IsOffGrid(part.Shape, at, radius + Clearance)) continue;
                    plants.Rock(new(at.X, Cliff.Sea - radius * .15f, at.Y), radius, x * 7 + z * 13 + k, false);
                    var circle = new Vector2[8];
                    for (var a = 0; a < 8; a++) circle[a] = at + radius * .85f * new Vector2(MathF.Cos(a * MathF.Tau / 8), MathF.Sin(a * MathF.Tau / 8));
                    shores.Add(circle);
                }
            }
    }

    /// <summary>An outer corner of each cell that has one, the far ones first: trees and stones stand in nobody's way there.</summary>
    static IEnumerable<(int Cell, Vector3 Corner)> Corners(LandPart part)
    {
        var shape = part.Shape;
        for (var cell = 0; cell < shape.Cells.Length; cell++)
        {
            int x = cell % shape.Width, z = cell / shape.Width, here = part.ElevationAt(x, z);
            if (here < 0 || shape.Cells[cell].Chunk > 1 || IsTaken(shape, cell)) continue;
            for (var corner = 3; corner >= 0; corner--)
            {
                int dx = corner % 2 * 2 - 1, dz = corner / 2 * 2 - 1;
                // Behind higher ground only: in front, a tree would hide who stands there. Later land does not count, or trees would vanish as it joins.
                if (shape.ElevationAt(x + dx, z, lastChunk: 1) >= here || shape.ElevationAt(x, z + dz, lastChunk: 1) >= here) continue;
                yield return (cell, new(dx, 0, dz));
                break;
            }
        }
    }

    static bool IsTaken(IslandShape shape, int cell)
    {
        foreach (var building in shape.Buildings)
            if (building.Cells.Contains(cell)) return true;
        return false;
    }

    static void Plant(LandPart part, Plants plants, int cell, Vector3 corner)
    {
        var seed = cell * 13 + part.Shape.Seed;
        var at = part.CentreOf(cell) + corner * 1.95f;
        // At a near corner a tree would hide who stands on the cell, and before later land who stands there.
        var isBeforeLand = part.Shape.ElevationAt(cell % part.Shape.Width, cell / part.Shape.Width + 1, part.Shape.Chunks) >= part.ElevationOf(cell);
        var hidesNobody = corner.Z > 0 && !isBeforeLand || part.Shape.IsDeserted;
        switch (At(seed, 3))
        {
            case < .45f when hidesNobody:
                plants.Pine(at, .85f + .3f * At(seed, 2), seed);
                if (At(seed, 4) < .5f) plants.Bush(at + new Vector3(corner.X * -1.3f, 0, corner.Z * .15f), .42f, seed);
                break;
            case >= .45f and < .75f:
                plants.Rock(at + new Vector3(0, .3f, 0), .85f, seed, true);
                plants.Rock(at - new Vector3(corner.X * 1.15f, -.1f, corner.Z * -.1f), .42f, seed + 1, true);
                break;
            default:
                plants.Bush(at, .55f, seed);
                break;
        }
    }

    /// <summary>Small things along the rim, beyond where squads stand. None grows where later land will join, or it would vanish then.</summary>
    static void Hedge(LandPart part, Plants plants)
    {
        var shape = part.Shape;
        for (var cell = 0; cell < shape.Cells.Length; cell++)
        {
            int x = cell % shape.Width, z = cell / shape.Width, here = part.ElevationAt(x, z);
            if (here < 0 || shape.Cells[cell].Chunk > 1 || IsTaken(shape, cell)) continue;
            for (var side = 0; side < 4; side++)
            {
                var (dx, dz) = side switch { 0 => (1, 0), 1 => (0, 1), 2 => (-1, 0), _ => (0, -1) };
                var seed = cell * 17 + side + shape.Seed * 5;
                if (shape.ElevationAt(x + dx, z + dz, shape.Chunks) >= here || HasLadder(shape, cell, x + dx, z + dz) || At(seed, 61) > .42f) continue;
                var at = part.CentreOf(cell) + new Vector3(dx, 0, dz) * 2.3f + new Vector3(dz, 0, dx) * (At(seed, 62) - .5f) * 2.6f;
                if (At(seed, 63) < .6f) plants.Bush(at, .30f + .14f * At(seed, 64), seed);
                else plants.Rock(at + new Vector3(0, .12f, 0), .30f + .18f * At(seed, 65), seed, true);
            }
        }
    }

    static bool HasLadder(IslandShape shape, int cell, int x, int z)
    {
        foreach (var ladder in shape.Ladders)
            if (ladder.UpperCell == cell && ladder.LowerCell == z * shape.Width + x) return true;
        return false;
    }

    static void Meadow(LandPart part, Plants plants)
    {
        var shape = part.Shape;
        for (var cell = 0; cell < shape.Cells.Length; cell++)
        {
            if (part.ElevationOf(cell) < 0 || IsTaken(shape, cell)) continue;
            var c = part.CentreOf(cell);
            var ash = part.AshAt(cell % shape.Width, cell / shape.Width);
            for (var i = 0; i < 9; i++)
            {
                var seed = cell * 97 + i;
                float u = (At(seed, 1) - .5f) * 4.9f, v = (At(seed, 2) - .5f) * 4.9f;
                if (Noise((c.X + u) * .3f, (c.Z + v) * .3f, 0, 19) > -.15f) plants.Tuft(c + new Vector3(u, 0, v), seed, ash);
            }
            for (var i = 0; i < 26 && ash == 0; i++)
            {
                var seed = cell * 97 + i + 5000;
                float u = (At(seed, 1) - .5f) * 4.9f, v = (At(seed, 2) - .5f) * 4.9f;
                if (Noise((c.X + u) * .35f, (c.Z + v) * .35f, c.Y, 53) > .28f) plants.Flower(c + new Vector3(u, .26f, v), seed);
            }
        }
    }
}
