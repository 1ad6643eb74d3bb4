/*
 * Plays the main screen's menus in a headless game, from the navigation tabs and unlock news to
 * the store, settings, toasts and the developers' overlay. Each test builds its own game, taps
 * widgets by name or creates request entities, lets frames pass and then reads positions, labels
 * or flags. Requests are only answered while frames run, so an assertion needs a Run, Frames or
 * Until before it. Configuration, audio and log are reached through static members, which is why a
 * test changes them through its own game or undoes the change itself.
 */
using Content.Screens;
using Engine;
using Engine.Sound;
using Game.Runtime.Configs;
using Game.Runtime.Data;
using Game.Runtime.Features.AppStateFeature;
using Game.Runtime.Features.MetaFeatures;
using Game.Runtime.Features.UIFeatures.DevToolsFeature;

namespace Game.Tests.Features.MainScreen;

public class MainMenusTests
{
    [Fact]
    public void Options_glide_around_the_selected_one_and_a_locked_one_opens_with_its_victory()
    {
        // One stage is already won, so level 1 keeps the option locked until the next victory,
        // which this test plays.
        using var map = new MapGame(won: 1, root => root.userContentConfig.navigationMenuOption1.level = 1);
        var game = map.Game;
        float[] Centres() => [.. game.Find("Navigation/Options")!.Transform.Children.Select(option => ((RectTransform)option).AnchoredPosition.X)];
        game.Tap("Navigation/Store").Tap("TopBar/Coins").Run(.6f);
        // The store is still locked, so both taps leave the map selected. The centres fit widths
        // of 120, 120 and 150 side by side: 60, 180 and 240 + 75 = 315, the wide one being the
        // selected option.
        Assert.Equal([60, 180, 315], Centres());

        game.Tap("BattleButton/Battle");
        map.WinAndReturn().Play("dismiss Unlocked").Tap("TopBar/Coins");
        // Read right after the tap, the first centre must still be near its old 60. A jump
        // straight to 75 would fail here.
        Assert.InRange(Centres()[0], 60, 70);
        game.Run(.6f);
        // Now the first option is the wide one: 150 / 2 = 75, then 150 + 60 = 210 and 270 + 60 =
        // 330.
        Assert.Equal([75, 210, 330], Centres());
        Assert.DoesNotContain(["IslandsMenu", "BattleButton"], game.IsShown);
    }

    [Fact]
    public void News_that_the_end_of_the_program_has_cut_off_are_told_at_the_next_start()
    {
        // Both contents unlock with the same victory, so two pieces of news wait in line.
        using var map = new MapGame(won: 1, root => root.userContentConfig.mana.level = root.userContentConfig.unitMages.level = 1);
        // The restart comes while the victory screen is still up, before the map could tell either
        // of them.
        map.Game.Tap("BattleButton/Battle").Play("win\nuntil Victory/Continue").Restart().UntilMainScreen().Run(1);
        Assert.True(map.Says("Unlocked", RootConfig.Instance.userContentConfig.unitMages.header));
        // One tap dismisses one piece of news. The restart in between shows that the told one is
        // remembered and the other is still owed.
        map.Game.Tap("Unlocked").Run(1).Restart().UntilMainScreen().Run(1);
        Assert.True(map.Says("Unlocked", RootConfig.Instance.userContentConfig.mana.header));
        Assert.False(map.Game.Tap("Unlocked").Run(1).Restart().UntilMainScreen().Run(1).IsShown("Unlocked"));
    }

    [Fact]
    public void A_battle_that_starts_under_another_tab_is_free_of_menus_and_ends_on_the_map()
    {
        using var map = new MapGame(won: 1);
        var game = map.Game.Tap("Navigation/Barracks").StartStage("100000");
        // Looks at the opened state of the menus themselves, the map's as well as the barracks'
        // one that was open when the stage began.
        Assert.DoesNotContain(game.Contexts.ui.AnyOf(UiMatcher.IslandsMenu, UiMatcher.UnitUpgradeMenu), menu => menu.isOpenedState);
        map.WinAndReturn().Run(1);
        Assert.All(["IslandsMenu", "BattleButton/Battle", "Banner-1", "Isles/Selected"], name => Assert.True(game.IsShown(name), name));
    }

    [Fact]
    public void The_barracks_badge_follows_the_coins()
    {
        using var map = new MapGame(won: 1);
        var game = map.Game;
        Assert.False(game.IsShown("Navigation/Barracks/Badge"));
        game.Contexts.meta.CreateEntity().AddRequestIncome(LocalDataBase.GetSoftCurrencyId(), 5000);
        Assert.True(game.Frames(5).IsShown("Navigation/Barracks/Badge"));
        // Spending exactly what came in brings the wallet back to its first amount, so the badge
        // has to go out again.
        game.Contexts.meta.CreateEntity().AddRequestSpend(LocalDataBase.GetSoftCurrencyId(), 5000);
        Assert.False(game.Frames(5).IsShown("Navigation/Barracks/Badge"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Coins_won_in_battle_fly_in_once_the_map_can_be_seen_and_spent_ones_go_at_once(bool isNewsFirst)
    {
        // Level 1 makes the coming victory bring news that covers the map, while level 0 leaves
        // the view free.
        using var map = new MapGame(won: 1, root => root.userContentConfig.mana.level = isNewsFirst ? 1 : 0);
        var game = map.Game;
        // Reads the number on the label, which may lag behind the wallet while coins are flying.
        int Shown() => int.Parse(game.Find("TopBar/Coins")!.GetComponentInChildren<Label>()!.Text);
        var before = Shown();
        game.Tap("BattleButton/Battle");
        map.WinAndReturn();
        var owned = StorageData.Wallet.Load(LocalDataBase.GetSoftCurrencyId());
        if (isNewsFirst) game.Run(3);
        // The wallet already holds the winnings while the counter shows the old amount. With news
        // in front this must still hold after three seconds.
        Assert.True(owned > before && Shown() == before);
        if (isNewsFirst) game.Tap("Unlocked");
        game.Until(() => Shown() > before, 3);
        // A value strictly between the old and the new amount proves that the counter climbs in
        // steps.
        Assert.True(Shown() < owned);
        game.Run(1);
        Assert.Equal(owned, Shown());

        game.Contexts.meta.CreateEntity().AddRequestSpend(LocalDataBase.GetSoftCurrencyId(), 10);
        game.Frames(2);
        // Two frames leave no time for a flight, so a counter that animated spending would still
        // show too much here.
        Assert.Equal(owned - 10, Shown());
    }

    [Fact]
    public void The_counters_that_a_purchase_concerns_lie_over_its_popup_until_it_closes()
    {
        using var map = new MapGame(won: 1);
        var game = map.Game.Tap("Navigation/Store").Run(.5f);
        int OrderOf(string counter) => game.Find($"TopBar/{counter}")!.GetComponent<Canvas>()!.SortingOrder;
        // Picks an item that is paid in hard currency and doesn't give soft currency. A pack of
        // coins would concern both counters, and the check that Coins stays at its usual order
        // would fail.
        game.Contexts.ui.AllOf(UiMatcher.StoreMenuItem, UiMatcher.StoreMenuCost, UiMatcher.StoreMenuProduct, UiMatcher.EnabledState)
            .First(item => item.storeMenuCost.id == LocalDataBase.GetHardCurrencyId() && item.storeMenuProduct.id != LocalDataBase.GetSoftCurrencyId())
            .isRequestSelfSelect = true;
        game.Run(.5f);
        Assert.Equal((ScreenOrder.Bars, ScreenOrder.RaisedCounters), (OrderOf("Coins"), OrderOf("Pearls")));
        game.Tap("PurchasePopup/Close").Run(.5f);
        Assert.Equal(ScreenOrder.Bars, OrderOf("Pearls"));
    }

    [Fact]
    public void A_newer_toast_gets_its_full_time_and_a_tap_dismisses_it_once_it_has_faded_in()
    {
        using var map = new MapGame(won: 1);
        var game = map.Game;
        var place = new System.Numerics.Vector2(55, 128);
        void Say(string text) => game.Contexts.ui.CreateEntity().AddRequestNotificationWidgetShow(text, 0);
        Say("first");
        // The tap comes a tenth of a second after the request, during the fade-in, and must be
        // ignored: the toast is still there two seconds later.
        game.Run(.1f).Tap(place).Run(2);
        Assert.True(map.Says("Toast", "first"));

        Say("second");
        // The second toast follows the first by about 2.1 seconds. A hide timer left over from the
        // first would end that much too early, and the text would be gone by now.
        game.Run(RootConfig.Instance.notificationConfig.HideDelay + .2f);
        Assert.True(map.Says("Toast", "second"));
        Say("in the fade-out");
        game.Run(1);
        Assert.True(map.Says("Toast", "in the fade-out"));
        // The same tap that was ignored during the fade-in works now, a full second after the
        // toast's request.
        Assert.False(game.Tap(place).Run(.6f).IsShown("Toast"));
    }

    [Fact]
    public void Settings_act_at_once_and_are_stored_when_the_menu_closes()
    {
        using var game = HeadlessGame.AtMainScreen();
        // Sound is tapped twice and so ends where it began, which gives the expected effects
        // volume of 1 beside a music volume of 0.
        game.Tap("TopBar/Settings").Run(.3f).Tap("Music").Tap("Vibration").Tap("Sound").Tap("Sound");
        Assert.Equal((0, 1, false), (AudioService.Current.MusicVolume, AudioService.Current.EffectsVolume, AudioService.Current.Haptics.Enabled));

        // Closing the menu is what stores the settings, so it has to come before the restart, with
        // two frames to take effect.
        game.Tap("SettingsMenu/Close").Frames(2).Restart().UntilMainScreen().Tap("TopBar/Settings").Run(.3f);
        Assert.Equal((0, 1, false), (AudioService.Current.MusicVolume, AudioService.Current.EffectsVolume, AudioService.Current.Haptics.Enabled));
        Assert.All(["Music/Off", "Sound/On", "Vibration/Off"], name => Assert.True(game.IsShown($"SettingsMenu/{name}"), name));
    }

    [Fact]
    public void The_settings_lead_to_both_legal_pages_and_the_blocker_debugger_names_what_a_press_hits()
    {
        using var game = HeadlessGame.AtMainScreen().Tap("TopBar/Settings").Run(.5f);
        game.Find("SettingsMenu")!.AddComponent<UiBlockerDebugger>();
        List<string> lines = [];
        void Hear(LogLevel level, string line) => lines.Add(line);

        Log.Written += Hear;
        try
        {
            game.Tap("Privacy").Run(.3f).Tap("Terms");
        }
        finally
        {
            // The event is static and outlives this game, so a handler left behind would go on
            // collecting lines from later tests.
            Log.Written -= Hear;
        }

        var site = RootConfig.Instance.gameSettings.SiteAddress;
        Assert.Equal([$"Web page: {site}/privacy-policy", $"Web page: {site}/terms-of-use"], lines.Where(line => line.StartsWith("Web page")));
        Assert.Single(lines, line => line.StartsWith("UI Raycast hit: Terms (path: ") && line.Contains("SettingsMenu/"));
        Assert.False(game.IsShown("Restore"));
    }

    [Fact]
    public void The_provinces_list_refuses_a_locked_item_and_marks_an_available_one_without_leaving_the_province()
    {
        using var map = new MapGame(won: 1);
        var game = map.Game.Tap("Provinces").Run(.3f);
        var items = game.Contexts.ui.AllOf(UiMatcher.ProvincesMenuItem).ToArray();
        var refusals = 0;
        // The rejection is a flag on the item, so it is counted after every frame. A look at the
        // end alone could miss one that has already been cleared.
        game.FrameEnded += () => refusals += items.Count(item => item.isSelectActionRejectedEvent);

        game.Tap("Province-1").Tap("Province-2").Frames(2);
        // The single refusal belongs to the locked Province-2. Tapping Province-1, which is
        // selected already, adds none.
        Assert.Equal((1, true, false), (refusals, items[0].isSelected, items[1].isSelected));

        items[1].ReplaceProvincesMenuItemAvailable(true);
        game.Tap("Province-2").Frames(2);
        // The counter is never reset, so an unchanged 1 means that the second tap on Province-2
        // was accepted.
        Assert.Equal((1, false, true), (refusals, items[0].isSelected, items[1].isSelected));
        Assert.Equal(0, game.Contexts.meta.SelectedIsland.First!.islandProvinceId.value);
    }

    [Fact]
    public void A_booster_that_is_received_in_the_store_flies_to_the_battle_button_once_that_is_there()
    {
        using var map = new MapGame(won: 1);
        var game = map.Game;
        // Taken while the map is in front, before the store opens, as the place where the icon has
        // to arrive later.
        var goal = game.Contexts.ui.AllOf(UiMatcher.BattleButtonMenu).First!.uiElementShape.value.Position;
        var booster = game.Contexts.meta.AllOf(MetaMatcher.ConsumableBooster).First!;

        game.Tap("Navigation/Store").Contexts.meta.CreateEntity().AddRequestConsumableQuantityIncrease(booster.metaId.value);

        var layer = game.Contexts.ui.AllOf(UiMatcher.ConsumablesReceiveAnimationMenu).First!.sceneObject.value;
        game.Run(.3f);
        // While the store covers the battle button the icon must wait, so no image of the layer
        // may be live yet.
        Assert.DoesNotContain(layer.GetComponentsInChildren<Image>(), icon => icon.IsLive);
        game.Tap("Navigation/Isles").Until(() => layer.GetComponentsInChildren<Image>()
            .Any(icon => icon.IsLive && icon.Sprite == booster.consumableIcon.value && (icon.Transform.Position - goal).Length() < 30), 5);
    }

    [Fact]
    public void A_toggle_tapped_as_the_stored_settings_are_read_ends_with_the_look_of_its_setting()
    {
        using var game = HeadlessGame.AtMainScreen().StartStage("100000");
        game.Contexts.appState.CreateSetRequest().isAppStateMain = true;
        var toggle = game.Contexts.ui.AllOf(UiMatcher.GameSettingsMenuMusicButton).First!;
        // Raised together with the request for the main state, so that the toggle's change and the
        // reading of the stored settings fall into the same frames.
        toggle.isRequestSelfMusicToggle = true;
        game.Frames(2);
        Assert.Equal((0, false), (AudioService.Current.MusicVolume, toggle.isActiveState));
    }

    [Fact]
    public void The_developers_overlay_kills_enemies_and_its_pause_ends_with_the_battle()
    {
        using var game = new HeadlessGame(Profiles.AfterStages(1));
        DevToolsScreen.AddTo(Scene.Current);
        Assert.False(game.UntilMainScreen().Tap("DevToggle").IsShown("DevTools"));

        // The group is live: the later checks of IsEmpty follow units as they appear and die.
        var enemies = game.Contexts.game.AllOf(GameMatcher.UnitEnemy, GameMatcher.UnitAlive);
        game.StartStage("100000").Until(() => !enemies.IsEmpty && !game.IsShown("LoadingGame")).Play("""
            tap DevToggle
            expect DevTools landfall
            tap Freeze
            expect Freeze >
            tap EndPhase
            """);
        // EndPhase was tapped while time stood still, so the enemies must outlast it. They die
        // only after Freeze is lifted and it is tapped again.
        Assert.True(Clock.TimeScale == 0 && !enemies.IsEmpty);
        game.Run(.3f).Tap("Freeze").Run(1).Tap("EndPhase").Frames(2);
        Assert.True(enemies.IsEmpty);

        // Freezes time once more before the restart, so the new battle can only be reached if the
        // old pause doesn't hold it up.
        game.Tap("Freeze").Contexts.meta.CreateEntity().isRequestGameLevelRestart = true;
        Assert.False(game.UntilBattleStarts().IsShown("DevTools"));
    }
}
