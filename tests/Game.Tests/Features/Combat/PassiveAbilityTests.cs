/*
 * Plays small battles in a Scenario to check the passive abilities of swordsmen, archers, pikemen
 * and mages, comparing speeds, radii, damage and flags with the unit configs. A test calls Prepare
 * first, which creates the scenario for a given number of stars and keeps it in the shared battle
 * field; any config edits follow, then Start, then the posting of heroes and dummies. Expected
 * values are largely computed from Passives and Arena.Units instead of being written out. NextHit
 * and Strike serve the tests that judge single blows.
 */
using System.Numerics;
using Game.Runtime.Configs.Units;
using Game.Runtime.Data;
using Game.Runtime.Features.GameFeatures;
using static GameMatcher;

namespace Game.Tests.Features.Combat;

/// <summary>Each ability is tried one star below what it needs, and with just enough.</summary>
public sealed class PassiveAbilityTests : IDisposable
{
    /// <summary>
    /// Set by Prepare, which each test calls before it touches the field; without that call Dispose
    /// would throw on the null.
    /// </summary>
    Scenario battle = null!;

    public static TheoryData<bool> OffAndOn => [false, true];

    static PlayerUnitPassiveAbilitiesConfig Passives => Arena.Units.PlayerUnitPassiveAbilitiesConfig;

    public void Dispose() => battle.Dispose();

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void Promoted_swordsmen_walk_faster(bool isOn, bool isInside)
    {
        var hero = Prepare("swords", 3, isOn).Start().Post("swords");
        if (isInside) battle.Shelter(hero);
        battle.Promote(hero);
        var swords = Arena.Units.UnitPlayerSwordsConfig;
        // The ability's modifier stands in for the level 2 factor and is not multiplied with it,
        // so a promoted squad is expected to walk at base speed times just one of the two.
        var factor = isOn ? Passives.Swords.moveSpeedPassiveAbility.moveSpeedModifier : swords.level2.movementSpeed;
        Assert.All(battle.All(UnitSwordsman), unit => Assert.Equal(swords.movement.movementSpeed * factor, unit.flatMovementSpeed.value, .001f));
    }

    [Theory, MemberData(nameof(OffAndOn))]
    public void Swordsmen_heal_faster(bool isOn)
    {
        var hero = Prepare("swords", 4, isOn).Start().Squad("swords");
        // A hero without the component counts as having a factor of 1, so the case one star short
        // passes whether the component is absent or neutral.
        Assert.Equal(isOn ? Passives.Swords.healSpeedPassiveAbility.healSpeedModifier : 1, hero.hasSquadHealSpeedFactor ? hero.squadHealSpeedFactor.value : 1);
    }

    [Theory, MemberData(nameof(OffAndOn))]
    public void Only_a_swordsmans_first_blow_at_an_enemy_is_critical(bool isOn)
    {
        Prepare("swords", 5, isOn);
        // The squad size has to be set between Prepare and Start, so that the squad is already
        // small when it is posted.
        Arena.Units.UnitPlayerSwordsConfig.squadSize = 1;
        var hero = battle.Start().Post("swords");
        var enemy = battle.Dummy(hero.East(7));
        var damage = hero.unitMeleeDamage.damageValue;
        // The order of the two calls matters: the first blow carries the modifier if the ability
        // is on, while the second must be back at the damage read before the fight.
        Assert.Equal((isOn, damage * (isOn ? Passives.Swords.attackDamagePassiveAbility.attackDamageModifier : 1)), NextHit(enemy));
        Assert.Equal((false, damage), NextHit(enemy));
    }

    [Theory, MemberData(nameof(OffAndOn))]
    public void Archers_do_not_miss_an_enemy_that_they_shot_at_before(bool isOn)
    {
        Prepare("bows", 2, isOn);
        // With an accuracy of zero no arrow is sure by luck, so a confirmed hit can only come from
        // the ability.
        Arena.Units.UnitPlayerBowsConfig.range.shootingAccuracy = 0;
        var hero = battle.Start().Post("bows");
        var first = battle.Dummy(hero.East(14));
        battle.Dummy(hero.East(-16));
        // The first arrow goes to the nearer dummy, at 14 and not 16, which is new to the archer.
        // The second is sure if the ability is on. Once that dummy is dead the archer turns to the
        // other one, which it has not shot at, so the certainty must be gone again.
        Assert.False(NextArrowIsSure());
        Assert.Equal(isOn, NextArrowIsSure());
        battle.Hit(first, 1000);
        Assert.False(NextArrowIsSure());

        bool NextArrowIsSure()
        {
            // One frame is played first to get past the previous shot, whose event could otherwise
            // satisfy Until at once and yield the same arrow twice.
            battle.Frames().Until(() => hero.isUnitPlayerArcherAttackEndEvent, 5);
            // Regulars may release in the same frame, so the arrow is picked by the hero's id;
            // Single throws unless there is exactly one.
            return battle.All(RequestCreateProjectile).Single(arrow => arrow.requestCreateProjectile.sourceId == hero.id.value).isHitConfirm;
        }
    }

    [Theory, MemberData(nameof(OffAndOn))]
    public void Archers_shoot_farther_and_no_farther_yet_when_promoted(bool isOn)
    {
        var hero = Prepare("bows", 3, isOn).Start().Post("bows");
        battle.Promote(hero);
        // This modifier is added to the radius, not multiplied. The promotion before it must
        // neither add it a second time nor lose it.
        var radius = Arena.Units.UnitPlayerBowsConfig.range.attackRadius + (isOn ? Passives.Bows.attackRangePassiveAbility.attackRangeModifier : 0);
        Assert.Equal(radius, hero.unitRangeAttackRadius.value);
    }

    [Theory, MemberData(nameof(OffAndOn))]
    public void Unhurt_archers_shoot_faster_at_every_level(bool isOn)
    {
        var hero = Prepare("bows", 4, isOn).Start().Post("bows");
        var (bows, passive) = (Arena.Units.UnitPlayerBowsConfig, Passives.Bows.attackSpeedPassiveAbility);
        // The modifier speeds up shooting, so it divides the reload time: a modifier of 2 would
        // halve the wait.
        var divisor = isOn ? passive.attackSpeedModifier : 1;
        battle.Run(passive.requiredTimeWithoutDamage);
        Assert.Equal(bows.range.attackReloadTime / divisor, hero.unitRangeAttackReloadTime.value, .001f);

        // Two promotions lead to level 3, whose own reload factor must combine with the ability
        // instead of overwriting it.
        battle.Promote(hero);
        battle.Promote(hero);
        var promoted = bows.range.attackReloadTime * bows.level3.attackReloadTime;
        Assert.Equal(promoted / divisor, hero.unitRangeAttackReloadTime.value, .001f);

        // A single point of damage to one regular must end the bonus for the whole squad, the hero
        // included, while the level 3 factor stays.
        battle.Hit(battle.RegularsOf(hero)[0], 1);
        Assert.All(battle.All(UnitArcher), archer => Assert.Equal(promoted, archer.unitRangeAttackReloadTime.value, .001f));
    }

    [Theory, MemberData(nameof(OffAndOn))]
    public void Arrows_at_an_enemy_in_a_duel_are_critical_and_a_promotion_meanwhile_keeps_their_damage(bool isOn)
    {
        var bows = Prepare("bows", 5, isOn).Start().Post("bows", battle.Tile(2, 3));
        // The archers are held back until a FightPair exists, so that their first shot already
        // goes to an enemy in a duel.
        bows.isUnitFightIgnore = true;
        var enemy = battle.Dummy(battle.Post("swords").East(5));
        battle.Until(() => battle.All(FightPair).Length > 0, 2);
        bows.isUnitFightIgnore = false;
        // The promotion falls between the start and the end of one attack. The damage is read
        // after it, so the arrow must carry the promoted value, multiplied once if the ability is
        // on.
        battle.Until(() => bows.isUnitPlayerArcherAttackStartEvent, 1).Promote(bows);
        var damage = bows.unitRangeDamage.damageValue;

        battle.Until(() => bows.isUnitPlayerArcherAttackEndEvent, 2);
        var arrow = battle.All(RequestCreateProjectile).Single(arrow => arrow.requestCreateProjectile.sourceId == bows.id.value);
        Assert.Equal((enemy.id.value, isOn), (arrow.requestCreateProjectile.targetId, arrow.isHitCritical));
        Assert.Equal(damage * (isOn ? Passives.Bows.attackDamagePassiveAbility.attackDamageModifier : 1), arrow.requestCreateProjectile.damage);
        // The critical factor belongs to the arrow alone; the archer's own damage must come out
        // unchanged, or it would grow from shot to shot.
        Assert.Equal(damage, bows.unitRangeDamage.damageValue);
    }

    [Theory]
    [InlineData(false, "sword", false)]
    [InlineData(true, "sword", true)]
    [InlineData(true, "golem", false)]
    [InlineData(true, "bow", false)]
    [InlineData(true, "catapult", false)]
    public void Pikemen_push_back_only_light_melee_enemies_and_a_push_does_not_end_a_longer_stun(bool isOn, string kind, bool isPushed)
    {
        Prepare("spears", 2, isOn);
        Arena.Units.UnitPlayerSpearsConfig.squadSize = 1;
        // A squad size of 1 leaves one regular beside the hero, and Single relies on that.
        var pikeman = battle.RegularsOf(battle.Start().Post("spears")).Single();
        var enemy = battle.Dummy(pikeman.East(-1.5f), kind);
        battle.NextHitOn(enemy);
        Assert.Equal(isPushed, enemy.isUnitUnderStun);

        // The longer stun is added after the push. A second later the push is over, yet a pushed
        // enemy must still be stunned, because 10 seconds have not run out.
        enemy.AddStunTimerCounter(10);
        battle.Run(1);
        // The dummy was placed 1.5 away, so a push distance of 2 would leave it at 3.5; an enemy
        // that is not pushed stays at 1.5.
        Assert.Equal(isPushed ? 1.5f + pikeman.unitPikemanPushDistance.value : 1.5f, Vector3.Distance(pikeman.Position, enemy.Position), .05f);
        Assert.Equal(isPushed, enemy.isUnitUnderStun);
    }

    [Theory, MemberData(nameof(OffAndOn))]
    public void Pikemen_left_in_peace_regain_their_health_and_their_fallen(bool isOn)
    {
        Prepare("spears", 3, isOn);
        var passive = Passives.Spears.regenerationPassiveAbility;
        // The speed is fixed here so that the 3.5 seconds run below are enough for full recovery,
        // whatever the config says.
        passive.regenerationSpeed = .25f;
        var hero = battle.Start().Post("spears");
        while (hero.unitSquadAliveUnitsCount.value > 3) battle.Hit(battle.RegularsOf(hero)[0], 1000);
        var hurt = hero.unitHealth.value;

        battle.Run(passive.requiredTimeWithoutDamage);
        // At the end of the required peace nothing may have been healed yet; recovery only begins
        // after it.
        Assert.Equal(hurt, hero.unitHealth.value);
        battle.Run(3.5f);
        Assert.Equal(isOn ? hero.unitHealthMaximum.value : hurt, hero.unitHealth.value);
        // The alive count and the squad size both leave out the hero, which is why they can be
        // compared with the number of regulars.
        Assert.Equal(isOn ? hero.unitSquadSize.value : 3, battle.RegularsOf(hero).Length);
    }

    [Theory, MemberData(nameof(OffAndOn))]
    public void A_standing_pikeman_takes_less_from_a_blow(bool isOn)
    {
        var hero = Prepare("spears", 4, isOn).Start().Post("spears");
        var pikeman = battle.RegularsOf(hero)[0];
        Strike(battle.Dummy(hero.East(12)), pikeman);
        // The modifier is the share that is held off: with .2, a blow of 100 would arrive as 80,
        // and not as a critical one.
        Assert.Equal((false, 100 * (isOn ? 1 - Passives.Spears.damageResistPassiveAbility.damageResistdModifier : 1)), NextHit(pikeman));
    }

    [Theory, MemberData(nameof(OffAndOn))]
    public void A_pikemans_blow_is_critical_against_who_comes_from_another_level(bool isOn)
    {
        var hero = Prepare("spears", 5, isOn).Start(Arena.Terraces).Post("spears", battle.Tile(3, 2));
        var enemy = battle.Dummy(battle.Tile(1, 2).Position, "golem");
        battle.Run(.3f);
        // The dummy does not walk here, so the tile it came from is written by hand. Coming from
        // (2, 2) must give a plain blow, coming from (1, 1) a critical one, with its position the
        // same in both cases.
        enemy.ReplaceLastVisitedTileId(battle.Tile(2, 2).id.value);
        Strike(hero, enemy);
        Assert.Equal((false, 100), NextHit(enemy));

        enemy.ReplaceLastVisitedTileId(battle.Tile(1, 1).id.value);
        Strike(hero, enemy);
        Assert.Equal((isOn, 100 * (isOn ? Passives.Spears.attackDamagePassiveAbility.attackDamageModifier : 1)), NextHit(enemy));
    }

    [Theory, MemberData(nameof(OffAndOn))]
    public void The_mages_blast_is_wider(bool isOn)
    {
        var hero = Prepare("mages", 2, isOn).Start().Post("mages");
        Assert.Equal(Arena.Units.UnitPlayerMagesConfig.sphere.explosionRadius * (isOn ? 1 + MageShare(0) : 1), hero.unitMageBlowRadius.value, .001f);
    }

    [Theory]
    [InlineData(false, 0, false)]
    [InlineData(true, 0, true)]
    [InlineData(true, 3, false)]
    public void A_sphere_from_higher_ground_is_critical(bool isOn, int enemyRow, bool isCritical)
    {
        var hero = Prepare("mages", 3, isOn).Start(Arena.Terraces).Post("mages", battle.Tile(3, 2));
        var (wasCritical, damage) = NextHit(battle.Dummy(battle.Tile(4, enemyRow).Position));
        Assert.Equal(isCritical, wasCritical);
        Assert.Equal(hero.unitRangeDamage.damageValue * (isCritical ? 1 + MageShare(1) : 1), damage, .001f);
    }

    [Theory, MemberData(nameof(OffAndOn))]
    public void A_sphere_slows_its_victim(bool isOn)
    {
        var hero = Prepare("mages", 4, isOn).Start().Post("mages");
        var enemy = battle.Dummy(hero.East(12));
        var speed = Arena.Units.UnitEnemySwordsConfig.movement.movementSpeed;
        // The dummy is given a known speed by hand, so that there is something to slow: a share of
        // .3 would leave 70 percent of it.
        enemy.AddFlatMovementSpeed(speed);
        enemy.isUnitUnderStun = true;
        battle.NextHitOn(enemy);
        battle.Frames(3);
        Assert.Equal(speed * (isOn ? 1 - MageShare(2) : 1), enemy.flatMovementSpeed.value, .001f);
    }

    [Theory, MemberData(nameof(OffAndOn))]
    public void A_deadly_sphere_kills_whatever_it_hits(bool isOn)
    {
        Prepare("mages", 5, isOn);
        // At 100 percent the deadly hit is certain and one sphere decides the test. One star
        // short, the golem must survive that same sphere.
        Passives.Mages.passiveAbilities[3].modifier.values[0] = 100;
        var enemy = battle.Dummy(battle.Start().Post("mages").East(12), "golem");
        battle.NextHitOn(enemy);
        battle.Frames();
        Assert.Equal((isOn, isOn), (enemy.isUnitDead, enemy.hasUnitGetDeadlyCriticalHitEvent));
    }

    /// <summary>
    /// The values are percentages, so 25 becomes .25. The index is the number of stars needed less
    /// two: 0 for the radius at 2 stars, up to 3 for the deadly sphere at 5.
    /// </summary>
    static float MageShare(int ability) => Passives.Mages.passiveAbilities[ability].modifier.values[0] / 100;

    /// <summary>
    /// Returns the scenario before it has started, so that a caller can either chain Start or
    /// change configs first.
    /// </summary>
    Scenario Prepare(string kind, int starsNeeded, bool isOn) => battle = new(Arena.WithStars(kind, isOn ? starsNeeded : starsNeeded - 1));

    /// <summary>
    /// Only files a request; the blow lands in a later frame, usually while NextHit is waiting. Its
    /// fixed damage of 100 is the base of the callers' expected numbers.
    /// </summary>
    void Strike(GameEntity source, GameEntity target) =>
        battle.Contexts.game.CreateEntity().AddRequestCreateMeleeHit(source.id.value, target.id.value, 100, DamageType.Pure, 0, .1f, HitType.Single);

    (bool IsCritical, float Damage) NextHit(GameEntity target)
    {
        // Plays on until the target is hit, so two calls in a row report two successive blows.
        var hit = battle.NextHitOn(target);
        return (hit.isHitCritical, hit.requestHit.finalDamage);
    }
}
