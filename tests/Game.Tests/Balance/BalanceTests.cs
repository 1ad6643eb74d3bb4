using System.Globalization;
using Content;
using Engine;
using Game.Runtime.Configs.Units;

namespace Game.Tests.Balance;

/// <summary>Holds the units' files against what their page promises.</summary>
public class BalanceTests
{
    const int Most = 60;

    readonly Assets assets = new(ContentFolder.PathOf("config"));
    readonly UnitsBundleConfig units;

    public BalanceTests()
    {
        AuthoredTemplates.Install();
        units = assets.Load<UnitsBundleConfig>("units/all");
    }

    public static TheoryData<string> Fights => Rows("Squad", "Level");
    public static TheoryData<string> Strengths => Rows("Squad", "Upgrades");
    public static TheoryData<string> Sieges => Rows("Health", "Attacked by");

    [Theory, MemberData(nameof(Fights))]
    public void A_fight_goes_as_the_page_says(string row)
    {
        var cells = Cells(row);
        var (seconds, left) = new Skirmish(units, Squad(cells[0]), int.Parse(cells[1]), 0, Group(cells[2])).Run();
        Expect(row, cells[3], seconds);
        Expect(row, cells[4], left * 100);
    }

    [Theory, MemberData(nameof(Strengths))]
    public void A_squad_grows_as_the_page_says(string row)
    {
        var cells = Cells(row);
        for (var level = 1; level <= 3; level++)
        {
            var beaten = 0;
            while (beaten < Most && Wins(level, beaten + 1)) beaten++;
            Expect(row, cells[level + 1], beaten);
        }

        bool Wins(int level, int count) =>
            new Skirmish(units, Squad(cells[0]), level, int.Parse(cells[1]), Enumerable.Repeat(units.UnitEnemySwordsConfig, count)).Run().Left > 0;
    }

    [Theory, MemberData(nameof(Sieges))]
    public void A_building_holds_as_long_as_the_page_says(string row)
    {
        var cells = Cells(row);
        var attackers = Group(cells[1]).ToArray();
        var siege = attackers[0] switch
        {
            UnitEnemySwordsConfig it => it.siege,
            UnitEnemyCatapultConfig it => it.siege,
            UnitEnemyGolemsConfig it => it.siege,
            var other => throw new ArgumentException(other.Name),
        };
        var volleys = (int)MathF.Ceiling(float.Parse(cells[0]) / (siege.buildingDamage * attackers.Length));
        var round = MathF.Max(siege.buildingAttackDuration, siege.buildingAttackShotDelay) + siege.buildingAttackCooldown;
        Expect(row, cells[2], siege.buildingAttackShotDelay + (volleys - 1) * round);
    }

    UnitPlayerConfig Squad(string name) => assets.Load<UnitPlayerConfig>("units/" + name);

    /// <summary>"3 enemy-wolf".</summary>
    IEnumerable<UnitEnemyConfig> Group(string text) =>
        text.Split(' ') is [var count, var name] ? Enumerable.Repeat(assets.Load<UnitEnemyConfig>("units/" + name), int.Parse(count)) : throw new FormatException(text);

    static void Expect(string row, string range, float found)
    {
        if (range.Split(" to ") is not [var from, var to]) throw new FormatException($"expected a range like \"3 to 5\" in {row}");
        Assert.True(found >= float.Parse(from) - .5f && found <= float.Parse(to) + .5f, string.Create(CultureInfo.InvariantCulture, $"{row}: it is {found:0.#} now, not {range}"));
    }

    static string[] Cells(string row) => row.Trim('|').Split('|', StringSplitOptions.TrimEntries);

    static TheoryData<string> Rows(params string[] heads)
    {
        var lines = File.ReadLines(ContentFolder.PathOf("config/units/README.md"))
            .SkipWhile(line => !line.StartsWith($"| {string.Join(" | ", heads)} |", StringComparison.Ordinal)).Skip(2).TakeWhile(line => line.StartsWith('|'));
        return [.. lines];
    }
}
