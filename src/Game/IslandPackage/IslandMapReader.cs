/*
 * Turns the text of an island drawing into a grid of numbers and collects mistakes in a list
 * instead of stopping at the first. The static Read makes one reader for each text; the instance
 * Read sorts lines into rows and chunk sides, writes the cells and lets Complete fill in what was
 * left out. IslandMapRules then judges the finished map and reports through the same reader, so
 * its messages also point to lines of the drawing. Any problem in the list at the end means an
 * exception and no map.
 */
using Engine;

namespace Game.Runtime.IslandPackage;

/// <summary>
/// Reads an island as it is drawn in "content/islands": a line for each row, the far one first, with the ground on the left and the chunks
/// on the right. The README there explains the signs.
/// </summary>
public sealed class IslandMapReader
{
    /// <summary>
    /// The position of a sign becomes the last digit of the ladder code, so the order must match
    /// SideNames.
    /// </summary>
    const string LadderSigns = "^>v<";
    /// <summary>
    /// ReadSide casts the index to IslandSide, so the order here must follow that enum.
    /// </summary>
    static readonly string[] SideNames = ["north", "east", "south", "west"];

    readonly string file;
    readonly List<AssetProblem> problems = [];
    /// <summary>
    /// In drawn order at first; once Read has reversed it, the index is the map's row, which the
    /// reports rely on.
    /// </summary>
    readonly List<Row> rows = [];
    /// <summary>
    /// By chunk number. The line is kept so that later mistakes about the chunk can point to it.
    /// </summary>
    readonly Dictionary<int, (IslandSide Side, int Line)> sides = [];

    sealed record Row(int Line, string[] Ground, string[] Chunks);

    IslandMapReader(string file) => this.file = file;

    /// <exception cref="AssetException">The drawing breaks a rule; all mistakes are told.</exception>
    public static IslandMapData Read(string name, string file, string text)
    {
        var reader = new IslandMapReader(file);
        var map = reader.Read(name, text.ReplaceLineEndings("\n").Split('\n'));
        // The rules index the sides by chunk, and these are set only when the cells were read
        // without a problem.
        if (reader.problems.Count == 0) new IslandMapRules(map, reader.ReportCell, reader.ReportChunk).Check();
        return reader.problems.Count == 0 ? map : throw new AssetException(reader.problems);
    }

    IslandMapData Read(string name, string[] lines)
    {
        for (var i = 0; i < lines.Length; i++)
        {
            // Whatever follows a # is a remark. A line with nothing else is skipped but still
            // counts for the line numbers.
            var line = lines[i].Split('#')[0].Trim();
            if (line.StartsWith("chunk", StringComparison.Ordinal)) ReadSide(line, i + 1);
            else if (line.Length > 0) ReadRow(line, i + 1);
        }
        if (rows.Count == 0) Report(1, "no island is drawn here");
        // The far row is drawn first, yet rows are numbered from the near one, so the last line
        // drawn becomes row 0.
        rows.Reverse();

        // The nearest row sets the width by which all others are measured.
        var width = rows.Count > 0 ? rows[0].Ground.Length : 0;
        var cells = width * rows.Count;
        var map = new IslandMapData
        {
            name = name,
            width = width,
            length = rows.Count,
            spawn = -1,
            heights = new int[cells],
            phases = new int[cells],
            houses = new int[cells],
            ladders = new int[cells],
            banners = new int[cells],
            posts = new int[cells],
        };
        for (var row = 0; row < rows.Count; row++)
        {
            var (ground, chunks) = (rows[row].Ground.Length, rows[row].Chunks.Length);
            if (ground == width && chunks == width) ReadCells(map, row);
            else Report(rows[row].Line, $"expected {width} cells of ground and as many of chunks, found {ground} and {chunks}");
        }
        // So far the ground counts from the lowest one upwards.
        foreach (var height in map.heights) map.height = Math.Max(map.height, height);
        // Turns the count round so that 1 is the highest ground. With digits 0 to 2 the map's
        // height is 3: digit 2, held as 3, becomes 1, and digit 0, held as 1, becomes 3. The sea
        // stays 0.
        for (var cell = 0; cell < cells; cell++)
            if (map.heights[cell] > 0) map.heights[cell] = map.height + 1 - map.heights[cell];

        if (problems.Count == 0) Complete(map);
        return map;
    }

    void ReadSide(string line, int at)
    {
        var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var side = words.Length == 4 && words[2] == "from" ? Array.IndexOf(SideNames, words[3]) : -1;
        // A second line for the same chunk replaces the first.
        if (side >= 0 && int.TryParse(words[1], out var chunk)) sides[chunk] = ((IslandSide)side, at);
        else Report(at, $"expected \"chunk 2 from north\", or east, south, west; found \"{line}\"");
    }

    void ReadRow(string line, int at)
    {
        var halves = line.Split('|');
        var ground = halves[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // An island of one chunk needs no second drawing.
        var chunks = halves.Length > 1
            ? halves[1].Split(' ', StringSplitOptions.RemoveEmptyEntries)
            : Array.ConvertAll(ground, static cell => cell == "." ? "." : "1");
        rows.Add(new(at, ground, chunks));
    }

    void ReadCells(IslandMapData map, int row)
    {
        for (var column = 0; column < map.width; column++)
        {
            string ground = rows[row].Ground[column], chunk = rows[row].Chunks[column];
            var cell = row * map.width + column;
            // Compares two truths: whether the ground is sea and whether the chunk is. They differ
            // where only one half marks land.
            if (ground == "." != (chunk == "."))
                ReportCell(cell, map, ground == "." ? $"chunk {chunk} is marked in the sea" : "the ground belongs to no chunk");
            else if (ground != ".")
            {
                if (ground[0] is < '0' or > '3') ReportCell(cell, map, $"expected . for the sea or the height of the ground, 0 to 3; found \"{ground}\"");
                if (chunk is not [>= '1' and <= '9']) ReportCell(cell, map, $"expected the number of a chunk, 1 to 9; found \"{chunk}\"");
                // Digit 0 is stored as 1, because 0 means sea. After a reported mistake the value
                // may be nonsense, but then the map is not returned.
                map.heights[cell] = ground[0] - '0' + 1;
                map.phases[cell] = chunk[0] - '0';
                foreach (var sign in ground.AsSpan(1)) ReadSign(map, cell, sign);
            }
        }
    }

    void ReadSign(IslandMapData map, int cell, char sign)
    {
        // The guarded @ must come before the plain one, or a second place would silently replace
        // the first. The sign v means a ladder, so posts start at w: w is squad 1 and z squad 4. A
        // ladder drawn as > gets 110 + 1 = 111.
        switch (sign)
        {
            case 'M': map.houses[cell] = IslandMapData.MonasteryHouse; break;
            case 'S': map.houses[cell] = IslandMapData.ShrineHouse; break;
            case 'C': map.houses[cell] = IslandMapData.CursedShrineHouse; break;
            case '@' when map.spawn >= 0: ReportCell(cell, map, "squads appear in two places"); break;
            case '@': map.spawn = cell; break;
            case >= 'w' and <= 'z': map.posts[cell] = sign - 'w' + 1; break;
            case >= 'a' and <= 'i': map.banners[cell] = sign - 'a' + 1; break;
            case '^' or '>' or 'v' or '<': map.ladders[cell] = 110 + LadderSigns.IndexOf(sign); break;
            default: ReportCell(cell, map, $"nothing is known by the sign \"{sign}\""); break;
        }
    }

    /// <summary>What the drawing may leave out.</summary>
    void Complete(IslandMapData map)
    {
        // Stays -1 if no cell fits, which the rules report.
        if (map.spawn < 0) map.spawn = IslandMapDefaults.FindSpawn(map);
        var last = 0;
        foreach (var phase in map.phases) last = Math.Max(last, phase);
        map.sides = new IslandSide[last];
        // Chunk 1 is there from the start, so its entry keeps the default. A number missing in
        // between still gets an entry here; the rules report the gap.
        for (var chunk = 2; chunk <= map.Chunks; chunk++)
            map.sides[chunk - 1] = sides.TryGetValue(chunk, out var written) ? written.Side : IslandMapDefaults.FindSide(map, chunk);
        foreach (var (chunk, (_, line)) in sides)
            if (chunk < 2 || chunk > map.Chunks) Report(line, $"chunk {chunk} does not come over the sea");
    }

    void Report(int line, string message) => problems.Add(new(file, line, message));

    /// <summary>
    /// The row comes from the reversed list, and cells are told from 1: at width 5, cell 7 is the
    /// third one of row 1.
    /// </summary>
    void ReportCell(int cell, IslandMapData map, string message) => Report(rows[cell / map.width].Line, $"cell {cell % map.width + 1}: {message}");

    /// <summary>Points to the chunk's side, or to the first row in which it is drawn; to the drawing if it is not.</summary>
    void ReportChunk(int chunk, IslandMapData map, string message) =>
        Report(sides.TryGetValue(chunk, out var written) ? written.Line : (rows.FindLast(row => row.Chunks.Contains($"{chunk}")) ?? rows[^1]).Line, message);
}
