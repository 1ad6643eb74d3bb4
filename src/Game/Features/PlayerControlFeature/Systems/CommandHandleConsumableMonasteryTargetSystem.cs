namespace Game.Runtime.Features.PlayerControlFeature.Systems;

/// <summary>Uses a booster that waits for the monastery.</summary>
public sealed class CommandHandleConsumableMonasteryTargetSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<InputEntity> commands = contexts.input.GetGroup(
        InputMatcher.AllOf(InputMatcher.PlayerControlCommand, InputMatcher.PlayerControlCommandHit)
            .NoneOf(InputMatcher.PlayerControlCommandHandled));
    readonly IGroup<MetaEntity> boosters = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.Consumable, MetaMatcher.ConsumableBooster, MetaMatcher.ConsumableBoosterActiveState,
        MetaMatcher.ConsumableBoosterTargetMonastery, MetaMatcher.MetaId));

    public void Execute()
    {
        if (boosters.count == 0) return;
        var booster = boosters.GetEntities()[0].metaId.value;
        foreach (var command in commands.GetEntities())
        {
            if (!command.hasPlayerControlCommandHitEntity) continue;
            var hit = command.playerControlCommandHitEntity.value;
            if (!hit.isBuildingActiveState || !hit.isBuildingMonastery) continue;
            contexts.meta.CreateEntity().AddRequestConsumableBoosterUse(booster, hit.id.value);
            command.isPlayerControlCommandHandled = true;
        }
    }
}
