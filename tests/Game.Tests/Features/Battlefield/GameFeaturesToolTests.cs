/*
 * Checks the static helpers of GameFeaturesTool on small maps, without running systems or time.
 * TileMap turns strings into tile entities numbered from 0, row by row with holes counted, so an
 * expected way such as "0 1 3" can be read off the drawing. A dot is a hole and a digit a level,
 * the smaller digit being the higher ground. Tests change tiles, buildings or units between calls
 * and compare the answers.
 */
using System.Numerics;
using Engine;
using Game.Runtime.Core;
using Game.Runtime.Data;
using Game.Runtime.Features.GameFeatures;

namespace Game.Tests.Features.Battlefield;

public class GameFeaturesToolTests
{
    /// <summary>
    /// Steps go to direct neighbours of the same level; a diagonal or a change of level gives no
    /// way. Start and goal belong to the way, so going nowhere yields that one tile.
    /// </summary>
    [Theory]
    [InlineData(0, 2, "0 3 6 7 8 5 2", "0.0", "0.0", "000")]
    [InlineData(0, 3, "0 1 3", "00", "00")]
    [InlineData(0, 1, "", "10")]
    [InlineData(0, 3, "", "0.", ".0")]
    [InlineData(1, 1, "1", "00")]
    public void Ways_lead_over_level_ground_from_edge_to_edge(int from, int to, string way, params string[] rows)
    {
        var map = new TileMap(rows);
        Assert.Equal(way, Describe(GameFeaturesTool.GetPath(map[from], map[to])));
    }

    [Fact]
    public void Ladders_lead_from_level_to_level_while_they_stand()
    {
        var map = new TileMap("110", "110");
        var ladder = map.AddLadder(upper: 5, lower: 4);
        // This ladder names an upper tile, -1, that is not on the map; a search from 0 has to pass
        // it over.
        map.AddLadder(upper: -1, lower: 0);
        Assert.Equal("0 1 4 5 2", Describe(GameFeaturesTool.GetPath(map[0], map[2])));
        Assert.Equal("2 5 4 1 0", Describe(GameFeaturesTool.GetPath(map[2], map[0])));
        ladder.isActiveState = false;
        Assert.Null(GameFeaturesTool.GetPath(map[0], map[2]));
    }

    [Fact]
    public void Ways_follow_every_change_of_the_land()
    {
        // The changes are made on one map between searches, so an answer kept from an earlier
        // state of the land would be caught.
        var map = new TileMap("000", "0.0", "000");
        Assert.Equal("0 1 2", Way());
        map[1].isTileEnabled = false;
        Assert.Equal("0 3 6 7 8 5 2", Way());
        map[7].isTileWalkable = false;
        Assert.Equal("", Way());
        map[1].isTileEnabled = true;
        Assert.Equal("0 1 2", Way());
        // A building closes its tile just as disabling it does, and with 7 still closed no way
        // remains.
        map[1].AddTileUnderBuilding(3);
        Assert.Equal("", Way());
        map[7].isTileWalkable = true;
        map.Add(4, 0);
        Assert.Equal("0 3 4 5 2", Way());
        map[4].Destroy();
        Assert.Equal("0 3 6 7 8 5 2", Way());

        string Way() => Describe(GameFeaturesTool.GetPath(map[0], map[2]));
    }

    [Fact]
    public void A_new_island_is_not_taken_for_the_old_one()
    {
        var map = new TileMap("000");
        Assert.NotNull(GameFeaturesTool.GetPath(map[0], map[2]));
        for (var battle = 0; battle < 200; battle++)
        {
            foreach (var tile in map.Game.GetEntities()) tile.Destroy();
            // The same ids return with other levels. In even rounds tile 0 differs from its goal
            // 1; in odd rounds tile 1 bars the way to 2. Neither has a path, so an answer kept
            // from a former island would show.
            for (var id = 2; id >= 0; id--) map.Add(id, battle % 2 == id ? 1 : 0);
            Assert.Null(GameFeaturesTool.GetPath(map[0], map[battle % 2 + 1]));
        }
    }

    [Fact]
    public void Ways_to_a_building_end_beside_it()
    {
        var map = new TileMap("00000", "00000");
        var shrine = map.AddBuilding(2, 2);
        Assert.Equal("0 1", Describe(GameFeaturesTool.GetPathToBuilding(map[0], shrine)));
        // Tile 8 touches the shrine's tile 2 at a corner, which is near enough to end the way.
        Assert.Equal("9 8", Describe(GameFeaturesTool.GetPathToBuilding(map[9], shrine)));
        map[8].isTileEnabled = false;
        Assert.Equal("9 4 3", Describe(GameFeaturesTool.GetPathToBuilding(map[9], shrine)));
        shrine.isBuildingActiveState = false;
        Assert.Null(GameFeaturesTool.GetPathToBuilding(map[0], shrine));
    }

    [Fact]
    public void The_nearest_door_is_the_one_with_the_shortest_way()
    {
        var map = new TileMap("0000", "0110", "0000");
        var house = map.AddBuilding(1, 1);
        Transform far = DoorAt(11), near = DoorAt(3);
        // The farther door comes first in the list, so simply taking the first would fail the
        // first question.
        house.AddBuildingEnterances([far, near]);
        Assert.True(GameFeaturesTool.TryGetNearestBuildingEnterance(house, map[2].transform.value.Position, out var door));
        Assert.Same(near, door);
        Assert.True(GameFeaturesTool.TryGetNearestBuildingEnterance(house, map[9].transform.value.Position, out door));
        Assert.Same(far, door);

        Transform DoorAt(int tile)
        {
            var made = Scene.Current.Create("door").Transform;
            made.Position = map[tile].transform.value.Position;
            return made;
        }
    }

    /// <summary>
    /// Units stand on tiles 4 + first and 4 + second. In the second case the archer is 2 steps away
    /// and the mage 3, exactly half as far again, so the preferred mage wins. In the third it is 3
    /// against 5, beyond 4.5, and the archer is chosen.
    /// </summary>
    [Theory]
    [InlineData("the nearest without a preference", "4 3 2", "", -2, UnitTypes.Archer, 3, UnitTypes.Mage)]
    [InlineData("an early kind wins although it is farther", "4 5 6 7", "Mage Archer", -2, UnitTypes.Archer, 3, UnitTypes.Mage)]
    [InlineData("but not by more than half the way again", "4 3 2 1", "Mage Archer", -3, UnitTypes.Archer, 5, UnitTypes.Mage)]
    [InlineData("a kind that is not on the list comes last", "4 5 6 7", "Mage", -2, UnitTypes.Pikeman, 3, UnitTypes.Mage)]
    [InlineData("nobody is reached through another", "4 5", "Mage Archer", 1, UnitTypes.Archer, 2, UnitTypes.Mage)]
    [InlineData("right where it stands", "4", "Mage Archer", 0, UnitTypes.Archer, 2, UnitTypes.Mage)]
    public void Hunters_choose_by_kind_and_way(string name, string way, string priority, int first, UnitTypes firstType, int second, UnitTypes secondType)
    {
        var map = new TileMap("0000000000");
        map.AddUnit(4 + first, firstType);
        map.AddUnit(4 + second, secondType);
        var kinds = priority.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Enum.Parse<UnitTypes>).ToArray();
        Assert.Equal((name, way), (name, Describe(GameFeaturesTool.GetPathToNearestPlayerByPriority(map[4], kinds))));
    }

    /// <summary>
    /// The outer tiles hold archer and target. Two tiles one level higher between them block the
    /// shot (1001), a single one right beside the archer does not (1011), but one that is two
    /// levels higher does (2022). Lower ground between them is no obstacle.
    /// </summary>
    [Theory]
    [InlineData("0000", false)]
    [InlineData("0110", false)]
    [InlineData("1011", false)]
    [InlineData("1001", true)]
    [InlineData("2022", true)]
    public void Higher_ground_stops_arrows(string row, bool isBlocked)
    {
        var map = new TileMap(row);
        GameEntity archer = map.AddUnit(0, UnitTypes.Archer), target = map.AddUnit(3, UnitTypes.Golem);
        Assert.Equal(isBlocked, GameFeaturesTool.AttackIsBlockedByTile(archer, target, GlobalConstants.Units.ArcherHeightObstacleCoef));
    }

    /// <summary>
    /// taken lists the occupied places among 0 to 3: "0 1 3" becomes true, true, false, true.
    /// Coming from x = -0.1 the enemy gets place 1, which lies toward it, and place 2 on the left
    /// once that is taken. With all four taken the index is -1, yet an offset of full length comes
    /// back.
    /// </summary>
    [Theory]
    [InlineData("", -0.1f, 1, -0.05f, 1f)]
    [InlineData("1", -0.1f, 2, -1f, 0f)]
    [InlineData("0 1", -0.1f, 2, -1f, 0f)]
    [InlineData("0 1 3", 3, 2, -1f, 0f)]
    [InlineData("0 1 2 3", -0.1f, -1, null, null)]
    public void Melee_enemies_share_the_places_around_a_unit(string taken, float from, int place, float? x, float? z)
    {
        var map = new TileMap("000", "000", "000");
        GameEntity hero = map.AddUnit(4, UnitTypes.Swordsman), enemy = map.AddUnit(4, UnitTypes.Golem, new(from, 0, 2), false);
        hero.AddEnemyAttackOccupiedPositions([.. Enumerable.Range(0, 4).Select(i => taken.Contains($"{i}"))]);
        var offset = GameFeaturesTool.GetNextMeleeEnemyUnitAttackPosition(enemy, hero, out var index);
        Assert.Equal(place, index);
        Assert.Equal(0.9f, offset.Length(), 3);
        // Dividing by the distance of 0.9 leaves the bare direction; the case without a free place
        // gives none to compare.
        if (x != null) Assert.True(Vector3.Distance(offset / 0.9f, new(x.Value, 0, z!.Value)) < 0.01f, $"{offset}");
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(5)]
    [InlineData(9)]
    public void Points_on_a_tile_lie_scattered_about_its_middle(int count)
    {
        var map = new TileMap("00");
        // A fixed seed makes the 50 rounds repeatable. For a count of 0 an empty array is
        // expected.
        RandomSource.Shared.Seed(3);
        for (var round = 0; round < 50; round++)
        {
            var points = GameFeaturesTool.GetRandomPointsOnWalkableTile(count, 1, true, 1);
            Assert.Equal(count, points.Length);
            Assert.All(points, point => Assert.True(GameFeaturesTool.IsOnTile(point, map[1], 0)));
            for (var i = 0; i < count; i++)
                for (var k = 0; k < i; k++) Assert.True(Vector3.Distance(points[i], points[k]) > 0.3f);
        }
    }

    [Fact]
    public void Positions_are_kept_in_the_zone_of_a_tile()
    {
        var map = new TileMap("00.0");
        // Tile 1 has its middle at x = 6, so this zone ends at 8 on the right. 8.9 is pulled back
        // to 8, and so is 10, which lies over the hole. The same place at height 4 is left alone,
        // as is (1, 0, 1) on tile 0.
        map[1].ReplaceTileWalkableZone(new(-3, 0, -2), new(2, 0, 2));
        Assert.Equal(new(8, 0, 2), GameFeaturesTool.ClampInWalkableZoneNearTile(new(8.9f, 0, 2.5f), map[1]));
        Assert.Equal(new(1, 0, 1), GameFeaturesTool.ClampInWalkableZoneNearTile(new(1, 0, 1), map[1]));
        Assert.Equal(new(8, 0, 1), GameFeaturesTool.ClampInWalkableZoneNearTile(new(10, 0, 1), map[1]));
        Assert.Equal(new(10, 4, 1), GameFeaturesTool.ClampInWalkableZoneNearTile(new(10, 4, 1), map[1]));
    }

    [Fact]
    public void Squads_form_rings_around_their_hero()
    {
        Assert.Equal(Vector3.Zero, GameFeaturesTool.GetUnitPositionInSquadByIndex(0, 1.5f));
        // Index 6 lies one spacing from the hero; index 9 lies two spacings out on both axes,
        // already in a wider ring.
        Assert.Equal(new(1.5f, 0, 0), GameFeaturesTool.GetUnitPositionInSquadByIndex(6, 1.5f));
        Assert.Equal(new(-3, 0, 3), GameFeaturesTool.GetUnitPositionInSquadByIndex(9, 1.5f));
    }

    /// <summary>
    /// Null and an empty way both read as ""; tests that need to see a missing way as such use
    /// Assert.Null.
    /// </summary>
    static string Describe(IReadOnlyList<GameEntity>? way) => way == null ? "" : string.Join(' ', way.Select(tile => tile.id.value));
}
