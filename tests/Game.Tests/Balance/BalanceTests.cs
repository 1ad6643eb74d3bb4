/*
 * Runs a Skirmish for each row of two tables and checks the outcome against the ranges written
 * there. Rows are read from the page before a test object exists; the constructor then loads the
 * units, and each test turns names in the cells into configs.
 */
using Content;
using Engine;
using Game.Runtime.Configs.Units;
using static Game.Tests.Balance.BalancePage;

namespace Game.Tests.Balance;

/// <summary>Holds the units' files against what their page promises.</summary>
public class BalanceTests
{
    /// <summary>
    /// Ends the search for a squad that would win against any number.
    /// </summary>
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

    [Theory, MemberData(nameof(Fights))]
    public void A_fight_goes_as_the_page_says(string row)
    {
        var cells = Cells(row);
        // The cells are squad, level, enemies, seconds and the percentage of health left; no
        // upgrades are bought.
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
            // Counts up from one enemy and stops at the first defeat, so a win against a larger
            // group would not count.
            var beaten = 0;
            while (beaten < Most && Wins(level, beaten + 1)) beaten++;
            // Cell 0 is the squad and cell 1 its upgrades, so levels 1 to 3 stand in cells 2 to 4.
            Expect(row, cells[level + 1], beaten);
        }

        bool Wins(int level, int count) =>
            new Skirmish(units, Squad(cells[0]), level, int.Parse(cells[1]), Enumerable.Repeat(units.UnitEnemySwordsConfig, count)).Run().Left > 0;
    }

    UnitPlayerConfig Squad(string name) => assets.Load<UnitPlayerConfig>("units/" + name);

    /// <summary>"3 enemy-wolf".</summary>
    IEnumerable<UnitEnemyConfig> Group(string text) =>
        text.Split(' ') is [var count, var name] ? Enumerable.Repeat(assets.Load<UnitEnemyConfig>("units/" + name), int.Parse(count)) : throw new FormatException(text);
}
