using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.NavigationFeature;

// Finding a tile for a hero. A search stays until it finds one, or until its hero is dead or gone.

/// <summary>Spreads outward from a tile, ring by ring at any height, and passes no building.</summary>
sealed class FreeTileSearch(Contexts contexts)
{
    readonly IGroup<GameEntity> unbeatenHeroes = contexts.game.GetGroup(AllOf(UnitHero, Id).NoneOf(UnitDead));
    readonly IGroup<GameEntity> placedHeroes = contexts.game.AllOf(Unit, UnitPlayer, UnitHero, Id, UnitAlive, CurrentTileId);
    readonly HashSet<GameEntity> visited = [];
    readonly Queue<GameEntity> queue = [];

    /// <summary>The hero of a search, if it stands on a tile. Destroys a request whose hero never will.</summary>
    public GameEntity? FindHero(GameEntity request, int heroId)
    {
        if (unbeatenHeroes.Find(heroId) == null) request.Destroy();
        return placedHeroes.Find(heroId);
    }

    /// <param name="wanted">If given, only these tiles count.</param>
    public GameEntity? FindTile(int heroId, GameEntity start, bool includeStart, HashSet<int>? wanted = null)
    {
        if (includeStart && IsWanted(start)) return start;
        visited.Clear();
        queue.Clear();
        visited.Add(start);
        queue.Enqueue(start);
        while (queue.TryDequeue(out var tile))
            foreach (var neighbor in GameFeaturesTool.GetTileDirectNeighbors(tile))
            {
                if (neighbor.hasTileUnderBuilding || !visited.Add(neighbor)) continue;
                if (IsWanted(neighbor)) return neighbor;
                queue.Enqueue(neighbor);
            }
        return null;

        bool IsWanted(GameEntity tile) => IsFree(tile, heroId) && (wanted == null || wanted.Contains(tile.id.value));
    }

    /// <summary>Claims the tile at once, so that the next search of the frame passes it by, and orders the hero there.</summary>
    public void Send(int heroId, GameEntity tile)
    {
        tile.ReplaceUnitHeroId(heroId);
        contexts.game.CreateEntity().AddRequestSetHeroIdToTile(heroId, tile.id.value);
        contexts.game.CreateEntity().AddRequestSetTileIdToHero(tile.id.value, heroId);
    }

    static bool IsFree(GameEntity tile, int heroId) =>
        tile.isTileWalkable && tile.isTileEnabled && tile.isSelectable && (!tile.hasUnitHeroId || tile.unitHeroId.value == heroId);
}

/// <summary>Sends a new hero to the nearest free tile beside the monastery on which an enemy settles, until the player takes it over.</summary>
public sealed class SendHeroProtectMonasterySystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> requests = contexts.game.AllOf(RequestSendHeroProtectMonastery);
    readonly IGroup<GameEntity> enemies = contexts.game.AllOf(Unit, UnitEnemy, Id, UnitAlive, CurrentTileId, TargetTileId);
    readonly IGroup<GameEntity> monasteries = contexts.game.AllOf(Id, BuildingMonastery);
    readonly IGroup<GameEntity> tiles = contexts.game.AllOf(Id, Tile, TileEnabled);
    readonly FreeTileSearch search = new(contexts);
    readonly HashSet<int> besieged = [];

    public void Execute()
    {
        if (requests.IsEmpty) return;
        FindBesiegedTiles();
        foreach (var request in requests)
        {
            var heroId = request.requestSendHeroProtectMonastery.heroId;
            if (search.FindHero(request, heroId) is not { } hero) continue;
            if (hero.isSelected)
            {
                // An enemy may settle a minute later, when the squad stands where the player wants it.
                request.Destroy();
                continue;
            }
            if (besieged.Count == 0) continue;
            if (tiles.Find(hero.currentTileId.value) is not { } start || search.FindTile(heroId, start, includeStart: true, besieged) is not { } tile) continue;
            // A new hero would else take the first free tile on its way instead.
            hero.isLookingForNearestFreeTargetTile = false;
            contexts.game.CreateEntity().AddRequestSetNearestFreeTargetTileIdToHero(heroId, tile.id.value, true);
            search.Send(heroId, tile);
            request.Destroy();
        }
    }

    void FindBesiegedTiles()
    {
        besieged.Clear();
        if (monasteries.First is not { } monastery) return;
        foreach (var enemy in enemies)
        {
            if (enemy.currentTileId.value != enemy.targetTileId.value) continue;
            if (tiles.Find(enemy.currentTileId.value) is { hasTileNearBuilding: true } tile && tile.tileNearBuilding.buildingIds.Contains(monastery.id.value))
                besieged.Add(tile.id.value);
        }
    }
}

public sealed class SetNearestFreeTargetTileIdToHeroSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> requests = contexts.game.AllOf(GameMatcher.RequestSetNearestFreeTargetTileIdToHero);
    readonly IGroup<GameEntity> tiles = contexts.game.AllOf(Tile, Id);
    readonly FreeTileSearch search = new(contexts);

    public void Execute()
    {
        foreach (var request in requests)
        {
            var asked = request.requestSetNearestFreeTargetTileIdToHero;
            if (search.FindHero(request, asked.heroId) == null || tiles.Find(asked.startTileId) is not { } start) continue;
            if (search.FindTile(asked.heroId, start, asked.includeStartTile) is not { } tile) continue;
            search.Send(asked.heroId, tile);
            request.Destroy();
        }
    }
}

/// <summary>A new hero asks for a free tile until it stands on its own or the player takes it over.</summary>
public sealed class LookingForNearestFreeTargetTileSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> looking = contexts.game.AllOf(Unit, UnitPlayer, UnitHero, Id, UnitAlive, CurrentTileId, LookingForNearestFreeTargetTile);
    readonly IGroup<GameEntity> searches = contexts.game.AllOf(GameMatcher.RequestSetNearestFreeTargetTileIdToHero);

    public void Execute()
    {
        foreach (var hero in looking)
        {
            if (hero.isSelected || hero.hasTargetTileId && hero.targetTileId.value == hero.currentTileId.value)
            {
                hero.isLookingForNearestFreeTargetTile = false;
                return;
            }
            if (!IsSearching(hero)) contexts.game.CreateEntity().AddRequestSetNearestFreeTargetTileIdToHero(hero.id.value, hero.currentTileId.value, true);
        }
    }

    /// <summary>While no tile is free, searches would pile up.</summary>
    bool IsSearching(GameEntity hero)
    {
        foreach (var search in searches)
            if (search.requestSetNearestFreeTargetTileIdToHero.heroId == hero.id.value) return true;
        return false;
    }
}
