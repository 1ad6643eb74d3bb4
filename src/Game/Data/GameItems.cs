/*
 * Describes items in configuration and finds an item's texts and pictures by its id. A
 * GameItemData holds one id field per kind, and its type decides which of them counts as MetaId.
 * The database searches its configs by that MetaId, and the description and icon lookups go
 * through the same search, giving null when nothing matches.
 */
using Engine;

namespace Game.Runtime.Data;

/// <summary>How configuration names one thing that can be given, bought or shown.</summary>
public sealed class GameItemData
{
    public enum Type { Undefined, Currency, Item, Chest, Special }

    public Type type;
    [MetaId(Table.Currency)] public string currencyId = "";
    [MetaId(Table.ConsumablesBooster)] public string itemId = "";
    [MetaId(Table.Chest)] public string chestId = "";
    [MetaId(Table.Special)] public string specialId = "";

    /// <summary>
    /// Only the field chosen by type is read: with Type.Chest, a currencyId left filled in has no
    /// effect.
    /// </summary>
    public string MetaId => type switch
    {
        Type.Currency => currencyId,
        Type.Item => itemId,
        Type.Chest => chestId,
        Type.Special => specialId,
        _ => "",
    };
}

/// <summary>What an item is called and looks like.</summary>
public class GameItemConfig : ConfigurationAsset
{
    public GameItemData gameItem = new();
    public string title = "";
    public string description = "";
    public Sprite? icon;
    public Sprite? storeIcon;
}

public sealed class GameItemSpecialConfig : GameItemConfig
{
    public Sprite? banner;
}

public sealed class GameItemDataBaseConfig : ConfigurationAsset
{
    public GameItemConfig[] gameItems = [];

    public bool TryGetGameItemConfig(string id, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out GameItemConfig? config)
    {
        // A linear search in array order, so of two configs with the same MetaId the earlier one
        // wins.
        config = Array.Find(gameItems, item => item.gameItem.MetaId == id);
        return config != null;
    }

    public string? GetDescription(string id) => TryGetGameItemConfig(id, out var config) ? config.description : null;

    public Sprite? GetIcon(string id) => TryGetGameItemConfig(id, out var config) ? config.icon : null;
}

public record struct Price
{
    [PaymentId] public string walletId;
    public int value;
}

public record struct TimeData
{
    public int days;
    public int hours;
    public int minutes;
    public int seconds;
}
