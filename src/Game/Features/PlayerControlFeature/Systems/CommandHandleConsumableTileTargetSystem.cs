namespace Game.Runtime.Features.PlayerControlFeature.Systems;

/// <summary>Uses a booster that waits for a tile: on the tapped one, or on the one where the tapped hero stands.</summary>
public sealed class CommandHandleConsumableTileTargetSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<InputEntity> commands = contexts.input.GetGroup(
        InputMatcher.AllOf(InputMatcher.PlayerControlCommand, InputMatcher.PlayerControlCommandHit)
            .NoneOf(InputMatcher.PlayerControlCommandHandled));
    readonly IGroup<MetaEntity> boosters = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.Consumable, MetaMatcher.ConsumableBooster, MetaMatcher.ConsumableBoosterActiveState,
        MetaMatcher.ConsumableBoosterTargetTile, MetaMatcher.MetaId));

    public void Execute()
    {
        if (boosters.count == 0) return;
        var booster = boosters.GetEntities()[0].metaId.value;
        foreach (var command in commands.GetEntities())
        {
            if (!command.hasPlayerControlCommandHitEntity) continue;
            var tile = TileOf(command.playerControlCommandHitEntity.value);
            if (tile < 0) continue;
            contexts.meta.CreateEntity().AddRequestConsumableBoosterUse(booster, tile);
            command.isPlayerControlCommandHandled = true;
        }
    }

    static int TileOf(GameEntity hit)
    {
        if (hit.isTile && hit.isSelectable && hit.isTileEnabled && hit.hasId) return hit.id.value;
        return hit.isUnit && hit.isUnitPlayer && hit.isUnitHero && hit.hasCurrentTileId ? hit.currentTileId.value : -1;
    }
}
