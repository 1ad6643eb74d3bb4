/*
 * Builds the tappable standard that stands in the world on a stage's tile. Build stacks five looks
 * of equal size, the locked one and four that Look makes for zero to three stars, and hands them
 * to the view with the number label and the lock. Each look is a layer with a CanvasGroup of its
 * own, so one can be shown or faded apart from the others.
 */
using Content.Screens;
using Engine;
using Game.Runtime.Features.MetaFeatures.IslandsGearFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static Content.Screens.Kit;

namespace Content.Map;

/// <summary>The standard of a stage, with its foot on a tile. Only the next stage to play is lime and glows.</summary>
static class StageBanner
{
    const float Width = 96, Height = 164, FootHeight = 6;

    /// <summary>Units of the world for one of the drawing.</summary>
    const float Scale = .082f;

    /// <summary>Left, right, middle: the order in which a victory gives the stars. The middle one lies over its neighbours.</summary>
    static readonly (float X, float Down, float Size, float Lean)[] StarPlaces = [(-33, 104, 40, 12), (33, 104, 40, -12), (0, 110, 46, 0)];

    public static readonly Template<MetaIslandLevelBannerView> Template = new("Banner", Build);

    static MetaIslandLevelBannerView Build()
    {
        // The view gets only the array, so the order carries the meaning: locked at 0, then the
        // look with n stars at n + 1.
        BannerLook[] looks =
        [
            new(Layer("stage-locked"), null, []),
            Look("stage-head", 0),
            Look("stage-normal", 1),
            Look("stage-hard", 2),
            Look("stage-insane", 3),
        ];
        var banner = Ui.Image(color: Color.Clear, name: "Banner").Size(Width, Height).Tappable()
            .Add([.. looks.Select(static look => (RectTransform)look.Layer.Transform)])
            .Add(Inked("", 50, 70).Down(61).With<Label>(out var number), Art("lock", 48).Down(64).With<Image>(out var lockIcon))
            .With<Canvas>(canvas => canvas.IsWorld = true).With<Raycaster>().With<CanvasGroup>()
            .With<RotateCanvasToIslandsGearCameraView>()
            .With<MetaIslandLevelBannerView>(out var view);
        // Puts the pivot 6 of 164 up from the lower edge, so that the foot, and not the middle of
        // the drawing, stays on the tile when the banner is scaled or turned.
        banner.Pivot = new(.5f, FootHeight / Height);
        banner.LocalScale = new(Scale);
        view.Looks = looks;
        view.StageNumberLabel = number;
        view.LockIcon = lockIcon;
        return view;
    }

    static CanvasGroup Layer(string picture, params ReadOnlySpan<RectTransform> behind)
    {
        Ui.Rect(picture, behind).Size(Width, Height).Add(Art(picture)).With<CanvasGroup>(out var layer);
        return layer;
    }

    static BannerLook Look(string picture, int stars)
    {
        // The glow is passed as what lies behind, so it is added before the picture and drawn
        // under it.
        var layer = stars > 0 ? Layer(picture) : Layer(picture, Glow(Color.Parse("#F6FFC0"), 250, 250, .95f).Down(66).Breathing(depth: .1f));
        var face = (RectTransform)layer.Transform;
        var stripe = Art("stage-stripe").At(0, 128);
        face.Add(Ui.Rect("Cloth", stripe).Size(68, 74).Down(65).With<Mask>());
        if (stars == 0) return new(layer, stripe, []);

        var won = new RectTransform[stars];
        // Goes through all three places, since a star not won still shows its empty shape. With
        // two stars, left and right are filled and the middle one stays empty.
        for (var i = 0; i < StarPlaces.Length; i++)
        {
            var (x, down, size, lean) = StarPlaces[i];
            var place = Art("star-large-empty", size).Down(down, x).Turned(lean);
            if (i < stars) place.Add(won[i] = Art("star-large", size));
            face.Add(place);
        }
        return new(layer, stripe, won);
    }
}
