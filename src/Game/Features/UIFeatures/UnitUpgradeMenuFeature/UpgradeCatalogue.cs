using Game.Runtime.Data;
using Game.Runtime.Features.MetaFeatures.IslandFeature;
using Game.Runtime.Features.MetaFeatures.UnitDataFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static MetaMatcher;

namespace Game.Runtime.Features.UIFeatures.UnitUpgradeMenuFeature;

/// <summary>Answers what the barracks ask about a squad kind's record, its levels and what it takes to buy them.</summary>
sealed class UpgradeCatalogue(MetaContext meta)
{
    /// <summary>The places of health and damage among a level's modifiers, and among the screen's modifier rows.</summary>
    public const int Health = 0, Damage = 1;

    static readonly HashSet<string> PercentageModifiers =
    [
        .. from kind in (string[])["Swords", "Bows", "Spears", "Mages"]
           from value in (string[])["Health", "Damage"]
           select $"id_modifier_Player{kind}{value}Increase",
    ];

    readonly IGroup<MetaEntity> units = meta.AllOf(Unit, MetaId, MetaMatcher.Index, UnitSquadUpgradeIcon);
    readonly IGroup<MetaEntity> levels = meta.AllOf(UnitMetaUpgrade, Id, UnitMetaId);
    readonly IGroup<MetaEntity> modifiers = meta.AllOf(UnitMetaUpgradeModifier, Id, UnitMetaId, UnitMetaUpgradeId, UnitMetaUpgradeModifierValue);
    readonly IGroup<MetaEntity> passives = meta.AllOf(UnitPassiveAbility, UnitMetaId, UnitStars);
    readonly IGroup<MetaEntity> tiers = meta.AllOf(UnitUpgrade, UnitMetaId, UnitTier, UnitHireCost);
    readonly IGroup<MetaEntity> contents = meta.AllOf(UserContentItemUnitUpgradeMenu, UnitMetaId);
    readonly IGroup<MetaEntity> wallets = meta.Wallets;

    public MetaEntity? CoinWallet => wallets.Find(LocalDataBase.GetSoftCurrencyId());

    public MetaEntity? UnitAt(int slot)
    {
        foreach (var unit in units)
            if (unit.index.value == slot) return unit;
        return null;
    }

    /// <summary>The level bought last; null before the first.</summary>
    public MetaEntity? CurrentLevel(MetaEntity unit) => Of(levels, unit).FirstOrDefault(level => level.isUnitMetaUpgradeCurrentState);

    /// <summary>The level on offer; null after the last.</summary>
    public MetaEntity? FollowingLevel(MetaEntity unit) => Of(levels, unit).FirstOrDefault(level => level.isUnitMetaUpgradeFollowingState);

    public int CountLevels(MetaEntity unit) => Of(levels, unit).Count();

    /// <summary>The stars that a kind has with all of its levels.</summary>
    public int MostStars(MetaEntity unit) => 1 + Of(levels, unit).Count(level => level.isUnitMetaUpgradeThresholdLevel);

    public MetaEntity? PassiveAt(MetaEntity unit, int stars) => Of(passives, unit).FirstOrDefault(passive => passive.unitStars.value == stars);

    /// <summary>The mana that promotions cost in battle. A passive that makes them cheaper has lowered the tiers' records already.</summary>
    public int[] TierPrices(MetaEntity unit) => [.. Of(tiers, unit).OrderBy(tier => tier.unitTier.value).Select(tier => tier.unitHireCost.value)];

    public bool IsUnlocked(MetaEntity unit) => Of(contents, unit).All(content => content.isUserContentUnlockedState);

    /// <summary>Counted from 1.</summary>
    public int UnlockIsland(MetaEntity unit) =>
        Of(contents, unit).FirstOrDefault() is { } content ? MetaIslandFeatureExtensions.GetIslandId(content.islandStageMetaId.value) + 1 : 1;

    public void SetStates(UiEntity squad, MetaEntity unit)
    {
        squad.SetEnabled(IsUnlocked(unit));
        squad.SetLocked(!IsUnlocked(unit) || FollowingLevel(unit) == null);
    }

    /// <summary>A follower's health or damage at a level. Each level's modifiers stand alone; they are not summed over the levels.</summary>
    public float ValueAt(MetaEntity unit, MetaEntity? level, int place)
    {
        var value = place == Health ? unit.unitRegularHealth.value : unit.GetDamage();
        foreach (var modifier in Of(modifiers, unit))
        {
            if (modifier.unitMetaUpgradeId.value != level?.id.value || modifier.id.value != place) continue;
            var change = modifier.unitMetaUpgradeModifierValue.value;
            value += PercentageModifiers.Contains(modifier.unitMetaUpgradeModifierId.value) ? value * change / 100 : change;
        }
        return value;
    }

    /// <summary>A positive half goes up, also one that falls a hair short; a negative half goes to the even number.</summary>
    public static int Round(float value) => (int)MathF.Round(Engine.Maths.Approximately(value % 1, .5f) ? value + .5f : value);

    static IEnumerable<MetaEntity> Of(IGroup<MetaEntity> records, MetaEntity unit) =>
        records.GetEntities().Where(record => record.unitMetaId.value == unit.metaId.value);
}
