/*
 * Builds the menu of the campaign's provinces, with one item for each berth in use. Build takes
 * berths by the number of configured provinces, has Province make the items, and passes them with
 * the close button to the view. Two layouts share the same objects: a route drawn apart by Spread,
 * and a wide chart with its own positions, drawn apart by ChartSpread. HasChart chooses between
 * them, and the arranging callbacks ask it whenever they run, so one built screen can serve both.
 * Texts start empty and come through the item view's event methods, as Show demonstrates.
 */
using System.Numerics;
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Features.UIFeatures.ProvincesMenuFeature;
using static Content.Screens.Kit;

namespace Content.Screens;

/// <summary>The campaign as a voyage from near to far.</summary>
static class ProvincesScreen
{
    /// <summary>The middles of a province's drawing, its words and its ship, from the screen's upper left corner.</summary>
    sealed record Berth(Vector2 Drawing, Vector2 Words, float WordsWidth, Vector2 Ship, float ShipScale)
    {
        /// <summary>On the chart, from the screen's middle for a width of <see cref="ChartWidth"/>. Words and ship go with the drawing.</summary>
        public Vector2 OnChart { get; init; }
        /// <summary>
        /// Scales the whole item on the chart, words and ship included, before Province adds its
        /// factor for the screen's width.
        /// </summary>
        public float ChartScale { get; init; }
    }

    /// <summary>
    /// Middle is the line from which Spread moves the drawings outwards. ChartWidth is the width
    /// for which the OnChart positions are given, and the wide route is drawn to it, so both must
    /// change together.
    /// </summary>
    const float Middle = Screen.NarrowWidth / 2, ChartWidth = 1125;

    /// <summary>
    /// The entry at index i belongs to the configured province i and to the picture province-(i +
    /// 1), so the order must follow the campaign.
    /// </summary>
    static readonly Berth[] Berths =
    [
        new(new(134, 640), new(195, 798), 380, new(320, 690), 1) { OnChart = new(-392, 520), ChartScale = 1.18f },
        new(new(290, 468), new(100, 476), 180, new(322, 606), .85f) { OnChart = new(-92, 440), ChartScale = 1.12f },
        new(new(98, 330), new(296, 322), 170, new(202, 392), .68f) { OnChart = new(182, 365), ChartScale = 1.03f },
        new(new(290, 168), new(100, 200), 170, new(192, 262), .55f) { OnChart = new(420, 275), ChartScale = .95f },
    ];

    public static UiProvincesMenuView Build()
    {
        // Three configured provinces use the first three berths. Take stops at the end of Berths,
        // so a fifth province would also need a fifth berth to get an item.
        var count = RootConfig.Instance.islandsBundleConfig.provinces.Length;
        UiProvinceItemView[] items = [.. Berths.Take(count).Select(Province)];
        Ui.Screen("ProvincesMenu",
            Depths(),
            Sea(),
            Ui.Rect("Voyage", [.. items.Select(static item => (RectTransform)item.Transform)]).Stretch(),
            Plaque("Provinces", 196).Put(195, 44),
            CloseKnob().Put(358, 42).With<UiProvincesMenuButtonCloseProvincesView>(out var close))
            .Narrow().With<Canvas>(canvas => canvas.SortingOrder = ScreenOrder.Popup)
            .With<UiProvincesMenuView>(out var view);
        view.Provinces = items;
        view.CloseButton = close;
        return view;
    }

    /// <summary>
    /// Both routes are always built, and HasChart shows one and hides the other. Each is widened by
    /// the factor that also moves its provinces, Spread or ChartSpread, so the line keeps running
    /// through the drawings.
    /// </summary>
    static RectTransform Sea() => Ui.Image(Pictures.Get("province-sea")).Stretch().Add(
        Sides("province-sea-side").Add(Cloud(-1), Cloud(1)),
        Art("province-route").Arranged(static route => route.Scaled(Spread, 1).Seen(!HasChart)),
        Ui.Rect("Chart", Art("province-route-wide").Arranged(static route => route.Size(ChartWidth * ChartSpread, Screen.Height)),
            Art("compass").Tinted(Color.White, .4f).Arranged(static rose => rose.At(440 * ChartSpread, -286))).Arranged(static chart => chart.Seen(HasChart)));

    /// <summary>
    /// The side is -1 or 1. It sets the cloud half a narrow screen left or right of the middle and,
    /// as the horizontal scale, mirrors the left one.
    /// </summary>
    static RectTransform Cloud(int side) => Art("province-cloud").At(side * Screen.NarrowWidth / 2, 337).Scaled(side, 1);

    /// <summary>On a narrower chart the route would run through the provinces' names.</summary>
    static bool HasChart => Screen.Width >= Placing.ProvincesOnChart;

    /// <summary>How far the voyage and the chart are drawn apart, as far as that looks good.</summary>
    static float Spread => Placing.Growth(1.35f);

    /// <summary>Leaves room at the left edge for the first province's ship.</summary>
    static float ChartSpread => MathF.Min((Screen.Width / 2 - 119) / 463, 1.45f);

    /// <summary>
    /// On the chart the distances grow with ChartSpread, but the item grows only by .6 + .4 *
    /// ChartSpread. At 1164 wide the spread is (582 - 119) / 463 = 1 and the factor is 1; at the
    /// upper limit of 1.45 it is 1.18.
    /// </summary>
    static UiProvinceItemView Province(Berth berth, int index)
    {
        var drawing = Art($"province-{index + 1}");
        var words = Paragraph("", 25, Style.Ivory, berth.WordsWidth, 92, FontWeight.Black).With<Label>(out var description);
        description.Outline = 2;
        description.OutlineColor = Color.Parse("#14404E");
        // The ship doubles as the mark of selection: its image becomes the view's SelectedIcon,
        // and the progress label hangs on it and moves with it.
        var ship = Art("province-ship").With<Bobbing>(waves => (waves.Height, waves.Lean) = (2.5f, 3)).With<Image>(out var selected)
            .Add(Words("", 26, Sepia, 70).At(3, 11).With<Label>(out var progress));

        // Size runs before the arguments of Add are evaluated, so the words are placed below the
        // enlarged height, not the picture's own. On the chart they are at most 240 wide, which
        // narrows only the first berth's 380.
        drawing.Named($"Province-{index + 1}").Size(drawing.Width * 1.1f, drawing.Height * 1.1f).Add(
            words.Arranged(words => HasChart
                ? words.Size(MathF.Min(berth.WordsWidth, 240), 92).At(0, -drawing.Height / 2 - 38)
                : Beside(words.Size(berth.WordsWidth, 92), berth.Words)),
            Ui.Rect("Ship", ship).Arranged(ship => HasChart ? ship.At(-106, -46).Scaled(.8f) : Beside(ship.Scaled(berth.ShipScale), berth.Ship)),
            Ui.Rect("Mist", Art("province-lock").With<Image>(out var padlock)).At(0, -66))
            .Arranged(item => HasChart
                ? item.Put(Middle + berth.OnChart.X * ChartSpread, berth.OnChart.Y).Scaled(berth.ChartScale * (.6f + .4f * ChartSpread))
                : item.Put(Middle + (berth.Drawing.X - Middle) * Spread, berth.Drawing.Y).Scaled(1))
            .With<Image>(image => image.IsHitTarget = true).With<UiProvinceItemView>(out var view);
        view.DescriptionLabel = description;
        view.ProgressLabel = progress;
        view.SelectedIcon = selected;
        view.LockIcon = padlock;
        (view.LockedPicture, view.WonPicture) = (Pictures.Get("province-lock"), Pictures.Get("province-won"));
        view.LockColor = Color.Parse("#C2CCDC");
        return view;

        // Turns a place on the screen into an offset from the drawing, which is the parent. Berths
        // count downwards and At counts upwards, hence the reversed subtraction: the first berth's
        // words get 61 * Spread across and 640 - 798 = -158, which is below the drawing.
        RectTransform Beside(RectTransform part, Vector2 place) => part.At((place.X - berth.Drawing.X) * Spread, berth.Drawing.Y - place.Y);
    }

    [Exhibits]
    static void Exhibits()
    {
        for (var i = 0; i < Berths.Length; i++)
        {
            // The callback runs after the loop has moved on, and a for loop has one variable for
            // all rounds. Without this copy each exhibit would see i at its final value, 4.
            var current = i;
            Gallery.Add($"provinces-{current + 1}", () => Show(current), 1);
        }
    }

    /// <summary>All berths, also those that the campaign has no province for.</summary>
    static void Show(int current)
    {
        var provinces = RootConfig.Instance.islandsBundleConfig.provinces;
        var screen = Ui.Screen("Voyage", Sea()).Narrow();
        Scene.Current.Place(Ui.Screen("Alone", screen).SceneObject);
        // Berths before the current one are shown as won with 100, the current and later ones get
        // 66. With current = 2, items 0 and 1 have 100, and only item 2 is available and selected.
        foreach (var (index, item) in Berths.Select(Province).Index())
        {
            screen.Add((RectTransform)item.Transform);
            // Ctor comes first because it yields the entity that the event methods below take.
            var entity = item.Ctor(Contexts.sharedInstance.ui);
            // The remainder reuses provinces when there are fewer than berths: with three, berth 3
            // shows province 0 again. The list must not be empty.
            var province = provinces[index % provinces.Length];
            item.OnProvincesMenuItemInfo(entity, province.header, province.description);
            item.OnProvincesMenuItemProgress(entity, index < current ? 100 : 66);
            item.OnProvincesMenuItemAvailable(entity, index == current);
            if (index == current) item.OnSelectedEvent(entity);
        }
    }
}
