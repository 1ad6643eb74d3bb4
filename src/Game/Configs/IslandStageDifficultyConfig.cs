using Engine;

namespace Game.Runtime.Configs;

/// <summary>How the difficulties of a stage change its battles. Legacy is played with the modifiers of Normal.</summary>
public sealed class IslandStageDifficultyConfig : ConfigurationAsset
{
    public IslandStageDifficultySection normal = new();
    public IslandStageDifficultySection hard = new();
    public IslandStageDifficultySection insane = new();
}

public sealed class IslandStageDifficultySection
{
    public IslandStageDifficultyModifierData[] modifiers = [];
}

/// <summary>What is left out comes from the modifier's definition.</summary>
public sealed class IslandStageDifficultyModifierData
{
    public Sprite? icon;
    public string label = "";
    public string tooltip = "";
    [Required] public ModifierAssignment modifier = null!;
}
