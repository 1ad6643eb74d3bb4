/*
 * Builds the controls over the island map: the lock with its sparks, the headline, the provinces
 * button, and the progress strip between two arrows. Build makes the sparks first, because the
 * lock panel's view needs them while the layout is being put together. Strip, Arrow and LockPanel
 * each return a rect for the layout and give their view through an out parameter, and Build then
 * links these to the menu's view. The strip starts without isles; its view gets a template that
 * makes them with Element.
 */
using Engine;
using Game.Runtime.Features.UIFeatures.IslandsMenuFeature;
using Game.Runtime.Features.UIFeatures.ProvinceProgressMenuFeature;
using static Content.Screens.Kit;

namespace Content.Screens;

/// <summary>What lies over the island map. Only its controls take taps; all others reach the banners.</summary>
static class IslandsScreen
{
    /// <summary>
    /// Shared by the strip and both arrows, which keeps them on one line.
    /// </summary>
    const float StripAbove = 212;

    /// <summary>
    /// Static fields are set in the order they are written, so Flash must stay above Sparks, which
    /// reads it.
    /// </summary>
    static readonly Color Deep = Color.Parse("#0C1622"), Flash = Color.Parse("#FFF3C8");

    static readonly Template<UiProvinceProgressMenuElementView> ElementTemplate = new("Isle", Element);

    /// <summary>
    /// One burst of 46 after half a second, so the last spark is gone about 1.7 seconds after the
    /// start. A spark of size 40 that lives one second begins at 16, is full at .15 seconds and
    /// then shrinks to nothing.
    /// </summary>
    static readonly ParticleSettings Sparks = new()
    {
        Delay = .5f,
        Bursts = [new(0, 46)],
        Shape = ParticleShape.Sphere,
        Radius = 30,
        Life = new(.6f, 1.2f),
        Speed = new(160, 520),
        Drag = 3,
        Gravity = new(0, -160, 0),
        Size = new(14, 40),
        Spin = new(-200, 200),
        Color = Flash,
        OtherColor = Gold,
        SizeOverLife = new((0, .4f), (.15f, 1), (1, 0)),
    };

    public static UiIslandsMenuView Build()
    {
        var sparks = new SceneObject("Sparks").AddComponent(new ParticleSystem { Settings = Sparks, Sprites = [Pictures.Get("spark")], PlaysOnEnable = false });
        // Has the same offset as the padlock in LockPanel, so the sparks fly out from behind no
        // other point than the lock; move both together. It stands beside the panel, not in it, so
        // the panel's CanvasGroup does not fade the sparks.
        var burst = Ui.Rect("Burst").Size(0, 0).At(0, -18);
        sparks.Transform.SetParent(burst, keepWorld: false);

        // Later children cover earlier ones. In the headline the sheet reaches from 2 to 78 below
        // the middle and the ribbon 31 to either side of it, so the sheet comes first and its
        // upper edge goes under the ribbon.
        Ui.Screen("IslandsMenu",
            BattleScreens.ShadeBelow(300, Deep, .6f),
            Ui.Rect("Lock", LockPanel(sparks, out var lockPanel), burst).Stretch().Arranged(static onIsland => onIsland.At(0, 26 * Screen.Wideness)),
            Ui.Rect("Top", Ui.Rect("Headline",
                Art("sheet", 214, 76).At(0, -40).Add(
                    Paragraph("", 13, Sepia, 186, 46, FontWeight.Bold).At(0, -6)
                        .With<Label>(label => label.ShrinksToFit = true).With<Label>(out var description)),
                Ribbon("", 250, 26, out var header)).Down(97).As(out var headline),
            Art("booster-seat").Named("Provinces").Down(97, -160).Tappable().Add(Art("provinces", 40).At(0, 1))
                .With<UiIslandsMenuButtonOpenProvincesView>(out var provinces))
                // In the widest windows the headline stands between the counters and the settings, else below them. The wider the window,
                // the higher the tallest island's spire reaches.
                .Top(0).Arranged(static top => Screen.Width > Placing.HeadlineBesideCounters
                    ? top.Scaled(1.2f).At(0, 72)
                    : top.Scaled(1).At(0, 24 * Screen.Wideness)),
            Ui.Rect("Foot",
                Strip(out var strip),
                Arrow<UiIslandsMenuButtonPreviousIslandView>("Previous", -1, out var previous),
                Arrow<UiIslandsMenuButtonNextIslandView>("Next", 1, out var next))
                .Stretch().Arranged(static foot => foot.At(0, 0), static foot => foot.At(0, 20)))
            .With<Canvas>(canvas => canvas.SortingOrder = ScreenOrder.Map)
            .With<UiIslandsMenuView>(out var view);
        view.Headline = headline;
        view.HeaderLabel = header;
        view.DescriptionLabel = description;
        view.ProvincesButton = provinces;
        view.PreviousButton = previous;
        view.NextButton = next;
        view.ProvinceProgressView = strip;
        view.LockPanel = lockPanel;
        return view;
    }

    /// <summary>
    /// The side is -1 for left or 1 for right; it sets the place, 165 from the middle, and mirrors
    /// the drawing. The clear image around it takes the taps, on 48 x 56 instead of 30 x 50.
    /// </summary>
    static RectTransform Arrow<T>(string name, int side, out T view) where T : UiIslandsMenuArrowView, new()
    {
        var arrow = Ui.Image(color: Color.Clear, name: name).Size(48, 56).Up(StripAbove, side * 165).Tappable()
            .Add(Art("map-arrow", 30, 50).Scaled(side, 1).With<Image>(out var icon)).With(out view);
        view.Icon = icon;
        return arrow;
    }

    /// <summary>
    /// Ways comes before the selector, so whatever is put into it is drawn beneath the frame of the
    /// chosen isle.
    /// </summary>
    static RectTransform Strip(out UiProvinceProgressMenuView view)
    {
        var strip = Ui.Screen("Strip",
            Art("well", 54, 40).Up(StripAbove).Add(Ui.Rect("Ways").As(out var ways), Art("isle-chosen", 56, 66.5f).As(out var selector)).As(out var track))
            .With(out view);
        view.ElementTemplate = ElementTemplate;
        view.Track = track;
        view.DividersParent = ways;
        view.Selector = selector;
        return strip;
    }

    /// <summary>
    /// Makes a new isle at each call. The way lies under the icon, and the check is the icon's
    /// child, so it moves along with it.
    /// </summary>
    static UiProvinceProgressMenuElementView Element()
    {
        Ui.Image(color: Color.Clear, name: "Isle").Size(50, 50).Tappable().Add(
            Art("isle-way-locked").With<Image>(out var divider),
            Art("isle-locked", 40).With<Image>(out var icon).Add(Art("check", 20).At(13, -12).With<Image>(out var check)))
            .With<UiProvinceProgressMenuElementView>(out var view);
        // An isle starts with the locked pictures, so its check must be off until the view turns
        // it on.
        check.Enabled = false;
        view.Icon = icon;
        view.Check = check;
        view.Divider = divider;
        view.LockedSprite = Pictures.Get("isle-locked");
        view.UnlockedSprite = Pictures.Get("isle-unlocked");
        view.HeadSprite = Pictures.Get("isle-head");
        view.CompletedSprite = Pictures.Get("isle-completed");
        view.LockDividerSprite = Pictures.Get("isle-way-locked");
        view.UnlockDividerSprite = Pictures.Get("isle-way-unlocked");
        return view;
    }

    /// <summary>
    /// The order matters: the flash covers the chains but stays behind the padlock. The sparks are
    /// only linked here; Build has already given them their place.
    /// </summary>
    static RectTransform LockPanel(ParticleSystem sparks, out UiIslandsMenuLockPanelView view)
    {
        var panel = Ui.Rect("LockPanel",
            Glow(Deep, 300, 300, .5f).At(0, -30),
            Art("island-chains").At(0, -34),
            Glow(Flash, 1100, 1100).At(0, -18).With<Image>(out var overlay),
            Art("island-lock", 95, 114).At(0, -18).As(out var padlock))
            .Stretch().With<CanvasGroup>().With(out view);
        view.Overlay = overlay;
        view.Icon = padlock;
        view.Vfx = sparks;
        return panel;
    }
}
