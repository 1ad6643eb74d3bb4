/*
 * Registers the catapult's flying stone and its blast under the names "scatter-stone" and
 * "scatter-blast". BuildStone puts the figure, landing sign and trail on one object, whose Growing
 * component brings it up to the template's scale. BuildBlast wraps the layered Blast particles in
 * a root that carries the feedback and removes itself.
 */
using System.Numerics;
using Engine;
using Game.Runtime.Core;
using Game.Runtime.Features.FeedbackFeature;
using static Content.Effects.Cel;

namespace Content.Effects;

/// <summary>The burning stone of the anti-infantry catapult, and its blast.</summary>
static class CatapultEffects
{
    /// <summary>The ring and the cracks show whom the blast reaches.</summary>
    const float BlastRadius = 3.6f;

    /// <summary>
    /// The crack is sized by diameter, 2 * 3.6 = 7.2, and the wave by radius, so both end at the
    /// same circle. Change BlastRadius, not one of them.
    /// </summary>
    static readonly Template<ParticleSystem> Blast = Effect("blast",
        Shade(.9f, 18),
        Decal("crack", .02f, 1.2f, 2 * BlastRadius, Ember),
        Wave(.02f, .6f, BlastRadius, Ember),
        Plume(.12f, 3, 1.4f, 4.4f, Soot, 2.5f, 2),
        Skirt(.06f, 6, 1.6f, 2.4f, 3.2f, Dust),
        Film("blast", "011234567", One(.03f, .4f, 9, Ember) with { SizeOverLife = Swell, Lift = 4, Rotation = new(-20, 20), Before = 4 }, 3),
        Film("crit", "011", One(0, .06f, 9, Ember) with { Rotation = new(0, 360), Before = 5 }, 2),
        Debris(Rocks, .04f, 7, 14, 1.3f, Stone, 1),
        Motes("ember", .15f, 6, 2.2f, .9f, Ember));

    public static void Add()
    {
        Templates.Add(new Template<SkeletonAnimation>("scatter-stone", BuildStone));
        Templates.Add(new Template<ParticleSystem>("scatter-blast", BuildBlast));
    }

    static SkeletonAnimation BuildStone()
    {
        // The scale has to stand here before Growing is created, because Growing takes it as its
        // goal.
        var stone = new SceneObject("scatter-stone") { Transform = { LocalScale = new(1.3f) } };
        stone.AddComponent<Growing>();
        stone.AddComponent<OnEffectTime>();
        LandingSign.AddTo(stone);
        var ribbon = Pictures.Get("fx-ribbon");
        stone.AddComponent(new TrailRenderer { Color = Ember, Width = 1.8f, Seconds = .3f, Material = Paint, SortingOrder = -1, Sprite = ribbon });
        var figure = stone.AddComponent(new SkeletonAnimation("stone"));
        figure.SetAnimation("idle", loop: true);
        return figure;
    }

    static ParticleSystem BuildBlast()
    {
        var root = new SceneObject("scatter-blast");
        root.AddComponent<OnEffectTime>();
        root.AddComponent(new ViewFeedback(FeedbackNames.CatapultStoneBlast));
        Blast.Instantiate(root.Transform);
        // The caller gets this root system, not the visible Blast below it.
        return root.AddComponent(new ParticleSystem { Settings = new() { Duration = .02f }, DestroysWhenDone = true });
    }

    /// <summary>The stone that is being loaded begins without any size and comes to its own.</summary>
    sealed class Growing : Component, IStep
    {
        const float Seconds = 1.2f;
        Vector3 size;

        /// <summary>
        /// Remembers the goal only. Step has something to do once other code has made the stone
        /// smaller.
        /// </summary>
        protected override void OnCreated() => size = Transform.LocalScale;

        public void Step()
        {
            if (Transform.LocalScale == size) return;
            // The speed follows from the goal's length: for 1.3 on three axes that is 2.25 / 1.2 =
            // 1.88 a second, so growth from zero takes 1.2 s of game time at any size.
            var step = size.Length() / Seconds * Time.deltaTimeGame;
            Transform.LocalScale = Maths.MoveTowards(Transform.LocalScale, size, step);
        }
    }
}
