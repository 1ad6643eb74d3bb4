using Engine;
using Game.Runtime.Features.UIFeatures.StoreMenuFeature;
using static Content.Screens.Kit;

namespace Content.Screens;

/// <summary>The trader's stall. Awning and signs stay, and the wares scroll on their shelves beneath them.</summary>
static class StoreScreen
{
    /// <summary>The list ends above the navigation bar's raised icon, and shows on behind it.</summary>
    const float ListTop = 130, ListBottom = 94;

    /// <summary>How much larger the wares are than in the narrowest window.</summary>
    static float Zoom => Placing.IsWide ? MathF.Min((Screen.Width - 36) / StoreTemplates.ShelfWidth, 1.2f) : Placing.Growth(1.35f);

    /// <summary>
    /// The share of the list's window that two shelves fill, as many as the last category has in a wide one. Bare wall fills the rest, so
    /// that the category can be scrolled to the top, where its tab leads.
    /// </summary>
    static float LastShelves => MathF.Min(StoreTemplates.TwoShelves * Zoom / (Screen.Height - ListTop - ListBottom), 1);

    /// <summary>From the middle to the posts between which the shelves hang.</summary>
    static float PostX => StoreTemplates.ShelfWidth / 2 * Zoom + 9;

    public static UiStoreMenuView Build()
    {
        var list = Ui.Scroll(Ui.Rect("Wares").As(out var wares)).With<ScrollView>(out var scroll)
            .With<Mask>(mask => mask.Margin = new(0, ListBottom, 0, 0))
            .Arranged(static window => window.Wide(ListTop, ListBottom).Zoomed(Zoom)).With<KeepingPlace>();
        wares.Arranged(static wares =>
        {
            wares.AnchorMin = new(0, Placing.IsWide ? LastShelves : 1);
            return wares;
        });
        var signs = Ui.Row(8).Named("Tabs").Size(390, 66).Put(195, 96).With<UiStoreMenuTabsView>(out var tabs);
        Ui.Screen("StoreScreen",
            Continued("stall-wall", .6f), Art("stall-wall-wide").Arranged(static wall => wall.Size(2 * PostX, Screen.Height)).OutsideNarrow(),
            list, Ui.Rect("Posts", Post(-1), Post(1)).OutsideNarrow(),
            Continued("stall-beam").Untouchable().Put(195, 72), Art("stall-foot").Bottom(36, 70, -Placing.Beside).NeverWide(), signs,
            Art("awning").Put(195, 36).Add(Sides("awning-side", overlap: 16)))
            .Narrow().With<Canvas>(canvas => canvas.SortingOrder = ScreenOrder.Menu).With<CoveringMap>().With<UiStoreMenuView>(out var view);
        tabs.Content = signs;
        view.TabsMenu = tabs;
        view.ScrollRect = scroll;
        view.ScrollDuration = .55f;
        view.ScrollEase = Ease.CubicOut;
        return view;
    }

    static RectTransform Post(int side) => Art("stall-post", 34, Screen.Height).Arranged(post => post.At(side * PostX, 0));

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

    /// <summary>Has the same wares in view when the window's new shape, or an offer that ends, makes the list longer or shorter.</summary>
    sealed class KeepingPlace : Component, ILateStep, IFollowWindow
    {
        RectTransform? category;
        float share, length;
        bool isMoved;

        public void FollowWindow() => isMoved = true;

        public void LateStep()
        {
            var list = GetComponent<ScrollView>()!;
            var wares = list.Content!;
            isMoved |= wares.Height != length;
            length = wares.Height;
            if (isMoved && category.Exists())
            {
                // Where a category has gone, the next one begins.
                if (!category.SceneObject.ActiveSelf) share = MathF.Min(share, 0);
                var range = wares.Height - list.Viewport!.Height;
                list.VerticalNormalizedPosition = 1 - (DepthOf(category) + share * category.Height) / MathF.Max(range, 1);
                // At an end the list reports nothing new, and the tab of other wares would stay marked.
                Contexts.sharedInstance.ui.AllOf(UiMatcher.StoreMenu).First?.ReplaceStoreMenuScrollPosition(list.NormalizedPosition);
            }
            isMoved = false;

            category = null;
            // A tab leads to a place a little above its wares.
            var seen = wares.AnchoredPosition.Y + list.Viewport!.Height / 4;
            for (var i = 0; i < wares.ChildCount; i++)
                if (wares.GetChild(i) is RectTransform { SceneObject.ActiveSelf: true } next && (category == null || DepthOf(next) <= seen))
                    category = next;
            if (category != null) share = (wares.AnchoredPosition.Y - DepthOf(category)) / category.Height;
        }

        /// <summary>The store opens at the top.</summary>
        protected override void OnDisabled() => category = null;

        static float DepthOf(RectTransform category) => -category.AnchoredPosition.Y;
    }
}
