using Game.Runtime.IslandPackage;

namespace Game.Runtime.Configs;

/// <summary>Content rules for a stage's waves, so that its battle can always end.</summary>
static class StageRules
{
    /// <summary>Enemies that ignore buildings: alone against no squads, they would never end a battle.</summary>
    static readonly string[] Harmless = ["id_unit_enemy_wolf", "id_unit_enemy_rootshot"];

    /// <summary>Each problem, with its wave if it concerns a single one.</summary>
    public static IEnumerable<(string Problem, WaveData? Wave)> CheckWaves(WaveData[] waves, IslandMapData map)
    {
        if (waves.Length == 0) yield return ("expected at least one wave", null);
        var come = 1;
        for (var i = 0; i < waves.Length; i++)
        {
            var wave = waves[i];
            var before = come;
            foreach (var chunk in wave.chunks)
            {
                if (chunk.number > map.Chunks) yield return ($"wave {i + 1} brings chunk {chunk.number}, but {map.name} has {map.Chunks}", wave);
                else if (chunk.number > come + 1) yield return ($"wave {i + 1} brings chunk {chunk.number} before chunk {come + 1}", wave);
                if (chunk.number <= map.Chunks && chunk.enemies.Any(static group => group.count > 0))
                {
                    // Enemies wake when their chunk joins, and only their death ends the wave.
                    if (chunk.number <= before) yield return ($"wave {i + 1} puts enemies on chunk {chunk.number}, which has joined already", wave);
                    if (!HasWalkableCell(map, chunk.number))
                        yield return ($"wave {i + 1} puts enemies on chunk {chunk.number}, which has no free ground", wave);
                }
                come = Math.Max(come, chunk.number);
            }
            // The wave counter counts joined chunks.
            if (come == before) yield return ($"wave {i + 1} brings no new chunk", wave);
            if (!wave.HasEnemies && wave.chunks.Any(static chunk => chunk.enemies.Length > 0))
                yield return ($"wave {i + 1} has only groups without enemies", wave);
        }
        if (come < map.Chunks) yield return ($"no wave brings chunk {come + 1} of {map.name}", null);
        if (waves.Length > 0 && !waves[^1].chunks.Any(static chunk => chunk.enemies.Any(static group => group.count > 0 && !Harmless.Contains(group.id))))
            yield return ("the last wave needs enemies that attack buildings", waves[^1]);
    }

    static bool HasWalkableCell(IslandMapData map, int chunk)
    {
        for (var cell = 0; cell < map.phases.Length; cell++)
            if (map.phases[cell] == chunk && map.IsWalkable(cell)) return true;
        return false;
    }
}
