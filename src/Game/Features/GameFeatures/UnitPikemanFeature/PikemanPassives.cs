/*
 * Implements four abilities of the player's pikemen, each open from a number of stars that
 * SquadKinds supplies for the unit's kind. The push ability is only a flag, set here and acted on
 * by UnitPikemanPushTargetSystem. Damage resistance and critical strikes change the damage of a
 * melee hit in place and mark the hit, so that it is changed once. Regeneration works on the hero,
 * whose health decides how many regulars the squad should have.
 */
using Game.Runtime.Configs;
using Game.Runtime.Core;
using GameUtilities.Runtime;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.UnitPikemanFeature;

public sealed class PikemanPassiveAbilityPushSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// The stars are checked only when a pikeman has just spawned or been upgraded. The flag is
    /// then kept, as nothing here takes it away.
    /// </summary>
    readonly IGroup<GameEntity> pikemen = contexts.game.GetGroup(
        AllOf(Unit, UnitPlayer, UnitAlive, UnitPikeman).AnyOf(JustSpawnedEvent, UnitWasUpgradedEvent));
    readonly SquadKinds kinds = new(contexts.meta);

    public void Execute()
    {
        foreach (var pikeman in pikemen)
            if (pikeman.unitStars.value >= kinds.Of(pikeman).passiveAbilityPushStars.value && kinds.IsUpgraded(pikeman))
                pikeman.isUnitPikemanPushPassiveAbility = true;
    }
}

/// <summary>A pikeman that stands at any moment of the enemy's swing takes less from the blow.</summary>
public sealed class PikemanPassiveAbilityDamageResistSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// A hit can be seen on several runs, so the mark keeps the reduction from piling up: with a
    /// modifier of 0.3, damage of 10 becomes 7, and without the mark 4.9 on the next run.
    /// </summary>
    readonly IGroup<GameEntity> hits = contexts.game.GetGroup(AllOf(MeleeHit).NoneOf(DamageResistPassiveAbility));
    readonly IGroup<GameEntity> units = contexts.game.LivingUnits;
    readonly SquadKinds kinds = new(contexts.meta);

    public void Execute()
    {
        foreach (var hit in hits)
        {
            // A pikeman that is not standing leaves the hit unmarked, so it is tried again for as
            // long as the hit exists.
            if (units.Find(hit.meleeHit.targetId) is not { isUnitPlayer: true, isUnitPikeman: true, isUnitStayState: true } pikeman) continue;
            var kind = kinds.Of(pikeman);
            if (pikeman.unitStars.value < kind.passiveAbilityDamageResistStars.value) continue;
            hit.meleeHit.damage -= hit.meleeHit.damage * kind.damageResistPassiveAbilityModifier.value;
            hit.isDamageResistPassiveAbility = true;
        }
    }
}

/// <summary>A standing pikeman's blow is critical against an enemy that is on another level, or has just come from one.</summary>
public sealed class PikemanPassiveAbilityCriticalHitSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// The least difference in height between two tiles that counts as another level, up or down.
    /// </summary>
    const float LevelDifference = 1;

    /// <summary>
    /// A hit that is already critical, for whatever reason, is not multiplied again.
    /// </summary>
    readonly IGroup<GameEntity> hits = contexts.game.GetGroup(AllOf(MeleeHit).NoneOf(HitCritical));
    readonly IGroup<GameEntity> units = contexts.game.AllOf(Unit, UnitAlive, ActiveState, CurrentTileId);
    readonly IGroup<GameEntity> tiles = contexts.game.AllOf(Tile, TileEnabled, Id, TileWalkable);
    readonly SquadKinds kinds = new(contexts.meta);

    public void Execute()
    {
        foreach (var hit in hits)
        {
            if (units.Find(hit.meleeHit.sourceId) is not { isUnitPlayer: true, isUnitPikeman: true, isUnitStayState: true } pikeman) continue;
            var kind = kinds.Of(pikeman);
            if (pikeman.unitStars.value < kind.passiveAbilityAttackDamageStars.value) continue;
            if (units.Find(hit.meleeHit.targetId) is not { } enemy || tiles.Find(pikeman.currentTileId.value) is not { } tile) continue;

            var cameFromAnotherLevel = enemy.hasLastVisitedTileId && IsOnAnotherLevel(enemy.lastVisitedTileId.value, tile);
            // With the pikeman's tile at height 2, an enemy now at 2 that was last on a tile at 3
            // still qualifies.
            if (!cameFromAnotherLevel && !IsOnAnotherLevel(enemy.currentTileId.value, tile)) continue;
            // A whole factor, unlike the share used for resistance: 1.5 turns 10 into 15.
            hit.meleeHit.damage *= kind.attackDamagePassiveAbilityModifier.value;
            hit.isHitCritical = true;
        }
    }

    /// <summary>
    /// A tile that is missing from the group, for instance because it is not walkable, counts as no
    /// difference.
    /// </summary>
    bool IsOnAnotherLevel(int tileId, GameEntity than) => tiles.Find(tileId) is { } tile && MathF.Abs(tile.Position.Y - than.Position.Y) >= LevelDifference;
}

/// <summary>A squad that has not been hit for a while regains health once a second, and with it its fallen regulars.</summary>
public sealed class PikemanPassiveAbilityRegenerationSystem(Contexts contexts)
    : ClearComponentsSystem<GameEntity>(contexts.game, [RegenerationPassiveAbilityStartEvent, RegenerationPassiveAbilityStopEvent])
{
    const float TickSeconds = 1;
    const int FreeSlot = -1;

    readonly GameContext game = contexts.game;
    readonly IGroup<GameEntity> heroes = contexts.game.AllOf(Unit, UnitHero, UnitPlayer, UnitAlive, UnitPikeman, UnitHealth);
    /// <summary>
    /// Archers count only while they are attacking, but necromancers at any time.
    /// </summary>
    readonly IGroup<GameEntity> shooters = contexts.game.GetGroup(
        AllOf(Unit, UnitEnemy, UnitAlive, UnitRangeAttackRadius).AnyOf(EnemyArcherRangeAttackState, UnitNecromancer));
    readonly SquadKinds kinds = new(contexts.meta);

    public override void Execute()
    {
        // Clears the start and stop events of the previous run before new ones are set, so each
        // lasts from one run to the next.
        base.Execute();
        foreach (var hero in heroes)
        {
            var kind = kinds.Of(hero);
            if (hero.unitStars.value < kind.passiveAbilityRegenerationStars.value) continue;

            // A hero without a recorded hit counts as not hit lately.
            var wasHitLately = hero.hasLastGetDamageTime && hero.lastGetDamageTime.value < kind.regenerationPassiveAbilityTimeWithoutDamage.value;
            var isActive = hero.unitHealth.value < hero.unitHealthMaximum.value && !wasHitLately && !IsUnderFire(hero);
            // Both events compare the new state with the old flag, so they must be set before the
            // flag is overwritten.
            hero.isRegenerationPassiveAbilityStartEvent = isActive && !hero.isRegenerationPassiveAbilityActive;
            hero.isRegenerationPassiveAbilityStopEvent = !isActive && hero.isRegenerationPassiveAbilityActive;
            hero.isRegenerationPassiveAbilityActive = isActive;
            if (isActive) Regenerate(hero, kind.regenerationPassiveAbilitySpeed.value);
        }
    }

    /// <summary>Recovering between misses, or while the shots go to a neighbour, would make up for a lone shooter for ever.</summary>
    bool IsUnderFire(GameEntity hero)
    {
        foreach (var shooter in shooters)
        {
            // The range is widened by half a block, so a squad at its very edge also counts as
            // under fire. Height is ignored.
            var reach = shooter.unitRangeAttackRadius.value + GlobalConstants.WorldData.BlockHalfScaleX;
            if (GameTools.GetSqrDistanceXZ(shooter.Position, hero.Position) < reach * reach) return true;
        }
        return false;
    }

    void Regenerate(GameEntity hero, float sharePerTick)
    {
        if (!hero.hasRegenerationCooldownCounter) hero.AddRegenerationCooldownCounter(TickSeconds);
        // The counter moves only while regeneration is active. An interruption keeps the rest of
        // the second for later.
        if (!Countdown.RunsOut(ref hero.regenerationCooldownCounter.value)) return;
        hero.ReplaceRegenerationCooldownCounter(TickSeconds);

        var maximum = hero.unitHealthMaximum.value;
        // The share is of the maximum and not of the current health: 0.05 of 400 gives 20 per
        // tick, never beyond the maximum.
        hero.ReplaceUnitHealth(MathF.Min(hero.unitHealth.value + maximum * sharePerTick, maximum));
        // Each full portion of a regular's health stands for one living unit. Health of 350 at 100
        // each gives 3.5, cut to 3, so a squad with 2 alive gets 1 back. The squad size caps this.
        var bands = MathF.Min(hero.unitHealth.value / hero.unitRegularHealth.value, hero.unitSquadSize.value);
        BringBack(hero, (int)bands - hero.unitSquadAliveUnitsCount.value);
    }

    /// <summary>
    /// A count of zero or less brings nobody back, and so does a squad without free slots.
    /// </summary>
    void BringBack(GameEntity hero, int count)
    {
        var slots = hero.unitSquadIds.value;
        for (var slot = 0; slot < slots.Length && count > 0; slot++)
        {
            if (slots[slot] != FreeSlot) continue;
            // The place follows from the slot's index, so a returning regular appears where the
            // formation has its gap.
            var offset = GameFeaturesTool.GetUnitPositionInSquadByIndex(slot, RootConfig.Instance.unitsBundleConfig.RangeBetweenPositions);
            game.CreateEntity().AddRequestSpawnUnitPlayer(hero.metaId.value, hero.id.value, hero.unitTier.value, 1, 0, 0, hero.Position + offset);
            count--;
        }
    }
}
