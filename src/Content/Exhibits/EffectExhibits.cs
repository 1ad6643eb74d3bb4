/*
 * Shows particles and a trail in three surroundings: in the world, within a canvas, and through an
 * overlay camera above a panel. Fire, Smoke and Sparks are fixed recipes; the interface and
 * overlay pictures copy Sparks and override its speed, size, life and gravity. Place starts a
 * particle system in the world, and Circling keeps the comet moving so that its trail has a path
 * to draw.
 */
using System.Numerics;
using Content.Screens;
using Engine;

namespace Content.Exhibits;

/// <summary>What particles and trails look like in the world and inside the interface.</summary>
static class EffectExhibits
{
    /// <summary>
    /// Additive light brightens what lies behind it, which suits flames and sparks; smoke has to
    /// cover, so it takes the other material.
    /// </summary>
    static readonly Material Light = new("exhibit light", "effects/additive"), Solid = new("exhibit", "effects");

    /// <summary>
    /// A flame swells from .5 to full size in the first fifth of its life, then shrinks to .15. Its
    /// alpha reaches 0 just as it dies, so it doesn't vanish with a jump.
    /// </summary>
    static readonly ParticleSettings Fire = new()
    {
        Loop = true,
        Rate = 16,
        Radius = .9f,
        Angle = 8,
        Life = new(.5f, 1),
        Speed = new(3, 5.5f),
        Size = new(1.6f, 2.6f),
        Rotation = new(-25, 25),
        Color = Color.Parse("#FF8A3C"),
        OtherColor = Color.Parse("#FFC25A"),
        SizeOverLife = new((0, .5f), (.2f, 1), (1, .15f)),
        ColorOverLife = new((0, Color.White), (1, new(1, .4f, .3f, 0))),
    };

    /// <summary>
    /// Alpha is 0 at both ends of the life and full at .15 of it, so a puff neither pops in nor
    /// cuts off while it grows to 1.8.
    /// </summary>
    static readonly ParticleSettings Smoke = new()
    {
        Loop = true,
        Rate = 9,
        Radius = .8f,
        Angle = 12,
        Life = new(1.8f, 2.6f),
        Speed = new(2.5f, 4),
        Size = new(2, 3.4f),
        Rotation = new(0, 360),
        Spin = new(-30, 30),
        Color = Color.Parse("#C4BDB8B0"),
        SizeOverLife = new((0, .5f), (1, 1.8f)),
        ColorOverLife = new((0, Color.White.WithAlpha(0)), (.15f, Color.White), (1, Color.White.WithAlpha(0))),
        Noise = 1,
        NoiseSize = 4,
    };

    /// <summary>
    /// A burst at time 0 of each .8 loop, not a steady rate. The longest life is .6, so one burst
    /// is gone before the next; the overlay copy lives up to 1, and there bursts overlap.
    /// </summary>
    static readonly ParticleSettings Sparks = new()
    {
        Loop = true,
        Duration = .8f,
        Bursts = [new(0, new(12, 18))],
        Shape = ParticleShape.Sphere,
        Radius = .2f,
        Life = new(.25f, .6f),
        Speed = new(7, 15),
        Size = new(.35f, .6f),
        Gravity = new(0, -16, 0),
        Stretch = .06f,
        Color = Color.Parse("#FFE3A0"),
        ColorOverLife = new((0, Color.White), (.6f, Color.White), (1, Color.White.WithAlpha(0))),
    };

    [Exhibits]
    static void Add()
    {
        Gallery.Add("effects-world", ShowWorld, 2, isEffect: true);
        Gallery.Add("effects-interface", ShowInterface, 1, isEffect: true);
        Gallery.Add("effects-overlay", ShowOverlay, 1, isEffect: true);
    }

    static void ShowWorld()
    {
        Viewpoint.Look(new(0, 4, 0), 30, 0, 78, 30);
        Place("Fire", new(-6, 0, 0), Fire, Light, "flame");
        Place("Smoke", new(-6, 3, 0), Smoke, Solid, "smoke");
        Place("Sparks", new(-1, 5, 0), Sparks, Light, "streak");
        var comet = Scene.Current.Create("Comet");
        comet.AddComponent<Circling>().Radius = 5;
        var trail = comet.AddComponent<TrailRenderer>();
        (trail.Seconds, trail.Width, trail.Color, trail.Material) = (.5f, 1, Color.Parse("#5FE3CF"), Light);
    }

    static void ShowInterface()
    {
        var star = Ui.Image(Pictures.Get("star")).Size(120, 120).Anchor(Alignment.MiddleCenter);
        var shine = new SceneObject("Shine", star);
        shine.Transform.SiblingIndex = 0;
        var sparks = shine.AddComponent<ParticleSystem>();
        // The star alone is 120 wide here, so world numbers would hardly show: top speed goes from
        // 15 to 420 and gravity from -16 to -500.
        sparks.Settings = Sparks with { Speed = new(200, 420), Size = new(10, 26), Gravity = new(0, -500, 0), Stretch = 0, Life = new(.4f, .8f), Spin = new(-200, 200) };
        (sparks.Sprites, sparks.Material) = ([Pictures.Get("spark")], Light);
        Scene.Current.Place(Ui.Image(Pictures.Get("backdrop")).Stretch().With<Canvas>().Add(
            Ui.Image(Pictures.Get("glow"), Color.Parse("#FFE7A0")).Size(360, 360).Anchor(Alignment.MiddleCenter).With<Image>(glow => glow.Material = CanvasMaterials.Additive), star).SceneObject);
    }

    /// <summary>As a tap leaves its mark over everything.</summary>
    static void ShowOverlay()
    {
        Scene.Current.Place(Ui.Screen("Panel", Ui.Image(Pictures.Get("panel")).Size(260, 200)).SceneObject);
        // The tap is on the Ui layer, so the overlay camera has to be stacked on the main one for
        // it to show above the panel.
        Scene.Current.Create("Camera").AddComponent<Camera>().AddToStack(OverlayCamera.Template.Instantiate().GetComponent<Camera>()!);
        var large = Sparks with { Speed = new(80, 220), Size = new(10, 26), Gravity = default, Stretch = 0, Life = new(.6f, 1) };
        // The position is in screen coordinates, not world units.
        Place("Tap", new(300, 500, 0), large, Light, "spark").Layer = Layers.Ui;
    }

    static SceneObject Place(string name, Vector3 at, ParticleSettings settings, Material material, string picture)
    {
        var placed = Scene.Current.Create(name);
        placed.Transform.Position = at;
        var system = placed.AddComponent<ParticleSystem>();
        (system.Settings, system.Material, system.Sprites) = (settings, material, [Pictures.Get(picture)]);
        // Started only after settings, material and sprites are set.
        system.Play();
        return placed;
    }

    sealed class Circling : Component, IStep
    {
        public float Radius { get; set; }

        public void Step()
        {
            // The place comes from the clock and isn't summed up, so frame length can't bend the
            // path. A lap takes 2π / 5, about 1.26, and the trail's .5 covers some two fifths of
            // it. With radius 5, x runs from 1.5 to 8.5 and y from -1 to 9.
            var (sin, cos) = MathF.SinCos((float)Clock.Now * 5);
            Transform.Position = new(5 + cos * Radius * .7f, 4 + sin * Radius, 0);
        }
    }
}
