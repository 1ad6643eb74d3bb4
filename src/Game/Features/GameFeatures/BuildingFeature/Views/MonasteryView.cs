using Engine;

namespace Game.Runtime.Features.GameFeatures.BuildingFeature;

public sealed class MonasteryView : BuildingView, IBuildingCleansedStateEventListener, IBuildingDesecratedStateEventListener
{
    /// <summary>Shown in place of the models once the monastery has fallen.</summary>
    public SceneObject? _ruin;

    /// <summary>Where new heroes appear.</summary>
    public Transform _spawnPoint = null!;

    /// <summary>Where the battle's first heroes appear, in their order; those without a post appear at the spawn point.</summary>
    public Transform[] _firstPosts = [];

    protected override GameEntity Init(GameContext context, GameEntity entity)
    {
        base.Init(context, entity);
        entity.isBuildingMonastery = true;
        entity.AddTempleUnitSpawnPosition(_spawnPoint);
        entity.AddFirstSquadPosts(_firstPosts);
        entity.AddBuildingCleansedStateEventListener(this);
        entity.AddBuildingDesecratedStateEventListener(this);
        return entity;
    }

    public void OnBuildingCleansedStateEvent(GameEntity entity) => ShowRuin(false);

    public void OnBuildingDesecratedStateEvent(GameEntity entity) => ShowRuin(true);

    void ShowRuin(bool value)
    {
        if (_ruin == null) return;
        _modelParent.SceneObject.SetActive(!value);
        _ruin.SetActive(value);
    }
}
