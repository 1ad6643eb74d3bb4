using Game.Runtime.IslandPackage;

namespace Game.Runtime.Configs;

/// <summary>What the waves of a stage have to keep, so that its battle goes on and comes to an end.</summary>
static class StageRules
{
    /// <summary>They pass buildings by; alone against no squads, they would never end a battle.</summary>
    static readonly string[] Harmless = ["id_unit_enemy_wolf", "id_unit_enemy_rootshot"];

    /// <summary>What is wrong, and with which wave if it is one alone.</summary>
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
                if (chunk.number > map.Chunks) yield return ($"wave {i + 1} brings piece {chunk.number}, but {map.name} has {map.Chunks}", wave);
                else if (chunk.number > come + 1) yield return ($"wave {i + 1} brings piece {chunk.number} before piece {come + 1}", wave);
                if (chunk.number <= map.Chunks && chunk.enemies.Any(static group => group.count > 0))
                {
                    // Enemies wake when their chunk joins, and only their death ends the wave.
                    if (chunk.number <= before) yield return ($"wave {i + 1} puts enemies on piece {chunk.number}, which has joined already", wave);
                    if (!HasWalkableCell(map, chunk.number)) yield return ($"wave {i + 1} puts enemies on piece {chunk.number}, which has no free ground", wave);
                }
                come = Math.Max(come, chunk.number);
            }
            // The wave counter goes by the pieces that have come.
            if (come == before) yield return ($"wave {i + 1} brings no new piece of land", wave);
            if (!wave.HasEnemies && wave.chunks.Any(static chunk => chunk.enemies.Length > 0)) yield return ($"wave {i + 1} has only groups without enemies", wave);
        }
        if (come < map.Chunks) yield return ($"no wave brings piece {come + 1} of {map.name}", null);
        if (waves.Length > 0 && !waves[^1].chunks.Any(static chunk => chunk.enemies.Any(static group => group.count > 0 && !Harmless.Contains(group.id))))
            yield return ("the last wave needs enemies that attack buildings", waves[^1]);
    }

    static bool HasWalkableCell(IslandMapData map, int chunk) =>
        Enumerable.Range(0, map.phases.Length).Any(cell => map.phases[cell] == chunk && map.IsWalkable(cell));
}
