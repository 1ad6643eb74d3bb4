/*
 * Fills a parade ground with units of one side, or with projectiles, orbs and blasts, all made
 * from the templates the game uses. Both shows install the templates first, since they look them
 * up by name, and then lay the ground. Units stay where they are placed and play a loop, while
 * Circling and Bursting keep shots and blasts going until the picture is taken.
 */
using System.Numerics;
using Content.Effects;
using Engine;
using Game.Runtime.Features.GameFeatures.ArcherProjectileFeature;
using Game.Runtime.Features.GameFeatures.ManaFeature;
using Game.Runtime.Features.GameFeatures.UnitSpawnFeature;

namespace Content.Exhibits;

/// <summary>Units as they come into battle, each in a ring as wide as its hit box, and what they shoot.</summary>
static class UnitExhibits
{
    [Exhibits]
    static void Add()
    {
        Gallery.Add("units-people", () => ShowUnits(isFoe: false), .3f);
        Gallery.Add("units-raiders", () => ShowUnits(isFoe: true), .3f);
        Gallery.Add("units-shots", ShowShots, 1.1f);
    }

    static void ShowUnits(bool isFoe)
    {
        AuthoredTemplates.Install();
        ParadeGround.Lay();
        // OfType drops the names that have no unit template. The template's name is then used to
        // find the skeleton that tells the side, so both must be called the same.
        var units = Skeletons.Names.Select(Templates.Get<UnitView>).OfType<Template<UnitView>>()
            .Where(unit => Skeletons.Get(unit.Name).IsFoe == isFoe).ToArray();
        for (var i = 0; i < units.Length; i++)
        {
            var unit = units[i].Instantiate(position: ParadeGround.PlaceOf(i, units.Length));
            var figure = unit.SceneObject.GetComponentInChildren<SkeletonAnimation>()!;
            figure.SetAnimation("ready", loop: true);
            PlaceRing(unit.Transform, unit._hitCollider.Radius);
        }
    }

    /// <summary>
    /// Scales the quad by the radius and lifts it just off the ground. As a child the ring also
    /// takes on any scale of its parent.
    /// </summary>
    static void PlaceRing(Transform parent, float radius)
    {
        var ring = new SceneObject("Ring", parent) { Transform = { LocalPosition = new(0, .05f, 0), LocalScale = new(radius) } };
        ring.AddComponent(new MeshRenderer { Mesh = Mark.Quad, Material = Mark.Ring });
    }

    static void ShowShots()
    {
        AuthoredTemplates.Install();
        ParadeGround.Lay();
        string[] shots = ["arrow", "arrow-fire", "soul", "stone"];
        for (var i = 0; i < shots.Length; i++)
        {
            // Side by side at x = -9, -3, 3 and 9, in the row farthest back.
            var shot = Templates.Get<Projectile>(shots[i])!.Instantiate(position: new(-9 + i * 6, 4, 12));
            shot.SceneObject.AddComponent<Circling>();
        }
        Templates.Get<ParticleSystem>("mage-sphere")!.Instantiate(position: new(-6, 3, 2));
        Templates.Get<ManaWorldView>("mana-orb")!.Instantiate(position: new(0, 2, 2));
        Templates.Get<SkeletonAnimation>("scatter-stone")!.Instantiate(position: new(6, 3, 2));
        foreach (var (blast, x, radius) in new[] { ("mage-blast", -6f, 3.2f), ("scatter-blast", 6f, 3f) })
        {
            var host = Scene.Current.Create("Target");
            host.Transform.Position = new(x, 0, -10);
            PlaceRing(host.Transform, radius);
            host.AddComponent(new Bursting { Template = Templates.Get<ParticleSystem>(blast)!, Size = radius * 3 });
        }
    }

    sealed class Circling : Component, IStep
    {
        Vector3 middle;

        /// <summary>
        /// Taken at the start, after Instantiate has set the position; Step then moves the object
        /// round this point.
        /// </summary>
        protected override void OnStart() => middle = Transform.Position;

        public void Step()
        {
            // Four radians a second make a round in about 1.6 seconds. All shots read the same
            // clock and so circle in step.
            var (sin, cos) = MathF.SinCos((float)Clock.Now * 4);
            Transform.Position = middle + new Vector3(cos * 2, sin * 2, 0);
            // (-sin, cos) is the direction of travel on the circle, so the shot points along its
            // path.
            Transform.Rotation = Maths.LookRotation(new(-sin, cos, 0), Vector3.UnitY);
        }
    }

    /// <summary>Sets the effect off again and again, as large as the rules make it.</summary>
    sealed class Bursting : Component, IStep
    {
        const float Pause = 1;
        /// <summary>
        /// Starts at zero, so the first effect goes off on the first step. The next follows about a
        /// second later, shortly before the picture at 1.1 seconds.
        /// </summary>
        float left;

        public required Template<ParticleSystem> Template { get; init; }
        public required float Size { get; init; }

        public void Step()
        {
            left -= Clock.Delta;
            if (left > 0) return;
            left = Pause;
            Template.Instantiate(position: Transform.Position).Transform.LocalScale = new(Size);
        }
    }
}
