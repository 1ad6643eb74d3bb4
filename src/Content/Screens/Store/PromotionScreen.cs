/*
 * Builds the medal as a small screen of its own with a single button, and gives the view that
 * button and its icon.
 */
using Engine;
using Game.Runtime.Features.UIFeatures.PromotionMenuFeature;
using static Content.Screens.Kit;

namespace Content.Screens;

/// <summary>The medal at the map's edge that leads to the store's special offer.</summary>
static class PromotionScreen
{
    public static PromotionMenuView Build()
    {
        // Narrow(side: 1) keeps the medal at the right edge of a wide window. Its order of 105
        // puts it over the menus at 100 and under the bars at 130.
        Ui.Screen("Promotions",
            Ui.Image(color: Color.Clear, name: "Promotion").Size(68, 80).Put(353, 104).Tappable().Add(
                Art("rays", 118, 118).Tinted(Cream, .75f).At(0, 4).With<Turning>(wheel => wheel.Speed = 14),
                Art("medal-on").At(0, 3), Art("starter-pack", 46).At(0, 8).With<Pulsing>(pulse => pulse.Depth = .04f).With<Image>(out var icon),
                Ribbon("OFFER", 150, 25).Scaled(.42f).At(0, -27))
            .With<PromotionButtonView>(out var button))
            .Narrow(side: 1).With<Canvas>(canvas => canvas.SortingOrder = ScreenOrder.Menu + 5).With<PromotionMenuView>(out var view);
        button.Icon = icon;
        view.PromotionButtons = [button];
        return view;
    }
}
