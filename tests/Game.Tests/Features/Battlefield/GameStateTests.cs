/*
 * Plays the rules of waves, defeat, victory and stars by running GameStateSystems over hand-made
 * entities. Begin rebuilds the stage's meta data and passes the loading and start events, Frame
 * moves the clock and executes the systems, and the tests then read State, the waves or the
 * requests left behind. No other systems run here, so a test raises and lowers the events of units
 * and buildings itself. A test that plays several battles on the same contexts calls End before
 * the next Begin.
 */
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Features.AppStateFeature;
using Game.Runtime.Features.GameFeatures.GameStateFeature;

namespace Game.Tests.Features.Battlefield;

/// <summary>The rules of waves and results, over entities that carry nothing but what the rules read.</summary>
public class GameStateTests
{
    /// <summary>
    /// These serve both as the Id of the played difficulty and as the index into isLost, so the
    /// columns of the defeat table must keep this order.
    /// </summary>
    const int Normal = 0, Hard = 1, Insane = 2, Legacy = 3;

    /// <summary>
    /// A sixteenth of a second is exact in binary floating point: sixteen frames add up to 1
    /// without rounding, so delays can be checked to the frame.
    /// </summary>
    const float Step = 0.0625f;

    readonly Contexts contexts = new();
    readonly GameStateSystems systems;

    public GameStateTests()
    {
        // Static state outlives the instance that xUnit makes for a test, so it is reset before
        // the systems are built.
        StaticState.Reset();
        systems = new(contexts);
    }

    /// <summary>
    /// Looked up at each read, so that a test with several battles holds no entity from an earlier
    /// one.
    /// </summary>
    GameEntity State => contexts.game.GetGroup(GameMatcher.GameState).GetSingleEntity()!;

    [Fact]
    public void Waves_follow_each_other_by_their_delays()
    {
        // Delays of 1, 0.5 and 0.5 seconds take 16, 8 and 8 frames, each counted from the
        // activation of the wave before. The second wave asks for zero wolves and so is marked
        // empty, yet it still takes its turn.
        Begin(Normal, Wave(1, "wolf", 2), Wave(0.5f, "wolf", 0), Wave(0.5f, "golem", 1));
        Assert.Equal([false, true, false], Waves().Select(wave => wave.isGameStateWaveEmpty));
        Assert.Equal("", Activated());
        Frame(15);
        Assert.Equal("", Activated());
        Frame(1);
        Assert.Equal("1", Activated());
        Assert.Equal((2, "wolf"), Spawned());
        Frame(8);
        Assert.Equal("1 2", Activated());
        Frame(8);
        Assert.Equal("1 2 3", Activated());
        Assert.Equal((1, "golem"), Spawned());
    }

    [Fact]
    public void A_wave_counts_once_however_its_enemies_die()
    {
        // The second wave is 99 seconds away, so it stays out of the test but keeps the battle
        // from being won.
        Begin(Normal, Wave(0, "wolf", 2), Wave(99, "wolf", 1));
        Frame(2);
        GameEntity first = Enemy(1), second = Enemy(1);
        Kill(first);
        Frame();
        Assert.Equal(0, State.gameStateCurrentWaveNumber.value);
        Kill(second);
        // Both deaths are up in the same frame, and the wave number must still rise by one, not
        // two.
        first.isUnitDeadEvent = true;
        Frame();
        Assert.Equal(1, State.gameStateCurrentWaveNumber.value);
        first.isUnitDeadEvent = second.isUnitDeadEvent = false;

        // A latecomer of a wave that is already counted: its death must neither raise the number
        // again nor bring victory.
        var late = Enemy(1);
        Frame();
        Kill(late);
        Frame();
        Assert.Equal((1, false), (State.gameStateCurrentWaveNumber.value, State.isGameStateVictory));
    }

    [Theory]
    [InlineData("monastery", true, true, true, true)]
    [InlineData("shrine", false, true, true, false)]
    [InlineData("last squad", true, true, true, false)]
    [InlineData("last squad, but one heals", false, false, false, false)]
    [InlineData("last squad, but one can be bought back", false, false, false, false)]
    [InlineData("last squad, and the wallet is empty", true, true, true, false)]
    [InlineData("last squad, but one can be summoned", false, false, false, false)]
    [InlineData("no squad yet", false, false, false, false)]
    public void Each_difficulty_has_its_own_defeats(string loss, params bool[] isLost)
    {
        foreach (var difficulty in (int[])[Normal, Hard, Insane, Legacy])
        {
            Begin(difficulty, Wave(9, "wolf", 1));
            Lose(loss);
            Frame();
            // The difficulty stands on both sides of the comparison so that a failure tells which
            // one it was.
            Assert.Equal((difficulty, isLost[difficulty]), (difficulty, State.isGameStateDefeat));
            Assert.Equal(isLost[difficulty], State.hasGameStateCompleteDelay);
            End();
        }
    }

    [Theory]
    [InlineData(0, 0, 3)]
    [InlineData(2, 0, 1)]
    [InlineData(2, 1, 2)]
    [InlineData(2, 2, 3)]
    public void Stars_are_won_by_the_shrines_that_are_held(int shrines, int cleansed, int stars)
    {
        Begin(Normal, Wave(0, "wolf", 1));
        Frame(2);
        // A victory in time turns a defeat.
        Lose("monastery");
        Frame();
        Assert.True(State.isGameStateDefeat);
        // Nothing here lowers the monastery's desecration event, so the building is removed before
        // the frames that follow.
        Clear();
        // Without shrines the victory is worth three stars. With two it is worth one, and one more
        // for each that is cleansed: 2 and 1 give 2 stars.
        for (var i = 0; i < shrines; i++)
        {
            var shrine = contexts.game.CreateEntity();
            shrine.isBuilding = shrine.isBuildingShrine = true;
            shrine.isBuildingCleansedState = i < cleansed;
        }
        Kill(Enemy(1));
        // The delay that began with the defeat is still running after these 15 frames and has run
        // out two frames later.
        Frame(15);
        Assert.Equal((true, false, stars, false), (State.isGameStateVictory, State.isGameStateDefeat, State.gameStateStars.value, State.isGameStateComplete));
        Frame(2);
        Assert.True(State.isGameStateComplete);
        var asked = contexts.appState.GetGroup(AppStateMatcher.RequestSetAppState).GetSingleEntity()!;
        Assert.Equal((true, false), (asked.isAppStateVictory, asked.isAppStateDefeat));
    }

    [Fact]
    public void A_result_that_still_waits_ends_with_its_battle()
    {
        Begin(Normal, Wave(0, "wolf", 1));
        Lose("monastery");
        Frame(3);
        Clear();
        End();
        Begin(Normal, Wave(99, "wolf", 1));
        // Twenty frames are more than the delay needs, so a result left over from the first battle
        // would show by now.
        Frame(20);
        Assert.Equal((false, false), (State.isGameStateDefeat, State.isGameStateComplete));
        Assert.Equal(0, contexts.appState.GetGroup(AppStateMatcher.RequestSetAppState).count);
    }

    [Fact]
    public void Whoever_leaves_as_the_result_comes_does_not_see_it()
    {
        Begin(Normal, Wave(99, "wolf", 1));
        Lose("monastery");
        Frame(16);
        Assert.True(State.hasGameStateCompleteDelay);
        // The player asks for the main screen while the result is pending. The delay runs out
        // within the next two frames and must not put a defeat in place of that request.
        contexts.appState.CreateSetRequest().isAppStateMain = true;
        Frame(2);
        Assert.True(contexts.appState.GetGroup(AppStateMatcher.RequestSetAppState).GetSingleEntity()!.isAppStateMain);
    }

    /// <summary>
    /// The skipped time is spent on the waves in turn. Of 12 seconds, 7 activate the first wave;
    /// the other 5 give chunk 2 its full 4 seconds of movement and leave 5 of the second wave's 10.
    /// Of 30 seconds, 13 remain after both delays, enough for 4 on chunk 3 and 10 on chunk 4. Were
    /// the second delay taken once per chunk, chunk 4 would get just 3.
    /// </summary>
    [Theory]
    [InlineData(5, "1:2", "")]
    [InlineData(12, "1:0 2:5", "2:4")]
    [InlineData(30, "1:0 2:0", "2:4 3:4 4:10")]
    public void A_battle_can_begin_as_if_time_had_passed(float seconds, string delays, string chunks)
    {
        // The second wave brings two chunks; its delay passes once.
        Begin(Normal, false, Wave(7, "wolf", 1), new() { delay = 10, chunks = [new() { number = 3 }, new() { number = 4 }] });
        for (var number = 2; number <= 4; number++)
        {
            var chunk = contexts.game.CreateEntity();
            chunk.isIslandChunk = true;
            chunk.AddIslandChunkNumber(number);
            chunk.AddIslandChunkMoveDuration(number == 4 ? 10 : 4);
            chunk.AddIslandChunkMoveSpeed(1);
            chunk.AddIslandChunkCurrentMoveTime(0);
        }
        contexts.game.CreateEntity().AddRequestGameStateWaveSkipTime(seconds);
        // No time passes in this frame, so the numbers below come from the skip alone.
        Clock.Advance(0);
        systems.Execute();
        // Waves that neither count down nor are activated are left out, which is why the second is
        // missing after 5 seconds.
        Assert.Equal(delays, string.Join(' ', Waves().Where(wave => wave.hasGameStateWaveDelayCounter || wave.isGameStateWaveActivatedState)
            .Select(wave => $"{wave.gameStateWaveNumber.value}:{(wave.hasGameStateWaveDelayCounter ? wave.gameStateWaveDelayCounter.value : 0)}")));
        Assert.Equal(chunks, string.Join(' ', contexts.game.GetGroup(GameMatcher.RequestIslandChunkSkipTime).GetEntities()
            .Select(request => $"{request.requestIslandChunkSkipTime.chunkNumber}:{request.requestIslandChunkSkipTime.time}")));
    }

    void Begin(int difficulty, params WaveData[] waves) => Begin(difficulty, true, waves);

    /// <summary>
    /// With start false the battle stays at loading, its waves made but not yet running, which is
    /// where a time skip is asked for. The old meta entities go first, so that one stage and one
    /// difficulty are current.
    /// </summary>
    void Begin(int difficulty, bool start, params WaveData[] waves)
    {
        foreach (var old in contexts.meta.GetEntities()) old.Destroy();
        Clear();
        var stage = contexts.meta.CreateEntity();
        stage.AddIslandStage("", "", null!, waves);
        stage.AddIndex(4);
        stage.AddId(1);
        stage.AddIslandId(2);
        stage.AddIslandProvinceId(3);
        stage.isIslandCurrentState = true;
        var played = contexts.meta.CreateEntity();
        played.isIslandStageDifficulty = played.isIslandCurrentState = true;
        played.AddId(difficulty);
        played.AddIslandStageDifficultyWavesData(waves);
        Pass(state => state.isAppStateGameLoading = state.isAppStateStartEvent = true);
        if (start) Pass(state => state.isAppStateGame = state.isAppStateStartEvent = true);
    }

    /// <summary>
    /// Passes the end event of the game state, which drops a result that is still pending.
    /// </summary>
    void End() => Pass(state => state.isAppStateGame = state.isAppStateEndEvent = true);

    /// <summary>The application's state with its events, for one frame.</summary>
    void Pass(Action<AppStateEntity> what)
    {
        var state = contexts.appState.CreateEntity();
        state.isAppState = true;
        what(state);
        // The events live for exactly this frame, which also moves the clock by one Step.
        Frame();
        state.Destroy();
    }

    void Frame(int count = 1)
    {
        for (var i = 0; i < count; i++)
        {
            Clock.Advance(Step);
            systems.Execute();
        }
    }

    void Clear()
    {
        foreach (var old in contexts.ui.GetEntities()) old.Destroy();
        // Enemies are not among these: what a test has spawned with Enemy stays.
        foreach (var old in contexts.game.GetGroup(GameMatcher.AnyOf(GameMatcher.Building, GameMatcher.UnitPlayer)).GetEntities()) old.Destroy();
    }

    /// <summary>
    /// Builds the entities behind a loss, steered by words within the text. The squad cases share
    /// one dead hero and differ in a single point: a living unit inside a building, a slot that can
    /// still be summoned, or a wallet that can pay.
    /// </summary>
    void Lose(string what)
    {
        if (what is "monastery" or "shrine")
        {
            var building = contexts.game.CreateEntity();
            building.isBuilding = building.isBuildingActiveState = building.isBuildingDesecratedStateEvent = true;
            building.isBuildingMonastery = what == "monastery";
            building.isBuildingShrine = what == "shrine";
            return;
        }
        if (what == "no squad yet") return;

        var hero = contexts.game.CreateEntity();
        hero.isUnit = hero.isUnitPlayer = hero.isUnitDeadEvent = true;
        var slot = contexts.ui.CreateEntity();
        slot.isSquadsMenuItem = slot.isSquadsMenuItemControl = slot.isEnabledState = true;
        slot.AddUnitMetaId("archers");
        slot.isInactiveState = !what.Contains("summoned");
        slot.isUnavailableState = what.Contains("summoned");
        if (what.Contains("heals"))
        {
            var other = contexts.game.CreateEntity();
            other.isUnitPlayer = other.isUnitAlive = true;
            other.AddUnitInBuilding(0);
        }
        var unit = contexts.meta.CreateEntity();
        unit.isUnit = true;
        unit.AddMetaId("archers");
        unit.AddUnitRespawnCost(5);
        unit.AddUnitRespawnCurrency("pearls");
        var wallet = contexts.meta.CreateEntity();
        wallet.isWallet = true;
        wallet.AddMetaId("pearls");
        // The respawn costs 5 pearls, so 5 can buy the squad back and 4 fall one short.
        wallet.AddWalletAmount(what.Contains("bought") ? 5 : 4);
    }

    GameEntity Enemy(int wave)
    {
        var enemy = contexts.game.CreateEntity();
        enemy.isUnit = enemy.isUnitEnemy = enemy.isUnitAlive = true;
        enemy.AddUnitWaveNumber(wave);
        return enemy;
    }

    static void Kill(GameEntity enemy)
    {
        enemy.isUnitAlive = false;
        enemy.isUnitDeadEvent = true;
    }

    GameEntity[] Waves() => contexts.game.GetGroup(GameMatcher.GameStateWave).GetEntities();

    string Activated() => string.Join(' ', Waves().Where(wave => wave.isGameStateWaveActivatedState).Select(wave => wave.gameStateWaveNumber.value));

    (int, string) Spawned()
    {
        // Earlier spawn requests are still there, as nothing here consumes them; the last one
        // belongs to the newest wave with enemies.
        var request = contexts.game.GetGroup(GameMatcher.RequestSpawnUnitEnemy).GetEntities().Last().requestSpawnUnitEnemy;
        return (request.count, request.metaId);
    }

    static WaveData Wave(float delay, string enemy, int count) =>
        new() { delay = delay, chunks = [new() { number = 2, enemies = [new() { id = enemy, count = count }] }] };
}
