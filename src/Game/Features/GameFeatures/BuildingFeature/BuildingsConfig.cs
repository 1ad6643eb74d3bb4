using Engine;

namespace Game.Runtime.Features.GameFeatures.BuildingFeature;

/// <summary>Times are seconds of Game time. A speed of 0 switches that regeneration or healing off.</summary>
public sealed class BuildingsConfig : ConfigurationAsset, IValidated
{
    [Positive] public int shrineHealth = 100;

    /// <summary>Health a second, once the cooldown since the last hit has passed.</summary>
    [Range(0)] public float shrineHealthRegenerationSpeed = 1;
    [Range(0)] public float shrineHealthRegenerationCooldown = 1;
    [Range(0)] public float shrineCleansingTime = 1;

    /// <summary>Without effect: a shrine's share of the mana limit is that of the monastery's level.</summary>
    public int shrineManaLimit = 1;

    /// <summary>Share of the squad's full health a second.</summary>
    [Range(0)] public float shrineSquadHealSpeed = 1;

    [Positive] public int monasteryHealth = 500;
    [Range(0)] public float monasteryHealthRegenerationSpeed = 1;
    [Range(0)] public float monasteryHealthRegenerationCooldown = 1;
    [Range(0)] public float monasterySquadHealSpeed = 1;

    /// <summary>Three at most: no more can be unlocked, and the monastery has no more models.</summary>
    [Required, Count(1, 3)] public MonasteryLevel[] monasteryLevels = null!;

    public void Validate(AssetReport report)
    {
        for (var level = 1; level < monasteryLevels.Length; level++)
        {
            var cost = monasteryLevels[level].manaCost;
            var limit = monasteryLevels[level - 1].monasteryManaLimit;
            report.Expect(cost <= limit, $"expected a manaCost that fits into the limit of the level before, {limit}, found {cost}", nameof(monasteryLevels));
        }
    }
}

public sealed class MonasteryLevel
{
    /// <summary>The price of reaching this level; that of the first is never paid.</summary>
    [Range(0)] public int manaCost;
    [Range(0)] public int monasteryManaLimit;

    /// <summary>Seconds for one mana; 0 keeps the time of the level before.</summary>
    [Range(0)] public float monasteryManaChargeTime;

    /// <summary>Added to the limit for each shrine of the island, held or not.</summary>
    [Range(0)] public int shrineManaLimit;
    [Range(0)] public float shrineManaChargeTime;
}
