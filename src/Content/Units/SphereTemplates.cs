/*
 * Registers the templates for the mana orb, the stone being charged and the blast where it lands.
 * The stone is a figure with a trail and a Growing component that brings it to full size. The
 * blast is one particle system with two more as its children, put together by the small helpers
 * below, which all end in Effect.
 */
using System.Numerics;
using Content.Effects;
using Engine;
using Game.Runtime.Core;
using Game.Runtime.Features.GameFeatures.ManaFeature;

namespace Content.Units;

/// <summary>What catapults charge and let come down, what it does there, and the mana that raiders leave behind.</summary>
static class SphereTemplates
{
    static readonly Material Light = new("sphere light", "effects/additive"), Solid = new("sphere", "effects");
    static readonly Color Ember = Color.Parse("#FF8A3C"), Dust = Color.Parse("#E9D2A6");

    // A blast is scaled to three times its radius, so one drawn this large covers just what it hits.
    const float BlastSize = 2 / 3f;

    public static void Add()
    {
        Templates.Add(new Template<ManaWorldView>("mana-orb", BuildingEffects.BuildManaOrb));

        Templates.Add(new Template<SkeletonAnimation>("scatter-stone", () =>
        {
            // The full scale has to be set before Growing is added, because Growing takes the
            // scale it finds on creation as its goal.
            var stone = new SceneObject("scatter-stone") { Transform = { LocalScale = new(1.3f) } };
            stone.AddComponent<Growing>();
            stone.AddComponent(new TrailRenderer { Color = Ember, Width = .9f, Seconds = .35f, Material = Light });
            var figure = stone.AddComponent(new SkeletonAnimation("stone"));
            figure.SetAnimation("idle", loop: true);
            return figure;
        }));

        // Smoke is the root, and shards and flash are its children, so all follow its scale. At a
        // blast radius of 2 the scale is 6, and the flash is 6 * 2/3 * 1.3 = 5.2 wide, a little
        // over the diameter of 4.
        Templates.Add(new Template<ParticleSystem>("scatter-blast", () => Blast("scatter-blast", Solid, "smoke", Burst(new(9, 12), new()
        {
            Radius = .2f,
            Angle = 70,
            Speed = new(.2f, .6f),
            Drag = 2,
            Life = new(.6f, 1.1f),
            Size = new(.3f, .5f),
            Rotation = new(0, 360),
            Spin = new(-40, 40),
            Color = Dust,
            SizeOverLife = new((0, .5f), (1, 1.4f)),
            ColorOverLife = Fade,
        }))
            .Add(Solid, "shard", Burst(new(8, 11), new()
            {
                Radius = .1f,
                Angle = 55,
                Speed = new(.9f, 1.7f),
                Gravity = new(0, -4, 0),
                Life = new(.4f, .8f),
                Size = new(.06f, .13f),
                Rotation = new(0, 360),
                Spin = new(-400, 400),
                Color = Color.Parse("#8C7A63"),
            }))
            .Add(Light, "flash", Burst(1, new() { Speed = 0, Life = .16f, Size = BlastSize * 1.3f, Color = Ember, ColorOverLife = Fade }))));
    }

    /// <summary>
    /// Full opacity holds for the first 40% of a particle's life, then falls to nothing at its end.
    /// </summary>
    static ColorOverLife Fade => new((0, Color.White), (.4f, Color.White), (1, Color.White.WithAlpha(0)));

    /// <summary>
    /// Copies the settings and adds a single burst at time 0.
    /// </summary>
    static ParticleSettings Burst(Between count, ParticleSettings settings) => settings with { Bursts = [new(0, count)], Duration = .1f };

    static ParticleSystem Blast(string name, Material material, string picture, ParticleSettings settings)
    {
        var blast = Effect(name, material, picture, settings);
        // Set on the root only; the layers added later are its children.
        blast.DestroysWhenDone = true;
        return blast;
    }

    static ParticleSystem Effect(string name, Material material, string picture, ParticleSettings settings, Transform? parent = null) =>
        new SceneObject(name, parent).AddComponent(new ParticleSystem { Material = material, Sprites = [Pictures.Get(picture)], Settings = settings });

    /// <summary>
    /// Returns the parent and not the new layer, so chained calls put all layers side by side under
    /// the same root.
    /// </summary>
    static ParticleSystem Add(this ParticleSystem effect, Material material, string picture, ParticleSettings settings)
    {
        Effect(picture, material, picture, settings, effect.Transform);
        return effect;
    }

    /// <summary>What is being loaded begins without any size and comes to its own.</summary>
    sealed class Growing : Component, IStep
    {
        const float Seconds = 1.2f;
        Vector3 size;

        protected override void OnCreated() => size = Transform.LocalScale;

        public void Step()
        {
            // The step is the length of the full scale divided by Seconds, so growth from zero
            // takes 1.2 s of game time whatever the size. It starts from the scale it finds: an
            // object still at full size does not change.
            if (Transform.LocalScale != size) Transform.LocalScale = Maths.MoveTowards(Transform.LocalScale, size, size.Length() / Seconds * Time.deltaTimeGame);
        }
    }
}
