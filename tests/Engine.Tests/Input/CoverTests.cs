/*
 * Checks who gets the taps, and whether time runs, while something covers the game, the player
 * looks elsewhere or a press is dropped. CreateLoop sets up a cover scene with a pointer of its
 * own, and one Mouse feeds both that pointer and the game's. The loop asks the IsCovered and
 * IsWaiting callbacks, so a test switches over by changing a local variable.
 */
using Engine.Tests.UI;

namespace Engine.Tests.Input;

public sealed class CoverTests : InterfaceTest
{
    [Fact]
    public void Whoever_covers_the_game_gets_the_taps_and_goes_on_while_the_game_stands_still()
    {
        var isCovered = true;
        var loop = CreateLoop();
        loop.IsCovered = () => isCovered;
        var heard = new List<string>();
        Root.Add(Ui.Image().Stretch().Button(() => heard.Add("game")));
        // Both buttons fill the screen, so the same click could hit either and only the cover
        // decides.
        Scene.Cover.Place(Ui.Rect("panel").With<Canvas>().Add(Ui.Image().Stretch().Button(() => heard.Add("cover"))).SceneObject);

        Click();
        Assert.Equal(["cover"], heard);
        Assert.Equal(0, Clock.Now);
        // The game must not see the touch that the cover receives.
        Assert.Equal(0, Touches.Count);

        isCovered = false;
        Click();
        Assert.Equal(["cover", "game"], heard);

        void Click()
        {
            loop.RunFrame(1 / 60f);
            Mouse.Position = new(100, 100);
            Mouse.IsDown = true;
            // Pressed and released between two frames: the click must count although no frame saw
            // the button held.
            Mouse.IsDown = false;
            loop.RunFrame(1 / 60f);
            loop.RunFrame(1 / 60f);
        }
    }

    [Fact]
    public void Time_waits_for_a_player_who_looks_elsewhere_and_the_click_that_comes_back_counts()
    {
        var isWaiting = true;
        var loop = CreateLoop();
        loop.IsWaiting = () => isWaiting;
        var clicks = 0;
        Root.Add(Ui.Image().Stretch().Button(() => clicks++));
        loop.RunFrame(1 / 60f);
        Assert.Equal(0, Clock.Now);

        isWaiting = false;
        Mouse.Position = new(100, 100);
        // The press falls into the very frame in which the waiting ends.
        Mouse.IsDown = true;
        loop.RunFrame(1 / 60f);
        Mouse.IsDown = false;
        loop.RunFrame(1 / 60f);
        Assert.Equal(1, clicks);
        Assert.True(Clock.Now > 0);
    }

    [Fact]
    public void A_button_held_while_the_player_goes_to_another_window_neither_clicks_nor_drags_on()
    {
        var clicks = 0;
        Root.Add(Ui.Image().Stretch().Button(() => clicks++));
        Mouse.Position = new(100, 100);
        Mouse.IsDown = true;
        Frames();
        Mouse.Drop();
        Frames();
        // Dropping the mouse shows for one frame as a cancelled touch; after the next frame it is
        // gone.
        Assert.Equal(TouchPhase.Canceled, Touches.Get(0).Phase);

        Mouse.Position = new(300, 100);
        Frames();
        Assert.Equal((0, 0), (Touches.Count, clicks));
    }

    Loop CreateLoop()
    {
        // Has to come first, as the pointer is created in this scene and the tests place their
        // panels there.
        Scene.Cover = new();
        var cover = Scene.Cover.Create("pointer").AddComponent<PointerEvents>();
        return new(Scene, new CoveredInput(new MouseTouches(Mouse, Pointer), new MouseTouches(Mouse, cover))) { ThrowErrors = true };
    }
}
