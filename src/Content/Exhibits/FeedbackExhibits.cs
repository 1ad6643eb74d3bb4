/*
 * Shows the effects of the feedback configuration, and some that have no feedback name, at chosen
 * ages. Show and AddLoose lay the parade ground, create the effect and hand it to a Replay, which
 * restarts it just early enough to reach its age at PictureTime, and then again every Round. Show
 * places three copies with a figure each; AddLoose places one, at the middle age.
 */
using System.Numerics;
using Content.Effects;
using Content.Screens;
using Engine;
using Game.Runtime.Features.FeedbackFeature;

namespace Content.Exhibits;

/// <summary>Each effect of the feedback configuration beside a figure, over and over. Three copies show it young, grown and ending.</summary>
static class FeedbackExhibits
{
    const float Round = 2.5f, PictureTime = .6f, Swing = 8;

    /// <summary>
    /// Taken from PictureTime, these give first waits of .55, .42 and .1. An age above .6 would
    /// make the wait negative, and the effect would be younger than intended in the picture.
    /// </summary>
    static readonly float[] Ages = [.05f, .18f, .5f];
    static readonly string[] Hits = [FeedbackNames.UnitGetHit, FeedbackNames.UnitGetCriticalHit, FeedbackNames.UnitGetDeadlyCriticalHit];
    static readonly Vector3 HitPoint = new(0, 3, 0);

    [Exhibits]
    static void Add()
    {
        // Entries without a view are skipped. Where several share one view, only the first is
        // shown, and its name and offset decide where the effect appears.
        var entries = Assets.Current.Load<FeedbackConfig>(FeedbackConfig.AssetName).Entries.Where(static entry => entry.feedbackVFXView != null);
        foreach (var entry in entries.DistinctBy(static entry => entry.feedbackVFXView))
            Gallery.Add(entry.feedbackVFXView!.Name, () => Show(entry), PictureTime, isEffect: true);

        // These belong to an object of the battle, and to no feedback name.
        AddLoose("mage-blast", static () => Templates.Get<ParticleSystem>("mage-blast")!.Instantiate(), scale: MageEffects.BlastScale);
        AddLoose("scatter-blast", static () => Templates.Get<ParticleSystem>("scatter-blast")!.Instantiate());
        AddLoose("mage-sphere", static () => Templates.Get<ParticleSystem>("mage-sphere")!.Instantiate(position: HitPoint));
        AddLoose("mage-threads", MageEffects.ShowThreads);
        AddLoose("mana-orb", static () => BuildingEffects.ManaOrb.Instantiate(position: HitPoint));
    }

    static void AddLoose(string name, Func<Component> create, float scale = 1) => Gallery.Add($"fx-{name}", () =>
    {
        ParadeGround.Lay();
        var effect = create();
        effect.Transform.LocalScale = new(scale);
        // The same instance is replayed over and over, so its particle systems must not destroy
        // themselves after the first run.
        foreach (var layer in effect.SceneObject.GetComponentsInChildren<ParticleSystem>()) layer.DestroysWhenDone = false;
        Scene.Current.Create("Replay").AddComponent(new Replay(effect, PictureTime - Ages[1]));
    }, PictureTime, isEffect: true);

    static void Show(FeedbackData entry)
    {
        ParadeGround.Lay();
        Scene.Current.Find<Camera>()!.AddToStack(OverlayCamera.Template.Instantiate().GetComponent<Camera>()!);
        // The layer of the prototype's first renderer decides between screen and world coordinates
        // for the copies.
        var isOverlay = entry.feedbackVFXView!.Prototype.SceneObject.GetComponentInChildren<Renderer>()!.SceneObject.Layer == Layers.Ui;
        foreach (var (i, age) in Ages.Index())
        {
            // Copies stand at z 14, -1 and -16, the youngest farthest off. On the overlay they are
            // at three, two and one quarters of the screen height instead.
            var ground = new Vector3(0, 0, 14 - i * 15);
            var figure = Scene.Current.Create("Figure").AddComponent(new SkeletonAnimation("enemy-swordsman") { Materials = [new("unit", "figures")] });
            figure.Transform.Position = ground;
            figure.SetAnimation("idle", loop: true);

            var inWorld = ground + entry.positionOffset + (Hits.Contains(entry.name) ? HitPoint : default);
            var place = isOverlay ? new Vector3(Screen.Width / 2, Screen.Height * (3 - i) / 4, 0) : inWorld;
            Scene.Current.Create("Replay").AddComponent(new Replay(entry.feedbackVFXView.Instantiate(position: place), PictureTime - age));
        }
    }

    sealed class Replay(Component effect, float wait) : Component, IStep
    {
        /// <summary>
        /// Read once at creation, so the effect must be in place before its Replay is made; the
        /// swing of a trail is measured from here.
        /// </summary>
        readonly Vector3 home = effect.Transform.Position;

        public void Step()
        {
            // A trail shows only while it is moved.
            if (effect.GetComponent<TrailRenderer>() is { SceneObject.Layer: var layer })
                effect.Transform.Position = home + Vector3.UnitX * (layer == Layers.Ui ? Screen.Width / 3 : Swing) * MathF.Sin(wait * 5);
            // Adding Round keeps the overshoot, so the rhythm doesn't drift: a wait of -.02
            // becomes 2.48. Switching the object off and on is what restarts the effect.
            wait -= Clock.Delta;
            if (wait > 0) return;
            wait += Round;
            effect.SceneObject.SetActive(false);
            effect.SceneObject.SetActive(true);
        }
    }
}
