using System.Numerics;
using Engine;
using Game.Runtime.Features.UIFeatures.LoadingGameMenuFeature;
using static Content.Screens.Kit;

namespace Content.Screens;

/// <summary>An island on the open sea, while the real one is being made.</summary>
static class LoadingGameScreen
{
    /// <summary>Of the sheet with the hints in pairs.</summary>
    const float FlatWidth = 512;

    static readonly ParticleSettings Spray = new()
    {
        Loop = true,
        Rate = 14,
        Shape = ParticleShape.Box,
        Box = new(230, 20, 0),
        Angle = 35,
        Life = new(.7f, 1.3f),
        Speed = new(30, 70),
        Gravity = new(0, -60, 0),
        Size = new(4, 10),
        Color = Color.Parse("#E8F5ECC0"),
        ColorOverLife = new((0, Color.White.WithAlpha(0)), (.2f, Color.White), (1, Color.White.WithAlpha(0))),
    };

    /// <summary>In some windows the first monastery stands so high in the picture that only a flat sheet of hints leaves it in sight.</summary>
    static bool AreHintsFlat => Screen.Width is >= Placing.FlatHints and < Placing.HintsAside;

    public static UiLoadingGameMenuView Build()
    {
        var spray = new SceneObject("Spray").AddComponent<ParticleSystem>();
        (spray.Settings, spray.Sprites, spray.PlaysOnEnable) = (Spray, [Pictures.Get("dot")], false);
        var water = Ui.Rect("Water").Size(0, 0).Anchor(Alignment.MiddleCenter, 0, -80);
        spray.Transform.SetParent(water, keepWorld: false);

        Ui.Screen("LoadingGame",
            Continued("backdrop"),
            Ui.Image(Pictures.Get("glow"), Color.Parse("#FFF0C8A0")).Size(420, 300).Anchor(Alignment.MiddleCenter).Untouchable(),
            Ui.Rect("Lands", Land(.45f, -330, 128), Land(.6f, 400, 176), Land(1.35f, -520, -200), Land(1.6f, 560, -290)).OnlyWide(),
            Ui.Rect("Place", Ui.Rect("Islet").Size(0, 0).Add(Islet().With<Bobbing>()), water).Roomy(1.6f))
            .With<Canvas>(canvas => canvas.SortingOrder = ScreenOrder.Loading)
            .With<UiLoadingGameMenuView>(out var view);
        view.Vfx = spray;
        return view;
    }

    static RectTransform Land(float scale, float x, float y) => Art("wide-land").Scaled(scale).At(x, y);

    /// <summary>Nothing else in the game explains its controls.</summary>
    public static UiHowToPlayView HowToPlay()
    {
        var sheet = Sheet(316, 126).Add(
            Hint("hand", "Click a squad, then a tile", 21, new(-106, 18)),
            Hint("monastery", "Keep raiders off the monastery", 47, new(118, 18)),
            Hint("heart", "Squads heal inside buildings", 73, new(118, 42)),
            Hint("reroll", "Drag to turn the island", 99, new(-106, 42)));
        Ui.Screen("HowToPlay", sheet.Untouchable()).With<Canvas>(canvas => canvas.SortingOrder = ScreenOrder.Loading).With(out UiHowToPlayView view);
        sheet.SceneObject.AddComponent(new SteppingAside(view));
        return view;
    }

    /// <summary>Where there is room the hints stand below the islet. Those that stay in the battle go into a corner, where they hide nothing.</summary>
    sealed class SteppingAside(UiHowToPlayView hints) : Component, IStep
    {
        const float Seconds = .6f;

        float aside;

        public void Step()
        {
            var sheet = (RectTransform)Transform;
            aside = hints.StaysInBattle ? MathF.Min(aside + Clock.UnscaledDelta / Seconds, 1) : 0;
            if (AreHintsFlat)
            {
                sheet.Size(FlatWidth, 62).Down(82).Scaled(MathF.Min((Screen.Width - 8) / FlatWidth, 1));
                return;
            }

            sheet.Size(316, 126);
            if (Screen.Width < Placing.HintsAside) sheet.Down(119).Scaled(1);
            else
            {
                // The hints fit between the first monastery and the window's right edge.
                var scale = Math.Clamp(Screen.Width / 1250, 1, 1.2f);
                var besideIsland = Screen.Width / 2 - 12 - 158 * scale;
                // Below the pause button in a wide window.
                var corner = new Vector2(Placing.IsWide ? -besideIsland : besideIsland, 360 - 63 * scale);
                var place = Vector2.Lerp(new(0, -300), corner, Maths.Smooth(aside));
                sheet.Anchor(Alignment.MiddleCenter, place.X, place.Y).Scaled(scale);
            }
        }

        protected override void OnEnabled() => Step();
    }

    /// <param name="flat">Its place on the flat sheet, from the middle of the upper edge with y down.</param>
    static RectTransform Hint(string icon, string words, float y, Vector2 flat) =>
        Ui.Rect("Hint", Art(icon, 25).At(-126, 0), Words(words, 16, Sepia, 250).Left().At(21, 0))
            .Arranged(hint => AreHintsFlat ? hint.Down(flat.Y, flat.X) : hint.Down(y));

    static RectTransform Islet() => Style.Picture("islet", 264, 228).Add(
        Garrison.Standing("spears-hero", 88, 68, .72f), Garrison.Standing("bows-hero", 178, 68, .72f), Garrison.Standing("swords-hero", 132, 90, .72f));

    [Exhibits]
    static void Exhibit() => Gallery.Add("loading-game", () =>
    {
        InterfaceRoot.ShowAlone(Build());
        InterfaceRoot.ShowAlone(HowToPlay());
    }, 1);
}
