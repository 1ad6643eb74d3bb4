/*
 * Pins down the edge cases of several small helpers: durations as text, crossing segments, places
 * in a squad, remapping and shuffling.
 */
using System.Numerics;
using Engine;
using GameUtilities.Runtime;

namespace Game.Tests.Core;

public class GameToolsTests
{
    /// <summary>
    /// Smaller units are cut off, not rounded: 1 d 23 h 59 min gives "1d 23h".
    /// </summary>
    [Theory]
    [InlineData(59, "0m 59s")]
    [InlineData(3599, "59m 59s")]
    [InlineData(3600, "1h 0m")]
    [InlineData(86399, "23h 59m")]
    [InlineData(86400 + 23 * 3600 + 59 * 60, "1d 23h")]
    [InlineData(8 * 86400 + 5 * 3600, "1w 1d")]
    [InlineData(700 * 86400, "100w 0d")]
    [InlineData(-90, "-1m -30s")]
    [InlineData(-7200, "0m 0s")]
    public void Durations_show_their_two_largest_units(int seconds, string text) =>
        Assert.Equal(text, GameTools.TimeFormat(seconds));

    /// <summary>
    /// Heights differ on purpose and must not count. A mere touch counts on one side of the first
    /// segment only, so turning that segment round turns the answer.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 2, 2, 0, 2, 2, 0, true)]
    [InlineData(0, 0, 2, 0, 1, 0, 3, 0, false)]
    [InlineData(0, 0, 1, 0, 1, 0, 1, 1, true)]
    [InlineData(0, 0, 2, 0, 1, 0, 1, 1, true)]
    [InlineData(0, 0, 2, 0, 1, 0, 1, -1, false)]
    [InlineData(2, 0, 0, 0, 1, 0, 1, -1, true)]
    public void Segments_cross_on_the_ground(float ax, float az, float bx, float bz, float cx, float cz, float dx, float dz, bool cross) =>
        Assert.Equal(cross, Math3d.IsSegmentsIntersectXZ(new(ax, 5, az), new(bx, -3, bz), new(cx, 0, cz), new(dx, 9, dz)));

    [Fact]
    public void Squads_stand_around_their_leader()
    {
        Assert.Equal([new(8, 0, 8), new(8, 0, 10), new(8, 0, 12)], GameTools.GetUnitsSquarePositions(3, 2, new(10, 0, 10)));
        var crowd = GameTools.GetUnitsSquarePositions(10, 2, Vector3.Zero);
        // Ten are asked for, but a ring around the centre has only 3 * 3 - 1 = 8 places.
        Assert.Equal(8, crowd.Distinct().Count(place => place != Vector3.Zero));
    }

    [Fact]
    public void Equal_bounds_give_a_number() => Assert.Equal(0, GameTools.RemapTo01(10, 10, 10));

    [Fact]
    public void Every_order_of_a_shuffled_list_comes_up()
    {
        // The fixed seed makes the 200 draws the same in each run; three items have 3! = 6 orders.
        RandomSource.Shuffles.Seed(1);
        var orders = new HashSet<string>();
        for (var i = 0; i < 200; i++)
        {
            int[] list = [1, 2, 3];
            list.Shuffle();
            orders.Add(string.Join("", list));
        }
        Assert.Equal(6, orders.Count);
    }
}
