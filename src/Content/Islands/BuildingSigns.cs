using Content.Screens;
using Engine;
using Game.Runtime.Features.GameFeatures.BuildingFeature;
using Game.Runtime.Features.UIFeatures.SquadHealingMenuFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static Content.Screens.Kit;

namespace Content.Islands;

/// <summary>
/// What hangs over a building in battle. All its signs stand on one point above the roof and are laid out in screen units from
/// there: the health bar lowest, a shrine's dial and shield over it, and the badge in front of these.
/// </summary>
static class BuildingSigns
{
    const float DialHeight = 21;

    /// <summary>Heights of the models before scaling: the monastery at each level, and a shrine.</summary>
    static readonly float[] MonasteryHeights = [7.4f, 9.4f, 10.6f], ShrineHeights = [5.2f];

    static readonly Color Mana = Color.Parse("#918BFF"), Holy = Color.Parse("#5FE3CF");

    public static void Add(BuildingView view, SceneObject building, float modelScale)
    {
        var heights = view is ShrineView ? ShrineHeights : MonasteryHeights;
        view._healthHUDPositionsY = [.. heights.Select(height => view.building.position.Y + height * modelScale)];
        view._healthHUD = Hang(HealthBar());
        view._squadHealingItem = Hang(Badge(), sortingOrder: 1);
        if (view is not ShrineView shrine) return;
        shrine._normalHUD = Hang(Dial("Mana Dial", "mana", Mana, out var charge).AddComponent(new BuildingNormalHUD { _frontFill = charge }));
        shrine._infectedHUD = Hang(Dial("Cleansing Dial", "shrine", Holy, out var progress).AddComponent(new BuildingInfectedHUD { _frontFill = progress }));
        shrine._shieldHUD = Hang(Ui.Rect("Shield", Art("shield", 26).At(-27, DialHeight)).SceneObject.AddComponent<BuildingShieldHUD>());

        T Hang<T>(T sign, int sortingOrder = 0) where T : Component
        {
            var rect = ((RectTransform)sign.Transform).With<CanvasGroup>(group => group.Alpha = sign is BuildingHudView ? 0 : 1).With<FacingAtScreenSize>();
            rect.With<Canvas>(canvas => (canvas.IsWorld, canvas.SortingOrder) = (true, sortingOrder));
            rect.SetParent(building.Transform);
            rect.LocalPosition = new(0, heights[0] * modelScale, 0);
            return sign;
        }
    }

    static BuildingHealthHUD HealthBar() => Ui.Rect("Health Bar", Art("bar-track", 44, 9).Add(
            Art("bar-white", 41, 6).Anchor(Alignment.MiddleLeft, 1.5f).With<Image>(out var lost),
            Art("bar-health", 41, 6).Anchor(Alignment.MiddleLeft, 1.5f).With<Image>(out var left))
            // It may lie over the whole building: the worse the siege, the more it is wanted.
            .With<BelowTopBar>(static sign => (sign.Height, sign.MostSunk) = (8, 90)))
        .SceneObject.AddComponent(new BuildingHealthHUD { _backFill = lost, _frontFill = left, _blinkSpeed = 2 });

    static SceneObject Dial(string name, string icon, Color color, out Image ring) =>
        Ui.Rect(name, Art("dial", 28).At(0, DialHeight).Add(Ring(25, color, out ring), Art(icon, 15))).SceneObject;

    public static RectTransform Ring(float size, Color color, out Image ring) =>
        Art("timer-ring", size).Tinted(color).Filled(0, FillMethod.Clockwise).With(out ring);

    static SquadHealingItemView Badge()
    {
        var pin = Ui.Image(Pictures.Get("pin"), name: "Pin").Size(33, 40).Add(Art("heal", 24).At(0, 3))
            .With<Bobbing>(static bobbing => bobbing.Height = 1.5f).With<PointerClickHandler>(out var taps);
        var heart = Ui.Rect("Heart", Ui.Rect("Place", pin).At(0, 20))
            .With<BelowTopBar>(static sign => sign.Height = 42).With<Popping>().Inactive();
        var healing = Ui.Rect("Healing", Ui.Rect("Card").Size(44, 64).At(0, 38).Add(
                Art("slot-banner-1", 36, 76).Down(38).With<Image>(out var banner),
                Art("slot-frame-1").Scaled(.6f).Down(19).With<Image>(out var frame).Add(Art("face-swords-hero", 56, 73.5f).Up(41.5f).With<Image>(out var face)),
                Art("dial", 26).Down(45).Add(Ring(24, Holy, out var ring), Words("0", 12, Style.Ivory, 20).With<Label>(out var seconds))))
            .With<BelowTopBar>(static sign => sign.Height = 76).With<Popping>().Inactive();
        return Ui.Rect("Healing Badge", heart, healing).With<Raycaster>().SceneObject.AddComponent(new SquadHealingItemView
        {
            _healingButtonImage = heart.SceneObject,
            _heartTaps = taps,
            _timerContainer = healing.SceneObject,
            _bannerImage = banner,
            _frameImage = frame,
            _unitImage = face,
            _timerImage = ring,
            _timerText = seconds,
        });
    }

    /// <summary>A monastery on a summit leaves no room under the battle's top bar: the sign sinks in front of the roof instead.</summary>
    sealed class BelowTopBar : Component, ILateStep
    {
        const float BarHeight = 58;

        public float Height { get; set; }

        /// <summary>As far as its own height by default.</summary>
        public float? MostSunk { get; set; }

        public void LateStep()
        {
            var badge = Transform.Parent!;
            if (badge.SceneObject.GetComponent<Canvas>()!.SeeingCamera is not { } camera) return;
            var room = Screen.Height - BarHeight - camera.WorldToScreen(badge.Position).Y;
            ((RectTransform)Transform).AnchoredPosition = new(0, -Math.Clamp(Height - room, 0, MostSunk ?? Height));
        }
    }
}
