using Engine;

namespace Game.Runtime.Configs.Units;

/// <summary>All units, and what holds for every one of them. Times are seconds of Game time, distances world units: a tile is 6 wide.</summary>
public sealed class UnitsBundleConfig : ConfigurationAsset, IValidated
{
    /// <summary>How high a shot at a building rises.</summary>
    [Positive] public float SiegeProjectileMaxHeight = 8;

    /// <summary>The distance between the slots of a formation. Two of them must fit on half a tile.</summary>
    [Range(.5, 2.9)] public float RangeBetweenPositions = 1;

    /// <summary>The limit of combat links of a squad. An enemy beside the squad is counted again sixty times a second until it is reached.</summary>
    [Positive] public int MaxUnitsInCombatLinkedBySquad = 9;

    /// <summary>The pause after which a squad sends one more of its own into a fight.</summary>
    [Range(0)] public float DelayBetweenDuelsBySquad = .5f;

    /// <summary>Has no effect: no speed rule reads it.</summary>
    [Positive] public float MoveSpeedMultiplierInDuel = 5;

    /// <summary>Speed factor of an enemy beside the building that it besieges.</summary>
    [Range(0, 1)] public float EnemySiegeMoveSpeedModificator = .3f;

    /// <summary>Seconds between two regulars joining a squad.</summary>
    [Positive] public float SpawnCooldown = .2f;

    [Positive] public float DamageHighlightTime = .2f;

    // Squared speeds below which a figure plays idle, and keeps its facing.
    [Range(0)] public float SkeletonMoveAnimationThreshold = .1f;
    [Range(0)] public float SkeletonFlipXAnimationThreshold = .1f;

    /// <summary>The height of an arrow's arc at the longest range.</summary>
    [Positive] public float ProjectileMaxHeight = 3;

    /// <summary>A promotion in battle restores the squad's health; otherwise it keeps its percentage.</summary>
    public bool healWhenUpgrade = true;

    [Required] public UnitPlayerSwordsConfig UnitPlayerSwordsConfig = null!;
    [Required] public UnitPlayerBowsConfig UnitPlayerBowsConfig = null!;
    [Required] public UnitPlayerSpearsConfig UnitPlayerSpearsConfig = null!;
    [Required] public UnitPlayerMagesConfig UnitPlayerMagesConfig = null!;

    [Required] public UnitEnemySwordsConfig UnitEnemySwordsConfig = null!;
    [Required] public UnitEnemyBowsConfig UnitEnemyBowsConfig = null!;
    [Required] public UnitEnemyGolemsConfig UnitEnemyGolemsConfig = null!;
    [Required] public UnitEnemyIncorporealConfig UnitEnemyIncorporealConfig = null!;
    [Required] public UnitEnemyCatapultConfig UnitEnemyCatapultConfig = null!;
    [Required] public UnitEnemySlimeConfig UnitEnemySlimeConfig = null!;
    [Required] public UnitEnemyWolfConfig UnitEnemyWolfConfig = null!;
    [Required] public UnitEnemyAntiInfantryCatapultConfig UnitEnemyAntiInfantryCatapultConfig = null!;
    [Required] public UnitEnemyNecromancerConfig UnitEnemyNecromancerConfig = null!;
    [Required] public UnitEnemyShieldsConfig UnitEnemyShieldsConfig = null!;
    [Required] public UnitEnemyShamanConfig UnitEnemyShamanConfig = null!;

    [Required] public UnitMetaUpgradeConfig UnitMetaUpgradeConfig = null!;
    [Required] public PlayerUnitPassiveAbilitiesConfig PlayerUnitPassiveAbilitiesConfig = null!;
    [Required] public ManaDropConfig ManaDropConfig = null!;

    /// <summary>In the order of <c>Table.PlayerUnits</c>.</summary>
    public UnitPlayerConfig[] Squads => [UnitPlayerSwordsConfig, UnitPlayerBowsConfig, UnitPlayerSpearsConfig, UnitPlayerMagesConfig];

    /// <summary>In the order of <c>Table.EnemyUnits</c>.</summary>
    public UnitEnemyConfig[] Enemies =>
    [
        UnitEnemySwordsConfig, UnitEnemyBowsConfig, UnitEnemyShieldsConfig, UnitEnemySlimeConfig, UnitEnemyWolfConfig, UnitEnemyIncorporealConfig,
        UnitEnemyNecromancerConfig, UnitEnemyShamanConfig, UnitEnemyGolemsConfig, UnitEnemyAntiInfantryCatapultConfig, UnitEnemyCatapultConfig,
    ];

    public void Validate(AssetReport report) => UnitRules.Check(this);
}
