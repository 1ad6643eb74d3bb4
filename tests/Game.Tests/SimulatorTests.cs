/*
 * Plays battles with simulated players to check both the simulator and the balance of the stages.
 * Battle.Simulate takes a campaign and an order and plays a stage to its end, while Battle.Fight
 * plays on in a battle that a Scenario has already set up. Where neither fits, a test starts a
 * game itself and gives turns to its own player, Spender, until the battle state is left. Results
 * carry an error or an idle report, both null when there is nothing to tell.
 */
using Simulator;
using Simulator.Players;
using static Game.Runtime.Core.GlobalConstants.IslandStageDifficulty;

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
        // Checked first, because two runs that failed alike would also be equal.
        Assert.Null(result.Error);
        // The results must match, and so must the lines that each run passed to its callback along
        // the way.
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
        // An error comes before the idle report, so a battle that broke off cannot pass as one
        // without idlers.
        Assert.Null(result.Error ?? result.Idle);
    }

    [Theory]
    [Trait("Category", "Slow")]
    [InlineData("2-2-3")]
    [InlineData("2-3-1")]
    [InlineData("3-3-3")]
    public void Whoever_spends_mana_but_never_moves_a_squad_misses_stars(string label)
    {
        var stage = campaign.Stages.Single(stage => stage.Label == label);
        using var game = Battle.Start(campaign, new(stage.Number, Skill.Casual, Seed: 1));
        var player = new Spender(game);
        while (game.IsIn(AppStateMatcher.AppStateGame)) player.TakeTurn();
        var stars = game.Contexts.game.AllOf(GameMatcher.GameState).First!.gameStateStars.value;
        // Losing is allowed, and so is winning with fewer stars; a victory with three stars is the
        // one outcome ruled out.
        Assert.False(game.IsIn(AppStateMatcher.AppStateVictory) && stars == 3);
    }

    /// <summary>A full bar calls nobody else, and a perk for a kind that is not in it would do nothing.</summary>
    [Fact]
    public void Whoever_begins_with_a_full_bar_has_every_kind_that_a_perk_can_strengthen()
    {
        Assert.All(campaign.Stages, static stage =>
        {
            var squads = stage.Config.SquadsAt(Normal).Select(static squad => squad.squadType);
            var more = stage.Config.ModifiersAt(Normal).Select(static data => data.modifier.definition.id).Where(static id => id.Contains("InitSquad"));
            string[] first = [.. squads, .. more];
            // Squads present at the start and those added by modifiers count together. With fewer
            // than 4 there is still room to call a missing kind, so the stage is passed over.
            if (first.Length < 4) return;
            Assert.All(Campaign.Kinds, kind => Assert.Contains(first, id => id.EndsWith(kind, StringComparison.OrdinalIgnoreCase)));
        });
    }

    [Fact]
    public void The_keen_player_fetches_a_catapult_that_would_never_come_to_it()
    {
        // The squad is never sent out by the test itself; winning depends on the moves of the keen
        // player.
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
        // With nobody to fight, the battle cannot end by itself, so Fight has to give up with an
        // exception.
        Assert.StartsWith("Stuck", Assert.Throws<PlaytestException>(() => Battle.Fight(battle.Game, Skill.Idle, seed: 1)).Message);
    }

    /// <summary>Calls and promotes squads, and leaves them where they stand.</summary>
    sealed class Spender(HeadlessGame game) : Player(game, seed: 1)
    {
        protected override void Play()
        {
            // One action a turn, tried in a fixed order: promote, hire the last kind, raise the
            // monastery. When none is possible, the game runs on for a while so that the battle
            // can proceed.
            if (Squads.Find(CanPromote) is { } squad) Promote(squad);
            else if (HireSlot is { isAvailableState: true }) Hire(Kinds[^1]);
            else if (MonasteryButton is { isActiveState: true }) RaiseMonastery();
            else Game.Run(1);
        }
    }
}
