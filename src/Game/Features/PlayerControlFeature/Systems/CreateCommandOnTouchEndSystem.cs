/*
 * When a touch ends while a touch timer still exists, makes a command with the screen position and
 * a note whether the pointer was over the interface. The timer is the proof that the touch was
 * short: with none, the loop never runs and no command comes about.
 */
using System.Numerics;
using Engine;

namespace Game.Runtime.Features.PlayerControlFeature.Systems;

/// <summary>Makes a command of a tap during the battle.</summary>
public sealed class CreateCommandOnTouchEndSystem(Contexts contexts) : ReactiveSystem<InputEntity>(contexts.input)
{
    readonly IGroup<InputEntity> timers = contexts.input.GetGroup(InputMatcher.PlayerControlTouchTimer);
    readonly IGroup<AppStateEntity> battles = contexts.appState.GetCurrent(AppStateMatcher.AppStateGame);

    protected override Collector<InputEntity> GetTrigger(Context<InputEntity> context) =>
        context.CreateCollector(InputMatcher.TouchPhase.Added());

    protected override bool Filter(InputEntity entity) => entity.hasTouchPhase && entity.touchPhase.value == TouchPhase.Ended;

    protected override void Execute(List<InputEntity> touches)
    {
        foreach (var timer in timers.GetEntities())
        {
            // The timer goes outside the battle, too, so that it can't count for a later touch.
            timer.Destroy();
            if (battles.count == 0) return;
            foreach (var touch in touches)
            {
                var command = contexts.input.CreateEntity();
                command.isPlayerControlCommand = true;
                command.AddPlayerControlCommandScreenPos(new Vector3(touch.touchUpPosition.value, 0));
                command.isPlayerControlCommandOverUI = touch.isPointerOverUiElement;
            }
        }
    }
}
