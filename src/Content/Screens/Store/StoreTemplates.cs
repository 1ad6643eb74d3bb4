using System.Numerics;
using Engine;
using Game.Runtime.Features.UIFeatures.StoreMenuFeature;
using static Content.Screens.Kit;

namespace Content.Screens;

/// <summary>What the store's list is built from; content/config/store.json names them.</summary>
static class StoreTemplates
{
    const float HeaderHeight = 31;
    const float ColumnGap = 8, RowGap = 6;

    /// <summary>Of a shelf in a wide window: six cards, or one banner that lies on its side.</summary>
    const float LongShelf = 762;

    static readonly Vector2 CardSize = new(116, 184), BannerSize = new(367, 233), LongBannerSize = new(738, 194);

    public static void Add()
    {
        Templates.Add(new Template<UiStoreMenuTabsItemView>("store-tab", Tab));
        Templates.Add(new Template<UiStoreMenuCategoryView>("store-category", Category));
        Templates.Add(new Template<UiStoreMenuGroupView>("store-group", Group));
        Templates.Add(new Template<UiStoreMenuItemView>("store-item-landscape", WideItem));
        Templates.Add(new Template<UiStoreMenuItemView>("store-item-portrait", CardItem));
        Templates.Add(new Template<UiStoreMenuGridLayoutGroupTemplateView>("store-grid-landscape", () => Grid(Orientation.Landscape)));
        Templates.Add(new Template<UiStoreMenuGridLayoutGroupTemplateView>("store-grid-portrait", () => Grid(Orientation.Portrait)));
    }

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

    static UiStoreMenuGroupView Group()
    {
        var items = Block("Items", -HeaderHeight).With<GridLayoutGroup>(out var grid);
        var timer = Art("well", 132, 24).Named("Timer").Put(280, 13).WhenWide(static well => well.Put(LongShelf - 110, 13)).Add(
            Art("hourglass", 18).Put(15, 12), Words("", 13, Style.Ivory, 104, FontWeight.Bold).Put(75, 12).With<Label>(out var time));
        Block("").Add(
            Block("Shelves", -HeaderHeight).With<Shelves>(shelves => shelves.Grid = grid), items,
            Inked("", 17, 190).Left().Put(111, 13).With<Label>(out var title), timer,
            Knob("knob-info", "Info").Put(364, 13).WhenWide(static knob => knob.Put(LongShelf - 26, 13)).With<Button>(out var info))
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

    static RectTransform Block(string name, float y = 0) => Ui.Rect(name).Size(Screen.NarrowWidth, 0).Anchor(Alignment.UpperCenter, 0, y).With<ShelfWidth>();

    static UiStoreMenuGridLayoutGroupTemplateView Grid(Orientation orientation)
    {
        Ui.Rect("Grid").With<GridLayoutGroup>(out var grid).With<UiStoreMenuGridLayoutGroupTemplateView>(out var view);
        grid.Spacing = new(ColumnGap, RowGap);
        grid.Constraint = GridConstraint.FixedColumnCount;
        Fill(grid, orientation == Orientation.Portrait);
        view.orientation = orientation;
        view.gridLayoutGroup = grid;
        return view;
    }

    /// <summary>As many columns as a shelf holds.</summary>
    static void Fill(GridLayoutGroup grid, bool isOfCards)
    {
        var shelf = Placing.IsWide ? LongShelf : Screen.NarrowWidth;
        var cell = isOfCards ? CardSize : Placing.IsWide ? LongBannerSize : BannerSize;
        var columns = (int)(shelf / (cell.X + ColumnGap));
        grid.CellSize = cell;
        grid.Padding = new((shelf - columns * cell.X - (columns - 1) * ColumnGap) / 2, 0);
        grid.ConstraintCount = columns;
    }

    static UiStoreMenuItemView CardItem()
    {
        var gleam = Wares.Gleam(92, 26).At(0, 2).Inactive();
        var card = Art("ware-card").Tappable().With<Image>(out var picture).Add(
            Wares.CardTitle(out var title),
            Wares.Goods(out var goods, loneIconScale: 1.5f).Put(58, 87).Scaled(.82f).Add(Wares.Sparks(new(-44, 36), new(46, 22), new(30, 46))),
            Wares.PriceButton(106, 36, 1.45f, out var button, out var price).Put(58, 157).Add(gleam),
            Art("ware-claimed").Named("Claimed").Put(58, 92).Add(Words("Claimed", 16, Gain, 76).Put(72, 157)).As(out var claimed),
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

    static UiStoreMenuItemView WideItem()
    {
        var sheet = Sheet(BannerSize.X, BannerSize.Y).Tappable().Add(
            Art("trader").Put(656, 110).OnlyWide(),
            Wares.Banner(out var banner).WhenWide(static picture => picture.Put(193, 95)),
            Inked("", 21, 120).Put(183.5f, 156).WhenWide(static label => label.Put(193, 164)).With<Label>(out var quantity),
            Paragraph("", 15, Sepia, 190, 44, FontWeight.Bold).Left().Put(111, 198).With<Label>(out var description)
                .WhenWide(static text => text.Put(489, 62).Size(170, 44).Scaled(1.15f)),
            Wares.PriceButton(126, 44, 1.6f, out var button, out var price).Put(294, 199).WhenWide(static key => key.Put(473, 132).Scaled(1.3f)),
            Wares.ClaimedMark(18).Put(294, 198).WhenWide(static mark => mark.Put(473, 132)).As(out var claimed),
            NotificationBadge.Build(out var badge).Put(358, 6).WhenWide(static mark => mark.Put(LongBannerSize.X - 9, 6)))
            .With<UiStoreMenuItemLandscapeView>(out var view);
        banner.Description = description;
        view.BannerView = banner;
        view.Quantity = quantity;
        view.Notification = badge;
        return Sold(view, sheet, button, price, claimed);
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

    /// <summary>Leaves the height, which belongs to the store's systems.</summary>
    sealed class ShelfWidth : Component, IStep
    {
        public void Step() => ((RectTransform)Transform).Width = Placing.IsWide ? LongShelf : Screen.NarrowWidth;

        protected override void OnEnabled() => Step();
    }

    /// <summary>Keeps one shelf under each row of a grid, and the grid as wide as the shelves.</summary>
    sealed class Shelves : Component, ILateStep
    {
        float builtFor;
        bool isLong = Placing.IsWide;

        public GridLayoutGroup Grid { get; set; } = null!;

        public void LateStep()
        {
            if (isLong != Placing.IsWide)
            {
                isLong = Placing.IsWide;
                Fill(Grid, isOfCards: Grid.CellSize == CardSize);
                builtFor = 0;
                // All is stacked anew.
                if (Contexts.sharedInstance.ui.AllOf(UiMatcher.StoreMenu).First is { } menu) menu.isRequestStoreMenuUpdate = true;
            }

            var height = Grid.RectTransform.Height;
            if (height == builtFor) return;
            builtFor = height;

            var rowHeight = Grid.CellSize.Y + Grid.Spacing.Y;
            var rows = (int)MathF.Round(height / rowHeight);
            var shown = Grid.Transform.Children.Count(static item => item.SceneObject.ActiveSelf);
            while (Transform.ChildCount < rows)
                Scene.Current.Place(Art("shelf").Add(Art("gull").Anchor(Alignment.LowerRight, -164, 20).Scaled(-1, 1).Inactive()).SceneObject, Transform);
            for (var i = 0; i < Transform.ChildCount; i++)
            {
                var shelf = (RectTransform)Transform.GetChild(i);
                shelf.Top(24, (i + 1) * rowHeight - 16, sides: isLong ? -14 : 0);
                shelf.SceneObject.SetActive(i < rows);
                // Keeps a half empty shelf company.
                shelf.GetChild(0).SceneObject.SetActive(isLong && i == rows - 1 && rows * Grid.ConstraintCount - shown > 2);
            }
        }
    }
}
