/*
 * Proves that ContentCheck finds nothing wrong in the authored content, and that it does report
 * mistakes which are put there on purpose. The constructor copies the content into a temporary
 * folder, Spoil writes one mistake into that copy, and the test then runs the check on it and
 * looks for the finding with its message, file and line. Since xUnit makes a new instance for each
 * row, every mistake meets a fresh copy, and Dispose takes it away afterwards. The authored files
 * themselves are only read.
 */
using System.Text.RegularExpressions;
using Content;
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Data;

namespace Game.Tests.Configs;

/// <summary>
/// A row costs a whole copy and a whole check, but in return no row sees what another has spoiled,
/// and the order in which they run does not matter.
/// </summary>
public sealed class ContentCheckTests : IDisposable
{
    /// <summary>
    /// The last folder has to be called "content", because the findings are compared with paths
    /// such as "content/config/perks.json". It lies in a temporary folder of its own, whose random
    /// name therefore stays out of the comparison.
    /// </summary>
    readonly string content = Path.Combine(Directory.CreateTempSubdirectory("content-check").FullName, "content");

    public ContentCheckTests()
    {
        AuthoredTemplates.Install();
        // Only these parts are copied, so a row can spoil only files below them. A new kind of
        // content that the check reads has to be added here, too.
        foreach (var part in (string[])["config", "islands", "sounds", "music", "art/figures"])
            foreach (var path in Directory.EnumerateFiles(ContentFolder.PathOf(part), "*", SearchOption.AllDirectories))
            {
                // The place below the root is kept, so "config/perks.json" means the same file in
                // the copy as in the authored content.
                var copy = Path.Combine(content, Path.GetRelativePath(ContentFolder.Root, path));
                // File.Copy makes no folders, so the folder has to be there first. Creating one
                // that already exists does nothing.
                Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
                File.Copy(path, copy);
            }
    }

    /// <summary>
    /// Deletes the temporary folder around "content", not just "content", so that no empty folder
    /// stays behind after each row.
    /// </summary>
    public void Dispose() => Directory.Delete(Path.GetDirectoryName(content)!, recursive: true);

    /// <summary>
    /// The one test that checks the authored folder instead of the copy. When it fails, the
    /// findings are printed and tell what to mend in the content.
    /// </summary>
    [Fact]
    public void Everything_authored_is_right() => Assert.Empty(ContentCheck.Run(ContentFolder.Root));

    /// <param name="right">What is written there; "#" stands for any number, as designers change them.</param>
    /// <param name="told">The file that the finding names, where it is not the very line of the mistake.</param>
    [Theory]
    [InlineData("config/units/enemy-wolf.json", "\"hp\": #", "\"hp\": 0", "hp: expected more than 0, found 0")]
    [InlineData("config/units/enemy-wolf.json", "\"enemy-wolf\"", "\"enemy-fox\"", "prefab: there is no Template of UnitView \"enemy-fox\"")]
    [InlineData("config/units/enemy-wolf.json", "id_unit_enemy_wolf", "id_unit_enemy_sword", "metaId: expected \"id_unit_enemy_wolf\" here, found \"id_unit_enemy_sword\"")]
    [InlineData("config/units/enemy-shield.json", "\"actionRadius\": #, ", "", "actionRadius: expected more than 0, found 0")]
    [InlineData("config/units/enemy-necromancer.json", "id_unit_enemy_sword", "id_unit_enemy_necromancer", "enemySpawnId: those whom it calls would call others without end")]
    [InlineData("config/units/swords.json", "\"attackDuration\": #,\n", "\"attackDuration\": 9,\n", "attackDuration: the figure is made to attack in ")]
    [InlineData("config/units/passives.json", "\"manaCostModifier\": #", "\"manaCostModifier\": -99", "cost: the promotion would cost nothing once it is 99 cheaper", "config/units/swords.json")]
    [InlineData("config/units/swords.json", "id_currency-pearls", "id_currency-energy", "respawnCurrency: nothing can be paid in \"id_currency-energy\"")]
    [InlineData("config/squadBar.json", "banner-2\", \"price\": ", "banner-2\", \"price\": 1", "price: a summon would charge 1")]
    [InlineData("config/units/spears.json", "\"innerAttackRadius\": #", "\"innerAttackRadius\": 30", "innerAttackRadius: they reach ")]
    [InlineData("config/units/passives.json", "\"requiredStars\": #", "\"requiredStars\": 99", "requiredStars: the upgrades bring ")]
    [InlineData("config/modifiers.json", "\"id_modifier_SummonCheaper\"", "\"id_modifier_SumonCheaper\"", "id: expected \"id_modifier_SummonCheaper\", found \"id_modifier_SumonCheaper\"")]
    [InlineData("config/perks.json", "EnemyUnitsHealthDecrease", "SummonCheaper", "definition: id_modifier_SummonCheaper changes nothing in a battle")]
    [InlineData("config/perks.json", "\"definition\": \"modifiers/EnemyUnitsHealthDecrease\", ", "", "\"definition\" is missing")]
    [InlineData("config/perks.json", "\"RerollCount\": #", "\"RerollCount\": 9", "common: expected 27 different perks that need no unlock", "config/perks.json")]
    [InlineData("config/difficulties.json", "[#]", "[]", "values: id_modifier_EnemyUnitsHealthIncrease needs 1 values, found 0")]
    [InlineData("config/difficulties.json", "[#, #]", "[17, 16]", "values: a battle cannot begin with 17 mana and room for 16")]
    [InlineData("config/stages/landfall.json", "id_unit_enemy_bow\"", "id_unit_enemy_crossbow\"", "id: there is no id \"id_unit_enemy_crossbow\" in the table EnemyUnits")]
    [InlineData("config/stages/landfall.json", "\"number\": 3", "\"number\": 99", "wave 2 brings chunk 99, but landfall/meadow has ")]
    [InlineData("config/stages/landfall.json", "\"number\": 2", "\"number\": 1", "wave 1 brings no new chunk")]
    [InlineData("config/stages/landfall.json", "\"count\": #", "\"count\": 0", "wave 1 has only groups without enemies")]
    [InlineData("config/biomes.json", "\"StartSimulationTime\": #", "\"PhaseMoveDuration\": 0", "PhaseMoveDuration: expected more than 0, found 0")]
    [InlineData("config/stages/landfall.json", "landfall/meadow", "landfall/medow", "islandMapData: there is no IslandMapData \"landfall/medow\"")]
    [InlineData("config/stages/landfall.json", "squads/first", "squads/watch", "squadsPreset: 3 squads begin the battle, but only 2 slots are open by then")]
    [InlineData("config/stages/landfall.json", "\"currencyId\": \"id_currency-coins\"", "\"currencyId\": \"id_currency-mana\"", "gameItem: expected a currency or a booster that players can own, found \"id_currency-mana\"")]
    [InlineData("config/stages/howlsey.json", "id_consumables-booster_item1", "id_consumables-booster_item0", "gameItem: expected a currency or a booster that players can own, found \"id_consumables-booster_item0\"")]
    [InlineData("config/stages/landfall.json", "    \"crown\": {", "    \"ford\": {", "islandStages: there is no asset \"stages/landfall/crown\"", "config/provinces/skerries.json")]
    [InlineData("config/stages/landfall.json", "    \"meadow\": {", "    \"draft\": {}, \"meadow\": {", "nothing uses \"stages/landfall/draft\"")]
    [InlineData("config/userContent.json", "\"island\": #, \"level\": #", "\"island\": 40, \"level\": 1", "level: the campaign has no stage 0.40.1")]
    [InlineData("config/userContent.json", "\"id_user-content_mana\"", "\"id_user-content_consumables\"", "id: expected \"id_user-content_mana\" here, found \"id_user-content_consumables\"")]
    [InlineData("config/RootConfig.json", "\"ProvinceId\": #", "\"ProvinceId\": 1, \"IslandId\": 70", "IslandId: the campaign has no stage 1.70.")]
    [InlineData("config/gameItems.json", "\"icon\": \"coin\"", "\"icon\": \"penny\"", "icon: there is no Sprite \"penny\"")]
    [InlineData("config/store.json", "crystals.tier.2", "crystals.tier.1", "categories: only one item may sell \"morvik.brenn.crystals.tier.1\"", "config/store.json")]
    [InlineData("config/store.json", "pearls\", \"value\": #", "coins\", \"value\": 60", "productData: an item may not give the currency that it costs", "config/store.json")]
    [InlineData("config/tasks.json", "\"weeklyTasksActiveCount\": #", "\"weeklyTasksActiveCount\": 12", "weeklyTasksActiveCount: 12 Weekly tasks are drawn from fewer than twice as many")]
    [InlineData("config/MonetizationConfig.json", "crystals.tier.1", "crystals.tier.9", "id: there is no product \"morvik.brenn.crystals.tier.9\"")]
    [InlineData("config/MonetizationConfig.json", "crystals.tier.2", "crystals.tier.1", "\"morvik.brenn.crystals.tier.2\" is on sale, but missing here", "config/MonetizationConfig.json")]
    [InlineData("config/platform-store.json", "crystals.tier.2", "crystals.tier.0", "\"morvik.brenn.crystals.tier.2\" is on sale, but has no price", "config/platform-store.json")]
    [InlineData("islands/landfall/meadow.txt", "1c", "0c", "cell 5: the ground cannot be reached once chunk 1 has come")]
    [InlineData("islands/landfall/meadow.txt", "1M", "1", "the island has no monastery (M)", "islands/landfall/meadow.txt")]
    [InlineData("islands/landfall/meadow.txt", "1c", "1", "islandStages: the island landfall/meadow has no place for the banner of stage 3", "config/provinces/skerries.json")]
    [InlineData("art/figures/soul.svg", "</svg>", "</sgv>", "The 'svg' start tag")]
    [InlineData("config/platform-store.json", "\"products\": {", "\"products\": { \"gap\": null,", "products: expected { ... }, found null")]
    [InlineData("sounds/effects/creatures.json", "\"howl\":", "\"grunt\":", "grunt: sounds/effects/battle.json has a sound of this name")]
    [InlineData("sounds/effects/creatures.json", "\"repeat\": { \"count\": #", "\"repeat\": { \"count\": 5000", "slime-leap: expected a repeat of 1 to 100 strikes, found 5000", "sounds/effects/creatures.json")]
    [InlineData("sounds/effects/creatures.json", "\"hold\": #", "\"hold\": 5000", "bark: expected a sound of up to 60 s, found 500", "sounds/effects/creatures.json")]
    [InlineData("sounds/effects/creatures.json", "\"variants\": #", "\"variants\": 5000", "bark: expected 1 to 20 variants, found 5000", "sounds/effects/creatures.json")]
    [InlineData("sounds/crowd.json", "\"Gameplay Start\"", "\"Gameplay Begin\"", "Gameplay Begin: there is no event of this name")]
    [InlineData("sounds/events.json", "\"Squad Select\":", "\"Gap\": null, \"Squad Select\":", "expected a value, found null")]
    [InlineData("music/songs/victory.json", "\"plays\": \"", "\"plays\": \"no-", "", "music/songs/victory.json")]
    [InlineData("music/songs/victory.json", "\"chords\":", "\"kazoo\": \".\", \"chords\":", "", "music/songs/victory.json")]
    [InlineData("music/songs/map.json", "\"patterns\": {", "\"steps\": 5, \"patterns\": {", "sections:", "music/songs/map.json")]
    [InlineData("music/songs/map.json", "\"tempo\": #", "\"tempo\": 1", "arrange: expected a song of up to 5 minutes, found 64", "music/songs/map.json")]
    [InlineData("music/songs/map.json", "\"arrange\": \"", "\"arrange\": \"\", \"title\": \"", "arrange: the song is empty", "music/songs/map.json")]
    [InlineData("config/stages/landfall.json", "\"number\": 2, \"enemies\": [", "\"number\": 2, \"enemies\": null, \"gap\": [", "enemies: expected a list [ ... ], found null")]
    [InlineData("config/modifiers.json", "    \"EnemySpeedIncrease\": {", "    \"Haste\": { \"id\": \"id_modifier_Haste\" }, \"EnemySpeedIncrease\": {", "the game has no id_modifier_Haste")]
    [InlineData("config/feedback.json", "EarthGolem Enemy Step", "Step", "the animations of enemy-golem play \"EarthGolem Enemy Step\", which has no entry", "config/feedback.json")]
    [InlineData("config/stages/landfall.json", "\"number\": 3", "\"number\": 2", "wave 2 puts enemies on chunk 2, which has joined already")]
    public void A_mistake_is_told_with_file_and_line(string file, string right, string wrong, string expected, string? told = null)
    {
        // Everything in the text is taken literally except "#". Escape turns that into "\#", which
        // then gives way to a pattern for a number, so "hp": # finds "hp": 120 as well as "hp":
        // -1.5. The rows thus survive a change of balance.
        var line = Spoil(file, Regex.Escape(right).Replace(@"\#", @"-?[\d.]+"), wrong);
        var findings = ContentCheck.Run(content);
        // Some mistakes show up elsewhere: a modifier spoiled in passives.json is reported where
        // swords.json states the cost. Such a row names the other file in its last argument.
        var wantedFile = $"content/{told ?? file}";
        // One mistake may lead to several findings, so it is enough that one of them fits. On
        // failure all of them are printed, which shows how the wording or the line differs.
        Assert.True(findings.Any(IsExpected), string.Join('\n', findings));

        // Only the beginning of the message is compared, so a row may stop before a figure that
        // depends on the content. The line must be that of the first replacement, unless the row
        // names a file itself; then any line above 0 will do. That is why some rows name the very
        // file that they spoil: the finding is in it, but on another line.
        bool IsExpected(AssetProblem finding) => finding.Message.StartsWith(expected) && finding.File == wantedFile
            && (told == null ? finding.Line == line : finding.Line > 0);
    }

    /// <summary>
    /// This mistake has no row above, because the text to write depends on how many provinces,
    /// islands and stages the campaign has at present.
    /// </summary>
    [Fact]
    public void Nothing_may_open_behind_the_last_stage()
    {
        // Read from the authored content, which has the same campaign as the copy, before the copy
        // is spoiled.
        var provinces = RootConfig.Load(new(ContentFolder.PathOf("config")), ContentFolder.Root).islandsBundleConfig.provinces;
        var islands = provinces[^1].islandData;
        // The numbers count from 0, so the last one is the length less one: with 3 provinces the
        // last is 2. Island and level are taken from the last province and the last island in
        // turn.
        var last = $"\"province\": {provinces.Length - 1}, \"island\": {islands.Length - 1}, \"level\": {islands[^1].islandStages.Length - 1}";
        // The dot does not match a line break, so an entry is found only where province and level
        // stand on one line. All such entries are moved to the last stage.
        Spoil("config/userContent.json", "\"province\": .*, \"level\": [0-9]+", last);
        Assert.Contains(ContentCheck.Run(content), static finding => finding.Message == "level: it would never open: behind the last stage nothing follows");
    }

    /// <summary>
    /// Here the content stays as it is and the game's own table gets one kind more, which the
    /// units' list does not know.
    /// </summary>
    [Fact]
    public void A_new_enemy_kind_that_is_not_listed_is_missed()
    {
        // The table is static and outlives this test, so the extra id must be gone again when the
        // test ends.
        var kinds = LocalDataBase.DataTable[Table.EnemyUnits];
        kinds.Add("id_unit_enemy_new", "New");
        try
        {
            // The whole list is compared, not just one entry, so this also holds that the
            // unspoiled copy gives no other finding.
            Assert.Equal(["UnitsBundleConfig lists no unit for \"id_unit_enemy_new\""], ContentCheck.Run(content).Select(static finding => finding.Message));
        }
        finally
        {
            // Runs even when the assertion above throws; otherwise later tests in the same process
            // would meet the extra kind.
            kinds.Remove("id_unit_enemy_new");
        }
    }

    /// <summary>Writes something else wherever the pattern is found, and returns the first such line.</summary>
    int Spoil(string file, string pattern, string wrong)
    {
        // Always a path in the copy, so the authored file is never written.
        var path = Path.Combine(content, file);
        var text = File.ReadAllText(path);
        var first = Regex.Match(text, pattern);
        // When the content has changed so much that the text is gone, the test stops here and says
        // so, instead of complaining later about a finding that did not come.
        Assert.True(first.Success, $"{file} has no {pattern}");
        // The replacement is given as a function, so that a "$" in it would be plain text and not
        // a reference to a group.
        File.WriteAllText(path, Regex.Replace(text, pattern, _ => wrong));
        return text.AsSpan(0, first.Index).Count('\n') + 1;
    }
}
