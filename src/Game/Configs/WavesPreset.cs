using Engine;
using Game.Runtime.Data;

namespace Game.Runtime.Configs;

/// <summary>
/// The waves of a battle. Without waves of its own it takes those that the stage has at Normal, and changes them by its factors.
/// </summary>
public sealed class WavesPreset : ConfigurationAsset
{
    public WaveData[] wavesData = [];

    [Positive] public float enemies = 1;
    [Positive] public float delays = 1;

    public WaveData[] Of(WaveData[] normal) =>
        wavesData.Length > 0 ? wavesData : enemies == 1 && delays == 1 ? normal : [.. normal.Select(wave => wave.Scale(enemies, delays))];
}

public sealed class WaveData : ConfigurationAsset
{
    /// <summary>Seconds of Game time since the wave before, or since the start of the battle.</summary>
    [Range(0)] public float delay;

    /// <summary>The chunks that come with the wave, and their enemies.</summary>
    [Count(1)] public ChunkData[] chunks = [];

    public bool HasEnemies => chunks.Any(static chunk => chunk.enemies.Any(static group => group.count > 0));

    public WaveData Scale(float enemies, float delays) => new()
    {
        delay = delay * delays,
        chunks = Array.ConvertAll(
            chunks, chunk => new ChunkData { number = chunk.number, enemies = Array.ConvertAll(chunk.enemies, group => group.Scale(enemies)) }),
    };
}

public sealed class ChunkData
{
    [Positive] public int number;
    public EnemyData[] enemies = [];
}

public sealed class EnemyData
{
    [Required, MetaId(Table.EnemyUnits)] public string id = "";
    [Range(0)] public int count = 1;

    /// <summary>Killed enemies of this group can leave mana behind.</summary>
    public bool manaDrop = true;

    public EnemyData Scale(float enemies) => new() { id = id, count = (int)MathF.Round(count * enemies, MidpointRounding.AwayFromZero), manaDrop = manaDrop };
}
