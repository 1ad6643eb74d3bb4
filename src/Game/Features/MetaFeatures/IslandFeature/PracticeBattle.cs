using System.Globalization;
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.IslandPackage;
using static MetaMatcher;

namespace Game.Runtime.Features.MetaFeatures.IslandFeature;

/// <summary>
/// Battles outside of the campaign, for tests and the pilot. Nothing of them is recorded: their entities have no stage id.
/// </summary>
public static class PracticeBattle
{
    /// <param name="place">The number of a stage, or the name of a drawn island.</param>
    public static void Start(Contexts contexts, string place, int difficulty)
    {
        if (int.TryParse(place, CultureInfo.InvariantCulture, out var stage)) Start(contexts, stage, difficulty);
        else Start(contexts, IslandMaps.Read(ContentFolder.Root, place), Assets.Current.Load<IslandBiomeConfig>("biomes/golden"), difficulty);
    }

    /// <summary>
    /// Plays on any drawn island: its chunks come in one after another with nobody on them, and the last one wins. An island of one
    /// chunk is never won.
    /// </summary>
    /// <param name="pause">Seconds between two chunks.</param>
    public static void Start(Contexts contexts, IslandMapData map, IslandBiomeConfig biome, int difficulty, float pause = 2)
    {
        var first = Math.Min(2, map.Chunks);
        var chunks = Enumerable.Range(first, map.Chunks + 1 - first);
        WaveData[] waves = [.. chunks.Select(chunk => new WaveData { delay = pause, chunks = [new() { number = chunk }] })];
        Start(contexts, map, biome, difficulty, waves);
    }

    public static void Start(Contexts contexts, IslandMapData map, IslandBiomeConfig biome, int difficulty, WaveData[] waves)
    {
        Leave(contexts);

        var stage = contexts.meta.CreateEntity();
        stage.AddIslandStage(map.name, "", map, waves);
        stage.AddIndex(0);
        stage.AddId(0);
        stage.AddIslandId(0);
        stage.AddIslandProvinceId(0);
        stage.AddIslandGamePrefab(new IslandTemplate(map, biome));
        stage.isIslandCurrentState = true;

        var played = contexts.meta.CreateEntity();
        played.isIslandStageDifficulty = true;
        played.AddId(difficulty);
        played.AddIslandStageDifficultyWavesData(waves);
        played.AddIslandStageDifficultySquadsPresetData([]);
        played.AddIslandStartSimulationTime(biome.ChunksConfig.StartSimulationTime);
        played.isIslandCurrentState = true;
        contexts.appState.CreateSetRequest().isAppStateGameLoading = true;
    }

    /// <summary>Plays a stage of the campaign, whether it has been opened or not.</summary>
    public static void Start(Contexts contexts, int stageMetaId, int difficulty)
    {
        Leave(contexts);
        foreach (var entity in contexts.meta.AllOf(IslandStageMetaId).GetEntities())
            entity.isIslandCurrentState = entity.islandStageMetaId.value == stageMetaId
                && (entity.hasIslandStage || entity.isIslandStageDifficulty && entity.id.value == difficulty);
        contexts.appState.CreateSetRequest().isAppStateGameLoading = true;
    }

    static void Leave(Contexts contexts)
    {
        var played = contexts.meta.AnyOf(IslandStage, MetaMatcher.IslandStageDifficulty);
        foreach (var entity in played)
        {
            entity.isIslandCurrentState = false;
            if (!entity.hasIslandStageMetaId) entity.Destroy();
        }
    }
}
