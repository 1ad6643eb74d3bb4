namespace Game.Runtime.Features.PlayerControlFeature.Systems;

public sealed class CommandHandleTileSelectSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<InputEntity> commands = contexts.input.GetGroup(
        InputMatcher.AllOf(InputMatcher.PlayerControlCommand, InputMatcher.PlayerControlCommandHitEntity)
            .NoneOf(InputMatcher.PlayerControlCommandHandled));

    public void Execute()
    {
        foreach (var command in commands.GetEntities())
        {
            var hit = command.playerControlCommandHitEntity.value;
            if (!hit.isTile || !hit.isSelectable || !hit.isTileEnabled) continue;
            contexts.game.CreateEntity().AddRequestSelectTile(hit.id.value);
            command.isPlayerControlCommandHandled = true;
        }
    }
}
