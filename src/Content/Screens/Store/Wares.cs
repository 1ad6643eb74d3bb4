using System.Numerics;
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Features.UIFeatures.StoreMenuFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static Content.Screens.Kit;

namespace Content.Screens;

/// <summary>How goods and prices look, on the shelves and in the purchase popup alike.</summary>
static class Wares
{
    public static StarterPackData StarterPack => RootConfig.Instance.storeMenuConfig.starterPack;

    /// <summary>Two lines at the head of a card.</summary>
    public static RectTransform CardTitle(out Label title) =>
        Paragraph("", 14, Sepia, 110, 36, FontWeight.Black).With<Label>(label => label.LineSpacing = .92f).Put(58, 20).With(out title);

    public static RectTransform Goods(out UiStoreMenuItemIconView view, float loneIconScale)
    {
        var goods = Ui.Rect("Goods",
            Art("coin-pack-0").At(0, 12).With<Image>(out var pack),
            Art("coin", 32).With<Image>(out var icon),
            Art("amount-plate").At(0, -47).Add(Words("", 21, Style.Ivory, 78).With<Label>(out var amount))).With(out view);
        view.BgImage = pack;
        view.IconImage = icon;
        view.QuantityLabel = amount;
        view.LoneIconScale = loneIconScale;
        return goods;
    }

    /// <summary>The picture at the head of a sheet 367 wide, with the starter pack's decoration.</summary>
    /// <param name="edge">Parts it from the sheet's lower half.</param>
    public static RectTransform Banner(out UiStoreMenuItemBannerView view, out RectTransform edge)
    {
        var offer = Ui.Rect("Offer",
            Art("corner-ribbon").Put(42, 42).Add(Inked("ONE TIME", 12, 70).Put(36, 36).Turned(45)),
            Sack("pearl", "pearl-pack-3", Color.Parse("#B8FFF0"), static () => StarterPack.pearls).Put(56, 116),
            Sack("coin", "coin-pack-1", Gold, static () => StarterPack.coins).Put(306, 116),
            Sparks(new(-52, 56), new(58, 40), new(-18, 4), new(124, -6), new(-128, -4)), Gleam(330, 166)).Stretch();
        var banner = Art("starter-scene").Put(183.5f, 87.5f).With<Image>(out var picture).Add(
            Art("coin", 130).With<Image>(out var icon), offer, Ui.Image(color: Style.Ink).Untouchable().Size(364, 2).Up(-.5f).As(out edge)).With(out view);
        view.Banner = picture;
        view.Icon = icon;
        view.OfferParts = [offer];
        return banner;
    }

    /// <param name="textScale">Price texts carry their own small sizes, so the label is enlarged.</param>
    public static RectTransform PriceButton(float width, float height, float textScale, out Image button, out Label price) =>
        Art("button-go", width, height).Named("Buy").With(out button).Add(
            Words("", 12, Style.Ink).Scaled(textScale).At(0, height * .05f).With(out price));

    public static RectTransform ClaimedMark(float size) =>
        Ui.Row(size * .3f, Art("ware-check", size * 1.5f), Words("Yours", size, Gain)).Named("Claimed").Fit().With<PopupGrowth>(growth => growth.From = .4f);

    /// <summary>Sparks at these places that twinkle one at a time.</summary>
    public static RectTransform Sparks(params Vector2[] places) =>
        Ui.Rect("Sparks", Art("spark", 22, 22).Tinted(Color.Parse("#FFFBE8")).With<Twinkling>(spark => spark.Places = places));

    /// <summary>A streak of light that crosses this area every few seconds.</summary>
    public static RectTransform Gleam(float width, float height) =>
        Ui.Rect("Gleam", Glow(Color.White, 26 + height * .3f, height * 3, .75f).Turned(-20).With<Gleaming>()).Size(width, height).With<Mask>();

    /// <summary>Sets a part up when it is first shown: screens are built before the configuration is read.</summary>
    public static RectTransform WhenFirstShown(this RectTransform rect, Action fill) => rect.With<Filling>(filling => filling.Fill = fill);

    static RectTransform Sack(string currency, string pack, Color color, Func<int> amount) => Ui.Rect(currency,
        Art(pack).At(0, 12), Art(currency, 32).At(0, -10), Art("amount-plate").At(0, -46).Add(Words("", 23, color, 78).With<Label>(out var label)))
        .Scaled(.84f).WhenFirstShown(() => label.Text = StoreMenuFeatureExtensions.FormatAmount(amount()));

    sealed class Filling : Component
    {
        public Action? Fill { get; set; }

        protected override void OnEnabled()
        {
            // Screens stand in the scene, switched on, before they are linked and closed.
            if (SceneObject.GetComponentInParent<Canvas>()?.Root is { Enabled: false }) return;
            Fill?.Invoke();
            Fill = null;
        }
    }

    sealed class Twinkling : Component, IStep
    {
        const float Round = 2.3f, Lit = .7f;

        readonly float lead = RandomSource.Looks.Range(0, 10 * Round);

        public Vector2[] Places { get; set; } = [];

        public void Step()
        {
            var time = Clock.UnscaledNow + lead;
            var share = Maths.Clamp01((float)(time % Round) / Lit);
            var spark = (RectTransform)Transform;
            spark.Graphic().Enabled = share < 1;
            if (share >= 1) return;
            spark.AnchoredPosition = Places[(long)(time / Round) % Places.Length];
            spark.LocalEulerAngles = new(0, 0, share * 90);
            spark.LocalScale = new(MathF.Sin(share * MathF.PI));
        }

        protected override void OnEnabled() => Hide(this);
    }

    sealed class Gleaming : Component, IStep
    {
        const float Round = 4, Crossing = .75f;

        public void Step()
        {
            var streak = (RectTransform)Transform;
            var share = Maths.Clamp01((float)(Clock.UnscaledNow % Round) / Crossing);
            streak.Graphic().Enabled = share < 1;
            if (share >= 1) return;
            streak.Graphic().Alpha = .8f * MathF.Sin(share * MathF.PI);
            streak.AnchoredPosition = new((Maths.Smooth(share) - .5f) * ((RectTransform)streak.Parent!).Width, 0);
        }

        protected override void OnEnabled() => Hide(this);
    }

    /// <summary>A screen is drawn before its parts' first step, which would show the light where it rests.</summary>
    static void Hide(Component light) => ((RectTransform)light.Transform).Graphic().Enabled = false;

    static Graphic Graphic(this RectTransform rect) => rect.GetComponent<Graphic>()!;
}
