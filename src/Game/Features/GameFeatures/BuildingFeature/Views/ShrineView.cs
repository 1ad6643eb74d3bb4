using Engine;

namespace Game.Runtime.Features.GameFeatures.BuildingFeature;

public sealed class ShrineView : BuildingView, IBuildingCleansedStateEventListener, IBuildingDesecratedStateEventListener
{
    public bool _desecrationAtStart = true;
    public SceneObject _dummyNormalModel = null!;
    public SceneObject _dummyInfectedModel = null!;

    protected override GameEntity Init(GameContext context, GameEntity entity)
    {
        base.Init(context, entity);
        entity.isBuildingShrine = true;
        entity.isBuildingShrineDesecrationAtStart = _desecrationAtStart;
        entity.AddBuildingCleansedStateEventListener(this);
        entity.AddBuildingDesecratedStateEventListener(this);
        ShowModel(_desecrationAtStart);
        return entity;
    }

    public void OnBuildingCleansedStateEvent(GameEntity entity) => ShowModel(false);

    public void OnBuildingDesecratedStateEvent(GameEntity entity) => ShowModel(true);

    void ShowModel(bool isInfected)
    {
        _dummyNormalModel.SetActive(!isInfected);
        _dummyInfectedModel.SetActive(isInfected);
    }
}
