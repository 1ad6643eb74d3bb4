/*
 * Works on commands that have a hit result but no handled mark, so it has to run after the raycast
 * and the handlers.
 */
namespace Game.Runtime.Features.PlayerControlFeature.Systems;

/// <summary>A tap that nobody could use puts boosters back; one into the void also clears the squad selection.</summary>
public sealed class CommandHandleEmptyClickSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<InputEntity> commands = contexts.input.GetGroup(
        InputMatcher.AllOf(InputMatcher.PlayerControlCommand, InputMatcher.PlayerControlCommandHit)
            .NoneOf(InputMatcher.PlayerControlCommandHandled));
    readonly IGroup<MetaEntity> boosters = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.Consumable, MetaMatcher.ConsumableBooster, MetaMatcher.ConsumableBoosterActiveState, MetaMatcher.MetaId));

    public void Execute()
    {
        foreach (var command in commands.GetEntities())
        {
            // This stands before the interface check, so a tap on the interface, or on an object
            // that no handler took, puts boosters back as well.
            foreach (var booster in boosters.GetEntities())
                contexts.meta.CreateEntity().AddRequestConsumableBoosterDeactivateSelect(booster.metaId.value);
            // A tap over the interface also has hasHit false, hence the separate test: without it
            // each press on a button would clear the squad selection.
            if (command.isPlayerControlCommandOverUI || command.playerControlCommandHit.hasHit) continue;
            contexts.ui.CreateEntity().isRequestDeselectAllSquadsMenuOptions = true;
            command.isPlayerControlCommandHandled = true;
        }
    }
}
