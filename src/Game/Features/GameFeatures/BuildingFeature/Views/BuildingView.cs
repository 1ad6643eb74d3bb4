using Engine;
using Game.Runtime.Core;
using Game.Runtime.IslandPackage;
using GameUtilities.Runtime;

namespace Game.Runtime.Features.GameFeatures.BuildingFeature;

/// <summary>A building of the island, in battle and on the island map.</summary>
public abstract class BuildingView : GameEntityLinker
{
    static readonly ShaderProperty DisabledInMap = "_Disabled_In_Map";

    public IslandMap.Building building = null!;

    /// <summary>Takes taps. The building's own collider is what shells hit.</summary>
    public BuildingEntityColliderView _selectCollider = null!;

    /// <summary>Holds a model for each level, in their order.</summary>
    public Transform _modelParent = null!;

    public Transform _siegeProjectileTargetPoint = null!;
    public Transform[] _enterances = [];
    public Renderer[] _renderers = [];

    protected override GameEntity Init(GameContext context, GameEntity entity)
    {
        entity.ReplaceId(building.index);
        entity.isBuilding = true;
        entity.AddHitBoxCollider(GetComponent<Collider>()!);
        entity.AddBuildingData(building);
        entity.AddEnemySiegeProjectileTargetPoint(_siegeProjectileTargetPoint);
        if (_enterances.Length > 0) entity.AddBuildingEnterances(_enterances);
        _selectCollider.Ctor(entity);
        return entity;
    }

    /// <summary>On the island map: land that cannot be played yet is drawn pale.</summary>
    public void UpdateRenderer(bool enabled) => _renderers.SetOwn(DisabledInMap, enabled ? 0 : 1);
}
