using Engine;

namespace Game.Runtime.Configs.Units;

/// <summary>All units, and what holds for every one of them. Times are seconds of Game time, distances world units: a tile is 6 wide.</summary>
public sealed class UnitsBundleConfig : ConfigurationAsset, IValidated
{
    /// <summary>How high a shot at a building rises.</summary>
    [Positive] public float SiegeProjectileMaxHeight = 8;

    /// <summary>How far apart the places of a squad lie around its hero. Two steps have to fit on half a tile.</summary>
    [Range(.5, 2.9)] public float RangeBetweenPositions = 1;

    /// <summary>An enemy beside a squad counts anew in every frame until this is full; from then on the squad takes on nobody else.</summary>
    [Positive] public int MaxUnitsInCombatLinkedBySquad = 9;

    /// <summary>The pause after which a squad sends one more of its own into a fight.</summary>
    [Range(0)] public float DelayBetweenDuelsBySquad = .5f;

    /// <summary>What is left of an enemy's speed beside the building that it attacks.</summary>
    [Range(0, 1)] public float EnemySiegeMoveSpeedModificator = .3f;

    /// <summary>The pause between two people who join a squad.</summary>
    [Positive] public float SpawnCooldown = .2f;

    [Positive] public float DamageHighlightTime = .2f;

    // Squares of speeds, below which a figure stands and keeps its side.
    [Range(0)] public float SkeletonMoveAnimationThreshold = .1f;
    [Range(0)] public float SkeletonFlipXAnimationThreshold = .1f;

    /// <summary>How high an arrow rises on its longest way.</summary>
    [Positive] public float ProjectileMaxHeight = 3;

    /// <summary>A squad that is promoted in battle is as good as new; else it keeps its share of health.</summary>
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

    public void Validate(AssetReport report) => UnitRules.Check(this);
}
