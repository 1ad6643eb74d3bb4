namespace Game.Runtime.Features.MetaFeatures.ConsumablesFeature;

static class BoosterStockExtensions
{
    /// <summary>Sets the stock and adds to the difference that this frame has made.</summary>
    public static void SetQuantity(this MetaEntity booster, int quantity, int difference)
    {
        booster.consumableQuantity.value = quantity;
        var before = booster.hasConsumableQuantityChangedEvent ? booster.consumableQuantityChangedEvent.difference : 0;
        booster.ReplaceConsumableQuantityChangedEvent(before + difference);
    }
}
