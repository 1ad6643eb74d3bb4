using Engine;
using Game.Runtime.Configs.Units;
using Game.Runtime.Features.GameFeatures;
using Game.Tests.Features.Combat;
using static Game.Tests.Balance.BalancePage;

namespace Game.Tests.Balance;

/// <summary>Lets real squads fight real enemies, and holds the outcome against the units' page. Of several fights the middle one counts.</summary>
[Trait("Category", "Slow")]
public class FightBalanceTests
{
    /// <summary>The squad stands in front of the monastery, so the enemies come to it.</summary>
    const string Island = """
        0  0  0M 0  0
        0  0  0  0  0
        0  0  0  0  0
        0  0  0  0  0
        0  0  0  0  0
        0  0  0  0  0
        """;

    const float Patience = 120;

    static readonly int[] Seeds = [.. Enumerable.Range(1, 15)];

    public static TheoryData<string> Fights => Rows("Squad", "Level");
    public static TheoryData<string> Strengths => Rows("Squad", "Upgrades");

    [Theory, MemberData(nameof(Fights))]
    public void A_fight_goes_as_the_page_says(string row)
    {
        var cells = Cells(row);
        var group = cells[2].Split(' ');
        var outcomes = Seeds.Select(seed => Fight(cells[0], int.Parse(cells[1]), 0, group[1], int.Parse(group[0]), seed)).ToArray();
        Expect(row, cells[3], Median(outcomes.Select(outcome => outcome.Seconds)));
        Expect(row, cells[4], Median(outcomes.Select(outcome => outcome.Left)) * 100);
    }

    [Theory, MemberData(nameof(Strengths))]
    public void A_squad_grows_as_the_page_says(string row)
    {
        var cells = Cells(row);
        for (var level = 1; level <= 3; level++)
        {
            var range = cells[level + 1].Split([" to ", " or more"], StringSplitOptions.RemoveEmptyEntries).Select(int.Parse).ToArray();
            Assert.True(Beats(range[0]), $"{row}: at level {level} it no longer beats {range[0]}");
            if (range.Length > 1) Assert.False(Beats(range[1] + 1), $"{row}: at level {level} it now beats {range[1] + 1}");

            bool Beats(int count) => Wins(count, 1) is var first && first == Wins(count, 2) ? first : Wins(count, 3);

            bool Wins(int count, int seed) => Fight(cells[0], level, int.Parse(cells[1]), "enemy-swordsman", count, seed).Left > 0;
        }
    }

    /// <summary>What remains of the difference is the frame or two that any order takes to reach a unit's legs.</summary>
    [Theory]
    [InlineData("swords", "enemy-swordsman", 6)]
    [InlineData("swords", "enemy-wolf", 4)]
    [InlineData("spears", "enemy-swordsman", 6)]
    [InlineData("bows", "enemy-swordsman", 5)]
    [InlineData("mages", "enemy-swordsman", 5)]
    public void A_fight_goes_alike_at_any_frame_rate(string squad, string enemy, int count)
    {
        var usual = Average(60);
        foreach (var (seconds, left) in new[] { Average(20), Average(144) })
        {
            Assert.Equal(usual.Seconds, seconds, usual.Seconds * .1f);
            Assert.Equal(usual.Left, left, .08f);
        }

        (float Seconds, float Left) Average(int frameRate)
        {
            var outcomes = Enumerable.Range(1, 16).Select(seed => Fight(squad, 1, 0, enemy, count, seed, frameRate)).ToArray();
            return (outcomes.Average(outcome => outcome.Seconds), outcomes.Average(outcome => outcome.Left));
        }
    }

    /// <returns>How long it lasted, and the share of its health that the squad has left.</returns>
    static (float Seconds, float Left) Fight(string squad, int level, int upgrades, string enemy, int count, int seed, int frameRate = 60)
    {
        using var battle = new Scenario(Arena.WithUpgrades(squad, upgrades), seed, isWatched: false).Start(Island);
        var hero = battle.Squad(squad, battle.Tile(2, 4), level);
        // The fight is to end with one of its sides, not with the monastery.
        var monastery = battle.All(GameMatcher.BuildingMonastery).Single();
        monastery.buildingHealthCurrent.value = monastery.buildingHealthMaximum.value = 1e6f;

        battle.Game.FrameTime = 1f / frameRate;
        var enemies = battle.Contexts.game.LivingEnemies;
        battle.Spawn($"{Assets.Current.Load<UnitEnemyConfig>($"units/{enemy}").metaId}*{count}", battle.Tile(2, 0));
        var start = Clock.Now;
        while (hero.isUnitAlive && !enemies.IsEmpty)
        {
            Assert.True(Clock.Now - start < Patience, $"{squad} against {count} {enemy} never ends with seed {seed}");
            if (enemies.FindNearest(hero.Position) is { isEnemyArcherRangeAttackState: true } archer && hero is { isUnitRange: false, isIdle: true })
                Charge(battle, hero, archer);
            battle.Run(.25f);
        }
        return ((float)(Clock.Now - start), hero.unitHealth.value / hero.unitHealthMaximum.value);
    }

    /// <summary>Archers stay out of reach, so a player sends the squad at them.</summary>
    static void Charge(Scenario battle, GameEntity hero, GameEntity archer)
    {
        if (hero.enemiesCountInCombat.value == 0 && GameFeaturesTool.TryGetTileById(archer.currentTileId.value, out var tile)) battle.Order(hero, tile);
    }

    static float Median(IEnumerable<float> values)
    {
        var sorted = values.Order().ToArray();
        return sorted[sorted.Length / 2];
    }
}
