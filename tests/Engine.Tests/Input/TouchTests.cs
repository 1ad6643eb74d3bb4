/*
 * Drives simulated mouse and finger input through interface frames and checks the touches that
 * come of it. A test changes Mouse, runs frames with the inherited Frames, and then reads Touches.
 * Watch does the last two steps together and turns several frames into a list that can be compared
 * as a whole.
 */
using System.Numerics;
using Engine.Tests.UI;

namespace Engine.Tests.Input;

public class TouchTests : InterfaceTest
{
    /// <summary>
    /// Runs one frame at a time and notes the phases of the touches present after it, parted by
    /// spaces. A frame without touches gives "", so that entry in an expected list says that the
    /// touches are gone.
    /// </summary>
    List<string> Watch(int frames)
    {
        List<string> seen = [];
        for (var i = 0; i < frames; i++)
        {
            Frames();
            seen.Add(string.Join(' ', Enumerable.Range(0, Touches.Count).Select(at => Touches.Get(at).Phase)));
        }
        return seen;
    }

    [Fact]
    public void Fast_clicks_keep_all_their_phases()
    {
        Mouse.Position = new(10, 20);
        for (var i = 0; i < 2; i++)
        {
            Mouse.IsDown = true;
            Mouse.IsDown = false;
        }
        // Both clicks were made before the first frame, yet they come out one phase per frame:
        // four phases, then nothing.
        Assert.Equal(["Began", "Ended", "Began", "Ended", ""], Watch(5));
    }

    [Fact]
    public void A_held_button_moves_and_rests()
    {
        Mouse.Position = new(10, 20);
        Mouse.IsDown = true;
        Frames();
        Mouse.Position = new(14, 17);
        Frames();
        // Delta is reckoned from the place of the frame before: (14, 17) less (10, 20) is (4, -3).
        Assert.Equal(new Touch(1, TouchPhase.Moved, new(14, 17), new(4, -3)), Touches.Get(0));
        // The wheel must not add fingers while the button is held, so one phase per frame is
        // expected and not two.
        Mouse.TurnWheel(1);
        Assert.Equal(["Stationary", "Stationary"], Watch(2));
        Mouse.IsDown = false;
        Assert.Equal(["Ended", ""], Watch(2));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(-1)]
    public void The_wheel_is_two_fingers_that_lift_together(int notches)
    {
        Mouse.Position = new(200, 400);
        Mouse.TurnWheel(notches);
        Frames();
        Assert.Equal(2, Touches.Count);
        var spread = Spread();
        Frames();
        Assert.Equal((TouchPhase.Moved, TouchPhase.Moved), (Touches.Get(0).Phase, Touches.Get(1).Phase));
        // A positive notch spreads the fingers, a negative one draws them together.
        Assert.Equal(notches, MathF.Sign(Spread() - spread));
        Near(Touches.Get(0).Delta, -Touches.Get(1).Delta);

        // A press waits for them, so that one finger never turns into two.
        Mouse.IsDown = true;
        Assert.Equal(["Ended Ended", "Began", "Stationary"], Watch(3));
        Mouse.IsDown = false;
        Frames(2);

        Mouse.TurnWheel(notches);
        var rest = Watch(40);
        // No further notch comes, so the gesture has to end by itself within 40 frames, both
        // fingers in the same one.
        Assert.Equal("Ended Ended", rest.Last(phases => phases.Length > 0));
        Assert.Equal("", rest[^1]);

        static float Spread() => Vector2.Distance(Touches.Get(0).Position, Touches.Get(1).Position);
    }

    [Fact]
    public void The_second_button_drags_a_pinch_until_it_is_released()
    {
        Mouse.Position = new(200, 400);
        Mouse.IsSecondDown = true;
        Frames();
        Mouse.Position = new(200, 430);
        Assert.Equal(["Began Began", "Moved Moved"], Watch(2));
        // Unlike the wheel's gesture, this one must not run out while the mouse rests.
        Frames(60);
        Assert.Equal(2, Touches.Count);
        Mouse.IsSecondDown = false;
        Assert.Equal(["Ended Ended", ""], Watch(2));
    }

    [Fact]
    public void Real_fingers_come_and_go_on_their_own()
    {
        Mouse.Fingers.Add((7, new(10, 10)));
        Frames();
        Mouse.Fingers.Add((9, new(50, 10)));
        Mouse.Fingers[0] = (7, new(12, 10));
        Assert.Equal(["Moved Began"], Watch(1));
        // Finger 9 now stands first in the list but still counts as resting, so touches are
        // matched by number and not by index.
        Mouse.Fingers.RemoveAt(0);
        Assert.Equal(["Ended Stationary"], Watch(1));
        Mouse.Fingers.Clear();
        Assert.Equal(["Ended", ""], Watch(2));
    }
}
