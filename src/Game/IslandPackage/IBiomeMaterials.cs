using Engine;

namespace Game.Runtime.IslandPackage;

/// <summary>What a biome looks like on the island map. The map reads its colours from here and never changes them.</summary>
public interface IBiomeMaterials
{
    Material Island { get; }
    Material Building { get; }
    Material Tree { get; }
    Material Sky { get; }
    Material Cloud { get; }
    WorldLight Light { get; }
}
