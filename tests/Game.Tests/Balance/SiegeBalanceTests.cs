using Engine;
using Game.Runtime.Configs.Units;
using static Game.Tests.Balance.BalancePage;

namespace Game.Tests.Balance;

/// <summary>Lets the real enemies besiege the real buildings, and holds the time against the units' page.</summary>
[Trait("Category", "Slow")]
public class SiegeBalanceTests
{
    /// <summary>Enemies start two tiles from one of the buildings, and take the nearer one.</summary>
    const string Island = """
        0  0  0  0  0  0  0  0  0
        0  0M 0  0  0  0  0  0S 0
        0  0  0  0  0  0  0  0  0
        0  0  0  0  0  0  0  0  0
        """;

    public static TheoryData<string> Sieges => Rows("Health", "Attacked by");

    [Theory, MemberData(nameof(Sieges))]
    public void A_building_holds_as_long_as_the_page_says(string row)
    {
        var cells = Cells(row);
        var group = cells[1].Split(' ');
        using var battle = new Scenario().Start(Island);
        battle.Game.FrameTime = 1 / 30f;
        var building = Assert.Single(battle.All(GameMatcher.Building), building => building.buildingHealthMaximum.value == float.Parse(cells[0]));
        var kind = Assets.Current.Load<UnitEnemyConfig>($"units/{group[1]}").metaId;
        battle.Spawn($"{kind}*{group[0]}", battle.Tile(building.isBuildingMonastery ? 1 : 7, 0));

        battle.Until(() => building.hasBuildingHealthPercent);
        var firstHit = Clock.Now;
        battle.Until(() => building.isBuildingDesecratedState, 300);
        Expect(row, cells[2], (float)(Clock.Now - firstHit));
    }
}
