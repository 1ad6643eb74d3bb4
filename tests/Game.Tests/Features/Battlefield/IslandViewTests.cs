using System.Numerics;
using Engine;
using Game.Runtime.Features.CameraFeature;
using Game.Runtime.IslandPackage;

namespace Game.Tests.Features.Battlefield;

/// <summary>Every drawn island through the battle's own camera.</summary>
public class IslandViewTests
{
    /// <summary>What the interface leaves free.</summary>
    static readonly Rect Free = new(0, Screen.Height - 700, Screen.Width, 700 - 60);

    /// <summary>Seen across its corners an island is wider than the screen: the middle of a tile may lie half a tile outside.</summary>
    static readonly Rect Turned = new(-Overhang, Free.Y, Free.Width + 2 * Overhang, Free.Height);

    const float Overhang = 24;

    public static TheoryData<string, int> Battles
    {
        get
        {
            var battles = new TheoryData<string, int>();
            foreach (var name in IslandMaps.Names(ContentFolder.Root))
            {
                battles.Add(name, 0);
                battles.Add(name, 2);
            }
            return battles;
        }
    }

    /// <summary>On Insane, which is 2, land does not sail in but appears.</summary>
    [Theory, MemberData(nameof(Battles))]
    public void All_tiles_are_seen_at_first_and_stay_within_reach_from_every_side(string island, int difficulty)
    {
        var battle = new Battle().Load(Battle.Island(island), difficulty);
        var rig = battle.Contexts.camera.GetGroup(CameraMatcher.CameraRig).GetSingleEntity()!;
        var start = Assets.Current.Load<CameraRigConfig>("camera/battle").Delta;
        for (var chunk = 1; chunk <= battle.Game.GetGroup(GameMatcher.IslandChunk).count; chunk++)
        {
            battle.Until(() => battle.Chunk(chunk).isIslandChunkConnectedState).Run(1.5f);
            for (var turn = 0; turn < 360; turn += 15)
            {
                var yaw = start + turn;
                rig.cameraPivotPoint.value.LocalRotation = Maths.Euler(rig.cameraAngle.value, yaw, 0);
                foreach (var tile in Tiles(battle))
                {
                    var seen = rig.camera.value.WorldToScreen(tile);
                    Assert.True((turn == 0 ? Free : Turned).Contains(new(seen.X, seen.Y)), $"{tile} is at {seen} after chunk {chunk} has joined, from {yaw}°");
                }
            }
        }
    }

    static IEnumerable<Vector3> Tiles(Battle battle) =>
        from tile in battle.Game.GetGroup(GameMatcher.AllOf(GameMatcher.Tile, GameMatcher.TileEnabled)).GetEntities()
        select tile.node.value.position;
}
