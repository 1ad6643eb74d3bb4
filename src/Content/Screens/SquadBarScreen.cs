/*
 * Builds the squad bar and wires it to its views. Build makes four slots and one summon button for
 * each kind, puts them on the screen and hands the same arrays to the main view. A slot or a
 * button holds a separate part for each of its states, stacked in one place, and its view receives
 * references to them all. Texts that occur in two states, such as a price, are passed on as
 * arrays, so that both copies can be kept alike. ManaPrice draws the prices throughout.
 */
using Engine;
using Game.Runtime.Features.UIFeatures.SquadsMenuFeature;
using static Content.Screens.Kit;

namespace Content.Screens;

/// <summary>The squad bar: four slots along the lower edge, and the summon row over them.</summary>
static class SquadBarScreen
{
    /// <summary>
    /// Each name becomes part of a picture's name, an object's name and a unit's id in Summon, so
    /// it has to match all of them. The order is that of the buttons from left to right.
    /// </summary>
    static readonly string[] Kinds = ["swords", "bows", "spears", "mages"];
    static readonly Color Greyed = Color.Parse("#6E7490"), Charcoal = Color.Parse("#1B222D");

    public static UiSquadsMenuView Build()
    {
        var slots = Enumerable.Range(0, 4).Select(Slot).ToArray();
        var summons = Kinds.Select(Summon).ToArray();
        // Four buttons of 70 with three gaps of 5 make a row 295 wide.
        var buttons = Ui.Row(5, [.. summons.Select(static summon => (RectTransform)summon.Transform)]).Fit();
        // The plate is a sibling of the buttons, not their parent, so its CanvasGroup can fade it
        // and its tail without fading them.
        var plate = Style.Panel(0, 107, "panel-plain").With(out CanvasGroup plateGroup).Add(Art("tail-slate").Up(-1).As(out var tail));

        // Narrow(side: 0) keeps all this in a column at the left of a wide window. The summon row
        // has no size of its own: it is a point 210 above the lower edge, around which plate and
        // buttons are centred.
        Ui.Screen("Squads",
            // In a wide window enemies come over the sea between the corners in which the controls stand.
            BattleScreens.ShadeBelow(190, BattleScreens.Dusk, .62f).Arranged(static shade => shade.Tinted(BattleScreens.Dusk, Placing.IsWide ? .25f : .62f)),
            Ui.Rect("Slots", [.. slots.Select(static slot => (RectTransform)slot.Transform)]).Stretch(),
            Ui.Rect("SummonRow", plate, buttons.At(0, 1.5f)).Size(0, 0).Up(210).As(out var row))
            .Narrow(side: 0).InHud().With(out UiSquadsMenuView view);
        view.ControlItems = slots;
        view.SummonItems = summons;
        view.SummonRow = row;
        view.SummonButtons = buttons;
        view.SummonPlate = plateGroup;
        view.SummonTail = tail;
        (view.SummonRowLeft, view.SummonRowRight) = (-188, 126);
        return view;
    }

    /// <summary>A price in mana.</summary>
    public static RectTransform ManaPrice(float size, Color color, out Label amount) =>
        Ui.Row(1, Art("mana", size + 3), Words("0", size, color).With(out amount)).Fit();

    static UiSquadsMenuItemControlView Slot(int index)
    {
        // The centres are at -149, -74, 1 and 76. With slots 72 wide, a step of 75 leaves 3
        // between neighbours.
        var slot = Ui.Image(color: Color.Clear, name: $"Slot-{index + 1}").Size(72, 126).Up(81, -149 + 75 * index)
            .With(out UiSquadsMenuItemControlView view);
        var banner = Art("slot-banner-1").With(out Image bannerImage).Anchor(Alignment.LowerCenter);
        // Lies beside the banner, not in it, because the view gets the two separately, as
        // BannerImageRect and RisingParts.
        var rising = Ui.Rect("Rising",
            Portrait(out var frame, out var hero),
            Art("slot-health-track").Down(64).Add(Art("slot-health").Named("Health").Filled(1).With(out Image health)),
            Inked("Lv.1", 15).Named("Level").Down(81).With(out Label level),
            Ui.Rect("Badge", Art("slot-upgrade").With<Hopping>()).Down(4, 26).As(out var badge),
            Art("dial", 34).Named("Healing").Down(12, 19).As(out var timer).Add(
                Art("timer-ring", 32).Tinted(Color.Parse("#5FE3CF")).Filled(0, FillMethod.Clockwise).With(out Image ring),
                Words("0", 15, Style.Ivory, 26).With(out Label seconds))).Stretch();

        // A second banner and portrait for the lost squad. They are images of their own so that
        // they can be greyed while those of the living squad keep their colours.
        var lost = Ui.Rect("Lost", Art("slot-banner-1").With(out Image lostBanner), Portrait(out var lostFrame, out var lostHero), Art("skull", 30).Down(41));
        lostBanner.Color = lostFrame.Color = lostHero.Color = Greyed;

        // The order is that of drawing: the upgrade part comes first because its backing has to
        // lie behind the banner, and the button for buying back comes last, over the lost squad.
        slot.Add(
            Upgrade(out var upgrade),
            Ui.Rect("Squad", Ui.Rect("Banner", banner, rising).Stretch().Growing()).Stretch().As(out var active),
            lost.Stretch(),
            Ui.Rect("Hire",
                Art("slot-hire").Down(54),
                Art("slot-hire-chosen").Down(54).Tinted(Color.White, 0).With(out Image chosen),
                ManaPrice(19, Style.Ivory, out var price).Down(73, -1)).Stretch().As(out var available),
            Ui.Rect("TooExpensive",
                Art("slot-hire-off").Down(54),
                ManaPrice(19, TooExpensiveOnSlate, out var redPrice).Down(73, -1)).Stretch().As(out var unavailable),
            BuyBack(out var buyBack).Down(82));

        view.ActiveState = active;
        view.InactiveState = lost;
        view.AvailableState = available;
        view.UnavailableState = unavailable;
        // In these pairs the living squad comes first and the lost one second. A new picture has
        // to go to both, or the slot would change its look when the squad falls.
        view.HeroIcons = [hero, lostHero];
        view.BannerImages = [bannerImage, lostBanner];
        view.BannerFrameImages = [frame, lostFrame];
        view.BannerImageRect = banner;
        view.RisingParts = rising;
        view.SquadLevel = level;
        view.UnitCountProgress = health;
        // The view gets the container and not the picture in it, which has the Hopping component.
        view.UpgradeNotification = badge.SceneObject;
        view.AvailableStateSelected = chosen;
        // The same amount in two colours: one label for when the price can be paid, one for when
        // it cannot.
        view.Prices = [price, redPrice];
        view.TimerContainer = timer.SceneObject;
        view.TimerImage = ring;
        view.TimerLabel = seconds;
        view.InternalUpgradeView = upgrade;
        view.RespawnButton = buyBack;
        view.SelectEase = Ease.QuadOut;
        return view;
    }

    /// <summary>
    /// Serves the living and the lost squad alike. Both images go out because Slot greys the lost
    /// ones and passes all of them to the view.
    /// </summary>
    static RectTransform Portrait(out Image frame, out Image hero) =>
        Art("slot-frame-1").Down(32).With(out frame).Add(Art("face-swords-hero", 56, 73.5f).Up(41.5f).With(out hero));

    /// <summary>The button over a selected squad, with the ivory backing that lies behind its banner.</summary>
    static RectTransform Upgrade(out UiSquadsMenuItemInternalUpgradeView view)
    {
        // A negative distance down puts the button above the slot: its centre is 55 over the upper
        // edge, and at a height of 46 it reaches from 32 to 78 over it. The four keys are of one
        // size and cover each other.
        var made = Ui.Rect("Chosen",
            Glow(Color.Parse("#FFE9B8"), 150, 190, .75f).Down(36),
            Art("slot-chosen").Down(43),
            Ui.Rect("Upgrade",
                Key("go", 76, 46, Art("chevron", 19), ManaPrice(20, Style.Ink, out var price)).Add(Art("tail-go").Up(-3.5f)).Named("Ready").As(out var ready),
                Key("off", 76, 46, Art("chevron-off", 19), ManaPrice(20, TooExpensiveOnSlate, out var redPrice)).Named("Short").As(out var tooExpensive),
                Key("off", 76, 46, Art("lock", 26)).Named("Locked").As(out var locked),
                Key("off", 76, 46, Art("crown", 22), Words("MAX", 14, Gold)).Named("Max").As(out var top)).Down(-55))
            .Stretch().With(out view);
        // Mind the names: ActiveState is the key that can be paid for, AvailableState the one that
        // is too expensive, and DisabledState the one with the lock.
        view.ActiveState = ready.SceneObject;
        view.AvailableState = tooExpensive.SceneObject;
        view.DisabledState = locked.SceneObject;
        view.MaxUpgradeItem = top.SceneObject;
        view.Prices = [price, redPrice];
        return made;
    }

    static RectTransform BuyBack(out UiSquadsMenuItemRespawnButtonView view)
    {
        var made = Key("pearl", 70, 44, Ui.Row(1, Art("pearl", 24).With(out Image currency), Inked("0", 18).With(out Label price)).Fit())
            .Named("BuyBack").With(out Image face).With(out view);
        view.Face = face;
        // Both faces are fetched here, so the view can exchange the picture of one button instead
        // of switching between two.
        view.AvailableImage = Pictures.Get("button-pearl");
        view.UnavailableImage = Pictures.Get("button-off");
        view.CurrencyIcon = currency;
        view.PriceLabel = price;
        view.PriceUnavailableColor = TooExpensiveOnSlate;
        return made;
    }

    static UiSquadsMenuItemSummonView Summon(string kind)
    {
        // The padlock is added last, so it lies over either card, and it starts switched off.
        Ui.Image(color: Color.Clear, name: $"Summon-{kind}").Size(70, 90).Tappable().With(out UiSquadsMenuItemSummonView view).Add(
            SummonCard(kind, canPay: true, out var price).With(out Image back).As(out var available),
            SummonCard(kind, canPay: false, out var redPrice).As(out var unavailable),
            Art("lock", 26).With(out Image padlock).Inactive());
        // For "swords" this gives id_unit_player_swords.
        view.UnitMetaId = $"id_unit_player_{kind}";
        view.AvailableState = available.SceneObject;
        view.UnavailableState = unavailable.SceneObject;
        // Only the back of the card that can be paid for is handed over. What the view does to it
        // leaves the other card as it is.
        view.BgImage = back;
        view.Lock = padlock;
        view.Prices = [price, redPrice];
        return view;
    }

    /// <summary>
    /// The two cards differ by canPay alone: in the strength of the glow, the tint of the figure
    /// and the colour of the price. Their layout is shared, so nothing moves when one replaces the
    /// other.
    /// </summary>
    static RectTransform SummonCard(string kind, bool canPay, out Label price) => Art("summon-back", 70, 90).Tinted(Color.Parse("#465466")).Add(
        Glow(Color.White, 84, 84, canPay ? .8f : .1f).At(0, 10),
        Art($"figure-{kind}-hero", 70, 78).At(0, 16).Tinted(canPay ? Color.White : Greyed),
        Art("summon-back", 64, 24).Tinted(Charcoal).Up(15).Add(ManaPrice(17, canPay ? Style.Ivory : TooExpensiveOnSlate, out price).At(-1, 0)));
}
