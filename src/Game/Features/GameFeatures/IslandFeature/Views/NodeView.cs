using Game.Runtime.Core;
using Game.Runtime.IslandPackage;

namespace Game.Runtime.Features.GameFeatures.IslandFeature;

/// <summary>A tile: the top of the ground at one place of the grid.</summary>
public sealed class NodeView : GameEntityLinker
{
    public IslandMap.Node node = null!;
    public TouchZoneView? touchZoneView;

    protected override GameEntity Init(GameContext context, GameEntity entity)
    {
        entity.ReplaceId(node.index);
        entity.isTile = true;
        entity.AddNode(node);
        entity.isSelectable = node.surface && node.buildingIndex < 0;
        entity.isTileWalkable = node.buildingIndex < 0;
        touchZoneView?.Ctor(entity);
        return entity;
    }
}
