namespace Game.Runtime.Features.MetaFeatures.IslandFeature;

/// <summary>100000 + province * 10000 + island * 100 + stage.</summary>
[Game, Meta, Ui] public sealed class IslandStageMetaIdComponent : IComponent { public int value; }

/// <summary>One of the four difficulties of a stage.</summary>
[Meta] public sealed class IslandStageDifficultyComponent : IComponent;
