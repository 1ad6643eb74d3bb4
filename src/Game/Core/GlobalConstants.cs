using System.Numerics;

namespace Game.Runtime.Core;

/// <summary>Fixed values that several features share.</summary>
public static class GlobalConstants
{
    public const float ButtonActionBlockedTime = 0.25f;
    public const float GameLoadingScreenDisplayDelay = 0.25f;
    public const float GameLoadingScreenHideDelay = 0.5f;

    /// <summary>Game time between the end of a battle and its result screen.</summary>
    public const float GameStateCompletedDelay = 1;

    /// <summary>A clock that shows an earlier time has never been set: many start at 1970.</summary>
    public static readonly DateTime FirstRelease = new(2026, 1, 1);

    public const string IslandStageLocked = "Locked";
    public const string IslandStageHead = "Head";
    public const string IslandStageDifficultyNormal = "Normal";
    public const string IslandStageDifficultyHard = "Hard";
    public const string IslandStageDifficultyInsane = "Insane";
    public const string IslandStageDifficultyGrind = "Legacy";

    public enum IslandStageDifficulty { Normal, Hard, Insane, Legacy }

    /// <summary>The size of a tile's block: a step along x, a level of height, a step along z.</summary>
    public static class WorldData
    {
        public const int BlockScaleX = 6;
        public const int BlockScaleY = 9;
        public const int BlockScaleZ = 6;
        public const float BlockHalfScaleX = BlockScaleX / 2f;
        public const float BlockHalfScaleY = BlockScaleY / 2f;
        public const float BlockHalfScaleZ = BlockScaleZ / 2f;
        public const int CornerScale = 1;
        public const float ErrorDistance = 0.1f;

        public static readonly Vector3 BlockScale = new(BlockScaleX, BlockScaleY, BlockScaleZ);
        public static readonly Vector3 BlockHalfScale = BlockScale / 2;
    }

    public static class Audio
    {
        /// <summary>The mixer's low-pass cut-off in hertz.</summary>
        public const string Lowpass = "Lowpass";
    }

    public static class Layers
    {
        public static int UILayer => Engine.Layers.Ui;

        /// <summary>What a tap on the battlefield can hit.</summary>
        public static int Command { get; } = Engine.Layers.Get("Command");
    }

    public static class Units
    {
        /// <summary>The share of an archer's line of fire that a ledge blocks, by its height in levels.</summary>
        public static readonly IReadOnlyDictionary<int, float> ArcherHeightObstacleCoef = new Dictionary<int, float> { [1] = 0.5f };
    }
}
