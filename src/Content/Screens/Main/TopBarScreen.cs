/*
 * Builds the bar with the two currency counters and the settings button, and passes them to a
 * UiTopMenuView. Counter makes each counter with a canvas of its own, so that one can be lifted
 * above other screens without the rest of the bar. The lift hangs on a hidden light inside the
 * counter: switching the light on or off runs Raising, which changes the sorting order and the
 * taking of taps.
 */
using Engine;
using Game.Runtime.Data;
using Game.Runtime.Features.UIFeatures.TopMenuFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static Content.Screens.Kit;

namespace Content.Screens;

/// <summary>Coins, pearls and the way to the settings. It ends 56 below the upper edge.</summary>
static class TopBarScreen
{
    public static UiTopMenuView Build()
    {
        Ui.Screen("TopBar",
            Counter("Coins", "coin", ConsumableReceiveAnimationType.Coin, out var coins).Put(73, 32),
            Counter("Pearls", "pearl", ConsumableReceiveAnimationType.Crystal, out var pearls).Put(207, 32),
            Art("panel", 46, 49).Named("Settings").Anchor(Alignment.UpperRight, -11, -9).Tappable()
                .Add(Art("gear", 30).At(0, 1.5f)).With<UiTopMenuSettingsButtonView>(out var settings))
            .With<Canvas>(canvas => canvas.SortingOrder = ScreenOrder.Bars)
            .With<UiTopMenuView>(out var view);
        view.Coins = coins;
        view.Pearls = pearls;
        view.SettingsButton = settings;
        return view;
    }

    static RectTransform Counter(string name, string picture, ConsumableReceiveAnimationType type, out CurrencyCounter counter)
    {
        // Starts inactive, so a new counter is neither lit nor raised.
        var light = Glow(SeaGreen, 220, 100, .8f).Inactive().With<Raising>();
        // Raising looks up the Canvas and the CanvasGroup on this object, the light's parent.
        // Without the canvas a counter could not be lifted.
        var face = Ui.Image(color: Color.Clear, name: name).Size(124, 44).Tappable().Add(
            light,
            Art("well", 110, 32).Anchor(Alignment.MiddleRight),
            Art(picture, 44).At(-42, 0).With<Image>(out var icon),
            Style.Value("0", 19).Stretch(new(42, 14, 0, 0)).With<Label>(out var amount))
            .With<Canvas>().With<Raycaster>().With<CanvasGroup>().With<PointerClickHandler>(out var button).With(out counter);
        // The pearls' counter is filed under Crystal, so the name on the view and the type differ.
        counter.Type = type;
        counter.Label = amount;
        counter.Icon = icon;
        counter.Button = button;
        // Whoever activates this mask lights the counter and raises it in one step.
        counter.ReversedMask = light.SceneObject;
        return face;
    }

    /// <summary>Lifts its parent's canvas over the purchase popup while it is active. Up there the counter takes no taps.</summary>
    sealed class Raising : Component
    {
        protected override void OnEnabled() => Raise(true);

        protected override void OnDisabled() => Raise(false);

        void Raise(bool value)
        {
            // Does nothing while the light has no parent or the parent has no canvas.
            if (SceneObject.Parent?.GetComponent<Canvas>() is not { } canvas) return;
            // When lowered, the counter returns to the order of the bar itself.
            canvas.SortingOrder = value ? ScreenOrder.RaisedCounters : ScreenOrder.Bars;
            // Reversed on purpose: raised means that raycasts are not blocked, so taps pass the
            // counter by. Without a CanvasGroup the assignment is skipped.
            canvas.GetComponent<CanvasGroup>()?.BlocksRaycasts = !value;
        }
    }
}
