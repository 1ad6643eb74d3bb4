/*
 * Keeps the map's colours as components that UpdateBiomeMaterialsSystem replaces from the selected
 * island's biome: sky, clouds and light on the environment's entity, land colours on the island
 * levels.
 */
using Engine;

namespace Game.Runtime.Features.MetaFeatures.IslandsGearFeature;

// The colours of the land around the chosen island.
[Meta, Event] public sealed class IslandsGearIslandBiomeSkyColorComponent : IComponent { public Color topColor; public Color bottomColor; }
[Meta, Event] public sealed class IslandsGearIslandBiomeCloudColorComponent : IComponent { public Color color1; public Color color2; }
[Meta, Event] public sealed class IslandsGearIslandBiomeLightComponent : IComponent { public WorldLight value; }

[Meta, Event]
public sealed class IslandsGearIslandBiomeModuleColorComponent : IComponent
{
    public Color fogColorDistance;
    public Color fogColorHeight;
    public Color disabledColor;
}

[Meta, Event]
public sealed class IslandsGearIslandBiomeBuildingColorComponent : IComponent
{
    public Color fogColorDistance;
    public Color fogColorHeight;
    public Color disabledColor;
}

/// <summary>
/// Its presence marks a level that has trees: UpdateBiomeMaterialsSystem passes the tree material
/// just to levels that already carry it.
/// </summary>
[Meta, Event]
public sealed class IslandsGearIslandBiomeTreeColorComponent : IComponent
{
    public Color fogColorDistance;
    public Color fogColorHeight;
    public Color disabledColor;
}
