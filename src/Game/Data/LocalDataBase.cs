/*
 * Holds the fixed catalogue of text ids, grouped by Table, and checks configuration fields against
 * it. GetIdsByTable hands out the ids of one table, while three getters name single ids that code
 * needs directly. Two field rules build on this: PaymentIdAttribute admits just the soft and hard
 * currency, and MetaIdAttribute admits any id of its table. Both answer null for an acceptable
 * value and a message for a wrong one.
 */
using Engine;

namespace Game.Runtime.Data;

/// <summary>
/// A new member needs its own entry in DataTable: MetaIdAttribute indexes the dictionary directly
/// and would throw KeyNotFoundException without one, whereas GetIdsByTable would just return false.
/// </summary>
public enum Table { PlayerUnits, EnemyUnits, UserContent, ConsumablesBooster, ConsumablesCrystals, Currency, Chest, Special }

/// <summary>The ids of everything that can be owned, bought, unlocked or fought, in the order in which lists show them.</summary>
public static class LocalDataBase
{
    /// <summary>
    /// The key is the id and the value a readable name; lookups go by the key, with case counting.
    /// Ids also end up in saved data: the coin balance lies under "Wallet.id_currency-coins", so
    /// changing that id would leave existing balances behind under the old key. Moving an entry
    /// changes the order that GetIdsByTable returns.
    /// </summary>
    public static readonly IReadOnlyDictionary<Table, OrderedDictionary<string, string>> DataTable =
        new Dictionary<Table, OrderedDictionary<string, string>>
        {
            [Table.PlayerUnits] = new()
            {
                ["id_unit_player_swords"] = "Swords",
                ["id_unit_player_bows"] = "Bows",
                ["id_unit_player_spears"] = "Spears",
                ["id_unit_player_mages"] = "Mages",
            },
            [Table.EnemyUnits] = new()
            {
                ["id_unit_enemy_sword"] = "Sword Enemy",
                ["id_unit_enemy_bow"] = "Bow Enemy",
                ["id_unit_enemy_shield"] = "Shield Enemy",
                ["id_unit_enemy_slime"] = "Slime Enemy",
                ["id_unit_enemy_wolf"] = "Wolf Elite",
                ["id_unit_enemy_incorporeal"] = "Incorporeal Elite",
                ["id_unit_enemy_necromancer"] = "Necromancer Elite",
                ["id_unit_enemy_shaman"] = "Shaman Elite",
                ["id_unit_enemy_golem"] = "Golem Miniboss",
                ["id_unit_enemy_rootshot"] = "Rootshot Miniboss",
                ["id_unit_enemy_catapult"] = "Catapult Miniboss",
            },
            [Table.UserContent] = new()
            {
                ["id_user-content_squads-menu_upgrade"] = "SquadsMenuUpgrade",
                ["id_user-content_squads-menu_heal"] = "SquadsMenuHeal",
                ["id_user-content_squads-menu_ability"] = "SquadsMenuAbility",
                ["id_user-content_squads-menu_summon-1"] = "SquadsMenuSummon1",
                ["id_user-content_squads-menu_summon-2"] = "SquadsMenuSummon2",
                ["id_user-content_squads-menu_summon-3"] = "SquadsMenuSummon3",
                ["id_user-content_squads-menu_summon-4"] = "SquadsMenuSummon4",
                ["id_user-content_unit-upgrade-menu_swords"] = "UnitUpgradeMenuSwords",
                ["id_user-content_unit-upgrade-menu_bows"] = "UnitUpgradeMenuBows",
                ["id_user-content_unit-upgrade-menu_spears"] = "UnitUpgradeMenuSpears",
                ["id_user-content_unit-upgrade-menu_mages"] = "UnitUpgradeMenuMages",
                ["id_user-content_unit_swords"] = "UnitSwords",
                ["id_user-content_unit_bows"] = "UnitBows",
                ["id_user-content_unit_spears"] = "UnitSpears",
                ["id_user-content_unit_mages"] = "UnitMages",
                ["id_user-content_building_monastery_level-1"] = "BuildingMonastery1",
                ["id_user-content_building_monastery_level-2"] = "BuildingMonastery2",
                ["id_user-content_building_monastery_level-3"] = "BuildingMonastery3",
                ["id_user-content_mana"] = "Mana",
                ["id_user-content_navigation-menu_option-1"] = "NavigationMenuOption1",
                ["id_user-content_navigation-menu_option-2"] = "NavigationMenuOption2",
                ["id_user-content_navigation-menu_option-3"] = "NavigationMenuOption3",
                ["id_user-content_navigation-menu_option-4"] = "NavigationMenuOption4",
                ["id_user-content_navigation-menu_option-5"] = "NavigationMenuOption5",
                ["id_user-content_consumables"] = "Consumables",
            },
            [Table.ConsumablesBooster] = new()
            {
                ["id_consumables-booster_item0"] = "Healing potion",
                ["id_consumables-booster_item1"] = "Freeze Staff",
                ["id_consumables-booster_item2"] = "Mana Lantern",
                ["id_consumables-booster_item3"] = "Lightning Scroll",
            },
            [Table.ConsumablesCrystals] = new()
            {
                ["id_consumables-crystals_ads"] = "50 crystals",
                ["id_consumables-crystals_tier0"] = "100 crystals",
                ["id_consumables-crystals_tier1"] = "250 crystals",
                ["id_consumables-crystals_tier2"] = "500 crystals",
                ["id_consumables-crystals_tier3"] = "1000 crystals",
                ["id_consumables-crystals_tier4"] = "2000 crystals",
            },
            [Table.Currency] = new()
            {
                ["id_currency-coins"] = "Coins",
                ["id_currency-pearls"] = "Pearls",
                ["id_currency-energy"] = "Energy",
                ["id_currency-mana"] = "Mana",
            },
            [Table.Chest] = new()
            {
                ["id_chest-0"] = "Bamboo chest",
                ["id_chest-1"] = "Wooden chest",
                ["id_chest-2"] = "Metallic chest",
            },
            [Table.Special] = new()
            {
                ["id_special_starter-pack-0"] = "Starter Pack",
            },
        };

    /// <summary>
    /// Migration adds the old coin balance to the wallet of this id, and PaymentIdAttribute
    /// compares prices with it. It has to stay a key of Table.Currency too, or a currencyId field
    /// that holds it would be refused.
    /// </summary>
    public static string GetSoftCurrencyId() => "id_currency-coins";

    public static string GetHardCurrencyId() => "id_currency-pearls";

    public static string GetSpecial1Id() => "id_special_starter-pack-0";

    /// <summary>
    /// The ids are copied into a new array on each call, so a caller may sort or change it without
    /// touching the catalogue. For a value without an entry, ids is empty rather than null.
    /// </summary>
    public static bool GetIdsByTable(Table table, out string[] ids)
    {
        var found = DataTable.TryGetValue(table, out var entries);
        ids = found ? [.. entries!.Keys] : [];
        return found;
    }
}

/// <summary>A text field that says in what a price is paid, or nothing.</summary>
public sealed class PaymentIdAttribute : RuleAttribute
{
    /// <summary>
    /// Being listed in Table.Currency is not enough: "id_currency-mana" is a key there, yet it is
    /// refused here with a message, since it is neither the soft nor the hard currency.
    /// </summary>
    public override string? Explain(object? value)
    {
        // Null and empty text are accepted before the cast is reached. The cast throws on anything
        // but a string, so the attribute belongs on text fields only.
        var isKnown = value is null or "" || (string)value == LocalDataBase.GetSoftCurrencyId() || (string)value == LocalDataBase.GetHardCurrencyId();
        return isKnown ? null : $"nothing can be paid in \"{value}\"";
    }
}

/// <summary>A text field that takes an id of one table, or nothing.</summary>
public sealed class MetaIdAttribute(Table table) : RuleAttribute
{
    public Table Table { get; } = table;

    /// <summary>
    /// Null, empty text and values that are not strings pass without a lookup. Otherwise the id
    /// must be a key of this very table: "id_chest-0" passes for Table.Chest, but for
    /// Table.Currency it yields the message.
    /// </summary>
    public override string? Explain(object? value) =>
        value is not string { Length: > 0 } id || LocalDataBase.DataTable[Table].ContainsKey(id) ? null : $"there is no id \"{id}\" in the table {Table}";
}
