/*
 * Holds one entry for each part of the game that opens during the campaign, with its stage and the
 * texts and icon that present it. All lists the entries in one fixed order, and Validate compares
 * their ids with the keys of the UserContent table, position by position. Each entry also has a
 * Validate of its own, which looks only at its presentation.
 */
using Engine;
using Game.Runtime.Data;

namespace Game.Runtime.Configs;

/// <summary>What opens to the player as the campaign goes on: each thing with the first victory on its stage.</summary>
public sealed class UserContentConfig : ConfigurationAsset, IValidated
{
    /// <summary>
    /// A new entry needs a field here, a place in All and a table row at the same position.
    /// </summary>
    [Required] public UserContent squadsMenuUpgrade = null!;
    [Required] public UserContent squadsMenuHeal = null!;
    [Required] public UserContent squadsMenuAbility = null!;
    [Required] public UserContent squadsMenuSummon1 = null!;
    [Required] public UserContent squadsMenuSummon2 = null!;
    [Required] public UserContent squadsMenuSummon3 = null!;
    [Required] public UserContent squadsMenuSummon4 = null!;
    [Required] public UserContent unitUpgradeMenuSwords = null!;
    [Required] public UserContent unitUpgradeMenuBows = null!;
    [Required] public UserContent unitUpgradeMenuSpears = null!;
    [Required] public UserContent unitUpgradeMenuMages = null!;
    [Required] public UserContent unitSwords = null!;
    [Required] public UserContent unitBows = null!;
    [Required] public UserContent unitSpears = null!;
    [Required] public UserContent unitMages = null!;
    [Required] public UserContent buildingMonasteryLevel1 = null!;
    [Required] public UserContent buildingMonasteryLevel2 = null!;
    [Required] public UserContent buildingMonasteryLevel3 = null!;
    [Required] public UserContent mana = null!;
    [Required] public UserContent navigationMenuOption1 = null!;
    [Required] public UserContent navigationMenuOption2 = null!;
    [Required] public UserContent navigationMenuOption3 = null!;
    [Required] public UserContent navigationMenuOption4 = null!;
    [Required] public UserContent navigationMenuOption5 = null!;
    [Required] public UserContent consumables = null!;

    /// <summary>
    /// Must keep the order of the table's rows, because Validate pairs the two by position. Each
    /// read builds the sequence anew from the fields.
    /// </summary>
    public IEnumerable<UserContent> All =>
    [
        squadsMenuUpgrade, squadsMenuHeal, squadsMenuAbility, squadsMenuSummon1, squadsMenuSummon2, squadsMenuSummon3, squadsMenuSummon4,
        unitUpgradeMenuSwords, unitUpgradeMenuBows, unitUpgradeMenuSpears, unitUpgradeMenuMages, unitSwords, unitBows, unitSpears, unitMages,
        buildingMonasteryLevel1, buildingMonasteryLevel2, buildingMonasteryLevel3, mana,
        navigationMenuOption1, navigationMenuOption2, navigationMenuOption3, navigationMenuOption4, navigationMenuOption5, consumables,
    ];

    /// <summary>
    /// Errors go to the entry's own Place instead of the report, so that they point at the id that
    /// has to change.
    /// </summary>
    public void Validate(AssetReport report)
    {
        // One entry out of order shifts those behind it, so a row of errors often has a single
        // cause: look at the first.
        foreach (var (item, id) in All.Zip(LocalDataBase.DataTable[Table.UserContent].Keys))
            if (item.id != id) item.Place?.Error($"expected \"{id}\" here, found \"{item.id}\"", nameof(item.id));
    }
}

/// <summary>
/// One thing that can open, the stage that opens it and the way it is announced.
/// </summary>
public sealed class UserContent : ConfigurationAsset, IValidated
{
    [Required, MetaId(Table.UserContent)] public string id = "";

    // The stage, counted from 0.
    [Range(0)] public int province;
    [Range(0)] public int island;
    [Range(0)] public int level;

    // How it is presented when it opens.
    public string header = "";
    public string description = "";
    /// <summary>
    /// May be null only for what is unlocked from the start or disabled.
    /// </summary>
    public Sprite? icon;

    /// <summary>Open from the start.</summary>
    public bool unlocked;

    /// <summary>It does not exist in the game.</summary>
    public bool disabled;

    /// <summary>
    /// Either flag is enough by itself, since nothing is then announced. Without them all three
    /// parts must be there: a header and a description without an icon are reported.
    /// </summary>
    public void Validate(AssetReport report) => report.Expect(
        unlocked || disabled || header.Length > 0 && description.Length > 0 && icon != null,
        "what opens during play needs a header, a description and an icon");

    /// <summary>
    /// Province 0, island 1 and level 2 print as 0.1.2, followed by unlocked and disabled.
    /// </summary>
    public override string ToString() => $"UserContent [{id} | {province}.{island}.{level} | {unlocked} | {disabled}]";
}
