using Engine;
using Game.Runtime.Core;
using Game.Runtime.Features.UIFeatures.SquadHealingMenuFeature;
using Game.Runtime.IslandPackage;
using GameUtilities.Runtime;

namespace Game.Runtime.Features.GameFeatures.BuildingFeature;

/// <summary>A building of the island, in battle and on the island map.</summary>
public abstract class BuildingView : GameEntityLinker, IBuildingActiveLevelListener, IBuildingHighlightListener
{
    static readonly ShaderProperty DisabledInMap = "_Disabled_In_Map", HighlightPropertyID = "_Highlight";

    public IslandMap.Building building = null!;

    /// <summary>Takes taps. The building's own collider is what shells hit.</summary>
    public BuildingEntityColliderView _selectCollider = null!;

    /// <summary>Holds a model for each level, in their order.</summary>
    public Transform _modelParent = null!;

    /// <summary>Holds plants that stay whatever the level. Those that change with it are part of the models.</summary>
    public Transform _foliageParent = null!;

    public Transform _siegeProjectileTargetPoint = null!;
    public Transform[] _enterances = [];
    public Renderer[] _renderers = [];

    /// <summary>Those of the renderers that light up.</summary>
    public Renderer[] _modelRenderers = [];

    // A building that only ever stands on the island map needs no signs.
    public BuildingHealthHUD? _healthHUD;
    public SquadHealingItemView? _squadHealingItem;

    /// <summary>The height of the signs in the world, for each level.</summary>
    public float[] _healthHUDPositionsY = [];

    public Transform ModelParent => _modelParent;

    public Transform FoliageParent => _foliageParent;

    protected override GameEntity Init(GameContext context, GameEntity entity)
    {
        entity.ReplaceId(building.index);
        entity.isBuilding = true;
        entity.AddHitBoxCollider(GetComponent<Collider>()!);
        entity.AddBuildingData(building);
        entity.AddEnemySiegeProjectileTargetPoint(_siegeProjectileTargetPoint);
        if (_enterances.Length > 0) entity.AddBuildingEnterances(_enterances);
        entity.AddBuildingHighlightListener(this);
        entity.AddBuildingActiveLevelListener(this);
        _healthHUD?.Ctor(entity);
        _selectCollider.Ctor(entity);
        _squadHealingItem?.Ctor(Contexts.sharedInstance.ui);
        _squadHealingItem?.SetBuildingId(building.index);
        return entity;
    }

    public void OnBuildingActiveLevel(GameEntity entity, int value)
    {
        if (!entity.isBuildingActiveState) return;
        for (var i = 0; i < _modelParent.Children.Count; i++) _modelParent.Children[i].SceneObject.SetActive(i == value);
        if (_healthHUD == null || value >= _healthHUDPositionsY.Length) return;
        _healthHUD.Transform.Position = _healthHUD.Transform.Position with { Y = _healthHUDPositionsY[value] };
        _squadHealingItem?.Transform.Position = _healthHUD.Transform.Position;
    }

    public void OnBuildingHighlight(GameEntity entity, bool value) => _modelRenderers.SetOwn(HighlightPropertyID, value ? 1 : 0);

    /// <summary>On the island map the building has no entity, and its signs stay hidden.</summary>
    public virtual void MetaInit()
    {
        _healthHUD?.Ctor(null);
        _squadHealingItem?.MetaCtor();
    }

    /// <summary>On the island map: land that cannot be played yet is drawn pale.</summary>
    public void UpdateRenderer(bool enabled) => _renderers.SetOwn(DisabledInMap, enabled ? 0 : 1);
}
