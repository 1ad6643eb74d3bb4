/*
 * Supplies the building blocks from which the translators' constructors are written. Each rule
 * helper wraps a group and an action in a closure, and Execute runs the closures, reading the
 * groups only then. The other helpers play on an entity or turn a place on the screen into a point
 * for the overlay camera.
 */
using System.Numerics;
using Game.Runtime.Core;
using Game.Runtime.Features.CameraFeature;

namespace Game.Runtime.Features.FeedbackFeature;

/// <summary>Turns one-frame events into feedback names. Its constructor lists the rules, and every frame plays them in that order.</summary>
public abstract class FeedbackTranslator : IExecuteSystem
{
    /// <summary>
    /// Filled during construction. A rule must not add another while it runs, since changing the
    /// list would break the loop in Execute.
    /// </summary>
    readonly List<Action> rules = [];

    protected static FeedbackView Player => PoolParent.FeedbackView;

    public void Execute()
    {
        foreach (var rule in rules) rule();
    }

    /// <summary>The overlay camera's point under a place of the screen.</summary>
    protected static Vector3 OverlayPoint(Vector2 onScreen) => OverlayUiCameraView.Camera.ScreenToWorld(new(onScreen, 0));

    protected static Vector3 OverlayPoint(UiEntity element) =>
        FeedbackSystems.GetWorldPositionFromRectTransform(element.rectTransform.value, OverlayUiCameraView.Camera);

    /// <summary>Plays nothing without a target.</summary>
    protected static void PlayOn(GameEntity? target, string name)
    {
        // A target that has lost its transform is passed over too.
        if (target is { hasTransform: true }) Player.PlayEvent(name, target.Figure, soundOnTarget: true);
    }

    protected void EveryFrame(Action rule) => rules.Add(rule);

    protected void ForEach<TEntity>(IGroup<TEntity> events, Action<TEntity> play) where TEntity : Entity => rules.Add(() =>
    {
        if (events.IsEmpty) return;
        foreach (var entity in events) play(entity);
    });

    /// <summary>At most once a frame.</summary>
    protected void ForFirst<TEntity>(IGroup<TEntity> events, Action<TEntity> play) where TEntity : Entity => rules.Add(() =>
    {
        if (events.First is { } first) play(first);
    });

    /// <summary>
    /// The entity is ignored but still counts: two matches in a frame play the name twice.
    /// </summary>
    protected void WithoutEffect<TEntity>(IGroup<TEntity> events, string name) where TEntity : Entity => ForEach(events, _ => Player.PlayEvent(name));

    protected void OnEach(IGroup<GameEntity> events, string name) => ForEach(events, entity => PlayOn(entity, name));

    protected void AtEach<TEntity>(IGroup<TEntity> events, string name, Func<TEntity, Vector3> place) where TEntity : Entity =>
        ForEach(events, entity => Player.PlayEvent(name, place(entity)));
}
