/*
 * Builds the large button at the foot of the map in two forms, one to start a battle and one to
 * unlock, both at the same place. Mode gives each its glow, size and place, and the view gets both
 * containers. Neither is hidden here.
 */
using Engine;
using Game.Runtime.Features.UIFeatures.BattleButtonMenuFeature;
using static Content.Screens.Kit;

namespace Content.Screens;

static class BattleButtonScreen
{
    const float Width = 244, Height = 80, Above = 140;

    public static UiBattleButtonMenuView Build()
    {
        var battle = Mode("#D8F070", Art("button-go-large", Width, Height).Named("Battle").Tappable().Add(
            Art("crossed-swords", 58).At(-78, 4),
            Words("Battle", 32, Style.Ink, 150).At(24, 11),
            Words("", 14, Color.Parse("#36430F"), 150, FontWeight.Bold).At(24, -14).With<Label>(out var info))
            .With<UiBattleButtonMenuButtonView>(out var battleButton)).With<CanvasGroup>(out var group);
        // A height of 80 is over Kit's limit of 56, so Key takes the large gold drawing, as the
        // battle button does by name.
        var unlock = Mode("#FFE28A", Key("gold", Width, Height, Art("lock-open", 48), Words("Unlock", 32, Style.Ink)).Named("Unlock")
            .With<UiBattleButtonMenuUnlockView>(out var unlockButton));

        Ui.Screen("BattleButton", battle, unlock)
            .With<Canvas>(canvas => canvas.SortingOrder = ScreenOrder.Map + 1)
            .With<UiBattleButtonMenuView>(out var view);
        view.BattleButtonContainer = view.ElementShape = battle;
        view.UnlockButtonContainer = unlock;
        view.BattleButtonGroup = group;
        view.BattleButton = battleButton;
        view.UnlockButton = unlockButton;
        view.InfoLabel = info;
        return view;
    }

    /// <summary>
    /// Breathing overwrites the button's own scale at every step, so the arrangement scales this
    /// outer rect instead and the two multiply. Both arrangements set a scale, so neither keeps the
    /// other's.
    /// </summary>
    static RectTransform Mode(string glow, RectTransform button) =>
        Ui.Rect("Mode", Glow(Color.Parse(glow), 380, 150, .3f), button.Breathing()).Size(Width, Height)
            .Arranged(static mode => mode.Up(Above).Scaled(1), static mode => mode.Up(Above + 15).Scaled(1.15f));
}
