/*
 * Builds the interface round a battle: the slow-motion vignette, wave gauge, speed key, mana bar
 * and monastery button. The methods that return a view lay out a screen in one chain, catch the
 * images and labels in out variables, and then hand them to the view component attached on the
 * way. Game state is not read here: fills start at zero, and the view gets the references it needs
 * to change them. InHud gives these screens their common canvas order.
 */
using Engine;
using Game.Runtime.Features.UIFeatures.GameWavesMenuFeature;
using Game.Runtime.Features.UIFeatures.ManaMenuFeature;
using Game.Runtime.Features.UIFeatures.MonasteryMenuFeature;
using Game.Runtime.Features.UIFeatures.SlowMotionMenuFeature;
using Game.Runtime.Features.UIFeatures.TimeControlMenuFeature;
using static Content.Screens.Kit;

namespace Content.Screens;

/// <summary>The gauges and single buttons round the battle.</summary>
static class BattleScreens
{
    public static readonly Color Dusk = Color.Parse("#0C1622");

    public static RectTransform InHud(this RectTransform screen) => screen.With<Canvas>(canvas => canvas.SortingOrder = ScreenOrder.Hud);

    /// <summary>Darkens the island towards the lower edge, so that what stands there can be read.</summary>
    public static RectTransform ShadeBelow(float height, Color color, float alpha)
    {
        // The negative scale turns the picture upside down about its pivot, so the pivot must be
        // in the centre for the shade to stay in place. Hence the offset is half the height, less
        // one unit of overlap: a height of 200 puts the centre at 99 and the lower edge at -1.
        var shade = Art("fade").Tinted(color, alpha).Bottom(height, height / 2 - 1, -Screen.WidestWidth).Scaled(1, -1);
        shade.Pivot = new(.5f);
        return shade;
    }

    public static UiSlowMotionMenuView SlowMotion()
    {
        // The vignette is stretched over the whole screen, so it must be untouchable, or it would
        // take the taps meant for the battle.
        Ui.Screen("SlowMotion", Ui.Image().Stretch().Untouchable().With(out Image vignette)).InHud().With(out UiSlowMotionMenuView view);
        view.Image = vignette;
        return view;
    }

    public static UiGameWavesMenuVIew Waves()
    {
        // Track and fill share a centre, and the fill is 2 units smaller both ways, which leaves a
        // rim of 1 unit round it.
        Ui.Screen("Waves", Art("panel", 164, 45).Down(31).Add(
                Art("wave", 32).At(-58, 2),
                Words("", 17, Style.Ivory, 112).At(12, 7).With(out Label label),
                Art("bar-track", 108, 8).At(12, -9),
                Art("bar-ember", 106, 6).At(12, -9).Filled(0).With(out Image fill)))
            .InHud().With(out UiGameWavesMenuVIew view);
        (view.ProgressLabel, view.ProgressImage) = (label, fill);
        return view;
    }

    public static UiTimeControlMenuView Speed()
    {
        // Both keys fill the same 46 by 46 box, so only one of them should show at a time. The
        // view gets the gold one as its active group and the slate one as its inactive group.
        Ui.Screen("TimeControl", Ui.Rect("Speed",
                Key("slate", 46, 46, Art("fast", 27)).Named("Normal").As(out var normal),
                Key("gold", 46, 46, Art("fast", 27)).Named("Fast").As(out var fast))
                .Size(46, 46).Anchor(Alignment.UpperRight, -10, -10).With(out UiTimeControlMenuButtonView button))
            .InHud().With(out UiTimeControlMenuView view);
        (view.ActiveGroup, view.InactiveGroup) = (fast.SceneObject, normal.SceneObject);
        view.Button = button;
        return view;
    }

    public static UiManaMenuView Mana()
    {
        // The order of the children is the order of drawing. The plain smooth fill lies under the
        // immediate one, so it shows only where it reaches farther; the segment frames come last
        // and cover both.
        var cells = Ui.Image(color: Color.Parse("#3A4757")).Size(252, 18).At(3, 0).Add(
            Ui.Image(color: Color.Parse("#564CB8")).Stretch().Filled(0).With(out Image smooth),
            Art("mana-fill").Stretch().Filled(0).With(out Image immediate),
            Ui.Image(color: Color.White.WithAlpha(0)).Size(0, 0).Anchor(Alignment.MiddleLeft).With(out Image flash),
            Ui.Rect("Segments").Size(252.5f, 20).With(out ManaMenuItemsView segments));
        // The frames overlap a little, so that no fill shines through between them.
        segments.SpacingX = -.5f;
        // A factory and not a finished frame, because the number of segments is not known here.
        segments.ItemTemplate = static () => Art("mana-frame").Anchor(Alignment.MiddleLeft);

        // The widths are fitted to each other: the number spans -156 to -124, the cells -123 to
        // 129 and the limit 131 to 181, inside a panel that ends at 187. Widening one means moving
        // its neighbours.
        Ui.Screen("Mana", Style.Panel(374, 30, "well").Up(22).Add(
                cells.Untouchable(),
                Art("mana", 38).At(-171, 2),
                Inked("0", 22, 32).Named("Current").At(-140, 0).With(out Label current),
                Words("", 12, Style.Quiet, 50, FontWeight.Bold).Named("Limit").At(156, 0).With(out Label limit)))
            .Narrow(side: 0).InHud().With(out UiManaMenuView view);
        view.ManaMenuItems = segments;
        (view.SmoothProgress, view.ImmediateProgress) = (smooth, immediate);
        view.Flash = flash;
        (view.ManaCurrentLabel, view.ManaMaxLabel) = (current, limit);
        view.AnimationEase = Ease.QuartOut;
        return view;
    }

    /// <summary>
    /// Five faces lie on top of each other in one button, and the view gets the object of each to
    /// switch between them. Mind the names: the face "Unset" goes to Locked, while the face
    /// "Locked" goes to UnavailableLock.
    /// </summary>
    public static UiMonasteryMenuView Monastery()
    {
        // Filled by Face as a side effect, so the faces must be built before the list is copied
        // into the view.
        var icons = new List<Image>();
        var dimmed = Color.Parse("#C3CAD8");
        var ready = Face("Ready", "go", Color.White, Offer("chevron", Style.Ink, out var price).Up(18));
        var tooExpensive = Face("Short", "off", dimmed, Offer("chevron-off", TooExpensiveOnSlate, out var redPrice).Up(16));
        var locked = Face("Locked", "off", dimmed, Art("lock", 24).Up(16));
        var unset = Face("Unset", "off", dimmed, Art("lock", 24).Up(16));
        var last = Face("Max", "off", Color.White, Words("MAX", 14, Gold).Up(16));

        Ui.Screen("MonasteryMenu", Ui.Rect("LevelUp", ready, tooExpensive, locked, unset, last).Size(68, 86).Up(88, 152)
                .With(out UiMonasteryMenuButtonView button))
            .Narrow(side: 1).InHud().With(out UiMonasteryMenuView view);
        (view.Active, view.Inactive) = (ready.SceneObject, tooExpensive.SceneObject);
        (view.UnavailableLock, view.UnavailableLast) = (locked.SceneObject, last.SceneObject);
        view.Locked = unset.SceneObject;
        // The same price in two looks, on the ready and the too expensive face.
        view.Prices = [price, redPrice];
        view.Icons = [.. icons];
        view.LevelIcons = [Pictures.Get("monastery-2"), Pictures.Get("monastery-3")];
        view.MonasteryButton = button;
        return view;

        // The kind picks both the button's picture and the tint behind the icon: "go" gives
        // "button-go" and the lighter slate, anything else the darker one.
        RectTransform Face(string name, string kind, Color tint, RectTransform caption) => Art($"button-{kind}", 68, 86).Named(name).Tappable().Add(
            Art("summon-back", 58, 50).Tinted(Color.Parse(kind == "go" ? "#2F3B4A" : "#27303D")).Down(31),
            Art("monastery-2", 60).Down(24).Tinted(tint).With<Image>(icons.Add),
            caption);

        static RectTransform Offer(string chevron, Color color, out Label amount) =>
            Ui.Row(0, Art(chevron, 16), SquadBarScreen.ManaPrice(18, color, out amount)).Fit();
    }
}
