using static InputMatcher;

namespace Game.Runtime.Features.PlayerControlFeature;

/// <summary>Looks at each tap that has hit somebody and that no handler before has taken.</summary>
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

    /// <summary>Returns whether the tap was meant for this handler; nobody else sees it then.</summary>
    protected abstract bool Handle(GameEntity hit);
}
