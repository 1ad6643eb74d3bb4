/*
 * Applies the mages' passive abilities by way of requests. A passive's explosion range becomes a
 * request for a modifier, while the critical strike and the slowing read the RequestHit entities,
 * so they must run while those still exist. Both mark a hit that they have used with their own
 * component, which their group of hits excludes. GetPassives does not look at the unit type; each
 * system checks IsForMages itself.
 */
using Game.Runtime.Data;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.UnitMageFeature;

// Each passive ability that the mages' stars allow is a modifier entity. The deadly strike is rolled by the explosion.

static class MagePassives
{
    extension(GameEntity passive)
    {
        /// <summary>The ability's percentage as a fraction.</summary>
        public float PassiveShare => passive.passiveAbilityModifierParameters.value[0] / 100;

        // Equality, not a bit test: a mask that holds Mage and more does not pass.
        public bool IsForMages => passive.modifierUnitTypeMask.mask == UnitTypeMask.Mage;
    }

    public static IGroup<GameEntity> GetPassives(this GameContext game, params Matcher<GameEntity>[] markers) =>
        game.AllOf([Modifier, ModifierApply, PassiveAbilityModifierParameters, ModifierUnitTypeMask, .. markers]);
}

public sealed class MagePassiveAbilityExplosionRangeSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// With ModifierApplyEvent in the group, a passive asks for its modifier only in runs where
    /// that event is set.
    /// </summary>
    readonly IGroup<GameEntity> passives = contexts.game.GetPassives(PassiveAbilityExplosionRange, PassiveAbilityModifierId, ModifierApplyEvent);

    public void Execute()
    {
        foreach (var passive in passives)
            if (passive.IsForMages)
                contexts.game.CreateEntity().AddRequestCreateModifier(passive.passiveAbilityModifierId.value, passive.passiveAbilityModifierParameters.value);
    }
}

/// <summary>A mage's hit from higher ground is critical.</summary>
public sealed class MagePassiveAbilityCriticalStrikeSystem(Contexts contexts) : IExecuteSystem
{
    const float HeightAdvantage = 1;

    readonly IGroup<GameEntity> passives = contexts.game.GetPassives(PassiveAbilityCriticalStrike);
    readonly IGroup<GameEntity> hits = contexts.game.GetGroup(AllOf(RequestHit).NoneOf(PassiveAbilityCriticalStrike));
    readonly IGroup<GameEntity> mages = contexts.game.AllOf(Unit, UnitPlayer, UnitAlive, UnitMage, CurrentTileId);
    readonly IGroup<GameEntity> enemies = contexts.game.AllOf(Unit, UnitEnemy, ActiveState, UnitAlive, CurrentTileId);
    readonly IGroup<GameEntity> tiles = contexts.game.AllOf(Tile, TileEnabled, Id, TileWalkable);

    public void Execute()
    {
        foreach (var passive in passives)
            foreach (var hit in hits)
            {
                if (!passive.IsForMages || !IsFromAbove(hit)) continue;
                // A parameter of 25 turns 40 damage into 50.
                hit.requestHit.finalDamage *= 1 + passive.PassiveShare;
                hit.isHitCritical = true;
                // Takes the hit out of `hits`, so neither a second passive nor a later run raises
                // it again.
                hit.isPassiveAbilityCriticalStrike = true;
            }
    }

    /// <summary>
    /// Compares the heights of the tiles and not of the units. A tile at 3 over one at 2 just
    /// qualifies. If either unit or its tile is not found, the hit does not count as from above.
    /// </summary>
    bool IsFromAbove(GameEntity hit) =>
        TileOf(mages.Find(hit.requestHit.sourceId)) is { } upper
        && TileOf(enemies.Find(hit.requestHit.targetId)) is { } lower
        && upper.Position.Y - lower.Position.Y >= HeightAdvantage;

    GameEntity? TileOf(GameEntity? unit) => unit == null ? null : tiles.Find(unit.currentTileId.value);
}

/// <summary>Slows one enemy for the rest of the battle: that of a frame's first hit, if a mage dealt it.</summary>
public sealed class MagePassiveAbilityEnemySpeedDecreaseSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> passives = contexts.game.GetPassives(PassiveAbilityEnemySpeedDecrease, PassiveAbilityModifierId);
    readonly IGroup<GameEntity> hits = contexts.game.GetGroup(AllOf(RequestHit).NoneOf(PassiveAbilityEnemySpeedDecrease));
    readonly IGroup<GameEntity> mages = contexts.game.AllOf(Unit, UnitPlayer, UnitAlive, UnitMage);
    readonly IGroup<GameEntity> enemies = contexts.game.AllOf(Unit, UnitEnemy, ActiveState, UnitAlive, CurrentTileId);

    public void Execute()
    {
        foreach (var passive in passives)
        {
            if (!passive.IsForMages || hits.First is not { } hit) continue;
            if (mages.Find(hit.requestHit.sourceId) == null || enemies.Find(hit.requestHit.targetId) is not { } enemy) continue;
            contexts.game.CreateEntity().AddRequestCreateSingleModifier(
                passive.passiveAbilityModifierId.value, enemy.id.value, passive.passiveAbilityModifierParameters.value);
            // With the hit marked, another passive in the same run takes a different one as its
            // first.
            hit.isPassiveAbilityEnemySpeedDecrease = true;
        }
    }
}
