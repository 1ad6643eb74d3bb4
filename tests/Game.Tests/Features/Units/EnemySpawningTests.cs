/*
 * Spawns enemies in a scenario and checks how a group is split over its chunk, how it rides in and
 * sets off, and how a summoned enemy rises. The test framework builds a new instance for each
 * case, so each has its own scenario, started in the test and disposed after it.
 */
using System.Numerics;
using Game.Runtime.Core;
using Game.Runtime.Features.GameFeatures;

namespace Game.Tests.Features.Units;

public sealed class EnemySpawningTests : IDisposable
{
    readonly Scenario battle = new();

    public void Dispose() => battle.Dispose();

    /// <summary>The chunk has four tiles.</summary>
    [Theory]
    [InlineData(3, new[] { 3 })]
    [InlineData(4, new[] { 1, 1, 1, 1 })]
    [InlineData(10, new[] { 2, 2, 2, 4 })]
    public void A_group_is_shared_among_the_tiles_of_its_chunk(int count, int[] shares)
    {
        battle.Start("proving", $"sword*{count}").Until(() => battle.Enemies.Length > 0);
        // The shares are sorted, so it does not matter which tile takes the remainder: 10 over
        // four tiles is 2 each and 2 left over, hence 2, 2, 2, 4. Tiles without enemies do not
        // appear, which is why 3 gives one entry.
        Assert.Equal(shares, battle.Enemies.CountBy(static enemy => enemy.currentTileId.value).Select(static tile => tile.Value).Order());
    }

    [Fact]
    public void Enemies_ride_their_chunk_and_set_off_one_after_another_when_it_joins()
    {
        battle.Start("proving", "sword*6").Until(() => battle.Enemies.Length > 0);
        var riders = battle.Enemies;
        var start = riders[0].Position;
        // As a hit does.
        riders[0].transform.value.Position += Vector3.UnitY * .4f;
        // The first half second goes unchecked, which leaves the lifted rider time to return to
        // its offset.
        battle.Run(.5f).Until(() =>
        {
            if (riders[0].isActiveState) return true;
            Assert.All(riders, static rider => Assert.InRange(Vector3.Distance(rider.tilePositionOffset.value, rider.transform.value.LocalPosition), 0, 1e-3f));
            return false;
        });
        Assert.True(Vector3.Distance(start, riders[0].Position) > 3);

        // Collects the frames in which some enemy starts to move. If all six set off together,
        // there would be one entry.
        var frames = new HashSet<int>();
        for (var frame = 0; frame < 40; frame++)
            if (battle.Frames().Enemies.Any(static enemy => enemy.isUnitMoveStateEvent)) frames.Add(frame);
        Assert.All(riders, static rider => Assert.True(rider.isUnitMoveState));
        Assert.True(frames.Count > 3);

        // The pause at arrival ends once; a stop that is set later holds.
        riders[0].isMovementStop = true;
        Assert.True(battle.Run(.2f).Enemies[0].isUnitStayState);
    }

    [Fact]
    public void A_summoned_enemy_grows_out_of_the_ground_in_Game_time_and_only_then_takes_part()
    {
        var request = battle.Start().Contexts.game.CreateEntity();
        var place = battle.Tile(4, 4).Position + Vector3.UnitX;
        request.AddRequestSpawnUnitEnemyOne("id_unit_enemy_sword", 1, place);
        request.isComingFromUnderGround = true;
        var enemy = battle.Frames(16).Enemies[0];
        Time.SetPause(true, TimeType.Game);
        battle.Run(1);
        // Had the paused second counted, the enemy would have grown past half its height.
        Assert.Equal(.5f, enemy.transform.value.LocalScale.Y, .01f);
        Assert.False(enemy.isActiveState);

        Time.SetPause(false, TimeType.Game);
        battle.Until(() => enemy.isJustSpawnedEvent, .4f);
        Assert.Equal((Vector3.One, place, true), (enemy.transform.value.LocalScale, enemy.Position, enemy.isActiveState));
        battle.Until(() => enemy.isUnitMoveState, 1);
    }
}
