/*
 * Checks the land of a battle from its first frame to its end: how chunks sail in and join, how
 * tiles relate to buildings, taps and heroes, and what remains when battles are replaced or left.
 * Each test has a fresh Battle, loads an island, moves time on with Run or Until and then compares
 * entities or scene views. A chunk's transform holds its offset from its final place, so zero
 * means it has arrived, while a tile's node keeps the final place from the start.
 */
using System.Numerics;
using Engine;
using Game.Runtime.Features.GameFeatures;
using Game.Runtime.Features.GameFeatures.IslandFeature;
using Game.Runtime.IslandPackage;

namespace Game.Tests.Features.Battlefield;

/// <summary>Land that comes, joins and goes, on "islands/proving.txt": three levels, and three chunks to come.</summary>
public class BattlefieldTests
{
    readonly Battle battle = new();

    /// <summary>
    /// Follows chunk 2 through its states in order: waiting, moving, connecting, connected. A way
    /// to its tile must be missing at the start and exist at the end.
    /// </summary>
    [Fact]
    public void Land_sails_in_joins_and_opens_its_ways()
    {
        battle.Load(Battle.Island("proving"));
        var chunk = battle.Chunk(2);
        int near = Cell(5, 1), far = Cell(6, 1);
        Assert.Equal(132, chunk.transform.value.Position.Length(), 3);
        // The tile is 132 off along X as well, so the chunk's whole distance lies on that axis and
        // its tiles travel with it.
        Assert.Equal(132, battle.Tile(far).transform.value.Position.X - Place(far).X, 3);
        Assert.Null(GameFeaturesTool.GetPath(battle.Tile(Cell(1, 1)), battle.Tile(far)));

        battle.Until(() => chunk.isIslandChunkMoveState).Run(2);
        // Two of the four seconds have passed, so about half of 132 is left, 66, give or take a
        // few frames.
        Assert.InRange(chunk.transform.value.Position.Length(), 60, 72);
        battle.Until(() => chunk.isIslandChunkConnectingState);
        // Agents know the ground while it still comes.
        battle.Run(.1f);
        Assert.NotEqual(Vector3.Zero, chunk.transform.value.Position);
        Assert.Equal(Place(far), NavigationGraph.Current!.Nearest(Place(far))!.Value.Position);

        battle.Until(() => chunk.isIslandChunkConnectedState);
        Assert.Equal(Place(far), battle.Tile(far).transform.value.Position);
        Assert.NotNull(GameFeaturesTool.GetPath(battle.Tile(Cell(1, 1)), battle.Tile(far)));
        // Once joined, both walkable zones reach 3 toward each other, neither held back from the
        // seam.
        Assert.Equal((3, 3), (battle.Tile(near).tileWalkableZone.max.X, -battle.Tile(far).tileWalkableZone.min.X));
    }

    /// <summary>
    /// A duration of zero or less still takes about 0.2 s, and difficulty 2 needs about 0.3 s in
    /// spite of the four seconds it is given. Time is measured from the chunk's activation, and the
    /// tolerance of 0.2 s spans four frames.
    /// </summary>
    [Theory]
    [InlineData(0, 4, 4)]
    [InlineData(0, 0, 0.2f)]
    [InlineData(0, -3, 0.2f)]
    [InlineData(2, 4, 0.3f)]
    public void Land_takes_its_time_and_on_Insane_none(int difficulty, int moveDuration, float seconds)
    {
        battle.Load(Battle.Island("proving"), difficulty, moveDuration: moveDuration);
        var chunk = battle.Chunk(2);
        battle.Until(() => chunk.isActivated);
        var start = Clock.Now;
        battle.Until(() => chunk.isIslandChunkConnectedState);
        Assert.Equal(seconds, Clock.Now - start, 0.2);
        Assert.Equal(Vector3.Zero, chunk.transform.value.Position);
    }

    /// <summary>
    /// The strings give the rounded distances of chunks 2, 3 and 4. Chunk 2 covers 132 in 4 s, 33 a
    /// second, so 92 means that it is about 1.2 s on its way after a skip of 3 s, while 144 and 156
    /// belong to chunks still waiting.
    /// </summary>
    [Theory]
    [InlineData(0, 3, "92 144 156")]
    [InlineData(0, 5, "0 101 156")]
    [InlineData(0, 30, "0 0 0")]
    [InlineData(2, 5, "0 0 156")]
    public void A_battle_can_begin_with_land_on_its_way(int difficulty, float skipped, string distances)
    {
        battle.Load(Battle.Island("proving"), difficulty, skipped: skipped).Run(.15f);
        Assert.Equal(distances, string.Join(' ', Enumerable.Range(2, 3).Select(number => MathF.Round(battle.Chunk(number).transform.value.Position.Length()))));
        // The rest of the battle must still run to victory. Then each walkable tile must have a
        // navigation node exactly at its place, whether its land was skipped ahead or sailed in.
        battle.Until(() => battle.State.isGameStateVictory, 12);
        foreach (var tile in battle.Game.GetGroup(GameMatcher.TileWalkable).GetEntities())
            Assert.Equal(tile.node.value.position, NavigationGraph.Current!.Nearest(tile.node.value.position)!.Value.Position);
    }

    [Fact]
    public void Land_stops_where_it_is_when_the_battle_ends()
    {
        var chunk = battle.Load(Battle.Island("proving")).Chunk(2);
        battle.Until(() => chunk.isIslandChunkMoveState).Run(1).Ask(state => state.isAppStateDefeat = true);
        battle.Run(.05f);
        // Read after the frame that handles the defeat, since the land moves until then.
        var place = chunk.transform.value.Position;
        Assert.True(chunk.isIslandChunkStopStateEvent);
        Assert.Equal(place, battle.Run(9).Chunk(2).transform.value.Position);
    }

    [Fact]
    public void Tiles_know_the_buildings_on_and_around_them()
    {
        // The two M tiles are one building, number 0, and S is number 1. Building 0 lies at the
        // left border: 3 x 3 tiles less its own 2 give 7 pairs. Building 1 has a full ring, 9 - 1
        // = 8. Corners count, as tile (4, 2) shows.
        var island = Battle.Draw("""
             0   0   0   0   0
             0M  0M  0   0S  0
             0   0   0   0   0
            """);
        // The second round loads over the first battle: building numbers must begin at 0 again and
        // no pairs may be left over.
        for (var round = 0; round < 2; round++)
        {
            battle.Load(island).Run(.1f);
            Assert.Equal(0, battle.Tile(Cell(1, 1)).tileUnderBuilding.buildingId);
            Assert.Equal([0, 1], battle.Tile(Cell(2, 1)).tileNearBuilding.buildingIds);
            Assert.Equal([1], battle.Tile(Cell(4, 2)).tileNearBuilding.buildingIds);
            var pairs = battle.Game.GetGroup(GameMatcher.BuildingTilePair).GetEntities();
            Assert.Equal([7, 8], pairs.GroupBy(static pair => pair.buildingTilePair.buildingId).Select(static pairs => pairs.Count()));
        }
    }

    [Fact]
    public void Joined_land_is_shown_as_one_and_coming_land_by_itself()
    {
        var build = IslandTemplate.Builder;
        // The previous builder is held in a local because the new one calls it; reading the static
        // inside the lambda would make it call itself without end.
        IslandTemplate.Builder = (map, biome) =>
        {
            var island = build(map, biome);
            // Renderers begin disabled, so one that Shown finds enabled was switched on during the
            // battle.
            foreach (var chunk in island.GetComponentsInChildren<ChunkView>()) chunk._staticGeometry!.AddComponent<MeshRenderer>().Enabled = false;
            return island;
        };
        battle.Load(Battle.Island("proving")).Run(.1f);
        Assert.Equal("1, coming: 2 3 4", Shown());
        battle.Until(() => battle.Chunk(3).isIslandChunkConnectedState).Run(.05f);
        Assert.Equal("3, coming: 4", Shown());
        // After this update chunk 4 counts as shown and none as coming, although its arrival was
        // not awaited.
        battle.Game.GetGroup(GameMatcher.Island).GetSingleEntity()!.ReplaceIslandUpdateGeometry(0);
        battle.Run(.05f);
        Assert.Equal("4, coming: ", Shown());

        string Shown()
        {
            // OfType also drops null entries. Single then demands exactly one enabled static
            // renderer, whose chunk number stands for all the land joined so far.
            var chunks = Scene.Current.Find<IslandView>()!._chunks.OfType<ChunkView>().ToArray();
            return $"{chunks.Single(static chunk => chunk._staticRenderer!.Enabled)._chunk}, coming: "
                + string.Join(' ', chunks.Where(static chunk => chunk._movableGeometry!.ActiveSelf).Select(static chunk => chunk._chunk));
        }
    }

    [Fact]
    public void An_island_of_one_piece_has_ladders_too()
    {
        battle.Load(Battle.Draw("""
             1M  1   1
             0   0^  0
            """));
        // Four tiles: along the front row to the ladder in column 1, across it, and one further. A
        // missing way gives null, which fails too.
        Assert.Equal(4, GameFeaturesTool.GetPath(battle.Tile(Cell(0, 0)), battle.Tile(Cell(2, 1)))?.Count);
    }

    [Fact]
    public void Of_two_battles_asked_for_at_once_the_later_is_played()
    {
        // Both requests are later placed with no frame between them, so the systems meet them
        // together.
        var request = battle.Game.CreateEntity;
        battle.Load(Battle.Island("proving")).Run(1);
        foreach (var name in (string[])["proving", "landfall/meadow"])
            request().AddRequestIslandLoadWithPrefab(new IslandTemplate(Battle.Island(name), new() { look = "golden", ChunksConfig = new() }), 0);
        battle.Run(1);
        Assert.Equal("landfall/meadow", Scene.Current.Find<IslandView>()!.Name);
        Assert.Equal(1, battle.Game.GetGroup(GameMatcher.Island).count);
    }

    /// <summary>At whatever moment somebody decides anew, and whenever the land of the first island is ready.</summary>
    [Theory]
    [InlineData("landfall/meadow")]
    [InlineData("main")]
    public void What_is_asked_for_last_counts(string wish)
    {
        // Tries 9 x 12 = 108 timings of a change of mind: decided is the frame in which the second
        // wish comes, grown the last frame in which the first island is not yet ready.
        IslandMapData first = Battle.Island("proving"), second = Battle.Island("landfall/meadow");
        battle.Load(second).Run(1);
        var (entities, objects) = (battle.Game.count, battle.Objects);
        for (var decided = 1; decided < 10; decided++)
            for (var grown = 0; grown < 12; grown++)
            {
                var frame = 0;
                // The lambda captures the variable frame itself, so its answer changes while the
                // loop below counts. The second island is ready at once.
                IslandTemplate.IsGrown = (map, _) => map == second || frame > grown;
                battle.Start(first);
                for (; frame < 30; frame++)
                {
                    if (frame == decided && wish == "main") battle.Leave();
                    else if (frame == decided) battle.Start(second);
                    battle.Run(.05f);
                }
                var reached = battle.AppStates == "game" ? Scene.Current.Find<IslandView>()?.Name : battle.AppStates;
                // decided and grown stand in both tuples to name the timing that failed.
                Assert.Equal((decided, grown, wish), (decided, grown, reached));
                // The counts were taken with the second island loaded, so after a return to the
                // main screen it is loaded again before they are compared.
                if (wish == "main") battle.Load(second).Run(1);
                Assert.Equal((decided, grown, entities, objects), (decided, grown, battle.Game.count, battle.Objects));
            }
    }

    [Fact]
    public void Battles_follow_each_other_without_leaving_anything_behind()
    {
        var island = Battle.Island("proving");
        battle.Load(island).Run(1);
        var (entities, objects) = (Count(), battle.Objects);
        for (var round = 0; round < 3; round++)
        {
            // A hero and a request for a tile are left for the next battle to clear. In round 0 no
            // frame runs, so the request is still waiting when that battle is asked for; the later
            // rounds run 3 and 6 s first.
            battle.AddHero(7).isSelected = true;
            battle.Game.CreateEntity().AddRequestSetHeroIdToTile(7, Cell(1, 1));
            battle.Run(round * 3);
            battle.Load(island).Run(1);
            Assert.Equal((entities, objects), (Count(), battle.Objects));
            Assert.Equal(0, battle.Game.GetGroup(GameMatcher.UnitHeroId).count);
        }
        battle.Leave();
        battle.Until(() => battle.AppStates == "main").Run(1);
        Assert.Equal(0, battle.Game.GetGroup(GameMatcher.GameCleanup).count);
        Assert.Empty(Scene.Current.Live<Collider>());

        // Nobody serves the buildings' requests here.
        int Count() => battle.Game.count - battle.Game.GetGroup(GameMatcher.RequestHealingBuildingHighlight).count;
    }

    [Fact]
    public void Every_tile_in_sight_takes_taps_and_cliffs_hide_what_is_behind_them()
    {
        battle.Load(Battle.Island("proving")).Run(.1f);
        // Leads from a tile back toward the camera: each ray starts at that distance and looks
        // down at the tile.
        var toCamera = Vector3.Transform(-Vector3.UnitZ, Maths.Euler(40, 38, 0)) * 120;
        var hidden = 0;
        foreach (var tile in battle.Game.GetGroup(GameMatcher.AllOf(GameMatcher.Tile, GameMatcher.Selectable, GameMatcher.TileEnabled)).GetEntities())
        {
            var place = tile.node.value.position;
            var hit = Physics.Raycast(new(place + toCamera, -toCamera), 300, LayerMask.Of("Command"));
            if (hit?.Collider.InstanceId == tile.selectColliderId.value) continue;
            hidden++;
            // Whatever is hit instead must lie more than 1 above the tile, as a cliff does. A ray
            // that hits nothing fails here as well, because the missing hit has no value.
            Assert.True(hit!.Value.Point.Y > place.Y + 1, $"{place} is hit at {hit.Value.Point}");
        }
        // At least one hidden tile is required, otherwise the cliff check above would not have
        // run.
        Assert.InRange(hidden, 1, 8);
    }

    [Fact]
    public void A_tap_on_somebody_before_a_cliff_means_the_tile_under_him()
    {
        battle.Load(Battle.Island("proving")).Run(.1f);
        var way = Vector3.Transform(Vector3.UnitZ, Maths.Euler(40, 38, 0)) * 120;
        foreach (var height in new[] { 0, 3, 6 })
        {
            var tile = battle.Tile(Cell(2, 1));
            // The ray is aimed at a point up to 6 above the tile's middle, where a figure would be
            // seen, and must still end on that tile's collider.
            var hit = Physics.Raycast(new(tile.node.value.position + Vector3.UnitY * height - way, way), 300, LayerMask.Of("Command"));
            Assert.Equal(tile.selectColliderId.value, hit?.Collider.InstanceId);
        }
    }

    [Theory]
    [InlineData("no template")]
    [InlineData("no island")]
    [InlineData("no look")]
    [InlineData("no waves")]
    public void What_cannot_be_played_leads_back_to_the_main_screen(string fault)
    {
        var errors = new List<string>();
        // Taken before the first battle is loaded; the main screen must come back to this count.
        var objects = battle.Objects;
        battle.Load(Battle.Island("landfall/meadow"));
        void Hear(LogLevel level, string text) => errors.Add(text);
        battle.Start(Battle.Island("proving"));
        // The faults are put in after Start but before another frame runs, so the systems first
        // meet the request in its broken form.
        foreach (var entity in battle.Contexts.meta.GetEntities())
        {
            if (fault == "no template" && entity.hasIslandGamePrefab) entity.RemoveIslandGamePrefab();
            if (fault == "no island" && entity.hasIslandGamePrefab)
                entity.ReplaceIslandGamePrefab(new Template<NoIsland>("broken", () => new SceneObject("x").AddComponent<NoIsland>()));
            if (fault == "no waves" && entity.isIslandStageDifficulty) entity.ReplaceIslandStageDifficultyWavesData([]);
        }
        // Here the failure comes when the template is asked whether the island has grown, not from
        // the entities.
        if (fault == "no look") IslandTemplate.IsGrown = static (_, _) => throw new KeyNotFoundException();
        Log.Written += Hear;
        battle.Until(() => battle.AppStates == "main", 5).Run(1);
        Log.Written -= Hear;
        Assert.Contains(errors, text => text.Contains("cannot be played") || text.Contains("without a stage"));
        Assert.Equal(("main", objects), (battle.AppStates, battle.Objects));
        // A working check is put back, since this last Load shows that a battle can follow a
        // failed one and would otherwise not be reached.
        IslandTemplate.IsGrown = static (_, _) => true;
        battle.Load(Battle.Island("proving"));
    }

    [Fact]
    public void A_tap_sends_the_selected_hero_and_a_held_tile_stands_for_its_hero()
    {
        var hero = battle.Load(Battle.Island("proving")).AddHero(7);
        hero.isSelected = true;
        battle.AddHero(8);
        Tap(Cell(1, 1));
        Assert.Equal((7, Cell(1, 1)), (battle.Tile(Cell(1, 1)).unitHeroId.value, hero.targetTileId.value));

        // Cleared so that a target set by the next tap would show.
        hero.RemoveTargetTileId();
        Tap(Cell(1, 1));
        // The tile is held by hero 7, so the tap selects that hero in the menu instead of sending
        // it there again.
        Assert.Equal(7, battle.Contexts.ui.GetGroup(UiMatcher.RequestSelectSquadsMenuItemControl).GetSingleEntity()!.requestSelectSquadsMenuItemControl.heroId);
        Assert.False(hero.hasTargetTileId);

        Tap(Cell(2, 1));
        // Going to another tile frees the old one.
        Assert.False(battle.Tile(Cell(1, 1)).hasUnitHeroId);
        Assert.True(battle.Tile(Cell(2, 1)).isSquadMoveToTileEvent);

        void Tap(int tile)
        {
            battle.Game.CreateEntity().AddRequestSelectTile(tile);
            battle.Run(.05f);
        }
    }

    [Fact]
    public void A_hero_holds_its_tile_until_it_dies_goes_inside_or_is_driven_off()
    {
        battle.Load(Battle.Island("proving")).Run(.1f);
        int tile = Cell(1, 1), other = Cell(2, 1);
        var hero = battle.AddHero(7);
        Hold(7, tile);
        // Hero 8 has no entity in this test: holding and clearing a tile work by id alone, and the
        // later holder replaces the earlier.
        Hold(8, tile);
        Assert.Equal("8", Holders());
        Hold(7, other);
        battle.Game.CreateEntity().AddRequestClearTileByHero(8);
        battle.Run(.05f);
        Assert.Equal("7", Holders());

        battle.Game.CreateEntity().AddRequestSetTileHighlightDestinationPoint(7, other, Color.White);
        battle.Run(.05f);
        hero.AddTargetTileId(other);
        // Death must release both the held tile and the destination mark set above.
        hero.isUnitDeadEvent = true;
        battle.Run(.05f);
        Assert.Equal(("", false), (Holders(), battle.Tile(other).isTileDestinationPoint));

        void Hold(int id, int on)
        {
            battle.Game.CreateEntity().AddRequestSetHeroIdToTile(id, on);
            battle.Run(.05f);
        }

        string Holders() => string.Join(' ', battle.Game.GetGroup(GameMatcher.AllOf(GameMatcher.Tile, GameMatcher.UnitHeroId)).GetEntities()
            .Select(static tile => tile.unitHeroId.value));
    }

    /// <summary>The tile of a column and row, the nearest row being 0.</summary>
    int Cell(int column, int row) =>
        battle.Game.GetGroup(GameMatcher.Tile).GetEntities().Single(tile => tile.node.value.column == column && tile.node.value.row == row).id.value;

    /// <summary>
    /// Uses the node, which stays at the final place while the tile's transform sails in.
    /// </summary>
    Vector3 Place(int tile) => battle.Tile(tile).node.value.position;

    sealed class NoIsland : Component;
}
