/*
 * Checks how a drawn island is read into grid data, how that data is spread into nodes, and how
 * mistakes in a drawing are reported. Read passes text to IslandMapReader; the second test feeds
 * its result to IslandMap. Cells are numbered row by row from the nearest row, so the last drawn
 * row comes first: index = row * width + column. Nodes repeat that grid once per level, counted
 * downwards from the top.
 */
using Engine;
using Game.Runtime.Core;
using Game.Runtime.IslandPackage;

namespace Game.Tests.IslandPackage;

public class IslandMapTests
{
    /// <summary>
    /// Left of the bar stand ground levels with their signs, right of it the chunk that each cell
    /// belongs to; a dot is sea.
    /// </summary>
    const string Drawing =
        """
        # Far row first.
        .  1M 1M . | . 1 1 .
        0>x 1aw 1S . | 1 1 1 .
        0  0^ 0  0 | 1 1 2 2
        chunk 2 from south
        """;

    [Fact]
    public void A_drawing_becomes_the_grid()
    {
        var map = Read(Drawing);
        Assert.Equal((4, 2, 3), (map.width, map.height, map.length));
        // Heights count downwards: ground drawn as 1 becomes 1, ground drawn as 0 becomes 2, and
        // sea becomes 0.
        Assert.Equal([2, 2, 2, 2, 2, 1, 1, 0, 0, 1, 1, 0], map.heights);
        Assert.Equal([1, 1, 2, 2, 1, 1, 1, 0, 0, 1, 1, 0], map.phases);
        Assert.Equal([0, 0, 0, 0, 0, 0, 2, 0, 0, 1, 1, 0], map.houses);
        // "0^" in the nearest row gives 110 at cell 1, and "0>" in the middle row gives 111 at
        // cell 4.
        Assert.Equal([0, 110, 0, 0, 111, 0, 0, 0, 0, 0, 0, 0], map.ladders);
        // Cell 5 is drawn "1aw": banner 1 and the start of squad 1, which also counts as its post.
        // The "x" at cell 4 is the post of squad 2.
        Assert.Equal((1, 1, 2), (map.banners[5], map.posts[5], map.posts[4]));
        Assert.Equal(5, map.spawn);
        Assert.Equal(IslandSide.South, map.sides[1]);
    }

    [Fact]
    public void The_grid_is_written_out_into_nodes()
    {
        var map = new IslandMap(Read(Drawing), 3, GlobalConstants.WorldData.BlockScale);
        // Three levels are asked for although the drawing has two: 4 * 3 * 3 = 36 nodes, with
        // nodes 24 to 35 below the drawn ground.
        Assert.Equal((3, 36), (map.Height, map.Nodes.Length));

        // The monastery's two cells lie on level 0, in the last row.
        Assert.Equal([9, 10], map.Buildings[0].nodeIndexes);
        // The position is the middle of both cells, x -3 and 3. The type is one less than the
        // house number in the grid.
        Assert.Equal((new(0, 0, 6), 0, 1), (map.Buildings[0].position, map.Buildings[0].type, map.Buildings[0].phase));
        Assert.Equal((1, 6), (map.Buildings[1].type, map.Buildings[1].nodeIndexes.Single()));
        Assert.Equal(1, map.Nodes[6].buildingIndex);
        Assert.Equal(-1, map.Nodes[5].buildingIndex);

        // Cells 1 and 4 lie one level down, so their nodes are 13 and 16.
        Assert.Equal([(13, 5, 0), (16, 5, 90)], map.Ladders.Select(ladder => (ladder.lowerNodeIndex, ladder.upperNodeIndex, ladder.angle)));

        var corner = map.Nodes[12];
        // Neighbors run clockwise from the far side, on the same level: far 16, far right 17,
        // right 13. Directions that leave the grid hold -1.
        Assert.Equal([16, 17, 13, -1, -1, -1, -1, -1], corner.neighbors);
        Assert.Equal((true, true, "G", new(-9, -9, -6)), (corner.surface, corner.ground, corner.moduleCode, corner.position));
        // Node 0 is air above low ground, node 24 is ground but buried, and node 11 is sea.
        Assert.Equal([false, false, false], [map.Nodes[0].ground, map.Nodes[24].surface, map.Nodes[11].ground]);
        Assert.True(map.Nodes[24].ground);
    }

    [Theory]
    [InlineData("1M 1 | 1 1\n0 0 | 1 1", "island.txt:2: cell 1: the ground cannot be reached once chunk 1 has come")]
    [InlineData("1M 1 | 1 1\n0 0^ | 1 2\nchunk 2 from north", "island.txt:3: chunk 2 runs into earlier land on its way from north")]
    [InlineData("1M 1 1 | 1 1 .", "island.txt:1: cell 3: the ground belongs to no chunk")]
    [InlineData("1M 1 | 1 1\n1 | 1 1", "island.txt:2: expected 1 cells of ground")]
    [InlineData("1M 1 | 1 3", "island.txt:1: chunk 2 is missing")]
    [InlineData("1M 1 . 1 | 1 1 . 2", "island.txt:1: chunk 2 touches no land")]
    [InlineData("1 1", "island.txt:1: the island has no monastery")]
    [InlineData("1M 1 1M", "island.txt:1: cell 1: the monastery must be one building")]
    [InlineData("1M 1 | 2 1", "island.txt:1: cell 1: the monastery must stand on chunk 1")]
    [InlineData("1M 1 1>", "island.txt:1: cell 3: the ladder needs free ground at both ends")]
    [InlineData("1M 1>a 1a", "island.txt:1: cell 2: the ladder must lead one level up")]
    [InlineData("1M 1a 1 1b", "island.txt:1: cell 4: banners closer than 3 cells cover each other")]
    [InlineData("1M 1a 1a", "island.txt:1: cell 3: the banner stands in two places")]
    [InlineData("1M 1 1w | 1 1 2", "island.txt:1: cell 3: a squad must begin on free ground of chunk 1")]
    [InlineData("1M 1w 1w", "island.txt:1: cell 3: the squad begins in two places")]
    [InlineData("1M 1w 1y", "island.txt:1: cell 3: the squad before this one has no post")]
    [InlineData("1M 1? 4", "island.txt:1: cell 2: nothing is known by the sign \"?\"")]
    [InlineData("1M 1\nchunk 2 from above", "island.txt:2: expected \"chunk 2 from north\"")]
    [InlineData("1M 1\nchunk 2 from west", "island.txt:2: chunk 2 does not come over the sea")]
    [InlineData("# nothing", "island.txt:1: no island is drawn here")]
    public void A_mistake_is_told_with_its_place(string drawing, string expected)
    {
        var error = Assert.Throws<AssetException>(() => Read(drawing));
        // A drawing can break several rules at once, so the expected text need only begin one of
        // the problems. Lines and cells are counted from 1.
        Assert.Contains(error.Problems, problem => problem.ToString().StartsWith(expected, StringComparison.Ordinal));
    }

    [Fact]
    public void The_explained_drawing_is_right()
    {
        var readme = File.ReadAllText(ContentFolder.PathOf("islands/README.md"));
        // The piece after the first fence is the drawing, including whatever follows the fence on
        // its own line.
        Assert.Equal(2, Read(readme.Split("```")[1]).Chunks);
    }

    static IslandMapData Read(string drawing) => IslandMapReader.Read("island", "island.txt", drawing);
}
