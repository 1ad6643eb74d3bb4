namespace Game.Runtime.Features.PlayerControlFeature;

/// <summary>Looks at each tap that has hit somebody and that no handler before has taken.</summary>
public abstract class CommandHandlerSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<InputEntity> commands = contexts.input.GetGroup(
        InputMatcher.AllOf(InputMatcher.PlayerControlCommand, InputMatcher.PlayerControlCommandHitEntity)
            .NoneOf(InputMatcher.PlayerControlCommandHandled));

    public void Execute()
    {
        foreach (var command in commands.GetEntities())
            if (Handle(command.playerControlCommandHitEntity.value)) command.isPlayerControlCommandHandled = true;
    }

    /// <summary>Returns whether the tap was meant for this handler; nobody else sees it then.</summary>
    protected abstract bool Handle(GameEntity hit);
}
