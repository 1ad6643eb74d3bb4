/*
 * Checks that pilot scripts find, tap and wait for things on screen, and that a failing step is
 * reported. Play builds a small scene with a button that opens a panel, then alternates between
 * the pilot and the frame loop until the script ends, collecting button presses, logged errors and
 * picture names in the three lists for the tests to compare. The last test uses a headless game
 * instead, where a failing step throws.
 */
using Engine;

namespace Game.Tests;

/// <summary>A script on a small screen without a window.</summary>
public sealed class PilotTests
{
    readonly List<string> heard = [];
    readonly List<string> errors = [];
    readonly List<string> pictures = [];

    void Play(string script)
    {
        StaticState.Reset();
        var scene = Scene.Current;
        var mouse = new PointerState();
        var loop = new Loop(scene, new MouseTouches(mouse, new PointerEvents())) { ThrowErrors = true };
        var close = Ui.Image(name: "Close").Size(40, 40).Anchor(Alignment.UpperRight).Button(() => heard.Add("close"));
        var panel = Ui.Image(name: "Panel").Size(200, 100).Add(Ui.Label("Stage 12"), close);
        scene.Place(Ui.Rect("Screen").With<Canvas>().Add(
            Ui.Image(name: "Battle").Size(100, 50).Anchor(Alignment.UpperLeft, 20, -30)
                .Button(() => { heard.Add("battle"); panel.SceneObject.SetActive(true); }),
            panel).SceneObject);
        // The panel starts hidden, so its Close button is out of reach until the battle button has
        // been pressed.
        panel.SceneObject.SetActive(false);

        void Note(LogLevel level, string text)
        {
            if (level == LogLevel.Error) errors.Add(text);
        }

        Log.Written += Note;
        var pilot = new Pilot(PilotScript.Parse(script, "script"), "shots", () => mouse);
        // The pilot moves first, so its mouse input is ready for the frame that follows. A picture
        // it asks for is noted by file name before that frame runs.
        while (pilot.Advance())
        {
            if (pilot.Picture is { } picture) pictures.Add(Path.GetFileName(picture));
            loop.RunFrame(Pilot.FrameTime);
        }
        // The log outlives this test, so the handler has to be taken off again.
        Log.Written -= Note;
    }

    [Fact]
    public void Taps_by_place_and_by_name_reach_buttons_and_what_appears_can_be_waited_for()
    {
        Play("absent Panel\ntap 70 55\nuntil Panel 1\nexpect Panel Stage 12\nshot open\ntap Panel/Close");

        Assert.Empty(errors);
        Assert.Equal(["battle", "close"], heard);
        Assert.Equal(["open.png"], pictures);
    }

    [Theory]
    [InlineData("tap Panel/Close", "\"tap Panel/Close\": it is not in sight")]
    [InlineData("expect Panel", "it is not shown")]
    [InlineData("until Panel 0.1", "it did not appear")]
    [InlineData("absent Battle", "it is shown")]
    [InlineData("battle nowhere", "\"battle nowhere\": Could not find file")]
    [InlineData("enemies wolf Tile-1-1", "\"enemies wolf Tile-1-1\": There is no walkable Tile-1-1")]
    public void What_does_not_hold_is_an_error_with_a_picture(string step, string error)
    {
        Play("wait 0.1\n" + step);

        Assert.Contains(error, Assert.Single(errors));
        Assert.Equal(["failed-line-2.png"], pictures);
    }

    [Fact]
    public void No_squad_is_sent_to_a_tile_that_another_holds()
    {
        using var game = HeadlessGame.AtMainScreen();
        game.Play("battle field\nsquad swords Tile-3-3\nsquad bows Tile-1-1");

        var error = Assert.Throws<PlaytestException>(() => game.Play("wait 0.1\norder bows Tile-3-3"));

        // Lines are counted within the script just played, not together with the three lines of
        // the first one.
        Assert.Contains("Line 2 of the script, \"order bows Tile-3-3\": Another squad holds Tile-3-3", error.Message);
    }
}
