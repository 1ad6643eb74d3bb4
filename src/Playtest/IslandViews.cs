using Game.Runtime.Features.CameraFeature;
using Game.Runtime.Features.MetaFeatures.IslandFeature;
using Game.Runtime.IslandPackage;

namespace Playtest;

/// <summary>A content rule that only a battle can tell: its camera shows all tiles of an island at first, and keeps them in reach from every side.</summary>
public static class IslandViews
{
    const float Overhang = 24;

    /// <summary>What the interface leaves free.</summary>
    static readonly Rect Free = new(0, Screen.Height - 700, Screen.NarrowWidth, 700 - 60);

    /// <summary>Seen across its corners an island is wider than the screen: the middle of a tile may lie half a tile outside.</summary>
    static readonly Rect Turned = new(-Overhang, Free.Y, Free.Width + 2 * Overhang, Free.Height);

    /// <summary>The first fault of each drawn island.</summary>
    public static IEnumerable<string> Check()
    {
        using var game = HeadlessGame.AtMainScreen(isWatched: false);
        game.FrameTime = .1f;
        foreach (var island in IslandMaps.Names(ContentFolder.Root))
            if (FindFault(game, island, difficulty: 0) is { } fault) yield return $"content/islands/{island}.txt: {fault}";
    }

    /// <param name="difficulty">On Insane, which is 2, land does not sail in but appears.</param>
    public static string? FindFault(HeadlessGame game, string island, int difficulty)
    {
        var biome = new IslandBiomeConfig { look = "golden", ChunksConfig = new() { PhaseMoveDuration = 4 } };
        PracticeBattle.Start(game.Contexts, IslandMaps.Read(ContentFolder.Root, island), biome, difficulty);
        game.UntilBattleStarts();
        var rig = game.Contexts.camera.AllOf(CameraMatcher.CameraRig).First!;
        var start = Assets.Current.Load<CameraRigConfig>("camera/battle").Delta;
        var chunks = game.Contexts.game.AllOf(GameMatcher.IslandChunk);
        var tiles = game.Contexts.game.AllOf(GameMatcher.Tile, GameMatcher.TileEnabled);
        for (var number = 1; number <= chunks.count; number++)
        {
            var chunk = chunks.Single(chunk => chunk.islandChunkNumber.value == number);
            game.Until(() => chunk.isIslandChunkConnectedState, 60).Run(1.5f);
            for (var turn = 0; turn < 360; turn += 15)
            {
                rig.cameraPivotPoint.value.LocalRotation = Maths.Euler(rig.cameraAngle.value, start + turn, 0);
                foreach (var tile in tiles)
                {
                    var seen = rig.camera.value.WorldToScreen(tile.node.value.position);
                    if (!(turn == 0 ? Free : Turned).Contains(new(seen.X, seen.Y)))
                        return $"once chunk {number} has joined, {tile.sceneObject.value.Name} is out of the picture, seen from {start + turn}°";
                }
            }
        }
        return null;
    }
}
