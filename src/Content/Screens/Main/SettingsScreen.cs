/*
 * Builds the settings popup around a panel, the chapel, that the pause screen uses too. Chapel
 * hangs up one bell and makes three windows through Window, each a switch of its own view type.
 * Build adds the close knob, the links and the version label and passes everything to the view.
 * Each window holds an unlit and a lit look. Enabling the lit one wakes its Ringing component,
 * which pushes the shared bell.
 */
using Engine;
using Game.Runtime.Features.UIFeatures.GameSettingsMenuFeature;
using static Content.Screens.Kit;

namespace Content.Screens;

/// <summary>A chapel whose windows are the switches.</summary>
static class SettingsScreen
{
    public static GameSettingsMenuView Build()
    {
        Ui.Screen("SettingsMenu",
            Backdrop(.87f),
            Chapel("Settings", out var toggles).Put(195, 400).Growing().Add(
                CloseKnob().Put(340, 112).With<UiGameSettingsMenuActionButtonView>(out var close),
                Link("Privacy policy", out var privacy).Put(111, 411),
                Link("Terms of use", out var terms).Put(259, 411),
                Link("Restore purchases", out var restore).Put(185, 461),
                Inked("", 13, 200).Put(185, 506).With<Label>(out var version)))
            .Popup().With<Canvas>(canvas => canvas.SortingOrder = ScreenOrder.Popup)
            .With<GameSettingsMenuView>(out var view);
        view.Toggles = toggles;
        view.CloseButton = close;
        view.PrivacyPolicyButton = privacy;
        view.TermsOfServiceButton = terms;
        view.RestorePurchasesButton = restore.SceneObject;
        view.AppVersionLabel = version;
        return view;
    }

    /// <summary>370 x 540, with room for a close knob at (340, 112) and for buttons 411 down.</summary>
    /// <param name="toggles">Music, sound and vibration; the screen's view links each with <c>Ctor(context)</c>.</param>
    public static RectTransform Chapel(string title, out UiGameSettingsMenuToggleButtonView[] toggles)
    {
        // The bell must exist before the windows, because each of them receives its Swinging
        // component.
        var bell = Art("bell", 40).Put(185, 62).With<Swinging>(out var swing);
        // Moves the turning point close to the bell's upper end, so that it swings from where it
        // hangs and not around its middle.
        bell.Pivot = new(.5f, .92f);
        var chapel = Art("chapel").Add(
            bell,
            Plaque(title).Put(185, 152),
            Window<UiGameSettingsMenuMusicButtonView>("Music", "music", swing, out var music).Put(89, 282),
            Window<UiGameSettingsMenuSoundButtonView>("Sound", "sound", swing, out var sound).Put(185, 282),
            Window<UiGameSettingsMenuVibrationButtonView>("Vibration", "vibration", swing, out var vibration).Put(281, 282));
        // The order is that of the windows from left to right.
        toggles = [music, sound, vibration];
        return chapel;
    }

    /// <summary>Window, name and switch are one target.</summary>
    static RectTransform Window<T>(string name, string icon, Swinging bell, out T toggle) where T : UiGameSettingsMenuToggleButtonView, new()
    {
        // Icon and switch have the same places in both looks, (44, 60) and (44, 149), so nothing
        // jumps when one look replaces the other.
        var off = Ui.Rect("Off", Art($"{icon}-off", 50).Put(44, 60), Art("toggle-off").Put(44, 149)).Stretch();
        // Appearing and Ringing sit on the lit look itself, so that they act when it is switched
        // on and need no call from the toggle.
        var on = Ui.Rect("On", Art("window-lit").Put(44, 55), Art(icon, 50).Put(44, 60), Art("toggle-on").Put(44, 149)).Stretch()
            .With<Appearing>(light => light.Seconds = .15f).With<Ringing>(ringing => ringing.Bell = bell);
        // The clear image draws nothing but spans all 88 x 170, so a tap on the name or between
        // the parts counts as well.
        var window = Ui.Image(color: Color.Clear, name: name).Size(88, 170).Tappable()
            .Add(Art("window-dark").Put(44, 55), Words(name, 15, Sepia, 90).Put(44, 121), off, on).With(out toggle);
        toggle.ActiveLook = on.SceneObject;
        toggle.InactiveLook = off.SceneObject;
        return window;
    }

    /// <summary>Named by its first word, so that a script can tap it.</summary>
    static RectTransform Link(string text, out UiGameSettingsMenuActionButtonView button) =>
        Key("slate", 138, 44, Words(text, 15, Style.Ivory)).Named(text.Split(' ')[0]).With(out button);

    /// <summary>Rings the bell whenever a window lights up.</summary>
    sealed class Ringing : Component
    {
        /// <summary>
        /// OnEnabled uses the bell without a check, so whoever adds this component has to set it.
        /// </summary>
        public Swinging Bell { get; set; } = null!;

        protected override void OnEnabled() => Bell.Push();
    }

    [Exhibits]
    static void Exhibit() => Gallery.Add("settings", static () => InterfaceRoot.ShowAlone(Build()), 2);
}
