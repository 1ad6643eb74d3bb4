using Engine;

namespace Game.Runtime.IslandPackage;

/// <summary>What a biome looks like on the island map. The map reads its colours from here and never changes them.</summary>
public interface IBiomeMaterials
{
    Material IslandMaterial { get; }
    Material BuildingMaterial { get; }
    Material TreeMaterial { get; }
    Material SkyMaterial { get; }
    Material CloudMaterial { get; }
    WorldLight Light { get; }
}
