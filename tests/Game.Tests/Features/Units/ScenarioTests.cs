/*
 * Places four squads on tiles of their own, spawns two swords and a bow next to them, and passes
 * once no enemy is left.
 */
namespace Game.Tests.Features.Units;

public class ScenarioTests
{
    [Fact]
    public void Four_squads_can_be_placed_and_meet_enemies()
    {
        using var battle = new Scenario().Start();
        foreach (var (i, kind) in new[] { "swords", "bows", "spears", "mages" }.Index())
        {
            var hero = battle.Squad(kind, battle.Tile(2, i + 1), level: 1 + i % 3);
            Assert.Equal(battle.Tile(2, i + 1).id.value, hero.currentTileId.value);
        }
        Assert.Equal(3, battle.Spawn("sword*2+bow", battle.Tile(3, 1)).Length);
        battle.Until(() => battle.Enemies.Length == 0);
    }
}
