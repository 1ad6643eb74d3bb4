/*
 * Writes a made-up content folder of JSON files, then times how long Assets takes to turn it into
 * objects. Run makes a temporary folder, Write fills it with Root.json and a file for each name
 * listed there, and Load reads it all back starting from Root. The nested classes are the shapes
 * the JSON is read into, so their field names must match the keys that Write puts out.
 */
using System.Text;
using Engine;

namespace Bench;

/// <summary>A catalogue and 60 stages, as large as the real ones, from the files to the objects.</summary>
public static class AssetsBench
{
    public sealed class Root : ConfigurationAsset
    {
        /// <summary>
        /// Root.json holds only names here, such as "unit0"; each is also the name of a file in the
        /// same folder.
        /// </summary>
        [Required] public Unit[] units = [];
        [Required] public Stage[] stages = [];
    }

    public sealed class Unit : ConfigurationAsset
    {
        public string metaId = "", name = "", description = "";
        public int squadSize, oneUnitHealth, cost, healCost;
        [Range(0, 1)] public float physicalResist, magicalResist;
        public float movementSpeed, acceleration, damage, attackRadius, attackDuration;
        public DayOfWeek damageType;
        public Tier? level2, level3;
    }

    /// <summary>
    /// Not a ConfigurationAsset: its JSON stands inline in the unit's file instead of being named
    /// there.
    /// </summary>
    public sealed class Tier
    {
        public float oneUnitHealth, movementSpeed, damage;
        public int cost;
    }

    public sealed class Stage : ConfigurationAsset
    {
        public string header = "";
        public Grid islandMapData = new();
        public Wave[] mastery = [], tactics = [], strategy = [];
    }

    /// <summary>
    /// Write gives each list 121 numbers, which is width 11 times length 11; height does not enter
    /// the count.
    /// </summary>
    public sealed class Grid
    {
        public int width, height, length;
        public int[] heights = [], phases = [], houses = [], ladders = [], banners = [];
    }

    public sealed class Wave
    {
        public float delay;
        public List<Chunk> chunks = [];
    }

    public sealed class Chunk
    {
        public int number;
        public List<Enemy> enemies = [];
    }

    public sealed class Enemy
    {
        public string id = "";
        public int count;
        public bool manaDrop;
    }

    public static void Run()
    {
        var folder = Directory.CreateTempSubdirectory("bench-assets");
        try
        {
            Write(folder.FullName);
            // Must stay the first call of Load: what the process does only once, such as compiling
            // methods, falls into this figure and not into the next.
            Measure.Report("assets: 15 units, 60 stages, first load of the process", Measure.ProcessorMilliseconds(Load), 50);
            Measure.Report("assets: the same, warm", Measure.Typical(Load, 20), 50);
        }
        finally
        {
            folder.Delete(recursive: true);
        }

        // A new Assets for each call, so objects held by an earlier instance cannot be handed out
        // again.
        void Load() => new Assets(folder.FullName).Load<Root>("Root");
    }

    static void Write(string folder)
    {
        string[] units = [.. Enumerable.Range(0, 15).Select(i => $"unit{i}")], stages = [.. Enumerable.Range(0, 60).Select(i => $"stage{i}")];
        File.WriteAllText(Path.Combine(folder, "Root.json"), $$"""{ "units": {{Json.Write(units)}}, "stages": {{Json.Write(stages)}} }""");
        // The text carries a // comment, which strict JSON forbids, so the reader has to accept
        // comments.
        foreach (var unit in units)
            File.WriteAllText(Path.Combine(folder, unit + ".json"), $$"""
                {
                    // Stands where the fight is.
                    "metaId": "id_unit_{{unit}}", "name": "{{unit}}", "description": "Holds the line.",
                    "squadSize": 8, "oneUnitHealth": 30, "cost": 5, "healCost": 1,
                    "physicalResist": 0.2, "magicalResist": 0, "movementSpeed": 5.5, "acceleration": 20, "damage": 4.5, "attackRadius": 2,
                    "attackDuration": 0.8, "damageType": "Monday",
                    "level2": { "oneUnitHealth": 1.5, "movementSpeed": 1, "damage": 1.4, "cost": 6 },
                    "level3": { "oneUnitHealth": 2, "movementSpeed": 1.1, "damage": 2, "cost": 9 }
                }
                """);
        foreach (var stage in stages)
        {
            var grid = string.Join(", ", Enumerable.Range(0, 121).Select(i => i % 3));
            var text = new StringBuilder($$"""
                {
                    "header": "{{stage}}",
                    "islandMapData": {
                        "width": 11, "height": 3, "length": 11,
                        "heights": [{{grid}}], "phases": [{{grid}}], "houses": [{{grid}}], "ladders": [{{grid}}], "banners": [{{grid}}]
                    }
                """);
            // Each list opens with the comma that parts it from the member before. With 8 waves of
            // 3 enemy entries it makes 3 × 8 × 3 = 72 entries a stage, 4,320 in all 60.
            foreach (var list in (string[])["mastery", "tactics", "strategy"])
            {
                text.Append($",\n    \"{list}\": [\n");
                // Each wave ends with a comma, the eighth too, so the reader must also accept a
                // comma before the closing bracket.
                for (var wave = 0; wave < 8; wave++)
                    text.Append("""
                                { "delay": 12.5, "chunks": [
                                    { "number": 1, "enemies": [
                                        { "id": "id_unit_enemy_sword", "count": 6, "manaDrop": true },
                                        { "id": "id_unit_enemy_bows", "count": 4, "manaDrop": true }] },
                                    { "number": 2, "enemies": [{ "id": "id_unit_enemy_golem", "count": 1, "manaDrop": false }] }] },

                        """);
                text.Append("    ]");
            }
            File.WriteAllText(Path.Combine(folder, stage + ".json"), text.Append("\n}").ToString());
        }
    }
}
