/*
 * Builds the barracks menu and fills a UiUnitUpgradeMenuView with the labels, pictures and buttons
 * it works on. Build calls one method for each part, and each part writes its own references into
 * the view. Places are given for a narrow screen whose middle is at 195, counted from the top
 * left. Where Arranged gets two functions, the first is for narrow windows and the second for wide
 * ones, where Hung and OnWall carry the same places over to a wall at the right. Between them lies
 * the paired layout, with the cards beside the training sheet; the parts ask IsPaired for it
 * themselves.
 */
using Engine;
using Game.Runtime.Features.UIFeatures.UnitUpgradeMenuFeature;
using static Content.Screens.Kit;

namespace Content.Screens;

/// <summary>The controls of the barracks, over the yard in which the chosen squad stands.</summary>
static class BarracksScreen
{
    const int Medals = 5;
    /// <summary>
    /// Middles of the medals, the training sheet and the cards, measured down from the top in the
    /// narrow layout.
    /// </summary>
    const float MedalsY = 494, SheetY = 590, CardsY = 706;
    /// <summary>
    /// The shade of an upgrade begins 20 above the middles of the medals, so it covers them and all
    /// that lies below.
    /// </summary>
    const float ShadeTop = MedalsY - 20;

    /// <summary>Of the training sheet with the cards beside it: the width and the middle of both, and how far the sheet moves aside.</summary>
    const float PairWidth = 558, PairY = 610, PairShift = 94;

    /// <summary>The drawing of the wall on which the controls hang in a wide window. It goes on beyond the right edge.</summary>
    const float WallDrawing = 820;

    static readonly Color Later = Color.Parse("#B4C1D6");

    /// <summary>
    /// Sparks grow from nothing to full size in the first fifth of their life and shrink to nothing
    /// again, so none pops up or breaks off.
    /// </summary>
    static readonly ParticleSettings Celebration = new()
    {
        Duration = 1.1f,
        Rate = 80,
        Bursts = [new(0, 24)],
        Shape = ParticleShape.Box,
        Box = new(330, 50, 0),
        Angle = 8,
        Life = new(.6f, 1.1f),
        Speed = new(150, 330),
        Drag = .6f,
        Size = new(16, 44),
        Spin = new(-160, 160),
        Color = Gold,
        OtherColor = Color.White,
        SizeOverLife = new((0, 0), (.2f, 1), (1, 0)),
    };

    /// <summary>Half of a wide window at least is the squad's, which stands to the left of the wall.</summary>
    public static float WallWidth => MathF.Min(Screen.Width * .55f, 586);

    /// <summary>
    /// The controls are drawn for a wall 434 wide; at the full 586 they grow by about 1.35.
    /// </summary>
    static float WallScale => WallWidth / 434;

    /// <summary>In a window that is not wide yet, but has room for it, the squads' cards stand beside the training sheet instead of below it.</summary>
    static bool IsPaired => Screen.Width >= Placing.PairedCards && !Placing.IsWide;

    /// <summary>
    /// Leaves 12 free on either side. A window 600 wide gives 576 / 558, about 1.03; from about 694
    /// on it stays at 1.2.
    /// </summary>
    static float PairScale => IsPaired ? MathF.Min((Screen.Width - 24) / PairWidth, 1.2f) : 1;

    /// <summary>How much higher the controls hang on the wall than in a narrow window.</summary>
    static float WallLift => 20 + 104 * WallScale;

    /// <summary>
    /// Takes ShadeTop through the same shift and scale as Hung, but measured from the top. With a
    /// height of 800 and the full wall: 400 - 160.4 + 74 * 1.35, about 339.5. A change in Hung has
    /// to be made here too, or the shade no longer meets the medals.
    /// </summary>
    static float ShadeTopOnWall => Screen.Height / 2 - WallLift + (ShadeTop - Screen.Height / 2) * WallScale;

    /// <summary>
    /// The cards are made before the other controls because Stats needs them to hide them. In the
    /// row of controls, Stats and Descriptions come after what they open over, and the overlay is
    /// added to the screen last.
    /// </summary>
    public static UiUnitUpgradeMenuView Build()
    {
        var screen = Ui.Screen("BarracksScreen", Depths(),
            Continued("barracks-tray").Untouchable().Put(195, 669).NeverWide(),
            Ui.Rect("Wall", Art("barracks-wall").Arranged(static wall => OnWall(wall, 0, Screen.Height))).Stretch().OnlyWide())
            .Narrow().With<Canvas>(canvas => canvas.SortingOrder = ScreenOrder.Menu).With<CoveringMap>().With<BarracksYard>(out var yard)
            .With<UiUnitUpgradeMenuView>(out var view);
        view.Stage = yard;
        var cards = SquadCards(view);
        // Scaling works from the middle of the screen and would push the medals away from it. The
        // controls are moved back by just that much: at a height of 800 and a scale of 1.2, 94 *
        // .2 = 18.8 upwards.
        var controls = Ui.Rect("Controls", MedalRow(view), Training(view), cards, Stats(view, cards), Descriptions(view)).Stretch()
            .Arranged(
                // They grow around the ledge on which the medals hang.
                static controls => controls.At(0, (MedalsY - Screen.Height / 2) * (PairScale - 1)).Scaled(PairScale),
                static controls => Hung(controls, 0));
        screen.Add(Header(view), controls, Overlay(view));
        return view;
    }

    /// <summary>Hangs what is as large as the screen on a wide window's wall.</summary>
    static RectTransform Hung(RectTransform part, float down) =>
        part.At((Screen.Width - WallWidth) / 2, WallLift - down * WallScale).Scaled(WallScale);

    /// <summary>Goes with the training sheet.</summary>
    static RectTransform Aside(RectTransform part) => part.At(IsPaired ? -PairShift : 0, 0);

    /// <summary>
    /// The left edge of the drawing meets the left edge of the wall. At the full wall of 586, the
    /// remaining 234 of its 820 lie outside the window.
    /// </summary>
    static RectTransform OnWall(RectTransform rect, float top, float height) =>
        rect.Down(top + height / 2, Screen.Width / 2 - WallWidth + WallDrawing / 2).Size(WallDrawing, height);

    static RectTransform Header(UiUnitUpgradeMenuView view)
    {
        // In a narrow layout the header is shifted to the left edge of the window, however much
        // wider than the drawing it is. On the wall it hangs 215 lower, in units of the drawing.
        var header = Ui.Rect("Header",
            Art("pennant-swords").Put(48, 118).With<Image>(out var pennant).Add(Art("type-swords-1", 48).Put(36, 44).With<Image>(out var emblem)),
            Inked("", 42, 200).Left().Put(194, 92).With<Label>(out var name),
            Art("pill", 62, 28).Named("Level").Put(125, 136).Add(Words("", 17, Style.Ivory, 54).With<Label>(out var level)))
            .Stretch().Arranged(static header => header.At((Screen.NarrowWidth - Screen.Width) / 2, 0).Scaled(1), static header => Hung(header, 215));
        view.Pennant = pennant;
        // In the order of BarracksYard.Squads, which is also that of the cards, so that one index
        // serves both.
        view.Pennants = [.. BarracksYard.Squads.Select(squad => Pictures.Get("pennant-" + squad))];
        view.BannerIcon = emblem;
        view.SquadNameLabel = name;
        view.SquadLevelLabel = level;
        view.UpgradeStars = new UiMetaUpgradeLevelStarView[Medals];
        for (var i = 0; i < Medals; i++) header.Add(Star(out view.UpgradeStars[i]).Named($"Star{i + 1}").Put(178 + i * 31, 135));
        return header;
    }

    /// <summary>
    /// The three states lie on one spot, and the view gets all of them to switch between.
    /// </summary>
    static RectTransform Star(out UiMetaUpgradeLevelStarView view)
    {
        var star = Ui.Rect("Star",
            Art("star-empty", 34).As(out var empty),
            Ui.Rect("Next", Breathing(Color.White, 66), Art("star-next", 34)).As(out var next),
            Art("star", 34).Named("Filled").As(out var filled)).With(out view);
        view.Empty = empty;
        view.NextUpgrade = next;
        view.Filled = filled;
        return star;
    }

    static RectTransform Breathing(Color color, float size) => Glow(color, size, size).With<Pulsing>(pulse => (pulse.Depth, pulse.Seconds) = (.16f, 2));

    /// <summary>
    /// Gives 47, 121, 195, 269 and 343, evenly around the middle. The tails of the stats and the
    /// descriptions use it too, so they follow when the medals move.
    /// </summary>
    static float MedalX(int index) => 47 + index * 74;

    /// <summary>The squad itself, which opens its stats, and what its second to fifth star bring.</summary>
    static RectTransform MedalRow(UiUnitUpgradeMenuView view)
    {
        var row = Ui.Rect("Abilities").Stretch().Arranged(Aside);
        view.Abilities = new UiUnitUpgradeMenuAbilityItemView[Medals];
        for (var i = 0; i < Medals; i++) row.Add(Medal(i, out view.Abilities[i]).Put(MedalX(i), MedalsY));
        return row;
    }

    /// <summary>
    /// Makes all three states of a medal, one over the other. The clear image around them is what
    /// takes the tap, so its 68 by 70 stay the same whatever happens to the pivot.
    /// </summary>
    static RectTransform Medal(int index, out UiUnitUpgradeMenuAbilityItemView view)
    {
        var owned = Art("medal-on").Named("Owned").Add(Icon(out var ownedIcon));
        var next = Ui.Rect("Next", Breathing(Lime, 124), Art("medal-next").Add(Icon(out var nextIcon), StarsNeeded("badge-go", Style.Ink)));
        var later = Art("medal-off").Named("Later").Add(Icon(out var laterIcon).Tinted(Later, .85f));
        var pivot = Ui.Rect("Pivot", owned, next, later);
        // The first medal stands for the squad itself and gets an info knob. The others show the
        // stars they need, one more than their index: medal 1 asks for 2.
        if (index == 0) pivot.Add(Art("knob-info", 22, 22).At(21, -20));
        else later.Add(StarsNeeded("well", Style.Ivory));

        var medal = Ui.Image(color: Color.Clear, name: $"Ability{index}").Size(68, 70).Tappable().Add(pivot).With(out view);
        view.SizePivot = pivot;
        view.EnabledState = owned;
        view.UpgradeNextState = next;
        view.DisabledState = later;
        // In the order owned, next, later: the same icon is needed once in each state.
        view.Icons = [ownedIcon, nextIcon, laterIcon];
        return medal;

        static RectTransform Icon(out Image icon) => Art("star", 37).Put(32, 31).With(out icon);

        RectTransform StarsNeeded(string plate, Color color) => Art(plate, 38, 21).Put(32, 59).Add(Words($"{index + 1}<sprite=3>", 13, color));
    }

    static RectTransform Training(UiUnitUpgradeMenuView view)
    {
        // In the paired layout the sheet's middle is at 101 and its left edge at -84, which is
        // where a pair 558 wide around 195 begins. Button and message lie on the same spot, the
        // message later and so on top: with both active it would cover the button.
        var sheet = Sheet(370, 106).Arranged(static sheet => IsPaired ? sheet.Put(195 - PairShift, PairY) : sheet.Put(195, SheetY)).Add(
            Modifier("heart", "Health", out var health).Put(100, 29), Modifier("damage", "Damage", out var damage).Put(100, 71),
            Art("button-go-large", 164, 88).Named("Upgrade").Put(277, 50).Tappable().With<UiUnitUpgradeMenuButtonView>(out var button).Add(
                Ui.Image(Pictures.Get("button-go-large")).Size(164, 88).Named("Locked").Tinted(Faded).With<Image>(out var lockedLook),
                Words("Upgrade", 24, Style.Ink).Put(82, 24),
                Art("pill", 104, 30).Put(82, 55).Add(Art("coin", 28).Put(22, 15), Words("", 20, Style.Ivory, 58).Put(65, 15).With<Label>(out var price))),
            Art("sheet-inset", 164, 80).Named("Message").Put(277, 50).Add(
                Art("lock", 42).Put(30, 40).With<Image>(out var icon),
                Paragraph("", 17, Sepia, 100, 50, FontWeight.Black).Left().Put(108, 40).With<Label>(out var message)));
        view.Modifiers = [health, damage];
        button.EnabledImage = button.GetComponent<Image>()!;
        button.DisabledImage = lockedLook;
        // Comes after both images are set, so that the call finds them.
        button.SetLocked(false);
        view.UpgradeButton = button;
        view.UpgradePriceLabel = price;
        view.DefaultPriceColor = Style.Ivory;
        view.NotEnoughPriceColor = TooExpensiveOnSlate;
        view.UpgradeMessage = message;
        view.MessageIcon = icon;
        view.LockedIcon = Pictures.Get("lock");
        view.FullyUpgradedIcon = Pictures.Get("crown");
        return sheet;
    }

    static RectTransform Modifier(string icon, string name, out UiUnitUpgradeMenuModifierItemView view)
    {
        var row = Art("sheet-inset", 178, 38).Named(name).Add(
            Art(icon, 32).Put(20, 19), Words(name, 14, Faded, 60, FontWeight.Bold).Left().Put(69, 19).With<Label>(out var header),
            Words("", 22, Sepia, 40).Right().Named("Value").Put(113, 19).With<Label>(out var value),
            Words("", 18, Gain, 38).Named("Gain").Put(154, 19).With<Label>(out var gain)).With(out view);
        view.HeaderLabel = header;
        view.ValueLabel = value;
        view.UpgradeLabel = gain;
        view.GainColor = Gain;
        view.NoGainColor = Faded.WithAlpha(.45f);
        return row;
    }

    static RectTransform SquadCards(UiUnitUpgradeMenuView view)
    {
        var row = Ui.Rect("Squads").Stretch();
        view.Squads = new UiUnitUpgradeMenuSquadItemView[BarracksYard.Squads.Length];
        for (var i = 0; i < view.Squads.Length; i++)
        {
            // The arranging function can run again after the loop, when the window changes. With i
            // itself, every card would then land on the place after the last one. Place 3 is at
            // 333 in the row; paired, it is at 433, in the second column and second row.
            var place = i;
            row.Add(SquadCard(BarracksYard.Squads[i], out view.Squads[i])
                .Arranged(card => IsPaired ? card.Put(341 + place % 2 * 92, PairY - 43 + place / 2 * 86) : card.Put(57 + place * 92, CardsY)));
        }
        return row;
    }

    static RectTransform SquadCard(string squad, out UiUnitUpgradeMenuSquadItemView view)
    {
        var open = Ui.Rect("Open", Art("portrait-" + squad, 66, 54).Put(38, 32), Face(out var face)).Stretch();
        var locked = Ui.Rect("Locked", Art("portrait-empty", 66, 54).Put(38, 32), Face(out var dimFace).Tinted(Color.Parse("#6F7C9C")),
            Art("lock", 27).Put(66, 6), Art("well", 66, 20).Put(38, 55).Add(Words("", 12, Style.Ivory, 60).With<Label>(out var island))).Stretch();
        // The glow lies under the panel and the ring over it, but both under the portrait.
        // Together they mark the chosen squad, which is why the view gets them as a pair.
        var pivot = Ui.Rect("Pivot",
            Glow(Gold, 150, 130, .7f).As(out var glow), Art("panel-plain", 76, 71).Put(38, 35.5f), Art("ring", 79, 71).Put(38, 34).As(out var ring),
            open, locked, NotificationBadge.Build(out var badge).Put(71, 3)).Size(76, 68);
        var card = Ui.Image(color: Color.Clear, name: squad).Size(88, 80).Tappable().Add(pivot).With(out view);
        view.SizePivot = pivot;
        view.EnabledState = open;
        view.DisabledState = locked;
        view.Selected = [glow, ring];
        view.Icons = [face, dimFace];
        view.UnlockIslandText = island;
        view.Notification = badge;
        return card;

        // The face ends level with the lower edge of the portrait, at 59, while its top rises
        // above the card.
        RectTransform Face(out Image image) => Style.Picture($"face-{squad}-hero", 62, 81.3f).Put(38, 18.4f).With(out image);
    }

    /// <summary>Opens downwards, so that the squad stays in view.</summary>
    /// <param name="covered">Is hidden meanwhile, since its lights and badges reach beyond the sheet.</param>
    static RectTransform Stats(UiUnitUpgradeMenuView screen, RectTransform covered)
    {
        // Both sizes have their upper edge at 537, just below the medals. The tail fits both as
        // well: 37 from the left edge is 47 in the narrow layout and -47 in the paired one, where
        // the first medal has moved by 94.
        var sheet = Sheet(370, 222).Named("Stats").Add(
            Art("sheet-tail").Put(MedalX(0) - 10, -5.3f),
            Words("", 20, Sepia, 340).Left().Put(186, 23).With<Label>(out var name),
            Paragraph("", 14, Faded, 340, 36).Left().With<Label>(out var description)
                .Arranged(static text => IsPaired ? text.Size(526, 20).Put(279, 45) : text.Size(340, 36).Put(186, 53)))
            .Arranged(static sheet => IsPaired ? sheet.Size(PairWidth, 172).Put(195, 623) : sheet.Size(370, 222).Put(195, 648))
            .With<UiUnitUpgradeMenuStatsView>(out var view);
        // Counted up by Line, so the order of the calls below decides where each value stands.
        var lines = 0;
        view.Label = name;
        view.Description = description;
        view.HealthValue = Line("heart", "Health");
        view.DamageValue = Line("damage", "Damage");
        view.DpsValue = Line("attack-speed", "Damage / sec");
        view.AttackRateValue = Line("hourglass", "Attack rate");
        view.RangeValue = Line("range", "Attack");
        view.TargetsValue = Line("accuracy", "Targets");
        view.SpeedValue = Line("move-speed", "Speed");
        view.UpgradesValue = Line("mana", "Promotion");
        screen.StatsView = view;
        // Opening and closing the sheet is enough to hide the cards and bring them back; nobody
        // has to call for it.
        sheet.SceneObject.AddComponent(new Covering(covered));
        return sheet;

        Label Line(string icon, string title)
        {
            // Keeps its own number, since the count has moved on when the line is arranged again.
            // Number 3 stands in the second column of the second row, or, with three columns in
            // the paired layout, in the first of the second row.
            var line = lines++;
            sheet.Add(Art("sheet-inset", 171, 30).Named(title).Arranged(inset => IsPaired
                ? inset.Put(103 + line % 3 * 176, 75 + line / 3 * 32.5f)
                : inset.Put(97 + line % 2 * 176, 89 + line / 2 * 32.5f)).Add(
                Art(icon, 25).Put(17, 15), Words(title, 13, Faded, 90, FontWeight.Bold).Left().Put(78, 15),
                Words("", 16, Sepia, 80).Right().Put(123, 15).With<Label>(out var value)));
            return value;
        }
    }

    /// <summary>Each opens upwards from its medal.</summary>
    static RectTransform Descriptions(UiUnitUpgradeMenuView screen)
    {
        var all = Ui.Rect("Descriptions").Stretch().Arranged(Aside);
        // One fewer than the medals, since the first opens the stats instead. The description of
        // medal n is therefore at n - 1.
        screen.AbilityDescriptions = new UiUnitUpgradeMenuAbilityDescriptionView[Medals - 1];
        for (var medal = 1; medal < Medals; medal++)
        {
            // Keeps a sheet 250 wide between 11 and 379. The tail makes up for the shift: for the
            // last medal, at 343, the sheet stops at 254 and the tail goes to 214 instead of 125.
            var x = Math.Clamp(MedalX(medal), 136, 254);
            all.Add(Sheet(250, 80).Named("Description").Put(x, MedalsY - 82).Add(
                Art("sheet-tail-down").Put(125 + MedalX(medal) - x, 78),
                Words("", 18, Sepia, 230).Put(125, 18).With<Label>(out var name),
                Paragraph("", 14, Faded, 230, 38).Put(125, 47).With<Label>(out var text))
                .With<UiUnitUpgradeMenuAbilityDescriptionView>(out var view));
            view.Label = name;
            view.Description = text;
            screen.AbilityDescriptions[medal - 1] = view;
        }
        return all;
    }

    /// <summary>During an upgrade the controls go dark, and sparks rise around the squad.</summary>
    static RectTransform Overlay(UiUnitUpgradeMenuView view)
    {
        var sparks = new SceneObject("Sparks").AddComponent<ParticleSystem>();
        sparks.Settings = Celebration;
        sparks.Sprites = [Pictures.Get("spark")];
        // Silent until the view plays them, although the object is active from the start.
        sparks.PlaysOnEnable = false;
        // A point without size at the squad's feet. In a wide window it moves left by half the
        // wall, to the middle of what the wall leaves free.
        var ground = Ui.Rect("Ground").Size(0, 0).Arranged(static ground => ground.Put(195, 440), static ground => ground.Put(195 - WallWidth / 2, 620));
        // Takes the place of the ground instead of keeping its own, so the sparks move along when
        // the ground is arranged anew.
        sparks.Transform.SetParent(ground, keepWorld: false);

        // In a wide window the navigation bar reaches beyond the wall. It stays bright, since half of it would be dark.
        var shade = Ui.Rect("Shade",
                Art("fade").Tinted(Night, .6f).Scaled(1, -1)
                    .Arranged(static fade => fade.Size(Screen.WidestWidth, 60).Down(ShadeTop - 30), static fade => OnWall(fade, ShadeTopOnWall - 60, 60)),
                Ui.Image(color: Night.WithAlpha(.6f)).Untouchable()
                    .Arranged(
                        static shade => shade.Bottom(Screen.Height - ShadeTop),
                        static shade => OnWall(shade, ShadeTopOnWall, Screen.Height - ShadeTopOnWall)))
            .Stretch().Arranged(static shade => shade.With<Canvas>(static canvas =>
                canvas.SortingOrder = Placing.IsWide ? ScreenOrder.Menu + 1 : ScreenOrder.Menu + 50));
        // Only the shade is inside this CanvasGroup. The sparks hang beside it, so fading the
        // overlay leaves them bright.
        var dim = Ui.Image(color: Color.Clear, name: "Dim").Wide().With<CanvasGroup>(out var overlay).Add(shade);
        view.UpgradeProcessOverlay = overlay;
        view.UpgradeProcessVfx = sparks;
        return Ui.Rect("Upgrading", dim, ground).Stretch().With<Canvas>(canvas => canvas.SortingOrder = ScreenOrder.Menu + 50).With<Raycaster>();
    }

    /// <summary>
    /// Ties the sight of one part to another: the covered part is hidden while this component's
    /// object is enabled and shown again when it is disabled.
    /// </summary>
    sealed class Covering(RectTransform covered) : Component
    {
        protected override void OnEnabled() => covered.Seen(false);

        protected override void OnDisabled() => covered.Seen(true);
    }
}
