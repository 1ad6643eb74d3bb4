using System.Numerics;
using Engine;
using Game.Runtime.IslandPackage;

namespace Game.Tests.Features.Battlefield;

/// <summary>Every drawn island through the battle's own camera.</summary>
public class IslandViewTests
{
    /// <summary>What the interface leaves free.</summary>
    static readonly Rect Free = new(0, Screen.Height - 545, Screen.Width, 545 - 85);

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
    public void All_land_that_has_joined_is_seen_from_every_side(string island, int difficulty)
    {
        var battle = new Battle().Load(Battle.Island(island), difficulty);
        var rig = battle.Contexts.camera.GetGroup(CameraMatcher.CameraRig).GetSingleEntity()!;
        for (var chunk = 1; chunk <= battle.Game.GetGroup(GameMatcher.IslandChunk).count; chunk++)
        {
            battle.Until(() => battle.Chunk(chunk).isIslandChunkConnectedState).Run(1.5f);
            for (var yaw = 0; yaw < 360; yaw += 15)
            {
                rig.cameraPivotPoint.value.LocalRotation = Maths.Euler(rig.cameraAngle.value, yaw, 0);
                foreach (var corner in Corners(battle))
                {
                    var seen = rig.camera.value.WorldToScreen(corner);
                    Assert.True(Free.Contains(new(seen.X, seen.Y)), $"{corner} is at {seen} after piece {chunk} has joined, from {yaw}°");
                }
            }
        }
    }

    static IEnumerable<Vector3> Corners(Battle battle) =>
        from tile in battle.Game.GetGroup(GameMatcher.AllOf(GameMatcher.Tile, GameMatcher.TileEnabled)).GetEntities()
        from corner in Enumerable.Range(0, 4)
        select tile.node.value.position + new Vector3(corner % 2 * 6 - 3, 0, corner / 2 * 6 - 3);
}
