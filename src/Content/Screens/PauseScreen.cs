using Engine;
using Game.Runtime.Features.UIFeatures.ButtonsFeature;
using Game.Runtime.Features.UIFeatures.PauseMenuFeature;
using static Content.Screens.Kit;

namespace Content.Screens;

/// <summary>The pause button, and the settings' chapel over the stopped battle.</summary>
static class PauseScreen
{
    public static UiPauseMenuView Build()
    {
        var chapel = SettingsScreen.Chapel("Paused", out var toggles).At(0, 50).Growing().Add(
            CloseKnob().Down(112, 155).With(out UiPauseMenuButtonView close),
            Key("go", 262, 52, Art("play", 24), Words("Back to battle", 23, Style.Ink)).Named("Resume").Down(411).With(out UiPauseMenuButtonView resume),
            Key("slate", 170, 48, Art("exit", 26), Words("Give up", 18, Style.Ivory)).Named("Exit").Down(574).With(out UiButtonExitView exit));

        // Only the panel lies over popups. The button stays under them, so that no pause can begin or end while one holds the battle.
        var panel = Ui.Screen("Paused", BattleDim(), Ui.Rect("Place", chapel).Roomy())
            .With<Canvas>(canvas => canvas.SortingOrder = ScreenOrder.Pause);
        var key = Key("slate", 46, 46, Art("pause", 25)).Named("Pause").Anchor(Alignment.UpperLeft, 10, -10).With(out UiPauseMenuButtonView open);
        Ui.Screen("PauseMenu", key, panel)
            .InHud().With(out UiPauseMenuView view);
        view.ButtonOpen = open;
        (view.ButtonClose, view.ButtonToBattle) = (close, resume);
        view.LinkedButtons = [exit, .. toggles];
        view.Content = panel.SceneObject;
        return view;
    }
}
