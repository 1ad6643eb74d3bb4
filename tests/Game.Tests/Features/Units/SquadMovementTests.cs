/*
 * Sends squads about and checks the walk itself: ladders, speed, pauses, changed orders, falls and
 * the choice of a target tile. A test starts a map in its own scenario, gives orders or creates
 * request entities, advances frames and reads positions and flags. What must hold during the whole
 * walk is sampled by a handler at the end of each frame. The speed test instead builds a bare unit
 * and executes the one system directly.
 */
using System.Numerics;
using Game.Runtime.Core;
using Game.Runtime.Features.GameFeatures;
using static GameMatcher;

namespace Game.Tests.Features.Units;

public sealed class SquadMovementTests : IDisposable
{
    readonly Scenario battle = new();

    public void Dispose() => battle.Dispose();

    [Theory]
    [InlineData(1 / 60f)]
    [InlineData(.1f)]
    public void A_squad_climbs_two_ladders_in_single_file_and_closes_ranks(float frameTime)
    {
        // The map is started before the arguments are evaluated, so Tile already finds the new
        // tiles; the other chained starts rely on this too.
        var hero = battle.Start("proving").Squad("swords", battle.Tile(3, 1));
        var (goal, regulars) = (battle.Tile(1, 5), battle.RegularsOf(hero));
        var (slowest, longestFile) = (float.MaxValue, 0f);
        Vector3[] ladders = [(battle.Tile(1, 1).Position + battle.Tile(1, 2).Position) / 2, (battle.Tile(2, 3).Position + battle.Tile(2, 4).Position) / 2];
        battle.Game.FrameTime = frameTime;
        // Attached before the order is given, so the first step is checked as well.
        battle.Game.FrameEnded += () =>
        {
            foreach (var place in regulars.Append(hero).Select(static unit => unit.Position))
                Assert.True(GameFeaturesTool.IsOnAnyTile(place, .01f) || IsAtLadder(place), $"{place} is neither on the ground nor on a ladder");
            slowest = MathF.Min(slowest, hero.unitMaxSpeed.value);
            // The height between the highest and the lowest regular. More than 5 at some moment
            // means that the squad was strung out along a ladder.
            longestFile = MathF.Max(longestFile, regulars.Max(static unit => unit.Position.Y) - regulars.Min(static unit => unit.Position.Y));
        };
        battle.Order(hero, goal);
        Assert.False(hero.isIdle);

        battle.Until(() => hero.isReachedTileEvent, 14).Run(5);
        Assert.True(hero.isIdle);
        // The lowest speed limit of the whole walk must be the climbing speed, the flat speed
        // times the upward modifier.
        Assert.Equal(hero.flatMovementSpeed.value * hero.unitUpMovementSpeedModifier.value, slowest, .01f);
        Assert.True(longestFile > 5);
        // Ranks are closed when each regular is back at its own offset from the goal tile, not
        // merely somewhere on it.
        Assert.All(regulars, regular => Assert.InRange(Vector3.Distance(goal.Position + regular.positionInSquad.value, regular.Position), 0, .31f));

        // The ladder takes on the height of the tested place, so only the horizontal distance
        // counts and any height passes.
        bool IsAtLadder(Vector3 position) => ladders.Any(ladder => Vector3.Distance(ladder with { Y = position.Y }, position) < 1.8f);
    }

    [Theory]
    [InlineData(1 / 60f)]
    [InlineData(1 / 720f)]
    public void A_ladder_takes_the_same_time_however_short_the_frames(float frameTime)
    {
        var hero = battle.Start(Combat.Arena.Terraces).Squad("swords", battle.Tile(3, 0));
        var (foot, head) = (battle.Tile(1, 0).Position.Y, battle.Tile(1, 2).Position.Y);
        float climbing = 0;
        battle.Game.FrameTime = frameTime;
        battle.Game.FrameEnded += () =>
        {
            // Only time strictly between the two levels counts, which leaves out the walk to the
            // ladder and away from it.
            if (hero.Position.Y <= foot || hero.Position.Y >= head) return;
            climbing += frameTime;
        };
        battle.Order(hero, battle.Tile(1, 2)).Until(() => hero.isIdle);
        // The expected time is height divided by climbing speed. The tolerance of 0.15 s is 9
        // frames at 1/60 s but 108 at 1/720 s, so a small loss in every frame would show in the
        // second case.
        Assert.Equal((head - foot) / (hero.flatMovementSpeed.value * hero.unitUpMovementSpeedModifier.value), climbing, .15f);
    }

    [Fact]
    public void A_squad_promoted_on_a_ladder_climbs_on()
    {
        var hero = battle.Start(Combat.Arena.Terraces).Squad("swords", battle.Tile(1, 0));
        var foot = hero.Position.Y;
        battle.Order(hero, battle.Tile(1, 2)).Until(() => hero.Position.Y > foot + 1);
        Combat.Arena.Promote(battle, hero);
        for (var frame = 0; frame < 30; frame++)
        {
            var height = hero.Position.Y;
            battle.Frames();
            // Compares with the frame before, not with the foot, so a single frame of standing
            // still fails, as does a drop back down.
            Assert.True(hero.Position.Y > height, $"{hero.Position.Y - foot} above the foot in frame {frame}, {height - foot} before");
        }
    }

    [Fact]
    public void A_pause_freezes_everybody_in_mid_step_and_a_new_order_turns_them_round()
    {
        var hero = battle.Start().Squad("bows", battle.Tile(1, 3));
        battle.Order(hero, battle.Tile(6, 3)).Run(2);
        Time.SetPause(true, TimeType.Game);
        // The poses are first read three frames into the pause and again a second later. They hold
        // both place and animation time, so neither may move on.
        var before = Poses(battle.Frames(3));
        Assert.Equal(before, Poses(battle.Run(1)));

        Time.SetPause(false, TimeType.Game);
        battle.Order(hero, battle.Tile(1, 1)).Until(() => hero.isIdle, 6).Run(2);
        Assert.All(battle.All(Unit), unit => Assert.Equal(battle.Tile(1, 1).id.value, unit.currentTileId.value));

        static (Vector3, float)[] Poses(Scenario battle) =>
            [.. battle.All(Unit).Select(static unit => (unit.skeletonAnimation.value.Transform.Position, unit.skeletonAnimation.value.Playing.Time))];
    }

    [Fact]
    public void A_squad_follows_an_order_to_the_tile_onto_which_a_fight_has_led_its_hero()
    {
        var hero = battle.Start().Squad("swords", battle.Tile(2, 3));
        var goal = battle.Tile(3, 3);
        // Moves the hero without an order. The order below then names the tile on which it already
        // stands, and the rest of the squad must still come.
        hero.aiSimpleNavigator.value.Teleport(goal.Position);
        battle.Until(() => hero.currentTileId.value == goal.id.value).Order(hero, goal).Run(3);
        Assert.All(battle.All(Unit), unit => Assert.Equal(goal.id.value, unit.currentTileId.value));
    }

    [Fact]
    public void The_nearest_free_tile_is_neither_held_nor_built_on_and_a_search_ends_with_its_hero()
    {
        battle.Start("0M 0 0 0\n");
        var first = battle.Squad("mages", battle.Tile(2, 0));
        var second = battle.Squad("mages", battle.Tile(1, 0));
        battle.Contexts.game.CreateEntity().AddRequestSetNearestFreeTargetTileIdToHero(second.id.value, battle.Tile(1, 0).id.value, false);
        battle.Frames(2);
        // Seen from tile 1, tile 2 is held by the first hero and tile 0 carries the building, so
        // tile 3 is left although it is further away.
        Assert.Equal(battle.Tile(3, 0).id.value, second.targetTileId.value);
        Assert.Equal((first.id.value, second.id.value), (battle.Tile(2, 0).unitHeroId.value, battle.Tile(3, 0).unitHeroId.value));

        // No hero has this id. Both requests must be gone after one frame instead of waiting for a
        // hero that does not come.
        battle.Contexts.game.CreateEntity().AddRequestSetNearestFreeTargetTileIdToHero(12345, battle.Tile(1, 0).id.value, true);
        battle.Contexts.game.CreateEntity().AddRequestSendHeroProtectMonastery(12345);
        battle.Frames();
        Assert.Empty(battle.All(GameMatcher.RequestSetNearestFreeTargetTileIdToHero).Concat(battle.All(RequestSendHeroProtectMonastery)));
    }

    [Theory]
    [InlineData("swords", true)]
    [InlineData("bows", false)]
    public void A_new_melee_squad_goes_for_the_enemy_at_the_monastery(string kind, bool protects)
    {
        var enemy = battle.Start("0 0 0 0\n0 0M 0 0\n0 0@ 0 0\n").Spawn("golem", battle.Tile(3, 2))[0];
        battle.Until(() => enemy.isEnemySiegeState);
        var besieged = enemy.currentTileId.value;
        Assert.NotEqual(battle.Tile(1, 0).id.value, besieged);

        battle.Contexts.game.CreateEntity().AddRequestSpawnUnitPlayerHero($"id_unit_player_{kind}", 0);
        // The comparison works in both directions: swords must head for the enemy's tile, and bows
        // must not.
        Assert.Equal(protects, battle.Run(1).Heroes[0].targetTileId.value == besieged);
    }

    [Fact]
    public void A_new_squad_that_the_player_has_placed_stays_when_an_enemy_settles_at_the_monastery_later()
    {
        var hero = battle.Start("0 0 0 0\n0 0M 0 0\n0 0@ 0 0\n").Squad("swords");
        // This is asked while no enemy is at the monastery. The player's order comes later and has
        // to win when the golem settles there.
        battle.Contexts.game.CreateEntity().AddRequestSendHeroProtectMonastery(hero.id.value);
        battle.Contexts.game.CreateEntity().AddRequestSelectHero(hero.id.value);
        battle.Frames(2).Order(hero, battle.Tile(3, 0)).Until(() => hero.isIdle);

        var enemy = battle.Spawn("golem", battle.Tile(0, 2))[0];
        battle.Until(() => enemy.isEnemySiegeState).Run(1);
        Assert.Equal(battle.Tile(3, 0).id.value, hero.targetTileId.value);
    }

    [Fact]
    public void Who_falls_off_the_island_is_rescued_or_dies()
    {
        var hero = battle.Start().Squad("mages", battle.Tile(5, 1));
        var (regular, enemy) = (battle.RegularsOf(hero)[0], battle.Spawn("sword", battle.Tile(6, 6))[0]);
        // Hero, regular and enemy are all put at the same place far below the island, so the
        // different outcomes come from what they are.
        foreach (var unit in new[] { hero, regular, enemy }) unit.transform.value.Position = new(100, -110, 0);
        battle.Frames(2);
        Assert.True(enemy.isUnitDead);
        // The hero must be back on a tile next to a building, with the regular close beside it;
        // being alive somewhere is not enough.
        Assert.True(GameFeaturesTool.TryGetNearestTile(hero.Position, out var tile) && tile.hasTileNearBuilding);
        Assert.InRange(Vector3.Distance(hero.Position, regular.Position), 0, .3f);
    }

    [Theory]
    [InlineData(0, "", 10)]
    [InlineData(.01f, "", 10)]
    [InlineData(.02f, "", 6)]
    [InlineData(-.02f, "", 8)]
    [InlineData(.02f, "CatchUpWithHero", 9)]
    [InlineData(0, "EnemySiegeState", 3)]
    [InlineData(0, "EnemySiegeState EnemyReadyToAttackBuilding", 0)]
    [InlineData(0, "CrowdMovementPriority PlayAttackAnimation", 7)]
    [InlineData(0, "PlayAttackAnimation", 0)]
    [InlineData(0, "StrikeInProgress UnitSwordsman", 10)]
    [InlineData(0, "StrikeInProgress UnitPikeman", 0)]
    [InlineData(0, "UnitUnderStun CrowdMovementPriority", 0)]
    public void Speed_follows_slope_and_state(float rise, string components, float speed)
    {
        // Together with the modifiers below this gives the expected speeds from a flat 10: uphill
        // 10 * 0.6 = 6, downhill 10 * 0.8 = 8, uphill while catching up 6 * 1.5 = 9, in a siege 10
        // * 0.3 = 3. A rise of 0.01 still counts as level.
        Runtime.Configs.RootConfig.Instance.unitsBundleConfig.EnemySiegeMoveSpeedModificator = .3f;
        var game = battle.Frames().Contexts.game;
        var unit = game.CreateEntity();
        unit.isUnit = unit.isUnitAlive = true;
        unit.AddTransform(Engine.Scene.Current.Create("unit").Transform);
        unit.AddMove(new(0, rise, 0));
        unit.AddFlatMovementSpeed(10);
        unit.AddUnitUpMovementSpeedModifier(.6f);
        unit.AddUnitDownMovementSpeedModifier(.8f);
        unit.AddCatchUpWithHeroSpeedModifier(1.5f);
        unit.AddEnemySiegePosition(Vector3.UnitX);
        // Turns the names in the test data into components through the context's own tables. An
        // unknown name gives index -1, and the lookup of its type throws, so a misspelt state
        // cannot pass as no state.
        foreach (var index in components.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(name => Array.IndexOf(game.info.componentNames, name)))
            unit.AddComponent(index, (Ecs.IComponent)Activator.CreateInstance(game.info.componentTypes[index])!);

        // Executed directly, with no frame in between, so no other system can change the unit
        // before its speed is read.
        new Runtime.Features.GameFeatures.NavigationFeature.CalculateMovementSpeedSystem(battle.Contexts).Execute();
        Assert.Equal(speed, unit.unitMaxSpeed.value, 1e-4f);
    }

    [Fact]
    public void Figures_that_are_sent_to_one_spot_stand_apart_and_on_the_land()
    {
        var hero = battle.Start().Squad("mages", battle.Tile(6, 0));
        var corner = hero.Position + new Vector3(2, 0, -2);
        var regulars = battle.RegularsOf(hero);
        foreach (var regular in battle.Run(1).RegularsOf(hero)) regular.ReplaceRequestAiSetDestination(corner);
        battle.Run(3);
        // These are the places where the figures are drawn, which differ from the units' own
        // positions: the units may all gather at the corner, while their figures must keep apart.
        var figures = regulars.Select(static regular => regular.skeletonAnimation.value.Transform.Position).ToArray();
        foreach (var (i, figure) in figures.Index())
        {
            Assert.InRange(Vector3.Distance(regulars[i].Position, corner), 0, .31f);
            // Each figure is compared with the next one in the list, and the last with the first.
            Assert.InRange(Vector3.Distance(figure, figures[(i + 1) % figures.Length]), 1, 3.5f);
            Assert.True(GameFeaturesTool.IsOnAnyTile(figure, .01f));
        }
    }
}
