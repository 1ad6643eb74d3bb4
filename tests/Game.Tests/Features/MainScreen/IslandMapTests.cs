/*
 * Plays the main screen's island map in a headless game: turning it, its sky and camera, the stage
 * banners, the news of unlocked content, and the opening of islands and provinces. MapGame starts
 * with a number of stages already won; many tests start a battle, call WinAndReturn and check what
 * the map shows afterwards. Islands count from zero in the code, while Isle-n and Banner-n on the
 * screen count from one, so Isle-4 is island 3. The waits matter, since many checks look at the
 * middle of a move. Random storms of input at the end look for states from which the next battle
 * cannot be started.
 */
using System.Numerics;
using Content.Islands.Meshes;
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Features.MetaFeatures.IslandsGearFeature;

namespace Game.Tests.Features.MainScreen;

public class IslandMapTests
{
    [Fact]
    public void An_island_passes_through_every_slot_and_turns_back_without_a_jump()
    {
        using var map = new MapGame(won: 1);
        var game = map.Game;
        Vector3 front = map.PlaceOf(0), beside = map.PlaceOf(1), far = map.PlaceOf(2);
        // Islands further off than the neighbour share one far slot, so island 4 stands where
        // island 2 does.
        Assert.Equal(far, map.PlaceOf(4));
        List<Vector3> trail = [far];
        // Follows island 3 frame by frame, so that its whole path can be judged and not just its
        // end.
        game.FrameEnded += () => trail.Add(map.PlaceOf(3));

        game.Tap("Isle-4").Run(1.2f);
        // The island has to come by way of the neighbouring slot and not straight from the far one
        // to the front.
        Assert.True(trail.Min(place => Vector3.Distance(place, beside)) < 8);
        Assert.True(Vector3.Distance(front, map.PlaceOf(3)) < .01f);

        game.Contexts.meta.TurnMapTo(1);
        // Changes the goal in the middle of the move. With island 2 in front, island 3 must end up
        // beside it.
        game.Run(.5f).Contexts.meta.TurnMapTo(2);
        game.Run(1.5f);
        Assert.True(Vector3.Distance(beside, map.PlaceOf(3)) < .01f);
        // Pairs each place with the next and takes the longest step. Places at 0, 4 and 30 would
        // give steps of 4 and 26, and the 26 would fail as a jump.
        Assert.True(trail.Zip(trail.Skip(1), Vector3.Distance).Max() < 15);
    }

    [Fact]
    public void An_arrow_turns_the_map_once_and_the_name_changes_late_in_the_move()
    {
        using var map = new MapGame(won: 1);
        var game = map.Game;
        // The first island is in front, so there is nothing before it to turn to.
        game.Tap("Previous").Run(1.2f);
        Assert.Equal(0, map.Front);

        // The second tap falls into the move and must not add another turn. After half a second
        // the old name still stands.
        game.Tap("Next").Tap("Next").Run(.5f);
        Assert.True(map.Says("Headline", "Isle 0.0"));
        Assert.False(game.IsShown("LockPanel"));
        game.Run(.6f);
        Assert.Equal(1, map.Front);
        Assert.True(map.Says("Headline", "Isle 0.1"));
        Assert.True(game.IsShown("LockPanel"));
        Assert.False(game.IsShown("Banner-1"));
    }

    [Theory]
    [InlineData("", "drag 320 300 80 300 0.2", 2)]
    [InlineData("", "drag 80 300 320 300 0.2", 0)]
    [InlineData("", "drag 200 220 200 420 0.2", 1)]
    [InlineData("tap TopBar/Settings", "drag 320 60 80 60 0.2", 1)]
    [InlineData("tap Navigation/Store", "drag 320 100 80 100 0.2", 1)]
    public void A_swipe_turns_the_map_only_sideways_and_only_while_the_map_is_in_use(string before, string swipe, int front)
    {
        // Three wins bring the second island to the front, so a swipe to the left ends on 2, one
        // to the right on 0, and an ignored one leaves 1.
        using var map = new MapGame(won: 3);
        map.Game.Play(before).Play(swipe).Run(1.2f);
        Assert.Equal(front, map.Front);
    }

    [Fact]
    public void An_arrow_late_in_a_move_leaves_name_and_arrows_right()
    {
        using var map = new MapGame(won: 1);
        map.Game.Tap("Isle-4").Run(.8f).Tap("Next").Run(1.2f);
        Assert.True(map.Says("Headline", "Isle 0.4"));
        // Island 4 is the last, so Next does nothing there and must not block the Previous that
        // follows at once.
        map.Game.Tap("Next").Tap("Previous").Run(1.2f);
        Assert.Equal(3, map.Front);
    }

    [Fact]
    public void The_sky_fades_to_the_biome_in_front_from_where_it_stands_and_no_material_changes()
    {
        using var map = new MapGame(won: 1);
        var around = Scene.Current.Find<Surroundings>()!;
        BiomeMaterials golden = BiomeMaterials.Of(LandLook.Golden), autumn = BiomeMaterials.Of(LandLook.Autumn);
        Vector4 from = golden.SkyMaterial.GetVector("_Top_Color"), to = autumn.SkyMaterial.GetVector("_Top_Color");
        // How far the sky has gone from golden to autumn: 0 is golden, 1 is autumn, measured as a
        // share of the distance between the two colours.
        float Share() => Vector4.Distance(from, around.Sky!.ReadVector("_Top_Color")) / Vector4.Distance(from, to);

        map.Game.Contexts.meta.TurnMapTo(1);
        map.Game.Run(.5f);
        Assert.InRange(Share(), .45f, .55f);
        map.Game.Contexts.meta.TurnMapTo(2);
        map.Game.Run(.5f);
        // Island 2 is golden again. The fade sets out from about .5 and is half done, which leaves
        // .25; had it set out from full autumn, the share would be .5.
        Assert.InRange(Share(), .2f, .3f);
        map.Game.Run(1).Tap("Next").Run(1.2f);
        Assert.Equal(1, Share(), 3);
        Assert.Same(autumn.Light, around.Light);
        // The fade must not write into the biome's own material, or golden would have lost its
        // colour here.
        Assert.Equal(from, golden.SkyMaterial.GetVector("_Top_Color"));
    }

    [Fact]
    public void The_camera_draws_back_for_a_wider_island()
    {
        using var map = new MapGame(won: 1);
        var camera = IslandsGearCameraRigView.Camera!.Transform;
        var wide = map.Game.Contexts.meta.AllOf(MetaMatcher.Island).First(island => island.id.value == 1);
        // Wide enough to push the camera to its greatest allowed distance.
        wide.islandMapBoundsData.width = 500;
        var farthest = Assets.Current.Load<IslandsGearCameraRigConfig>(IslandsGearCameraRigConfig.AssetName).maxCameraDistance;
        // The camera stands on the negative side of its local Z axis, so the negated value is its
        // distance.
        var near = -camera.LocalPosition.Z;
        map.Game.Tap("Next").Run(.2f);
        // Early in the move the camera must already be on its way but not yet there, which rules
        // out a jump.
        Assert.InRange(-camera.LocalPosition.Z, near + 1, farthest - 1);
        map.Game.Run(3);
        Assert.Equal(farthest, -camera.LocalPosition.Z, .1f);
    }

    [Fact]
    public void A_banner_starts_its_stage_once_it_has_grown_and_unless_it_is_locked()
    {
        using var map = new MapGame(won: 4);
        var game = map.Game;
        // Four wins are three on the first island and one on the second, so Banner-3 is locked
        // here. Banner-2 is open, but the map has only just appeared.
        game.Tap("Banner-3").Tap("Banner-2").Run(.3f);
        Assert.Null(map.PlayedStage);

        // The same rule after a turn: the banner of the won stage is tapped while it grows, and
        // the tap must not be kept for later.
        game.Tap("Previous").Run(.3f).Tap("Banner-3").Run(1);
        Assert.Null(map.PlayedStage);
        game.Tap("Banner-3").UntilBattleStarts();
        // The last digits count the stages of the first island from zero, so its third banner
        // plays 100002.
        Assert.Equal(100002, map.PlayedStage);
        Assert.False(game.IsShown("Islands") || IslandsGearCameraRigView.Camera!.Enabled);
    }

    [Fact]
    public void New_stars_wait_for_the_last_popup_and_outlive_a_restart()
    {
        // Both kinds of content unlock at level 1, so one victory brings two popups in a row.
        using var map = new MapGame(won: 1, root => root.userContentConfig.mana.level = root.userContentConfig.unitSpears.level = 1);
        var game = map.Game.Tap("BattleButton/Battle");
        map.WinAndReturn(stars: 3).Run(.5f);
        var content = RootConfig.Instance.userContentConfig;
        Assert.True(map.Says("Unlocked", content.unitSpears.header));

        // Too early, then in time and at once again.
        game.Tap("Unlocked").Run(.6f).Tap("Unlocked").Tap("Unlocked").Run(1.1f);
        Assert.True(map.Says("Unlocked", content.mana.header));
        // The list holds stars per stage: 0 is open without stars, -1 is locked. The three new
        // stars stay hidden while a popup is still up.
        Assert.Equal([2, 0, -1], map.Banners(0));
        game.Tap("Unlocked").Run(.5f);
        Assert.False(game.IsShown("Unlocked"));
        Assert.Equal([2, 3, 0], map.Banners(0));

        game.Restart().UntilMainScreen().Run(1);
        Assert.Equal([2, 3, 0], map.Banners(0));
        Assert.True(game.IsShown("Banner-2/stage-insane") && !game.IsShown("Banner-2/stage-locked"));
    }

    [Fact]
    public void News_that_has_faded_out_does_not_come_back_before_the_next()
    {
        using var map = new MapGame(won: 1, root => root.userContentConfig.mana.level = root.userContentConfig.unitSpears.level = 1);
        map.Game.Tap("BattleButton/Battle");
        map.WinAndReturn().Run(1.5f).Tap("Unlocked");
        var content = RootConfig.Instance.userContentConfig;
        // Holds on to the label itself, because its text is about to change and could not be used
        // to find it again.
        var header = map.Game.Find("Unlocked")!.GetComponentsInChildren<Label>().Single(label => label.Text == content.unitSpears.header);
        // Waits for the label to fade out and then in again. By the time it is visible once more
        // it must carry the next header.
        map.Game.Until(() => header.Alpha < .1f).Until(() => header.Alpha > .2f);
        Assert.Equal(content.mana.header, header.Text);
    }

    [Fact]
    public void News_that_a_hasty_start_overtakes_stay_out_of_the_battle_and_come_after_it()
    {
        using var map = new MapGame(won: 1, root => root.userContentConfig.mana.level = 1);
        var game = map.Game.Tap("BattleButton/Battle");
        // Presses the battle button through its entity in the moment of return, before the popup
        // has had time to appear.
        map.WinAndReturn().Contexts.ui.AllOf(UiMatcher.BattleButtonMenu).First!.isRequestSelfSelect = true;
        game.UntilBattleStarts().Run(.5f);
        Assert.False(game.IsShown("Unlocked"));

        // Leaves the battle by request; the news that was held back has to come now.
        game.Contexts.meta.CreateEntity().isRequestGameLevelUnload = true;
        game.Run(1);
        Assert.True(map.Says("Unlocked", RootConfig.Instance.userContentConfig.mana.header));
    }

    [Theory]
    [InlineData("")]
    [InlineData("tap Next")]
    [InlineData("tap Isle-5")]
    public void A_new_island_stays_locked_until_its_unlock_has_played_with_the_buttons_inert(string detour)
    {
        // The victory to come is the third and completes the first island, so the second waits for
        // its unlock.
        using var map = new MapGame(won: 2);
        var game = map.Game.Tap("BattleButton/Battle");
        map.WinAndReturn().Run(.5f).Play(detour).Run(1.2f);
        // However the player strays first, the strip keeps the new island locked until the unlock
        // button is pressed.
        Assert.Equal("unlocked locked locked locked locked", map.Strip);

        var battle = game.Tap("BattleButton/Unlock").Find("BattleButton/Battle")!;
        Assert.True(battle.GetComponentInParent<CanvasGroup>()!.Alpha < 1);
        // Taps the battle button and the store while the unlock plays. Neither may do anything,
        // now or afterwards.
        game.Run(.3f).Tap("BattleButton/Battle").Tap("Navigation/Store").Until("LockPanel", 1);
        Assert.True(map.Level(1).isIslandLockedState);
        Assert.False(Control.IsAllowed(battle.Transform));
        game.Run(2);
        Assert.True(game.IsShown("IslandsMenu") && !game.IsShown("LockPanel"));
        // The unlock brings the map to the new island even when the player had turned to another
        // one.
        Assert.Equal((1, "unlocked head locked locked locked"), (map.Front, map.Strip));
        Assert.Null(map.PlayedStage);

        game.Tap("Banner-1").UntilBattleStarts();
        Assert.Equal(100100, map.PlayedStage);
    }

    [Fact]
    public void The_map_returns_on_the_island_that_the_battle_button_led_to()
    {
        using var map = new MapGame(won: 3);
        // The map is turned to island 3 on purpose; the battle button still leads to the next open
        // stage, which is on island 1.
        map.Game.Tap("Isle-4").Run(1.2f).Tap("BattleButton/Battle");
        map.WinAndReturn().Run(1.5f);
        Assert.Equal(1, map.Front);
        Assert.True(map.Says("Headline", "Isle 0.1") && map.Says("BattleButton", "Island 2 - Level 2"));
        Assert.True(map.Game.IsShown("Banner-2") && !map.Game.IsShown("LockPanel"));
    }

    [Fact]
    public void A_new_province_opens_on_its_first_island_with_live_buttons()
    {
        using var map = new MapGame(won: 5 * MapGame.StagesPerIsland - 1);
        // One win short of the whole province: 14 of 15 stages, shown as 93%.
        var game = map.Game.Tap("Provinces").Run(.3f);
        Assert.True(map.Says("Province-1", "93%"));
        game.Tap("ProvincesMenu/Close").Run(.3f).Tap("BattleButton/Battle");
        map.WinAndReturn().Run(1.2f);
        Assert.True(map.Says("Unlocked", "Province 1"));
        game.Play("dismiss Unlocked");
        Assert.Equal((0, "head locked"), (map.Front, map.Strip));
        Assert.True(map.Says("Headline", "Isle 1.0") && game.IsShown("Banner-1") && !game.IsShown("LockPanel"));

        game.Tap("Provinces").Run(.3f);
        // A finished province shows no percentage any more.
        Assert.True(map.Says("Province-2", "0%") && !map.Says("Province-1", "%"));
        game.Tap("ProvincesMenu/Close").Run(.3f).Tap("Isle-2").Run(1.2f);
        Assert.Equal(1, map.Front);
        game.Tap("BattleButton/Battle").UntilBattleStarts();
        // The map stands on the locked second island, yet the battle button starts the first stage
        // of the new province.
        Assert.Equal(110000, map.PlayedStage);
    }

    [Fact]
    public void The_last_victory_ends_the_campaign_in_words_and_without_an_advertisement()
    {
        // The two provinces have five and two islands, so this is one victory short of the end of
        // the campaign.
        using var map = new MapGame(won: 7 * MapGame.StagesPerIsland - 1, root =>
        {
            root.islandsBundleConfig.ending = new() { header = "All is won", description = "Rest." };
            root.adsConfig.ProvinceId = 0;
        });
        var game = map.Game.Tap("BattleButton/Battle");
        map.WinAndReturn().Run(1);
        Assert.True(map.Says("Unlocked", "All is won") && !game.IsShown("Advertisement/Content"));
        // The ending is told once: after a restart it must not come back.
        Assert.False(game.Play("dismiss Unlocked").Restart().UntilMainScreen().Run(1).IsShown("Unlocked"));
    }

    [Fact]
    public void Every_banner_of_the_authored_campaign_can_be_reached_by_a_tap()
    {
        // Other tests edit the shared config, while this one is about the campaign as authored, so
        // the static state is reset before the config is read.
        StaticState.Reset();
        var provinces = RootConfig.Instance.islandsBundleConfig.provinces;
        var won = 0;
        foreach (var province in provinces)
        {
            // Adds up the stages through this province. One win fewer keeps the province
            // unfinished and thus the one on show: provinces of 15 and 6 stages would give 14 and
            // then 20 wins.
            won += province.islandData.Sum(island => island.islandStages.Length);
            using var game = HeadlessGame.AtMainScreen(Profiles.AfterStages(won - 1));
            foreach (var (number, island) in province.islandData.Index())
            {
                game.Contexts.meta.TurnMapTo(number);
                game.Run(2);
                for (var stage = 1; stage <= island.islandStages.Length; stage++)
                {
                    var banner = game.Find($"Banner-{stage}")!;
                    var place = SceneFinder.PlaceOf(banner)!.Value;
                    List<PointerHit> hits = [];
                    // Collects everything under the banner's place. The first hit is what a tap
                    // would reach, so it has to be the banner itself.
                    Scene.Current.Find<PointerEvents>()!.RaycastAll(place, hits);
                    // Keeps the banner at least 24 units from either side and below the top 190
                    // units of the screen.
                    var isInSight = place.X is > 24 and < Screen.NarrowWidth - 24 && place.Y < Screen.Height - 190;
                    var isFree = isInSight && hits.Count > 0 && hits[0].SceneObject == banner;
                    Assert.True(isFree, $"On {island.header} the banner of stage {stage} stands at {place}: at the edge, or behind something");
                }
            }
        }
    }

    /// <summary>Begins with an unlock waiting, in frames of any length.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void No_storm_of_taps_swipes_and_restarts_bars_the_way_into_the_next_battle(int seed) => Storm(seed);

    [Fact]
    [Trait("Category", "Slow")]
    public void Nor_does_any_of_many_storms()
    {
        // Goes on where the theory's seeds 1 to 3 end: 56 more storms.
        for (var seed = 4; seed < 60; seed++) Storm(seed);
    }

    /// <summary>
    /// Wins a battle, fires sixty random steps at the main screen, lets it settle and then checks
    /// that name, lock, arrows, strip and battle button still agree and work. The seed fixes the
    /// random choices, and the first messages name it so that a failing storm can be repeated.
    /// </summary>
    static void Storm(int seed)
    {
        // Names that stand here more than once are drawn more often. Navigation/Isles fills 3 of
        // 16 entries, which brings a storm that has left the map back to it.
        string[] targets =
        [
            "Next", "Next", "Previous", "Isle-1", "Isle-2", "Isle-3", "Isle-5", "BattleButton/Unlock", "BattleButton/Battle", "Banner-1", "Banner-3",
            "Navigation/Store", "Navigation/Barracks", "Navigation/Isles", "Navigation/Isles", "Navigation/Isles",
        ];
        var random = new Random(seed);
        // With 14 wins the next victory opens a new province, with 5 it opens the next island.
        // Either way an unlock is waiting.
        using var map = new MapGame(won: seed % 4 == 3 ? 14 : 5);
        var game = map.Game.Tap("BattleButton/Battle");
        map.WinAndReturn();
        for (var step = 0; step < 60; step++)
        {
            // Frames last from 4 to nearly 64 milliseconds, so that nothing can depend on a steady
            // rate.
            game.FrameTime = .004f + .06f * random.NextSingle();
            // Out of 100, 0 restarts the game, 1 to 11 swipe, even to the left and odd to the
            // right, and the rest tap the drawn target if it can be found.
            var chance = random.Next(100);
            var name = targets[random.Next(targets.Length)];
            // Under another tab only the bar is tapped: the wares would open popups of their own.
            if (!game.IsShown("IslandsMenu") && !name.StartsWith("Navigation")) continue;
            if (chance == 0) game.Restart().UntilMainScreen();
            else if (chance < 12 && game.IsShown("IslandsMenu")) game.Play(chance % 2 == 0 ? "drag 320 200 80 200 0.05" : "drag 80 200 320 200 0.05");
            else if (game.Find(name) is { } target) game.Tap(SceneFinder.PlaceOf(target)!.Value);
            // From 0 to 22 frames. More than a third of the draws give 0, so inputs also follow
            // each other with no frame between them.
            game.Frames(random.Next(3) * random.Next(12));
            // A tap may have started a battle; the storm has to go on at the main screen.
            if (!game.IsIn(AppStateMatcher.AppStateMain)) LeaveBattle(game);
        }

        game.FrameTime = 1f / 60;
        // A battle may still begin while things settle, so the state is checked once more.
        if (!game.Run(2.5f).IsIn(AppStateMatcher.AppStateMain)) LeaveBattle(game);
        game.Tap("Navigation/Isles").Run(1);
        // Plays out an unlock that is still waiting, as the checks below need an island at rest.
        if (game.IsShown("BattleButton/Unlock")) game.Tap("BattleButton/Unlock").Run(2.5f);
        var front = map.Front;
        // Looks for the end of the name: with island 2 in front, the headline has to contain ".2".
        Assert.True(map.Says("Headline", $".{front}"), $"Storm {seed} left another name over island {front}");
        Assert.Equal(map.Level(front).isIslandLockedState, game.IsShown("LockPanel"));
        // Turns towards a side that surely has an island: from the first one only Next can move.
        game.Tap(front == 0 ? "Next" : "Previous").Run(1.2f);
        Assert.True(front != map.Front, $"Storm {seed} left the arrows dead");
        game.Tap($"Isle-{front + 1}").Run(1.2f);
        Assert.True(front == map.Front, $"Storm {seed} left the strip dead");
        game.Tap("BattleButton/Battle").UntilBattleStarts();
    }

    /// <summary>
    /// Brings the game back from a battle to the main screen. It first waits for the battle to be
    /// reached and its loading screen to go, since the caller may notice the change of state while
    /// it is still under way. It also checks that no part of the main screen shows through the
    /// battle.
    /// </summary>
    static void LeaveBattle(HeadlessGame game)
    {
        game.Until(AppStateMatcher.AppStateGame).Play("gone LoadingGame");
        Assert.DoesNotContain(["IslandsMenu", "Navigation", "BattleButton", "TopBar"], game.IsShown);
        game.Contexts.meta.CreateEntity().isRequestGameLevelUnload = true;
        game.UntilMainScreen();
    }
}
