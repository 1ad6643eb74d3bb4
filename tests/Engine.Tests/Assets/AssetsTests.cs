/*
 * Runs an asset store against JSON files written to a temporary folder and checks the objects,
 * shared references and error messages that come back. The nested ConfigurationAsset types act as
 * the schema: their fields, initial values and attributes decide which text is accepted. A test
 * writes its files first and then loads by address, which is the path without its extension,
 * followed by the entry's name where one file holds several. xUnit builds a new instance for each
 * test case, so no folder or store is shared between them.
 */
using System.Numerics;
using System.Text.Json.Serialization;

namespace Engine.Tests;

public sealed class AssetsTests : IDisposable
{
    readonly TemporaryFolder folder = new();
    readonly Assets assets;

    public AssetsTests()
    {
        assets = new(folder.Path);
        // Only names under "icons/" give a sprite. Null means unknown, so "icons/sword" loads
        // while plain "sword" is reported as a mistake.
        assets.Register<Sprite>((_, name) => name.StartsWith("icons/") ? new(name, new("atlas", 1, 1), default) : null);
    }

    public void Dispose() => folder.Dispose();

    public enum Damage { Physical, Magical }

    /// <summary>
    /// Being abstract, it cannot be created itself: an inline object has to name a concrete type in
    /// "$type" as its first field, while a string refers to an asset kept elsewhere.
    /// </summary>
    public abstract class Booster : ConfigurationAsset
    {
        [Required] public string id = "";
        /// <summary>
        /// The upper end is still inside the range: 0.1 loads, 0.2 is refused.
        /// </summary>
        [Range(0, 0.1)] public float chance;
    }

    public sealed class Frost : Booster
    {
        /// <summary>
        /// Zero is refused as well as negative numbers. The 5 stays when the text leaves the radius
        /// out.
        /// </summary>
        [Positive] public float radius = 5;
    }

    public sealed class Lantern : Booster
    {
        public int Mana { get; init; }
    }

    public sealed class Tier
    {
        /// <summary>
        /// Not zero, so that an entry written as {} can be told from one whose cost was lost: it
        /// must come out as 7.
        /// </summary>
        public int cost = 7;
        public Tier? next;
    }

    public sealed class Unit : ConfigurationAsset, IValidated
    {
        public int health = 30;
        public Damage damageType;
        public Color tint;
        public LayerMask layers;
        public Vector3 offset;
        public float? delay;
        public int[] heights = [];
        public List<float> weights = [];
        [Count(0, 2)] public Tier[] tiers = [];
        public Dictionary<Damage, float> resist = [];
        public Booster? booster;
        public IReadOnlyList<Booster?> boosters = [];
        public Sprite? icon;
        public Unit? rival;
        public Template<Renderer>? model;
        /// <summary>
        /// Private, yet read from the text because of JsonInclude; the property below lets the
        /// tests see the result.
        /// </summary>
        [JsonInclude] int _hidden = 1;
        [JsonIgnore] public int cached;

        public int Hidden => _hidden;

        /// <summary>
        /// Any health but 13 passes without a look at the rival, which may then be null. With 13
        /// the rival is read: one with health 0 gives "13 is unlucky", and a missing one throws,
        /// which the store has to report as a problem of the file.
        /// </summary>
        public void Validate(AssetReport report) => report.Expect(health != 13 || rival!.health > 0, "13 is unlucky", nameof(health));
    }

    [Fact]
    public void Every_kind_of_value_comes_from_the_text_and_the_rest_keeps_its_default()
    {
        // The comment and the trailing commas belong to the test, as strict JSON allows neither.
        folder.Write("boosters.json", """
            {
                // Many small assets in one file.
                "Frost": { "$type": "Frost", "id": "frost", "chance": 0.1 },
                "Lantern": { "$type": "Lantern", "id": "lantern", "Mana": 5 },
            }
            """);
        // This file and units/bows name each other as rivals, so the store has to hand out an
        // object that is still being filled instead of loading in circles.
        folder.Write("units/swords.json", """
            {
                "damageType": "Magical", "tint": "#FF000080", "layers": ["Default", "UI"], "offset": [1, 2.5, -3],
                "delay": 0.25, "heights": [0, 1, -2], "weights": [0.5, 1], "_hidden": 4,
                "tiers": [{ "cost": 3, "next": {} }, {}],
                "resist": { "Physical": 0.5 },
                "booster": "boosters/Frost",
                "boosters": ["boosters/Frost", { "$type": "Lantern", "id": "own" }],
                "icon": "icons/sword",
                "rival": "units/bows"
            }
            """);
        folder.Write("units/bows.json", """{ "rival": "units/swords", "delay": null, "icon": "icons/sword" }""");
        folder.Write("left.json", "{}");

        var swords = assets.Load<Unit>("units/swords");

        Assert.Equal("swords", swords.Name);
        // Health is absent from the text and keeps its 30; the two layer names combine into the
        // value 3.
        Assert.Equal((30, Damage.Magical, 3, 4), (swords.health, swords.damageType, swords.layers.Value, swords.Hidden));
        // The last pair of digits is the alpha: hexadecimal 80 is 128 of 255.
        Assert.Equal(128 / 255f, swords.tint.A);
        Assert.Equal(new Vector3(1, 2.5f, -3), swords.offset);
        Assert.Equal(.25f, swords.delay);
        Assert.Equal([0, 1, -2], swords.heights);
        Assert.Equal([.5f, 1], swords.weights);
        // The second tier is written as {} and so falls back to a cost of 7.
        Assert.Equal([3, 7], swords.tiers.Select(tier => tier.cost));
        Assert.Equal(7, swords.tiers[0].next!.cost);
        Assert.Equal(.5f, swords.resist[Damage.Physical]);
        Assert.Equal(5, Assert.IsType<Frost>(swords.booster).radius);
        // Two references to one address give one object, not two equal ones.
        Assert.Same(swords.booster, swords.boosters[0]);
        Assert.Equal("own", swords.boosters[1]!.id);
        Assert.Same(swords, swords.rival!.rival);
        // The registered function makes a new sprite at every call, so this holds only if the
        // store keeps the first one.
        Assert.Same(swords.icon, swords.rival.icon);
        Assert.Same(swords.rival, assets.Load<Unit>("units/bows"));
        // Entries of a shared file are counted one by one. Frost was referred to; the Lantern
        // inside swords.json is an object of its own and does not make boosters/Lantern used.
        Assert.Equal(["boosters/Lantern", "left"], assets.Unused);
    }

    [Theory]
    [InlineData("""{ "health": "much" }""", 1, "health: expected a whole number, found \"much\"")]
    [InlineData("""{ "health": 2.5 }""", 1, "health: expected a whole number, found 2.5")]
    [InlineData("{\n\"helth\": 3 }", 2, "Unit has no field \"helth\"; did you mean \"health\"?")]
    [InlineData("{ \"health\": 1,\n\"health\": 2 }", 2, "\"health\" is written twice")]
    [InlineData("""{ "damageType": "Fire" }""", 1, "damageType: expected one of Physical, Magical, found \"Fire\"")]
    [InlineData("""{ "tint": "red" }""", 1, "tint: expected a colour \"#RRGGBB\" or \"#RRGGBBAA\", found \"red\"")]
    [InlineData("""{ "offset": [1, 2] }""", 1, "offset: expected 3 numbers [x, y, z], found [ ... ]")]
    [InlineData("""{ "heights": [1, "x"] }""", 1, "heights: expected a whole number, found \"x\"")]
    [InlineData("""{ "tiers": [{}, {}, {}] }""", 1, "tiers: expected 0 to 2 entries, found 3")]
    [InlineData("""{ "rival": "swrods" }""", 1, "rival: there is no asset \"swrods\"; did you mean \"swords\"?")]
    [InlineData("""{ "booster": "swords" }""", 1, "booster: expected a Booster, but \"swords\" is a Unit")]
    [InlineData("""{ "icon": "sword" }""", 1, "icon: there is no Sprite \"sword\"")]
    [InlineData("""{ "model": "Tower" }""", 1, "model: there is no Template of Renderer \"Tower\"")]
    [InlineData("{ \"booster\":\n{ \"id\": \"x\" } }", 2, "booster: expected \"$type\" as the first field, one of Frost, Lantern")]
    [InlineData("""{ "booster": { "$type": "Fire" } }""", 1, "$type: expected one of Frost, Lantern, found \"Fire\"")]
    [InlineData("""{ "booster": { "$type": "Frost" } }""", 1, "\"id\" is missing")]
    [InlineData("""{ "booster": { "$type": "Frost", "id": "" } }""", 1, "id: expected a value, found none")]
    [InlineData("""{ "booster": { "$type": "Frost", "id": "x", "chance": 0.2 } }""", 1, "chance: expected 0 to 0.1, found 0.2")]
    [InlineData("""{ "booster": { "$type": "Frost", "id": "x", "radius": 0 } }""", 1, "radius: expected more than 0, found 0")]
    [InlineData("{ \"rival\": {\"health\": 0},\n\"health\": 13 }", 2, "health: 13 is unlucky")]
    [InlineData("\n{ \"health\": 13 }", 2, "this cannot be used: Object reference not set to an instance of an object.")]
    [InlineData("{ \"delay\": null,\n\"heights\": null }", 2, "heights: expected a list [ ... ], found null")]
    [InlineData("{ \"health\": 3,\n \"tiers\": [ }", 2, "not readable here: '}' is an invalid start of a value.")]
    [InlineData("{ \"health\": 3 }\n}", 2, "not readable here: '}' is invalid after a single JSON value. Expected end of data.")]
    public void A_mistake_names_file_line_and_what_was_expected(string text, int line, string message)
    {
        folder.Write("swords.json", text);
        var mistake = Assert.Throws<AssetException>(() => assets.Load<Unit>("swords"));
        // One mistake must not bring further ones in its wake.
        var problem = Assert.Single(mistake.Problems);
        var parent = Path.GetFileName(Path.GetDirectoryName(folder.Path));
        // The file is told from the folder above the root onwards, with forward slashes: a root of
        // /tmp/x/config gives x/config/swords.json.
        Assert.Equal(($"{parent}/config/swords.json", line, message), (problem.File, problem.Line, problem.Message));
    }

    public sealed class Wave : ConfigurationAsset
    {
        /// <summary>
        /// A minimum without a maximum. The empty default breaks it, so a file that says nothing
        /// about chunks is refused.
        /// </summary>
        [Count(1)] public int[] chunks = [];
    }

    [Fact]
    public void A_default_has_to_keep_the_rules_as_well()
    {
        folder.Write("wave.json", "{}");
        Assert.EndsWith("wave.json:1: chunks: expected at least 1 entries, found 0", Assert.Throws<AssetException>(() => assets.Load<Wave>("wave")).Message);
    }

    [Fact]
    public void All_mistakes_are_told_at_once_and_a_mended_file_is_read_again()
    {
        folder.Write("boosters.json", "{ \"Frost\": {\n\"$type\": \"Frost\",\n\"radius\": -1 } }");
        folder.Write("swords.json", """{ "health": [], "booster": "boosters/Frost", "colour": 1 }""");
        var mistakes = Assert.Throws<AssetException>(() => assets.Load<Unit>("swords")).Problems;
        Assert.Equal([("swords.json", 1), ("boosters.json", 3), ("boosters.json", 1), ("swords.json", 1)],
            mistakes.Select(problem => (Path.GetFileName(problem.File), problem.Line)));

        // The same store loads the same addresses again, so nothing of a failed load may be
        // remembered.
        folder.Write("boosters.json", """{ "Frost": { "$type": "Frost", "id": "frost" } }""");
        folder.Write("swords.json", """{ "booster": "boosters/Frost" }""");
        Assert.Equal("frost", assets.Load<Unit>("swords").booster!.id);
    }

    [Fact]
    public void A_broken_file_is_told_once_however_many_refer_to_it()
    {
        // The text breaks off, so no entry can be read. Both references below run into it, yet
        // only one problem may come out.
        folder.Write("boosters.json", "{ \"Frost\": {");
        folder.Write("swords.json", """{ "booster": "boosters/Frost", "rival": { "booster": "boosters/Frost" } }""");
        Assert.EndsWith("boosters.json", Assert.Single(Assert.Throws<AssetException>(() => assets.Load<Unit>("swords")).Problems).File);
    }

    [Fact]
    public void A_missing_picture_is_replaced_and_logged_once()
    {
        var placeholder = new Sprite("?", new("?", 1, 1), default);
        assets.Register<Sprite>((_, _) => null, (_, _) => placeholder);
        folder.Write("swords.json", "{ \"rival\": { \"icon\": \"gone\" },\n\"icon\": \"gone\" }");
        using var log = new LogWatch();
        Assert.Same(placeholder, assets.Load<Unit>("swords").icon);
        Assert.EndsWith("swords.json:1: icon: there is no Sprite \"gone\"; a placeholder stands in", Assert.Single(log.Lines));
    }

    [Fact]
    public void Templates_are_found_by_name_and_may_be_blank_in_tests()
    {
        // Templates is static and not owned by this store, so the names carry "Test" to keep clear
        // of others.
        var tower = Templates.Add(new Template<MeshRenderer>("Test tower", () => new SceneObject("").AddComponent<MeshRenderer>()));
        folder.Write("tower.json", """{ "part": "Test tower" }""");
        folder.Write("wall.json", """{ "part": "Test wall" }""");
        Assert.Same(tower, assets.Load<House>("tower").part);
        Assert.Throws<AssetException>(() => assets.Load<House>("wall"));
        // From here an unknown name gives an empty template of that name instead of a mistake. The
        // load that failed just before has to be tried afresh for this to work.
        Templates.UseBlanks = true;
        Assert.Equal("Test wall", assets.Load<House>("wall").part!.Prototype.Name);
        // The switch is static too: left on, it would let unknown templates pass in other tests.
        Templates.UseBlanks = false;
    }

    public sealed class House : ConfigurationAsset
    {
        public Template<MeshRenderer>? part;
    }

    [Fact]
    public void A_load_by_address_ends_in_the_next_update_whatever_becomes_of_it()
    {
        folder.Write("swords.json", "{}");
        var told = new List<string>();
        var good = assets.LoadAsync<Unit>("swords");
        var bad = assets.LoadAsync<Unit>("none");
        good.Completed += load => told.Add($"{load.Address} {load.Status}");
        bad.Completed += load => told.Add($"{load.Address} {load.Status} {load.Error!.Message}");
        // Even a load that could be finished at once has to wait for Update, so handlers added
        // after the call miss nothing.
        Assert.Equal((AssetLoadStatus.Loading, 0), (good.Status, told.Count));

        assets.Update();

        // Handlers hear of the loads in the order of the requests, and a failure is told like a
        // success instead of being thrown out of Update.
        Assert.Equal("swords Succeeded", told[0]);
        Assert.StartsWith("none Failed", told[1]);
        // Both ways of loading share one object per address.
        Assert.Same(good.Result, assets.Load<Unit>("swords"));
    }
}
