using Game.Runtime.Data;

namespace Game.Runtime.Features.GameFeatures.ModifierFeature;

public static class UnitTypeUtils
{
    /// <summary>The types from Catapult on have no bit, so no modifier reaches them.</summary>
    public static UnitTypeMask ToMask(this UnitTypes type) =>
        type is >= UnitTypes.Swordsman and <= UnitTypes.Incorporeal ? (UnitTypeMask)(1 << ((int)type - 1)) : UnitTypeMask.None;
}

public static class ModifierExtensions
{
    /// <summary>A modifier without an entity id names everybody.</summary>
    public static bool Names(this GameEntity modifier, GameEntity entity) =>
        !modifier.hasModifierEntityId || modifier.modifierEntityId.value == entity.id.value;

    /// <summary>Whether the modifier acts on this unit: it names it, is of its side, and has its type in the mask.</summary>
    public static bool Reaches(this GameEntity modifier, GameEntity unit) =>
        modifier.Names(unit)
        && modifier.isUnitPlayer == unit.isUnitPlayer
        && (modifier.modifierUnitTypeMask.mask & unit.unitType.value.ToMask()) != 0;
}

/// <summary>The combined factor of all modifiers of one stat. They add up: +10 % twice is 1.2.</summary>
sealed class ModifierFactor
{
    /// <summary>Health, speed and mana are divided by, so their factors stay above zero.</summary>
    const float LeastDivisor = .1f;

    readonly IGroup<GameEntity> modifiers;
    readonly Func<GameEntity, float> multiplierOf;
    readonly float least;

    ModifierFactor(GameContext game, Matcher<GameEntity> payload, Func<GameEntity, float> multiplierOf, float least)
    {
        modifiers = game.AllOf(GameMatcher.Modifier, payload);
        this.multiplierOf = multiplierOf;
        this.least = least;
    }

    public static ModifierFactor UnitHealth(GameContext game) =>
        new(game, GameMatcher.ModifierUnitHealthMultiplier, static modifier => modifier.modifierUnitHealthMultiplier.value, LeastDivisor);

    public static ModifierFactor UnitDamage(GameContext game) =>
        new(game, GameMatcher.ModifierUnitDamageMultiplier, static modifier => modifier.modifierUnitDamageMultiplier.value, 0);

    public static ModifierFactor UnitSpeed(GameContext game) =>
        new(game, GameMatcher.ModifierUnitSpeedMultiplier, static modifier => modifier.modifierUnitSpeedMultiplier.value, LeastDivisor);

    public static ModifierFactor MageBlowRadius(GameContext game) =>
        new(game, GameMatcher.ModifierMageBlowRadiusMultiplier, static modifier => modifier.modifierMageBlowRadiusMultiplier.value, 0);

    public static ModifierFactor ShrineHealth(GameContext game) =>
        new(game, GameMatcher.ModifierShrineHealthMultiplier, static modifier => modifier.modifierShrineHealthMultiplier.value, LeastDivisor);

    public static ModifierFactor MonasteryHealth(GameContext game) =>
        new(game, GameMatcher.ModifierMonasteryHealthMultiplier, static modifier => modifier.modifierMonasteryHealthMultiplier.value, LeastDivisor);

    public static ModifierFactor ManaSpeed(GameContext game) => new(
        game, GameMatcher.ModifierManaGenerationSpeedMultiplier, static modifier => modifier.modifierManaGenerationSpeedMultiplier.value, LeastDivisor);

    public float ForUnit(GameEntity unit) => Sum(unit, ModifierExtensions.Reaches);

    public float ForBuilding(GameEntity building) => Sum(building, ModifierExtensions.Names);

    public float ForAll() => Sum(null!, static (_, _) => true);

    float Sum(GameEntity target, Func<GameEntity, GameEntity, bool> actsOn)
    {
        var factor = 1f;
        foreach (var modifier in modifiers)
            if (actsOn(modifier, target)) factor += multiplierOf(modifier) - 1;
        return MathF.Max(factor, least);
    }
}
