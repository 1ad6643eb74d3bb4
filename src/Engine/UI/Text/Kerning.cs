/*
 * Reads the kerning of a font once, in the constructor, and answers from memory afterwards. The
 * constructor collects the lookups that "kern" features name, and ReadLookup turns their usable
 * subtables into Pairs or Classes, which share the ITable interface. Find then asks them in file
 * order and returns font units, which Font scales. Glyph numbers index arrays of glyphCount
 * entries, so they must stay below it.
 */
using System.Numerics;

namespace Engine;

/// <summary>
/// Distances between certain neighbours, from the font's positioning table: single pairs first, then whole classes of letters
/// against each other.
/// </summary>
sealed class Kerning
{
    const int PairLookup = 2;
    const int ExtensionLookup = 9;

    // Only the change of the first letter's advance is used; it is the third of the possible values.
    const int AdvanceBit = 4;

    interface ITable
    {
        /// <summary>Nothing when the table does not speak of the first letter.</summary>
        int? Find(int left, int right);
    }

    sealed class Pairs(HashSet<int> firsts, Dictionary<int, int> values) : ITable
    {
        /// <summary>
        /// Also null when the first letter is covered but the pair is not listed, so that a later
        /// table of the lookup can still answer.
        /// </summary>
        public int? Find(int left, int right) => firsts.Contains(left) && values.TryGetValue(left << 16 | right, out var value) ? value : null;
    }

    sealed class Classes(short[] left, short[] right, int columns, int[] values) : ITable
    {
        /// <summary>
        /// A covered first letter gets a number even if that is 0, which ends the search in this
        /// lookup.
        /// </summary>
        public int? Find(int first, int second) => left[first] < 0 ? null : values[left[first] * columns + right[second]];
    }

    readonly FontFile file;
    readonly int glyphCount;
    readonly List<List<ITable>> lookups = [];

    public Kerning(FontFile file, int glyphCount)
    {
        (this.file, this.glyphCount) = (file, glyphCount);
        // Without this table FontFile throws, and the Font is not created.
        var table = file.Table("GPOS");
        var features = table + file.UInt16(table + 6);
        var list = table + file.UInt16(table + 8);
        // Several features may name the same lookup. The set keeps it once, as Find would
        // otherwise add its value twice, and sorts by index.
        var wanted = new SortedSet<int>();
        for (var i = 0; i < file.UInt16(features); i++)
        {
            if (!file.HasTag(features + 2 + i * 6, "kern")) continue;
            var feature = features + file.UInt16(features + 6 + i * 6);
            for (var k = 0; k < file.UInt16(feature + 2); k++) wanted.Add(file.UInt16(feature + 4 + k * 2));
        }
        foreach (var index in wanted) lookups.Add(ReadLookup(list + file.UInt16(list + 2 + index * 2)));
    }

    /// <summary>In the font's own units.</summary>
    public int Find(int left, int right)
    {
        var sum = 0;
        // The first table with an answer settles its lookup, and lookups add up: -20 from a pair
        // table hides -50 from a class table after it, but a second lookup's -5 makes -25.
        foreach (var tables in lookups)
            foreach (var table in tables)
                if (table.Find(left, right) is { } value)
                {
                    sum += value;
                    break;
                }
        return sum;
    }

    List<ITable> ReadLookup(int lookup)
    {
        var tables = new List<ITable>();
        for (var i = 0; i < file.UInt16(lookup + 4); i++)
        {
            var at = lookup + file.UInt16(lookup + 6 + i * 2);
            var kind = file.UInt16(lookup);
            // An extension only points to the real table, with a 32-bit offset counted from
            // itself. The kind is read anew for each subtable because this replaces it.
            if (kind == ExtensionLookup) (kind, at) = (file.UInt16(at + 2), at + (int)file.UInt32(at + 4));
            if (kind == PairLookup && (file.UInt16(at + 4) & AdvanceBit) != 0) tables.Add(file.UInt16(at) == 1 ? ReadPairs(at) : ReadClasses(at));
        }
        return tables;
    }

    (int Size, int Advance) MeasureValues(int table)
    {
        int first = file.UInt16(table + 4), second = file.UInt16(table + 6);
        // Each set bit stands for one two-byte value, and the advance comes after those of lower
        // bits. With first 5 and second 0 a record has 4 bytes and the advance is at byte 2.
        return ((BitOperations.PopCount((uint)first) + BitOperations.PopCount((uint)second)) * 2, BitOperations.PopCount((uint)first & AdvanceBit - 1) * 2);
    }

    Pairs ReadPairs(int table)
    {
        var (size, advance) = MeasureValues(table);
        // The order matters: the set at position i belongs to the covered glyph at position i.
        var firsts = ReadCoverage(table + file.UInt16(table + 2));
        var values = new Dictionary<int, int>();
        for (var i = 0; i < firsts.Count; i++)
        {
            var set = table + file.UInt16(table + 10 + i * 2);
            for (var k = 0; k < file.UInt16(set); k++)
            {
                var pair = set + 2 + k * (2 + size);
                values[firsts[i] << 16 | file.UInt16(pair)] = file.Int16(pair + 2 + advance);
            }
        }
        return new([.. firsts], values);
    }

    Classes ReadClasses(int table)
    {
        var (size, advance) = MeasureValues(table);
        var left = new short[glyphCount];
        // Class 0 is a real row, so -1 marks glyphs that the table does not cover.
        Array.Fill(left, (short)-1);
        var classes = ReadClassesOf(table + file.UInt16(table + 8));
        foreach (var glyph in ReadCoverage(table + file.UInt16(table + 2))) left[glyph] = classes[glyph];
        int rows = file.UInt16(table + 12), columns = file.UInt16(table + 14);
        var values = new int[rows * columns];
        // Row by row: with 3 columns, row 1 and column 2 are at 1 * 3 + 2 = 5, as Classes.Find
        // computes it.
        for (var i = 0; i < values.Length; i++) values[i] = file.Int16(table + 16 + i * size + advance);
        return new(left, ReadClassesOf(table + file.UInt16(table + 10)), columns, values);
    }

    List<int> ReadCoverage(int table)
    {
        var covered = new List<int>();
        var isList = file.UInt16(table) == 1;
        for (var i = 0; i < file.UInt16(table + 2); i++)
        {
            if (isList) covered.Add(file.UInt16(table + 4 + i * 2));
            else
                for (var glyph = file.UInt16(table + 4 + i * 6); glyph <= file.UInt16(table + 6 + i * 6); glyph++) covered.Add(glyph);
        }
        return covered;
    }

    short[] ReadClassesOf(int table)
    {
        // Glyphs that are not listed stay in class 0.
        var classes = new short[glyphCount];
        if (file.UInt16(table) == 1)
        {
            var first = file.UInt16(table + 2);
            for (var i = 0; i < file.UInt16(table + 4); i++) classes[first + i] = (short)file.UInt16(table + 6 + i * 2);
            return classes;
        }
        for (var i = 0; i < file.UInt16(table + 2); i++)
        {
            var range = table + 4 + i * 6;
            for (var glyph = file.UInt16(range); glyph <= file.UInt16(range + 2); glyph++) classes[glyph] = (short)file.UInt16(range + 4);
        }
        return classes;
    }
}
