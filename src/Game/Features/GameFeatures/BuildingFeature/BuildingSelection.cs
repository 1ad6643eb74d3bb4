using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.BuildingFeature;

// A tap sends the selected squad into a building, which holds one squad at a time. Buildings light up where a tap does something.

public sealed class BuildingReleaseSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestReleaseBuildingByHero)
{
    readonly IGroup<GameEntity> occupied = contexts.game.AllOf(Building, BuildingActiveState, BuildingOccupied);

    protected override void Serve(GameEntity request)
    {
        foreach (var building in occupied)
            if (building.buildingOccupied.heroId == request.requestReleaseBuildingByHero.heroId) building.RemoveBuildingOccupied();
    }
}

/// <summary>A squad whose claim is refused turns back: inside it would neither heal nor ever be sent out.</summary>
public sealed class BuildingOccupancySystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestOccupyBuildingByHero)
{
    readonly IGroup<GameEntity> free = contexts.game.GetGroup(AllOf(Building, Id, BuildingActiveState, BuildingCleansedState).NoneOf(BuildingOccupied));

    protected override void Serve(GameEntity request)
    {
        var claim = request.requestOccupyBuildingByHero;
        if (free.Find(claim.buildingId) is { } building) building.AddBuildingOccupied(claim.heroId);
        else contexts.game.CreateEntity().AddRequestUnitHeroExitBuilding(claim.heroId);
    }
}

public sealed class CleanupSelectBuildingEventSystem(Contexts contexts)
    : ClearComponentsSystem<GameEntity>(contexts.game, [SelectedEvent, DeselectedEvent], owner: Building);

public sealed class SelectBuildingSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestBuildingSelect)
{
    readonly IGroup<GameEntity> buildings = contexts.game.HealingBuildings;
    readonly IGroup<GameEntity> selectedHeroes = contexts.game.AllOf(Unit, UnitHero, UnitAlive, Selected);

    protected override void Serve(GameEntity request)
    {
        if (buildings.Find(request.requestBuildingSelect.buildingId) is not { } building || selectedHeroes.First is not { } hero) return;
        building.isSelectedEvent = true;
        contexts.game.CreateEntity().AddRequestSendUnitToBuilding(hero.id.value, building.id.value);
    }
}

public sealed class HighlightHealingBuildingSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestHealingBuildingHighlight)
{
    readonly IGroup<GameEntity> buildings = contexts.game.HealingBuildings;

    protected override void Serve(GameEntity request)
    {
        foreach (var building in buildings)
        {
            building.ReplaceBuildingHighlight(request.requestHealingBuildingHighlight.value);
            building.isBuildingHighlightState = request.requestHealingBuildingHighlight.value;
        }
    }
}

/// <summary>A building goes dark when it falls or the battle ends: the requests that put the light out no longer reach it.</summary>
public sealed class HighlightBuildingOnStateChangedSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> changed = contexts.game.GetGroup(AllOf(Building).AnyOf(BuildingDesecratedStateEvent, BuildingInactiveStateEvent));

    public void Execute()
    {
        foreach (var building in changed)
        {
            building.ReplaceBuildingHighlight(false);
            building.isBuildingHighlightState = false;
        }
    }
}

/// <summary>The light for a booster that is aimed at the monastery. It brings no heart, so it sets no state.</summary>
public sealed class HighlightMonasteryBuildingSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestBuildingHighlightMonastery)
{
    readonly IGroup<GameEntity> monasteries = contexts.game.AllOf(Building, BuildingMonastery, BuildingActiveState);

    protected override void Serve(GameEntity request) => monasteries.First?.ReplaceBuildingHighlight(request.requestBuildingHighlightMonastery.value);
}
