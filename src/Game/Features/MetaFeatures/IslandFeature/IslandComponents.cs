using System.Numerics;
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Features.MetaFeatures.IslandsGearFeature;
using Game.Runtime.IslandPackage;

namespace Game.Runtime.Features.MetaFeatures.IslandFeature;

// The campaign's entities: provinces, their islands and biomes, the stages of an island, and for each stage four difficulties
// with their modifiers and rewards. Built once at the start, each carries its own number as Id and those of its parents.

/// <summary>100000 + province * 10000 + island * 100 + stage.</summary>
[Game, Meta, Ui] public sealed class IslandStageMetaIdComponent : IComponent { public int value; }

[Meta] public sealed class IslandProvinceComponent : IComponent { public string header; public string description; }
[Meta] public sealed class IslandProvinceIdComponent : IComponent { public int value; }

/// <summary>Stages of a province, and how many of them have been won.</summary>
[Meta] public sealed class IslandProvinceProgressComponent : IComponent { public int completed; public int total; }

[Meta] public sealed class IslandComponent : IComponent { public string header; public string description; }

/// <summary>Counted within the province.</summary>
[Meta] public sealed class IslandIdComponent : IComponent { public int value; }

[Meta] public sealed class IslandBiomeComponent : IComponent { public IslandBiomeConfig value; }
[Meta] public sealed class IslandBiomeMaterialsComponent : IComponent { public IBiomeMaterials value; }
[Meta] public sealed class IslandBiomeIdComponent : IComponent { public int value; }
[Meta] public sealed class IslandMetaPrefabComponent : IComponent { public Template<MetaIslandView> value; }

/// <summary>Stars shown beside a locked island. Nothing is bought with them: islands open by victories.</summary>
[Meta] public sealed class IslandUnlockCostComponent : IComponent { public int value; }

/// <summary>The number of levels.</summary>
[Meta] public sealed class IslandFullHeightComponent : IComponent { public int value; }

/// <summary>The grid of the island's first stage, by which the island map shows it.</summary>
[Meta]
public sealed class IslandMapDataComponent : IComponent
{
    public int width;
    public int height;
    public int length;
    public int[] heights;
    public int[] banners;
}

/// <summary>Where the land lies in its grid.</summary>
[Meta]
public sealed class IslandMapBoundsDataComponent : IComponent
{
    public Vector3 center;

    /// <summary>Moves the land's middle to the origin.</summary>
    public Vector3 offset;

    public float width;
    public float length;
}

[Meta]
public sealed class IslandStageComponent : IComponent
{
    public string header;
    public string description;
    public IslandMapData islandMapData;
    public WaveData[] wavesData;
}

/// <summary>Counted within the island.</summary>
[Meta] public sealed class IslandStageIdComponent : IComponent { public int value; }

[Meta] public sealed class IslandGamePrefabComponent : IComponent { public Template value; }

// The first and last province, island of a province, stage of an island.
[Meta] public sealed class IslandIndexFirstComponent : IComponent;
[Meta] public sealed class IslandIndexLastComponent : IComponent;
