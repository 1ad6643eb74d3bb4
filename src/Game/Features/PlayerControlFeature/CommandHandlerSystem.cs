using static InputMatcher;

namespace Game.Runtime.Features.PlayerControlFeature;

/// <summary>The base of tap handlers: offers each command with a hit entity that no earlier handler has taken.</summary>
public abstract class CommandHandlerSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<InputEntity> commands = contexts.input.GetGroup(
        AllOf(PlayerControlCommand, PlayerControlCommandHitEntity)
            .NoneOf(PlayerControlCommandHandled));

    public void Execute()
    {
        foreach (var command in commands)
            if (Handle(command.playerControlCommandHitEntity.value)) command.isPlayerControlCommandHandled = true;
    }

    /// <summary>Returns whether this handler takes the tap; later handlers do not see it then.</summary>
    protected abstract bool Handle(GameEntity hit);
}
