using Engine;
using Game.Runtime.Features.FeedbackFeature;
using static Content.Effects.Cel;
using static Content.Effects.PooledEffects;
using static Engine.ParticleShape;

namespace Content.Effects;

/// <summary>Effects over the screens: at the finger, at buttons and at the boosters' slots. None covers what lies under it for long.</summary>
static class OverlayEffects
{
    public static void Add()
    {
        OverScreens("tap", Ripple(0, .28f, 5, Ivory));
        Trailing("swipe", static () => new EndlessFeedbackVFXView { _canAppear = false, _canDisappear = true, _disappearAnimationTime = .18f },
            Ivory.WithAlpha(.55f), 7);

        ButtonBurst("button-holy", Teal);
        ButtonBurst("button-might", Gold);
        ButtonBurst("button-mana", Violet);
        ButtonBurst("button", Ivory);
        OverScreens("potion", Scatter("plus", 0, 6, 16, 1.8f, Teal));
        OverScreens("unlock", Ripple(Peak, .55f, 32, Gold), Streaks(Peak, 12, 110, 1.6f, Gold));
        OverScreens("glitter",
            Still("glint", Stream(14, new(.5f, .9f), new(1.6f, 3), 0, Gold) with
            {
                Loop = false,
                Delay = .25f,
                Duration = 1.2f,
                Shape = Ring,
                Radius = 15,
                SizeOverLife = Twinkle,
            }));

        // The ice itself belongs to each enemy. This lies over them, so its plate is thin.
        OverScreens("frost-cast",
            Still("flake", One(0, .14f, 4, Ice) with { Spin = 400, SizeOverLife = Gather }),
            Still("rime", One(0, .4f, 15, Ice.WithAlpha(.55f)) with { Spin = -70, SizeOverLife = Spread, ColorOverLife = Linger }),
            Film("nova", "45567", One(.08f, .3f, 16, Ice) with { Spin = -160, SizeOverLife = Swell }),
            Scatter("flake", .15f, 8, 36, 1.6f, Ice));
        OverScreens("mana-cast", Ripple(0, .3f, 9, Violet));
        OverScreens("thunder-cast", Ripple(0, .15f, 7, Gold));
        Trailing("mana-flight", CreateFlight, Violet, 14, Still("mana", One(0, Lasting, 3.6f, Violet)));
    }

    /// <summary>A flight eases out and goes on during the fade; after four or five of its durations it is within a few units of its end.</summary>
    static HitFeedbackVFXView CreateFlight() =>
        new() { _duration = .14f, _canAppear = false, _canDisappear = true, _disappearAnimationTime = .5f, _disappearEaseType = Ease.ExpoIn };

    static void ButtonBurst(string name, Color color) =>
        OverScreens(name, Ripple(0, .35f, 12, color), Streaks(.02f, 7, 44, .9f, color), Scatter("glint", .06f, 5, 20, 1.9f, color));

    static Layer Ripple(float at, float life, float size, Color color) =>
        Film("wave", "122334455", One(at, life, size, color) with { Rotation = new(0, 360), SizeOverLife = Spread });

    static Layer Streaks(float at, int count, float speed, float size, Color color) =>
        Still("needle", Many(at, count, new(.2f, .32f), size, speed, color) with
        {
            Shape = Ring,
            Radius = speed * .08f,
            Drag = 7,
            Stretch = .06f,
            SizeOverLife = Shrink,
        });

    static Layer Scatter(string picture, float at, int count, float speed, float size, Color color) =>
        Still(picture, Many(at, count, new(.5f, .85f), new(size * .7f, size), new(speed * .6f, speed), color) with
        {
            Shape = Ring,
            Radius = 2,
            Drag = 5,
            SizeOverLife = Twinkle,
        });
}
