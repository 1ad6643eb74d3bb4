using Engine;
using Game.Runtime.Features.UIFeatures.ConsumablesReceiveAnimationMenuFeature;

namespace Content.Screens;

/// <summary>The empty canvas on which received coins, pearls and boosters fly, over the bars and the popups.</summary>
static class FlyInScreen
{
    public static UiConsumablesReceiveAnimationView Build()
    {
        Ui.Screen("FlyIn").With<Canvas>(canvas => canvas.SortingOrder = ScreenOrder.Popup + 60).With<UiConsumablesReceiveAnimationView>(out var view);
        return view;
    }
}
