/*
 * Checks the rules that tie several unit configs together and that no attribute on a single field
 * can express. UnitsBundleConfig.Validate calls Check, which picks the configs out of the bundle
 * and hands them to one helper per rule. A helper compares numbers, prefabs or table keys and
 * reports a breach through the Place of the config that has to change, then goes on, so one run
 * can report several breaches. A config whose Place is null gets no report. The helpers share only
 * the constants and change nothing in the configs.
 */
using Engine;
using Game.Runtime.Data;
using Game.Runtime.Features.GameFeatures.UnitSpawnFeature;

namespace Game.Runtime.Configs.Units;

/// <summary>Content rules between the units' numbers, hit boxes and skeletons.</summary>
static class UnitRules
{
    /// <summary>An attack animation is scaled to the attack's duration; beyond this factor it looks wrong.</summary>
    const float SlowestPace = .6f, FastestPace = 1.7f;

    /// <summary>A unit stops this far from its place at most.</summary>
    const float StandingTolerance = .4f;

    /// <summary>
    /// Follows the configs, their attacks and their prefabs without null checks, so the required
    /// references must be filled before it runs.
    /// </summary>
    public static void Check(UnitsBundleConfig units)
    {
        var (swords, bows) = (units.UnitPlayerSwordsConfig, units.UnitPlayerBowsConfig);
        var (spears, mages) = (units.UnitPlayerSpearsConfig, units.UnitPlayerMagesConfig);
        var (archer, necromancer, scatter) = (units.UnitEnemyBowsConfig, units.UnitEnemyNecromancerConfig, units.UnitEnemyAntiInfantryCatapultConfig);
        // Enemies that must have a siege shot point. The slime, the wolf and the anti-infantry
        // catapult are left out, so a new enemy that throws at buildings has to be added here by
        // hand.
        UnitEnemyConfig[] throwers =
        [
            units.UnitEnemySwordsConfig, archer, units.UnitEnemyGolemsConfig, units.UnitEnemyIncorporealConfig,
            units.UnitEnemyCatapultConfig, necromancer, units.UnitEnemyShieldsConfig, units.UnitEnemyShamanConfig,
        ];

        // Both lists are compared with their table by position, so the order inside Squads and
        // Enemies matters, not just their content.
        CheckIds(units, Table.PlayerUnits, units.Squads, static unit => unit.metaId);
        CheckIds(units, Table.EnemyUnits, units.Enemies, static unit => unit.metaId);
        foreach (var squad in units.Squads) CheckAnimations(squad);
        foreach (var enemy in units.Enemies) CheckAnimations(enemy);

        CheckPace(swords.unitPrefab, swords.melee);
        CheckPace(bows.unitPrefab, bows.range);
        CheckPace(spears.unitPrefab, spears.melee);
        // The mages' attack is a charged shot without an attackDuration here, so the leader's
        // animation is measured against castTimer, and an error names that field.
        CheckPace(mages.leaderPrefab, mages.sphere, mages.sphere.castTimer, nameof(mages.sphere.castTimer));
        CheckPace(units.UnitEnemySwordsConfig.prefab, units.UnitEnemySwordsConfig.melee);
        CheckPace(archer.prefab, archer.range);
        CheckPace(units.UnitEnemyGolemsConfig.prefab, units.UnitEnemyGolemsConfig.melee);
        CheckPace(units.UnitEnemyIncorporealConfig.prefab, units.UnitEnemyIncorporealConfig.melee);
        CheckPace(units.UnitEnemySlimeConfig.prefab, units.UnitEnemySlimeConfig.melee);
        CheckPace(units.UnitEnemyWolfConfig.prefab, units.UnitEnemyWolfConfig.melee);
        CheckPace(necromancer.prefab, necromancer.range);
        CheckPace(units.UnitEnemyShieldsConfig.prefab, units.UnitEnemyShieldsConfig.melee);

        CheckShooter(bows, bows.unitPrefab, nameof(bows.unitPrefab));
        CheckShooter(bows, bows.leaderPrefab, nameof(bows.leaderPrefab));
        CheckShooter(mages, mages.leaderPrefab, nameof(mages.leaderPrefab));
        foreach (var enemy in (UnitEnemyConfig[])[archer, necromancer, scatter]) CheckShooter(enemy, enemy.prefab, nameof(enemy.prefab));
        // A prefab without a hit box does not match the pattern and is passed over, as in
        // CheckShooter.
        foreach (var enemy in throwers)
            if (enemy.prefab.Prototype is { _hitCollider: not null, _siegeShotPoint: null })
                enemy.Place?.Error($"{enemy.prefab.Name} needs a place from which it throws at buildings", nameof(enemy.prefab));
        // The enemy swordsman stands for the foe whose hit box the spearmen have to reach.
        CheckInnerRadius(spears, units.UnitEnemySwordsConfig.prefab);
        if (necromancer.enemySpawnId == necromancer.metaId)
            necromancer.Place?.Error("those whom it calls would call others without end", nameof(necromancer.enemySpawnId));

        var (passives, upgrades) = (units.PlayerUnitPassiveAbilitiesConfig, units.UnitMetaUpgradeConfig);
        CheckStars(upgrades.swords, passives.Swords.upgradeManaCostPassiveAbility, passives.Swords.healSpeedPassiveAbility,
            passives.Swords.moveSpeedPassiveAbility, passives.Swords.attackDamagePassiveAbility);
        CheckStars(upgrades.bows, passives.Bows.attackRangePassiveAbility, passives.Bows.attackSpeedPassiveAbility,
            passives.Bows.attackDamagePassiveAbility, passives.Bows.accuracyPassiveAbility);
        CheckStars(upgrades.spears, passives.Spears.pushPassiveAbility, passives.Spears.damageResistPassiveAbility,
            passives.Spears.attackDamagePassiveAbility, passives.Spears.regenerationPassiveAbility);
        // The mages' abilities are counted instead of read for their requiredStars. The first star
        // comes free and opens none, hence the 1: three abilities need four stars.
        CheckStars(upgrades.mages, passives.Mages.passiveAbilities.Length + 1, passives.Mages, nameof(passives.Mages.passiveAbilities));
        CheckBombardment(scatter.sphere, units.RangeBetweenPositions, passives.Spears.regenerationPassiveAbility.requiredTimeWithoutDamage);
        // The modifier is added to the price, so a discount is a negative number.
        CheckPrices([swords.level2, swords.level3], passives.Swords.upgradeManaCostPassiveAbility.manaCostModifier);
    }

    /// <param name="units">In the order of the table.</param>
    static void CheckIds<T>(UnitsBundleConfig bundle, Table table, T[] units, Func<T, string> idOf) where T : UnitConfig
    {
        // The keys must come in the table's own order, because they are matched with the units by
        // position.
        var ids = LocalDataBase.DataTable[table].Keys;
        // Zip ends with the shorter list. Two swapped units give two errors, one on each of them.
        foreach (var (unit, id) in units.Zip(ids))
            if (idOf(unit) != id) unit.Place?.Error($"expected \"{id}\" here, found \"{idOf(unit)}\"", nameof(UnitEnemyConfig.metaId));
        // Ids beyond the last unit have no config to carry the error, so the bundle carries it.
        // With four units and five ids, the fifth is reported.
        foreach (var id in ids.Skip(units.Length)) bundle.Place?.Error($"{nameof(UnitsBundleConfig)} lists no unit for \"{id}\"");
    }

    static void CheckAnimations(UnitPlayerConfig squad)
    {
        CheckAnimations(squad, squad.unitPrefab, nameof(squad.unitPrefab));
        CheckAnimations(squad, squad.leaderPrefab, nameof(squad.leaderPrefab));
        // The higher tiers bring their own prefabs, and an error there belongs to the tier, not to
        // the squad.
        foreach (var tier in (UnitTierData[])[squad.level2, squad.level3])
        {
            CheckAnimations(tier, tier.unitPrefab, nameof(tier.unitPrefab));
            CheckAnimations(tier, tier.leaderPrefab, nameof(tier.leaderPrefab));
        }
    }

    static void CheckAnimations(UnitEnemyConfig enemy) => CheckAnimations(enemy, enemy.prefab, nameof(enemy.prefab));

    /// <summary>
    /// Takes any asset because tiers come here as well as units. Only a UnitEnemyConfig is checked
    /// against the enemies' animations; squads and tiers count as the player's.
    /// </summary>
    static void CheckAnimations(ConfigurationAsset unit, Template<UnitView> template, string field)
    {
        if (template.Prototype._animator is not { } animator) return;
        foreach (var animation in animator.FindMissingAnimations(isEnemy: unit is UnitEnemyConfig))
            unit.Place?.Error($"{template.Name} has no animation \"{animation}\"", field);
    }

    static void CheckPace(Template<UnitView> template, UnitAttack attack) => CheckPace(template, attack, attack.attackDuration, nameof(attack.attackDuration));

    /// <summary>
    /// Compares the length of the attack animation with the time the attack takes. A motion of 1 s
    /// passes for an attack of 1.25 s (factor .8), but not for one of .5 s (factor 2) or of 2 s
    /// (factor .5).
    /// </summary>
    static void CheckPace(Template<UnitView> template, ConfigurationAsset attack, float seconds, string field)
    {
        // A figure without a skeleton, or without a motion called "attack", has no pace to judge.
        if (template.Prototype.SceneObject.GetComponentInChildren<SkeletonAnimation>()?.Data.FindAnimation("attack") is not { } motion) return;
        if (motion.Duration / seconds is < SlowestPace or > FastestPace)
            attack.Place?.Error(FormattableString.Invariant($"the figure is made to attack in {motion.Duration} s, not in {seconds}"), field);
    }

    // Templates without a hit box are the blanks of tests.
    static void CheckShooter(UnitConfig unit, Template<UnitView> template, string field)
    {
        if (template.Prototype is { _hitCollider: not null, _shotPoints.Length: 0 })
            unit.Place?.Error($"{template.Name} needs a place from which its shots leave", field);
    }

    /// <summary>
    /// Spearmen do not strike inside their inner radius, so it must stay below the distance at
    /// which the two hit boxes are in melee.
    /// </summary>
    static void CheckInnerRadius(UnitPlayerSpearsConfig spears, Template<UnitView> foe)
    {
        if (spears.unitPrefab.Prototype._hitCollider is not { } own || foe.Prototype._hitCollider is not { } other) return;
        // Measured from centre to centre. Radii of .5 each and a gap of .25 would give 1.25: an
        // inner radius of 1 passes, one of 1.25 is reported.
        var reach = own.Radius + other.Radius + GameFeaturesTool.MeleeGap;
        var inner = spears.innerAttackRadius;
        if (inner >= reach)
            spears.Place?.Error(FormattableString.Invariant($"they reach {reach} far, so they would never strike past {inner}"),
                nameof(spears.innerAttackRadius));
    }

    /// <summary>A squad that stands still under a catapult's fire must lose in the end, or the battle would never be decided.</summary>
    static void CheckBombardment(UnitChargedShot sphere, float formationStep, float regenerationDelay)
    {
        // A corner slot lies one step from the middle along both axes, so its distance is the
        // diagonal. A step of 1 gives 1.41, and with the tolerance 1.81. A smaller explosion aimed
        // at the middle could leave the corners unhurt.
        var corner = formationStep * MathF.Sqrt(2) + StandingTolerance;
        if (sphere.explosionRadius < corner)
            sphere.Place?.Error(FormattableString.Invariant($"a squad's corners stand up to {corner:0.##} from its middle"), nameof(sphere.explosionRadius));
        // The two times together make the pause between shots. It must be strictly shorter than
        // the delay: 2 s and 3 s against a delay of 5 s are reported.
        if (sphere.castTimer + sphere.castDelay >= regenerationDelay)
            sphere.Place?.Error(FormattableString.Invariant($"pikemen recover after {regenerationDelay} s, before the next shot comes"),
                nameof(sphere.castDelay));
    }

    /// <summary>
    /// Every ability must be within reach of the stars that the whole upgrade path can bring.
    /// </summary>
    static void CheckStars(UnitMetaUpgradeData[] levels, params PassiveAbilityPlayerConfig[] abilities)
    {
        foreach (var ability in abilities) CheckStars(levels, ability.requiredStars, ability, nameof(ability.requiredStars));
    }

    static void CheckStars(UnitMetaUpgradeData[] levels, int needed, ConfigurationAsset ability, string field)
    {
        // A unit begins with one star, and each threshold level adds another: three thresholds
        // make four stars.
        var stars = 1 + levels.Count(static level => level.thresholdLevel);
        if (stars < needed) ability.Place?.Error($"the upgrades bring {stars} stars, not {needed}", field);
    }

    /// <summary>
    /// A tier must still cost at least 1 after the change. A cost of 30 with a change of -30 comes
    /// to 0 and is reported.
    /// </summary>
    static void CheckPrices(UnitTierData[] tiers, int change)
    {
        foreach (var tier in tiers)
            if (tier.cost + change <= 0) tier.Place?.Error($"the promotion would cost nothing once it is {-change} cheaper", nameof(tier.cost));
    }
}
