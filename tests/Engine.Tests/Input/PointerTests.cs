/*
 * Drives the interface with a simulated mouse and checks which view hears the press, the release
 * and the click. Tappable builds a view from an Image, which gives it an area to hit, and a
 * Listener, which notes what it is told. Clicks go through Mouse and the frames run after it,
 * while Pointer is also asked directly what lies under a screen point.
 */
using System.Numerics;
using Engine.Tests.UI;

namespace Engine.Tests.Input;

public class PointerTests : InterfaceTest
{
    /// <summary>A view that writes down what it is told.</summary>
    sealed class Listener : Component, IPointerClickHandler, IPointerDownHandler, IPointerUpHandler
    {
        public readonly List<string> Heard = [];
        public Action? OnClick;

        public void OnPointerClick(PointerEvent pointer)
        {
            Heard.Add("click");
            OnClick?.Invoke();
        }

        public void OnPointerDown(PointerEvent pointer) => Heard.Add("down");
        public void OnPointerUp(PointerEvent pointer) => Heard.Add("up");
    }

    Listener Tappable(string name, RectTransform parent, Vector2? size = null)
    {
        var rect = Rect(name, parent, size);
        Add<Image>(rect);
        return Add<Listener>(rect);
    }

    /// <summary>
    /// Works for components on interface objects only; one on a plain object has another transform,
    /// and the cast throws.
    /// </summary>
    static RectTransform RectOf(Component of) => (RectTransform)of.Transform;

    [Fact]
    public void A_tap_through_stacked_canvases_reaches_the_front_one_that_takes_it()
    {
        var below = Tappable("below", Root);
        var overlay = Stretched("overlay");
        // The higher order puts this canvas in front of what lies directly in the root.
        Add<Canvas>(overlay).SortingOrder = 4;
        var raycaster = Add<Raycaster>(overlay);
        var group = Add<CanvasGroup>(overlay);
        var above = Tappable("above", overlay);
        // Later in the tree, and yet behind.
        Tappable("last", Root).SceneObject.SetActive(false);

        // Invisible is not the same as untouchable: at alpha 0 the view above still takes the tap.
        group.Alpha = 0;
        Click(RectOf(below));
        Assert.Equal(["down", "up", "click"], above.Heard);

        // Two ways to let taps through are tried in turn, the canvas without its raycaster and the
        // group that does not block. Each gives the view below one full click, while the one above
        // stays at its three entries.
        raycaster.Enabled = false;
        Click(RectOf(below));
        raycaster.Enabled = true;
        group.BlocksRaycasts = false;
        Click(RectOf(below));
        Assert.Equal(["down", "up", "click", "down", "up", "click"], below.Heard);
        Assert.Equal(3, above.Heard.Count);

        group.BlocksRaycasts = true;
        List<PointerHit> hits = [];
        Pointer.RaycastAll(At(RectOf(below)), hits);
        // Hits are listed from front to back.
        Assert.Equal(["above", "below"], hits.Select(hit => hit.SceneObject.Name));
        Assert.True(Pointer.IsOverInterface(At(RectOf(below))));
        // The overlay stretches over this point too, but has no image of its own to be hit.
        Assert.False(Pointer.IsOverInterface(new(5, 5)));
    }

    [Fact]
    public void The_inner_button_takes_the_click_from_the_view_around_it()
    {
        var view = Tappable("view", Root, new(200, 200));
        var inner = Rect("inner", RectOf(view), new(50, 50), new(60, 60));
        Add<Image>(inner);
        var button = Add<Button>(inner);
        var clicks = 0;
        button.Clicked += () => clicks++;
        Click(inner);
        Assert.Equal(1, clicks);
        // A click goes to the innermost view that takes it and is not handed on to those around
        // it.
        Assert.DoesNotContain("click", view.Heard);

        // Switched off, the button still covers the view; a raw handler does not ask the group.
        button.Interactable = false;
        Click(inner);
        button.Interactable = true;
        Add<CanvasGroup>(RectOf(view)).Interactable = false;
        Click(inner);
        // Still the one click from the start: neither the button's own switch nor that of the
        // group around it lets another through.
        Assert.Equal(1, clicks);
        Assert.DoesNotContain("click", view.Heard);
        Click(RectOf(view));
        Assert.Contains("click", view.Heard);
    }

    [Fact]
    public void A_click_and_the_end_of_its_touch_fall_into_one_frame()
    {
        var button = Tappable("button", Root);
        // Checked inside the handler, so the touch must already have ended when the click is told.
        button.OnClick = () => Assert.Equal(TouchPhase.Ended, Touches.Get(0).Phase);
        Click(RectOf(button));
        // Without this the test would also pass if the handler, and the check in it, had never
        // run.
        Assert.Contains("click", button.Heard);
        Assert.Equal(TouchPhase.Ended, Touches.Get(0).Phase);
    }

    [Fact]
    public void An_object_may_end_inside_its_own_click()
    {
        var window = Tappable("window", Root);
        // A second listener on the same object, which comes after the one that destroys it and so
        // must hear no click.
        var second = Add<Listener>(RectOf(window));
        window.OnClick = window.SceneObject.Destroy;
        Click(RectOf(window));
        Assert.Contains("click", window.Heard);
        Assert.DoesNotContain("click", second.Heard);
        Assert.False(Pointer.IsOverInterface(new(195, 422)));
    }

    [Fact]
    public void A_release_elsewhere_ends_the_press_without_a_click()
    {
        var button = Tappable("button", Root);
        Mouse.Position = At(RectOf(button));
        Mouse.IsDown = true;
        Frames(2);
        Mouse.Position = new(5, 5);
        Mouse.IsDown = false;
        Frames();
        // The release goes to the view that took the press, wherever the mouse is by then; a click
        // needs both on the same view.
        Assert.Equal(["down", "up"], button.Heard);
    }

    [Fact]
    public void What_covers_the_game_cancels_a_press()
    {
        var button = Tappable("button", Root);
        var isCovered = false;
        Loop.IsCovered = () => isCovered;
        Mouse.Position = At(RectOf(button));
        Mouse.IsDown = true;
        Frames();
        isCovered = true;
        Frames();
        // The touch stays for one frame as cancelled, so that game code can see it end, and is
        // gone in the next.
        Assert.Equal(TouchPhase.Canceled, Touches.Get(0).Phase);
        Frames();
        Assert.Equal(0, Touches.Count);
        isCovered = false;
        Mouse.IsDown = false;
        Frames(2);
        // The mouse was held all the while and let go only after the cover had left. That late
        // release brings neither a second "up" nor a click.
        Assert.Equal(["down", "up"], button.Heard);
        Click(RectOf(button));
        // The cancelled press leaves nothing behind that would block a new one.
        Assert.Equal("click", button.Heard[^1]);
    }

    [Fact]
    public void A_canvas_in_the_world_is_hit_through_its_camera_behind_the_screen()
    {
        var camera = Scene.Create("camera").AddComponent<Camera>();
        camera.Transform.Position = new(0, 10, -40);
        var board = Rect("board", null, new(100, 100));
        var canvas = Add<Canvas>(board);
        (canvas.IsWorld, canvas.WorldCamera) = (true, camera);
        // Shrinks the board of 100 units to 5 in the world, and the banner of 40 to 2.
        board.LocalScale = new(.05f);
        board.LocalPosition = new(3, 12, 5);
        var banner = Tappable("banner", board, new(40, 40));
        Scene.Place(board.SceneObject);

        var seen = camera.WorldToScreen(board.Position);
        var point = new Vector2(seen.X, seen.Y);
        Assert.True(Pointer.IsOverInterface(point));
        // 60 pixels to the side the ray misses the banner; the board has no image there to catch
        // it.
        Assert.False(Pointer.IsOverInterface(point + new Vector2(60, 0)));
        Mouse.Position = point;
        Mouse.IsDown = true;
        Mouse.IsDown = false;
        Frames(2);
        Assert.Contains("click", banner.Heard);

        Add<Image>(Stretched("screen"));
        List<PointerHit> hits = [];
        Pointer.RaycastAll(point, hits);
        // What lies on the screen comes before what stands in the world, however near the camera
        // that is.
        Assert.Equal(["screen", "banner"], hits.Select(hit => hit.SceneObject.Name));

        // At scale zero the board has no area left to hit.
        board.LocalScale = Vector3.Zero;
        Pointer.RaycastAll(point, hits);
        // The list held two hits before, so RaycastAll has to empty it first; only the screen is
        // left.
        Assert.Single(hits);
    }
}
