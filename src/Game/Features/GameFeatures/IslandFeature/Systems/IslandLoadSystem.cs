/*
 * Turns a load request whose old battle has been cleared into a placed island and a switch to the
 * game state. The request stays alive while its template is not ready, so Execute tries again on
 * later passes. Load instantiates the template, marks the island as loaded and asks for its chunks
 * to be disassembled; any exception on the way leads to an unload request and the main state
 * instead.
 */
using Engine;
using Game.Runtime.Core;
using Game.Runtime.Features.GameFeatures.IslandFeature.Views;

namespace Game.Runtime.Features.GameFeatures.IslandFeature.Systems;

/// <summary>Places the island and opens the battle. What cannot be played leads back to the main screen.</summary>
public sealed class IslandLoadSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> requests = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.IslandClearedEvent, GameMatcher.RequestIslandLoadWithPrefab));
    /// <summary>
    /// Requests that have not been through the cleanup yet. While one exists the load holds back,
    /// since that cleanup destroys waiting loads.
    /// </summary>
    readonly IGroup<GameEntity> newer = contexts.game.GetGroup(GameMatcher.AnyOf(GameMatcher.RequestIslandLoadWithPrefab, GameMatcher.RequestIslandUnload)
        .NoneOf(GameMatcher.IslandClearedEvent));
    readonly IGroup<AppStateEntity> coming = contexts.appState.GetComing();
    readonly IGroup<GameEntity> waves = contexts.game.GetGroup(GameMatcher.GameStateWave);

    public void Execute()
    {
        var asked = requests.GetEntities();
        // The check for an empty array also protects the index from the end below. Of three
        // requests, 0 and 1 are destroyed and 2 is served.
        if (asked.Length == 0 || newer.count > 0 || coming.count > 0) return;
        // Two islands in one place help nobody: the last word counts.
        foreach (var earlier in asked.AsSpan(..^1)) earlier.Destroy();

        var template = asked[^1].requestIslandLoadWithPrefab.prefab;
        try
        {
            if (waves.count == 0) throw new InvalidOperationException("the stage has no waves at this difficulty");
            // The loading screen goes on moving meanwhile.
            if (!template.IsReady) return;
            Load(template, asked[^1].requestIslandLoadWithPrefab.metaId);
            contexts.appState.CreateSetRequest().isAppStateGame = true;
        }
        catch (Exception error)
        {
            // The template itself may be null and the cause of the error, hence the conditional
            // access.
            Log.Error($"The island {template?.Name} cannot be played", error);
            contexts.game.CreateEntity().isRequestIslandUnload = true;
            contexts.appState.CreateSetRequest().isAppStateMain = true;
        }
        // Reached after success and after failure, so a broken island is not tried again; only the
        // early return keeps the request.
        asked[^1].Destroy();
    }

    void Load(Template template, int metaId)
    {
        var placed = template.Instantiate(PoolParent.Head);
        placed.Name = template.Name;
        if (placed.GetComponent<IslandView>() is not { } view)
        {
            // Destroyed before the throw, because the handler in Execute has no reference to the
            // placed object.
            placed.Destroy();
            throw new InvalidOperationException("its template is no island");
        }
        var island = view.Ctor(contexts.game);
        island.ReplaceId(metaId);
        island.isIslandLoadedEvent = true;
        contexts.game.CreateEntity().isRequestSetIslandChunksDisassemble = true;
    }
}
