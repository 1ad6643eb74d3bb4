using Engine;
using Game.Runtime.Data;
using Game.Runtime.Features.GameFeatures.UnitSpawnFeature;

namespace Game.Runtime.Configs.Units;

/// <summary>A squad kind: a hero and its regulars.</summary>
public abstract class UnitPlayerConfig : UnitConfig, IValidated
{
    const int IconSize = 256, IconBottom = 200;

    [Required, MetaId(Table.PlayerUnits)] public string metaId = "";
    [Required] public string name = "";
    public string description = "";

    /// <summary>The number of regulars. There are eight slots around the hero.</summary>
    [Range(1, 8)] public int squadSize = 6;
    [Positive] public int oneUnitHealth;

    /// <summary>How many regulars the hero counts for in the squad's pooled health.</summary>
    [Positive] public int heroHealthMultiplier = 2;

    [Required] public UnitMovement movement = null!;

    /// <summary>Speed factor of regulars that have fallen behind their hero.</summary>
    [Range(1)] public float catchUpSpeedModifier = 1.4f;

    [Positive] public float detectionRangeInTiles = 1.5f;

    /// <summary>Mana for summoning the squad.</summary>
    [Range(0)] public int cost;

    /// <summary>The price of buying a lost squad back.</summary>
    [Range(0)] public int respawnCost;
    [Required, PaymentId] public string respawnCurrency = "";

    // In mana.
    [Range(0)] public int healCost;
    [Range(0)] public int abilityCost;

    /// <summary>A squad with 0 would never fight back; more than 1 changes nothing.</summary>
    [Positive] public int maxDuelsCount = 1;

    [Required] public Template<UnitView> unitPrefab = null!;
    [Required] public Template<UnitView> leaderPrefab = null!;
    [Required] public Sprite typeIcon = null!;
    [Required] public Sprite upgradeIcon = null!;

    /// <summary>Left out, it is cut from the squad's texture.</summary>
    public Sprite? squadIcon;
    [Required] public Texture squadTexture = null!;

    [Range(0)] public float AbilityDuration;
    [Range(0)] public float AbilityRechargeDuration;
    [Range(0)] public float AbilityRechargeTimeReduceAfterAttack;
    [Required] public Sprite AbilityIcon = null!;

    [Required] public UnitTierData level2 = null!;
    [Required] public UnitTierData level3 = null!;

    public override IEnumerable<Template<UnitView>> Bodies =>
        [unitPrefab, leaderPrefab, level2.unitPrefab, level2.leaderPrefab, level3.unitPrefab, level3.leaderPrefab];

    public Sprite GetSquadIcon() =>
        squadIcon ??= new(squadTexture.Name, squadTexture, new(0, squadTexture.Height - IconBottom - IconSize, IconSize, IconSize));

    public virtual void Validate(AssetReport report)
    {
        report.Expect(squadIcon != null || squadTexture.Width >= IconSize && squadTexture.Height >= IconSize + IconBottom,
            "a squad without an icon needs a texture that has one", nameof(squadTexture));
        report.Expect(level3.cost >= level2.cost, $"the third level would be cheaper than the second, at {level2.cost}", nameof(level3));
    }
}

/// <summary>What a promotion in battle changes. Numbers are factors on the first tier's; pictures replace its pictures.</summary>
public sealed class UnitTierData : ConfigurationAsset
{
    [Positive] public float oneUnitHealth = 1;
    [Positive] public float movementSpeed = 1;
    [Positive] public float damage = 1;

    // Below 1 is faster.
    [Positive] public float attackDuration = 1;
    [Positive] public float attackReloadTime = 1;

    /// <summary>Mana for reaching this level from the one before.</summary>
    [Positive] public int cost;

    [Required] public Template<UnitView> unitPrefab = null!;
    [Required] public Template<UnitView> leaderPrefab = null!;
    [Required] public Sprite typeIcon = null!;
    [Required] public Sprite squadIcon = null!;
    [Required] public Texture squadTexture = null!;
}

public sealed class UnitPlayerSwordsConfig : UnitPlayerConfig
{
    /// <summary>Has no effect.</summary>
    public float joiningFightTimer;

    public override UnitTypes Type => UnitTypes.Swordsman;

    [Required] public UnitMeleeAttack melee = null!;
}

public sealed class UnitPlayerBowsConfig : UnitPlayerConfig
{
    public override UnitTypes Type => UnitTypes.Archer;

    [Required] public UnitArrowAttack range = null!;

    /// <summary>With 2 the squad shoots twice as fast while the hero's ability lasts.</summary>
    [Positive] public float AbilityAttackSpeedModifier = 1;
}

public sealed class UnitPlayerSpearsConfig : UnitPlayerConfig
{
    public override UnitTypes Type => UnitTypes.Pikeman;

    [Required] public UnitMeleeAttack melee = null!;

    /// <summary>Enemies nearer than this cannot be struck. Must be less than the spears' reach.</summary>
    [Range(0)] public float innerAttackRadius;

    // The push of a hit, once the passive ability is owned.
    [Positive] public float pushDistance = 3;
    [Positive] public float pushSpeed = 6;

    /// <summary>The share of damage that the hero's ability keeps off.</summary>
    [Range(0, 1)] public float AbilityDamageResist;
}

public sealed class UnitPlayerMagesConfig : UnitPlayerConfig
{
    public override UnitTypes Type => UnitTypes.Mage;

    /// <summary>The melee attack against enemies that come too near.</summary>
    [Required] public UnitAttack melee = null!;

    [Required] public UnitChargedShot sphere = null!;

    public DamageType damageType = DamageType.Magical;
    [Positive] public float rangeAttackRadius;
    [Positive] public float rangeDamage;

    /// <summary>Only displayed; the sphere's own delay sets the real pause.</summary>
    [Positive] public float rangeAttackReloadTime = 1;
    [Range(0, 1)] public float accuracy = 1;
    [Range(0)] public float accuracyRadius;
    [Range(1)] public int maxHeightAttackRangeInTiles = 3;

    /// <summary>For how long the hero's ability stuns.</summary>
    [Range(0)] public float StunDuration;
}
