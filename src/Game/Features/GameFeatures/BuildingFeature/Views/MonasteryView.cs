using Engine;

namespace Game.Runtime.Features.GameFeatures.BuildingFeature;

public sealed class MonasteryView : BuildingView
{
    /// <summary>Where new heroes appear.</summary>
    public Transform _spawnPoint = null!;

    protected override GameEntity Init(GameContext context, GameEntity entity)
    {
        base.Init(context, entity);
        entity.isBuildingMonastery = true;
        entity.AddTempleUnitSpawnPosition(_spawnPoint);
        return entity;
    }
}
