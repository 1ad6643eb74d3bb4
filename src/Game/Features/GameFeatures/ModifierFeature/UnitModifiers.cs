using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.ModifierFeature;

// Each applier writes the catalogue's value times the combined factor, never the unit's present value: applying twice changes nothing.
// They look for UnitType, not for Unit, which a squad inside a building has not.

/// <summary>Writes a stat of units that are new, and again whenever a new modifier with the payload reaches one that it may change.</summary>
public abstract class ApplyStatSystem(Contexts contexts, Matcher<GameEntity> payload, Matcher<GameEntity> isNew, Matcher<GameEntity> mayChange)
    : IExecuteSystem
{
    readonly IGroup<GameEntity> fresh = contexts.game.GetGroup(isNew);
    readonly IGroup<GameEntity> changeable = contexts.game.GetGroup(mayChange);
    readonly IGroup<GameEntity> newModifiers = contexts.game.AllOf(Modifier, payload, ModifierApplyEvent);
    readonly IGroup<MetaEntity> kinds = contexts.meta.AllOf(MetaMatcher.Unit, MetaMatcher.MetaId);

    public void Execute()
    {
        foreach (var unit in fresh) Refresh(unit);
        foreach (var modifier in newModifiers)
            foreach (var unit in changeable)
                if (modifier.Reaches(unit)) Refresh(unit);
    }

    protected abstract void Apply(GameEntity unit, MetaEntity kind);

    void Refresh(GameEntity unit)
    {
        if (kinds.Find(unit.metaId.value) is { } kind) Apply(unit, kind);
    }
}

/// <summary>
/// Modifiers leave units as they spawned or were upgraded, except enemies that have not landed: the first wave is already on its way when
/// the player picks a perk.
/// </summary>
public abstract class ApplyUnitStatSystem(Contexts contexts, Matcher<GameEntity> payload, params Matcher<GameEntity>[] owner)
    : ApplyStatSystem(contexts, payload,
        isNew: AllOf([UnitType, MetaId, .. owner]).AnyOf(JustSpawnedEvent, UnitWasUpgradedEvent),
        mayChange: AllOf([UnitType, MetaId, UnitEnemy, .. owner]).NoneOf(ActiveState, UnitDead))
{
    readonly IGroup<MetaEntity> tiers = contexts.meta.AllOf(MetaMatcher.UnitUpgrade, MetaMatcher.UnitMetaId, MetaMatcher.UnitTier);

    protected sealed override void Apply(GameEntity unit, MetaEntity kind) => Apply(unit, kind, TierOf(unit) ?? kind);

    /// <param name="tier">The record of the values that the unit's tier changes; the kind's own for the first tier and for enemies.</param>
    protected abstract void Apply(GameEntity unit, MetaEntity kind, MetaEntity tier);

    MetaEntity? TierOf(GameEntity unit)
    {
        if (!unit.hasUnitTier) return null;
        foreach (var tier in tiers)
            if (tier.unitTier.value == unit.unitTier.value && tier.unitMetaId.value == unit.metaId.value) return tier;
        return null;
    }
}

/// <summary>Scales the health that a squad shares. A wounded squad keeps its fraction.</summary>
public sealed class ApplyPlayerUnitHealthModifiersSystem(Contexts contexts)
    : ApplyUnitStatSystem(contexts, ModifierUnitHealthMultiplier, UnitPlayer, UnitSquadSize, UnitHeroHealthMultiplier)
{
    readonly ModifierFactor health = ModifierFactor.UnitHealth(contexts.game);

    protected override void Apply(GameEntity hero, MetaEntity kind, MetaEntity tier)
    {
        var regular = (tier.hasUnitRegularHealth ? tier : kind).unitRegularHealth.value * health.ForUnit(hero);
        var fraction = hero.hasUnitHealth && hero.hasUnitHealthMaximum ? hero.unitHealth.value / hero.unitHealthMaximum.value : 1;
        var maximum = regular * (hero.unitSquadSize.value + hero.unitHeroHealthMultiplier.value);
        hero.ReplaceUnitRegularHealth(regular);
        hero.ReplaceUnitHealthMaximum(maximum);
        hero.ReplaceUnitHealth(maximum * fraction);
    }
}

/// <summary>A new enemy is whole. One that was hit on its way keeps its fraction.</summary>
public sealed class ApplyEnemyUnitHealthModifiersSystem(Contexts contexts) : ApplyUnitStatSystem(contexts, ModifierUnitHealthMultiplier, UnitEnemy)
{
    readonly ModifierFactor health = ModifierFactor.UnitHealth(contexts.game);

    protected override void Apply(GameEntity enemy, MetaEntity kind, MetaEntity tier)
    {
        var full = kind.unitHealthBase.value * health.ForUnit(enemy);
        var fraction = enemy.isJustSpawnedEvent ? 1 : enemy.unitHealth.value / enemy.unitHealthMaximum.value;
        enemy.ReplaceUnitHealthBase(full);
        enemy.ReplaceUnitHealthMaximum(full);
        enemy.ReplaceUnitHealth(full * fraction);
    }
}

public abstract class ApplyUnitDamageModifiersSystem(Contexts contexts, Matcher<GameEntity> side)
    : ApplyUnitStatSystem(contexts, ModifierUnitDamageMultiplier, side)
{
    readonly ModifierFactor damage = ModifierFactor.UnitDamage(contexts.game);

    protected override void Apply(GameEntity unit, MetaEntity kind, MetaEntity tier)
    {
        var factor = damage.ForUnit(unit);
        if (unit.hasUnitMeleeDamage && kind.hasUnitMeleeDamage)
        {
            var melee = (tier.hasUnitMeleeDamage ? tier : kind).unitMeleeDamage;
            unit.ReplaceUnitMeleeDamage(factor * melee.damageValue, melee.damageType);
        }
        if (unit.hasUnitRangeDamage && kind.hasUnitRangeDamage)
        {
            var range = (tier.hasUnitRangeDamage ? tier : kind).unitRangeDamage;
            unit.ReplaceUnitRangeDamage(factor * range.damageValue, range.damageType);
        }
    }
}

public sealed class ApplyPlayerUnitDamageModifiersSystem(Contexts contexts) : ApplyUnitDamageModifiersSystem(contexts, UnitPlayer);

public sealed class ApplyEnemyUnitDamageModifiersSystem(Contexts contexts) : ApplyUnitDamageModifiersSystem(contexts, UnitEnemy);

/// <summary>A new modifier changes every unit that it reaches.</summary>
public abstract class ApplyLiveUnitStatSystem(Contexts contexts, Matcher<GameEntity> payload, Matcher<GameEntity> stat)
    : ApplyStatSystem(contexts, payload, isNew: AllOf(UnitType, MetaId, stat, JustSpawnedEvent), mayChange: AllOf(UnitType, MetaId, stat));

/// <summary>Scales the kind's speed, whatever the unit's tier.</summary>
public sealed class ApplySpeedModifierSystem(Contexts contexts) : ApplyLiveUnitStatSystem(contexts, ModifierUnitSpeedMultiplier, FlatMovementSpeed)
{
    readonly ModifierFactor speed = ModifierFactor.UnitSpeed(contexts.game);

    protected override void Apply(GameEntity unit, MetaEntity kind)
    {
        if (!kind.hasFlatMovementSpeed) return;
        var value = speed.ForUnit(unit) * kind.flatMovementSpeed.value;
        unit.ReplaceFlatMovementSpeed(value);
        unit.ReplaceAiMaxSpeed(value);
    }
}

/// <summary>Whoever joins a squad walks as fast as its hero, also after a promotion.</summary>
public sealed class JoinSquadSpeedSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> joining = contexts.game.AllOf(UnitPlayer, UnitRegular, UnitHeroId, FlatMovementSpeed, JustSpawnedEvent);
    readonly IGroup<GameEntity> heroes = contexts.game.AllOf(UnitPlayer, UnitHero, Id, FlatMovementSpeed);

    public void Execute()
    {
        foreach (var regular in joining)
            if (heroes.Find(regular.unitHeroId.value) is { } hero) regular.ReplaceFlatMovementSpeed(hero.flatMovementSpeed.value);
    }
}

public sealed class ApplyMageBlowRadiusModifierSystem(Contexts contexts)
    : ApplyLiveUnitStatSystem(contexts, ModifierMageBlowRadiusMultiplier, UnitMageBlowRadius)
{
    readonly ModifierFactor radius = ModifierFactor.MageBlowRadius(contexts.game);

    protected override void Apply(GameEntity mage, MetaEntity kind)
    {
        if (kind.hasUnitMageBlowRadius) mage.ReplaceUnitMageBlowRadius(radius.ForUnit(mage) * kind.unitMageBlowRadius.value);
    }
}
