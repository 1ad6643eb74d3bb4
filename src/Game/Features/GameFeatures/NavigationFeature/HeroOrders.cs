using GameUtilities.Runtime;
using static Game.Runtime.Core.GlobalConstants;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.NavigationFeature;

// A squad moves by its hero: an order becomes the hero's target, then its walk, and ends with the hero idle on the tile.

public sealed class TeleportSquadToTargetTileSystem(Contexts contexts)
    : SelfRequestSystem<GameEntity>(contexts.game, RequestSelfTeleportToDestination, AiSimpleNavigator, UnitAlive, UnitHeroId, AiAllowMovement, TargetTileId)
{
    readonly IGroup<GameEntity> units = contexts.game.AllOf(AiSimpleNavigator, UnitAlive, UnitHeroId, AiAllowMovement);
    readonly IGroup<GameEntity> tiles = contexts.game.AllOf(Tile, Id, TileEnabled, TileWalkable);

    protected override void Serve(GameEntity hero)
    {
        if (tiles.Find(hero.targetTileId.value) is not { } tile) return;
        foreach (var unit in units)
        {
            if (unit.unitHeroId.value != hero.id.value) continue;
            var place = unit.GetPlaceOn(tile);
            unit.aiSimpleNavigator.value.Destination = place;
            unit.aiSimpleNavigator.value.Teleport(place);
            unit.DropPath();
            unit.isCurrentTileIdChangedEvent |= unit.hasCurrentTileId && unit.currentTileId.value != tile.id.value;
            unit.ReplaceCurrentTileId(tile.id.value);
        }
    }
}

public sealed class SetTargetTileIdToHeroSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestSetTileIdToHero)
{
    readonly IGroup<GameEntity> heroes = contexts.game.AllOf(Unit, ActiveState, UnitPlayer, UnitHero, Id, UnitAlive);
    readonly IGroup<GameEntity> tiles = contexts.game.AllOf(Tile, Id, TileEnabled);

    protected override void Serve(GameEntity request)
    {
        var (tileId, heroId) = (request.requestSetTileIdToHero.tileId, request.requestSetTileIdToHero.heroId);
        if (heroes.Find(heroId) is not { } hero) return;
        // A squad that is to go into a building heads for the tile before the door, too, and may be told to stay there.
        if (hero.hasTargetTileId && hero.targetTileId.value == tileId && !hero.hasUnitHeroMoveToBuilding) return;
        hero.ReplaceTargetTileId(tileId);
        hero.ReplaceRequestMoveToTileId(tileId);
        if (tiles.Find(tileId) is { } tile) contexts.game.CreateEntity().AddRequestStartDrawHeroPath(heroId, true, tile.Position);
    }
}

/// <summary>Starts a hero's walk, which ends its squad's fights.</summary>
public sealed class MoveHeroSystem(Contexts contexts)
    : SelfRequestSystem<GameEntity>(contexts.game, RequestMoveToTileId, UnitHero, ActiveState, Id, CurrentTileId, PositionInSquad)
{
    readonly IGroup<GameEntity> tiles = contexts.game.AllOf(Tile, Id, TileEnabled, TileWalkable);
    readonly IGroup<GameEntity> squadUnits = contexts.game.AllOf(Unit, ActiveState, UnitPlayer, UnitAlive, UnitHeroId);

    protected override void Serve(GameEntity hero)
    {
        var tileId = hero.requestMoveToTileId.value;
        hero.ReplaceMoveToTileId(tileId);
        hero.isIdle = false;
        contexts.game.CreateEntity().AddRequestDestroyCombatPairsByHeroId(hero.id.value);
        if (tiles.FindPath(hero, tileId) is not { } path) return;

        hero.SetPath(path);
        hero.GoTo(path[0]);
        foreach (var unit in squadUnits)
            if (unit.unitHeroId.value == hero.id.value) unit.ReplaceRequestSetPathToTileId(tileId);
    }
}

public sealed class MoveUnitToPositionSystem(Contexts contexts)
    : SelfRequestSystem<GameEntity>(contexts.game, RequestAiMoveToPosition, Unit, ActiveState, UnitPlayer, UnitAlive, UnitHeroId)
{
    protected override void Serve(GameEntity unit)
    {
        unit.ReplaceRequestAiSetDestination(unit.requestAiMoveToPosition.value);
        if (!unit.isUnitHero) return;
        unit.isIdle = false;
        contexts.game.CreateEntity().AddRequestDestroyCombatPairsByHeroId(unit.id.value);
    }
}

public sealed class NavigationEventCleanupSystem(Contexts contexts) : ClearComponentsSystem<GameEntity>(contexts.game, [ReachedTileEvent]);

public sealed class CheckHeroReachedTileSystem(Contexts contexts) : IExecuteSystem
{
    const float ArrivalSqrDistance = 1;

    readonly IGroup<GameEntity> walking = contexts.game.AllOf(UnitHero, MoveToTileId, UnitAlive);
    readonly IGroup<GameEntity> tiles = contexts.game.AllOf(Tile, Id, TileEnabled, TileWalkable);

    public void Execute()
    {
        foreach (var hero in walking)
        {
            if (tiles.Find(hero.moveToTileId.value) is not { } tile) continue;
            var (position, goal) = (hero.Position, tile.Position);
            if (MathF.Abs(position.Y - goal.Y) > WorldData.ErrorDistance || GameTools.GetSqrDistanceXZ(position, goal) >= ArrivalSqrDistance) continue;
            hero.RemoveMoveToTileId();
            hero.isRequestToIdle = true;
            hero.isReachedTileEvent = true;
            contexts.game.CreateEntity().AddRequestResetTileHighlightDestinationPoint(tile.id.value);
        }
    }
}

/// <summary>
/// A hero that leaves a building asks for this, too, and mostly has a tile to go to. Idle on the way, it would be drawn into a fight
/// in which it may not strike, and which keeps it from arriving.
/// </summary>
public sealed class UnitsToIdleSystem(Contexts contexts) : SelfRequestSystem<GameEntity>(contexts.game, RequestToIdle, UnitHero, UnitAlive)
{
    protected override void Serve(GameEntity hero)
    {
        if (!hero.hasMoveToTileId) hero.isIdle = true;
    }
}
