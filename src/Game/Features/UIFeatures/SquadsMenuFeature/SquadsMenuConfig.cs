using Engine;
using Game.Runtime.Configs.Units;

namespace Game.Runtime.Features.UIFeatures.SquadsMenuFeature;

/// <summary>The slots of the squad bar, from left to right. A slot without an entry never gets a squad.</summary>
public sealed class SquadsMenuConfig : ConfigurationAsset
{
    public SquadOptionConfig[] _squadHireSlots = [];

    public void ApplyEntity(UiEntity item) => _squadHireSlots.ElementAtOrDefault(item.index.value)?.ApplyEntity(item);

    /// <summary>A summon button shows its kind's cost and charges the slot's price, so the two must never differ.</summary>
    public void CheckPrices(UnitsBundleConfig units)
    {
        int[] costs = [units.UnitPlayerSwordsConfig.cost, units.UnitPlayerBowsConfig.cost, units.UnitPlayerSpearsConfig.cost, units.UnitPlayerMagesConfig.cost];
        foreach (var slot in _squadHireSlots)
            if (costs.Any(cost => cost != slot.price))
                slot.Place?.Error($"a summon would charge {slot.price}, but the kinds show a cost of {string.Join(", ", costs)}", nameof(slot.price));
    }
}

/// <summary>Colour and banner belong to the slot: whichever squad is bound to it wears them.</summary>
public sealed class SquadOptionConfig : ConfigurationAsset
{
    public Color bannerColor;
    [Required] public Sprite bannerSprite = null!;
    [Required] public Sprite bannerFrameSprite = null!;
    [Required] public Texture bannerTexture = null!;

    /// <summary>Mana for summoning a squad into this slot.</summary>
    [Range(1)] public int price = 1;

    public void ApplyEntity(UiEntity item)
    {
        item.ReplaceSquadsMenuColor(bannerColor);
        item.ReplaceSquadsMenuSprite(bannerSprite);
        item.ReplaceSquadsMenuFrameSprite(bannerFrameSprite);
        item.ReplaceSquadsMenuTexture(bannerTexture);
        item.ReplaceSquadsMenuItemPrice(price);
    }
}
