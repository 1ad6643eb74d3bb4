/*
 * Builds two effects from layered particle templates. AddLevelUp hangs the level-up effect, its
 * feedback and a short stretch on a model that exists already, while BuildManaOrb makes a new
 * object with the ManaWorldView that the game drives. Both put OnEffectTime on the object above or
 * at the particles.
 */
using Engine;
using Game.Runtime.Features.FeedbackFeature;
using Game.Runtime.Features.GameFeatures.ManaFeature;
using static Content.Effects.Cel;

namespace Content.Effects;

/// <summary>The effects that belong to an object of their own: the monastery's new level and the mana orb.</summary>
static class BuildingEffects
{
    /// <summary>
    /// The burst is timed by Peak: the rays, dust and glints start there, and the two chevrons
    /// follow .1 and .18 later.
    /// </summary>
    static readonly Template<ParticleSystem> LevelUp = Effect("level-up",
        Shade(1.3f, 28),
        Inhale(Peak, 11, Gold, 2),
        Decal("sun", 0, 1.3f, 15, Gold, -35),
        Rays(Peak, .75f, 22, Gold, 7, -4),
        Skirt(Peak, 8, 4, 1.8f, 4, Dust),
        Motes("glint", Peak, 12, 5.2f, 1.8f, Gold, 2),
        Chevron(Peak + .1f, 14.6f),
        Chevron(Peak + .18f, 12.4f));

    public static readonly Template<ParticleSystem> ManaOrb = Effect("mana-orb",
        Film("hit", "0123344", One(0, .18f, 4.4f, Violet) with { Rotation = new(0, 360), BehindFigures = true, Before = 4 }),
        new(["soft-dot"], false, One(0, Lasting, 5.5f, Violet.WithAlpha(.55f)) with { BehindFigures = true, Before = 3 }, Material: Light),
        Still("glint", Stream(6, .5f, new(.7f, 1.1f), .5f, Violet) with { Shape = ParticleShape.Ring, Radius = 1.5f, SizeOverLife = Twinkle, Before = 3 }),
        Still("mana", One(0, Lasting, 2.4f, Violet) with { Before = 4 }));

    /// <summary>Plays when the model is shown.</summary>
    /// <param name="modelScale">The effect is drawn in world units, whatever the size of the model.</param>
    public static void AddLevelUp(SceneObject model, float modelScale)
    {
        var effect = LevelUp.Instantiate(model.Transform);
        // Cancels the scale inherited from above: with a modelScale of 2 the effect gets .5 and
        // ends at 1 in the world. Zero is no valid scale here.
        effect.Transform.LocalScale = new(1 / modelScale);
        effect.SceneObject.AddComponent<OnEffectTime>();
        model.AddComponent<Rising>();
        model.AddComponent(new ViewFeedback(FeedbackNames.MonasteryLevelUp));
    }

    public static ManaWorldView BuildManaOrb()
    {
        var orb = new SceneObject("mana-orb");
        orb.AddComponent<OnEffectTime>();
        ManaOrb.Instantiate(orb.Transform);
        return orb.AddComponent(new ManaWorldView { _appearPositionY = 5, _appearAnimationTime = .7f });
    }

    sealed class Rising : Component
    {
        protected override void OnEnabled()
        {
            // This overwrites the model's own scale and the tween ends at one, so a lasting size
            // belongs on a parent. BackOut shoots a little past full height before it settles.
            Transform.LocalScale = new(1, .7f, 1);
            Transform.Scale(System.Numerics.Vector3.One, .4f).Ease(Ease.BackOut);
        }
    }
}
