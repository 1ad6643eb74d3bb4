using System.Numerics;
using Game.Runtime.Core;
using Game.Runtime.Features.GameFeatures.NavigationFeature;
using GameUtilities.Runtime;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.UnitHealInBuildingFeature;

/// <summary>Sends a wounded squad to the tile before the entrance with the shortest path, and claims the building for it.</summary>
public sealed class SendUnitHeroToBuildingSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestSendUnitToBuilding)
{
    /// <summary>Tiles whose squared distances from the entrance differ by less are equally near.</summary>
    const float TieTolerance = .01f;

    readonly IGroup<GameEntity> heroes = contexts.game.GetGroup(
        AllOf(Unit, UnitHero, UnitAlive, Id, CurrentTileId, UnitHealth, UnitHealthMaximum).NoneOf(UnitInBuilding, UnitHeroMoveToBuilding));
    readonly IGroup<GameEntity> buildings = contexts.game.GetGroup(AllOf(Building, Id, BuildingActiveState, BuildingEnterances).NoneOf(BuildingOccupied));
    readonly IGroup<GameEntity> tiles = contexts.game.AllOf(Tile, Id, TileEnabled, TileWalkable);

    protected override void Serve(GameEntity request)
    {
        var heroId = request.requestSendUnitToBuilding.heroId;
        var buildingId = request.requestSendUnitToBuilding.buildingId;
        if (heroes.Find(heroId) is not { } hero || hero.unitHealth.value >= hero.unitHealthMaximum.value) return;
        if (buildings.Find(buildingId) is not { } building) return;
        var position = hero.Position;
        if (!GameFeaturesTool.TryGetNearestBuildingEnterance(building, position, out var entrance, tiles)) return;
        if (!GameFeaturesTool.TryGetNearestTileFromRelativePosition(entrance.Position, position, out var tile, tiles, TieTolerance)) return;

        hero.ReplaceUnitHeroTargetBuildingEnterance(entrance);
        hero.AddUnitHeroMoveToBuilding(tile.id.value, buildingId);
        hero.ReplaceTargetTileId(tile.id.value);
        hero.ReplaceRequestMoveToTileId(tile.id.value);

        contexts.game.CreateEntity().AddRequestOccupyBuildingByHero(buildingId, heroId);
        contexts.game.CreateEntity().AddRequestClearTileByHero(heroId);
        // Who stands at the door goes in at once. A trail begun after that would stay.
        var isAtTheDoor = hero.currentTileId.value == tile.id.value;
        if (!isAtTheDoor) contexts.game.CreateEntity().AddRequestStartDrawHeroPath(heroId, false, entrance.Position);
        contexts.game.CreateEntity().AddRequestDeselectHero(heroId);
        contexts.ui.CreateEntity().isRequestDeselectAllSquadsMenuOptions = true;
    }
}

/// <summary>From the tile before the entrance on, the squad walks straight at it. The regulars go in first, then the hero.</summary>
public sealed class SendUnitsInsideBuildingSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>Squared, on the ground plane.</summary>
    const float DISTANCE_TO_ENTRANCE = 16;

    /// <summary>Seconds after which a unit is taken in wherever it is. The longest walks, in a queue at a ladder, take twelve.</summary>
    const float LongestWalk = 20;

    readonly IGroup<GameEntity> heroes = contexts.game.GetGroup(
        AllOf(Unit, ActiveState, UnitAlive, UnitHero, UnitHeroMoveToBuilding, CurrentTileId, UnitHeroTargetBuildingEnterance)
        .NoneOf(UnitInBuilding, UnitHeroExitBuildingTimer));
    readonly IGroup<GameEntity> regulars = contexts.game.AllOf(Unit, ActiveState, UnitAlive, UnitRegular, UnitPlayer, UnitHeroId);
    readonly IGroup<GameEntity> inside = contexts.game.AllOf(UnitPlayer, UnitAlive, UnitHeroId, UnitInBuilding);
    readonly IGroup<GameEntity> buildings = contexts.game.AllOf(Building, Id);

    public void Execute()
    {
        foreach (var hero in heroes)
        {
            if (!hero.isUnitEntersBuilding)
            {
                if (hero.currentTileId.value != hero.unitHeroMoveToBuilding.tileId) continue;
                contexts.game.CreateEntity().AddRequestDestroyCombatPairsByHeroId(hero.id.value);
                contexts.game.CreateEntity().AddRequestStopDrawHeroPath(hero.id.value);
            }
            var entrance = hero.unitHeroTargetBuildingEnterance.value.Position;
            var last = WalkRegulars(hero, entrance);
            var hasArrived = Walk(hero, entrance);
            if (last != null) KeepPace(hero, last, entrance);
            else if (hasArrived) TakeHeroIn(hero, entrance);
        }
    }

    /// <returns>The farthest of those who are still outside.</returns>
    GameEntity? WalkRegulars(GameEntity hero, Vector3 entrance)
    {
        GameEntity? last = null;
        foreach (var regular in regulars)
        {
            if (regular.unitHeroId.value != hero.id.value) continue;
            if (Walk(regular, entrance))
            {
                TakeIn(regular, hero.unitHeroMoveToBuilding.buildingId, entrance);
                regular.isUnitEnterBuildingEvent = true;
            }
            else if (last == null || GetSqrDistance(regular, entrance) > GetSqrDistance(last, entrance)) last = regular;
        }
        return last;
    }

    /// <returns>Whether the unit may go in.</returns>
    static bool Walk(GameEntity unit, Vector3 entrance)
    {
        if (!unit.isUnitEntersBuilding)
        {
            unit.isUnitEntersBuilding = unit.isUnitFightIgnore = true;
            unit.ReplaceUnitEnterBuildingTimer(LongestWalk);
        }
        unit.ReplaceRequestAiMoveToPosition(entrance);
        var isAtTheDoor = GetSqrDistance(unit, entrance) <= DISTANCE_TO_ENTRANCE || unit.HasComeAsNearAsItCan(entrance);
        return Countdown.RunsOut(ref unit.unitEnterBuildingTimer.value) || isAtTheDoor;
    }

    static void KeepPace(GameEntity hero, GameEntity last, Vector3 entrance) => hero.ReplaceAiCurrentSpeed(
        GetSqrDistance(hero, entrance) * last.aiCurrentSpeed.value / (GetSqrDistance(last, entrance) + DISTANCE_TO_ENTRANCE));

    void TakeHeroIn(GameEntity hero, Vector3 entrance)
    {
        var buildingId = hero.unitHeroMoveToBuilding.buildingId;
        TakeIn(hero, buildingId, entrance);
        hero.RemoveUnitHeroMoveToBuilding();
        hero.isUnitHeroStartHealingEvent = hero.isUnitHeroEnterBuildingEvent = true;
        if (buildings.Find(buildingId) is { } building) building.isSquadRegenStartEvent = true;
        foreach (var unit in inside)
            if (unit.unitHeroId.value == hero.id.value) unit.isUnitHealing = true;
        contexts.game.CreateEntity().AddRequestClearTileByHero(hero.id.value);
        contexts.game.CreateEntity().AddRequestDestroyCombatPairsByHeroId(hero.id.value);
    }

    static void TakeIn(GameEntity unit, int buildingId, Vector3 entrance)
    {
        unit.StopEntering();
        // Inside, nobody tells its figure that it stands. It would come out running, and run on the spot if it is to stay at the door.
        unit.isPlayIdleAnimation = true;
        unit.isUnit = unit.isActiveState = false;
        unit.sceneObject.value.SetActive(false);
        unit.transform.value.Position = entrance;
        unit.AddUnitInBuilding(buildingId);
    }

    static float GetSqrDistance(GameEntity unit, Vector3 entrance) => GameTools.GetSqrDistanceXZ(unit.Position, entrance);
}

static class Entering
{
    /// <summary>Ends the last stretch. Its move request goes, too: served later, it would call the unit back to the entrance.</summary>
    public static void StopEntering(this GameEntity unit)
    {
        unit.isUnitEntersBuilding = false;
        if (unit.hasUnitEnterBuildingTimer) unit.RemoveUnitEnterBuildingTimer();
        if (unit.hasRequestAiMoveToPosition) unit.RemoveRequestAiMoveToPosition();
    }
}
