using Engine;
using Game.Runtime.Data;

namespace Game.Runtime.Configs;

/// <summary>What a victory pays: the first one at Normal, Hard and Insane, every one at Legacy.</summary>
public sealed class IslandStageRewardConfig : ConfigurationAsset
{
    public IslandStageRewardSection normal = new();
    public IslandStageRewardSection hard = new();
    public IslandStageRewardSection insane = new();
    public IslandStageRewardSection legacy = new();
}

public sealed class IslandStageRewardSection
{
    public IslandStageRewardData[] rewards = [];
}

public sealed class IslandStageRewardData : ConfigurationAsset
{
    [Required] public GameItemData gameItem = null!;
    [Positive] public int amount = 1;
}
