using Engine;

namespace Game.Runtime.IslandPackage;

/// <summary>The look that islands share.</summary>
public sealed class IslandBiomeConfig : ConfigurationAsset
{
    /// <summary>The land's colours and light, by name.</summary>
    [Required] public string look = "";

    [Required] public IslandBiomeChunksConfig ChunksConfig = null!;

    public int MapHeight => ChunksConfig.MapHeight;
    public int PhaseSidePosition => ChunksConfig.PhaseSidePosition;
    public int PhaseSidePositionOffset => ChunksConfig.PhaseSidePositionOffset;
    public int PhaseMoveDuration => ChunksConfig.PhaseMoveDuration;
    public float PhaseInfluenceDistance => ChunksConfig.PhaseInfluenceDistance;
}

/// <summary>How chunks come over the sea.</summary>
public sealed class IslandBiomeChunksConfig : ConfigurationAsset
{
    /// <summary>Levels that an island has at least: with more than are drawn, its ground lies higher above the sea.</summary>
    [Range(1, 4)] public int MapHeight = 1;

    /// <summary>How far out a chunk waits, and how much farther each further one.</summary>
    [Positive] public int PhaseSidePosition = 120;

    [Range(0)] public int PhaseSidePositionOffset = 12;

    /// <summary>Seconds of Game time on the way.</summary>
    [Positive] public int PhaseMoveDuration = 12;

    /// <summary>Distance from its place at which an incoming chunk starts to widen the camera's view.</summary>
    [Positive] public float PhaseInfluenceDistance = 24;

    /// <summary>Seconds of the waves' time that have passed already when a battle begins.</summary>
    [Range(0)] public float StartSimulationTime;
}
