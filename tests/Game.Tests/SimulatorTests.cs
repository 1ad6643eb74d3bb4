using Simulator;
using Simulator.Players;

namespace Game.Tests;

public sealed class SimulatorTests
{
    readonly Campaign campaign = new();

    [Fact]
    public void The_first_stage_forgives_a_player_who_only_watches()
    {
        var result = Battle.Simulate(campaign, new(1, Skill.Idle, Seed: 1));
        Assert.Null(result.Error);
        Assert.True(result.IsWon);
    }

    [Fact]
    public void A_battle_can_be_played_again_from_its_order()
    {
        var order = new BattleOrder(3, Skill.Casual, Seed: 4, FrameRate: 15);
        List<string> first = [], second = [];
        var result = Battle.Simulate(campaign, order, first.Add);
        Assert.Null(result.Error);
        Assert.Equal(result, Battle.Simulate(campaign, order, second.Add));
        Assert.Equal(first, second);
    }

    [Theory]
    [Trait("Category", "Slow")]
    [InlineData(17, Skill.Keen)]
    [InlineData(18, Skill.Keen)]
    [InlineData(29, Skill.Casual)]
    [InlineData(33, Skill.Casual)]
    public void Nobody_stands_idle_in_a_whole_battle(int stage, Skill skill)
    {
        var result = Battle.Simulate(campaign, new(stage, skill, Seed: 1));
        Assert.Null(result.Error ?? result.Idle);
    }

    [Fact]
    public void The_keen_player_fetches_a_catapult_that_would_never_come_to_it()
    {
        using var battle = new Scenario(Profiles.With()).Start("proving", "catapult");
        battle.Squad("swords");
        battle.Game.FrameTime = 1f / Battle.FrameRate;
        Assert.True(Battle.Fight(battle.Game, Skill.Keen, seed: 1).IsWon);
    }

    [Fact]
    public void A_battle_in_which_nothing_happens_is_told_as_stuck()
    {
        using var battle = new Scenario().Start();
        battle.Game.FrameTime = .1f;
        Assert.StartsWith("Stuck", Assert.Throws<PlaytestException>(() => Battle.Fight(battle.Game, Skill.Idle, seed: 1)).Message);
    }
}
