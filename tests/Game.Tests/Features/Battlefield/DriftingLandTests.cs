/*
 * Watches land join an island in battles set up by Scenario. Both drawings put heights and
 * buildings left of the bar and chunk numbers right of it, so the upper right tile is a chunk of
 * its own that arrives later. One test follows the shore fields at that tile, the other how far
 * units lean out over the open edge.
 */
using System.Numerics;
using Content.Islands;
using Engine;
using Game.Runtime.Features.GameFeatures;
using static GameMatcher;

namespace Game.Tests.Features.Battlefield;

public class DriftingLandTests
{
    const int Coming = 2;

    [Fact]
    public void The_sea_foams_around_land_in_the_very_frame_in_which_it_joins_and_its_wake_dies_away()
    {
        using var battle = new Scenario();
        battle.Game.UntilMainScreen();
        LandGrowth.Mode = LandGrowthMode.Blocking;
        battle.Start("""
            0   0   0 | 1 1 2
            0M  0   . | 1 1 .
            """, "sword");
        var chunk = battle.All(IslandChunk).Single(static chunk => chunk.islandChunkNumber.value == Coming);
        var tile = battle.All(Tile).Single(static tile => tile.islandChunkNumber.value == Coming);

        battle.Until(() => chunk.isIslandChunkMoveState);
        // Runs after each frame from here on, so a gap of a single frame between the old shore and
        // the joined one fails the test.
        battle.Game.FrameEnded += () => Assert.Contains(Scene.Current.Live<Shore>(), HasLandThere);
        battle.Until(() => chunk.isIslandChunkConnectedState).Frames();
        // Two shores cover the place at first; five seconds later one of them has gone.
        Assert.Equal(2, Scene.Current.Live<Shore>().Count(HasLandThere));
        battle.Run(5);
        Assert.Single(Scene.Current.Live<Shore>(), HasLandThere);

        bool HasLandThere(Shore shore)
        {
            if (shore.Field is not { } field) return false;
            var place = tile.Position - shore.Transform.Position;
            // Maps the tile's place to a cell of the field: a quarter of the way across at a
            // resolution of 64 is column 16. Cells lie row by row with four values each, and a
            // negative first value counts as land.
            var at = (new Vector2(place.X, place.Z) - field.Min) / field.Size * field.Resolution;
            var isCovered = at.X >= 0 && at.Y >= 0 && at.X < field.Resolution && at.Y < field.Resolution;
            return isCovered && (float)field.Values[((int)at.Y * field.Resolution + (int)at.X) * 4] < 0;
        }
    }

    [Fact]
    public void A_throng_at_the_edge_does_not_lean_out_over_the_sea_before_the_land_has_come()
    {
        using var battle = new Scenario().Start("""
            0   0   0 | 1 1 2
            0M  0   . | 1 1 .
            """, "sword");
        var edge = battle.Tile(1, 1);
        battle.Squad("spears", edge, level: 3);
        var chunk = battle.All(IslandChunk).Single(static chunk => chunk.islandChunkNumber.value == Coming);
        battle.Until(() => chunk.isIslandChunkConnectingState);
        battle.Spawn("golem*3+sword*6", edge);
        var farthest = 0f;
        // Runs a frame, then measures, until no chunk is moving. If the body never ran, farthest
        // would stay 0 and miss the lower bound of 1; Max throws if nobody is left alive.
        while (battle.Frames().All(IslandChunkMoveState).Length > 0)
            farthest = MathF.Max(farthest, battle.All(Unit, UnitAlive, ActiveState).Max(unit => unit.FigurePosition.X - edge.Position.X));
        Assert.InRange(farthest, 1, 3);
    }
}
