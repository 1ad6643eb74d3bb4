/*
 * Builds the screens for a victory, its rewards and a defeat. Each public method composes a tree
 * of parts, catches through out variables the labels, buttons and groups that the view needs,
 * assigns them to that view and returns it. Victory and Defeat share the star places, banner,
 * stage label and empty stars, while AtTop and AtFoot enlarge whole groups in a wide window. The
 * offsets in Rewards are chosen to fit around Victory's button, so the two methods have to be
 * changed together.
 */
using Engine;
using Game.Runtime.Features.FeedbackFeature;
using Game.Runtime.Features.UIFeatures.ButtonsFeature;
using Game.Runtime.Features.UIFeatures.DefeatMenuFeature;
using Game.Runtime.Features.UIFeatures.GameRewardMenuFeature;
using Game.Runtime.Features.UIFeatures.VictoryMenuFeature;
using static Content.Screens.Kit;

namespace Content.Screens;

/// <summary>Victory with its rewards, and defeat. Both leave the island clear in the middle.</summary>
static class ResultScreens
{
    /// <summary>Left, right, middle: the order in which the stars are earned.</summary>
    static readonly (float X, float Down, float Size, float Lean)[] StarPlaces = [(-92, 102, 84, 14), (92, 102, 84, -14), (0, 82, 112, 0)];

    /// <summary>
    /// Runs parallel to StarPlaces and is read with the same index. The star that appears alone has
    /// index 2, and so rings as the third.
    /// </summary>
    static readonly string[] StarFeedback = [FeedbackNames.FirstStar, FeedbackNames.SecondStar, FeedbackNames.ThirdStar];

    /// <summary>
    /// The colour stays white and only the alpha moves. A particle that lives 4 seconds fades in
    /// over the first .6 and out from 2.8 on.
    /// </summary>
    static readonly ColorOverLife FadeInAndOut =
        new((0, Color.White.WithAlpha(0)), (.15f, Color.White), (.7f, Color.White), (1, Color.White.WithAlpha(0)));

    /// <summary>
    /// Both emitters in Victory use this one instance, so a change shows on both sides. The box is
    /// narrow and tall because the two stand at 165 left and right of the middle.
    /// </summary>
    static readonly ParticleSettings Leaves = new()
    {
        Loop = true,
        WarmUp = true,
        Duration = 5,
        Rate = 4,
        Shape = ParticleShape.Box,
        Box = new(50, 260, 0),
        Angle = 20,
        Life = new(2.5f, 4),
        Speed = new(0, 10),
        Gravity = new(0, -45, 0),
        Drag = .7f,
        Noise = 14,
        NoiseSize = 60,
        Size = new(9, 18),
        Rotation = new(0, 360),
        Spin = new(-90, 90),
        Color = Color.Parse("#FFD25E"),
        OtherColor = Color.Parse("#A5DEC4"),
        ColorOverLife = FadeInAndOut,
    };

    /// <summary>
    /// Has no gravity, unlike the leaves: the embers get their movement from speed and noise alone.
    /// </summary>
    static readonly ParticleSettings Embers = new()
    {
        Loop = true,
        WarmUp = true,
        Duration = 4,
        Rate = 10,
        Shape = ParticleShape.Box,
        Box = new(380, 380, 0),
        Angle = 25,
        Life = new(2.5f, 4),
        Speed = new(12, 34),
        Noise = 20,
        NoiseSize = 50,
        Size = new(4, 9),
        Rotation = new(0, 360),
        Spin = new(-120, 120),
        Color = Color.Parse("#FF8A3C"),
        ColorOverLife = FadeInAndOut,
    };

    public static UiVictoryMenuView Victory()
    {
        // ToArray matters: the stars are enumerated twice, once as children and once for the view.
        // A lazy query would build a second set for the view that is not on the screen.
        var stars = StarPlaces.Select(static (_, index) => DroppingStar(index, isHeard: true)).ToArray();
        Ui.Screen("Victory",
            Ui.Rect("Light",
                Art("fade").Tinted(Color.Parse("#0B5F6B")).Top(250),
                BattleScreens.ShadeBelow(330, BattleScreens.Dusk, .95f),
                AtTop(Burst(500).Down(66))).Stretch().Sliding(0, .5f),
            AtTop(
                Drifting(Leaves, "leaf", "leaf", "spark").Down(90, -165),
                Drifting(Leaves, "leaf", "leaf", "spark").Down(90, 165),
                StageLabel(out var level).Sliding(26, .2f, .25f),
                Art("well", 256, 30).Named("StarsHint").Down(255).Sliding(8, .3f, .9f).As(out var hint)
                    .Add(Words("Hold every shrine for three stars", 15, Style.Ivory, 236)),
                Banner("victory", "Victory").With<Entrance>(ribbon => (ribbon.FromScale, ribbon.Ease) = (new(.1f, .8f), Ease.BackOut)),
                Ui.Rect("AllStars", EmptyStars().Sliding(0, .4f, .1f)).Add(stars).Stretch().As(out var all),
                DroppingStar(2, isHeard: true, isAlone: true).Named("OnlyStar").As(out var only)),
            AtFoot(LimeButton("Continue", 250, 68).With(out UiVictoryContinueButtonView button).With(out CanvasGroup group)
                .Arranged(static button => button.Up(58), static button => button.Up(61, 189))))
            .InHud().With(out UiVictoryMenuView view);
        view.Level = level;
        // Keeps the order of StarPlaces: left, right, middle.
        view.Stars = [.. stars.Select(static star => star.SceneObject)];
        view.StarsHint = hint.SceneObject;
        (view.AllStars, view.OnlyStar) = (all.SceneObject, only.SceneObject);
        (view.CloseMenu, view.CloseCanvasGroup) = (button, group);
        return view;
    }

    public static UiGameRewardMenuView Rewards()
    {
        // Made into an array for the same reason as the stars: the row on the sheet and the list
        // in the items panel must hold the same views.
        var rows = Enumerable.Range(0, 3).Select(Reward).ToArray();
        // The rewards and "NothingPaid" take up nearly the same spot, 66 and 64 below the sheet's
        // upper edge, so they are alternatives and would overlap if both were seen.
        var sheet = Sheet(354, 172).Anchor(Alignment.LowerCenter).Sliding(-40, .3f).Add(
            Ribbon("Rewards", 220, 20).Scaled(.85f).Down(2),
            Ui.Row(8, [.. rows.Select(static row => (RectTransform)row.Transform)]).Fit().Down(66).With(out UiGameRewardMenuItemsPanelView items),
            Words("Already collected for this stage", 16, Faded, 320, FontWeight.Bold).Named("NothingPaid").Down(64).As(out var nothing),
            Key("film", 226, 48, Art("film", 32, 25), Inked("", 18).With(out Label offer)).Named("Watch").Up(39).With(out Button advertisement));

        // Beside the victory's button in a wide window, else above it.
        var place = Ui.Rect("Place", sheet).Size(0, 0).Arranged(static place => place.Up(106), static place => place.Up(24, -137));
        // In a wide window the sheet, 354 wide around -137, reaches from -314 to 40, and the
        // victory's button, 250 wide around 189, from 64 to 314. Together they are centred with a
        // gap of 24. Both stand in AtFoot, so they are enlarged alike and the gap stays in
        // proportion.
        Ui.Screen("Rewards", AtFoot(place)).InHud().With(out UiGameRewardMenuView view);
        view.AdsPlacementId = "win_ad";
        (view.ButtonAds, view.ButtonAdsLabel) = (advertisement, offer);
        items.Items = rows;
        view.MenuItems = items;
        view.NothingPaid = nothing.SceneObject;
        // The greater height below equals the one the sheet is built with. The rewards hang from
        // the upper edge, 34 to 98 below it, so they still fit when the sheet shrinks to 118 and
        // loses the room for the advertisement's button.
        view.Sheet = sheet;
        (view.HeightWithButton, view.HeightWithoutButton) = (172, 118);
        return view;
    }

    public static UiDefeatMenuView Defeat()
    {
        var gloom = Color.Parse("#170F22");
        // Unheard stars get no ViewFeedback at all, so they drop here in silence.
        var stars = StarPlaces.Select(static (_, index) => DroppingStar(index, isHeard: false)).ToArray();
        // The buttons are stacked in a narrow window, with 12 between them (34 to 82 and 94 to 162
        // above the edge). In a wide one they share a line, from -225 to 25 and from 35 to 215.
        // The embers stand outside AtTop and AtFoot and so are not enlarged.
        Ui.Screen("Defeat",
            Ui.Rect("Gloom",
                Ui.Image(color: Color.Parse("#2A1838").WithAlpha(.2f)).Stretch().Untouchable(),
                Art("fade").Tinted(gloom).Top(330),
                BattleScreens.ShadeBelow(340, gloom, 1),
                AtTop(Glow(Color.Parse("#D9401E"), 620, 330, .85f).Down(120))).Stretch().Sliding(0, 1.2f),
            Drifting(Embers, "shard").Down(490),
            AtTop(Ui.Rect("Result", StageLabel(out var level), Banner("defeat", "Defeat"), EmptyStars()).Add(stars).Stretch().Sliding(46, .6f)),
            AtFoot(Ui.Rect("Choices",
                Key("go", 250, 68, Art("replay", 32), Words("Try again", 26, Style.Ink)).Named("Restart").With(out UiButtonRestartView restart)
                    .Arranged(static key => key.Up(128), static key => key.Up(62, -100)),
                Key("slate", 180, 48, Art("island", 28), Words("To the map", 18, Style.Ivory)).Named("Exit").With(out UiButtonExitView exit)
                    .Arranged(static key => key.Up(58), static key => key.Up(62, 125)))
                .Stretch().Sliding(-16, .3f, .3f)))
            .InHud().With(out UiDefeatMenuView view);
        view.Level = level;
        view.Stars = [.. stars.Select(static star => star.SceneObject)];
        (view.Restart, view.Exit) = (restart, exit);
        return view;
    }

    /// <summary>Hangs from the window's upper edge, larger in a wide one.</summary>
    static RectTransform AtTop(params ReadOnlySpan<RectTransform> parts) => Ui.Rect("Top", parts).Top(0).Arranged(Larger);

    static RectTransform AtFoot(params ReadOnlySpan<RectTransform> parts) => Ui.Rect("Foot", parts).Bottom(0).Arranged(Larger);

    /// <summary>
    /// Sets the scale outright instead of multiplying it, so it can run at every change of width
    /// and returns to 1 in a narrow window. Offsets inside the group grow too: 189 to the side
    /// becomes 226.8.
    /// </summary>
    static RectTransform Larger(RectTransform part) => part.Scaled(Placing.IsWide ? 1.2f : 1);

    static RectTransform Banner(string kind, string title) => Art($"ribbon-{kind}", 374, 100).Down(182).Add(Inked(title, 44).At(0, 13));

    static RectTransform StageLabel(out Label label) =>
        Art("panel-plain", 84, 46).Named("Stage").Down(213).Add(Words("", 18, Style.Ivory, 72).At(0, -2).With(out label));

    /// <summary>
    /// Uses the same places as DroppingStar, so that a won star lands exactly on its empty one.
    /// Callers add the won stars after these.
    /// </summary>
    static RectTransform EmptyStars() => Ui.Rect("EmptyStars",
        [.. StarPlaces.Select(static place => Art("star-large-empty", place.Size).Down(place.Down, place.X).Turned(place.Lean))]).Stretch();

    /// <summary>Switched off until it has been won: it drops, and rings, as soon as it is on.</summary>
    static RectTransform DroppingStar(int index, bool isHeard, bool isAlone = false)
    {
        // In seconds. The stars start at .3, .48 and .66 and land at .46, .64 and .82. A fall
        // shorter than the distance between starts lets each land before the next sets off. A lone
        // star starts at .3 whatever its index.
        const float first = .3f, apart = .18f, fall = .16f;
        var place = StarPlaces[index];
        var start = isAlone ? first : first + apart * index;
        var dropping = Ui.Rect($"Star-{index + 1}",
            Art("star-large", place.Size).Turned(place.Lean).With<Entrance>(star =>
            {
                (star.Delay, star.Seconds) = (start, fall);
                (star.FromScale, star.Ease) = (new(2.2f), Ease.QuadIn);
            }),
            Art("flash", place.Size * 1.9f).Tinted(Cream).With<Entrance>(flash =>
            {
                (flash.Delay, flash.Seconds) = (start + fall, .3f);
                (flash.FromScale, flash.IsFlash) = (new(.4f), true);
            })).Down(place.Down, place.X);
        // Delayed by the start and the fall together, as the flash is, so that sound and light
        // come at the landing.
        if (isHeard) dropping.SceneObject.AddComponent(new ViewFeedback(StarFeedback[index], start + fall));
        return dropping.Inactive();
    }

    static UiGameRewardMenuItemView Reward(int index)
    {
        Art("sheet-inset", 102, 64).Named($"Reward-{index + 1}").With(out UiGameRewardMenuItemView view).Add(
            Art("coin", 46).At(-25, 0).With(out Image icon),
            Words("0", 24, Sepia, 44).At(23, 0).With(out Label amount));
        (view.Icon, view.Label) = (icon, amount);
        return view;
    }

    static RectTransform Drifting(ParticleSettings settings, params string[] pictures)
    {
        var particles = new SceneObject("Particles").AddComponent<ParticleSystem>();
        particles.Settings = settings;
        particles.Sprites = [.. pictures.Select(Pictures.Get)];
        var place = Ui.Rect("Drifting").Size(0, 0);
        // Without keepWorld the particles take their position from the place, so callers can
        // arrange them like any other part.
        particles.Transform.SetParent(place, keepWorld: false);
        return place;
    }
}
