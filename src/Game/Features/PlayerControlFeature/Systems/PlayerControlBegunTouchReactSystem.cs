/*
 * When a touch begins, creates a timer that holds the moment at which it runs out, not a duration:
 * begun at 10 with a threshold of 0.3, it holds 10.3.
 */
using Engine;
using Game.Runtime.Configs;

namespace Game.Runtime.Features.PlayerControlFeature.Systems;

/// <summary>Starts the time within which a touch is a tap.</summary>
public sealed class PlayerControlBegunTouchReactSystem(Contexts contexts) : ReactiveSystem<InputEntity>(contexts.input)
{
    readonly IGroup<InputEntity> timers = contexts.input.GetGroup(InputMatcher.PlayerControlTouchTimer);
    readonly IGroup<CameraEntity> cameras = contexts.camera.GetGroup(CameraMatcher.Camera);

    protected override Collector<InputEntity> GetTrigger(Context<InputEntity> context) =>
        context.CreateCollector(InputMatcher.TouchPhase.Added());

    protected override bool Filter(InputEntity entity) => entity.hasTouchPhase && entity.touchPhase.value == TouchPhase.Began;

    protected override void Execute(List<InputEntity> touches)
    {
        // A running timer is kept, so a second finger does not prolong the time of the first.
        if (timers.count > 0) return;
        // Without a camera no timer arises, and so the touch can't become a tap.
        foreach (var _ in cameras.GetEntities())
            contexts.input.CreateEntity().AddPlayerControlTouchTimer(Clock.Now + RootConfig.Instance.gameSettings.DetectSelectObjectThreshold);
    }
}
