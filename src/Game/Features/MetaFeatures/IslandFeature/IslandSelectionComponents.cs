namespace Game.Runtime.Features.MetaFeatures.IslandFeature;

[Meta] public sealed class RequestSelectIslandStageByMetaIdComponent : IComponent { public int value; }
[Meta] public sealed class RequestSelectIslandStageDifficultyComponent : IComponent { public int value; }
[Meta] public sealed class RequestStartSelectedIslandStageComponent : IComponent;
