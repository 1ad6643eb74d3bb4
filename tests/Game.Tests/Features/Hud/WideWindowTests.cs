/*
 * Changes the width of the window in a running headless game and checks that the interface
 * rearranges itself and can still be tapped. A test sets the static Screen.Width, lets a few
 * frames pass so that the layout can follow, and compares places read through X and Y. Because the
 * width is shared by the whole process, Dispose puts it back after each test.
 */
using Engine;
using Game.Runtime.Features.CameraFeature;

namespace Game.Tests.Features.Hud;

/// <summary>The window changes its shape while the game is played.</summary>
public sealed class WideWindowTests : IDisposable
{
    const float Wide = 1500;

    /// <summary>
    /// xUnit creates the class anew for each test, so every test gets a game of its own, already at
    /// the main screen.
    /// </summary>
    readonly HeadlessGame game = HeadlessGame.AtMainScreen(Profiles.With("menu_option-1"), seed: 3);

    public void Dispose()
    {
        game.Dispose();
        Screen.Width = Screen.NarrowWidth;
    }

    [Fact]
    public void The_battle_s_controls_go_to_the_corners_and_still_take_taps()
    {
        game.StartStage("100001").Run(2);
        var monastery = X("LevelUp");
        Screen.Width = Wide;
        game.Frames(2);
        Assert.True(X("Slot-1") < 60 && X("Pause") < 60 && X("Speed") > Wide - 60);
        // The button keeps its distance to the right edge, so it moves by the growth of the
        // window. Were the narrow width 400, an x of 350 would become 350 + 1500 - 400 = 1450.
        Assert.Equal(monastery + Wide - Screen.NarrowWidth, X("LevelUp"), 1f);
        game.Tap("Pause").Until("Paused").Tap("Paused/Resume").Run(1);
        // Effects over the interface count in the same units.
        Assert.Equal(Wide - 100, OverlayUiCameraView.Camera.ScreenToWorld(new(Wide - 100, 80, 0)).X, 1f);

        Screen.Width = Screen.NarrowWidth;
        game.Frames(2);
        // Going back must restore the first place, with no shift left over.
        Assert.Equal(monastery, X("LevelUp"), 1f);
    }

    [Fact]
    public void A_menu_stays_in_the_middle()
    {
        Screen.Width = Wide;
        game.Frames().Tap("Navigation/Store").Until("StoreScreen/Tabs").Run(1);
        Assert.Equal(Wide / 2, X("StoreScreen/Tabs"), 1f);
        game.Tap("TopBar/Settings").Until("SettingsMenu/Music").Run(.5f).Tap("SettingsMenu/Close");
    }

    [Fact]
    public void Nothing_behind_the_provinces_takes_taps()
    {
        Screen.Width = Wide;
        game.Frames(2);
        // Takes the place before the provinces cover the button. The later tap goes to that bare
        // point and so hits whatever lies on top there.
        var settings = SceneFinder.PlaceOf(game.Find("TopBar/Settings")!)!.Value;
        game.Tap("Provinces").Until("ProvincesMenu").Run(1).Tap(settings).Run(1);
        Assert.False(game.IsShown("SettingsMenu/Music"));
    }

    [Fact]
    public void Menus_are_arranged_for_the_width_and_go_back_exactly()
    {
        game.Frames().Tap("Navigation/Store").Until("StoreScreen/Tabs").Run(1);
        var narrow = Layout();
        Screen.Width = Wide;
        game.Frames(3);
        // In the wide window the first and the sixth ware share a row, hence the same height.
        Assert.Equal(Y("[1-0-0]*"), Y("[1-0-5]*"), 1f);
        // Switches tabs while wide, so that the way back also covers tabs that were opened at that
        // width.
        game.Tap("Tabs/[2]*").Run(1).Tap("Tabs/[0]*").Run(1);

        foreach (var width in (float[])[700, Screen.NarrowWidth])
        {
            Screen.Width = width;
            game.Frames(3);
        }
        // Except leaves the entries that the first layout did not have, so a part that moved or
        // changed size appears in the failure with its new numbers.
        Assert.Empty(Layout().Except(narrow));
    }

    [Fact]
    public void The_wares_stand_still_when_the_store_opens()
    {
        game.Restart();
        // The width is set before the main screen arrives, so the store opens wide from the start.
        Screen.Width = Wide;
        game.UntilMainScreen().Tap(SceneFinder.PlaceOf(game.Find("Navigation/Store")!)!.Value).Until("StoreScreen");
        // Read as soon as the store exists; half a second later the ware must not have slid.
        var first = Y("[1-0-0]*");
        game.Run(.5f);
        Assert.Equal(first, Y("[1-0-0]*"), 1f);
    }

    [Fact]
    public void The_store_shows_the_same_wares_when_the_window_changes()
    {
        game.Frames().Tap("Navigation/Store").Until("StoreScreen/Tabs").Run(1).Tap("Tabs/[2]*").Run(1);
        foreach (var width in (float[])[Screen.NarrowWidth, 700, Wide, Screen.NarrowWidth])
        {
            Screen.Width = width;
            game.Frames(3);
            // The first ware of the third tab has to stay in this band of heights at each width,
            // or the list has scrolled to other wares.
            Assert.InRange(Y("[2-0-0]*"), 480, 600);
        }

        // At the end of the list, too, the tab goes with the wares.
        Screen.Width = Wide;
        game.Frames(3);
        // Zero is the bottom end of the list.
        game.Find("StoreScreen")!.GetComponentInChildren<ScrollView>()!.VerticalNormalizedPosition = 0;
        game.Frames(2);
        Screen.Width = Screen.NarrowWidth;
        game.Frames(3);
        Assert.True(game.IsShown("Tabs/[2]*/sign-chosen"));
    }

    [Fact]
    public void Hints_that_fade_as_the_battle_begins_stay_where_they_are()
    {
        Screen.Width = Wide;
        game.StartStage("100001");
        var place = X("HowToPlay/Hint");
        // Checks each frame until the hint has gone, since a shift during the fade would be over
        // by its end.
        for (; game.IsShown("HowToPlay/Hint"); game.Frames()) Assert.Equal(place, X("HowToPlay/Hint"), 1f);
    }

    /// <summary>The counters stand at the left edge in every window; the battle button does not.</summary>
    [Fact]
    public void Boosters_under_way_follow_the_battle_button()
    {
        var booster = game.Frames(2).Contexts.meta.AllOf(MetaMatcher.ConsumableBooster).First!;
        game.Contexts.meta.CreateEntity().AddRequestConsumableQuantityIncrease(booster.metaId.value);
        // Waits until the icon is in flight, so that the window changes under a moving booster.
        game.Until("CurrencyReceiveAnimationIcon").Run(.3f);
        Screen.Width = Wide;
        game.Run(2);
        var button = game.Contexts.ui.AllOf(UiMatcher.BattleButtonMenu).First!.uiElementShape.value;
        Assert.Equal(button.Position.X, Assert.Single(game.Find("FlyIn")!.Transform.Children).Position.X, 1f);
    }

    static string[] Layout()
    {
        List<string> places = [];
        foreach (var root in Scene.Current.Roots) Add(root.Transform, root.Name);
        return [.. places];

        // Walks the tree depth first. Positions and sizes are rounded to whole units and scales to
        // tenths, so 1.04 counts as 1.0 and tiny differences do not matter. Parts named spark or
        // glow are left out, but their children are still visited.
        void Add(Transform part, string path)
        {
            if (part is RectTransform rect && part.Name is not ("spark" or "glow"))
                places.Add($"{path} {rect.AnchoredPosition:0} {rect.Size:0} {rect.LocalScale:0.0}");
            foreach (var child in part.Children) Add(child, $"{path}/{child.Name}");
        }
    }

    /// <summary>
    /// The element must be on screen: a missing place makes Value throw and fails the test.
    /// </summary>
    float Y(string name) => SceneFinder.PlaceOf(game.Find(name)!)!.Value.Y;

    float X(string name) => SceneFinder.PlaceOf(game.Find(name)!)!.Value.X;
}
