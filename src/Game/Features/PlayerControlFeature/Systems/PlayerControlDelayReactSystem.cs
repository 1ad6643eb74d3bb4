using Engine;

namespace Game.Runtime.Features.PlayerControlFeature.Systems;

/// <summary>A touch that lasts too long is no tap any more.</summary>
public sealed class PlayerControlDelayReactSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<InputEntity> timers = contexts.input.GetGroup(InputMatcher.PlayerControlTouchTimer);

    public void Execute()
    {
        foreach (var timer in timers.GetEntities())
            if (timer.playerControlTouchTimer.value < Clock.Now) timer.Destroy();
    }
}
