/*
 * Declares the requests for choosing an island, stage or difficulty, and for starting, restarting
 * or unloading a level.
 */
namespace Game.Runtime.Features.MetaFeatures.IslandFeature;

/// <summary>An island of the selected province.</summary>
[Meta] public sealed class RequestSelectIslandByIdComponent : IComponent { public int value; }
/// <summary>
/// Meta ids identify a stage across the whole campaign, so unlike an island's id this needs no
/// selected province.
/// </summary>
[Meta] public sealed class RequestSelectIslandStageByMetaIdComponent : IComponent { public int value; }
[Meta] public sealed class RequestSelectIslandStageHeadComponent : IComponent;
[Meta] public sealed class RequestSelectIslandStageDifficultyComponent : IComponent { public int stageDifficultyId; }

[Meta] public sealed class RequestStartSelectedIslandStageComponent : IComponent;
[Meta] public sealed class RequestGameLevelRestartComponent : IComponent;
[Meta] public sealed class RequestGameLevelUnloadComponent : IComponent;
