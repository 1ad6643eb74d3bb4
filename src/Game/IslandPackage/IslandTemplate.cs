using Engine;

namespace Game.Runtime.IslandPackage;

/// <summary>The battle island of a stage that has no authored one. It is put together from its map when it is placed.</summary>
public sealed class IslandTemplate(IslandMapData map, IslandBiomeConfig biome) : Template(map.name)
{
    /// <summary>Builds the island's scene object. Content installs it; the default is a bare object.</summary>
    public static Func<IslandMapData, IslandBiomeConfig, SceneObject> Builder { get; set; } = static (map, _) => new(map.name);

    /// <summary>Whether the island's meshes are built; starts building them if nothing has.</summary>
    public static Func<IslandMapData, IslandBiomeConfig, bool> IsGrown { get; set; } = static (_, _) => true;

    public override bool IsReady => IsGrown(map, biome);

    protected override SceneObject Build() => Builder(map, biome);
}
