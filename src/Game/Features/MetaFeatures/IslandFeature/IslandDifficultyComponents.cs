using Engine;
using Game.Runtime.Configs;

namespace Game.Runtime.Features.MetaFeatures.IslandFeature;

/// <summary>One of the four difficulties of a stage.</summary>
[Meta] public sealed class IslandStageDifficultyComponent : IComponent;

/// <summary>The difficulty to which a modifier or a reward belongs.</summary>
[Meta] public sealed class IslandStageDifficultyIdComponent : IComponent { public int value; }

[Meta] public sealed class IslandStageTotalWavesComponent : IComponent { public int value; }
[Meta] public sealed class IslandStageDifficultyWavesDataComponent : IComponent { public WaveData[] values; }
[Meta] public sealed class IslandStageDifficultySquadsPresetDataComponent : IComponent { public InitialSquad[] values; }

/// <summary>Seconds of the waves' time that have passed already when the battle begins.</summary>
[Meta] public sealed class IslandStartSimulationTimeComponent : IComponent { public float value; }

/// <summary>The most waves ever cleared.</summary>
[Meta] public sealed class IslandStageMaxReachedWaveComponent : IComponent { public int value; }

/// <summary>The most stars ever won.</summary>
[Meta] public sealed class IslandStageCompleteStarsComponent : IComponent { public int value; }
[Meta] public sealed class IslandStageCompleteStarsEventComponent : IComponent;

/// <summary>Never on Legacy, which pays for every victory.</summary>
[Meta] public sealed class IslandStageDifficultyCompletedComponent : IComponent;
[Meta] public sealed class IslandStageDifficultyCompletedEventComponent : IComponent;

[Meta] public sealed class IslandStageDifficultyModifierComponent : IComponent;
[Meta] public sealed class IslandStageDifficultyModifierVisibleInUiComponent : IComponent;
[Meta] public sealed class IslandStageDifficultyModifierIdComponent : IComponent { public string value; }
[Meta] public sealed class IslandStageDifficultyModifierParametersComponent : IComponent { public float[] values; }
[Meta] public sealed class IslandStageDifficultyModifierIconComponent : IComponent { public Sprite? value; }
[Meta] public sealed class IslandStageDifficultyModifierLabelComponent : IComponent { public string value; }
[Meta] public sealed class IslandStageDifficultyModifierTooltipComponent : IComponent { public string value; }

[Meta] public sealed class IslandStageDifficultyRewardComponent : IComponent;
[Meta] public sealed class IslandStageDifficultyRewardIdComponent : IComponent { public string value; }
[Meta] public sealed class IslandStageDifficultyRewardIconComponent : IComponent { public Sprite? value; }
[Meta] public sealed class IslandStageDifficultyRewardCountComponent : IComponent { public int value; }

[Meta] public sealed class IslandStageDifficultyNameComponent : IComponent { public string value; }

/// <summary>Reserved for a record of one preset squad. Nothing makes one: a difficulty carries its squads as one list.</summary>
[Meta] public sealed class IslandStagePresetSquadComponent : IComponent;
