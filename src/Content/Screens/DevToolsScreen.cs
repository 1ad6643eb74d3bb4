/*
 * Adds the developer's panel and its toggle to a battle scene that has already been built. The
 * panel holds the level's name, a pause key and a key that ends the phase; its view also gets the
 * toggle among its buttons and is registered with the scene's canvas root.
 */
using Engine;
using Game.Runtime.Features.UIFeatures.DevToolsFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static Content.Screens.Kit;

namespace Content.Screens;

/// <summary>The developer's overlay at the left edge of a battle. A player's scene does not have it.</summary>
public static class DevToolsScreen
{
    /// <summary>Call between building the scene and its first frame.</summary>
    public static void AddTo(Scene scene)
    {
        // The scene must already contain its canvas root, or the lines below fail on null.
        var root = scene.Find<UiCanvasRoot>()!;
        var overlay = Ui.Screen("DevTools",
            Style.Panel(176, 96, "panel").Put(146, 146).Add(
                Style.Caption("", 13).Top(22, 8, 10).With<Label>(out var levelName),
                Key("slate", 48, 44, Words("II", 18, Style.Ivory).With<Label>(out var pauseLabel)).Named("Freeze").Put(36, 58)
                    .With<UiButtonDevToolsPauseGameView>(out var pause),
                Key("danger", 96, 44, Words("End phase", 15, Style.Ink)).Named("EndPhase").Put(116, 58)
                    .Add(Art("bar-white", 76, 4).Up(10).Filled(1).With<Image>(out var fill))
                    .With<CanvasGroup>().With<UiButtonDevToolsEndPhaseView>(out var endPhase)))
            .With<Canvas>(canvas => canvas.SortingOrder = ScreenOrder.DevTools)
            .With<DevCanvas>(out var view);
        // The toggle stands beside the overlay and not in it, so it can stay when the overlay is
        // hidden. It therefore needs a canvas and raycaster of its own.
        var toggle = Key("slate", 44, 44, Words("DEV", 12, Style.Ivory)).Named("DevToggle").Put(32, 146)
            .With<Canvas>(canvas => canvas.SortingOrder = ScreenOrder.DevTools).With<Raycaster>()
            .With<UiButtonDevToolsDisplayedView>(out var toggleButton);
        pause.Label = pauseLabel;
        endPhase.Fill = fill;
        view.LevelName = levelName;
        view.Buttons = [toggleButton, pause, endPhase];
        ((RectTransform)root.Transform).Add(overlay, toggle);
        // Makes a new array that keeps the elements already registered and puts this view last.
        root.UiElements = [.. root.UiElements, view];
    }
}
