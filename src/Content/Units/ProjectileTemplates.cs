/*
 * Registers one template per projectile, each pairing a figure name with a speed and a trail. The
 * factory puts the drawing on a child object, which Heading turns along the flight, while the
 * trail and the projectile component sit on the root.
 */
using System.Numerics;
using Content.Effects;
using Engine;
using Game.Runtime.Features.GameFeatures.ArcherProjectileFeature;

namespace Content.Units;

/// <summary>What units shoot and throw.</summary>
static class ProjectileTemplates
{
    static readonly Material Ribbon = new("projectile trail", "effects"), Fire = new("fiery trail", "effects/additive");

    public static void Add()
    {
        Add<Bullet>("arrow", 26, new() { Color = Color.Parse("#FFF6E4"), Width = .24f, Seconds = .18f, Material = Ribbon });
        Add<Bullet>("arrow-fire", 22, new() { Color = Color.Parse("#FFB45A"), Width = .3f, Seconds = .22f, Material = Fire });
        Add<LinearBullet>("soul", 12, new() { Color = Color.Parse("#B7A6FF"), Width = .5f, Seconds = .35f, Material = Fire });
        Add<Bullet>("stone", 14, new() { Color = Color.Parse("#FF8A3C"), Width = .7f, Seconds = .4f, Material = Fire });
    }

    /// <summary>
    /// The trail passed in only carries settings: each projectile gets a new renderer with these
    /// values, since the factory runs many times.
    /// </summary>
    static void Add<T>(string figure, float speed, TrailRenderer trail) where T : Projectile, new()
    {
        Templates.Add(new Template<Projectile>(figure, () =>
        {
            var flying = new SceneObject(figure);
            var body = new SceneObject("Figure", flying.Transform);
            body.AddComponent<Heading>();
            var animation = body.AddComponent(new SkeletonAnimation(figure));
            // A figure without an "idle" animation is left without one playing.
            if (animation.Data.FindAnimation("idle") != null) animation.SetAnimation("idle", loop: true);
            flying.AddComponent<OnEffectTime>();
            flying.AddComponent(new TrailRenderer { Color = trail.Color, Width = trail.Width, Seconds = trail.Seconds, Material = trail.Material });
            return flying.AddComponent(new T { Speed = speed });
        }));
    }

    /// <summary>Turns the drawing along its arc, so that an arrow climbs point up and comes down point first.</summary>
    sealed class Heading : Component, ILateStep
    {
        Vector3? last;

        public void LateStep()
        {
            var position = Transform.Position;
            // Moving from (0, 1, 0) to (1, 2, 0) gives the direction (1, 1, 0), 45 degrees
            // upwards. Without movement there is no direction, so the last rotation stays.
            if (last is { } before && before != position) Transform.Rotation = Maths.LookRotation(position - before);
            last = position;
        }

        /// <summary>
        /// Forgetting the last position keeps a re-enabled projectile from turning along the jump
        /// from its old place.
        /// </summary>
        protected override void OnEnabled() => (last, Transform.LocalRotation) = (null, Quaternion.Identity);
    }
}
