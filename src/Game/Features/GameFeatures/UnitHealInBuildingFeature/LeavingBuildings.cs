using System.Numerics;
using Game.Runtime.Core;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.UnitHealInBuildingFeature;

/// <summary>A squad that dies on its way in or out frees the building. Regulars that are inside go with their hero, unseen.</summary>
public sealed class ReleaseBuildingOnHeroDeathSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> dead = contexts.game.AllOf(UnitHero, Id, UnitDeadEvent, UnitHeroTargetBuildingEnterance);
    readonly IGroup<GameEntity> regularsInside = contexts.game.AllOf(UnitRegular, UnitHeroId, UnitInBuilding);
    readonly IGroup<GameEntity> buildings = contexts.game.AllOf(Building, Id);

    public void Execute()
    {
        foreach (var hero in dead)
        {
            foreach (var regular in regularsInside)
                if (regular.unitHeroId.value == hero.id.value) regular.Destroy();
            hero.StopEntering();
            hero.EndVisit(contexts.game, buildings);
        }
    }
}

public sealed class ExitBuildingOnDesecrationSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> desecrated = contexts.game.AllOf(Building, BuildingActiveState, BuildingOccupied, BuildingDesecratedStateEvent);

    public void Execute()
    {
        foreach (var building in desecrated) contexts.game.CreateEntity().AddRequestUnitHeroExitBuilding(building.buildingOccupied.heroId);
    }
}

/// <summary>An order to any tile calls the visit off, even to the one before the door.</summary>
public sealed class ExitBuildingOnHeroDeselectSelectSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> onTheWay = contexts.game.GetGroup(AllOf(UnitAlive, UnitHero, Id, UnitHeroMoveToBuilding).NoneOf(UnitHeroExitBuildingTimer));
    readonly IGroup<GameEntity> heldTiles = contexts.game.SquadTiles;

    public void Execute()
    {
        foreach (var hero in onTheWay)
            if (!hero.IsBoundForBuilding(heldTiles)) contexts.game.CreateEntity().AddRequestUnitHeroExitBuilding(hero.id.value);
    }
}

/// <summary>Begins the exit of a squad that is inside or on its way. Regulars that are still outside can fight again at once.</summary>
public sealed class SetUnitHeroExitBuildingStateSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestUnitHeroExitBuilding)
{
    readonly IGroup<GameEntity> heroes = contexts.game.GetGroup(
        AllOf(UnitAlive, UnitHero, Id).AnyOf(UnitInBuilding, UnitHeroMoveToBuilding).NoneOf(UnitHeroExitBuildingTimer));
    readonly IGroup<GameEntity> enteringRegulars = contexts.game.AllOf(UnitRegular, UnitAlive, UnitHeroId, UnitEntersBuilding);

    protected override void Serve(GameEntity request)
    {
        if (heroes.Find(request.requestUnitHeroExitBuilding.heroId) is not { } hero) return;
        hero.StopEntering();
        hero.AddUnitHeroExitBuildingTimer(0);
        hero.AddUnitHeroLeavingBuildingEvent(hero.hasUnitInBuilding ? hero.unitInBuilding.buildingId : hero.unitHeroMoveToBuilding.buildingId);
        foreach (var regular in enteringRegulars)
        {
            if (regular.unitHeroId.value != hero.id.value) continue;
            regular.StopEntering();
            regular.isUnitFightIgnore = false;
        }
    }
}

/// <summary>One step at a time: the hero comes out, then each recovered regular, then each that went in; at last the building is freed.</summary>
public sealed class BuildingExitSystem(Contexts contexts) : IExecuteSystem
{
    const float StepSeconds = .25f;

    readonly IGroup<GameEntity> heroes = contexts.game.AllOf(UnitAlive, UnitHero, Id, MetaId, UnitHeroExitBuildingTimer, UnitHeroTargetBuildingEnterance);
    readonly IGroup<GameEntity> regularsInside = contexts.game.AllOf(UnitRegular, UnitAlive, UnitHeroId, UnitInBuilding);
    readonly IGroup<GameEntity> regularsOutside = contexts.game.AllOf(Unit, ActiveState, UnitRegular, UnitAlive, UnitHeroId);
    readonly IGroup<GameEntity> freeTiles = contexts.game.GetGroup(AllOf(Tile, Id, TileEnabled, TileWalkable).NoneOf(UnitHeroId));
    readonly IGroup<GameEntity> heldTiles = contexts.game.SquadTiles;
    readonly IGroup<GameEntity> buildings = contexts.game.AllOf(Building, Id);

    public void Execute()
    {
        foreach (var hero in heroes)
        {
            if (hero.hasUnitHeroLeavingBuildingEvent && hero.IsBoundForBuilding(heldTiles)) TurnBack(hero);
            if (!Countdown.RunsOut(ref hero.unitHeroExitBuildingTimer.value)) continue;
            hero.unitHeroExitBuildingTimer.value = StepSeconds;

            // The entrance point lies within the walls, where nobody can walk.
            var entrance = GameFeaturesTool.ClampInWalkableZone(hero.unitHeroTargetBuildingEnterance.value.Position);
            if (hero.isUnitFightIgnore) LetHeroOut(hero, entrance);
            else if (hero.hasUnitHeroRecoverRegularCount) RecoverRegular(hero, entrance);
            else if (regularsInside.FindOfHero(hero) is { } regular) LetRegularOut(regular, entrance);
            else Finish(hero);
        }
    }

    /// <summary>The squad gave its tile up when it was sent, and the one before the entrance may be another squad's.</summary>
    void TurnBack(GameEntity hero)
    {
        contexts.game.CreateEntity().AddRequestStopDrawHeroPath(hero.id.value);
        SendToNearestFreeTile(hero);
    }

    void LetHeroOut(GameEntity hero, Vector3 entrance)
    {
        BringBack(hero);
        hero.isRequestToIdle = true;
        if (!hero.hasUnitInBuilding) return;
        hero.transform.value.Position = entrance;
        SendToNearestFreeTile(hero);
    }

    void RecoverRegular(GameEntity hero, Vector3 entrance)
    {
        contexts.game.CreateEntity().AddRequestSpawnUnitPlayer(hero.metaId.value, hero.id.value, hero.unitTier.value, 1, 0, 0, entrance);
        if (--hero.unitHeroRecoverRegularCount.value > 0) return;
        hero.RemoveUnitHeroRecoverRegularCount();
        hero.isSquadUnitHealEvent = true;
    }

    static void LetRegularOut(GameEntity regular, Vector3 entrance)
    {
        regular.transform.value.Position = entrance;
        BringBack(regular);
        regular.ReplaceLastVisitedBuilding(regular.unitInBuilding.buildingId);
        regular.RemoveUnitInBuilding();
        regular.isUnitExitBuildingEvent = regular.isRequestSyncUnitWithHero = true;
    }

    void Finish(GameEntity hero)
    {
        hero.EndVisit(contexts.game, buildings);
        hero.isUnitHeroExitBuildingEvent = true;
        foreach (var regular in regularsOutside)
            if (regular.unitHeroId.value == hero.id.value) regular.isRequestSyncUnitWithHero = true;
    }

    void SendToNearestFreeTile(GameEntity hero)
    {
        if (!GameFeaturesTool.TryGetNearestTile(hero.Position, out var tile, freeTiles)) return;
        // Held at once: a squad that leaves a neighbouring building in this frame must not pick it, too.
        tile.AddUnitHeroId(hero.id.value);
        contexts.game.CreateEntity().AddRequestSetHeroIdToTile(hero.id.value, tile.id.value);
        contexts.game.CreateEntity().AddRequestSetTileIdToHero(tile.id.value, hero.id.value);
        hero.ReplaceRequestMoveToTileId(tile.id.value);
    }

    static void BringBack(GameEntity unit)
    {
        unit.isUnit = unit.isActiveState = true;
        unit.isUnitFightIgnore = unit.isUnitHealing = false;
        unit.sceneObject.value.SetActive(true);
    }
}

file static class Leaving
{
    /// <summary>A squad that is sent into a building gives up its tile, and holds one again when it is ordered elsewhere.</summary>
    public static bool IsBoundForBuilding(this GameEntity hero, IGroup<GameEntity> heldTiles) =>
        hero.hasUnitHeroMoveToBuilding && heldTiles.FindOfHero(hero) == null;

    /// <summary>Frees the building and takes the marks of the visit off the hero.</summary>
    public static void EndVisit(this GameEntity hero, GameContext game, IGroup<GameEntity> buildings)
    {
        game.CreateEntity().AddRequestReleaseBuildingByHero(hero.id.value);
        if (hero.hasUnitInBuilding)
        {
            var buildingId = hero.unitInBuilding.buildingId;
            if (buildings.Find(buildingId) is { } building) building.isSquadRegenEndEvent = true;
            hero.ReplaceLastVisitedBuilding(buildingId);
            hero.RemoveUnitInBuilding();
        }
        if (hero.hasUnitHeroMoveToBuilding) hero.RemoveUnitHeroMoveToBuilding();
        if (hero.hasUnitHeroExitBuildingTimer) hero.RemoveUnitHeroExitBuildingTimer();
        hero.RemoveUnitHeroTargetBuildingEnterance();
    }
}
