using Engine;
using Game.Runtime.Data;

namespace Game.Runtime.Features.MetaFeatures.ConsumablesFeature;

public sealed class ConsumablesBundleConfig : ConfigurationAsset
{
    /// <summary>The place in this list is the booster's place wherever boosters are shown.</summary>
    public ConsumablesBoosterConfig[] boosters = [];
}

public abstract class ConsumablesConfig : ConfigurationAsset
{
    [Required] public string Title = "";
    [Required] public string MetaDescription = "";
    [Required] public Sprite? Icon;
    [Required] public Sprite? SelectedIcon;
    [Required] public Sprite? CooldownIcon;

    public MetaEntity CreateEntity(MetaContext context)
    {
        var entity = context.CreateEntity();
        entity.isConsumable = true;
        entity.AddConsumableTitle(Title);
        entity.AddConsumableIcon(Icon);
        entity.AddConsumableSelectedIcon(SelectedIcon);
        entity.AddConsumableCooldownIcon(CooldownIcon);
        entity.AddConsumableMetaDescription(MetaDescription);
        return ApplyEntity(entity);
    }

    /// <summary>Adds the components of this booster kind.</summary>
    protected abstract MetaEntity ApplyEntity(MetaEntity entity);
}

public abstract class ConsumablesBoosterConfig : ConsumablesConfig
{
    [Required, MetaId(Table.ConsumablesBooster)] public string metaId = "";

    /// <summary>The advertisement that pays one of these.</summary>
    public string placementId = "";
    public string gameDescription = "";
    [Required, PaymentId] public string currency = "";
    [Range(0)] public int price;

    /// <summary>What a new player owns.</summary>
    [Range(0)] public int initialQuantity;

    /// <summary>Seconds of the battle between two uses.</summary>
    [Range(0)] public float cooldown;

    protected override MetaEntity ApplyEntity(MetaEntity entity)
    {
        entity.isConsumableBooster = true;
        entity.AddMetaId(metaId);
        entity.AddConsumableAdsPlacementId(placementId);
        entity.AddConsumableCost(price);
        entity.AddWalletId(currency);
        entity.AddConsumableQuantity(StorageData.FirstLaunch ? initialQuantity : 0);
        entity.AddConsumableCooldown(cooldown);
        return entity;
    }
}

/// <summary>Hurts and freezes the enemies around a tile.</summary>
public sealed class ConsumablesBoosterTheStaffOfFrostConfig : ConsumablesBoosterConfig
{
    [Positive] public float duration;
    public float instantDamage;
    [Positive] public float radius;

    protected override MetaEntity ApplyEntity(MetaEntity entity)
    {
        entity.isConsumableBoosterTheStaffOfFrost = true;
        entity.isConsumableBoosterTargetTile = true;
        entity.AddConsumableBoosterDuration(duration);
        entity.AddConsumableBoosterInstantDamage(instantDamage);
        entity.AddConsumableBoosterRadius(radius);
        return base.ApplyEntity(entity);
    }
}

/// <summary>Strikes the enemies around a tile with lightning.</summary>
public sealed class ConsumablesBoosterThunderlordConfig : ConsumablesBoosterConfig
{
    [Positive] public float radius;
    [Positive] public float instantDamage;

    protected override MetaEntity ApplyEntity(MetaEntity entity)
    {
        entity.isConsumableBoosterThunderlord = true;
        entity.isConsumableBoosterTargetTile = true;
        entity.AddConsumableBoosterRadius(radius);
        entity.AddConsumableBoosterInstantDamage(instantDamage);
        return base.ApplyEntity(entity);
    }
}

/// <summary>Brings mana to the monastery.</summary>
public sealed class ConsumablesBoosterManaAmuletConfig : ConsumablesBoosterConfig
{
    [Positive] public float manaAmount = 5;

    protected override MetaEntity ApplyEntity(MetaEntity entity)
    {
        entity.isConsumableBoosterManaAmulet = true;
        entity.isConsumableBoosterTargetMonastery = true;
        entity.AddConsumableBoosterManaAmount(manaAmount);
        return base.ApplyEntity(entity);
    }
}

/// <summary>Has no target and no effect in battle, so it should not be on sale.</summary>
public sealed class ConsumablesBoosterHealingPotionConfig : ConsumablesBoosterConfig
{
    public float percent;

    protected override MetaEntity ApplyEntity(MetaEntity entity)
    {
        entity.isConsumableBoosterHealingPotion = true;
        return base.ApplyEntity(entity);
    }
}

/// <summary>A pack of pearls as an item. None is authored: the store's catalogue describes its own packs.</summary>
public sealed class ConsumablesCrystalConfig : ConfigurationAsset
{
    [Required, MetaId(Table.ConsumablesCrystals)] public string metaId = "";
    [MetaId(Table.Currency)] public string currency = "";
}
