/*
 * Destroys all commands, handled or not, so it has to run after the systems that read them.
 */
namespace Game.Runtime.Features.PlayerControlFeature.Systems;

public sealed class PlayerCommandCleanupSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<InputEntity> commands = contexts.input.GetGroup(InputMatcher.PlayerControlCommand);

    public void Execute()
    {
        foreach (var command in commands.GetEntities()) command.Destroy();
    }
}
