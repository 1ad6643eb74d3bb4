/*
 * Builds the looping fire of a burning unit. Flickering holds the layers of smoke, flames and
 * embers; Burning makes a root with the components that follow the battle's speed, carry the
 * ignition feedback and notice the end, and hangs a copy of Flickering below it. Nothing here ends
 * the fire: whoever instantiates Burning has to remove it, and GoingOut then reacts.
 */
using Content.Exhibits;
using Engine;
using Game.Runtime.Features.FeedbackFeature;
using Game.Runtime.Features.GameFeatures.UnitSpawnFeature;
using static Content.Effects.Cel;

namespace Content.Effects;

/// <summary>The flames on a burning unit. They loop until the fire's status destroys them.</summary>
static class FireEffects
{
    /// <summary>
    /// The large flames, 6.08 to 8.36 in size (7.6 times .8 and 1.1), stand behind the figure and
    /// the small ones, up to 2.53, in front, so the fire surrounds the unit without hiding it.
    /// </summary>
    static readonly Template<ParticleSystem> Flickering = Effect("burning flames",
        Film("billow", "0112234567", Stream(2, 1, new(2.2f, 3), 4.5f, Soot) with
        {
            Radius = .5f,
            Angle = 12,
            SizeOverLife = Wisp,
            ColorOverLife = Late,
            BehindFigures = true,
        }, 9),
        Flames(5, 7.6f, 1.1f, isBehind: true, 1.2f),
        Flames(4, 2.3f, 1.4f, isBehind: false, 0),
        Still("ember", Stream(4, new(.5f, .9f), new(.5f, .8f), new(4, 7), Ember) with { Radius = 1.8f, Noise = 1.5f, SizeOverLife = Shrink }, 4));

    public static readonly Template<OnEffectTime> Burning = new("burning", static () =>
    {
        var root = new SceneObject("burning").AddComponent<OnEffectTime>();
        root.SceneObject.AddComponent(new ViewFeedback(FeedbackNames.UnitIgnited));
        root.SceneObject.AddComponent<GoingOut>();
        // OnEffectTime looks for particle systems once, on its first step, so the layers must hang
        // below the root by then; later ones would keep their own speed.
        Flickering.Instantiate(root.Transform);
        return root;
    });

    [Exhibits]
    static void Exhibit() => Gallery.Add("fx-burning-unit", static () =>
    {
        ParadeGround.Lay();
        foreach (var (figure, x) in new[] { ("enemy-swordsman", -6f), ("enemy-golem", 6f) })
        {
            Templates.Get<UnitView>(figure)!.Instantiate(position: new(x, 0, 0));
            Burning.Instantiate(position: new(x, 0, 0));
        }
    }, 1.2f);

    /// <summary>The long duration keeps the opening burst from coming again with each loop.</summary>
    static Layer Flames(float rate, float size, float radius, bool isBehind, float y) =>
        Film("flame", "012345012345", Stream(rate, new(.6f, .75f), new(size * .8f, size * 1.1f), .8f, Ember) with
        {
            Duration = 600,
            Bursts = [new(0, rate / 2)],
            Even = true,
            Radius = radius,
            Pose = ParticlePose.Standing,
            BehindFigures = isBehind,
            Before = 2,
            SizeOverLife = new((0, .3f), (.2f, 1), (.65f, .95f), (1, .1f)),
        }, y);

    /// <summary>The flames vanish with their status. A last puff of smoke softens that, unless the whole battle goes.</summary>
    sealed class GoingOut : Component
    {
        protected override void OnDisabled()
        {
            // When only a parent is switched off, this object's own flag stays true and no smoke
            // is played.
            if (!SceneObject.ActiveSelf) ViewFeedback.Play(FeedbackNames.UnitFireOut, Transform);
        }
    }
}
