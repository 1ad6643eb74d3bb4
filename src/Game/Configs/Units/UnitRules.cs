using Engine;
using Game.Runtime.Features.GameFeatures.UnitSpawnFeature.Views;

namespace Game.Runtime.Configs.Units;

/// <summary>What numbers, bodies and figures of the units have to agree on. Each broken rule is a sentence.</summary>
static class UnitRules
{
    /// <summary>A figure moves faster or slower to fill its attack; beyond this it looks wrong.</summary>
    const float SlowestPace = .6f, FastestPace = 1.7f;

    /// <summary>Two bodies reach each other over a gap of this width.</summary>
    const float MeleeGap = .2f;

    public static IEnumerable<string> Check(UnitsBundleConfig units)
    {
        var (swords, bows, spears, mages) = (units.UnitPlayerSwordsConfig, units.UnitPlayerBowsConfig, units.UnitPlayerSpearsConfig, units.UnitPlayerMagesConfig);
        var passives = units.PlayerUnitPassiveAbilitiesConfig;
        var upgrades = units.UnitMetaUpgradeConfig;
        return
        [
            .. CheckAttack(swords, swords.unitPrefab, swords.melee.attackDuration),
            .. CheckAttack(bows, bows.unitPrefab, bows.range.attackDuration),
            .. CheckAttack(spears, spears.unitPrefab, spears.melee.attackDuration),
            .. CheckAttack(mages, mages.leaderPrefab, mages.sphere.castTimer),
            .. CheckAttack(units.UnitEnemySwordsConfig, units.UnitEnemySwordsConfig.melee),
            .. CheckAttack(units.UnitEnemyBowsConfig, units.UnitEnemyBowsConfig.range),
            .. CheckAttack(units.UnitEnemyGolemsConfig, units.UnitEnemyGolemsConfig.melee),
            .. CheckAttack(units.UnitEnemyIncorporealConfig, units.UnitEnemyIncorporealConfig.melee),
            .. CheckAttack(units.UnitEnemySlimeConfig, units.UnitEnemySlimeConfig.melee),
            .. CheckAttack(units.UnitEnemyWolfConfig, units.UnitEnemyWolfConfig.melee),
            .. CheckAttack(units.UnitEnemyNecromancerConfig, units.UnitEnemyNecromancerConfig.range),
            .. CheckAttack(units.UnitEnemyShieldsConfig, units.UnitEnemyShieldsConfig.melee),

            .. CheckShooters([bows.unitPrefab, bows.leaderPrefab, mages.leaderPrefab,
                units.UnitEnemyBowsConfig.prefab, units.UnitEnemyNecromancerConfig.prefab, units.UnitEnemyAntiInfantryCatapultConfig.prefab]),
            .. CheckThrowers([units.UnitEnemySwordsConfig.prefab, units.UnitEnemyBowsConfig.prefab, units.UnitEnemyGolemsConfig.prefab,
                units.UnitEnemyIncorporealConfig.prefab, units.UnitEnemyCatapultConfig.prefab, units.UnitEnemyNecromancerConfig.prefab,
                units.UnitEnemyShieldsConfig.prefab, units.UnitEnemyShamanConfig.prefab]),
            .. CheckInnerRadius(spears, units.UnitEnemySwordsConfig.prefab),

            .. CheckStars("swords", upgrades.swords, passives.Swords.upgradeManaCostPassiveAbility, passives.Swords.healSpeedPassiveAbility,
                passives.Swords.moveSpeedPassiveAbility, passives.Swords.attackDamagePassiveAbility),
            .. CheckStars("bows", upgrades.bows, passives.Bows.attackRangePassiveAbility, passives.Bows.attackSpeedPassiveAbility,
                passives.Bows.attackDamagePassiveAbility, passives.Bows.accuracyPassiveAbility),
            .. CheckStars("spears", upgrades.spears, passives.Spears.pushPassiveAbility, passives.Spears.damageResistPassiveAbility,
                passives.Spears.attackDamagePassiveAbility, passives.Spears.regenerationPassiveAbility),
            .. CheckStars("mages", upgrades.mages, passives.Mages.passiveAbilities.Length + 1),
            .. CheckPrices(swords, passives.Swords.upgradeManaCostPassiveAbility.manaCostModifier),
        ];
    }

    static IEnumerable<string> CheckAttack(UnitEnemyConfig unit, UnitAttack attack) => CheckAttack(unit, unit.prefab, attack.attackDuration);

    static IEnumerable<string> CheckAttack(UnitConfig unit, Template<UnitView> template, float seconds)
    {
        if (template.Prototype.SceneObject.GetComponentInChildren<SkeletonAnimation>()?.Data.FindAnimation("attack") is not { } attack) yield break;
        var pace = attack.Duration / seconds;
        if (pace is < SlowestPace or > FastestPace)
            yield return FormattableString.Invariant($"{unit}: its figure is made to attack in {attack.Duration} s, not in {seconds}");
    }

    // Templates without a hit box are the blanks of tests.
    static IEnumerable<string> CheckShooters(Template<UnitView>[] templates) =>
        from template in templates
        where template.Prototype is { _hitCollider: not null, _shotPoints.Length: 0 }
        select $"{template.Name} needs a place from which its shots leave";

    static IEnumerable<string> CheckThrowers(Template<UnitView>[] templates) =>
        from template in templates
        where template.Prototype is { _hitCollider: not null, _siegeShotPoint: null }
        select $"{template.Name} needs a place from which it throws at buildings";

    static IEnumerable<string> CheckInnerRadius(UnitPlayerSpearsConfig spears, Template<UnitView> foe)
    {
        if (spears.unitPrefab.Prototype._hitCollider is not { } own || foe.Prototype._hitCollider is not { } other) yield break;
        var reach = own.Radius + other.Radius + MeleeGap;
        if (spears.innerAttackRadius >= reach)
            yield return FormattableString.Invariant($"{spears}: they reach {reach} far, so they would never strike past {spears.innerAttackRadius}");
    }

    static IEnumerable<string> CheckStars(string kind, UnitMetaUpgradeData[] levels, params PassiveAbilityPlayerConfig[] abilities) =>
        CheckStars(kind, levels, abilities.Max(static ability => ability.requiredStars));

    static IEnumerable<string> CheckStars(string kind, UnitMetaUpgradeData[] levels, int needed)
    {
        var stars = 1 + levels.Count(static level => level.thresholdLevel);
        if (stars < needed) yield return $"the upgrades of {kind} bring {stars} stars, but an ability needs {needed}";
    }

    static IEnumerable<string> CheckPrices(UnitPlayerSwordsConfig swords, int change)
    {
        if (Math.Min(swords.level2.cost, swords.level3.cost) + change <= 0) yield return $"{swords}: a promotion would cost nothing once it is {-change} cheaper";
    }
}
