/*
 * Checks how anchors, pivots and sizes turn into screen positions. The root canvas is 390 by 844
 * units with its origin at the lower left, and the sums build on that. Sizes and positions must be
 * right as soon as they are read, also on inactive objects or ones without a parent; only a change
 * of the window's width is given a frame to arrive.
 */
using System.Numerics;

namespace Engine.Tests.UI;

public class RectTransformTests : InterfaceTest
{
    [Fact]
    public void The_screen_canvas_counts_in_screen_units()
    {
        var corner = Rect("corner", Root, new(40, 20));
        (corner.AnchorMin, corner.AnchorMax, corner.Pivot) = (Vector2.One, Vector2.One, Vector2.One);
        corner.AnchoredPosition = new(-10, -5);
        // The upper right corner of the screen is (390, 844), less the offset of (10, 5). The
        // centre lies another half size, (20, 10), inside.
        Near(new(380, 839), corner.Position);
        Near(new(360, 829), corner.WorldCenter);
        corner.Position = new(100, 100, 0);
        Near(new(-290, -744), corner.AnchoredPosition);
    }

    [Fact]
    public void A_screen_follows_the_window_into_another_shape()
    {
        var corner = Rect("corner", Stretched("screen"), new(40, 20), new(-20, -10));
        corner.AnchorMin = corner.AnchorMax = Vector2.One;
        Frames();
        Near(new(370, 834), At(corner));
        try
        {
            Screen.Width = 1500;
            Frames();
            Near(new(1480, 834), At(corner));
        }
        finally
        {
            // The width is shared by all tests, so it is put back even when a check fails.
            Screen.Width = Screen.NarrowWidth;
        }
    }

    [Fact]
    public void Sizes_are_right_at_once_on_inactive_and_unplaced_objects()
    {
        var screen = Rect("screen", null, new(200, 400));
        var bar = Stretched("bar", screen);
        bar.SizeDelta = new(-20, -360);
        Assert.Equal(new(180, 40), bar.Size);

        screen.SceneObject.SetActive(false);
        screen.SetParent(Root, keepWorld: false);
        (screen.AnchorMin, screen.AnchorMax, screen.SizeDelta) = (Vector2.Zero, Vector2.One, Vector2.Zero);
        // Stretched over the root, the screen is 390 by 844, and the bar takes 20 and 360 off
        // that.
        Assert.Equal(new(370, 484), bar.Size);
        bar.Width = 100;
        Assert.Equal(new(100, 484), bar.Size);
        Near(new(195, 422), bar.Position);
        screen.AnchoredPosition += new Vector2(5, 0);
        Near(new(200, 422), bar.Position);
    }

    [Fact]
    public void Components_added_late_count_at_once()
    {
        var screen = Rect("screen", null);
        var inside = Stretched("inside", screen);
        Assert.Equal(100, inside.Width);
        Add<Canvas>(screen);
        // The canvas gives its rectangle the size of the screen, and a stretched child that was
        // already read as 100 wide must follow.
        Assert.Equal(390, inside.Width);

        var text = Rect("text", Root);
        Add<SizeFitter>(text).FitsWidth = true;
        Assert.Equal(0, text.Width);
        Add<Label>(text).Text = "Wave";
        Assert.InRange(text.Width, 20, 50);
    }
}
