/*
 * Checks how a scroll view answers drags, the wheel and code. The constructor puts content 1000
 * high into a window 300 high, so it can travel 700 units: AnchoredPosition.Y is 0 at the top and
 * 700 at the bottom, while the normalized position runs from 1 down to 0. Tests move the simulated
 * mouse and then run frames, since input counts only when a frame reads it. What the view reports
 * through Changed gathers in heard.
 */
using System.Numerics;

namespace Engine.Tests.UI;

public class ScrollViewTests : InterfaceTest
{
    readonly RectTransform window;
    readonly RectTransform content;
    readonly ScrollView view;
    readonly List<float> heard = [];

    public ScrollViewTests()
    {
        window = Rect("window", Root, new(200, 300));
        view = Add<ScrollView>(window);
        Add<Image>(window);
        // The width of 0 is added to anchors that span the window, so the content is as wide as
        // the window.
        content = Rect("content", window, new(0, 1000));
        (content.AnchorMin, content.AnchorMax, content.Pivot) = (Vector2.UnitY, Vector2.One, new(.5f, 1));
        view.Content = content;
        view.Changed += position => heard.Add(position.Y);
    }

    /// <summary>
    /// The button covers all of the content, so a press anywhere in the window lands on it.
    /// </summary>
    Button CoverContent()
    {
        var item = Rect("item", content, new(200, 1000));
        Add<Image>(item);
        return Add<Button>(item);
    }

    void Drag(Vector2 from, Vector2 way, int frames = 10)
    {
        Mouse.Position = from;
        Mouse.IsDown = true;
        // The press needs a frame of its own before the mouse moves, or the drag would seem to
        // begin further on.
        Frames();
        for (var i = 0; i < frames; i++)
        {
            Mouse.Position += way / frames;
            Frames();
        }
        Mouse.IsDown = false;
        Frames();
    }

    [Fact]
    public void A_drag_that_begins_on_a_button_scrolls_and_gives_no_click()
    {
        var clicks = 0;
        CoverContent().Clicked += () => clicks++;
        Drag(At(window), new(0, 100));
        Assert.Equal(0, clicks);
        var lifted = content.AnchoredPosition.Y;
        // About the 100 units that the mouse moved.
        Assert.InRange(lifted, 80, 112);
        Frames(20);
        Assert.True(content.AnchoredPosition.Y > lifted + 20, "the content coasts on");
        Assert.True(heard.Count > 20);

        // A finger put down holds it, and means nothing else; only the next one clicks.
        Mouse.IsDown = true;
        Frames(3);
        var held = content.AnchoredPosition.Y;
        Frames(3);
        Assert.Equal(held, content.AnchoredPosition.Y);
        Mouse.IsDown = false;
        Frames();
        Assert.Equal(0, clicks);
        Click(window);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void Pulled_over_its_end_it_springs_back()
    {
        Drag(At(window), new(0, -120));
        // The content follows past its end, but by less than the 120 units of the pull.
        Assert.InRange(content.AnchoredPosition.Y, -110, -20);
        Frames(90);
        Assert.Equal(0, content.AnchoredPosition.Y, .001f);
        Assert.Equal(1, view.VerticalNormalizedPosition, 1e-5f);
    }

    [Fact]
    public void The_position_is_set_and_read_on_a_closed_screen()
    {
        Root.SceneObject.SetActive(false);
        view.VerticalNormalizedPosition = .25f;
        // A quarter from the bottom is three quarters from the top: 700 * .75 = 525.
        Assert.Equal(700 * .75f, content.AnchoredPosition.Y, .01f);
        Assert.Equal([.25f], heard);
        Root.SceneObject.SetActive(true);
        Frames(3);
        Assert.Equal(.25f, view.VerticalNormalizedPosition, 1e-5f);
    }

    [Fact]
    public void Content_that_fits_stays_at_the_top()
    {
        // With content as high as the window there is no way to travel, and the share of it would
        // be 0 / 0; such content counts as being at the top.
        content.Height = 300;
        Assert.Equal(1, view.VerticalNormalizedPosition);
        view.VerticalNormalizedPosition = 0;
        content.Height = 120;
        view.VerticalNormalizedPosition = 0;
        Drag(At(window), new(0, 90));
        Frames(90);
        Assert.Equal(1, view.VerticalNormalizedPosition);
        Assert.Equal(0, content.AnchoredPosition.Y, .001f);
        // Also holds when nothing was heard at all.
        Assert.DoesNotContain(heard, position => position != 1);
    }

    [Fact]
    public void Content_moved_by_code_is_held_at_the_ends_at_once_and_told_of()
    {
        content.AnchoredPosition = new(0, 350);
        Frames();
        // Half of the 700 units, told once and not again by the frame's own work.
        Assert.Equal([.5f], heard);
        content.AnchoredPosition = new(0, 900);
        Frames();
        // Content set too far by code is put back within one frame, without the spring that
        // follows a drag.
        Assert.Equal(700, content.AnchoredPosition.Y);
        Assert.Equal(0, heard[^1]);
    }

    [Fact]
    public void The_wheel_scrolls_and_does_not_pinch()
    {
        Mouse.Position = At(window);
        Mouse.TurnWheel(-2);
        Frames();
        Assert.Equal(0, Touches.Count);
        Frames(60);
        // A turn of 2 moves the content by 120, spread over several frames.
        Assert.Equal(120, content.AnchoredPosition.Y, .01f);
    }

    [Fact]
    public void A_click_that_stops_what_the_wheel_has_flung_means_nothing_else()
    {
        var clicks = 0;
        CoverContent().Clicked += () => clicks++;
        Mouse.Position = At(window);
        Mouse.TurnWheel(-5);
        // Two frames leave the content still moving, so the first click only stops it.
        Frames(2);
        Click(window);
        Assert.Equal(0, clicks);
        Click(window);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void A_drag_across_goes_to_the_view_around()
    {
        var row = Rect("row", content, new(200, 60), new(0, 400));
        Add<Image>(row);
        var strip = Add<ScrollView>(row);
        (strip.Horizontal, strip.Vertical, strip.Content) = (true, false, Rect("strip", row, new(600, 60)));
        // A strip of 600 in a row of 200 can move 200 to either side of the middle, so this is its
        // left end.
        strip.Content!.AnchoredPosition = new(200, 0);
        Drag(At(row), new(0, 60));
        Assert.True(content.AnchoredPosition.Y > 30);
        // The strip scrolls only sideways, so it leaves the upward drag to the outer view and
        // stays exactly where it was.
        Assert.Equal(200, strip.Content.AnchoredPosition.X);

        // It still coasts; a finger put down on the strip holds both.
        Mouse.Position = At(row);
        Mouse.IsDown = true;
        Frames();
        var held = content.AnchoredPosition.Y;
        Frames(10);
        Assert.Equal(held, content.AnchoredPosition.Y);
    }
}
