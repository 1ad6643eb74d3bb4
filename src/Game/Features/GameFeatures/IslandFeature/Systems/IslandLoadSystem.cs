using Engine;
using Game.Runtime.Core;
using Game.Runtime.Features.AppStateFeature;
using Game.Runtime.Features.GameFeatures.IslandFeature.Views;

namespace Game.Runtime.Features.GameFeatures.IslandFeature.Systems;

/// <summary>Places the island and opens the battle. What cannot be played leads back to the main screen.</summary>
public sealed class IslandLoadSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> requests = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.IslandClearedEvent, GameMatcher.RequestIslandLoadWithPrefab));
    readonly IGroup<GameEntity> waves = contexts.game.GetGroup(GameMatcher.GameStateWave);

    public void Execute()
    {
        var asked = requests.GetEntities();
        if (asked.Length == 0) return;
        // Two islands in one place help nobody: the last word counts.
        foreach (var earlier in asked.AsSpan(..^1)) earlier.Destroy();

        var (template, metaId) = (asked[^1].requestIslandLoadWithPrefab.prefab, asked[^1].requestIslandLoadWithPrefab.metaId);
        // The loading screen goes on moving meanwhile.
        if (template is { IsReady: false }) return;
        asked[^1].Destroy();
        if (TryLoad(template, metaId)) contexts.appState.CreateSetRequest().isAppStateGame = true;
        else
        {
            contexts.game.CreateEntity().isRequestIslandUnload = true;
            contexts.appState.CreateSetRequest().isAppStateMain = true;
        }
    }

    bool TryLoad(Template template, int metaId)
    {
        try
        {
            if (waves.count == 0) throw new InvalidOperationException("the stage has no waves at this difficulty");
            var placed = template.Instantiate(PoolParent.Head);
            placed.Name = template.Name;
            var view = placed.GetComponent<IslandView>() ?? throw new InvalidOperationException("its template is no island");
            var island = view.Ctor(contexts.game);
            island.ReplaceId(metaId);
            island.isIslandLoadedEvent = true;
            contexts.game.CreateEntity().isRequestSetIslandChunksDisassemble = true;
            return true;
        }
        catch (Exception error)
        {
            Log.Error($"The island {template?.Name} cannot be played", error);
            return false;
        }
    }
}
