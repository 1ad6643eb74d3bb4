/*
 * Checks the camera in windows of several widths: that land is not hidden by the interface, that
 * the view settles, jumps or glides where it should, and that taps land on what is seen. The tests
 * run a headless game or battle, set the static Screen.Width and project world positions to the
 * screen, whose origin is the lower left corner. AddHidden does this for the tiles of an island
 * and collects those that are covered or outside. As the width is shared, Dispose puts the narrow
 * one back after each test.
 */
using System.Numerics;
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Features.GameFeatures;
using static GameMatcher;

namespace Game.Tests.Features.Battlefield;

/// <summary>In a wide window the island and the land on its way to it stand free between the bars, whatever their shape and the window's.</summary>
public sealed class IslandFramingTests : IDisposable
{
    /// <summary>
    /// Height kept free at the top: a tile higher than Screen.Height - 56 counts as hidden.
    /// </summary>
    const float TopBar = 56;

    /// <summary>The squads' cards in the lower left corner, and the boosters at the right edge.</summary>
    static readonly Vector2 Cards = new(320, 120), Boosters = new(64, 300);

    /// <summary>
    /// AddHidden divides the full turn by their number, so six widths mean steps of 60 degrees.
    /// </summary>
    static readonly float[] Widths = [600, 700, 900, 1125, 1500, 2000];

    public void Dispose() => Screen.Width = Screen.NarrowWidth;

    [Fact]
    public void All_land_of_the_campaign_stands_between_the_bars()
    {
        // Faults are gathered over the whole campaign and asserted at the end, so one run names
        // them all instead of stopping at the first.
        List<string> hidden = [];
        using var game = HeadlessGame.AtMainScreen(isWatched: false);
        game.FrameTime = .05f;
        foreach (var island in RootConfig.Instance.islandsBundleConfig.provinces.SelectMany(static province => province.islandData))
            foreach (var stage in island.islandStages)
            {
                var map = stage.islandMapData;
                game.StartStage(map.name).Frames(2);
                // Judged twice: here with the land present at the start, and below once the
                // connected chunks number as many as the map has.
                AddHidden(game, map.name, hidden);
                game.Until(() => game.Contexts.game.AllOf(IslandChunk, IslandChunkConnectedState).count == map.Chunks, seconds: 120);
                AddHidden(game, map.name, hidden);
                game.Contexts.meta.CreateEntity().isRequestGameLevelUnload = true;
                // The next stage can start only from the main screen, so the unloading is waited
                // for.
                game.Until(AppStateMatcher.AppStateMain);
            }
        Assert.Empty(hidden);
    }

    [Fact]
    public void The_island_rests_when_the_loading_screen_goes()
    {
        using var game = HeadlessGame.AtMainScreen();
        Screen.Width = 1500;
        game.StartStage("100101").Until(() => !game.IsShown("LoadingGame"));
        var camera = game.Contexts.camera.AllOf(CameraMatcher.Camera).First!.camera.value;
        var seen = Look();
        game.Run(1);
        // The place may drift by at most 10 within a second after the loading screen has gone.
        Assert.InRange(Vector3.Distance(seen, Look()), 0, 10);

        // Depth gives way to the lens times 100, so zoom counts in the distance too: a lens change
        // of 0.1 alone uses up the 10 allowed.
        Vector3 Look() => camera.WorldToScreen(game.Find("Monastery")!.Transform.Position) with { Z = camera.Lens * 100 };
    }

    [Fact]
    public void A_click_meets_what_is_seen_in_every_window()
    {
        using var battle = new Scenario().Start();
        var hero = battle.Squad("swords", battle.Tile(3, 3));
        var camera = battle.Contexts.camera.AllOf(CameraMatcher.Camera).First!.camera.value;
        var x = 0;
        foreach (var width in Widths)
        {
            Screen.Width = width;
            battle.Run(3);
            // Aims one unit above the hero's position, at the body rather than the ground below
            // it.
            Click(hero.Position + Vector3.UnitY);
            Assert.True(hero.isSelected, $"hero at {width}");
            // The column is read before x grows, so the goals are (0, 0), (1, 5), (2, 0) and so
            // on. A new tile for each width means that an earlier order cannot pass for this one.
            var tile = battle.Tile(x, x++ % 2 == 0 ? 0 : 5);
            Click(tile.Position);
            Assert.True(tile.hasUnitHeroId && tile.unitHeroId.value == hero.id.value, $"{tile.sceneObject.value.Name} at {width}");
        }

        void Click(Vector3 place)
        {
            var seen = camera.WorldToScreen(place);
            battle.Game.Tap(new Vector2(seen.X, seen.Y)).Frames(4);
        }
    }

    [Fact]
    public void The_view_is_right_at_once_in_a_window_that_changes_to_and_fro()
    {
        using var battle = new Scenario().Start();
        battle.Squad("swords", battle.Tile(3, 3));
        var camera = battle.Contexts.camera.AllOf(CameraMatcher.Camera).First!.camera.value;
        Screen.Width = Widths[^1];
        // The phases build on each other in one battle: the view at rest, then with a slot tapped,
        // then zoomed as well.
        foreach (var phase in new[] { "wait 0", "tap Slot-1", "scroll 5 700 400" })
        {
            battle.Game.Play(phase).Run(5);
            var (lens, place) = (camera.Lens, camera.Transform.Position);
            Screen.Width = Screen.NarrowWidth;
            // A single frame must do, both here and on the way back; a view that glided would miss
            // the narrow lens of exactly 1 or the old place.
            battle.Frames();
            Assert.Equal(1, camera.Lens);
            Screen.Width = Widths[^1];
            battle.Frames();
            var isBack = MathF.Abs(lens - camera.Lens) < .01f && Vector3.Distance(place, camera.Transform.Position) < .1f;
            Assert.True(isBack, $"{phase}: {lens} {camera.Lens} {place} {camera.Transform.Position}");
        }
    }

    [Fact]
    public void The_view_glides_when_a_battle_ends_close_up()
    {
        using var game = HeadlessGame.AtMainScreen().StartStage("100001");
        Screen.Width = 1500;
        game.Run(5).Play("scroll 6 750 400").Run(2);
        var camera = game.Contexts.camera.AllOf(CameraMatcher.Camera).First!.camera.value;
        var seen = camera.WorldToScreen(Vector3.Zero);
        var fastest = 0f;
        // Measures the step of the world's origin on the screen between neighbouring frames, with
        // depth left out, and keeps the longest.
        game.FrameEnded += () =>
        {
            var now = camera.WorldToScreen(Vector3.Zero);
            fastest = MathF.Max(fastest, Vector3.Distance(seen with { Z = 0 }, now with { Z = 0 }));
            seen = now;
        };
        game.Play("win").Run(1);
        // The lower bound proves that the view moved at all, the upper one that no single frame
        // jumped.
        Assert.InRange(fastest, 1, 30);
    }

    /// <summary>Looks from another side in each window.</summary>
    static void AddHidden(HeadlessGame game, string name, List<string> hidden)
    {
        var rig = game.Contexts.camera.AllOf(CameraMatcher.CameraRig).First!;
        var chunks = game.Contexts.game.AllOf(IslandChunk).GetEntities().Where(static chunk => chunk.isIslandChunkConnectedState || chunk.isIslandChunkMoveState);
        // Holds the transforms and not their positions, so a chunk that is still moving is judged
        // where it stands after the frame. Chunk numbers must be unique, or ToDictionary throws.
        var places = chunks.ToDictionary(static chunk => chunk.islandChunkNumber.value, static chunk => chunk.transform.value);
        foreach (var width in Widths)
        {
            Screen.Width = width;
            // Six steps of 60 degrees come back to the starting angle, so a later call sees the
            // same side in the same window. The pivot is turned directly as well, which leaves no
            // turn to wait for.
            rig.ReplaceCameraDelta((rig.cameraDelta.value + 360f / Widths.Length) % 360);
            rig.cameraPivotPoint.value.LocalRotation = Maths.Euler(rig.cameraAngle.value, rig.cameraDelta.value, 0);
            game.Frames();
            foreach (var tile in game.Contexts.game.AllOf(Tile, Node, IslandChunkNumber))
            {
                // Tiles of chunks that are neither connected nor moving are not yet in view and
                // are skipped.
                if (!places.TryGetValue(tile.islandChunkNumber.value, out var chunk)) continue;
                var place = rig.camera.value.WorldToScreen(tile.node.value.position + chunk.Position);
                // A corner covers a tile when both coordinates lie within it. At width 600 the
                // boosters take x above 536 with y below 300.
                var isCovered = place.X < Cards.X && place.Y < Cards.Y || place.X > width - Boosters.X && place.Y < Boosters.Y;
                if (isCovered || place.X < 0 || place.X > width || place.Y < 0 || place.Y > Screen.Height - TopBar)
                    hidden.Add($"{name} at {width}, chunk {tile.islandChunkNumber.value}: {place:0}");
            }
        }
    }
}
