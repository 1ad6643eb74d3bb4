using Content;
using Engine;
using Game.Runtime.Configs;

namespace Game.Tests.Configs;

public sealed class ContentCheckTests : IDisposable
{
    readonly string content = Path.Combine(Directory.CreateTempSubdirectory("content-check").FullName, "content");

    public ContentCheckTests()
    {
        AuthoredTemplates.Install();
        foreach (var part in (string[])["config", "islands"])
            foreach (var path in Directory.EnumerateFiles(ContentFolder.PathOf(part), "*", SearchOption.AllDirectories))
            {
                var copy = Path.Combine(content, Path.GetRelativePath(ContentFolder.Root, path));
                Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
                File.Copy(path, copy);
            }
    }

    public void Dispose() => Directory.Delete(Path.GetDirectoryName(content)!, recursive: true);

    [Fact]
    public void Everything_authored_is_right() => Assert.Empty(ContentCheck.Run(ContentFolder.Root));

    [Theory]
    [InlineData("config/stages/landfall.json", "id_unit_enemy_bow\"", "id_unit_enemy_crossbow\"", "id: there is no id \"id_unit_enemy_crossbow\" in the table EnemyUnits")]
    [InlineData("config/stages/landfall.json", "\"number\": 3", "\"number\": 9", "MasteryWaves: wave 2 brings piece 9, but landfall/meadow has 4")]
    [InlineData("config/stages/landfall.json", "\"number\": 2", "\"number\": 1", "MasteryWaves: wave 1 brings no new piece of land")]
    [InlineData("config/stages/landfall.json", "landfall/meadow", "landfall/medow", "islandMapData: there is no IslandMapData \"landfall/medow\"")]
    [InlineData("config/stages/landfall.json", "squads/first", "squads/watch", "squadsPreset: 3 squads begin the battle, but only 2 slots are open by then")]
    [InlineData("config/stages/landfall.json", "\"currencyId\": \"id_currency-coins\"", "\"currencyId\": \"id_currency-mana\"", "gameItem: expected a currency or a booster, found \"id_currency-mana\"")]
    [InlineData("config/difficulties.json", "[15]", "[]", "values: id_modifier_EnemyUnitsHealthIncrease needs 1 values, found 0")]
    [InlineData("config/userContent.json", "\"island\": 0, \"level\": 1", "\"island\": 4, \"level\": 1", "level: the campaign has no stage 0.4.1")]
    [InlineData("config/userContent.json", "\"island\": 0, \"level\": 1", "\"island\": 1, \"level\": 2", "level: it would never open: behind the last stage nothing follows")]
    [InlineData("config/gameItems.json", "\"icon\": \"coin\"", "\"icon\": \"penny\"", "icon: there is no Sprite \"penny\"")]
    [InlineData("config/tasks.json", "\"weeklyTasksActiveCount\": 2", "\"weeklyTasksActiveCount\": 12", "tasks: 12 Weekly tasks are drawn from fewer than twice as many")]
    [InlineData("islands/landfall/meadow.txt", "0^", "0", "cell 1: the ground cannot be reached once piece 1 has come")]
    [InlineData("islands/landfall/meadow.txt", "0c", "0", "islandStages: the island landfall/meadow has no place for the banner of stage 3")]
    public void A_mistake_is_told_with_file_and_line(string file, string right, string wrong, string expected)
    {
        var path = Path.Combine(content, file);
        var text = File.ReadAllText(path);
        Assert.Contains(right, text);
        File.WriteAllText(path, text.Replace(right, wrong));
        var findings = ContentCheck.Run(content);
        Assert.Contains(findings, finding => finding.Message == expected && finding.Line > 0);
    }
}
