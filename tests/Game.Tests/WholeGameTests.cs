/*
 * Plays the game without a window to check repeatability, saving at awkward moments and the order
 * in which features act. Tests bring a HeadlessGame or a Scenario to a known point by script or by
 * call, disturb it with a request, a restart or another frame time, and compare the entities or
 * stored data afterwards. Several repeat the same course with a different number of frames,
 * because the faults they guard against depend on the exact frame.
 */
using System.Numerics;
using Content.Islands;
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Data;
using Game.Runtime.Features.FeedbackFeature;
using Game.Runtime.Features.GameFeatures;
using Game.Runtime.Features.MetaFeatures;

namespace Game.Tests;

/// <summary>Promises of the headless game, and rules that only show where features meet.</summary>
public sealed class WholeGameTests
{
    static readonly string ScriptFolder = Path.Combine(ContentFolder.Root, "..", "tests", "pilot");

    /// <summary>
    /// Each text file below the folder becomes a test case of its own, named by its relative path,
    /// so a new script is picked up without a change here.
    /// </summary>
    public static TheoryData<string> Scripts =>
        [.. Directory.EnumerateFiles(ScriptFolder, "*.txt", SearchOption.AllDirectories).Select(static path => Path.GetRelativePath(ScriptFolder, path))];

    [Theory]
    [Trait("Category", "Slow")]
    [MemberData(nameof(Scripts))]
    public void Every_pilot_script_plays_without_a_window(string script)
    {
        using var game = new HeadlessGame();
        // Scripts may wait for effects.
        FeedbackView.ShowsEffects = true;
        game.Play(File.ReadAllText(Path.Combine(ScriptFolder, script)), script);
    }

    [Fact]
    public void A_script_that_does_not_wait_gets_its_stage_and_sees_no_screen_before_it_is_there()
    {
        // The stage is asked for while the program is still starting, so the request has to wait
        // until it can be carried out.
        using var game = new HeadlessGame(Profiles.AfterStages(1)).Play("wait 0.01\nabsent Pause\nstage 100001\nuntil Pause");
        Assert.True(game.IsIn(AppStateMatcher.AppStateGame));
    }

    [Fact]
    public void The_same_seed_and_taps_give_the_same_battle_whatever_was_played_and_shown_before()
    {
        var alone = Fight(seed: 4, looks: 1);
        // Another seed must change the places. Without this check, equal results could mean that
        // the comparison sees nothing of the battle.
        Assert.NotEqual(alone, Fight(seed: 5, looks: 1));
        Assert.Equal(alone, Fight(seed: 4, looks: 2));

        static string[] Fight(int seed, int looks)
        {
            using var battle = new Scenario(seed: seed).Start("yard", "sword*2+bow*3+incorporeal");
            // Looks draw on a random source of their own. Seeding it differently and turning the
            // cards must not move a unit or a shot.
            RandomSource.Looks.Seed(looks);
            SkeletonAnimation.Card = SkeletonAnimation.TurnCard(new(looks, -1, 1));
            battle.Game.FrameTime = 1f / 30;
            battle.Squad("bows", battle.Tile(1, 1));
            // 900 frames at 1/30 s make 30 s of battle, with one line of places per frame, so a
            // deviation shows at the frame where it begins.
            return [.. Enumerable.Range(0, 900).Select(_ => string.Join(' ', battle.Frames().All(GameMatcher.Transform).SelectMany(PlacesOf)))];
        }

        // Of units, of what flies, and of where a unit's next shot would leave.
        static IEnumerable<Vector3> PlacesOf(GameEntity entity) =>
            [entity.Position, .. entity.hasEnemySiegeProjectileShotPoint ? [entity.enemySiegeProjectileShotPoint.value.Position] : (Vector3[])[]];
    }

    /// <summary>Land that was seen before is there at once; new land takes long on a slow machine.</summary>
    [Theory]
    [InlineData(0, 17)]
    [InlineData(40, 35)]
    public void A_battle_starts_alike_on_every_machine(int landFrames, int milliseconds)
    {
        string[] stages = ["100001", "110201", "120202", "130202"];
        using var game = HeadlessGame.AtMainScreen();
        // ToArray plays these starts now. Left lazy, they would run during the comparison, under
        // the changed land growth and frame time, and prove nothing.
        var expected = stages.Select(Start).ToArray();
        LandGrowth.Frames = landFrames;
        game.FrameTime = milliseconds / 1000f;
        Assert.Equal(expected, stages.Select(Start));

        string Start(string stage)
        {
            var battle = game.StartStage(stage).Run(1).Contexts.game;
            var pool = battle.ManaPools.First!;
            var buildings = battle.AllOf(GameMatcher.Building, GameMatcher.BuildingHealthCurrent)
                .Select(static building => $"{building.buildingHealthCurrent.value} health, mana in {building.buildingManaChargeTime.value} s");
            var heroes = battle.AllOf(GameMatcher.UnitHero)
                .Select(static hero => $"{hero.metaId.value} {hero.unitTier.value} {hero.unitHealth.value} {hero.flatMovementSpeed.value}");
            // Mana, building health, charge times and heroes go into one text, so a difference in
            // any of them fails the comparison and can be read from it.
            return string.Join('\n', [$"{pool.manaCurrent.value} of {pool.manaLimit.value} mana", .. buildings, .. heroes]);
        }
    }

    [Fact]
    public void A_program_that_ends_right_after_a_victory_has_saved_it_with_its_reward_or_not_at_all()
    {
        // Two reference points: the stored pair without a victory, and the pair once a victory has
        // had time to be saved. They must differ for the next check to mean anything.
        var (before, after) = (Play("wait 0"), Play("win\nwait 1"));
        Assert.NotEqual(before, after);
        // The pair is compared as a whole: a stage saved as won without its coins, or coins
        // without the stage, matches neither reference.
        for (var frames = 0; frames < 4; frames++) Assert.True(Play("win", frames) is var saved && (saved == before || saved == after), $"{saved}");

        static (int Won, int Coins) Play(string script, int frames = 0)
        {
            // The restart cuts the program off the given number of frames after the script; what
            // is loaded next is what had been stored by then.
            using var game = HeadlessGame.AtMainScreen().StartStage("100001").Run(1).Play(script).Frames(frames).Restart();
            return (StorageData.IslandStageData.Load(0, 0, 1).state, StorageData.Wallet.Load(LocalDataBase.GetSoftCurrencyId()));
        }
    }

    [Fact]
    public void A_new_player_gets_the_first_boosters_however_soon_the_first_start_ends()
    {
        for (var frames = 0; frames < 4; frames++)
        {
            using var game = new HeadlessGame();
            // Set before the first frame runs, so the first start hands out 3.
            RootConfig.Instance.consumablesBundleConfig.boosters[0].initialQuantity = 3;
            // The first start ends 0 to 3 frames after consent. The second must neither miss the
            // gift nor give it again, so exactly 3 remain.
            game.Until("Consent/Accept").Tap("Consent/Accept").Frames(frames).Restart().UntilBattleStarts();
            Assert.Equal(3, game.Contexts.meta.AllOf(MetaMatcher.ConsumableBooster).First!.consumableQuantity.value);
        }
    }

    [Fact]
    public void Two_starts_in_successive_frames_leave_one_current_stage()
    {
        using var game = HeadlessGame.AtMainScreen();
        var meta = game.Contexts.meta;
        // The second pair of requests arrives one frame after the first, while that start is still
        // under way. The later stage must win and leave no second current stage or difficulty.
        foreach (var stage in (int[])[100000, 100001])
        {
            meta.CreateEntity().AddRequestSelectIslandStageByMetaId(stage);
            meta.CreateEntity().isRequestStartSelectedIslandStage = true;
            game.Frames();
        }
        game.UntilBattleStarts();

        Assert.Equal(100001, Assert.Single(meta.CurrentStage).islandStageMetaId.value);
        Assert.Equal(100001, Assert.Single(meta.CurrentDifficulty).islandStageMetaId.value);
    }

    [Fact]
    public void Tiles_take_taps_only_once_their_chunk_has_joined()
    {
        using var game = HeadlessGame.AtMainScreen().StartStage("100000").Run(1);
        var colliders = Scene.Current.Live<Collider>().Where(static collider => collider.Enabled).Select(static collider => collider.InstanceId).ToHashSet();
        var tiles = game.Contexts.game.AllOf(GameMatcher.Tile, GameMatcher.SelectColliderId);

        // Makes sure that some tile is still switched off, or the next check would not cover that
        // side.
        Assert.Contains(tiles, static tile => !tile.isTileEnabled);
        Assert.All(tiles, tile => Assert.Equal(tile.isTileEnabled, colliders.Contains(tile.selectColliderId.value)));
    }

    [Fact]
    public void Chunks_that_join_in_reverse_order_show_the_island_up_to_the_highest()
    {
        using var game = HeadlessGame.AtMainScreen().StartStage("100000").Run(1);
        var shown = new GeometryListener();
        game.Contexts.game.AllOf(GameMatcher.Island).First!.AddIslandUpdateGeometryListener(shown);
        // Chunk 3 joins before chunk 2. The listener keeps the last phase it was told, so a result
        // of 3 shows that the later, lower chunk did not take the island back.
        foreach (var number in (int[])[3, 2])
        {
            var chunk = game.Contexts.game.AllOf(GameMatcher.IslandChunk).Single(chunk => chunk.islandChunkNumber.value == number);
            chunk.isActivated = chunk.isRequestSelfSetIslandChunkConnected = true;
            game.Frames();
        }

        Assert.Equal(3, shown.Phase);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Leaving_as_a_wave_starts_spawns_nobody(int framesBefore)
    {
        using var game = HeadlessGame.AtMainScreen().StartStage("100000");
        var waiting = game.Contexts.game.AllOf(GameMatcher.GameStateWaveDelayCounter);
        // Stops while the countdown is above zero but has at most framesBefore frames left, so
        // leaving overlaps with the start of the wave. The limit of 120 ends the wait if that
        // never comes.
        game.Until(() => waiting.Any(wave => wave.gameStateWaveDelayCounter.value is > 0 and var left && left <= framesBefore * game.FrameTime), 120);
        game.Contexts.meta.CreateEntity().isRequestGameLevelUnload = true;
        game.UntilMainScreen();

        // Checked back at the main screen: a wave that still spawned during the unloading would
        // leave its units behind here.
        Assert.Empty(game.Contexts.game.AllOf(GameMatcher.Unit));
    }

    sealed class GeometryListener : IIslandUpdateGeometryListener
    {
        public int Phase { get; private set; }

        public void OnIslandUpdateGeometry(GameEntity entity, int phase) => Phase = phase;
    }
}
