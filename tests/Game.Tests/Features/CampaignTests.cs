/*
 * Follows a player's campaign through the meta systems: which stages and difficulties are open,
 * what a battle pays, and what is stored. Tests put requests on entities, run a frame, take the
 * state that the systems ask the application for, and then imitate the application by entering it
 * for one frame. Starting again replaces the scene, contexts and systems but not the stored data,
 * which is how a restart of the program is played. One helper wraps the whole round from choosing
 * a stage to returning to the main screen and reports the change in the wallets.
 */
using Content.Map;
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Data;
using Game.Runtime.Features.MetaFeatures;
using Game.Runtime.Features.MetaFeatures.IslandFeature;

namespace Game.Tests.Features;

/// <summary>Plays a small campaign from the main screen's side: battles are won and lost by their app states.</summary>
public class CampaignTests
{
    /// <summary>
    /// Both are replaced at each start, so entities and groups taken before a restart belong to the
    /// old world and must be looked up again.
    /// </summary>
    Contexts contexts = null!;
    MetaSystems systems = null!;

    public CampaignTests()
    {
        // The reset has to come first: the campaign is written into the shared configuration, and
        // the start reads configuration and storage.
        StaticState.Reset();
        SmallCampaign.PutInto(RootConfig.Instance, 3, 1);
        Start();
    }

    [Fact]
    public void A_new_player_has_the_first_stage_at_normal()
    {
        Assert.Equal(["0.0.0: head 1"], Open());
        Assert.Equal([(0, 9)], Provinces());
        Assert.Equal((0, 0), SelectedIsland());
        Assert.True(contexts.meta.GetGroup(MetaMatcher.RequestMetaDataInitialize).count == 0);
        Assert.Equal(1, contexts.meta.GetGroup(MetaMatcher.IslandsInitializeCompleted).count);
    }

    [Fact]
    public void A_stage_is_selected_started_and_left()
    {
        Ask(request => request.AddRequestSelectIslandStageByMetaId(100000));
        Ask(request => request.AddRequestSelectIslandStageDifficulty(0));
        Ask(request => request.isRequestStartSelectedIslandStage = true);
        Frame();
        Assert.Equal((100000, 0), Current());
        Assert.True(Asked().isAppStateGameLoading);
        // Starting turns the choice into the current stage, so neither stage nor difficulty stays
        // selected.
        Assert.Equal(0, contexts.meta.GetGroup(MetaMatcher.Selected).GetEntities().Count(entity => entity.hasIslandStage || entity.isIslandStageDifficulty));

        Reach(state => state.isAppStateGameLoading = true);
        var load = contexts.game.GetGroup(GameMatcher.RequestIslandLoadWithPrefab).GetSingleEntity()!.requestIslandLoadWithPrefab;
        Assert.Equal((0, "small"), (load.metaId, load.prefab.Name));

        Ask(request => request.isRequestGameLevelUnload = true);
        Frame();
        Assert.True(Asked().isAppStateMain);
        Assert.Equal(1, contexts.game.GetGroup(GameMatcher.RequestIslandUnload).count);
        // Asking to leave is not enough: the stage stops being current when the main screen is
        // actually entered.
        Reach(state => state.isAppStateMain = true);
        Assert.Null(Current());
    }

    [Fact]
    public void The_farthest_stage_is_played_from_the_main_screen_with_its_modifiers()
    {
        foreach (var won in (int[])[100000, 100001, 100002]) Win(won, 0, stars: 1);
        // A newly opened island is turned to when it is played.
        Assert.Equal((0, 0), SelectedIsland());
        Ask(request => request.isRequestSelectIslandStageHead = true);
        Ask(request => request.isRequestStartSelectedIslandStage = true);
        Frame();
        Assert.Equal(((0, 1), (100100, 0)), (SelectedIsland(), Current()!.Value));
        // Takes the pending request away, so that the one found after the restart is known to be
        // new.
        Asked();

        for (var battle = 0; battle < 2; battle++)
        {
            Reach(state => state.isAppStateGameLoading = true);
            var modifiers = contexts.game.GetGroup(GameMatcher.RequestCreateModifier).GetEntities().ToArray();
            Assert.Equal([("id_modifier_EnemyUnitsHealthIncrease", 45), ("id_modifier_EnemyUnitsDamageIncrease", 25)],
                modifiers.Select(modifier => (modifier.requestCreateModifier.id, modifier.requestCreateModifier.parameters.Single())));
            // The systems run here do not consume these requests. Left in place, the second round
            // would find four of them instead of two.
            foreach (var modifier in modifiers) modifier.Destroy();
            Ask(request => request.isRequestGameLevelRestart = true);
            Frame();
            Assert.True(Asked().isAppStateGameLoading);
        }

        // Nothing can be begun again or left once the main screen is back.
        Reach(state => state.isAppStateMain = true);
        Ask(request => request.isRequestGameLevelRestart = true);
        Ask(request => request.isRequestGameLevelUnload = true);
        Frame();
        Assert.Equal(0, contexts.appState.GetGroup(AppStateMatcher.RequestSetAppState).count);
    }

    [Fact]
    public void Another_choice_replaces_the_one_before()
    {
        // This victory is needed twice over: it opens the second stage and the higher difficulties
        // of the first.
        Win(100000, 0, stars: 1);
        Ask(request => request.AddRequestSelectIslandStageByMetaId(100000));
        Ask(request => request.AddRequestSelectIslandStageDifficulty(1));
        Frame();
        Assert.Equal((100000, 100000, 1), Selected());
        Ask(request => request.AddRequestSelectIslandStageByMetaId(100001));
        Frame();
        // The difficulty falls back to 0 and belongs to the new stage, where only the first one is
        // open.
        Assert.Equal((100001, 100001, 0), Selected());
        // Asked for again, a stage is let go, but not the difficulty.
        Ask(request => request.AddRequestSelectIslandStageByMetaId(100001));
        Frame();
        Assert.Equal((null, 100001, 0), Selected());

        (int?, int, int) Selected()
        {
            var selected = contexts.meta.GetGroup(MetaMatcher.Selected).GetEntities();
            // Single also checks that exactly one difficulty is selected, whereas a stage may be
            // missing.
            var difficulty = selected.Single(entity => entity.isIslandStageDifficulty);
            var stage = selected.SingleOrDefault(entity => entity.hasIslandStage);
            return (stage?.islandStageMetaId.value, difficulty.islandStageMetaId.value, difficulty.id.value);
        }
    }

    [Fact]
    public void What_a_victory_opens_is_presented_once()
    {
        var content = RootConfig.Instance.userContentConfig;
        // Three items start locked. Setting the level of the mages to 1 moves them from the first
        // stage's victory to the second's.
        foreach (var item in content.All) item.unlocked = item != content.mana && item != content.consumables && item != content.unitMages;
        content.unitMages.level = 1;
        // The constructor has already started once with the old configuration, so a new start is
        // needed for the change to count.
        Start();
        string[] opened = [content.mana.id, content.consumables.id];
        Win(100000, 0, stars: 1);
        Assert.Equal(opened, New());
        foreach (var id in opened) Ask(request => request.AddRequestReceiveUserContentItemByMetaId(id));
        Frame();
        Assert.Empty(New());

        // Whoever ends the program before that is told at the next start.
        Win(100001, 0, stars: 1);
        // Restarts without receiving the item: it must be offered again, while the item received
        // earlier must stay received.
        Start();
        Assert.Equal([content.unitMages.id], New());
        Assert.Contains(opened[0], Items(MetaMatcher.UserContentReceivedState));

        IEnumerable<string> New() => Items(MetaMatcher.UserContentAvailableForReceivingState);

        IEnumerable<string> Items(Ecs.Matcher<MetaEntity> matcher) => contexts.meta.GetGroup(matcher).GetEntities().Select(item => item.metaId.value);
    }

    [Fact]
    public void Each_difficulty_is_recorded_paid_and_opens_what_follows()
    {
        // First victories pay 60, 90 and 120 coins by difficulty, the last with 5 pearls on top.
        // The fourth difficulty pays 15 every time.
        Assert.Equal([("id_currency-coins", 60)], Win(100000, 0, stars: 2));
        Assert.Equal(["0.0.0: normal 4", "0.0.1: head 1"], Open());
        Assert.Equal([(1, 9)], Provinces());
        // The arrays hold one entry per difficulty. The victory also writes a record for the stage
        // that it opens, with state 0.
        Assert.Equal("""{"provinceId":0,"islandId":0,"stageId":0,"state":1,"wave":[3,0,0,0],"stars":[2,0,0,0]}""", Record("0.0.0"));
        Assert.Equal("""{"provinceId":0,"islandId":0,"stageId":1,"state":0,"wave":[0,0,0,0],"stars":[0,0,0,0]}""", Record("0.0.1"));

        // The first victory has been paid; the best stars are kept all the same.
        Assert.Empty(Win(100000, 0, stars: 3));
        Assert.Empty(Win(100000, 0, stars: 1));
        Assert.Contains("\"state\":1,\"wave\":[3,0,0,0],\"stars\":[3,0,0,0]", Record("0.0.0"));

        Assert.Equal([("id_currency-coins", 90)], Win(100000, 1, stars: 1));
        Assert.Equal([("id_currency-coins", 120), ("id_currency-pearls", 5)], Win(100000, 2, stars: 1));
        // The state has climbed to 3 with the third difficulty. Winning the fourth leaves the
        // stage at insane, as the last check shows.
        Assert.Contains("\"state\":3,\"wave\":[3,3,3,0],\"stars\":[3,1,1,0]", Record("0.0.0"));
        Assert.Equal([("id_currency-coins", 15)], Win(100000, 3, stars: 1));
        Assert.Equal([("id_currency-coins", 15)], Win(100000, 3, stars: 1));
        Assert.Equal(["0.0.0: insane 4", "0.0.1: head 1"], Open());
    }

    [Fact]
    public void With_all_stars_the_next_battle_is_played_at_legacy()
    {
        Win(100000, 0, stars: 3);
        Ask(request => request.AddRequestSelectIslandStageByMetaId(100000));
        // No difficulty is chosen, so the systems pick one: with three stars at Normal it is the
        // fourth, with id 3.
        Ask(request => request.isRequestStartSelectedIslandStage = true);
        Frame();
        Assert.Equal((100000, 3), Current());
    }

    [Fact]
    public void A_locked_stage_or_difficulty_is_not_started()
    {
        Ask(request => request.AddRequestSelectIslandStageByMetaId(100000));
        // A new player has only difficulty 0 open. The request for 2 is passed over and the stage
        // starts at 0.
        Ask(request => request.AddRequestSelectIslandStageDifficulty(2));
        Ask(request => request.isRequestStartSelectedIslandStage = true);
        Frame();
        Assert.Equal((100000, 0), Current());
        // Clears the current stage first, or the null expected below could not be told from the
        // battle before.
        Reach(state => state.isAppStateMain = true);

        Ask(request => request.AddRequestSelectIslandStageByMetaId(100001));
        Ask(request => request.isRequestStartSelectedIslandStage = true);
        Frame();
        Assert.Null(Current());
    }

    [Fact]
    public void A_defeat_keeps_waves_until_the_next_victory_writes_them()
    {
        Play(100000, 0, state => state.isAppStateDefeat = true, waves: 2, stars: 0);
        // A defeat after two waves writes no record; an absent one reads as an empty string.
        Assert.Equal("", Record("0.0.0"));
        Win(100000, 0, stars: 1);
        Assert.Contains("\"wave\":[3,0,0,0]", Record("0.0.0"));
    }

    [Fact]
    public void Progress_outlives_the_program_and_opens_the_next_island()
    {
        foreach (var stage in (int[])[100000, 100001, 100002]) Win(stage, 0, stars: 1);
        string[] expected = ["0.0.0: normal 4", "0.0.1: normal 4", "0.0.2: normal 4", "0.1.0: head 1"];
        Assert.Equal(expected, Open());
        // Everything expected after this has to come from storage, since the contexts are new. The
        // restart also turns to the newest island, which winning alone did not do.
        Start();
        Assert.Equal(expected, Open());
        Assert.Equal((0, 1), SelectedIsland());
    }

    [Fact]
    public void A_victory_and_its_pay_outlive_a_kill()
    {
        var folder = Directory.CreateTempSubdirectory("campaign").FullName;
        var file = Path.Combine(folder, "preferences.txt");
        using (var store = new PreferenceStore(folder))
        {
            StorageData.Preferences = store;
            Start();
            Win(100000, 0, stars: 1);
            // Nothing is flushed or closed: this is all that a killed program leaves behind.
            Assert.True(SpinWait.SpinUntil(() => File.Exists(file) && File.ReadAllText(file).Contains("IslandStage.0.0.1"), TimeSpan.FromSeconds(5)));
            // Copied while the store is still open, because disposing of it could write more than
            // a killed program would have managed.
            File.Copy(file, Path.Combine(Directory.CreateDirectory(Path.Combine(folder, "left")).FullName, "preferences.txt"));
        }
        using (var left = new PreferenceStore(Path.Combine(folder, "left")))
        {
            StorageData.Preferences = left;
            Assert.Equal((1, 0), (StorageData.IslandStageData.Load(0, 0, 0).state, StorageData.IslandStageData.Load(0, 0, 1).state));
            // The pay must already be in the copy, so it may not reach the file later than the
            // record waited for above.
            Assert.Equal(60, StorageData.Wallet.Load("id_currency-coins"));
        }
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Difficulties_carry_what_their_battles_and_menus_need()
    {
        var stage = contexts.meta.GetGroup(MetaMatcher.IslandStage).GetEntities().Single(entity => entity.islandStageMetaId.value == 100100);
        // The index counts through the islands: three stages of the first island come before this
        // one, which gives 3.
        Assert.Equal((3, 3), (stage.index.value, stage.islandStage.wavesData.Length));
        var all = contexts.meta.GetGroup(MetaMatcher.IslandStageDifficulty).GetEntities();
        var difficulties = Array.FindAll(all, entity => entity.islandStageMetaId.value == 100100);
        // The fourth difficulty repeats the enemy count and squad presets of the first, 4 and 2.
        Assert.Equal([4, 5, 6, 4], difficulties.Select(entity => entity.islandStageDifficultyWavesData.values[0].chunks[0].enemies[0].count));
        Assert.Equal([2, 2, 0, 2], difficulties.Select(entity => entity.islandStageDifficultySquadsPresetData.values.Length));

        // Legacy is played with the modifiers of Normal.
        Assert.Equal(["0: +45%", "0: +25%", "2: 16", "3: +45%", "3: +25%"],
            contexts.meta.GetGroup(MetaMatcher.IslandStageDifficultyModifier).GetEntities().Where(entity => entity.islandStageMetaId.value == 100100)
                .Select(entity => $"{entity.islandStageDifficultyId.value}: {entity.islandStageDifficultyModifierLabel.value}"));

        var island = contexts.meta.GetGroup(MetaMatcher.IslandMapBoundsData).GetEntities()[1];
        var bounds = island.islandMapBoundsData;
        Assert.Equal((24, 30, default, 3), (bounds.width, bounds.length, bounds.center, island.islandUnlockCost.value));
        Assert.Equal([0, 1], contexts.meta.GetGroup(MetaMatcher.IslandBiome).GetEntities().Select(biome => biome.id.value));
    }

    [Fact]
    public void A_new_province_shows_its_first_island()
    {
        foreach (var stage in (int[])[100000, 100001, 100002, 100100, 100101, 100102, 100200, 100201, 100202]) Win(stage, 0, stars: 1);
        Assert.Equal("1.0.0: head 1", Open()[^1]);
        // Unlike an island within the same province, a new province is turned to at once, without
        // a restart or a request.
        Assert.Equal((1, 0), SelectedIsland());
    }

    [Fact]
    public void Stages_added_later_open_for_whoever_had_won_all()
    {
        // Storage as an older, shorter campaign leaves it: the only stage is won and nothing is
        // recorded for a next one. The start has to open the follower itself.
        StorageData.IslandStageData.Save(new(0, 0, 0, 1, [3, 0, 0, 0], [2, 0, 0, 0]));
        Start();
        Assert.Equal(["0.0.0: normal 4", "0.0.1: head 1"], Open());
    }

    /// <summary>Only the stage before it could open it, and that has been won.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("{\"provinceId\":0,")]
    public void A_stage_without_a_record_can_be_played_once_the_player_is_past_it(string record)
    {
        StorageData.IslandStageData.Save(new(0, 0, 0, 1, [3, 0, 0, 0], [2, 0, 0, 0]));
        StorageData.Preferences.SetString("IslandStage.0.0.1", record);
        // A record of the third stage proves that the player is past the second. Its missing
        // arrays must be accepted too.
        StorageData.IslandStageData.Save(new(0, 0, 2, 0, null, null));
        Start();
        // The second stage counts as open with one difficulty, although its state still reads
        // locked. Winning it brings it level without disturbing the third.
        Assert.Equal(["0.0.0: normal 4", "0.0.1: locked 1", "0.0.2: head 1"], Open());
        Win(100001, 0, stars: 1);
        Assert.Equal(["0.0.0: normal 4", "0.0.1: normal 4", "0.0.2: head 1"], Open());
    }

    void Start()
    {
        // The map has to be in the scene before the systems run. Storage and configuration are
        // deliberately left untouched, so a second call acts as a restart.
        Scene.Current = new();
        MapScene.Template.Instantiate();
        contexts = new();
        systems = new(contexts);
        Ask(request => request.isRequestMetaDataInitialize = true);
        Frame();
        // Tasks pay on an account of their own.
        foreach (var task in contexts.meta.GetGroup(MetaMatcher.Task).GetEntities()) task.Destroy();
    }

    void Frame()
    {
        systems.Execute();
        // Requests last for one frame, so several that are made before the same frame are handled
        // together.
        systems.Cleanup();
    }

    void Ask(Action<MetaEntity> what) => what(contexts.meta.CreateEntity());

    /// <summary>The application enters a state; its event lasts for one frame.</summary>
    void Reach(Action<AppStateEntity> what)
    {
        // The flag for the start event is set before the frame and the whole entity is destroyed
        // after it, so later frames see no application state.
        var state = contexts.appState.CreateEntity();
        state.isAppState = state.isAppStateStartEvent = true;
        what(state);
        Frame();
        state.Destroy();
    }

    /// <summary>The state that the campaign asks the application for.</summary>
    AppStateEntity Asked()
    {
        var request = contexts.appState.GetGroup(AppStateMatcher.RequestSetAppState).GetSingleEntity()!;
        // Taking the flag away empties the request group for the next call. The entity stays
        // alive, so the caller can still read which state was asked for. With no request pending
        // the call fails here.
        request.isRequestSetAppState = false;
        return request;
    }

    List<(string, int)> Win(int stage, int difficulty, int stars) => Play(stage, difficulty, state => state.isAppStateVictory = true, 3, stars);

    /// <summary>Returns what the battle paid.</summary>
    List<(string, int)> Play(int stage, int difficulty, Action<AppStateEntity> end, int waves, int stars)
    {
        Ask(request => request.AddRequestSelectIslandStageByMetaId(stage));
        Ask(request => request.AddRequestSelectIslandStageDifficulty(difficulty));
        Ask(request => request.isRequestStartSelectedIslandStage = true);
        Frame();
        Asked();
        // Stops the test early if the stage or difficulty was locked, when another battle or none
        // would have started.
        Assert.Equal((stage, difficulty), Current());

        // The game state is reused from battle to battle, since looking it up expects a single
        // one.
        var game = contexts.game.GetGroup(GameMatcher.GameState).GetSingleEntity() ?? contexts.game.CreateEntity();
        game.isGameState = true;
        game.ReplaceGameStateCurrentWaveNumber(waves);
        game.ReplaceGameStateStars(stars);
        // Taken once the battle has begun, so that the differences below hold only what its end
        // brings. A wallet that first appeared later would have no entry here and fail the lookup.
        var before = contexts.meta.GetGroup(MetaMatcher.Wallet).GetEntities().ToDictionary(wallet => wallet.metaId.value, wallet => wallet.walletAmount.value);
        Reach(end);
        // Gives the systems one more frame after the end event before the wallets are compared.
        Frame();
        var paid = contexts.meta.GetGroup(MetaMatcher.Wallet).GetEntities()
            .Select(wallet => (wallet.metaId.value, wallet.walletAmount.value - before[wallet.metaId.value]))
            .Where(change => change.Item2 != 0).ToList();
        // Back on the main screen the current stage is let go, which leaves the campaign ready for
        // the next call.
        Reach(state => state.isAppStateMain = true);
        return paid;
    }

    (int Stage, int Difficulty)? Current()
    {
        var current = contexts.meta.GetGroup(MetaMatcher.IslandCurrentState).GetEntities();
        if (current.Length == 0) return null;
        // A battle in progress is marked on exactly two entities, its stage and its difficulty;
        // one without the other is an error.
        Assert.Equal(2, current.Length);
        return (current.Single(entity => entity.hasIslandStage).islandStageMetaId.value, current.Single(entity => entity.isIslandStageDifficulty).id.value);
    }

    /// <summary>Every open stage with its state and how many of its difficulties are open.</summary>
    string[] Open() =>
    [
        .. contexts.meta.GetGroup(MetaMatcher.IslandStage).GetEntities().Where(stage => stage.isIslandUnlockedState).Select(stage =>
        {
            var open = contexts.meta.GetGroup(MetaMatcher.IslandStageDifficulty).GetEntities()
                .Count(difficulty => difficulty.islandStageMetaId.value == stage.islandStageMetaId.value && difficulty.isIslandUnlockedState);
            // Reads province, island, stage, then state and count: "0.0.1: head 1" is the second
            // stage, with one difficulty open.
            return $"{stage.islandProvinceId.value}.{stage.islandId.value}.{stage.id.value}: {stage.ConvertIslandDifficultToString()} {open}";
        }),
    ];

    (int, int)[] Provinces() => Array.ConvertAll(contexts.meta.GetGroup(MetaMatcher.IslandProvinceProgress).GetEntities(),
        province => (province.islandProvinceProgress.completed, province.islandProvinceProgress.total));

    (int, int) SelectedIsland()
    {
        // Stages and difficulties can be selected at the same time, so the island has to be
        // matched together with the selection.
        var island = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.Island, MetaMatcher.Selected)).GetSingleEntity()!;
        return (island.islandProvinceId.value, island.id.value);
    }

    /// <summary>
    /// Returns the stored text itself rather than a loaded object, so the tests also pin down the
    /// saved format.
    /// </summary>
    static string Record(string stage) => StorageData.Preferences.GetString($"IslandStage.{stage}");
}
