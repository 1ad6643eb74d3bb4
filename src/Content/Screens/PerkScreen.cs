/*
 * Builds the panel on which the player chooses a perk, takes all of them or draws others. Build
 * makes one card per slot through Card, adds the buttons and hands everything to
 * UiPerkCardPanelView, along with a callback that draws the paid button. Cards lie in a column on
 * a narrow screen and stand in a row on a wide one. Their parts are rearranged by callbacks, while
 * Upright exchanges the background picture to match.
 */
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Features.GameFeatures.PerkFeature;
using Game.Runtime.Features.UIFeatures.ButtonsFeature;
using Game.Runtime.Features.UIFeatures.PerkCardFeature;
using static Content.Screens.Kit;

namespace Content.Screens;

/// <summary>Three perk cards under a ribbon, and below them the ways to get more or others.</summary>
static class PerkScreen
{
    /// <summary>
    /// The card at place p lies at 166 - 138 * p, which gives 166, 28 and -110 for three cards.
    /// </summary>
    const float FirstCardY = 166, CardStep = 138;

    /// <summary>Of the cards in a wide window, which stand upright beside each other, and the width that they want.</summary>
    const float UprightY = 34, UprightStep = 302, UprightScale = 1.22f, UprightRoom = 920;

    public static UiPerkCardPanelView Build()
    {
        // The number of cards follows the configuration, but the row is centred on the second
        // card, at (place - 1) * 302. With three cards that gives -302, 0 and 302.
        var cards = new UiPerkCardView[PerkConfig.SlotCount];
        // The wide row shrinks when it lacks room and never grows: a width of 828 gives 828 / 920
        // = .9, and 920 or more gives 1.
        var hand = Ui.Rect("Cards").Arranged(static hand => hand.Scaled(1), static hand => hand.Scaled(MathF.Min(Screen.Width / UprightRoom, 1)));
        for (var i = 0; i < cards.Length; i++)
        {
            // The arranging callbacks can run again when the loop is over, so they need a copy.
            // With i itself, all cards would then land on the place after the last.
            var place = i;
            hand.Add(Ui.Rect("Place", Card(out cards[i]).Named($"Perk{i + 1}")).Arranged(
                card => card.At(0, FirstCardY - place * CardStep).Scaled(1),
                card => card.At((place - 1) * UprightStep, UprightY).Scaled(UprightScale)));
        }

        var rerollByFilm = Key("film", 121, 48, Art("reroll", 26), Art("film", 32, 25)).Named("RenewByFilm");
        // The image is kept because DrawRerollPaid changes the button's picture later.
        var rerollByPrice = Key("go", 121, 48, Art("reroll", 26), Words("", 20, Style.Ink).With<Label>(out var price)).Named("RenewByPearls")
            .With(out Image priceFace);
        var offer = Ui.Rect("Offer",
            Burst(760).At(0, 230),
            Ribbon("Choose a perk", 300, 25).Scaled(1.2f).At(0, 290),
            hand,
            Key("film", 250, 64, Art("film"), Inked("Take all three", 22)).Named("TakeAll").At(0, -228).With<UiActionButtonView>(out var takeAll),
            Inked("", 14, color: Style.Ivory).At(0, -296).With<Label>(out var count),
            // Each keeps its place while the other is gone: a second click on the film must not pay.
            rerollByFilm.At(-64.5f, -336).With<UiActionButtonView>(out var film),
            rerollByPrice.At(64.5f, -336).With<UiActionButtonView>(out var pay));
        // Only the narrow layout grows the whole offer. In a wide window it stays at 1, since the
        // row of cards already fits itself to the width.
        var screen = Ui.Screen("Perks", BattleDim(), BattleScreens.ShadeBelow(330, Night, 1),
            offer.Arranged(static offer => offer.Scaled(Placing.IsWide ? 1 : Placing.Growth(1.13f))));
        return screen.With<Canvas>(canvas => canvas.SortingOrder = ScreenOrder.Popup).SceneObject.AddComponent(new UiPerkCardPanelView
        {
            Cards = cards,
            TakeAllButton = takeAll,
            RerollAdsButton = film,
            RerollPaidButton = pay,
            RerollPaidPriceLabel = price,
            DrawRerollPaid = canPay =>
            {
                // Picture and price colour change together, so a price that can't be paid is shown
                // on the switched-off button in the matching colour.
                priceFace.Sprite = Pictures.Get(canPay ? "button-go" : "button-off");
                price.Color = canPay ? Style.Ink : TooExpensiveOnSlate;
            },
            RerollCountLabel = count,
            RerollPrice = RootConfig.Instance.perkConfig.rerollPrice,
            RerollAdsPlacementId = "perk_swap_ad",
            TakeAllAdsPlacementId = "perk_choose_ad",
        });
    }

    /// <summary>
    /// Makes one card out of a halo and a face, and gives the view all that depends on the perk.
    /// Each part has two arrangements, a lying card of 354 x 130 and an upright one of 224 x 304.
    /// </summary>
    static RectTransform Card(out UiPerkCardView view)
    {
        // Only the height of the description is fitted to its text. Its width is fixed for each
        // arrangement, 216 lying and 182 upright, so that long texts wrap.
        var words = Ui.Column(3,
            Inked("", 23).With<Label>(out var title),
            Paragraph("", 15, Cream, 216, 20, FontWeight.Bold).Fit(width: false).With<Label>(out var description)
                .Arranged(static text => text.Size(216, 20).Left(), static text => text.Size(182, 20).Centred()));
        var face = Art("perk-common").Tappable().With<Image>(out var background).Add(
            Art("modifier-perk_PlayerSquadsCritChance", 62).With<Image>(out var icon)
                .Arranged(static icon => icon.Size(62, 62).At(-113, -3), static icon => icon.Size(78, 78).At(0, 57)),
            Words("", 12, Style.Ink, 72).With<Label>(out var rarity).Arranged(static label => label.At(113, 52), static label => label.At(0, 139)),
            words.Arranged(
                static column => column.Stretch(new(122, 16, 16, 12)).With<VerticalLayoutGroup>(group => group.Alignment = Alignment.MiddleLeft),
                static column => column.Stretch(new(14, 14, 178, 14)).With<VerticalLayoutGroup>(group => group.Alignment = Alignment.UpperCenter)))
            .Arranged(static face => face.Size(354, 130), static face => face.Size(224, 304)).With<Upright>();
        // The halo is a sibling of the face and larger than it in both arrangements, so its glow
        // shows around the edges and it can be switched without touching the face.
        var halo = Glow(Color.Parse("#FFB640"), 560, 260, .5f).With<Pulsing>()
            .Arranged(static light => light.Size(560, 260), static light => light.Size(440, 540));
        // The group sits on the parent of both, so that a change of its look reaches halo and face
        // alike.
        var card = Ui.Rect("Card", halo, face).With(out CanvasGroup look);
        view = card.SceneObject.AddComponent(new UiPerkCardView
        {
            Background = background,
            Icon = icon,
            Title = title,
            Description = description,
            Rarity = rarity,
            NumberColor = "#FFE27A",
            Look = look,
            Halo = halo.SceneObject,
            BackgroundWithHalo = RootConfig.Instance.perkConfig.premium.background,
        });
        return card;
    }

    /// <summary>The view chooses the drawing by rarity; in a wide window it becomes the upright one.</summary>
    sealed class Upright : Component, ILateStep
    {
        const string Ending = "-tall";

        /// <summary>
        /// Checked at every late step, because both the view and a change of the window's shape can
        /// leave the wrong picture. Once the name fits, the step ends without a change.
        /// </summary>
        public void LateStep()
        {
            // Returns if there is no image or sprite, or if the ending already agrees with the
            // window. In a wide window perk-common lacks the ending and goes on.
            if (GetComponent<Image>() is not { Sprite.Name: var name } picture || name.EndsWith(Ending, StringComparison.Ordinal) == Placing.IsWide) return;
            // Turns perk-common into perk-common-tall and back again by cutting the ending. Each
            // background that the view can choose therefore needs a picture under both names.
            picture.Sprite = Pictures.Get(Placing.IsWide ? name + Ending : name[..^Ending.Length]);
        }
    }

    [Exhibits]
    static void Exhibit() => Gallery.Add("perks", () => InterfaceRoot.ShowAlone(Build(), contexts =>
    {
        // One card of each rarity.
        var config = RootConfig.Instance.perkConfig;
        // With these zeros each slot keeps a chance for one rarity alone: common in slot 1, rare
        // in slot 2 and premium in slot 3. They must be set before the offer begins, as it draws
        // the cards.
        config.common.slot2Chance = config.common.slot3Chance = config.rare.slot1Chance = 0;
        config.rare.slot3Chance = config.premium.slot1Chance = config.premium.slot2Chance = 0;
        new PerkOffer(contexts).Begin();
        var panel = contexts.ui.AllOf(UiMatcher.PerkCardPanel).First!;
        // Marks the advertisements as ready for both film buttons, rerolling and taking all.
        panel.ReplacePerkCardRerollCostTypeAdsReady(true);
        panel.ReplacePerkCardTakeAllCostTypeAdsReady(true);
    }), 1);
}
