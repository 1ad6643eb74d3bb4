using Engine;

namespace GameMonetization.Runtime;

public enum Table { InAppPurchase, Placement }

public enum AdsUnitType { Rewarded, Interstitial }

public enum StoreProductType { Consumable, NonConsumable, Subscription }

/// <summary>A row of an id table.</summary>
/// <param name="index">The number of its kind.</param>
public sealed class Item(string type, string name, int index)
{
    public readonly string type = type;
    public readonly string name = $"{type}/{name}";
    public readonly int index = index;

    public Item(AdsUnitType type, string name) : this(type.ToString(), name, (int)type) { }

    public Item(StoreProductType type, string name) : this(type.ToString(), name, (int)type) { }
}

/// <summary>The ids of real-money products and of advertisement placements, in a fixed order.</summary>
public static class LocalDataBase
{
    const string StarterPack = "morvik.brenn.consumable.starter_pack_0";

    static readonly OrderedDictionary<string, Item> PearlPacks = new(Enumerable.Range(1, 6)
        .Select(static tier => KeyValuePair.Create($"morvik.brenn.crystals.tier.{tier}", new Item(StoreProductType.Consumable, $"Tier {tier}"))));

    public static readonly OrderedDictionary<Table, OrderedDictionary<string, Item>> ItemValues = new()
    {
        [Table.InAppPurchase] = new(PearlPacks) { ["morvik.brenn.non-consumable.starter_pack_0"] = new(StoreProductType.NonConsumable, "Starter Pack") },
        [Table.Placement] = new()
        {
            ["daily_reward_ad"] = new(AdsUnitType.Rewarded, "Daily reward"),
            ["win_ad"] = new(AdsUnitType.Rewarded, "Win"),
            ["energy_ad"] = new(AdsUnitType.Rewarded, "Energy"),
            ["perk_choose_ad"] = new(AdsUnitType.Rewarded, "Perk choose"),
            ["perk_swap_ad"] = new(AdsUnitType.Rewarded, "Perk swap"),
            ["consumable_ad"] = new(AdsUnitType.Rewarded, "Consumable"),
            ["end_level_interstitial"] = new(AdsUnitType.Interstitial, "End level"),
        },
    };

    /// <summary>Labels by id. Its products are the catalogue, in which the starter pack is a consumable with an id of its own.</summary>
    public static readonly OrderedDictionary<Table, OrderedDictionary<string, string>> Values = new()
    {
        [Table.InAppPurchase] = new(Labels(PearlPacks)) { [StarterPack] = "Consumable/Starter Pack" },
        [Table.Placement] = new(Labels(ItemValues[Table.Placement])),
    };

    /// <summary>The ids of one kind. False only if there is no such table.</summary>
    public static bool TryGetIds(Table table, int unitType, out List<string> ids)
    {
        var isKnown = ItemValues.TryGetValue(table, out var rows);
        ids = [.. from row in rows ?? [] where row.Value.index == unitType select row.Key];
        return isKnown;
    }

    public static bool GetIdsByTable(Table table, out List<string> ids)
    {
        var isKnown = Values.TryGetValue(table, out var rows);
        ids = rows == null ? [] : [.. rows.Keys];
        return isKnown;
    }

    /// <summary>The number of an id's kind, or -1.</summary>
    public static bool TryGetTypeIndex(string id, out int index)
    {
        index = ItemValues.Values.FirstOrDefault(rows => rows.ContainsKey(id))?[id].index ?? -1;
        return index >= 0;
    }

    public static string GetStarterPack() => StarterPack;

    static IEnumerable<KeyValuePair<string, string>> Labels(OrderedDictionary<string, Item> rows) =>
        rows.Select(static row => KeyValuePair.Create(row.Key, row.Value.name));
}

/// <summary>The field holds an id of the table, or nothing.</summary>
public class MetaIdAttribute(Table table) : RuleAttribute
{
    public override string? Explain(object? value) => value is null or "" || LocalDataBase.Values[table].ContainsKey((string)value)
        ? null
        : $"there is no {(table == Table.Placement ? "placement" : "product")} \"{value}\"";
}

// Short forms for files that also use the MetaId of the game's item tables.

public sealed class PlacementIdAttribute() : MetaIdAttribute(Table.Placement);

public sealed class ProductIdAttribute() : MetaIdAttribute(Table.InAppPurchase);
