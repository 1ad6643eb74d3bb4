namespace Game.Runtime.Features.PlayerControlFeature.Systems;

/// <summary>Asks the squad bar to select the tapped hero's squad.</summary>
public sealed class CommandHandleHeroSelectSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<InputEntity> commands = contexts.input.GetGroup(
        InputMatcher.AllOf(InputMatcher.PlayerControlCommand, InputMatcher.PlayerControlCommandHitEntity)
            .NoneOf(InputMatcher.PlayerControlCommandHandled));

    public void Execute()
    {
        foreach (var command in commands.GetEntities())
        {
            var hit = command.playerControlCommandHitEntity.value;
            if (!hit.isUnit || !hit.isUnitHero || !hit.isSelectable) continue;
            contexts.ui.CreateEntity().AddRequestSelectSquadsMenuItemControl(hit.id.value);
            command.isPlayerControlCommandHandled = true;
        }
    }
}
