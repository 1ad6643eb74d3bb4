/*
 * Runs a shaman's heal as a chain of flags handed from system to system. When the cooldown runs
 * out it sets the ready flag. Activation spends that flag and, if a wounded enemy is near, sets
 * the heal and delay states together. The end of the delay heals and starts the duration counter,
 * and the end of that counter clears the heal state, so the cooldown can count again. A stun holds
 * every step but the cooldown.
 */
using Game.Runtime.Core;
using Game.Runtime.Features.GameFeatures.EnemyBehaviorFeature;
using GameUtilities.Runtime;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.UnitShamanFeature;

/// <summary>After each cooldown the shaman looks for wounded enemies. If there are any, it stops, dances, and heals all around it.</summary>
public sealed class UnitShamanSystems : Feature
{
    public UnitShamanSystems(Contexts contexts)
    {
        // Comes first, so the events of one pass last until the next pass begins and other systems
        // can read them in between.
        Add(new ShamanEventsCleanupSystem(contexts));
        Add(new ShamanHealReloadSystem(contexts));
        Add(new ShamanHealActivationSystem(contexts));
        Add(new ShamanHealDelaySystem(contexts));
        Add(new ShamanHealingProcessSystem(contexts));
    }
}

static class ShamanPatients
{
    /// <summary>
    /// IsWounded reads both health components, so the group must ask for both. Activation and
    /// healing share this group and so agree on who can be a patient.
    /// </summary>
    public static IGroup<GameEntity> Group(Contexts contexts) => contexts.game.AllOf(Unit, UnitAlive, ActiveState, UnitEnemy, UnitHealth, UnitHealthMaximum);

    /// <summary>A slime that has just burst has no health and is declared dead only in the next frame: it must not be brought back.</summary>
    public static bool IsWounded(this GameEntity enemy) => enemy.unitHealth.value > 0 && enemy.unitHealth.value < enemy.unitHealthMaximum.value;
}

public sealed class ShamanEventsCleanupSystem(Contexts contexts) : ClearComponentsSystem<GameEntity>(contexts.game, [UnitShamanEnemyHealedEvent]);

public sealed class ShamanHealReloadSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// The cooldown stands still while the shaman is ready or casting, so the next one counts only
    /// after the dance has ended. It does go on during a stun.
    /// </summary>
    readonly IGroup<GameEntity> cooling = contexts.game.GetGroup(AllOf(Unit, UnitAlive, ActiveState, UnitShaman)
        .NoneOf(UnitShamanHealReadyState, UnitShamanHealState));

    public void Execute()
    {
        foreach (var shaman in cooling)
        {
            var cooldown = shaman.unitShamanHealCooldown.value;
            // The first cooldown starts full, so a shaman does not heal as soon as it becomes
            // active.
            if (!shaman.hasUnitShamanHealCooldownCounter) shaman.AddUnitShamanHealCooldownCounter(cooldown);
            if (Countdown.RunsOutAndRestarts(ref shaman.unitShamanHealCooldownCounter.value, cooldown)) shaman.isUnitShamanHealReadyState = true;
        }
    }
}

/// <summary>A shaman that finds nobody to heal waits another whole cooldown.</summary>
public sealed class ShamanHealActivationSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// A stunned shaman keeps its ready flag and makes its search when the stun is over.
    /// </summary>
    readonly IGroup<GameEntity> ready = contexts.game.GetGroup(AllOf(Unit, UnitAlive, ActiveState, UnitShaman, UnitShamanHealReadyState)
        .NoneOf(UnitShamanHealState, UnitShamanHealDelayState, StunTimerCounter));
    readonly IGroup<GameEntity> enemies = ShamanPatients.Group(contexts);

    public void Execute()
    {
        foreach (var shaman in ready)
        {
            // Spent before the search: without the flag a shaman that finds nobody falls back into
            // the cooldown group.
            shaman.isUnitShamanHealReadyState = false;
            if (!IsAnyWoundedNear(shaman)) continue;
            shaman.isUnitShamanHealDelayState = true;
            shaman.isUnitShamanHealState = true;
            if (shaman.hasPlayInfectingAnimation) shaman.RemovePlayInfectingAnimation();
            // Covers both phases: with a delay of 1 and a duration of 2, the heal falls at 1 and
            // the casting time is 3.
            shaman.StartCasting(shaman.unitShamanHealDelay.value + shaman.unitShamanHealDuration.value);
        }
    }

    bool IsAnyWoundedNear(GameEntity shaman)
    {
        foreach (var enemy in enemies)
            if (enemy.IsWounded() && GameFeaturesTool.InRadius(shaman, enemy, shaman.unitShamanHealRadius.value)) return true;
        return false;
    }
}

/// <summary>Heals those who are wounded and near when the delay is over, the shaman included.</summary>
public sealed class ShamanHealDelaySystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// A stun takes the shaman out of this group but leaves the counter as it is, so the delay goes
    /// on afterwards from where it stopped.
    /// </summary>
    readonly IGroup<GameEntity> dancing = contexts.game.GetGroup(
        AllOf(Unit, UnitAlive, ActiveState, UnitShaman, UnitShamanHealState, UnitShamanHealDelayState).NoneOf(StunTimerCounter));
    readonly IGroup<GameEntity> enemies = ShamanPatients.Group(contexts);

    public void Execute()
    {
        foreach (var shaman in dancing)
        {
            var delay = shaman.unitShamanHealDelay.value;
            if (!shaman.hasUnitShamanHealDelayCounter) shaman.AddUnitShamanHealDelayCounter(delay);
            if (!Countdown.RunsOutAndRestarts(ref shaman.unitShamanHealDelayCounter.value, delay)) continue;
            // This counter is what brings the shaman into ShamanHealingProcessSystem. Without it
            // the heal state would not end.
            shaman.ReplaceUnitShamanHealDurationCounter(shaman.unitShamanHealDuration.value);
            shaman.isUnitShamanHealDelayState = false;
            HealAround(shaman);
        }
    }

    void HealAround(GameEntity shaman)
    {
        // Patients are chosen anew here, not remembered from activation: one who has left the
        // radius gets nothing, one who has come into it is healed.
        foreach (var enemy in enemies)
        {
            if (!enemy.IsWounded() || !GameTools.IsInRange(shaman.Position, enemy.Position, shaman.unitShamanHealRadius.value)) continue;
            // Health stops at the maximum: 90 of 100 with a heal of 25 gives 100, not 115.
            enemy.ReplaceUnitHealth(MathF.Min(enemy.unitHealth.value + shaman.unitShamanHealHealth.value, enemy.unitHealthMaximum.value));
            // Replace, not Add, because two shamans may heal the same enemy in one pass. The enemy
            // then carries one event.
            enemy.ReplaceUnitShamanEnemyHealedEvent(enemy.Position);
        }
    }
}

/// <summary>The dance goes on for a while after the heal.</summary>
public sealed class ShamanHealingProcessSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> finishing = contexts.game.GetGroup(
        AllOf(Unit, UnitAlive, ActiveState, UnitShaman, UnitShamanHealState, UnitShamanHealDurationCounter).NoneOf(StunTimerCounter));

    public void Execute()
    {
        foreach (var shaman in finishing)
        {
            // The time is taken off in place, and the dance ends only once the counter is below
            // zero.
            if ((shaman.unitShamanHealDurationCounter.value -= Time.deltaTimeGame) >= 0) continue;
            shaman.EndAbilityAnimation();
            shaman.isUnitShamanHealState = false;
            // If the counter stayed, the next cast would match this group during its delay and be
            // ended before it had healed.
            shaman.RemoveUnitShamanHealDurationCounter();
        }
    }
}
