/*
 * Builds the templates from which the store's list is put together: tabs, categories, groups,
 * grids and the two kinds of ware. Each builder assembles a tree of parts, catches the ones it
 * needs through out variables, and hands them to the view component on the root, which is what it
 * returns. Sizes follow from the shelf width, which depends on the window. After building, two
 * components keep the layout right: Shelves picks the cell size and column count of a group's grid
 * and asks the store for a new layout when they change, and Lying rearranges a banner once its
 * cell has become wider or narrower.
 */
using System.Numerics;
using Engine;
using Game.Runtime.Features.UIFeatures.StoreMenuFeature;
using static Content.Screens.Kit;

namespace Content.Screens;

/// <summary>What the store's list is built from; content/config/store.json names them.</summary>
static class StoreTemplates
{
    /// <summary>
    /// The strip for the title at the top of a category and of a group alike; the contents of both
    /// start this far down.
    /// </summary>
    const float HeaderHeight = 31;
    const float ColumnGap = 8, RowGap = 6;

    /// <summary>Below each group, and once more at the end of the list.</summary>
    const float RoomBelow = 8;

    /// <summary>
    /// Both sizes also serve as tests: Fit takes a grid for one of cards only if its cell equals
    /// CardSize exactly, and Lying takes any width above BannerSize.X for a lying banner.
    /// </summary>
    static readonly Vector2 CardSize = new(116, 184), BannerSize = new(367, 233);

    /// <summary>A lone banner in a wide window lies down across its shelf.</summary>
    static readonly Vector2 LyingBannerSize = new(738, 194);

    /// <summary>Three cards or one banner stand on a shelf, and twice as many in a wide window.</summary>
    public static float ShelfWidth => Placing.IsWide ? 762 : Screen.NarrowWidth;

    /// <summary>The height of a category with two groups of one shelf each, with the room below.</summary>
    public static float TwoShelves => HeaderHeight + 2 * (HeaderHeight + CardSize.Y + RowGap + RoomBelow) + RoomBelow;

    /// <summary>
    /// Hands over builders, not finished parts. The names must stay the same as those in the
    /// configuration, and both grid templates come from one method that differs only by
    /// orientation.
    /// </summary>
    public static void Add()
    {
        Templates.Add(new Template<UiStoreMenuTabsItemView>("store-tab", Tab));
        Templates.Add(new Template<UiStoreMenuCategoryView>("store-category", Category));
        Templates.Add(new Template<UiStoreMenuGroupView>("store-group", Group));
        Templates.Add(new Template<UiStoreMenuItemView>("store-item-landscape", BannerItem));
        Templates.Add(new Template<UiStoreMenuItemView>("store-item-portrait", CardItem));
        Templates.Add(new Template<UiStoreMenuGridLayoutGroupTemplateView>("store-grid-landscape", () => Grid(Orientation.Landscape)));
        Templates.Add(new Template<UiStoreMenuGridLayoutGroupTemplateView>("store-grid-portrait", () => Grid(Orientation.Portrait)));
    }

    /// <summary>
    /// The root is a clear image that takes the taps, so the tappable area stays 116 by 66
    /// whichever sign is showing. Each sign carries its own label, so the view needs both to be
    /// given the title.
    /// </summary>
    static UiStoreMenuTabsItemView Tab()
    {
        var plain = Art("sign").Add(Words("", 18, Color.Parse("#EBD3A8"), 100).Put(58, 39).With<Label>(out var title));
        var chosen = Art("sign-chosen").Anchor(Alignment.UpperCenter).Add(Words("", 18, Sepia, 100).Put(58, 39).With<Label>(out var chosenTitle))
            .With<Swinging>(swing => (swing.Degrees, swing.Seconds, swing.Swings, swing.SwingsWhenShown) = (7, 1, 2, true));
        Ui.Image(color: Color.Clear).Size(116, 66).Tappable().Add(plain, chosen, NotificationBadge.Build(out var badge).Put(108, 25))
            .With<UiStoreMenuTabsItemView>(out var view);
        view.Deselected = plain;
        view.Selected = chosen;
        view.Title = title;
        view.SelectedTitle = chosenTitle;
        view.Notification = badge;
        return view;
    }

    static UiStoreMenuCategoryView Category()
    {
        var groups = Block("Groups", -HeaderHeight);
        Block("").Add(Art("flourish").Down(13, -115), Art("flourish").Down(13, 115).Scaled(-1, 1),
            Inked("", 22, 130, Gold).Down(13).With<Label>(out var title), groups)
            .With<UiStoreMenuCategoryView>(out var view);
        view.Title = title;
        view.Content = groups;
        return view;
    }

    /// <summary>
    /// Shelves and the item block share one grid: the view fills it with wares, while Shelves reads
    /// its height, columns and children. The timer and the knob are placed from the right edge
    /// through Arranged, because ShelfWidth changes with the window: the knob stands at 736 when
    /// the shelf is 762 wide.
    /// </summary>
    static UiStoreMenuGroupView Group()
    {
        var items = Block("Items", -HeaderHeight).With<GridLayoutGroup>(out var grid);
        var timer = Art("well", 132, 24).Named("Timer").Arranged(static well => well.Put(ShelfWidth - 110, 13)).Add(
            Art("hourglass", 18).Put(15, 12), Words("", 13, Style.Ivory, 104, FontWeight.Bold).Put(75, 12).With<Label>(out var time));
        Block("").Add(
            Block("Shelves", -HeaderHeight).With<Shelves>(shelves => shelves.Grid = grid), items,
            Inked("", 17, 190).Left().Put(111, 13).With<Label>(out var title), timer,
            Knob("knob-info", "Info").Arranged(static knob => knob.Put(ShelfWidth - 26, 13)).With<Button>(out var info))
            .With<UiStoreMenuGroupView>(out var view);
        view.Title = title;
        view.Content = grid;
        view.Timer = timer;
        view.TimeLabel = time;
        view.ButtonInfo = info;
        view.LimitedOfferTimePrefix = "Ends in";
        view.RefreshableOfferTimePrefix = "New in";
        return view;
    }

    /// <summary>As wide as a shelf. Its height belongs to the store's systems.</summary>
    static RectTransform Block(string name, float y = 0) =>
        Ui.Rect(name).Anchor(Alignment.UpperCenter, 0, y).Size(0, 0).Arranged(static block => block.Size(ShelfWidth, block.SizeDelta.Y));

    static UiStoreMenuGridLayoutGroupTemplateView Grid(Orientation orientation)
    {
        Ui.Rect("Grid").With<GridLayoutGroup>(out var grid).With<UiStoreMenuGridLayoutGroupTemplateView>(out var view);
        grid.Spacing = new(ColumnGap, RowGap);
        grid.Constraint = GridConstraint.FixedColumnCount;
        // A banner grid starts with upright cells even in a wide window. Whether a lone banner
        // lies down depends on the number of wares, which only Fit knows.
        Fill(grid, orientation == Orientation.Portrait ? CardSize : BannerSize);
        view.orientation = orientation;
        view.gridLayoutGroup = grid;
        return view;
    }

    /// <summary>As many as a shelf holds.</summary>
    static int ColumnsOf(Vector2 cell) => (int)(ShelfWidth / (cell.X + ColumnGap));

    /// <summary>
    /// Centres the columns by splitting the width left over between both sides. On a shelf of 762,
    /// cards get 6 columns and a padding of (762 - 696 - 40) / 2 = 13, upright banners 2 columns
    /// and 10, and a lying banner 1 column and 12.
    /// </summary>
    static void Fill(GridLayoutGroup grid, Vector2 cell)
    {
        var columns = ColumnsOf(cell);
        grid.CellSize = cell;
        grid.Padding = new((ShelfWidth - columns * cell.X - (columns - 1) * ColumnGap) / 2, 0);
        grid.ConstraintCount = columns;
    }

    static UiStoreMenuItemView CardItem()
    {
        var gleam = Wares.Gleam(92, 26).At(0, 2).Inactive();
        var card = Art("ware-card").Tappable().With<Image>(out var picture).Add(
            Wares.CardTitle(out var title),
            Wares.Goods(out var goods, loneIconScale: 1.5f).Put(58, 87).Scaled(.82f).Add(Wares.Sparks(new(-44, 36), new(46, 22), new(30, 46))),
            Wares.PriceButton(106, 36, 1.45f, out var button, out var price).Put(58, 157).Add(gleam),
            Art("ware-claimed").Named("Claimed").Put(58, 92).Add(Words("Yours", 16, Gain, 76).Put(72, 157)).As(out var claimed),
            NotificationBadge.Build(out var badge).Put(108, 6))
            .With<UiStoreMenuItemPortraitView>(out var view);
        view.Card = picture;
        view.BoosterCard = Pictures.Get("ware-card-booster");
        view.Title = title;
        view.IconView = goods;
        view.FreeLook = gleam;
        view.Notification = badge;
        return Sold(view, card, button, price, claimed);
    }

    /// <summary>
    /// Parts that move between the two arrangements get no place here; Lay gives it to them on the
    /// first late step. The description even starts with a width of 0.
    /// </summary>
    static UiStoreMenuItemView BannerItem()
    {
        var sheet = Sheet(BannerSize.X, BannerSize.Y).Tappable().Add(
            Art("trader").Put(656, 110).As(out var trader),
            Wares.Banner(out var banner, out var edge).As(out var picture),
            Inked("", 21, 120).Put(183.5f, 156).With<Label>(out var quantity),
            Paragraph("", 15, Sepia, 0, 44, FontWeight.Bold).Left().With<Label>(out var description).As(out var words),
            Wares.PriceButton(126, 44, 1.6f, out var button, out var price).As(out var key),
            Wares.ClaimedMark(18).As(out var claimed),
            NotificationBadge.Build(out var badge).As(out var mark))
            .With<UiStoreMenuItemLandscapeView>(out var view);
        sheet.SceneObject.AddComponent(new Lying(Lay));
        banner.Description = description;
        view.BannerView = banner;
        view.Quantity = quantity;
        view.Notification = badge;
        return Sold(view, sheet, button, price, claimed);

        // Each branch sets every place, size and scale that the other one changes, since a banner
        // can turn either way more than once. The badge keeps 9 from the right edge in both: 358
        // of 367, and 729 of 738.
        void Lay(bool isLying)
        {
            trader.Seen(isLying);
            edge.Seen(!isLying);
            if (isLying)
            {
                picture.Put(193, 95);
                words.Put(489, 62).Size(170, 44).Scaled(1.15f);
                key.Put(473, 132).Scaled(1.3f);
                claimed.Put(473, 132);
                mark.Put(LyingBannerSize.X - 9, 6);
            }
            else
            {
                picture.Put(183.5f, 87.5f);
                words.Put(111, 198).Size(190, 44).Scaled(1);
                key.Put(294, 199).Scaled(1);
                claimed.Put(294, 198);
                mark.Put(358, 6);
            }
        }
    }

    /// <summary>The whole card takes the tap.</summary>
    static UiStoreMenuItemView Sold(UiStoreMenuItemView view, RectTransform card, Image button, Label price, RectTransform claimed)
    {
        view.PurchaseButton = card.SceneObject.AddComponent<Button>();
        view.PurchaseImage = button;
        view.PurchasePrice = price;
        view.Claimed = claimed;
        return view;
    }

    /// <summary>Arranges a banner's parts for the room that its grid gives it.</summary>
    sealed class Lying(Action<bool> lay) : Component, ILateStep
    {
        /// <summary>
        /// Null until the first late step, so that the parts are laid out once even if the banner
        /// stands upright.
        /// </summary>
        bool? isLying;

        public void LateStep()
        {
            var hasRoom = ((RectTransform)Transform).Width > BannerSize.X;
            if (isLying != hasRoom) lay((isLying = hasRoom).Value);
        }

        /// <summary>The store is still closed. If its grid waited until it opens, the wares below would be seen to jump.</summary>
        protected override void OnCreated() => Transform.Parent?.Parent?.SceneObject.GetComponentInChildren<Shelves>()?.FollowWindow();
    }

    /// <summary>Keeps a grid as wide as its shelves, and one shelf under each of its rows.</summary>
    sealed class Shelves : Component, ILateStep, IFollowWindow
    {
        (float Height, int Columns, int Items) builtFor;

        public GridLayoutGroup Grid { get; set; } = null!;

        public void FollowWindow() => Fit(CountShown());

        public void LateStep()
        {
            // Fit comes before the key is read, because it can change the column count that is
            // part of the key.
            var items = CountShown();
            Fit(items);
            var needed = (Grid.RectTransform.Height, Grid.ConstraintCount, items);
            if (needed == builtFor) return;
            builtFor = needed;

            var rowHeight = Grid.CellSize.Y + Grid.Spacing.Y;
            // Rows come from the grid's height, not from the number of wares. Rounding makes it
            // indifferent whether the last gap is counted: two rows of cards are 374 or 380 high,
            // and both give 2 at 190 a row.
            var rows = (int)MathF.Round(builtFor.Height / rowHeight);
            while (Transform.ChildCount < rows) Scene.Current.Place(Shelf().SceneObject, Transform);
            // Shelves are never removed, only switched off beyond the last row, and used again
            // when the grid grows.
            for (var i = 0; i < Transform.ChildCount; i++)
            {
                var shelf = ((RectTransform)Transform.GetChild(i)).Top(24, (i + 1) * rowHeight - 16);
                shelf.SceneObject.SetActive(i < rows);
                // More than two cells must be free. With 6 columns, 9 cards on two rows leave 3
                // and the gull shows; 10 leave 2 and it does not. With 3 columns a row that holds
                // a ware never has enough room.
                var isHalfEmpty = i == rows - 1 && rows * builtFor.Columns - items > 2;
                shelf.GetChild(0).SceneObject.SetActive(isHalfEmpty);
            }
        }

        /// <summary>A gull sits on the free half of a shelf that is not full.</summary>
        static RectTransform Shelf() => Art("shelf").Add(Art("gull").Anchor(Alignment.LowerRight, -164, 20).Scaled(-1, 1).Inactive());

        /// <summary>
        /// Card cells keep their size and change only their columns; banner cells switch between
        /// upright and lying. The early return matters, since this runs on every late step and
        /// would otherwise request a new layout each time.
        /// </summary>
        void Fit(int items)
        {
            var cell = Grid.CellSize == CardSize ? CardSize : Placing.IsWide && items == 1 ? LyingBannerSize : BannerSize;
            if (Grid.CellSize == cell && Grid.ConstraintCount == ColumnsOf(cell)) return;
            Fill(Grid, cell);
            // The store stacks everything anew.
            if (Contexts.sharedInstance.ui.AllOf(UiMatcher.StoreMenu).First is { } menu) menu.isRequestStoreMenuUpdate = true;
        }

        /// <summary>
        /// Wares that are switched off do not count, so when one of two banners is hidden in a wide
        /// window, the other lies down.
        /// </summary>
        int CountShown()
        {
            var shown = 0;
            for (var i = 0; i < Grid.Transform.ChildCount; i++)
                if (Grid.Transform.GetChild(i).SceneObject.ActiveSelf) shown++;
            return shown;
        }
    }
}
