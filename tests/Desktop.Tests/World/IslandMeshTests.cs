/*
 * Builds small islands from text drawings and checks their geometry, shores, shared vertices and
 * measured light. Shape turns a drawing into cells, LandPart picks a range of chunks from it, and
 * LandMaker makes the faces that most geometry tests examine. The tests of IslandLand await
 * Finished before they look at meshes or at the files in the cache. Each test has its own cache
 * folder, because xUnit creates the class anew for each test and disposes it afterwards.
 */
using System.Collections.Immutable;
using System.Numerics;
using System.Runtime.InteropServices;
using Content.Islands.Meshes;
using Engine;

namespace Desktop.Tests.World;

public sealed class IslandMeshTests : IDisposable
{
    readonly string cache = Directory.CreateTempSubdirectory().FullName;
    /// <summary>
    /// Field initializers run before the constructor's body, so this still reads the folder that
    /// the constructor is about to replace.
    /// </summary>
    readonly string before = DerivedCache.Folder;

    public IslandMeshTests() => DerivedCache.Folder = cache;

    public void Dispose()
    {
        // The folder setting outlives this object, so it is put back before the temporary folder
        // goes.
        DerivedCache.Folder = before;
        Directory.Delete(cache, true);
    }

    [Theory]
    [InlineData("0")]
    [InlineData("00 00")]
    [InlineData("1 0")]
    [InlineData("10 01")] // two heights that touch at a corner
    [InlineData("000 0.0 000")] // a pond
    [InlineData("012 123 221")]
    public void Land_has_no_holes(string ground)
    {
        // Edges are paired off: in a closed surface two neighbouring faces run along their common
        // edge in opposite directions. What stays unpaired borders a hole, unless it lies deep in
        // the sea or under ground.
        var shape = Shape(ground);
        var part = new LandPart(shape, 1, 1);
        using var solid = LandMaker.Make(part, details: false).Solid;

        var open = new Dictionary<((int, int, int), (int, int, int)), Vector3>();
        foreach (ref readonly var face in solid.Faces)
        {
            Side(face.A, face.B);
            Side(face.B, face.C);
            Side(face.C, face.A);
        }
        foreach (var middle in open.Values)
            if (middle.Y > Cliff.Sea - 1)
                Assert.True(IsCovered(middle), $"{ground} is open at {middle}");

        void Side(Vector3 from, Vector3 to)
        {
            // The reverse edge, if already seen, is taken out; otherwise this one waits for its
            // partner, with its middle kept for the checks above.
            if (!open.Remove((Key(to), Key(from)))) open[(Key(from), Key(to))] = (from + to) / 2;
        }

        // Under ground nobody sees an edge.
        bool IsCovered(Vector3 p)
        {
            // The island is centred on the origin and a cell is 6 wide. With a width of 3, an X of
            // 0 gives 1.5, which is cell 1.
            var x = (p.X + shape.Width * 3) / 6;
            var z = (p.Z + shape.Length * 3) / 6;
            return part.ElevationAt((int)MathF.Floor(x), (int)MathF.Floor(z)) * IslandShape.LevelHeight > p.Y + .3f;
        }

        // Corners count as the same when they round to the same five-hundredth of a unit, so small
        // float errors do not part two edges.
        static (int, int, int) Key(Vector3 p) => ((int)MathF.Round(p.X * 500), (int)MathF.Round(p.Y * 500), (int)MathF.Round(p.Z * 500));
    }

    [Theory]
    [InlineData("012 123 221", 6)]
    [InlineData("120 231 010", 2)] // as coarse as land is drawn from afar
    public void Nobody_looks_through_land(string ground, int steps)
    {
        // Casts slanting rays at a grid of points at sea height, from 13 directions. A 3 by 3
        // island reaches 9 to each side, so points up to 6.5 from the middle all lie within its
        // outline.
        using var solid = LandMaker.Make(new LandPart(Shape(ground), 1, 1, steps), details: false).Solid;
        using var land = new RayTree(solid.Faces);
        for (var angle = .1f; angle < MathF.Tau; angle += .5f)
        {
            var way = Vector3.Normalize(new(MathF.Cos(angle), -1.1f, MathF.Sin(angle)));
            for (var x = -6.13f; x < 6.5f; x += .37f)
                for (var z = -6.21f; z < 6.5f; z += .37f)
                    Assert.False(IsOpen(new Vector3(x, Cliff.Sea, z) - way * 100, way), $"{ground} is open before {x:0.0} {z:0.0}, seen along {way:0.0}");
        }

        bool IsOpen(Vector3 from, Vector3 way)
        {
            while (true)
            {
                // Rays start 100 before their point, so 200 carries them just as far beyond it.
                // Hit replaces this with the distance of the face that it found.
                var distance = 200f;
                var hit = land.Hit(from, way, ref distance);
                if (hit < 0) return true;
                // A normal that points against the ray means a front face, which blocks the view.
                if (Vector3.Dot(solid.Faces[hit].Normal, way) < 0) return false;
                // The back of a face is not drawn.
                from += way * distance;
            }
        }
    }

    [Fact]
    public void The_sea_knows_a_pond_from_the_land_around_it()
    {
        // The pond is the middle cell, so its centre is 3 from the nearest land. Distances are
        // positive over water and negative over land: X = 6 is the middle of a land cell, and X =
        // 20 lies 11 beyond the outer edge at 9.
        var shore = ShoreMaker.Measure(LandMaker.Make(new LandPart(Shape("000 0.0 000"), 1, 1), details: false).Shores);
        Assert.InRange(DistanceAt(0), 1, 3);
        Assert.InRange(DistanceAt(6), -4, -1);
        Assert.InRange(DistanceAt(20), 9, 13);

        float DistanceAt(float x)
        {
            // Turns a place in the world into a pixel of the square map. Each pixel has four
            // values, of which the first is the distance.
            var point = (new Vector2(x, 0) - shore.Min) / shore.Size * shore.Resolution;
            return (float)shore.Values[((int)point.Y * shore.Resolution + (int)point.X) * 4];
        }
    }

    [Fact]
    public async Task Ground_lies_at_the_height_of_its_level()
    {
        var shape = Shape("012 123 221");
        var land = new IslandLand(shape).Joined(1);
        await land.Finished;
        var mesh = land.Mesh;
        var vertices = mesh.Vertices;
        for (var cell = 0; cell < shape.Cells.Length; cell++)
        {
            var centre = shape.CentreOf(cell);
            Assert.Equal(IslandShape.HeightOf(shape.Cells[cell].Level), centre.Y);
            for (var i = 0; i < vertices.Length; i += 3)
            {
                // The whole part of Uv.Y / 4 tells the surface. Only turf that faces almost
                // straight up is measured, by the first corner of each triangle.
                if ((int)(vertices[i].Uv.Y / 4) != (int)Surface.Turf || vertices[i].Normal.Y < .95f) continue;
                var away = vertices[i].Position * mesh.Step - centre;
                // Cells reach 3 from their centre, so staying within 2 leaves out the borders,
                // where ground may lead to another level.
                if (MathF.Abs(away.X) < 2 && MathF.Abs(away.Z) < 2 && MathF.Abs(away.Y) < 4) Assert.InRange(away.Y, -.1f, .9f);
            }
        }
        Assert.Equal(vertices.Max(static v => v.Position.Y) * mesh.Step, mesh.Bounds.Max.Y, .01f);
        Assert.True(mesh.Bounds.Min.Y < shape.SeaLevel - 2);
    }

    [Fact]
    public void Land_on_its_way_runs_over_no_rock_in_the_sea()
    {
        // Half the width of the grid of five cells, and a margin for the land's own stones.
        const float edge = 5 * IslandShape.CellSize / 2, stones = 2;
        for (var seed = 0; seed < 12; seed++)
        {
            var land = LandMaker.Make(new LandPart(Shape("..... ..... ..0.. ..... .....") with { Seed = seed }, 1, 1));
            using var solid = land.Solid;
            // The land and its own stones lie far inside the grid.
            var rocks = land.Shores.Where(static shore => shore[0].Length() > 12).ToList();
            // Without this, a seed that makes no rocks would pass without checking anything.
            Assert.NotEmpty(rocks);
            // The smaller coordinate must clear the margin too, so rocks lie only in the diagonal
            // corners and leave free the lanes along both axes.
            foreach (var point in rocks.SelectMany(static shore => shore))
                Assert.True(MathF.Min(MathF.Abs(point.X), MathF.Abs(point.Y)) > edge + stones, $"{seed}: a rock lies at {point:0.0}");
        }
    }

    [Fact]
    public void What_joins_changes_nothing_far_away()
    {
        // Columns 0 to 5 are chunk 1 and the last two chunk 2, so the seam is at X = 12. Faces
        // left of -6 are at least 18 away from it and must match exactly, corners and colour.
        var shape = Shape("00000000 00000000", "11111122 11111122");
        var before = Far(new(shape, 1, 1));
        var after = Far(new(shape, 1, 2));
        Assert.True(before.Count > 1000);
        Assert.True(before.SetEquals(after));

        static HashSet<(Vector3, Vector3, Vector3, Vector4)> Far(LandPart part)
        {
            using var solid = LandMaker.Make(part).Solid;
            var found = new HashSet<(Vector3, Vector3, Vector3, Vector4)>();
            foreach (ref readonly var face in solid.Faces)
                if (face.Middle.X < -6) found.Add((face.A, face.B, face.C, face.ColorA));
            return found;
        }
    }

    [Fact]
    public void Nothing_that_stands_on_land_jumps_or_vanishes_as_land_joins()
    {
        int leaves = 0, camps = 0;
        for (var seed = 0; seed < 4; seed++)
        {
            var shape = Shape("0000 0000 0000 0000", "1333 1222 1222 1111") with { Seed = seed };
            for (var joining = 2; joining <= 3; joining++)
            {
                // Chunks before the join, the one that arrives, and all of them together.
                LandPart before = new(shape, 1, joining - 1), drifting = new(shape, joining, joining), after = new(shape, 1, joining);
                // The arriving chunk may neither add nor remove a leaf in the joined land.
                Assert.Equal(Leaves(before), Leaves(after));
                // Camps are built for the joined and the drifting land separately; together they
                // must give just what the whole gives.
                Assert.Equal(Camps(before, drifting), Camps(after));
                leaves += Leaves(after).Length;
                camps += Camps(after).Length;
            }
        }
        // Two empty lists are equal as well, so the totals show that something was compared.
        Assert.True(leaves > 0 && camps > 0);

        static Vector3[] Leaves(LandPart part)
        {
            using var solid = LandMaker.Make(part).Solid;
            return Middles(solid, static face => (int)face.Surface == (int)Surface.Leaf);
        }

        static Vector3[] Camps(params LandPart[] parts)
        {
            using var solid = new Solid();
            foreach (var part in parts) EnemyCamp.Build(part, solid);
            return Middles(solid, static _ => true);
        }

        // Sorted by place, since the order in which faces were built may differ between the two
        // sides.
        static Vector3[] Middles(Solid solid, Func<Face, bool> chosen) =>
            [.. solid.Faces.ToArray().Where(chosen).Select(static face => face.Middle).OrderBy(static at => (at.X, at.Y, at.Z))];
    }

    [Fact]
    public void An_island_holds_the_faces_that_it_keeps_only_once()
    {
        var shape = Shape("00000000 00000000", "11111123 11111123");
        var meshes = new List<Mesh>();
        for (var joined = 1; joined <= 3; joined++)
        {
            using var land = LandMaker.Make(new LandPart(shape, 1, joined));
            // Each mesh is handed the one before it, so that it can share the runs of vertices
            // that stay the same. Sharing must not show: the bytes have to equal those of a mesh
            // written alone.
            meshes.Add(MeshWriter.Write("shared", land.Solid.Faces, 0, default, meshes.LastOrDefault()));
            var alone = MeshWriter.Write("alone", land.Solid.Faces, 0, default);
            Assert.True(MemoryMarshal.AsBytes(alone.Vertices.AsSpan()).SequenceEqual(MemoryMarshal.AsBytes(meshes[^1].Vertices.AsSpan())));
        }
        // Arrays are told apart by reference, so one that several meshes share is counted once.
        var held = meshes.SelectMany(static mesh => mesh.Runs).Select(static run => run.Array!).Distinct().Sum(static array => array.Length);
        // At least the last mesh must be held in full. Three meshes of 100 vertices each could
        // hold 180 at most.
        Assert.InRange(held, meshes[^1].VertexCount, meshes.Sum(static mesh => mesh.VertexCount) * .6);
    }

    [Fact]
    public async Task Light_is_measured_once_and_again_for_another_island()
    {
        var first = new IslandLand(Shape("01 00")).Joined(1);
        await first.Finished;
        Assert.Single(Kept());
        // Extra has four bytes for each light; somewhere the fourth must be below 153.
        Assert.Contains(first.Mesh.Extra.ToArray().Chunk(4), static light => light[3] < .6f * 255);

        var again = new IslandLand(Shape("01 00")).Joined(1);
        await again.Finished;
        // The same ground leads to the same file and the same bytes; other ground below adds a
        // second file.
        Assert.Single(Kept());
        Assert.Equal(first.Mesh.Extra.ToArray(), again.Mesh.Extra.ToArray());

        await new IslandLand(Shape("01 10")).Joined(1).Finished;
        Assert.Equal(2, Kept().Length);

        string[] Kept() => Directory.GetFiles(Path.Combine(cache, "light"));
    }

    [Fact]
    public async Task No_light_is_measured_for_a_stage_that_was_left()
    {
        var land = new IslandLand(Shape("010", "123"));
        land.Abandon();
        // The tasks of an abandoned land must still end, or this would wait forever.
        await Task.WhenAll(Enumerable.Range(1, 3).SelectMany(chunk => new[] { land.Joined(chunk).Finished, land.Drifting(chunk).Finished }));
        Assert.False(Directory.Exists(Path.Combine(cache, "light")));
        Assert.True(land.Joined(3).Mesh.VertexCount > 0);
    }

    [Fact]
    public async Task The_land_that_is_wanted_now_gets_its_light_first()
    {
        var lit = new List<string>();
        IslandLand earlier = new(Shape("010", "123")), later = new(Shape("101", "123"));
        // Requests alternate between the two lands, and each Note runs up to its await before the
        // next begins. The order of the results therefore comes from IslandLand: the newer land's
        // chunks in turn, and the older land's third after all of them.
        await Task.WhenAll(Enumerable.Range(1, 3).SelectMany(chunk => new[] { Note(earlier, "earlier", chunk), Note(later, "later", chunk) }));
        Assert.Equal(["later 1", "later 2", "later 3"], lit.Where(static name => name.StartsWith("later")));
        Assert.Equal("earlier 3", lit[^1]);

        async Task Note(IslandLand land, string name, int chunk)
        {
            await land.Joined(chunk).Finished;
            // Continuations may run on several threads at once, and a List allows only one writer.
            lock (lit) lit.Add($"{name} {chunk}");
        }
    }

    /// <summary>Rows from far to near; ground is counted from the lowest.</summary>
    static IslandShape Shape(string ground, string? chunks = null)
    {
        var rows = ground.Split(' ');
        var parts = chunks?.Split(' ');
        var cells = ImmutableArray.CreateBuilder<IslandCell>();
        // The last row of the text becomes the first row of cells. Levels count down as ground
        // rises: '0' is level 3 and '3' is level 0. Without a second drawing all land belongs to
        // chunk 1.
        for (var z = rows.Length - 1; z >= 0; z--)
            for (var x = 0; x < rows[z].Length; x++)
                cells.Add(rows[z][x] == '.' ? IslandCell.Sea : new(3 - (rows[z][x] - '0'), parts == null ? 1 : parts[z][x] - '0'));
        return new(rows[0].Length, rows.Length, 4, cells.ToImmutable());
    }
}
