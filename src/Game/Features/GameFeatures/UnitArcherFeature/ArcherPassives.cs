/*
 * Gives player archers four passive abilities, each open from a number of stars set in the
 * catalogue, which SquadKinds looks up for a unit. Range is written once, on spawning or
 * upgrading; speed in every frame for whole squads; critical damage and accuracy when a volley
 * starts or ends. The systems share no state with each other, but the damage and accuracy ones
 * depend on events, arrow requests and target ids being present in the frame in which they run.
 */
using Game.Runtime.Core;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.UnitArcherFeature;

// Every value is worked out from the catalogue, never from the archer's current one, so that a promotion cannot corrupt it.

public sealed class ArcherPassiveAbilityAttackRangeSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// Matches only in the frame of a spawn or an upgrade, so the values written here have to last
    /// until the next one.
    /// </summary>
    readonly IGroup<GameEntity> archers = contexts.game.GetGroup(
        AllOf(Unit, UnitPlayer, UnitAlive, UnitArcher).AnyOf(JustSpawnedEvent, UnitWasUpgradedEvent));
    readonly SquadKinds kinds = new(contexts.meta);

    public void Execute()
    {
        foreach (var archer in archers)
        {
            var kind = kinds.Of(archer);
            if (archer.unitStars.value < kind.passiveAbilityAttackRangeStars.value || !kinds.IsUpgraded(archer)) continue;
            var bonus = kind.attackRangePassiveAbilityModifier.value;
            var sight = kind.detectionRange.value + bonus;
            archer.ReplaceUnitRangeAttackRadius(kind.unitRangeAttackRadius.value + bonus);
            // The second value is the square of the first, and the two must change together: a
            // range of 10 with a bonus of 2 gives 12 and 144.
            archer.ReplaceDetectionRange(sight, sight * sight);
        }
    }
}

/// <summary>A squad that has not been hit for a while draws and reloads faster.</summary>
public sealed class ArcherPassiveAbilityAttackSpeedSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// Squads are reached through their living hero. Once the hero is dead, this system no longer
    /// writes to the members.
    /// </summary>
    readonly IGroup<GameEntity> heroes = contexts.game.AllOf(Unit, UnitPlayer, UnitArcher, UnitAlive, UnitHero);
    readonly IGroup<GameEntity> archers = contexts.game.AllOf(Unit, UnitPlayer, UnitArcher, UnitAlive);
    readonly SquadKinds kinds = new(contexts.meta);

    public void Execute()
    {
        foreach (var hero in heroes)
        {
            var kind = kinds.Of(hero);
            if (hero.unitStars.value < kind.passiveAbilityAttackSpeedStars.value || !kinds.IsUpgraded(hero)) continue;
            // The count first runs when the hero has the stars for it, so a squad that was never
            // hit still waits the full time after gaining the ability.
            var isUnhurt = CountUnhurtTime(hero) >= kind.attackSpeedPassiveAbilityTimeWithoutDamage.value;
            var divisor = isUnhurt ? kind.attackSpeedPassiveAbilityModifier.value : 1;

            // Written in every frame: a promotion, also one inside a building, resets these values.
            var tier = kinds.TierOf(hero);
            foreach (var archer in archers)
            {
                if (archer.unitHeroId.value != hero.id.value) continue;
                archer.isPassiveAbilityAttackSpeedActiveState = isUnhurt;
                // Dividing the tier's value and not the archer's own keeps the bonus from piling
                // up over frames: a duration of 3 with a modifier of 1.5 stays at 2, and returns
                // to 3 when the divisor is 1.
                archer.unitRangeAttackDuration.value = tier.unitRangeAttackDuration.value / divisor;
                archer.unitRangeAttackReloadTime.value = tier.unitRangeAttackReloadTime.value / divisor;
            }
        }
    }

    /// <summary>A hit on any member resets the hero's LastGetDamageTime.</summary>
    static float CountUnhurtTime(GameEntity hero)
    {
        if (!hero.hasPassiveAbilityAttackSpeedLastGetDamageTime) hero.AddPassiveAbilityAttackSpeedLastGetDamageTime(0);
        ref var seconds = ref hero.passiveAbilityAttackSpeedLastGetDamageTime.value;
        seconds += Time.deltaTimeGame;
        // The smaller value wins, so a hit pulls the count down: 7 seconds counted and a hit 0.5
        // seconds ago give 0.5. A hero without LastGetDamageTime just counts on.
        if (hero.hasLastGetDamageTime) seconds = MathF.Min(seconds, hero.lastGetDamageTime.value);
        return seconds;
    }
}

/// <summary>A volley at an enemy that swordsmen hold in melee makes each archer's next arrow critical.</summary>
public sealed class ArcherPassiveAbilityAttackDamageSpeedSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> starting = contexts.game.AllOf(Unit, UnitAlive, UnitArcher, UnitPlayerArcherAttackStartEvent, TargetId);
    readonly IGroup<GameEntity> shooting = contexts.game.AllOf(Unit, AttackDamagePassiveAbilityActiveState, UnitPlayerArcherAttackEndEvent);
    readonly IGroup<GameEntity> fightPairs = contexts.game.AllOf(FightPair);
    readonly IGroup<GameEntity> arrows = contexts.game.AllOf(RequestCreateProjectile);
    readonly SquadKinds kinds = new(contexts.meta);

    public void Execute()
    {
        // Whether the target is held in melee is settled as the volley starts. The flag carries
        // the answer to its end, even if the fight is over by then.
        foreach (var archer in starting)
            if (archer.unitStars.value >= kinds.Of(archer).passiveAbilityAttackDamageStars.value && IsFought(archer.targetId.value))
                archer.isAttackDamagePassiveAbilityActiveState = true;

        foreach (var archer in shooting)
        {
            archer.isAttackDamagePassiveAbilityActiveState = false;
            // The arrow requests must already exist, and not yet be served, when this runs in the
            // frame of the end event. Every request from this archer is raised: damage 10 with a
            // modifier of 1.5 becomes 15.
            foreach (var arrow in arrows)
            {
                if (arrow.requestCreateProjectile.sourceId != archer.id.value) continue;
                arrow.requestCreateProjectile.damage *= kinds.Of(archer).attackDamagePassiveAbilityModifier.value;
                arrow.isHitCritical = true;
            }
        }
    }

    bool IsFought(int enemyId)
    {
        foreach (var pair in fightPairs)
            if (pair.fightPair.targetUnitId == enemyId) return true;
        return false;
    }
}

/// <summary>A volley at the same target as the last one has the ability's accuracy in place of the kind's.</summary>
public sealed class ArcherPassiveAbilityAccuracySystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// An archer without LastTargetId has no volley to compare with and keeps the accuracy it has.
    /// </summary>
    readonly IGroup<GameEntity> starting = contexts.game.AllOf(Unit, UnitAlive, UnitArcher, UnitPlayerArcherAttackStartEvent, TargetId, LastTargetId);
    readonly SquadKinds kinds = new(contexts.meta);

    public void Execute()
    {
        foreach (var archer in starting)
        {
            var kind = kinds.Of(archer);
            if (archer.unitStars.value < kind.passiveAbilityAccuracyStars.value || !kinds.IsUpgraded(archer)) continue;
            // Relies on LastTargetId still naming the previous volley's target at this point. Were
            // it updated earlier in the frame, each volley would count as a repeat.
            var isSameTarget = archer.lastTargetId.value == archer.targetId.value;
            if (isSameTarget) archer.ReplacePassiveAbilityAccuracyModifier(kind.passiveAbilityAccuracyModifier.value);
            // The ability's value replaces the kind's and is not added to it: with 0.6 for the
            // kind and 0.9 for the ability, a repeat has 0.9 and a change of target brings back
            // 0.6.
            archer.unitRangeAccuracy.value = isSameTarget ? archer.passiveAbilityAccuracyModifier.value : kind.unitRangeAccuracy.value;
        }
    }
}
