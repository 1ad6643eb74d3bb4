using Engine;
using Game.Runtime.Core;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.IslandFeature;

/// <summary>
/// Loads and unloads a battle's island. The old battle's entities are destroyed in the frame of the request, with those that earlier
/// features flag in that frame.
/// </summary>
public sealed class IslandSystems : Feature
{
    public IslandSystems(Contexts contexts)
    {
        Add(new IslandLoadedEventCleanupSystem(contexts));
        Add(new IslandLoadSystem(contexts));
        Add(new IslandSkipTimeSystem(contexts));
        Add(new GameCleanupSystem(contexts));
    }
}

public sealed class IslandLoadedEventCleanupSystem(Contexts contexts) : ClearComponentsSystem<GameEntity>(contexts.game,
    [IslandLoadedEvent]);

/// <summary>Places the island and opens the battle. What cannot be played leads back to the main screen.</summary>
public sealed class IslandLoadSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> requests = contexts.game.AllOf(IslandClearedEvent, RequestIslandLoadWithPrefab);
    readonly IGroup<GameEntity> newer = contexts.game.GetGroup(AnyOf(RequestIslandLoadWithPrefab, RequestIslandUnload).NoneOf(IslandClearedEvent));
    readonly IGroup<AppStateEntity> coming = contexts.appState.GetComing();
    readonly IGroup<GameEntity> waves = contexts.game.AllOf(GameStateWave);

    public void Execute()
    {
        var asked = requests.GetEntities();
        if (asked.Length == 0 || !newer.IsEmpty || !coming.IsEmpty) return;
        // If several loads were requested, only the latest is served.
        foreach (var earlier in asked.AsSpan(..^1)) earlier.Destroy();

        var template = asked[^1].requestIslandLoadWithPrefab.prefab;
        try
        {
            if (waves.IsEmpty) throw new InvalidOperationException("the stage has no waves at this difficulty");
            // The loading screen keeps moving while the meshes are built.
            if (!template.IsReady) return;
            Load(template, asked[^1].requestIslandLoadWithPrefab.metaId);
            contexts.appState.CreateSetRequest().isAppStateGame = true;
        }
        catch (Exception error)
        {
            Log.Error($"The island {template?.Name} cannot be played", error);
            contexts.game.CreateEntity().isRequestIslandUnload = true;
            contexts.appState.CreateSetRequest().isAppStateMain = true;
        }
        asked[^1].Destroy();
    }

    void Load(Template template, int metaId)
    {
        var placed = template.Instantiate(PoolParent.Head);
        placed.Name = template.Name;
        if (placed.GetComponent<IslandView>() is not { } view)
        {
            placed.Destroy();
            throw new InvalidOperationException("its template is no island");
        }
        var island = view.Ctor(contexts.game);
        island.ReplaceId(metaId);
        island.ReplaceIslandIndex(-1);
        island.isIslandLoadedEvent = true;
        contexts.game.CreateEntity().isRequestSetIslandChunksDisassemble = true;
    }
}

/// <summary>A battle may begin as if some of its time had passed.</summary>
public sealed class IslandSkipTimeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> loaded = contexts.game.AllOf(IslandLoadedEvent);
    readonly IGroup<MetaEntity> difficulties = contexts.meta.AllOf(
        MetaMatcher.IslandStageDifficulty, MetaMatcher.IslandCurrentState, MetaMatcher.IslandStartSimulationTime);

    public void Execute()
    {
        foreach (var _ in loaded)
            foreach (var difficulty in difficulties)
                contexts.game.CreateEntity().AddRequestGameStateWaveSkipTime(difficulty.islandStartSimulationTime.value);
    }
}

/// <summary>Destroys the old battle's entities, before a new battle and when one is left.</summary>
public sealed class GameCleanupSystem(Contexts contexts) : IExecuteSystem
{
    // A load that waits for its meshes has been cleared already; the entities that exist now belong to the new battle.
    readonly IGroup<GameEntity> requests = contexts.game.GetGroup(AnyOf(RequestIslandLoadWithPrefab, RequestIslandUnload).NoneOf(IslandClearedEvent));
    readonly IGroup<GameEntity> waiting = contexts.game.AllOf(IslandClearedEvent);
    readonly IGroup<GameEntity> entities = contexts.game.AllOf(GameCleanup);
    readonly IGroup<UiEntity> uiEntities = contexts.ui.AllOf(UiMatcher.GameCleanup);

    public void Execute()
    {
        if (requests.IsEmpty) return;
        // A new request cancels a load that is still waiting.
        foreach (var older in waiting) older.Destroy();
        foreach (var request in requests)
        {
            contexts.game.CreateEntity().isRequestReturnToPool = true;
            Destroy(entities);
            Destroy(uiEntities);
            if (request.hasRequestIslandLoadWithPrefab)
            {
                request.isIslandClearedEvent = true;
                request.isRequestIslandUnload = false;
            }
            else request.Destroy();
        }
    }

    /// <summary>Destroying one entity may destroy others.</summary>
    static void Destroy<TEntity>(IGroup<TEntity> group) where TEntity : Entity
    {
        foreach (var entity in group)
            if (entity.isEnabled) entity.Destroy();
    }
}
