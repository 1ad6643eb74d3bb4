using Engine;
using Game.Runtime.Features.UIFeatures.StoreMenuFeature;
using static Content.Screens.Kit;

namespace Content.Screens;

/// <summary>The trader's stall. Awning and signs stay, and the wares scroll on their shelves beneath them.</summary>
static class StoreScreen
{
    /// <summary>The list ends above the navigation bar's raised icon, and shows on behind it.</summary>
    const float ListTop = 130, ListBottom = 94;

    /// <summary>How much larger the list is in a wide window, and where the posts beside it stand.</summary>
    const float WideScale = 1.2f, PostX = 480;

    public static UiStoreMenuView Build()
    {
        var list = Ui.Scroll(Ui.Rect("Wares")).Wide(ListTop, ListBottom).With<ScrollView>(out var scroll)
            .With<Mask>(mask => mask.Margin = new(0, ListBottom, 0, 0))
            .WhenWide(static window => window.Wide(ListTop, ListBottom).Zoomed(WideScale));
        var signs = Ui.Row(8).Named("Tabs").Size(390, 66).Put(195, 96).With<UiStoreMenuTabsView>(out var tabs);
        Ui.Screen("StoreScreen",
            Continued("stall-wall", .6f), Art("stall-wall-wide", 2 * PostX, Screen.Height).OnlyWide(),
            list, Ui.Rect("Posts", Post().At(-PostX, 0), Post().At(PostX, 0)).OnlyWide(),
            Continued("stall-beam").Untouchable().Put(195, 72), Art("stall-foot").Bottom(36, 70, -Placing.Beside), signs,
            Art("awning").Put(195, 36).Add(Sides("awning-side", overlap: 16)))
            .Narrow().With<Canvas>(canvas => canvas.SortingOrder = ScreenOrder.Menu).With<CoveringMap>().With<UiStoreMenuView>(out var view);
        tabs.Content = signs;
        view.TabsMenu = tabs;
        view.ScrollRect = scroll;
        view.ScrollDuration = .55f;
        view.ScrollEase = Ease.CubicOut;
        return view;
    }

    static RectTransform Post() => Art("stall-post", 34, Screen.Height);

    public static UiStoreMenuInfoPopupWindowView BuildInfoPopup()
    {
        Ui.Screen("StoreInfo", Backdrop(),
            Ui.Rect("Note",
                Ui.Image(Pictures.Get("trader")).Put(205, 244).With<Button>(out var navigate),
                Sheet(330, 164).Put(195, 418).Add(Paragraph("", 18, Sepia, 286, 124, FontWeight.Bold).At(0, -6).With<Label>(out var text)),
                Plaque("The trader says", 210, 20).Put(195, 338),
                CloseKnob().Put(352, 338).With<Button>(out var close)).Stretch().Growing())
            .Popup().With<Canvas>(canvas => canvas.SortingOrder = ScreenOrder.Popup).With<UiStoreMenuInfoPopupWindowView>(out var view);
        view.Description = text;
        view.NavigateButton = navigate;
        view.CloseButton = close;
        return view;
    }
}
