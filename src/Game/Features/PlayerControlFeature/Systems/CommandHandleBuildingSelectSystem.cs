namespace Game.Runtime.Features.PlayerControlFeature.Systems;

public sealed class CommandHandleBuildingSelectSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<InputEntity> commands = contexts.input.GetGroup(
        InputMatcher.AllOf(InputMatcher.PlayerControlCommand, InputMatcher.PlayerControlCommandHitEntity)
            .NoneOf(InputMatcher.PlayerControlCommandHandled));

    public void Execute()
    {
        foreach (var command in commands.GetEntities())
        {
            var hit = command.playerControlCommandHitEntity.value;
            if (!hit.isBuildingActiveState) continue;
            contexts.game.CreateEntity().AddRequestBuildingSelect(hit.id.value);
            command.isPlayerControlCommandHandled = true;
        }
    }
}
