/*
 * Packs random rectangles into a sheet until one finds no room, marks the texels of each to catch
 * overlaps, then requires at least 60 percent to be covered.
 */
using Desktop.Interface;

namespace Desktop.Tests;

public class SkylineTests
{
    [Fact]
    public void Letters_and_pictures_fill_most_of_a_sheet_and_never_cover_each_other()
    {
        const int Size = 1024;
        var room = new Skyline(Size, Size);
        var random = new Random(1);
        var taken = new bool[Size * Size];
        while (true)
        {
            // About one in eight may have sides up to 149, the others up to 29, as Next leaves out
            // its upper bound.
            var largest = random.Next(8) == 0 ? 150 : 30;
            var (width, height) = (random.Next(8, largest), random.Next(8, largest));
            if (!room.TryPlace(width, height, out var x, out var y)) break;
            Assert.True(x + width <= Size && y + height <= room.Reach && room.Reach <= Size);
            for (var row = y; row < y + height; row++)
            {
                var texels = taken.AsSpan(row * Size + x, width);
                Assert.False(texels.Contains(true));
                texels.Fill(true);
            }
        }
        Assert.InRange(taken.Count(texel => texel) / (float)taken.Length, .6f, 1);
    }
}
