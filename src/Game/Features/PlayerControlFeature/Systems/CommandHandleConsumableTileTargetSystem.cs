namespace Game.Runtime.Features.PlayerControlFeature.Systems;

/// <summary>Uses a booster that waits for a tile: on the tapped one, or on the one where the tapped hero stands.</summary>
public sealed class CommandHandleConsumableTileTargetSystem(Contexts contexts) : CommandHandlerSystem(contexts)
{
    readonly MetaContext meta = contexts.meta;
    readonly IGroup<MetaEntity> boosters = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.Consumable, MetaMatcher.ConsumableBooster, MetaMatcher.ConsumableBoosterActiveState,
        MetaMatcher.ConsumableBoosterTargetTile, MetaMatcher.MetaId));

    protected override bool Handle(GameEntity hit)
    {
        var tile = TileOf(hit);
        if (boosters.count == 0 || tile < 0) return false;
        meta.CreateEntity().AddRequestConsumableBoosterUse(boosters.GetEntities()[0].metaId.value, tile);
        return true;
    }

    static int TileOf(GameEntity hit)
    {
        if (hit.isTile && hit.isSelectable && hit.isTileEnabled && hit.hasId) return hit.id.value;
        return hit.isUnit && hit.isUnitPlayer && hit.isUnitHero && hit.hasCurrentTileId ? hit.currentTileId.value : -1;
    }
}
