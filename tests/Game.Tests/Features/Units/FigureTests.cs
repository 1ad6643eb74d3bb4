/*
 * Plays climbs and fights and measures how the figures stand towards each other and the ground.
 * The ladder and stage tests attach a FigureWatch before the movement they judge and afterwards
 * assert the longest unbroken run of each fault. The melee test samples distances itself, frame by
 * frame.
 */
using System.Numerics;
using Game.Runtime.Features.GameFeatures;
using Game.Tests.Features.Combat;
using Simulator;
using Simulator.Players;

namespace Game.Tests.Features.Units;

public sealed class FigureTests
{
    [Theory]
    [InlineData(1 / 20f)]
    [InlineData(1 / 60f)]
    public void Two_squads_and_a_wave_all_get_up_one_ladder_and_nobody_climbs_inside_another(float frameTime)
    {
        using var battle = new Scenario().Start(Arena.Terraces);
        GameEntity[] heroes = [battle.Squad("swords", battle.Tile(0, 0)), battle.Squad("spears", battle.Tile(2, 0))];
        // The squads form up for two seconds first; the tested frame time and the watch apply only
        // from here on.
        battle.Run(2).Game.FrameTime = frameTime;
        var watch = new FigureWatch(battle.Game);
        var top = battle.Tile(4, 3).Position.Y;

        battle.Order(heroes[0], battle.Tile(4, 3)).Order(heroes[1], battle.Tile(4, 2)).Until(AreAllUp, 20).Run(4);
        battle.Spawn("sword*16", battle.Tile(3, 0));
        // The wave has to be spawned before this wait, because with the squads alone the condition
        // would already hold.
        battle.Until(AreAllUp, 30);
        watch.AssertNeverLongerThan(.8f, FigureFault.StandsInAnother);
        watch.AssertNeverLongerThan(.1f, FigureFault.LeavesTheGround);

        bool AreAllUp() => battle.All(GameMatcher.Unit, GameMatcher.UnitAlive).All(unit => unit.Position.Y >= top);
    }

    [Fact]
    public void A_large_melee_spreads_out_and_its_blows_still_reach()
    {
        using var battle = new Scenario().Start();
        var hero = battle.Squad("swords", battle.Tile(3, 3), level: 3);
        battle.Spawn("sword*14", battle.Tile(5, 3));
        List<float> gaps = [], blows = [];
        for (var frame = 0; frame < 600 && hero.isUnitAlive; frame++)
        {
            var fighters = battle.Frames().All(GameMatcher.UnitAlive, GameMatcher.UnitInMeleeFight);
            // Takes each fighter's distance to its nearest neighbour. Frames with ten fighters or
            // fewer are left out, so a thin start or end of the fight does not stretch the
            // average.
            if (fighters.Length > 10) gaps.AddRange(fighters.Select(unit => fighters.Where(other => other != unit).Min(other => Apart(unit, other))));
            foreach (var hit in battle.All(GameMatcher.RequestHit).Select(request => request.requestHit))
                if (fighters.Where(unit => unit.id.value == hit.sourceId || unit.id.value == hit.targetId).ToArray() is [var one, var other])
                    blows.Add(Apart(one, other));
        }
        Assert.InRange(gaps.Average(), 2, 4);
        Assert.InRange(blows.Average(), 2.5f, 4.5f);

        static float Apart(GameEntity one, GameEntity other) => Vector3.Distance(one.FigurePosition, other.FigurePosition);
    }

    [Theory, Trait("Category", "Slow")]
    [InlineData("1-2-2")]
    [InlineData("2-3-2")]
    [InlineData("3-2-2")]
    [InlineData("4-3-2")]
    public void Nobody_slides_hovers_or_stays_inside_another_in_a_whole_stage(string label)
    {
        var campaign = new Campaign();
        // Single throws unless exactly one stage has the label, so a renamed stage cannot go
        // unnoticed.
        var stage = campaign.Stages.Single(stage => stage.Label == label);
        using var game = Battle.Start(campaign, new(stage.Number, Skill.Casual, Seed: 1, FrameRate: 60), isWatched: false);
        var watch = new FigureWatch(game);
        Battle.Fight(game, Skill.Casual, seed: 1);

        watch.AssertNeverLongerThan(2, FigureFault.StandsInAnother);
        watch.AssertNeverLongerThan(.7f, FigureFault.Slides);
        watch.AssertNeverLongerThan(1, FigureFault.RunsOnTheSpot);
        watch.AssertNeverLongerThan(.3f, FigureFault.LeavesTheGround);
        watch.AssertNeverLongerThan(.2f, FigureFault.StrikesUnseen);
    }
}
