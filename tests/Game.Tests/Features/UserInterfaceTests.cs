/*
 * Runs the interface systems over fresh contexts, frame by frame, and checks what can be seen and
 * tapped. A test builds views, hands them to Start, which places them under a root and requests
 * initialization, then changes entities and calls Frame before reading the outcome with Look. The
 * tap and camera tests call their views directly instead. The scene and clock are static, so the
 * constructor resets them before each case.
 */
using Engine;
using Game.Runtime.Features.UIFeatures;
using Game.Runtime.Features.UIFeatures.ButtonsFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Tests.Features;

public class UserInterfaceTests
{
    readonly Contexts contexts = new();
    readonly UISystems systems;

    public UserInterfaceTests()
    {
        StaticState.Reset();
        systems = new(contexts);
    }

    [Fact]
    public void Screens_are_closed_at_the_start_and_follow_their_entities()
    {
        var screen = Start(order: 2, orderWhenOpen: 5);
        Assert.Equal((false, 2, 0f, false), Look(screen));

        screen.Entity.Open();
        Frame();
        Assert.Equal((true, 5, 1f, true), Look(screen));

        // The event flags of the last change still stand, as nothing run here clears them; they
        // are taken back by hand so that the next frame sees the new change alone.
        TakeBackEvents(screen.Entity);
        screen.Entity.Hide();
        Frame();
        // Hiding keeps the screen live with its open order 5 and merely drops alpha and taps;
        // closing switches it off and restores order 2.
        Assert.Equal((true, 5, 0f, false), Look(screen));

        TakeBackEvents(screen.Entity);
        screen.Entity.Close();
        Frame();
        Assert.Equal((false, 2, 0f, false), Look(screen));
    }

    [Fact]
    public void A_screen_opened_and_hidden_at_once_is_seen()
    {
        var screen = Start();
        screen.Entity.Open();
        screen.Entity.Hide();
        Frame();
        Assert.Equal((true, 0, 1f, true), Look(screen));
    }

    [Fact]
    public void The_application_learns_that_the_interface_is_ready_and_skips_screens_switched_off()
    {
        var bootstrap = contexts.appState.CreateEntity();
        bootstrap.isBootstrap = true;
        var unused = Ui.Screen("Unused").With<TestScreen>(out var view);
        unused.SceneObject.SetActive(false);
        Start(view);
        Assert.True(bootstrap.isBootstrapUiComplete);
        // Entity suppresses the null warning but checks nothing, so a screen that was never linked
        // reads as null here.
        Assert.Null(view.Entity);
    }

    [Theory]
    [InlineData("too early", 0, 3)]
    [InlineData("as soon as it is ready", 1, 4)]
    [InlineData("again too soon", 1, 4, 7)]
    [InlineData("again in time", 2, 4, 8)]
    [InlineData("twice in a frame", 1, 5, 5)]
    public void Taps_that_follow_too_closely_do_not_count(string name, int count, params int[] frames)
    {
        var button = Ui.Image(name: name).With<UiButtonExitView>(out var view);
        Scene.Current.Place(button.SceneObject);
        view.Ctor(contexts.ui);
        for (var frame = 1; frame <= 10; frame++)
        {
            // Taps come before the clock step of their frame: a tap in frame 4 follows three
            // steps, 0.1875 s, and counts. A second tap needs more: frames 4 and 7 are 0.1875 s
            // apart and give one request, 4 and 8 are 0.25 s apart and give two.
            foreach (var _ in frames.Where(tapped => tapped == frame)) view.OnPointerClick(new());
            Frame();
        }
        Assert.Equal(count, contexts.meta.GetGroup(MetaMatcher.RequestGameLevelUnload).count);
    }

    /// <summary>
    /// Forward points away from the camera. From (0, 10, -10) a leaning sign gets (0, -10, 10)
    /// normalized, about (0, -0.707, 0.707); an upright one drops the height and gets (0, 0, 1). A
    /// camera straight above leaves no level direction, so the sign keeps its rotation.
    /// </summary>
    [Theory]
    [InlineData(false, 0, 10, -10, 0, 1)]
    [InlineData(true, 0, 10, -10, -0.707f, 0.707f)]
    [InlineData(false, 0, 10, 0, 0, 1)]
    public void Things_in_the_world_turn_their_readable_side_to_the_camera(bool leans, float x, float y, float z, float forwardY, float forwardZ)
    {
        var sign = Scene.Current.Create("Sign").AddComponent<Sign>();
        sign.RotateY = leans;
        // A step without a camera must pass without throwing.
        sign.LateStep();
        sign.Camera = Scene.Current.Create("Camera").AddComponent<Camera>();
        sign.Camera.Transform.Position = new(x, y, z);
        sign.LateStep();
        var forward = sign.Transform.Forward;
        Assert.Equal((0, forwardY, forwardZ), (forward.X, MathF.Round(forward.Y, 3), MathF.Round(forward.Z, 3)));
    }

    /// <summary>
    /// An orderWhenOpen of -1 leaves the canvas order alone, which is why a screen opened with the
    /// defaults still shows order 0.
    /// </summary>
    TestScreen Start(int order = 0, int orderWhenOpen = -1)
    {
        var screen = Ui.Screen("Screen").With<TestScreen>(out var view);
        screen.SceneObject.GetComponent<Canvas>()!.SortingOrder = order;
        view.ActiveSortingOrder = orderWhenOpen;
        return Start(view);
    }

    TestScreen Start(TestScreen view)
    {
        var root = Ui.Screen("Interface", (RectTransform)view.Transform).With<UiCanvasRoot>(canvas => canvas.UiElements = [view]);
        Scene.Current.Place(root.SceneObject);
        contexts.ui.CreateEntity().isRequestUserInterfaceInitialize = true;
        Frame();
        return view;
    }

    void Frame()
    {
        Clock.Advance(0.0625f);
        systems.Execute();
        systems.Cleanup();
    }

    static void TakeBackEvents(UiEntity entity) =>
        entity.isOpenedStateEvent = entity.isHiddenStateEvent = entity.isClosedStateEvent = entity.isVisibleStateEvent = false;

    static (bool IsShown, int Order, float Alpha, bool TakesTaps) Look(TestScreen screen)
    {
        var group = screen.GetComponent<CanvasGroup>()!;
        return (screen.IsLive, screen.GetComponent<Canvas>()!.SortingOrder, group.Alpha, group.BlocksRaycasts);
    }

    sealed class Sign : FacingCamera
    {
        public Camera? Camera { get; set; }

        protected override Camera? Target => Camera;
    }

    sealed class TestScreen : UiCanvasView
    {
        public UiEntity Entity => linkedEntity!;
    }
}
