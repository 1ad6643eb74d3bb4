using Engine;
using Game.Runtime.Features.UIFeatures.StoreMenuFeature;
using static Content.Screens.Kit;

namespace Content.Screens;

/// <summary>The trader's stall. Awning and signs stay, and the wares scroll on their shelves beneath them.</summary>
static class StoreScreen
{
    /// <summary>The list ends above the navigation bar's raised icon, and shows on behind it.</summary>
    const float ListTop = 130, ListBottom = 94;

    public static UiStoreMenuView Build()
    {
        var list = Ui.Scroll(Ui.Rect("Wares")).Stretch(new(0, 0, ListTop, ListBottom)).With<ScrollView>(out var scroll)
            .With<Mask>(mask => mask.Margin = new(0, ListBottom, 0, 0));
        var signs = Ui.Row(8).Named("Tabs").Size(390, 66).Put(195, 96).With<UiStoreMenuTabsView>(out var tabs);
        Ui.Screen("StoreScreen",
            Ui.Image(Pictures.Get("stall-wall")).Stretch(), list,
            Art("stall-beam").Put(195, 72), Art("stall-foot").Bottom(36, 70), signs, Art("awning").Put(195, 36))
            .With<Canvas>(canvas => canvas.SortingOrder = ScreenOrder.Menu).With<CoveringMap>().With<UiStoreMenuView>(out var view);
        tabs.Content = signs;
        view.TabsMenu = tabs;
        view.ScrollRect = scroll;
        view.ScrollDuration = .55f;
        view.ScrollEase = Ease.CubicOut;
        return view;
    }

    public static UiStoreMenuInfoPopupWindowView BuildInfoPopup()
    {
        Ui.Screen("StoreInfo", Backdrop(),
            Ui.Rect("Note",
                Ui.Image(Pictures.Get("trader")).Put(205, 244).With<Button>(out var navigate),
                Sheet(330, 164).Put(195, 418).Add(Paragraph("", 18, Sepia, 286, 124, FontWeight.Bold).At(0, -6).With<Label>(out var text)),
                Plaque("The trader says", 210, 20).Put(195, 338),
                CloseKnob().Put(352, 338).With<Button>(out var close)).Stretch().Growing())
            .With<Canvas>(canvas => canvas.SortingOrder = ScreenOrder.Popup).With<UiStoreMenuInfoPopupWindowView>(out var view);
        view.Description = text;
        view.NavigateButton = navigate;
        view.CloseButton = close;
        return view;
    }
}
