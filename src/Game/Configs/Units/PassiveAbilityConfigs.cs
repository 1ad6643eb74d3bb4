/*
 * Holds the tuning of passive abilities in two forms. Swords, bows and spears have a fixed set of
 * typed configs, which share their name, icon and required stars through
 * PassiveAbilityPlayerConfig and add their own numbers. Mages have a list of battle modifiers
 * instead, where the place in the list decides the stars. There is no logic here: the initial
 * values are defaults for whatever an asset leaves out.
 */
using Engine;

namespace Game.Runtime.Configs.Units;

/// <summary>Passive abilities, which a squad kind gains with its stars.</summary>
public sealed class PlayerUnitPassiveAbilitiesConfig : ConfigurationAsset
{
    [Required] public PassiveAbilitiesPlayerSwordsConfig Swords = null!;
    [Required] public PassiveAbilitiesPlayerBowsConfig Bows = null!;
    [Required] public PassiveAbilitiesPlayerSpearsConfig Spears = null!;
    [Required] public PassiveAbilitiesPlayerConfig Mages = null!;
}

public sealed class PassiveAbilitiesPlayerSwordsConfig : ConfigurationAsset
{
    [Required] public UpgradeManaCostPassiveAbilityConfig upgradeManaCostPassiveAbility = null!;
    [Required] public HealSpeedPassiveAbilityConfig healSpeedPassiveAbility = null!;
    [Required] public MoveSpeedPassiveAbilityConfig moveSpeedPassiveAbility = null!;
    [Required] public AttackDamagePassiveAbilityConfig attackDamagePassiveAbility = null!;
}

public sealed class PassiveAbilitiesPlayerBowsConfig : ConfigurationAsset
{
    [Required] public AttackRangePassiveAbilityConfig attackRangePassiveAbility = null!;
    [Required] public AttackSpeedPassiveAbilityConfig attackSpeedPassiveAbility = null!;
    [Required] public AttackDamagePassiveAbilityConfig attackDamagePassiveAbility = null!;
    [Required] public AccuracyPassiveAbilityConfig accuracyPassiveAbility = null!;
}

public sealed class PassiveAbilitiesPlayerSpearsConfig : ConfigurationAsset
{
    [Required] public PushPassiveAbilityConfig pushPassiveAbility = null!;
    [Required] public DamageResistPassiveAbilityConfig damageResistPassiveAbility = null!;
    [Required] public AttackDamagePassiveAbilityConfig attackDamagePassiveAbility = null!;
    [Required] public RegenerationPassiveAbilityConfig regenerationPassiveAbility = null!;
}

/// <summary>Abilities that are modifiers of the whole battle. The first needs two stars, each further one a star more.</summary>
public sealed class PassiveAbilitiesPlayerConfig : ConfigurationAsset
{
    /// <summary>
    /// The order is part of the tuning: the entry at index 0 needs two stars and the one at index 2
    /// needs four, so moving an entry changes when it is gained.
    /// </summary>
    public PassiveAbilityModifierConfig[] passiveAbilities = [];
}

public sealed class PassiveAbilityModifierConfig
{
    [Required] public string name = "";
    public string description = "";
    [Required] public Sprite icon = null!;
    [Required] public ModifierAssignment modifier = null!;
}

public abstract class PassiveAbilityPlayerConfig : ConfigurationAsset
{
    [Required] public string name = "";
    public string description = "";
    [Required] public Sprite icon = null!;
    /// <summary>
    /// Stated for each ability, so unlike in the mages' list the order of the fields has no bearing
    /// on it.
    /// </summary>
    [Positive] public int requiredStars = 2;
}

/// <summary>
/// The number is added and may be negative: with the default of -1, a promotion priced at 5 mana
/// costs 4.
/// </summary>
public sealed class UpgradeManaCostPassiveAbilityConfig : PassiveAbilityPlayerConfig
{
    /// <summary>Added to the price of a promotion in battle.</summary>
    public int manaCostModifier = -1;
}

public sealed class HealSpeedPassiveAbilityConfig : PassiveAbilityPlayerConfig
{
    [Positive] public float healSpeedModifier = 1.5f;
}

public sealed class MoveSpeedPassiveAbilityConfig : PassiveAbilityPlayerConfig
{
    [Positive] public float moveSpeedModifier = 1.2f;
}

/// <summary>
/// Swords, bows and spears each have a field of this type, so a change to it reaches all three
/// kinds.
/// </summary>
public sealed class AttackDamagePassiveAbilityConfig : PassiveAbilityPlayerConfig
{
    [Positive] public float attackDamageModifier = 2;
}

/// <summary>
/// A sum and not a factor: with the default of 9, a range of 10 becomes 19.
/// </summary>
public sealed class AttackRangePassiveAbilityConfig : PassiveAbilityPlayerConfig
{
    /// <summary>World units added to the range.</summary>
    [Range(0)] public int attackRangeModifier = 9;
}

public sealed class AttackSpeedPassiveAbilityConfig : PassiveAbilityPlayerConfig
{
    [Positive] public float attackSpeedModifier = 1.2f;
    [Range(0)] public float requiredTimeWithoutDamage = 3;
}

public sealed class AccuracyPassiveAbilityConfig : PassiveAbilityPlayerConfig
{
    /// <summary>The share of hits when an archer shoots at the same target again.</summary>
    [Range(0, 1)] public float accuracyModifier = 1;
}

/// <summary>
/// Has no numbers of its own: the distance and speed of the push are in UnitPlayerSpearsConfig.
/// </summary>
public sealed class PushPassiveAbilityConfig : PassiveAbilityPlayerConfig;

/// <summary>
/// At the default of .5 a melee hit of 10 costs 5, and at 1 it costs nothing.
/// </summary>
public sealed class DamageResistPassiveAbilityConfig : PassiveAbilityPlayerConfig
{
    /// <summary>The share taken off melee damage.</summary>
    [Range(0, 1)] public float damageResistdModifier = .5f;
}

/// <summary>
/// At a speed of 1 a squad regains its full health within a second, at .25 within four.
/// </summary>
public sealed class RegenerationPassiveAbilityConfig : PassiveAbilityPlayerConfig
{
    /// <summary>The share of its health that a squad gets back each second.</summary>
    [Range(0, 1)] public float regenerationSpeed = 1;
    /// <summary>
    /// Zero is allowed and asks for no time without damage.
    /// </summary>
    [Range(0)] public float requiredTimeWithoutDamage = 3;
}
