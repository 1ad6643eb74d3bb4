/*
 * Makes random island drawings in the text format that IslandMapReader reads. Attempt grows a set
 * of cells outwards from the monastery, Write turns them into text, and Draw repeats both until
 * the reader accepts the result. Every choice comes from the Random that is passed in, so the
 * caller's seed governs the outcome.
 */
using System.Text;

namespace Playtest;

/// <summary>Draws islands by chance, with shapes that no designer would think of, until the rules accept one.</summary>
public static class RandomIsland
{
    /// <summary>
    /// Heights stay within 0 to 3. Signs holds one mark or ladder at most, and empty means free
    /// ground.
    /// </summary>
    sealed class Cell
    {
        public int Height;
        public int Chunk;
        public string Signs = "";
    }

    /// <summary>
    /// Listed in order around the cell, so the side two further on is the opposite one: from '&gt;'
    /// at 1 to '&lt;' at 3.
    /// </summary>
    static readonly (int X, int Z, char Ladder)[] Sides = [(0, -1, '^'), (1, 0, '>'), (0, 1, 'v'), (-1, 0, '<')];

    /// <returns>The drawing of an island with at least one chunk to come.</returns>
    public static string Draw(Random random)
    {
        while (true)
        {
            var drawing = Attempt(random);
            try
            {
                // Grow may give up without adding a cell, so the chunks after the first can turn
                // out empty.
                if (Game.Runtime.IslandPackage.IslandMapReader.Read("random", "random", drawing).Chunks > 1) return drawing;
            }
            catch (AssetException)
            {
                // Most attempts leave some ground out of reach.
            }
        }
    }

    static string Attempt(Random random)
    {
        var cells = new Dictionary<(int X, int Z), Cell>();
        var monasterySize = random.Next(3) == 0 ? 2 : 1;
        var top = random.Next(3);
        for (var i = 0; i < monasterySize * monasterySize; i++) cells[(i % 2, i / 2)] = new() { Height = top, Chunk = 1, Signs = "M" };
        // A free cell below the monastery on its level. Grow never builds from "M" cells, so
        // without this one it would have nothing to start from.
        cells[(0, monasterySize)] = new() { Height = top, Chunk = 1 };

        var chunks = random.Next(2, 5);
        // Chunks grow in order, 8 to 25 tries for the first and 1 to 5 for each later one.
        for (var chunk = 1; chunk <= chunks; chunk++)
            for (var left = chunk == 1 ? random.Next(8, 26) : random.Next(1, 6); left > 0; left--) Grow(cells, chunk, random);

        // Up to three tries; one that hits a cell with a sign is lost, which protects the
        // monastery and the ladders.
        for (var shrines = random.Next(4); shrines > 0; shrines--)
            if (random.Pick([.. cells.Values]) is { Signs: "" } cell) cell.Signs = random.Next(4) == 0 ? "C" : "S";
        return Write(cells);
    }

    /// <summary>Adds a cell beside free ground: on its level, or one level off with a ladder between the two.</summary>
    static void Grow(Dictionary<(int X, int Z), Cell> cells, int chunk, Random random)
    {
        // A chunk extends its own cells once it has some; its first cell may join any ground
        // outside the monastery.
        var ownChunk = cells.Where(cell => cell.Value.Chunk == chunk && cell.Value.Signs != "M").ToArray();
        var (from, parent) = random.Pick(ownChunk.Length > 0 ? ownChunk : [.. cells.Where(static cell => cell.Value.Signs != "M")]);
        for (var attempt = 0; attempt < Sides.Length; attempt++)
        {
            // The same side can come up twice, so a parent with room may still get no cell.
            var side = random.Next(Sides.Length);
            var place = (from.X + Sides[side].X, from.Z + Sides[side].Z);
            var cell = new Cell { Height = parent.Height, Chunk = chunk };
            if (!cells.TryAdd(place, cell)) continue;
            // Four in five new cells stay level. The cell is already in the dictionary, and the
            // changes below reach it there.
            if (random.Next(5) > 0) return;
            // The ladder stands on the lower cell and points to the higher. Growing right from
            // height 2 gives either a new cell "1<", or "2>" on the parent beside a new cell of
            // height 3.
            if (parent.Height > 0 && random.Next(3) > 0) (cell.Height, cell.Signs) = (parent.Height - 1, $"{Sides[(side + 2) % Sides.Length].Ladder}");
            else if (parent is { Height: < 3, Signs: "" }) (cell.Height, parent.Signs) = (parent.Height + 1, $"{Sides[side].Ladder}");
            return;
        }
    }

    /// <summary>
    /// Each row holds two grids, heights with signs on the left and chunk numbers on the right,
    /// with "." where there is no cell. Coordinates can be negative, so both axes run from the
    /// smallest to the largest in use.
    /// </summary>
    static string Write(Dictionary<(int X, int Z), Cell> cells)
    {
        var drawing = new StringBuilder();
        var left = cells.Keys.Min(static place => place.X);
        var columns = Enumerable.Range(left, cells.Keys.Max(static place => place.X) - left + 1);
        for (var z = cells.Keys.Min(static place => place.Z); z <= cells.Keys.Max(static place => place.Z); z++)
        {
            var row = columns.Select(x => cells.GetValueOrDefault((x, z))).ToArray();
            drawing.AppendJoin(' ', row.Select(static cell => (cell == null ? "." : $"{cell.Height}{cell.Signs}").PadRight(3))).Append(" | ");
            drawing.AppendJoin(' ', row.Select(static cell => cell == null ? "." : $"{cell.Chunk}")).Append('\n');
        }
        return drawing.ToString();
    }

    /// <summary>
    /// The array must not be empty. Repeated entries weigh a choice: [0, 0, 0, 1, 2, 3] gives 0
    /// half of the time.
    /// </summary>
    internal static T Pick<T>(this Random random, T[] choices) => choices[random.Next(choices.Length)];
}
