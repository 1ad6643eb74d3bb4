using System.Globalization;
using Game.Runtime.Configs;
using Game.Runtime.Data;
using Game.Runtime.Features.AppStateFeature;
using Game.Runtime.Features.GameFeatures;
using Game.Runtime.Features.MetaFeatures.IslandFeature;
using Game.Runtime.Features.UIFeatures.SquadsMenuFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using Game.Runtime.IslandPackage;
using static GameMatcher;

namespace Playtest;

/// <summary>
/// Sets up battles for scripts and for <see cref="Scenario"/>, by the game's own requests. What takes time yields once a frame.
/// Kinds are named by the end of their id: "swords" or "mages"; "sword", "wolf" or "golem".
/// </summary>
sealed class BattleDirector(Contexts contexts)
{
    const int Patience = 3000;

    readonly GameContext game = contexts.game;

    public IEnumerable<string?> Do(PilotStep step)
    {
        var values = step.Values;
        switch (step.Word)
        {
            case "stage":
                return StartStage(values[0], values.Length > 1 ? (int)step.Numbers[^1] : 0);
            case "battle":
                return Start(IslandMaps.Read(ContentFolder.Root, values[0]), values[1..], difficulty: 0, delay: 2);
            case "squad":
                var tile = values[^1].StartsWith("Tile", StringComparison.Ordinal) ? FindTile(values[^1]) : null;
                return CallSquad(values[0], step.Numbers is [var level] ? (int)level : 1, tile);
            case "win":
                return Win(step.Numbers is [var stars] ? (int)stars : 3);
            case "enemies":
                SpawnEnemies(values[0], FindTile(values[1]));
                return [];
            default:
                Order(FindHero(values[0]), FindTile(values[1]));
                return [];
        }
    }

    IEnumerable<string?> StartStage(string place, int difficulty)
    {
        foreach (var frame in UntilReady()) yield return frame;
        PracticeBattle.Start(contexts, place, difficulty);
    }

    /// <summary>Each wave rides the next chunk. Without waves no chunk comes, and the battle is never won.</summary>
    public IEnumerable<string?> Start(IslandMapData island, string[] waves, int difficulty, float delay)
    {
        WaveData[] data = waves.Length == 0
            ? [new() { delay = float.MaxValue, chunks = [new() { number = island.Chunks + 1 }] }]
            : [.. waves.Select((groups, i) => new WaveData { delay = delay, chunks = [new() { number = i + 2, enemies = ReadGroups(groups) }] })];
        if (waves.Length >= island.Chunks) throw new PlaytestException($"{island.name} has no land for {waves.Length} waves");
        foreach (var frame in UntilReady()) yield return frame;
        PracticeBattle.Start(contexts, island, Assets.Current.Load<IslandBiomeConfig>("biomes/golden"), difficulty, data);

        var starting = contexts.appState.GetStarting(AppStateMatcher.AppStateGame);
        var walkable = game.AllOf(Tile, TileEnabled, TileWalkable);
        yield return null;
        foreach (var frame in Until(() => !starting.IsEmpty, "the battle to start")) yield return frame;
        foreach (var frame in Until(() => !walkable.IsEmpty, "the island to join")) yield return frame;
    }

    /// <summary>For what comes after a battle: the victory is recorded and paid like a fought one.</summary>
    IEnumerable<string?> Win(int stars)
    {
        var battles = contexts.appState.GetCurrent(AppStateMatcher.AppStateGame);
        var loading = contexts.appState.GetCurrent(AppStateMatcher.AppStateGameLoading);
        foreach (var frame in Until(() => !battles.IsEmpty && loading.IsEmpty, "a battle")) yield return frame;
        game.AllOf(GameState).First!.ReplaceGameStateStars(stars);
        contexts.appState.CreateSetRequest().isAppStateVictory = true;
        yield return null;
    }

    /// <summary>Ends when the whole squad is there and its hero stands.</summary>
    public IEnumerable<string?> CallSquad(string kind, int level, GameEntity? tile)
    {
        OpenSlot();
        game.CreateEntity().AddRequestSpawnUnitPlayerHero(IdOf(Table.PlayerUnits, kind), level - 1);
        yield return null;
        var hero = game.AllOf(UnitHero).GetEntities()[^1];
        foreach (var frame in Until(() => hero.unitSquadAliveUnitsCount.value == hero.unitSquadSize.value, $"all {kind} to come")) yield return frame;
        if (tile != null)
        {
            Order(hero, tile);
            yield return null;
            hero.isRequestSelfTeleportToDestination = true;
            yield return null;
        }
        foreach (var frame in Until(() => hero.isIdle, $"the {kind} to stand")) yield return frame;
    }

    /// <summary>They are there in the next frame and belong to no wave.</summary>
    public void SpawnEnemies(string groups, GameEntity tile)
    {
        string[] ids = [.. ReadGroups(groups).SelectMany(static group => Enumerable.Repeat(group.id, group.count))];
        var points = GameFeaturesTool.GetRandomPointsOnWalkableTile(ids.Length, tile.id.value, worldPosition: true, 0);
        foreach (var (id, point) in ids.Zip(points)) game.CreateEntity().AddRequestSpawnUnitEnemyOne(id, 0, point);
    }

    /// <summary>What selecting the hero and tapping the tile would do. A tap on a tile that another hero holds is no order.</summary>
    public void Order(GameEntity hero, GameEntity tile)
    {
        if (tile.hasUnitHeroId && tile.unitHeroId.value != hero.id.value)
            throw new PlaytestException($"Another squad holds {tile.sceneObject.value.Name}");
        hero.isLookingForNearestFreeTargetTile = false;
        game.CreateEntity().AddRequestSetHeroIdToTile(hero.id.value, tile.id.value);
        game.CreateEntity().AddRequestSetTileIdToHero(tile.id.value, hero.id.value);
    }

    public GameEntity FindTile(string name) => game.AllOf(Tile, TileWalkable).GetEntities().FirstOrDefault(tile => tile.sceneObject.value.Name == name)
        ?? throw new PlaytestException($"There is no walkable {name}");

    public GameEntity FindHero(string kind) => game.AllOf(UnitHero, UnitAlive).GetEntities()
        .FirstOrDefault(hero => hero.metaId.value == IdOf(Table.PlayerUnits, kind))
        ?? throw new PlaytestException($"There is no squad of {kind}");

    /// <summary>What is asked for while the program starts would be dropped for the main screen.</summary>
    IEnumerable<string?> UntilReady()
    {
        var ready = contexts.appState.GetCurrent(
            AppStateMatcher.AppStateMain, AppStateMatcher.AppStateGame, AppStateMatcher.AppStateVictory, AppStateMatcher.AppStateDefeat);
        return Until(() => !ready.IsEmpty, "the game to start; on a new profile, begin with the steps \"won 1\" and \"restart\"");
    }

    /// <summary>A squad needs a slot in the squad bar, also where the profile or the difficulty offers no further one.</summary>
    void OpenSlot()
    {
        var slot = contexts.ui.SquadSlots.GetEntities().Where(static slot => !slot.hasUnitHeroId).MinBy(static slot => slot.index.value)
            ?? throw new PlaytestException("The squad bar is full");
        slot.isSelectable = true;
        slot.SetEnabled(true);
    }

    static EnemyData[] ReadGroups(string groups) =>
    [
        .. from written in groups.Split('+', StringSplitOptions.TrimEntries)
           let parts = written.Split('*')
           select new EnemyData { id = IdOf(Table.EnemyUnits, parts[0]), count = parts.Length > 1 ? int.Parse(parts[1], CultureInfo.InvariantCulture) : 1 },
    ];

    static string IdOf(Table table, string kind)
    {
        var ids = LocalDataBase.DataTable[table].Keys;
        return ids.FirstOrDefault(id => id == kind || id.EndsWith($"_{kind}", StringComparison.Ordinal))
            ?? throw new PlaytestException($"\"{kind}\" is the end of none of these: {string.Join(", ", ids)}");
    }

    static IEnumerable<string?> Until(Func<bool> isReached, string what)
    {
        for (var frame = 0; !isReached(); frame++)
        {
            if (frame > Patience) throw new PlaytestException($"Waited in vain for {what}");
            yield return null;
        }
    }
}
