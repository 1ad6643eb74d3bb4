/*
 * Plays whole battles through a Scenario and checks what modifiers do to units, buildings, mana
 * and hits. The usual path is to start a battle, note plain numbers, create request entities by
 * hand or through Modify, let some frames pass so that the systems act, and compare. Percentages
 * are written as plain numbers, so 20 stands for a factor of 1.2. The extension class at the end
 * turns a short text into requests and spawns single enemies. Starting a battle again clears the
 * modifiers of the one before, so a baseline and its changed twin are mostly taken from the same
 * battle.
 */
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Core;
using Game.Runtime.Data;
using Game.Runtime.Features.GameFeatures;
using Game.Runtime.Features.GameFeatures.HealthFeature;
using Game.Runtime.Features.GameFeatures.ModifierFeature;
using Game.Tests.Features.Combat;
using static GameMatcher;

namespace Game.Tests.Features.Modifiers;

/// <summary>
/// xUnit makes a new instance for each test case, so a case gets its own Scenario and Dispose ends
/// it before the next one in this class begins.
/// </summary>
public sealed class ModifierTests : IDisposable
{
    readonly Scenario battle = new();

    /// <summary>
    /// Evaluated at each use instead of being kept in a field, so it follows the contexts that the
    /// scenario holds at that moment, also after another start.
    /// </summary>
    GameContext Entities => battle.Contexts.game;

    public void Dispose() => battle.Dispose();

    /// <summary>
    /// Runs over the authored assets themselves, so a new definition is covered without a change
    /// here. NotEmpty keeps the loop from passing when no names are found.
    /// </summary>
    [Fact]
    public void Every_authored_definition_makes_a_modifier_from_the_values_that_it_names()
    {
        battle.Start();
        var definitions = Assets.Current.NamesIn("modifiers").ToArray().Select(Assets.Current.Load<ModifierDefinition>).ToArray();
        Assert.NotEmpty(definitions);
        foreach (var definition in definitions)
        {
            // Modifiers pile up in this one battle, so each definition is judged by the growth of
            // the count, not by the count itself.
            var earlier = battle.All(Modifier).Length;
            // One value for each declared parameter, because a request with fewer values than the
            // definition needs is refused, as the next test shows.
            float[] values = [.. definition.parameters.Select(_ => 10f)];
            // Modifiers for a single enemy need a target id and have their own request type. Sent
            // through the ordinary request, such an id is answered as unknown.
            if (definition.id.Contains("SingleEnemy")) Entities.CreateEntity().AddRequestCreateSingleModifier(definition.id, 7, values);
            else Entities.CreateEntity().AddRequestCreateModifier(definition.id, values);
            // The id is passed as the assertion message, so a failure tells which definition made
            // no modifier.
            Assert.True(battle.Frames().All(Modifier).Length > earlier, definition.id);
        }

        Assert.Empty(battle.Start().All(Modifier));
    }

    /// <summary>
    /// Covers an unknown id, an id that belongs to the other request type, a null id and too few
    /// values. The last number of each attribute is part of the log text that must appear.
    /// </summary>
    [Theory]
    [InlineData("id_modifier_Nonsense", 1, "Unknown modifier ID: id_modifier_Nonsense")]
    [InlineData("id_modifier_SingleEnemySpeedDecrease", 1, "Unknown modifier ID")]
    [InlineData(null, 1, "Unknown modifier ID")]
    [InlineData("id_modifier_perk_PlayerSquadsCritChance", 1, "needs 2 values, found 1")]
    [InlineData("id_modifier_PassiveAbility_PlayerMagesCritHit", 0, "needs 1 values, found 0")]
    public void A_bad_request_is_logged_and_dropped(string? id, int valueCount, string error)
    {
        // The expected error is announced before the request exists, because the log line is
        // written during the frames that follow.
        battle.Start().Game.ExpectError(error);
        Entities.CreateEntity().AddRequestCreateModifier(id!, new float[valueCount]);
        // Two things must hold afterwards: no modifier was made, and the refused request is gone
        // too instead of staying behind in the context.
        battle.Frames(2);
        Assert.Empty(battle.All(Modifier));
        Assert.Empty(battle.All(RequestCreateModifier));
    }

    /// <summary>
    /// Percentages that apply to a squad are added first and then applied once: 10 + 10 gives 1.2,
    /// and 30 - 30 gives 1. Modifiers for bows or enemies leave swords alone. The last case sums to
    /// -150, which must stop at a tenth of the health and at zero damage instead of going negative.
    /// </summary>
    [Theory]
    [InlineData("swords", "PlayerSwordsHealthIncrease 10, PlayerUnitsHealthIncrease 10, PlayerBowsDamageIncrease 50", 1.2f, 1)]
    [InlineData("bows", "PlayerBowsHealthIncrease 30, PlayerUnitsHealthDecrease 30, PlayerBowsDamageIncrease 50", 1, 1.5f)]
    [InlineData("spears", "PlayerSpearsHealthIncrease 10, perk_PlayerSpearsHealthIncrease 20, PlayerSpearsDamageIncrease 5", 1.3f, 1.05f)]
    [InlineData("mages", "PlayerMagesHealthIncrease 40, PlayerMagesDamageIncrease 10, perk_PlayerMagesDamageIncrease 20", 1.4f, 1.3f)]
    [InlineData("swords", "EnemyUnitsHealthIncrease 50, PlayerSwordsDamageIncrease 10, PlayerUnitsDamageIncrease 15", 1, 1.25f)]
    [InlineData("swords", "PlayerUnitsHealthDecrease 150, PlayerUnitsDamageDecrease 150", .1f, 0)]
    public void A_squad_gets_the_sum_of_its_modifiers_on_the_numbers_of_its_tier(string kind, string modifiers, float health, float damage)
    {
        // The plain squad is made before the modifiers and has the same level as the changed one,
        // so the modifiers are what differs between the two.
        var plain = battle.Start().Squad(kind, level: 2);
        var (plainHealth, plainDamage) = (plain.unitHealthMaximum.value, DamageOf(plain));
        var changed = battle.Modify(modifiers).Squad(kind, level: 2);

        Assert.Equal(plainHealth * health, changed.unitHealthMaximum.value, .01f);
        // A new squad must start with full health, so the current value has to be raised or
        // lowered together with the maximum.
        Assert.Equal(changed.unitHealthMaximum.value, changed.unitHealth.value, .01f);
        // The regulars carry damage numbers of their own, so they are checked along with the
        // squad's leading entity.
        Assert.All(battle.RegularsOf(changed).Append(changed), unit => Assert.Equal(plainDamage * damage, DamageOf(unit), .01f));
        // Modifiers made later must not reach back to a squad that already stands on the field.
        Assert.Equal(plainHealth, plain.unitHealthMaximum.value);
    }

    /// <summary>
    /// Health gets 20 before the squad is made and 30 after it, so training must end at 1 + 0.5 =
    /// 1.5 times the plain level 2 value. Applying the later sum on top of the earlier result would
    /// give 1.2 × 1.5 = 1.8. Damage works alike: 20 + 10 gives 1.3, not 1.56.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Training_a_squad_brings_the_modifiers_made_since_without_compounding_the_earlier_ones(bool isInside)
    {
        var plain = battle.Start().Squad("swords", level: 2);
        var trained = battle.Modify("PlayerUnitsHealthIncrease 20, PlayerUnitsDamageIncrease 20").Squad("swords");
        // One of the two cases passes the squad through Shelter first, since an upgrade has to
        // work there with the same numbers.
        if (isInside) battle.Shelter(trained);
        battle.Modify("PlayerUnitsHealthIncrease 30, PlayerUnitsDamageIncrease 10");
        Entities.CreateEntity().AddRequestUpgradePlayerSquad(trained.id.value);
        battle.Frames(2);

        Assert.Equal(plain.unitHealthMaximum.value * 1.5f, trained.unitHealthMaximum.value, .01f);
        Assert.All(battle.RegularsOf(trained).Append(trained), unit => Assert.Equal(DamageOf(plain) * 1.3f, DamageOf(unit), .01f));
    }

    /// <summary>
    /// For the kinds that are reached, health changes by 50 - 10 = 40 and damage by 30 - 5 = 25,
    /// hence 1.4 and 1.25. The player's 99 must not show up in an enemy's damage.
    /// </summary>
    [Theory]
    [InlineData("sword", true)]
    [InlineData("bow", true)]
    [InlineData("golem", true)]
    [InlineData("wolf", false)]
    [InlineData("shield", false)]
    public void Enemy_modifiers_reach_only_the_kinds_that_have_a_bit_in_the_mask(string kind, bool isReached)
    {
        var plain = battle.Start().SpawnOne(kind, 6, 0);
        // Speed has to be noted now, because a speed modifier also changes enemies that are
        // already on the field. Health and damage of the plain enemy stay as they were and can be
        // read from it later.
        var speed = plain.flatMovementSpeed.value;
        battle.Modify("EnemyUnitsHealthIncrease 50, EnemyUnitsHealthDecrease 10, EnemyUnitsDamageIncrease 30, EnemyUnitsDamageDecrease 5");
        var changed = battle.Modify("EnemySpeedIncrease 20, PlayerUnitsDamageIncrease 99").SpawnOne(kind, 6, 0);

        Assert.Equal(plain.unitHealth.value * (isReached ? 1.4f : 1), changed.unitHealth.value, .01f);
        Assert.Equal(DamageOf(plain) * (isReached ? 1.25f : 1), DamageOf(changed), .01f);
        Assert.All([plain, changed], enemy => Assert.Equal(speed * (isReached ? 1.2f : 1), enemy.flatMovementSpeed.value, .01f));
    }

    /// <summary>
    /// Separates three enemies: a golem still on its way, which is weakened, a golem that has
    /// already landed, which is not, and a wolf, a kind that these modifiers do not reach.
    /// </summary>
    [Fact]
    public void A_perk_picked_at_the_start_weakens_the_wave_that_is_on_its_way_and_heals_nobody()
    {
        battle.Start("proving", "golem+wolf").Until(() => battle.Enemies.Length > 0).Frames();
        // OfKind uses Single, so the first golem must be found before SpawnOne adds another. The
        // declarators run from left to right, which makes this order hold.
        GameEntity golem = OfKind("golem"), wolf = OfKind("wolf"), landed = battle.SpawnOne("golem", 3, 3);
        var (health, damage) = (golem.unitHealth.value, DamageOf(golem));
        // The enemies are wounded first, so that a modifier which refills health while it sets a
        // new maximum would be noticed.
        foreach (var enemy in battle.Enemies) enemy.unitHealth.value *= .5f;
        var wounded = wolf.unitHealth.value;

        battle.Modify("EnemyUnitsDamageDecrease 45").Modify("EnemyUnitsHealthDecrease 25, EnemyUnitsHealthDecrease 10");
        // Health loses 25 + 10 = 35 percent, which leaves .65 of the maximum, and the wounded
        // golem keeps its half of that. Damage loses 45 percent and keeps .55.
        Assert.Equal((health * .65f, health * .65f / 2, damage * .55f), (golem.unitHealthMaximum.value, golem.unitHealth.value, DamageOf(golem)));
        Assert.Equal((health / 2, damage), (landed.unitHealth.value, DamageOf(landed)));
        Assert.Equal(wounded, wolf.unitHealth.value);

        GameEntity OfKind(string kind) => battle.Enemies.Single(enemy => enemy.metaId.value.Contains(kind));
    }

    /// <summary>
    /// Each request takes another 40 percent of the original speed: .6, then .2. A third would give
    /// -.2, so the speed must stop at .1 of the original.
    /// </summary>
    [Fact]
    public void Slowing_one_enemy_again_and_again_never_stops_it_and_leaves_everybody_else_alone()
    {
        var hero = battle.Start().Squad("swords");
        Entities.CreateEntity().AddRequestUpgradePlayerSquad(hero.id.value);
        var (slowed, other) = (battle.SpawnOne("sword", 6, 0), battle.SpawnOne("sword", 6, 0));
        // Read after both spawns, whose frames also give the hero's upgrade request time to act.
        // The hero's speed is then expected to stay the same through the slowing.
        var (speed, heroSpeed) = (other.flatMovementSpeed.value, hero.flatMovementSpeed.value);
        foreach (var expected in (float[])[.6f, .2f, .1f])
        {
            Entities.CreateEntity().AddRequestCreateSingleModifier("id_modifier_SingleEnemySpeedDecrease", slowed.id.value, [40]);
            battle.Frames(2);
            Assert.Equal(speed * expected, slowed.flatMovementSpeed.value, .01f);
        }
        Assert.Equal((speed, heroSpeed), (other.flatMovementSpeed.value, hero.flatMovementSpeed.value));
    }

    /// <summary>
    /// Plays the same stage twice, first without difficulty modifiers and then with them, so the
    /// first run supplies the numbers to compare with.
    /// </summary>
    [Fact]
    public void A_difficulty_brings_extra_squads_building_health_and_mana_into_its_battle()
    {
        battle.Game.UntilMainScreen().StartStage("100001");
        var (monastery, chargeTime) = (Monastery().buildingHealthMaximum.value, Monastery().buildingManaChargeTime.value);
        var squads = battle.Run(1).Heroes.Length;

        foreach (var (name, values) in ModifierScenario.Read(
            "InitSquadMages 2, InitSquadSpears 7, MonasteryHealthDecrease 30, MonasteryHealthIncrease 10, SanctuaryHealthIncrease 900, " +
            "ManaGenerationFaster 50, ManaGenerationSlower 25, ManaStartingAmountAndLimit 3.9 10"))
        {
            // The difficulty's modifiers are written straight into the meta context, tied to stage
            // 100001 and difficulty 0. They have to exist before the stage is started again, since
            // the new battle takes them in at its start.
            var modifier = battle.Contexts.meta.CreateEntity();
            modifier.isIslandStageDifficultyModifier = true;
            modifier.AddIslandStageMetaId(100001);
            modifier.AddIslandStageDifficultyId(0);
            modifier.AddIslandStageDifficultyModifierId(name);
            modifier.AddIslandStageDifficultyModifierParameters(values);
        }
        battle.Game.StartStage("100001").Run(1);

        // Skips as many heroes as the first run had, so the extra squads remain. Pikemen are
        // expected before mages although the text names the mages first.
        Assert.Equal([(UnitTypes.Pikeman, 2), (UnitTypes.Mage, 1)], battle.Heroes.Skip(squads).Select(hero => (hero.unitType.value, hero.unitTier.value)));
        // 10 - 30 leaves -20, hence .8. The 900 for the sanctuary must not reach the monastery.
        Assert.Equal(monastery * .8f, Monastery().buildingHealthCurrent.value, .01f);
        // The starting amount is given as 3.9 and arrives as 3, so the fraction is dropped and not
        // rounded up.
        Assert.Equal(3, Entities.ManaPools.First!.manaCurrent.value);
        // Faster and slower add up to 25, and the charge time is divided by 1.25. The perk below
        // joins the same sum: 50 - 25 + 25 gives 1.5, whereas two separate divisions would give
        // 1.25 × 1.25 = 1.5625.
        Assert.Equal(chargeTime / 1.25f, Monastery().buildingManaChargeTime.value, .01f);
        battle.Modify("perk_ManaGeneratingSpeedIncrease 25").Frames();
        Assert.Equal(chargeTime / 1.5f, Monastery().buildingManaChargeTime.value, .01f);

        // Looks the building up at each call, so values read after the second start come from the
        // building of that battle.
        GameEntity Monastery() => Entities.AllOf(BuildingMonastery).First!;
    }

    /// <summary>
    /// The percentages are read from the loaded upgrade data and not written here, so a change of
    /// balance does not break the test.
    /// </summary>
    [Fact]
    public void Bought_levels_and_stars_make_the_next_battles_mages_stronger()
    {
        var plain = battle.Start().Squad("mages");
        // The numbers are copied out now, because the comparison happens after the game has been
        // restarted.
        var (health, radius) = (plain.unitHealthMaximum.value, plain.unitMageBlowRadius.value);
        var levels = battle.Contexts.meta.AllOf(MetaMatcher.UnitMetaUpgradeModifier).Where(modifier => modifier.unitMetaId.value == plain.metaId.value);
        var best = levels.Last(modifier => modifier.unitMetaUpgradeModifierId.value.Contains("Health"));
        var (level, percent) = (best.unitMetaUpgradeId.value, best.unitMetaUpgradeModifierParameters.value[0]);

        // The bought level goes into the profile before the restart, so the upgrade has to be
        // found by loading it, as in a real next session.
        battle.Game.Profile.SetInt("UnitMetaUpgrade-3", level);
        battle.Game.Restart();
        var trained = battle.Start().Squad("mages");
        battle.Run(1);

        Assert.Equal(health * (1 + percent / 100), trained.unitHealthMaximum.value, .01f);
        var reach = battle.All(PassiveAbilityExplosionRange).Single().passiveAbilityModifierParameters.value[0];
        Assert.Equal(radius * (1 + reach / 100), trained.unitMageBlowRadius.value, .01f);
        Assert.Single(battle.All(UnitHeroAbility, HeroAbilityIcon, StunDuration));
    }

    /// <summary>
    /// The first value is the chance and the second the extra damage: 50 gives 1.5. Two critical
    /// strikes multiply, 1.5 × 2 = 3, where a sum would give 2.5. With a deadly strike only the
    /// deadly flag is set, although the critical chance is 100 as well. In the last case an enemy
    /// strikes, and nothing changes.
    /// </summary>
    [Theory]
    [InlineData("swords", "perk_PlayerSquadsCritChance 100 50", 1.5f, true, false)]
    [InlineData("swords", "perk_PlayerSquadsCritChance 100 50, perk_PlayerSquadsCritChance 100 100", 3, true, false)]
    [InlineData("swords", "perk_PlayerSquadsCritChance 0 50, PlayerMagesDeadlyStrikeChance 100", 1, false, false)]
    [InlineData("mages", "perk_PlayerSquadsCritChance 100 100, PlayerMagesDeadlyStrikeChance 100", 1999998, false, true)]
    [InlineData(null, "perk_PlayerSquadsCritChance 100 50", 1, false, false)]
    public void Critical_and_deadly_strikes_multiply_the_hits_of_the_players_own_squads(
        string? squad, string modifiers, float factor, bool isCritical, bool isDeadly)
    {
        battle.Start().Modify(modifiers);
        var source = squad != null ? battle.Squad(squad) : battle.SpawnOne("sword", 6, 0);
        var hit = Entities.CreateHit(source.id.value, -1, 2, DamageType.Physical);
        // The system is executed directly and no frame runs in between, so the hit still exists
        // and its damage can be read. The largest product, 3999996, is still exact in a float,
        // which allows a plain comparison.
        new ApplyCriticalStrikeModifierSystem(battle.Contexts).Execute();
        Assert.Equal((2 * factor, isCritical, isDeadly), (hit.requestHit.finalDamage, hit.isHitCritical, hit.isHitDeadlyCritical));
    }

    [Fact]
    public void Burning_arrows_are_the_players_alone()
    {
        var hero = battle.Start().Modify("perk_PlayerBowsSetOnFireChance 25, perk_PlayerBowsSetOnFireChance 25").Squad("bows", battle.Tile(3, 3));
        // More health gives the enemy archers time to shoot back and to catch fire.
        foreach (var archer in battle.Spawn("bow*3", battle.Tile(5, 3))) archer.ReplaceUnitHealth(500);
        var health = hero.unitHealth.value;
        var burnt = new HashSet<int>();
        // Targets are gathered at the end of each frame, since a fire may have gone out before the
        // run is over.
        battle.Game.FrameEnded += () => burnt.UnionWith(battle.All(DamageOverTime).Select(status => status.damageOverTimeTargetId.value));
        battle.Run(10);

        // Guards the test itself: if no enemy arrow had hit, an unburnt hero would prove nothing.
        Assert.True(hero.unitHealth.value < health, "the enemy's arrows must have hit, too");
        Assert.NotEmpty(burnt);
        // The first argument is the allowed set, so a burning unit that is not an enemy makes this
        // fail.
        Assert.Subset(battle.Enemies.Select(enemy => enemy.id.value).ToHashSet(), burnt);
    }

    /// <summary>
    /// Follows one effect object through a second ignition, a pause, its end and the start of
    /// another battle.
    /// </summary>
    [Fact]
    public void A_fire_ticks_in_game_time_follows_its_unit_and_leaves_nothing_behind()
    {
        var enemy = battle.Start().SpawnOne("sword", 6, 0);
        var fire = RootConfig.Instance.metaConfig.DamageOverTimeFireConfig;
        // A tick is reduced by the target's physical resistance, so the expected loss has to be
        // computed from the enemy at hand.
        var (health, tick) = (enemy.unitHealth.value, fire.periodicDamage * (1 - enemy.unitDamageResistPhysical.value));
        var first = Ignite();
        var second = Ignite();
        // A second ignition must renew the running fire with the same visual object and not add
        // another one.
        Assert.Same(first, second);
        Assert.True(second.ActiveSelf);

        battle.Run(fire.tickInterval * 1.5f);
        Assert.Equal(enemy.Position, second.Transform.Position);
        // With game time paused, a run as long as the whole fire must add no tick. The three ticks
        // counted below have landed before the pause.
        Time.SetPause(true, TimeType.Game);
        battle.Run(fire.duration);
        Assert.Equal(health - 3 * tick, enemy.unitHealth.value, .01f);

        Time.SetPause(false, TimeType.Game);
        battle.Run(fire.duration);
        Assert.False(second.ActiveSelf);
        // The third fire is still burning when the next battle starts. Its status and its scene
        // object must both disappear, and the unit's id is kept to be used after the unit is gone.
        var (third, goneId) = (Ignite(), enemy.id.value);
        Assert.Empty(battle.Start().All(DamageOverTime));
        Assert.False(third.Exists());

        // Asks for a fire on a unit of the previous battle. No pooled effect may appear for a
        // target that can no longer be found.
        Entities.CreateEntity().AddRequestApplyFireDamageOverTime(0, goneId);
        Assert.False(battle.Frames().Game.IsShown("Pool"));

        // Strikes with zero damage and the fire flag, so the health changes through the ticks
        // alone. Single also asserts that exactly one fire is burning, even after a repeated
        // ignition.
        SceneObject Ignite()
        {
            Entities.CreateHit(0, enemy.id.value, 0, DamageType.Pure).isDamageOverTimeFireApplier = true;
            return battle.Frames().All(DamageOverTime).Single().damageOverTimeVisualEffect.value;
        }
    }

    /// <summary>
    /// A duration of 6 and an interval of 2 give three ticks of 3 each, less the resistance. The
    /// frame times do not all divide the interval evenly, so the count must not depend on how the
    /// frames fall.
    /// </summary>
    [Theory]
    [InlineData(.017f)]
    [InlineData(1 / 30f)]
    [InlineData(.05f)]
    public void A_fire_burns_as_often_as_the_card_says_and_does_not_feed_itself(float frameTime)
    {
        var fire = RootConfig.Instance.metaConfig.DamageOverTimeFireConfig;
        (fire.duration, fire.periodicDamage, fire.tickInterval) = (6, 3, 2);
        // The archers set fire with every hit they land. As they are named as the source of this
        // fire, ticks that counted as their hits would ignite the enemy again and raise the number
        // of ticks.
        var archers = battle.Start().Modify("perk_PlayerBowsSetOnFireChance 100").Squad("bows", battle.Tile(1, 6));
        var enemy = battle.SpawnOne("sword", 6, 0);
        enemy.ReplaceUnitHealth(100);
        battle.Game.FrameTime = frameTime;
        // The stun lasts far longer than the run and holds the enemy in place meanwhile.
        Entities.CreateEntity().AddRequestSetUnitStun(enemy.id.value, 60);
        Entities.CreateEntity().AddRequestApplyFireDamageOverTime(archers.id.value, enemy.id.value);
        battle.Run(7);
        Assert.Equal(100 - 3 * 3 * (1 - enemy.unitDamageResistPhysical.value), enemy.unitHealth.value, .01f);
    }

    /// <summary>
    /// Time runs like this: the stun should last 2 seconds, the first push ends at .2 and the
    /// stillness is measured from .5 to 1.8. A second push from 1.8 to 2.4 keeps the stun alive at
    /// 2.2, and at 2.6 both are over. The shaman ignores fights by nature and must keep that flag,
    /// while the sword must lose it.
    /// </summary>
    [Theory]
    [InlineData("sword", false)]
    [InlineData("shaman", true)]
    public void A_stun_holds_through_a_push_and_gives_the_kind_its_own_flags_back(string kind, bool ignoresFights)
    {
        var enemy = battle.Start().SpawnOne(kind, 5, 1);
        Entities.CreateEntity().AddRequestSetUnitStun(enemy.id.value, 2);
        Push(.2f);
        battle.Run(.5f);
        var place = enemy.Position;
        battle.Run(1.3f);
        Assert.True(enemy.isUnitUnderStun && enemy.isUnitFightIgnore);
        Assert.Equal(0, (enemy.Position - place).Length(), .01f);

        Push(.6f);
        battle.Run(.4f);
        Assert.True(enemy.isUnitUnderStun, "the push outlasts the stun");
        battle.Run(.4f);
        Assert.Equal((false, ignoresFights), (enemy.isUnitUnderStun, enemy.isUnitFightIgnore));

        void Push(float seconds) => enemy.AddUnitPushInProgress(enemy.Position, 1, seconds);
    }

    /// <summary>
    /// Ranged damage comes first, and melee is read only without it, so a unit passed here must
    /// have one of the two.
    /// </summary>
    static float DamageOf(GameEntity unit) => unit.hasUnitRangeDamage ? unit.unitRangeDamage.damageValue : unit.unitMeleeDamage.damageValue;
}

static class ModifierScenario
{
    /// <summary>Makes modifiers written as "EnemySpeedIncrease 10, perk_PlayerSquadsCritChance 10 50", and runs until they have acted.</summary>
    public static Scenario Modify(this Scenario battle, string modifiers)
    {
        // One request for each entry in the text. They are created together and handled within the
        // two frames that follow.
        foreach (var (id, values) in Read(modifiers)) battle.Contexts.game.CreateEntity().AddRequestCreateModifier(id, values);
        return battle.Frames(2);
    }

    /// <summary>
    /// Entries are separated by a comma and one space, and words by a single space.
    /// "ManaStartingAmountAndLimit 3.9 10" becomes the id with its prefix and the values 3.9 and
    /// 10. The invariant culture keeps the decimal point valid on a machine with other settings.
    /// The query is lazy, so a malformed number throws only while the result is being enumerated.
    /// </summary>
    public static IEnumerable<(string Id, float[] Values)> Read(string modifiers) =>
        from modifier in modifiers.Split(", ")
        let words = modifier.Split(' ')
        select ($"id_modifier_{words[0]}", words[1..].Select(value => float.Parse(value, System.Globalization.CultureInfo.InvariantCulture)).ToArray());

    /// <summary>Runs until the enemy has risen from the ground and has its numbers.</summary>
    public static GameEntity SpawnOne(this Scenario battle, string kind, int x, int z)
    {
        // Single throws if the text spawns more than one unit, so a group such as "bow*3" cannot
        // be used here.
        var enemy = battle.Spawn(kind, battle.Tile(x, z)).Single();
        battle.Until(() => !enemy.isComingFromUnderGround).Frames();
        return enemy;
    }
}
