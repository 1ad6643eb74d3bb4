using Engine;
using Game.Runtime.Data;

namespace Game.Runtime.Configs;

/// <summary>The squads with which a battle begins. At Insane there are none.</summary>
public sealed class SquadsPreset : ConfigurationAsset
{
    /// <summary>At Normal and Legacy.</summary>
    public InitialSquad[] MasterySquads = [];

    /// <summary>At Hard.</summary>
    public InitialSquad[] TacticsSquads = [];
}

public sealed class InitialSquad
{
    [Required, MetaId(Table.PlayerUnits)] public string squadType = "";
    [Range(1, 3)] public int squadLevel = 1;
}
