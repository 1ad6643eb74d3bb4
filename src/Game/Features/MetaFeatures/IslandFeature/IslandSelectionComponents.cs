namespace Game.Runtime.Features.MetaFeatures.IslandFeature;

[Meta] public sealed class RequestSelectIslandStageByMetaIdComponent : IComponent { public int value; }
[Meta] public sealed class RequestSelectIslandStageDifficultyComponent : IComponent { public int value; }
[Meta] public sealed class RequestStartSelectedIslandStageComponent : IComponent;

/// <summary>Asks for the current battle to be left for the main screen, or to begin anew.</summary>
[Meta] public sealed class RequestGameLevelUnloadComponent : IComponent;
[Meta] public sealed class RequestGameLevelRestartComponent : IComponent;
