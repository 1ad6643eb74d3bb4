/*
 * Runs a shrine as a building that swaps between a normal and an infected model. Init marks the
 * entity and sets the first look; after that, the cleansed and desecrated events drive ShowModel.
 */
using Engine;

namespace Game.Runtime.Features.GameFeatures.BuildingFeature;

public sealed class ShrineView : BuildingView, IBuildingCleansedStateEventListener, IBuildingDesecratedStateEventListener
{
    /// <summary>
    /// Feeds both the entity's flag and the first model shown, so the two agree from the start.
    /// </summary>
    public bool _desecrationAtStart = true;
    public SceneObject _dummyNormalModel = null!;
    public SceneObject _dummyInfectedModel = null!;
    public BuildingShieldHUD? _shieldHUD;
    public BuildingNormalHUD? _normalHUD;
    public BuildingInfectedHUD? _infectedHUD;

    protected override GameEntity Init(GameContext context, GameEntity entity)
    {
        // Must come first: the HUDs below receive an entity that already has its id and building
        // data.
        base.Init(context, entity);
        entity.isBuildingShrine = true;
        entity.isBuildingShrineDesecrationAtStart = _desecrationAtStart;
        entity.AddBuildingCleansedStateEventListener(this);
        entity.AddBuildingDesecratedStateEventListener(this);
        ConstructHuds(entity);
        ShowModel(_desecrationAtStart);
        return entity;
    }

    public override void MetaInit()
    {
        base.MetaInit();
        // ShowModel is not called here, so both models keep their current active state.
        ConstructHuds(null);
    }

    public void OnBuildingCleansedStateEvent(GameEntity entity) => ShowModel(false);

    public void OnBuildingDesecratedStateEvent(GameEntity entity) => ShowModel(true);

    void ConstructHuds(GameEntity? entity)
    {
        _shieldHUD?.Ctor(entity);
        _normalHUD?.Ctor(entity);
        _infectedHUD?.Ctor(entity);
    }

    void ShowModel(bool isInfected)
    {
        _dummyNormalModel.SetActive(!isInfected);
        _dummyInfectedModel.SetActive(isInfected);
    }
}
