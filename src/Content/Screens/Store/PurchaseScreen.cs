/*
 * Builds the purchase popup with three pages in one place: the booth, the starter pack's offer,
 * and the gifts shown as received. Build hands each page's view to the main view; the booth and
 * the offer get their button from AddButton. Booth is also used by EnergyScreen, so changes to it
 * show there too. Two small components at the end move the goods and the gull by unscaled time,
 * whatever the speed of the game.
 */
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Features.UIFeatures.PurchaseMenuFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static Content.Screens.Kit;

namespace Content.Screens;

/// <summary>The popup in which a purchase is confirmed: the trader's booth, or the starter pack's own sheet. The close knob never moves.</summary>
static class PurchaseScreen
{
    /// <summary>
    /// The spacing of previews and cards is worked out for three, and the starter pack needs at
    /// least as many gifts, because GiftPreview reads them by index.
    /// </summary>
    const int Gifts = 3;

    public static UiPurchaseMenuView Build()
    {
        // An order of 220 lets this popup cover others at 200, such as the refill of energy, and
        // keeps it under the raised counters at 240.
        Ui.Screen("PurchasePopup", Backdrop(.92f), BuildBooth(out var booth), BuildOffer(out var offer), BuildGifts(out var gifts),
            CloseKnob().Put(356, 200).With<Button>(out var close))
            .Popup().With<Canvas>(canvas => canvas.SortingOrder = ScreenOrder.Popup + 20).With<UiPurchaseMenuView>(out var view);
        // The views' names do not speak of the window's shape: "portrait" is the booth and
        // "landscape" the starter pack's offer.
        view.ContentPortrait = booth;
        view.ContentLandscape = offer;
        view.SpecialPurchase = gifts;
        view.BtnClose = close;
        return view;
    }

    /// <summary>The booth with its trader, 330 x 424. Goods stand on the counter at (220, 183); the cloth below is free from 280 on.</summary>
    public static RectTransform Booth(RectTransform goods, string headline, out Label title, out Component gullHop)
    {
        // Dropping and Hopping overwrite the position of their own part at each step. The place on
        // the counter and the perch are therefore set on a parent, without which goods and gull
        // would jump to the wrong spot.
        var booth = Art("booth").Put(195, 462).Add(
            Art("trader").Scaled(.98f).Put(78, 155), Art("booth-counter").Put(165, 241),
            Ui.Rect("Counter", Ui.Rect("Drop", goods).With<Dropping>()).Put(220, 183),
            Art("awning-small").Put(165, 6), Plaque(headline, 256, 20, out title).Put(165, -44),
            Ui.Rect("Perch", Art("gull").With<Hopping>(out var hop)).Put(74, -88));
        // Off from the start, so that the gull hops only when someone enables the component.
        // BuildBooth passes it to its view as Celebration.
        hop.Enabled = false;
        gullHop = hop;
        return booth;
    }

    static RectTransform BuildBooth(out PurchaseMenuContentPortraitView view)
    {
        var goods = Wares.Goods(out var icon, loneIconScale: 1.6f).Scaled(1.44f).Add(Wares.Sparks(new(-44, 44), new(46, 30), new(20, 58)));
        var booth = Booth(goods, "", out var headline, out var gullHop).Add(
            Words("", 26, Sepia, 250).Put(165, 290).With<Label>(out var title),
            Words("", 15, Faded, 300, FontWeight.Bold).Put(165, 313).With<Label>(out var description));
        var page = Ui.Rect("Booth", booth).Stretch().Growing().With(out view);
        AddButton(view, booth, 165, 360);
        icon.LoneIconLift = 20;
        view.Title = headline;
        view.ItemTitle = title;
        view.ItemDescription = description;
        view.ItemIcon = icon;
        view.Celebration = gullHop;
        return page;
    }

    static RectTransform BuildOffer(out PurchaseMenuContentLandscapeView view)
    {
        var gifts = Ui.Rect("Gifts").Stretch();
        // The centres are at 69.5, 183.5 and 297.5, which is even around the middle of a sheet 367
        // wide.
        for (var i = 0; i < Gifts; i++) gifts.Add(GiftPreview(i).Put(69.5f + i * 114, 213));
        var sheet = Sheet(367, 372).Put(195, 498).Add(
            Wares.Banner(out var banner, out _), gifts, Words("", 18, Sepia, 330).Put(183.5f, 262).With<Label>(out var description));
        var ribbon = Ribbon("Starter Pack", 262).Put(195, 296);
        var page = Ui.Rect("Offer", Burst().Put(195, 300), Ui.Rect("Body", Art("trader").Scaled(1.15f).Put(206, 199), sheet, ribbon).Stretch().Growing())
            .Stretch().With(out view);
        AddButton(view, sheet, 183.5f, 317);
        banner.Description = description;
        // Adds the gifts and the ribbon to the parts that the banner already counts as its offer,
        // and keeps those.
        banner.OfferParts = [.. banner.OfferParts, gifts, ribbon];
        view.BannerView = banner;
        return page;
    }

    static RectTransform GiftPreview(int index) =>
        Art("sheet-inset", 108, 56).Add(
            Style.Picture("ware-staff", 48, 56).Put(33, 26).With<Image>(out var icon),
            Words("", 22, Sepia, 44).Put(79, 29).With<Label>(out var amount))
            .WhenFirstShown(() =>
            {
                // Read when the preview is first shown and not while the screen is built, so the
                // configuration is not needed before then. An item without an entry there gets no
                // picture, but still its amount.
                var gift = Wares.StarterPack.gifts[index];
                icon.Sprite = RootConfig.Instance.gameItemDataBaseConfig.TryGetGameItemConfig(gift.gameItem.MetaId, out var goods) ? goods.storeIcon : null;
                amount.Text = $"×{gift.quantity}";
            });

    static RectTransform BuildGifts(out PurchaseMenuSpecialPurchaseView view)
    {
        var chest = Art("pearl-pack-5").Scaled(2.1f).Add(Art("pearl", 30).Put(60, 72), Wares.Sparks(new(-40, 30), new(44, 22), new(4, 42)));
        var page = Ui.Rect("Gifts", Burst().Put(195, 310),
            Ui.Rect("Chest", chest).Put(195, 300).With<PopupGrowth>(growth => (growth.From, growth.Seconds) = (.5f, .4f)))
            .Stretch().With(out view);
        // The array has to exist before the loop, since GiftCard writes each view straight into
        // its element.
        view.Items = new PurchaseMenuSpecialItemView[Gifts];
        // The cards follow each other at .2, .32 and .44 seconds, with centres at 71, 195 and 319.
        for (var i = 0; i < Gifts; i++) page.Add(GiftCard(.2f + i * .12f, out view.Items[i]).Put(71 + i * 124, 556));
        return page.Add(Ribbon("All yours!", 300).Put(195, 418).Growing());
    }

    static RectTransform GiftCard(float delay, out PurchaseMenuSpecialItemView view)
    {
        var card = Art("ware-card-booster").With<PopupGrowth>(growth => (growth.From, growth.Seconds, growth.Delay) = (0, .35f, delay)).Add(
            Wares.CardTitle(out var title),
            Style.Picture("ware-staff", 75, 87.5f).Put(58, 87).With<Image>(out var icon),
            Words("", 20, Faded, 40).Right().Put(26, 157).With<Label>(out var stored),
            Words("", 27, Gain, 52).Left().Put(79, 157).With<Label>(out var income)).With(out view);
        view.Title = title;
        view.Icon = icon;
        view.StoredQuantity = stored;
        view.IncomeQuantity = income;
        return card;
    }

    static void AddButton(PurchaseMenuContentView view, RectTransform to, float x, float y)
    {
        // Button and claimed mark overlap, so the view is given both to show one or the other.
        // They go into the part passed as "to", and x and y count from its upper left corner.
        to.Add(Wares.PriceButton(200, 66, 2.4f, out var picture, out var price).Put(x, y).Tappable().With<Button>(out var button),
            Wares.ClaimedMark(28).Put(x, y - 3).As(out var claimed));
        price.Outline = 1;
        price.OutlineColor = Color.Parse("#F6FBD8");
        view.PurchaseButton = button;
        view.PurchaseImage = picture;
        view.PurchasePrice = price;
        view.Claimed = claimed;
        view.PriceNormalColor = Style.Ink;
        view.PriceNotEnoughFundsColor = TooExpensive;
    }

    /// <summary>Falls onto the counter whenever it is shown, and bobs there.</summary>
    sealed class Dropping : Component, IStep
    {
        const float FallSeconds = .55f, FallHeight = 70;

        /// <summary>
        /// Time since the goods were last shown.
        /// </summary>
        float seconds;

        public void Step()
        {
            seconds += Clock.UnscaledDelta;
            // Stays 0 during the fall, then swings between 0 and 4, once in about 2.4 seconds. It
            // begins at its lowest point, so there is no jump when the fall ends.
            var bob = 2 * (1 - MathF.Cos(MathF.Max(seconds - FallSeconds, 0) * 2.6f));
            ((RectTransform)Transform).AnchoredPosition = new(0, FallHeight * (1 - Ease.BounceOut.Evaluate(seconds / FallSeconds)) + bob);
        }

        protected override void OnEnabled()
        {
            seconds = 0;
            // Places the goods at the top at once; otherwise they could be seen lying on the
            // counter before they fall.
            Step();
        }
    }

    /// <summary>Hops twice when it is switched on.</summary>
    sealed class Hopping : Component, IStep
    {
        /// <summary>
        /// The height is a limit that is not quite reached, because the hops weaken: the first
        /// peaks at 19.25 after a quarter of the time, the second at 13.75 after three quarters.
        /// This class is private here; SquadBarScreen uses another of the same name.
        /// </summary>
        const float Seconds = .7f, Height = 22;

        float elapsed;

        /// <summary>
        /// The share stops at 1, where the height is back to 0, so the gull rests until the
        /// component is enabled anew.
        /// </summary>
        public void Step() => Place(Maths.Clamp01((elapsed += Clock.UnscaledDelta) / Seconds));

        /// <summary>
        /// Resets the time and the pose together, so a hop that is cut short leaves no tilt and the
        /// next one starts from the beginning.
        /// </summary>
        protected override void OnDisabled() => Place(elapsed = 0);

        void Place(float share)
        {
            // The absolute sine over a full turn gives two arches, and the factor falls from 1 to
            // .5 along the way. The tilt below follows the same value, up to 10.5 degrees in the
            // first hop.
            var height = MathF.Abs(MathF.Sin(share * MathF.Tau)) * (1 - share * .5f);
            ((RectTransform)Transform).AnchoredPosition = new(0, Height * height);
            Transform.LocalEulerAngles = new(0, 0, 12 * height);
        }
    }
}
