/*
 * Holds the authored settings of burning tiles and copies them into a new meta entity. Without a
 * visual effect the component is left out, so readers must check that it is there.
 */
using Engine;

namespace Game.Runtime.Features.MetaFeatures.BurningTileFeature;

public sealed class BurningTileConfig : ConfigurationAsset
{
    [Positive] public float duration = 10;
    [Positive] public float reapplyInterval = 1;
    public Template? burningCellVisualEffect;

    public MetaEntity CreateEntity(MetaContext context)
    {
        var tile = context.CreateEntity();
        tile.isBurningTile = true;
        tile.AddBurningTileDuration(duration);
        tile.AddBurningTileInterval(reapplyInterval);
        if (burningCellVisualEffect != null) tile.AddBurningTileVisualEffect(burningCellVisualEffect);
        return tile;
    }
}
