/*
 * Turns the tables of the units' page into test cases and compares results with their cells. Rows
 * feeds whole lines to a theory, which splits each with Cells and passes a cell and its result to
 * Expect.
 */
using System.Globalization;
using Engine;

namespace Game.Tests.Balance;

/// <summary>Reads the tables of content/config/units/README.md.</summary>
static class BalancePage
{
    public static void Expect(string row, string range, float found)
    {
        if (range.Split(" to ") is not [var from, var to]) throw new FormatException($"expected a range like \"3 to 5\" in {row}");
        // Half a unit of room at both ends: "3 to 5" accepts 2.5 to 5.5.
        var isWithin = found >= float.Parse(from) - .5f && found <= float.Parse(to) + .5f;
        Assert.True(isWithin, string.Create(CultureInfo.InvariantCulture, $"{row}: it is {found:0.#} now, not {range}"));
    }

    public static string[] Cells(string row) => row.Trim('|').Split('|', StringSplitOptions.TrimEntries);

    public static TheoryData<string> Rows(params string[] heads)
    {
        // The heads need to name only the first columns. Skipping two lines passes the heads and
        // the rule below them, and the table ends at the first line without a bar.
        var lines = File.ReadLines(ContentFolder.PathOf("config/units/README.md"))
            .SkipWhile(line => !line.StartsWith($"| {string.Join(" | ", heads)} |", StringComparison.Ordinal)).Skip(2).TakeWhile(line => line.StartsWith('|'));
        return [.. lines];
    }
}
