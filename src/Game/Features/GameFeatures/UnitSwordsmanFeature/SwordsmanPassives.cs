using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.UnitSwordsmanFeature;

// The fourth passive ability, cheaper promotions, is applied to the catalogue.

/// <summary>Gives a new hero the factor by which buildings heal its squad faster.</summary>
public sealed class SwordsPassiveAbilityHealSpeedSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> heroes = contexts.game.AllOf(Unit, UnitPlayer, UnitHero, UnitSwordsman, JustSpawnedEvent);
    readonly SquadKinds kinds = new(contexts.meta);

    public void Execute()
    {
        foreach (var hero in heroes)
        {
            var kind = kinds.Of(hero);
            if (hero.unitStars.value >= kind.passiveAbilityHealSpeedStars.value) hero.ReplaceSquadHealSpeedFactor(kind.healSpeedPassiveAbilityModifier.value);
        }
    }
}

/// <summary>
/// The factor works on the kind's speed, not the tier's. The speed modifiers write over it in the frame of a spawn.
/// A squad can be promoted inside a building, where it has no <c>Unit</c>.
/// </summary>
public sealed class SwordsPassiveAbilityMoveSpeedSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> swordsmen = contexts.game.GetGroup(
        AllOf(UnitPlayer, UnitAlive, UnitSwordsman).AnyOf(JustSpawnedEvent, UnitWasUpgradedEvent));
    readonly SquadKinds kinds = new(contexts.meta);

    public void Execute()
    {
        foreach (var swordsman in swordsmen)
        {
            var kind = kinds.Of(swordsman);
            if (swordsman.unitStars.value < kind.passiveAbilityMoveSpeedStars.value || !kinds.IsUpgraded(swordsman)) continue;
            swordsman.flatMovementSpeed.value = kind.flatMovementSpeed.value * kind.moveSpeedPassiveAbilityModifier.value;
        }
    }
}

/// <summary>The first blow against a new opponent is critical.</summary>
public sealed class SwordsPassiveAbilityCriticalHitSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> hits = contexts.game.GetGroup(AllOf(MeleeHit).NoneOf(HitCritical));
    readonly IGroup<GameEntity> units = contexts.game.LivingUnits;
    readonly SquadKinds kinds = new(contexts.meta);

    public void Execute()
    {
        foreach (var hit in hits)
        {
            if (units.Find(hit.meleeHit.sourceId) is not { isUnitPlayer: true, isUnitSwordsman: true } swordsman) continue;
            if (swordsman.hasLastTargetId && swordsman.lastTargetId.value == hit.meleeHit.targetId) continue;
            var kind = kinds.Of(swordsman);
            if (swordsman.unitStars.value < kind.passiveAbilityAttackDamageStars.value || !kinds.IsUpgraded(swordsman)) continue;
            hit.meleeHit.damage *= kind.attackDamagePassiveAbilityModifier.value;
            hit.isHitCritical = true;
        }
    }
}
